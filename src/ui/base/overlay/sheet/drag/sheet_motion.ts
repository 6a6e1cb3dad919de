import type { ElementHolder } from "#ui/base/hooks/handles.ts";
import { FrameScheduler } from "#ui/base/interaction/gesture/frame_scheduler.ts";

export const SHEET_TRANSITION_MS = 200;

const SNAP = { minDistancePx: 5, pxPerMs: 0.5, maxMs: 400 };

/** Moves a sheet's elements under the pointer and on to their rest, without a render for each step. */
export class SheetMotion {
  private readonly frames = new FrameScheduler();
  /** The height at which the body rested, while it is dragged. */
  private restingHeight?: number;
  private animation?: Animation;

  constructor(private readonly elements: { body: ElementHolder; footer: ElementHolder }) {}

  /** How much of the body is in sight. */
  get visibleHeight(): number {
    const body = this.elements.body.current;
    return body?.parentElement
      ? body.parentElement.getBoundingClientRect().bottom - body.getBoundingClientRect().top
      : 0;
  }

  dragTo(offset: number): void {
    this.frames.schedule(() => {
      const body = this.elements.body.current;
      if (!body) return;
      this.restingHeight ??= this.stretch(body);
      const footer = this.elements.footer.current;
      const belowTheEdge = body.clientHeight - this.restingHeight - offset;
      body.style.transform = `translateY(${-offset}px)`;
      if (footer) footer.style.transform = `translateY(${-belowTheEdge}px)`;
    });
  }

  /** Gives the body back to the layout, at once or gliding from the height that it had. */
  settle(fromHeight?: number): void {
    const body = this.release();
    if (!body || fromHeight === undefined) return;
    const distance = Math.abs(body.clientHeight - fromHeight);
    if (distance < SNAP.minDistancePx) return;
    this.animation = body.animate(
      { height: [`${fromHeight}px`, `${body.clientHeight}px`], maxHeight: ["none", "none"] },
      { duration: Math.min(distance / SNAP.pxPerMs, SNAP.maxMs), easing: "ease-in-out" },
    );
  }

  /**
   * Gives the body back at the pace of the closing transition. The two add up to one slide from where it was let go,
   * and a sheet whose owner keeps it open glides back.
   */
  settleWhileClosing(fromHeight: number): void {
    const body = this.release();
    this.animation = body?.animate(
      { transform: [`translateY(${body.clientHeight - fromHeight}px)`, "none"] },
      { duration: SHEET_TRANSITION_MS, easing: "ease-in-out" },
    );
  }

  /** Lets the body reach below the window's edge, so that a drag upwards has content to reveal. */
  private stretch(body: HTMLElement): number {
    this.animation?.cancel();
    const height = body.clientHeight;
    Object.assign(body.style, { top: `calc(100% - ${height}px)`, height: "100%" });
    body.toggleAttribute("data-dragging", true);
    return height;
  }

  private release(): HTMLElement | null {
    this.frames.cancel();
    this.animation?.cancel();
    this.restingHeight = undefined;
    const body = this.elements.body.current;
    for (const property of ["top", "height", "transform"]) body?.style.removeProperty(property);
    body?.removeAttribute("data-dragging");
    this.elements.footer.current?.style.removeProperty("transform");
    return body;
  }
}
