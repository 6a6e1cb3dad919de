import { createContext, type ReactNode, use } from "react";
import { useScrollLock } from "#ui/base/scroll/use_scroll_lock.ts";
import { Layer } from "../layer/layer.tsx";
import { LAYER_LEVELS } from "../layer/layer_registry.ts";

const IsOutermostModalContext = createContext(true);

export interface ModalLayerProps {
  /** The wanted state. The page is released at once, while the modal may still be fading. */
  open: boolean;
  scrollLockTarget?: HTMLElement | null;
  container?: Element;
  /** "positioned-ancestor" fills the nearest positioned element in place of the window. */
  positioning?: "window" | "positioned-ancestor";
  children?: ReactNode;
}

/** Lifts the outermost modal above the page, which can then neither scroll nor be used. Others stay in place. */
export function ModalLayer({
  open,
  scrollLockTarget,
  container,
  positioning = "window",
  children,
}: ModalLayerProps) {
  const isOutermost = use(IsOutermostModalContext);
  useScrollLock(isOutermost && open, scrollLockTarget);

  const content = <IsOutermostModalContext value={false}>{children}</IsOutermostModalContext>;
  if (!isOutermost || positioning !== "window") return content;
  return (
    <Layer open level={LAYER_LEVELS.modal} inertBelow={open} container={container}>
      {content}
    </Layer>
  );
}
