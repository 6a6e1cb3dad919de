import * as Proto from "#base/proto/proto.ts";
import { declareHostService, declareService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/** Switches one aspect of the chrome on or off. */
export const SetStateRequest = Proto.createMessage(() => ({ state: Proto.requiredBoolean(1) }));
export type SetStateRequest = Proto.Infer<typeof SetStateRequest>;

export const SetDisplayAsOverlayRequest = Proto.createMessage(() => ({
  state: Proto.requiredBoolean(1),
  /** What is shown is only looked at, so the keyboard stays with the tab. */
  isPassive: Proto.optionalBoolean(2),
}));
export type SetDisplayAsOverlayRequest = Proto.Infer<typeof SetDisplayAsOverlayRequest>;

export const TitleBarGradientStop = Proto.createMessage(() => ({
  color: Proto.requiredString(1),
  positionPercent: Proto.optionalDouble(2),
}));
export type TitleBarGradientStop = Proto.Infer<typeof TitleBarGradientStop>;

export const SetTitleBarGradientRequest = Proto.createMessage(() => ({
  stops: Proto.repeatedObject(1, TitleBarGradientStop),
}));
export type SetTitleBarGradientRequest = Proto.Infer<typeof SetTitleBarGradientRequest>;

/** What a tab bar asks of its window. */
export const AppChromeService = declareHostService(
  "AppChromeService",
  { key: "appChrome", tag: 67 },
  {
    setDisplayAsOverlay: requiredMethod(2, SetDisplayAsOverlayRequest, Empty),
    notifyTitleBarDoubleClicked: optionalMethod(3, Empty, Empty),
    hideWindow: optionalMethod(4, Empty, Empty),
    showWindow: optionalMethod(5, Empty, Empty),
  },
);

/** How a window changes the look of its tab bar. */
export const GuestAppChromeService = declareService("GuestAppChromeService", {
  setWindowControlsSpacingVisibility: requiredMethod(2, SetStateRequest, Empty),
  setIsActive: requiredMethod(3, SetStateRequest, Empty),
  setHighColorContrast: optionalMethod(4, SetStateRequest, Empty),
  setTitleBarGradient: optionalMethod(5, SetTitleBarGradientRequest, Empty),
});
