/*
 * Builds icon components from SVG markup or from components that draw. `createIcon` binds drawings
 * and options to a thin component and registers it, while `IconView` does the work at render: it
 * picks a drawing by size and theme, then puts it into a `span` that carries size, styles and test
 * id. Markup is first adapted as a string, in the order gradient, unique ids, stilled animations,
 * classes; the result is memoised.
 */
import { type ComponentType, type ReactNode, useId, useMemo } from "react";
import { useKitFlags } from "../provider/kit_flags.tsx";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";
import {
  classNamesOf,
  joinClassNames,
  mergeStyleProps,
  type StyleList,
  type StyleProps,
} from "../styles/style_list.ts";
import type { ThemeName } from "../theme/appearance.ts";
import { useThemeName } from "../theme/theme_context.ts";
import { textToneStyles } from "../typography/text_styles.ts";
import { iconSizes, iconStyles, outlineWeights } from "./private/icon_styles.ts";
import {
  addBrandGradient,
  addSvgClasses,
  disableSvgAnimations,
  uniquifySvgIds,
} from "./private/svg_markup.ts";

/** 12, 16, 24 and 32 pixels. */
export type IconSize = keyof typeof iconSizes;
export type IconTone = "content" | "subtle" | "subtlest" | "positive" | "critical" | "gradientBrand";

/** SVG markup from the bundle that paints with `currentColor`, or a component that draws. */
type Drawing = string | ComponentType;
export type IconDrawings = Partial<Record<IconSize, Drawing>>;

export interface IconOptions {
  defaultSize?: IconSize;
  mirrorInRtl?: boolean;
  spin?: boolean;
  /** For icons that show loading: a flag can keep them moving when animations are off. */
  animateWhenFlagged?: boolean;
  /**
   * Both levels may have gaps: a size or theme that is absent here falls back to the plain drawing
   * of that size.
   */
  themedDrawings?: Partial<Record<IconSize, Partial<Record<ThemeName, Drawing>>>>;
  baseClassName?: string;
  styles?: StyleList;
  testId?: string;
}

export interface IconProps extends StyleProps {
  size?: IconSize;
  /** By default the colour of the surrounding text. */
  tone?: IconTone;
  testId?: string;
}

/** Icons only decorate: whoever shows one provides the label. */
export type Icon = (props: IconProps) => ReactNode;

/** What each icon was made from, for code that draws it outside React. */
export const iconRegistry = new WeakMap<Icon, { drawings: IconDrawings; mirrorInRtl: boolean }>();

/*#__NO_SIDE_EFFECTS__*/
export function createIcon(drawings: IconDrawings, options: IconOptions = {}): Icon {
  // Each call makes a new component type, so icons belong at module level; one created during a
  // render would be remounted by React every time.
  const Icon = (props: IconProps) => <IconView {...props} drawings={drawings} options={options} />;
  iconRegistry.set(Icon, { drawings, mirrorInRtl: options.mirrorInRtl ?? false });
  return Icon;
}

function IconView({
  drawings,
  options,
  ...props
}: IconProps & { drawings: IconDrawings; options: IconOptions }) {
  const { themedDrawings } = options;
  const size = props.size ?? options.defaultSize ?? "medium";
  // An icon with themed drawings ignores the caller's tone, `gradientBrand` included.
  const tone = themedDrawings ? "content" : props.tone;

  const themeName = useThemeName();
  const drawingOf = (name: IconSize) => (themeName && themedDrawings?.[name]?.[themeName]) ?? drawings[name];
  // Only the drawing falls back, while `size` still sets the box: an icon with just a `medium`
  // drawing shows that one at 32 pixels when asked for `large`. The requested size comes first
  // even if its drawing is plain and the `medium` one is themed.
  const Drawing =
    drawingOf(size) ?? drawingOf("medium") ?? drawingOf("small") ?? drawingOf("large") ?? drawingOf("tiny");

  const { keepLoadingMotion } = useKitFlags();
  // Governs both the spinning style and the animations inside the markup. The hook stands first in
  // the `||` so that it runs on every render; behind the flag it could be skipped, which React
  // does not allow for hooks.
  const mayMove = useAnimationsEnabled() || (keepLoadingMotion && options.animateWhenFlagged === true);

  const id = useId();
  const innerHtml = useMemo(() => {
    // A component draws by itself: without `innerHtml` it gets no gradient, tone style or spin.
    if (typeof Drawing !== "string") return undefined;
    // The gradient goes in before the renaming because it brings an id of its own,
    // `gradient-brand`, which needs the suffix as well.
    const unique = uniquifySvgIds(tone === "gradientBrand" ? addBrandGradient(Drawing) : Drawing, id);
    const classNames = classNamesOf([iconStyles.drawing, outlineWeights[size]]);
    return { __html: addSvgClasses(mayMove ? unique : disableSvgAnimations(unique), classNames) };
  }, [Drawing, tone, id, size, mayMove]);

  const attributes = {
    "aria-hidden": true,
    "data-testid": props.testId ?? options.testId,
    ...mergeStyleProps(
      { className: joinClassNames(options.baseClassName, props.className), style: props.style },
      iconStyles.box,
      iconSizes[size],
      innerHtml && [
        tone && tone !== "gradientBrand" && textToneStyles[tone],
        options.spin && mayMove && iconStyles.spinning,
      ],
      options.mirrorInRtl && iconStyles.mirrored,
      options.styles,
      props.styles,
    ),
  };
  // Also taken when there is no drawing at all, which leaves an empty box of the right size.
  if (typeof Drawing !== "string") return <span {...attributes}>{Drawing && <Drawing />}</span>;
  // Drawings come from the bundle, never from outside.
  return <span {...attributes} dangerouslySetInnerHTML={innerHtml} />;
}
