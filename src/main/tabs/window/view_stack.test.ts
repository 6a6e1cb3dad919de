/*
 * Checks which view has the keyboard as modes, tabs and the window's focus change. The fakes
 * record focus as a name in `window.keyboard` and keep the views in a list whose last entry is on
 * top. Every test starts in normal mode with "tab" above "bar" and holding the keyboard.
 */
import type { View, WebContentsView } from "electron";
import { expect, it } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { NoopTracerProvider } from "#services/telemetry/tracing/noop.ts";
import { ViewStack, WindowChromeDisplayMode } from "./view_stack.ts";

const { NORMAL, OVERLAY, PASSIVE_OVERLAY } = WindowChromeDisplayMode;

function setUp() {
  // `keyboard` names the view focused last. A test may also set it directly, as if a page had
  // taken the keyboard by itself.
  const window = { isFocused: true, keyboard: "" };
  /** These have only the members that the stack uses, which the compiler cannot be told. */
  const createView = (name: string) => {
    // Really kept, because the stack recognises an off-screen view by its negative `x`.
    let bounds = { x: 0, y: 0, width: 0, height: 0 };
    return {
      getBounds: () => bounds,
      setBounds: (next: typeof bounds) => (bounds = next),
      getVisible: () => true,
      webContents: {
        // Never settles, so a captured view stays in the window for the whole test.
        capturePage: () => new Promise(() => {}),
        focus: () => (window.keyboard = name),
        isCrashed: () => false,
      },
    } as unknown as WebContentsView;
  };
  const root = {
    children: [] as View[],
    // A view that is already there is moved, not added twice. An infinite index is clamped to the
    // list's end, which is the top; 0 is the bottom.
    addChildView(view: View, index = Number.POSITIVE_INFINITY) {
      this.children = this.children.filter((child) => child !== view).toSpliced(index, 0, view);
    },
  };
  const stack = new ViewStack({
    baseWindow: {
      contentView: root as unknown as View,
      getContentBounds: () => ({ x: 0, y: 0, width: 800, height: 600 }),
      isDestroyed: () => false,
      isFocused: () => window.isFocused,
    },
    errorService: new RecordingErrorService(),
    tabBarHeight: 40,
    tracer: new NoopTracerProvider().getTracer("test"),
    windowChromeView: createView("bar"),
  });
  // With no tab yet, the bar gets the keyboard here, and adding the tab then takes it over.
  stack.addChrome();
  stack.addOnTop(createView("tab"), "below-tab-bar");
  return { createView, stack, window };
}

it("does not give the keyboard to a tab that is in the window only to be captured", () => {
  const { createView, stack, window } = setUp();
  // The captured view is laid at x = -800 and above "tab", so it would be chosen if the stack went
  // by order alone.
  void stack.capture(createView("captured"), undefined);
  for (const mode of [PASSIVE_OVERLAY, NORMAL]) {
    stack.setChromeDisplayMode(mode);
    expect(window.keyboard).toBe("tab");
  }
});

it("lets a dialog keep the keyboard while another tab is shown beneath it", () => {
  const { createView, stack, window } = setUp();
  stack.setChromeDisplayMode(OVERLAY);
  // Adding a tab raises the chrome view again and leaves the keyboard where it is.
  stack.addOnTop(createView("other"), "below-tab-bar");
  expect(window.keyboard).toBe("bar");
});

it("leaves a window in the background alone, and gives its dialog the keyboard when the user is back", () => {
  const { stack, window } = setUp();
  window.isFocused = false;
  // The mode changes at once, but the change of keyboard is only noted until the window has the
  // focus.
  stack.setChromeDisplayMode(OVERLAY);
  expect(window.keyboard).toBe("tab");
  window.isFocused = true;
  stack.notifyWindowFocused();
  expect(window.keyboard).toBe("bar");
});

// Only the overlay takes the keyboard back; in normal mode the blur is ignored.
it.each([
  [OVERLAY, "bar"],
  [NORMAL, "navigated"],
])("in mode %i, after a page has taken the keyboard by itself, it is with %j", (mode, owner) => {
  const { stack, window } = setUp();
  stack.setChromeDisplayMode(mode);
  window.keyboard = "navigated";
  stack.notifyChromeBlurred();
  expect(window.keyboard).toBe(owner);
});
