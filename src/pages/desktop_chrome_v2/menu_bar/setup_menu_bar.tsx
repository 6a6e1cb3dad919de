/*
 * Connects the page to the host's menu in both directions. The translated texts go out once at
 * setup and clicks on the button go out as they happen, while the host's reports of the menu
 * opening or closing come back through the returned handler. One observable box joins the handler
 * to the button.
 */
import { action, observable } from "mobx";
import { observer } from "mobx-react-lite";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  GuestMenuBarService,
  MenuBarContents,
  MenuBarService,
  MenuBarState,
} from "#schemas/host_services/desktop/menu_bar.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { AppSkeletonStore } from "../skeleton/app_skeleton_store.ts";
import { MenuBarButton } from "./menu_bar_button.tsx";
import { MenuBarMessages } from "./messages.ts";

/** Sends the host its menu's texts and, where the system shows no menu bar, adds the button that opens it. */
export function setupMenuBar({
  enableAppMenu,
  menuBarClient,
  skeleton,
}: {
  enableAppMenu: boolean | undefined;
  menuBarClient: Client<typeof MenuBarService>;
  skeleton: AppSkeletonStore;
}): Server<typeof GuestMenuBarService> | undefined {
  // Sent before the check below, so the host gets its texts even where the page shows no button.
  void menuBarClient.setMenuContents(menuBarContents());
  if (!enableAppMenu) return undefined;

  const isMenuOpen = observable.box(false);
  // The component is created once, and as an observer it renders again when the box changes,
  // without another update of the skeleton.
  skeleton.update({
    appMenuButton: observer(() => (
      <MenuBarButton
        isMenuOpen={isMenuOpen.get()}
        onClick={(bottomStart) => void menuBarClient.notifyMenuBarButtonClicked?.({ bottomStart })}
      />
    )),
  });
  // Only this call changes the box. A click merely notifies the host, so the button looks pressed
  // once the host reports the menu open.
  return { setState: action(({ isOpen }: MenuBarState) => isMenuOpen.set(isOpen)) };
}

function menuBarContents(): MenuBarContents {
  return {
    editMenuTitle: MenuBarMessages.edit(),
    viewMenuTitle: MenuBarMessages.view(),
    windowMenuTitle: MenuBarMessages.window(),
    pelkoHelpMenuItemLabel: MenuBarMessages.help(),
    // The host puts its own server in place of the origin.
    pelkoHelpMenuItemUrl: `${location.origin}/help/`,
    closeTabMenuItemLabel: MenuBarMessages.closeTab(),
    fileMenuTitle: MenuBarMessages.file(),
    selectNextTabMenuItemLabel: MenuBarMessages.selectNextTab(),
    selectPreviousTabMenuItemLabel: MenuBarMessages.selectPreviousTab(),
    homeMenuItemLabel: MenuBarMessages.home(),
    reloadMenuItemLabel: MenuBarMessages.reload(),
  };
}
