import * as stylex from "@stylexjs/stylex";
import type { ComponentType } from "react";
import type { CreateTabMenuProps } from "../tab_strip/views/new_tab_button.tsx";
import type { CreateTabMenuDeps } from "./create_tab_menu.tsx";
import { loadOnFirstUse } from "./load_on_first_use.tsx";
import { menuSize } from "./menu_size.stylex.ts";

const styles = stylex.create({
  empty: { width: menuSize.width, height: 280, maxHeight: menuSize.maxHeight },
});

/** The menu's code is no part of the first render: it is loaded when the menu first opens. */
export function lazyCreateTabMenu(deps: CreateTabMenuDeps): ComponentType<CreateTabMenuProps> {
  return loadOnFirstUse(
    async () => (await import("./create_tab_menu.tsx")).makeCreateTabMenu(deps),
    () => <div {...stylex.props(styles.empty)} />,
  );
}
