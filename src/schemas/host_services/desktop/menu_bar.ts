/*
 * Carries menu traffic in both directions between the window chrome and the application. Through
 * `MenuBarService` the host receives the menu's texts and learns where the button was clicked.
 * Through `GuestMenuBarService` it reports back whether the menu is open.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, declareService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/**
 * All fields are required, so a caller must send the full set each time and cannot update a single
 * label. The numbers identify the fields on the wire, so their order here is free, but a number
 * must not change.
 */
export const MenuBarContents = Proto.createMessage(() => ({
  editMenuTitle: Proto.requiredString(1),
  viewMenuTitle: Proto.requiredString(2),
  windowMenuTitle: Proto.requiredString(3),
  pelkoHelpMenuItemLabel: Proto.requiredString(4),
  pelkoHelpMenuItemUrl: Proto.requiredString(5),
  closeTabMenuItemLabel: Proto.requiredString(6),
  fileMenuTitle: Proto.requiredString(7),
  selectNextTabMenuItemLabel: Proto.requiredString(8),
  selectPreviousTabMenuItemLabel: Proto.requiredString(9),
  homeMenuItemLabel: Proto.requiredString(10),
  reloadMenuItemLabel: Proto.requiredString(11),
}));
export type MenuBarContents = Proto.Infer<typeof MenuBarContents>;

/** In the window's coordinates. */
export const MenuBarButtonPoint = Proto.createMessage(() => ({
  x: Proto.requiredInt32(1),
  y: Proto.requiredInt32(2),
}));
export type MenuBarButtonPoint = Proto.Infer<typeof MenuBarButtonPoint>;

export const NotifyMenuBarButtonClickedRequest = Proto.createMessage(() => ({
  bottomStart: Proto.requiredObject(1, MenuBarButtonPoint),
}));
export type NotifyMenuBarButtonClickedRequest = Proto.Infer<typeof NotifyMenuBarButtonClickedRequest>;

/** Connects the menu button of the window chrome with the application's menu. */
export const MenuBarService = declareHostService(
  "MenuBarService",
  { key: "menuBar", tag: 18 },
  {
    setMenuContents: requiredMethod(2, MenuBarContents, Empty),
    notifyMenuBarButtonClicked: optionalMethod(3, NotifyMenuBarButtonClickedRequest, Empty),
  },
);

/**
 * Carries the state itself and not a toggle, so sending the same value twice does no harm.
 */
export const MenuBarState = Proto.createMessage(() => ({ isOpen: Proto.requiredBoolean(1) }));
export type MenuBarState = Proto.Infer<typeof MenuBarState>;

/** Served by the window chrome, whose button looks pressed while the menu is open. */
export const GuestMenuBarService = declareService("GuestMenuBarService", {
  setState: requiredMethod(2, MenuBarState, Empty),
});
