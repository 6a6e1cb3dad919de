import * as stylex from "@stylexjs/stylex";
import {
  type MouseEventHandler,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { Layer, type LayerProps } from "../layer/layer.tsx";
import type { ArrowPlacement } from "./position.ts";
import {
  fallbackReference,
  findReferenceElement,
  isVirtualReference,
  isWithinReference,
  unwrapReference,
  type VirtualReference,
} from "./reference.ts";
import { type FloatingPositionOptions, useFloatingPosition } from "./use_floating_position.ts";

const styles = stylex.create({
  slot: { display: "contents" },
  backdrop: { position: "fixed", inset: 0 },
  // Positions are measured from the left in either direction.
  floating: { position: "fixed", top: 0, left: 0 },
  nonInteractive: { pointerEvents: "none" },
});

export interface FloatingLayerHandle {
  /** Positions the content anew. */
  update(): void;
}

export interface FloatingArrow {
  /** For an absolutely positioned element that points up. */
  arrowRef: (element: HTMLElement | null) => void;
  arrow?: ArrowPlacement;
}

export interface FloatingLayerProps
  extends FloatingPositionOptions,
    Pick<LayerProps, "open" | "level" | "container"> {
  /** What the content stands next to. A node is rendered in place. */
  reference: ReactNode | VirtualReference;
  /** Covers the window with a clear sheet that takes all presses. */
  backdrop?: boolean;
  onBackdropContextMenu?: MouseEventHandler;
  nonInteractive?: boolean;
  onRequestClose?: (request: { target: "reference" | "other" }) => void;
  children?: ReactNode | ((arrow: FloatingArrow) => ReactNode);
  ref?: Ref<FloatingLayerHandle>;
}

/** Shows content above the page, next to a reference. */
export function FloatingLayer({ open, reference, onRequestClose, children, ...props }: FloatingLayerProps) {
  const slot = useRef<HTMLDivElement>(null);
  const [anchor, setAnchor] = useState<VirtualReference>();
  // Only while open: the search reads computed styles, and most layers are closed most of the time.
  useLayoutEffect(() => {
    if (!open) setAnchor(undefined);
    else if (isVirtualReference(reference)) setAnchor(unwrapReference(reference));
    else setAnchor((slot.current && findReferenceElement(slot.current)) ?? fallbackReference);
  }, [open, reference]);

  const { floatingRef, arrowRef, arrow, update } = useFloatingPosition(anchor, props);
  useImperativeHandle(props.ref, () => ({ update }), [update]);

  return (
    <>
      {!isVirtualReference(reference) && (
        <div ref={slot} {...stylex.props(styles.slot)}>
          {reference}
        </div>
      )}
      <Layer
        open={open}
        level={props.level}
        container={props.container}
        onOutsidePress={
          onRequestClose &&
          ((event) =>
            onRequestClose({ target: isWithinReference(event.target, anchor) ? "reference" : "other" }))
        }
      >
        {props.backdrop && (
          // biome-ignore lint/a11y/noStaticElementInteractions: it catches the pointer; the keyboard has Escape
          <div
            // A moment later, so that the rest of the press still lands on the backdrop.
            onMouseDown={() => setTimeout(() => onRequestClose?.({ target: "other" }))}
            onContextMenu={props.onBackdropContextMenu}
            {...stylex.props(styles.backdrop)}
          />
        )}
        <div
          ref={floatingRef}
          {...stylex.props(styles.floating, props.nonInteractive && styles.nonInteractive)}
        >
          {open && (typeof children === "function" ? children({ arrowRef, arrow }) : children)}
        </div>
      </Layer>
    </>
  );
}
