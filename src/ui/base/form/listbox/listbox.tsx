/*
 * Renders groups of options as one listbox, between an optional header and footer, or a notice in
 * place of the options. It holds only whether the list is scrolled, which a header may use for its
 * look; the selection and the active index come in through props and pass on to the rows. Options
 * are numbered in one run across the groups, so that a single `activeIndex` can point at any of
 * them.
 */
import * as stylex from "@stylexjs/stylex";
import { Fragment, type ReactNode, useCallback, useEffect, useRef, useState } from "react";
import { useAnnouncer } from "#ui/base/a11y/announcer/announcer_hooks.ts";
import { WebBox } from "#ui/base/layout/box/box.tsx";
import { Divider } from "#ui/base/layout/divider.tsx";
import { getScrollState } from "#ui/base/scroll/scroll_state.ts";
import { MenuHeaderFooter, type MenuHeaderFooterProps } from "./menu_header_footer.tsx";
import { OptionMenu, type OptionRowsProps } from "./option_menu.tsx";
import type { OptionGroup } from "./options.ts";
import { useScrollActiveOptionIntoView } from "./use_scroll_active_option_into_view.ts";

const styles = stylex.create({
  scroller: { minHeight: 0, overflowY: "auto", overscrollBehavior: "contain", scrollbarWidth: "thin" },
});

export interface ListboxProps<Value> extends OptionRowsProps<Value>, MenuHeaderFooterProps {
  id: string;
  ariaLabel?: string;
  ariaLabelledBy?: string;
  groups: readonly OptionGroup<Value>[];
  /** Shown, and announced, in the place of the options. */
  children?: ReactNode;
}

/** A list of options. Focus and keys stay with its owner, which tells it the active one. */
export function Listbox<Value>({ layout = "fixed", children, ...props }: ListboxProps<Value>) {
  const [isScrolled, setIsScrolled] = useState(false);
  // The callback must keep its identity, or React would detach and attach the listener on each
  // render. Its returned cleanup also resets the flag, so that a list replaced by a notice doesn't
  // leave the header looking scrolled.
  const watchScrolling = useCallback((list: HTMLElement | null) => {
    if (!list) return;
    const onScroll = () => setIsScrolled(!getScrollState(list).atTop);
    list.addEventListener("scroll", onScroll);
    return () => {
      list.removeEventListener("scroll", onScroll);
      setIsScrolled(false);
    };
  }, []);

  const { id, groups, ariaLabel, ariaLabelledBy } = props;
  // The ref goes to the rows, where only the active one receives it.
  const rows = { ...props, listId: id, activeRef: useScrollActiveOptionIntoView() };
  const list = {
    id,
    role: "listbox" as const,
    ariaLabel,
    ariaLabelledBy,
    ariaMultiSelectable: props.multiple || undefined,
    ref: watchScrolling,
    styles: layout === "fixed" && styles.scroller,
  };

  function renderOptions() {
    const [only] = groups;
    // A single group is itself the listbox. Several groups, or none, get a box with that role
    // around them.
    if (only && groups.length === 1) return <OptionMenu {...list} group={only} firstIndex={0} rows={rows} />;
    let count = 0;
    return (
      <WebBox {...list}>
        {groups.map((group, position) => {
          const firstIndex = count;
          // Groups of 3 and 2 options start at 0 and 3, so the second option of the second group
          // has index 4.
          count += group.options.length;
          return (
            <Fragment key={position}>
              {position > 0 && <Divider role="none" />}
              <OptionMenu role="group" group={group} firstIndex={firstIndex} rows={rows} />
            </Fragment>
          );
        })}
      </WebBox>
    );
  }

  // Only in the "fixed" layout does the list itself scroll; in "fill" its container does, and the
  // caller has to report that through `scrolled`.
  return (
    <MenuHeaderFooter
      layout={layout}
      scrolled={layout === "fixed" ? isScrolled : props.scrolled}
      header={props.header}
      footer={props.footer}
    >
      {children ? <AnnouncedNotice id={id}>{children}</AnnouncedNotice> : renderOptions()}
    </MenuHeaderFooter>
  );
}

function AnnouncedNotice({ id, children }: { id: string; children: ReactNode }) {
  const announcer = useAnnouncer();
  const notice = useRef<HTMLDivElement>(null);
  // The last text that was announced. Starting from "" means that an empty notice is passed over
  // in silence.
  const announced = useRef("");
  // Runs after every render, because the children can change their text in ways that no dependency
  // would show. The comparison keeps an unchanged text from being announced again.
  useEffect(() => {
    // biome-ignore lint/performance/useDomNodeTextContent: `textContent` would run two paragraphs into one word
    const text = notice.current?.innerText ?? "";
    if (text !== announced.current) announcer.announce(text);
    announced.current = text;
  });
  return (
    <div id={id} ref={notice}>
      {children}
    </div>
  );
}
