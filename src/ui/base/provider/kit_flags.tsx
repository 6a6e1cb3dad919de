import { createContext, type ReactNode, use } from "react";
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { useShallowStable } from "../hooks/use_shallow_stable.ts";
import { useAnimationsEnabled } from "./kit_settings.ts";

export function readKitFlags() {
  return {
    /** Text inputs and progress bars take their high-contrast look. */
    highContrastControls: readFeatureFlag("c8e9310f", false),
    /** Sheets have a wider handle with more room around it, and rest a little higher at "half". */
    compactSheetHandle: readFeatureFlag("5821e06d", false),
    /** In looking for what scrolls under a touch, sheets ask of each ancestor whether it is a text field. */
    sheetTestsEachAncestor: readFeatureFlag("40a9224f", false),
    /** Spinners, skeletons and progress bars move even when animations are off. */
    keepLoadingMotion: readFeatureFlag("1fd305c0", false),
    disableBackdropBlur: readFeatureFlag("e958daa5", false),
    disableDialogTransition: readFeatureFlag("fd3a4b91", false),
    /** A loading button is tinted, in place of its shimmer. */
    staticButtonLoading: readFeatureFlag("3b5355a8", false),
    disableSkeletonPulse: readFeatureFlag("ddc82620", false),
    /** A picture that came in server markup shows while it loads, without a placeholder. */
    showServerImagesAtOnce: readFeatureFlag("458ba4c0", false),
  };
}

export type KitFlags = ReturnType<typeof readKitFlags>;

const KitFlagsContext = createContext(readKitFlags());

export function mergeKitFlags(defaults: KitFlags, overrides: Partial<KitFlags> = {}): KitFlags {
  const given = Object.entries(overrides).filter(([, value]) => value !== undefined);
  return { ...defaults, ...Object.fromEntries(given) };
}

export function KitFlagsProvider({
  overrides,
  children,
}: {
  overrides?: Partial<KitFlags>;
  children?: ReactNode;
}) {
  const flags = useShallowStable(mergeKitFlags(readKitFlags(), overrides));
  return <KitFlagsContext value={flags}>{children}</KitFlagsContext>;
}

export function useKitFlags(): KitFlags {
  return use(KitFlagsContext);
}

/** Whether something that shows that work goes on may move. */
export function useLoadingMotionAllowed(): boolean {
  const { keepLoadingMotion } = useKitFlags();
  return useAnimationsEnabled() || keepLoadingMotion;
}
