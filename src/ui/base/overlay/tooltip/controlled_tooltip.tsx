import { compareShallow, observable, runInAction } from "mobx";
import { useEffect, useMemo, useState } from "react";
import { useObserved } from "#ui/base/hooks/use_observed.ts";
import { referenceAt } from "../pin/reference.ts";
import { TooltipPopup, type TooltipPopupProps } from "./tooltip_popup.tsx";

const AUTO_CLOSE_MS = 2000;

/** Opens and closes a `ControlledTooltip` from code. Each change cancels the one that is still waiting. */
export class TooltipPresenter {
  readonly state = observable({ open: false });
  private timer?: number;

  open(delayMs = 0): Promise<void> {
    return this.schedule(true, delayMs);
  }

  close(delayMs = 0): Promise<void> {
    return this.schedule(false, delayMs);
  }

  private schedule(open: boolean, delayMs: number): Promise<void> {
    clearTimeout(this.timer);
    return new Promise((resolve) => {
      const apply = () => {
        runInAction(() => {
          this.state.open = open;
        });
        resolve();
      };
      if (delayMs === 0) apply();
      else this.timer = window.setTimeout(apply, delayMs);
    });
  }
}

export interface ControlledTooltipProps extends Omit<TooltipPopupProps, "open" | "mode"> {
  presenter: TooltipPresenter;
  /** Closes two seconds after the last render. On by default. */
  autoClose?: boolean;
}

export function ControlledTooltip({ presenter, autoClose = true, ...popup }: ControlledTooltipProps) {
  const open = useObserved(presenter.state, "open");
  useEffect(() => {
    if (open && autoClose) void presenter.close(AUTO_CLOSE_MS);
  });
  return <TooltipPopup {...popup} open={open} />;
}

export interface PointTooltipProps
  extends Pick<TooltipPopupProps, "open" | "label" | "placement" | "direction" | "boundary" | "arrow"> {
  x: number;
  y: number;
}

/** A tooltip at a point of the viewport, such as the pointer during a drag. */
export function PointTooltip({ open, arrow = false, ...props }: PointTooltipProps) {
  // It fades out with what it last showed.
  const [shown, setShown] = useState(props);
  if (open && !compareShallow(shown, props)) setShown(props);

  const { x, y, placement = "right-end", ...popup } = shown;
  const anchor = useMemo(() => referenceAt(x, y), [x, y]);
  return <TooltipPopup {...popup} open={open} arrow={arrow} placement={placement} anchor={anchor} />;
}
