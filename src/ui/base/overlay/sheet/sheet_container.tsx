import { lazy, Suspense, useId } from "react";
import { renderTrigger, type SurfaceTrigger } from "../trigger.ts";
import type { SheetLayerProps } from "./sheet_layer.tsx";

// Sheets are for small screens, so most pages never need their code.
const SheetLayer = lazy(async () => ({
  default: (await import(/* webpackChunkName: "sheet" */ "./sheet_layer.tsx")).SheetLayer,
}));

export interface SheetContainerProps extends SheetLayerProps {
  /** Rendered in place. */
  trigger?: SurfaceTrigger;
}

/** A sheet that opens and closes, and what opens it. */
export function SheetContainer({ trigger, ...props }: SheetContainerProps) {
  const ownId = useId();
  const { id = ownId } = props;
  return (
    <>
      {renderTrigger(trigger, props.open, id, props.role)}
      <Suspense>
        <SheetLayer {...props} id={id} />
      </Suspense>
    </>
  );
}
