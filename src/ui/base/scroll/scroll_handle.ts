/*
 * Keeps one element together with its scroll settings, so that each movement follows them.
 * Requests to move go through the private `scroll`, which adds the settings and calls the matching
 * element function. Listeners hear of resizes through a `ResizeObserver` that runs only while
 * there is both an element and a subscriber; they hear of scrolling when `notifySubscribers` is
 * called from outside.
 */
import type { Disposer } from "#base/disposables.ts";
import {
  type ScrollMotion,
  type ScrollOptions,
  type ScrollPosition,
  type ScrollTarget,
  scrollElementBy,
  scrollElementByPages,
  scrollElementTo,
  scrollElementToPage,
} from "./scroll_element.ts";
import { addScrollPages, getScrollState, type PagedScrollState } from "./scroll_state.ts";

/** Measures and scrolls an element in the page's direction and manner. Without an element it does nothing. */
export class ScrollHandle {
  private element: HTMLElement | null = null;
  private settings = { rtl: false, isInstant: false };
  private readonly subscribers = new Set<() => void>();
  private observer?: ResizeObserver;

  attach(element: HTMLElement | null): void {
    this.element = element;
    // Whichever comes last, the element or the first listener, starts the observation, so `attach`
    // and `subscribe` may come in either order.
    this.observeWhileNeeded();
  }

  configure(settings: { rtl: boolean; isInstant: boolean }): void {
    this.settings = settings;
  }

  getElement(): HTMLElement | null {
    return this.element;
  }

  /** The visible area, without borders and scrollbars, in the window's coordinates. */
  measure(): Pick<DOMRect, "top" | "left" | "width" | "height"> | undefined {
    if (!this.element) return undefined;
    const { clientTop, clientLeft, clientWidth, clientHeight } = this.element;
    const { top, left } = this.element.getBoundingClientRect();
    return { top: top + clientTop, left: left + clientLeft, width: clientWidth, height: clientHeight };
  }

  /** Calls back whenever something else may have come into view: on a resize, and on scrolling. */
  subscribe(listener: () => void): Disposer {
    this.subscribers.add(listener);
    this.observeWhileNeeded();
    return () => {
      this.subscribers.delete(listener);
      // While listeners remain, the observation goes on untouched; after the last one leaves, this
      // call only disconnects.
      if (this.subscribers.size === 0) this.observeWhileNeeded();
    };
  }

  notifySubscribers(): void {
    for (const listener of this.subscribers) listener();
  }

  getScrollState(): PagedScrollState | undefined {
    return this.element ? addScrollPages(getScrollState(this.element, this.settings)) : undefined;
  }

  scrollTo(options: ScrollOptions<ScrollPosition>): void {
    this.scroll(scrollElementTo, options);
  }

  scrollBy(options: ScrollOptions): void {
    this.scroll(scrollElementBy, options);
  }

  scrollToPage(options: ScrollOptions): void {
    this.scroll(scrollElementToPage, options);
  }

  scrollByPages(options: ScrollOptions): void {
    this.scroll(scrollElementByPages, options);
  }

  private scroll<Options extends ScrollMotion>(
    move: (target: ScrollTarget, options: Options) => void,
    options: Options,
  ): void {
    const { rtl, isInstant } = this.settings;
    // The caller's options are spread first, so the handle's `rtl` wins. `isInstant` overrides
    // even an easing function, and with neither of them the motion is smooth.
    if (this.element)
      move(this.element, { ...options, rtl, easing: isInstant ? "instant" : (options.easing ?? "smooth") });
  }

  private observeWhileNeeded(): void {
    // One observer serves each element in turn, so the previous one has to be dropped before the
    // next is observed.
    this.observer?.disconnect();
    if (!this.element || this.subscribers.size === 0) return;
    this.observer ??= new ResizeObserver(() => this.notifySubscribers());
    this.observer.observe(this.element);
  }
}
