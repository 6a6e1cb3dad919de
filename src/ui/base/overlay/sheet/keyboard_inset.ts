import { isPelkoEditorUserAgent } from "#ui/base/responsive/device_capabilities/device.ts";

type SheetNavigator = Pick<Navigator, "userAgent"> & { standalone?: boolean };

/** What the floating toolbar of newer iPhones covers above the keyboard. They still call themselves version 18. */
function toolbarHeight(navigator: SheetNavigator): number {
  const { userAgent } = navigator;
  const hasToolbar = /iPhone OS 18_/i.test(userAgent) && !/Version\/18/i.test(userAgent);
  if (!hasToolbar || navigator.standalone || isPelkoEditorUserAgent(navigator)) return 0;
  return /Version\/26\.0/i.test(userAgent) ? 36 : 20;
}

/** How much of the window an on-screen keyboard covers, and how much of that the visual viewport does not know of. */
export function getSheetKeyboardInset(
  windowHeight: number,
  viewportHeight: number,
  navigator: SheetNavigator,
) {
  const keyboard = Math.max(windowHeight - viewportHeight, 0);
  const toolbar = keyboard > 0 ? toolbarHeight(navigator) : 0;
  return { inset: keyboard + toolbar, toolbar };
}
