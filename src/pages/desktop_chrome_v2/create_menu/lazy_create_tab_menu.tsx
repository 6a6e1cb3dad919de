import * as stylex from "@stylexjs/stylex";
import type { ComponentType } from "react";
import type { CreateTabMenuProps } from "../tab_strip/views/new_tab_button.tsx";
import type { CreateTabMenuDeps } from "./create_tab_menu.tsx";
import { loadOnFirstUse } from "./load_on_first_use.tsx";

const styles = stylex.create({
  // One size from the start, whatever has loaded: what stands at its foot stays under the pointer. In a short
  // window it shrinks, so that the popover has nothing to scroll. That may have a border.
  frame: {
    display: "flex",
    flexDirection: "column",
    width: 366,
    height: "calc(60vh + 150px)",
    maxHeight: "calc(var(--availableHeight, 100vh) - 2px)",
  },
});

/** The menu's code is no part of the first render: it is loaded when the menu first opens. */
export function lazyCreateTabMenu(deps: CreateTabMenuDeps): ComponentType<CreateTabMenuProps> {
  const Menu = loadOnFirstUse(
    async () => (await import("./create_tab_menu.tsx")).makeCreateTabMenu(deps),
    () => null,
  );
  return (props) => (
    <div {...stylex.props(styles.frame)}>
      <Menu {...props} />
    </div>
  );
}
