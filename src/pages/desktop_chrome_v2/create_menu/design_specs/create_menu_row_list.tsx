/*
 * Turns the rows of the menu store into captions, a row for a custom size and rows for design
 * types, or into placeholders while the store is loading. The selected row alone is given the
 * highlight and the ref, through which the parent scrolls to it and clicks it. Moving the focus
 * into the list ends that selection, so the arrow keys' mark and the focus do not compete.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import type { ReactNode, Ref } from "react";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { NavigationAction } from "#base/url/navigation_action.ts";
import type { DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { CustomSizeIcon } from "../icons.ts";
import {
  CreateMenuCaption,
  CreateMenuItem,
  CreateMenuList,
  CreateMenuPlaceholder,
} from "./create_menu_item.tsx";
import { DesignSpecListItem } from "./design_spec_list.tsx";
import type { CreateMenuRow, DesignSpecMenuStore } from "./design_spec_menu_store.ts";

/**
 * Fixed, since the number of results is not known while loading.
 */
const PLACEHOLDER_ROWS = 5;

const styles = stylex.create({
  list: { paddingInline: space.u1, paddingBottom: space.u1 },
});

export const CreateMenuRowList = observer(function CreateMenuRowList({
  store,
  highlightedRef,
  designAction,
  onCustomSize,
  onDesignSpecChosen,
}: {
  store: DesignSpecMenuStore;
  /** Holds the highlighted row's element for as long as one is shown. */
  highlightedRef: Ref<HTMLElement>;
  designAction(spec: DesignSpec): NavigationAction;
  onCustomSize(): void;
  onDesignSpecChosen(spec: DesignSpec, index: number): void;
}) {
  function renderRow(row: CreateMenuRow, index: number): ReactNode {
    // Compared by identity, so the mark appears only while selectedRow is the very object found in
    // store.rows. For other rows this is false, and spreading false adds no props.
    const highlight = row === store.selectedRow && { highlighted: true, elementRef: highlightedRef };
    switch (row.type) {
      // Takes no highlight: the arrow keys pass over captions.
      case "caption":
        return (
          <CreateMenuCaption key={row.key} tagName="li">
            {row.label}
          </CreateMenuCaption>
        );
      case "custom-dimensions":
        return (
          <CreateMenuItem
            key={row.key}
            {...highlight}
            icon={<CustomSizeIcon />}
            label={row.label}
            onClick={onCustomSize}
          />
        );
      // The index counts all rows, captions included: in "Custom size", "Suggested", "Card", the
      // card is reported with 2.
      case "design-spec":
        return (
          <DesignSpecListItem
            key={row.key}
            {...highlight}
            spec={row.spec}
            secondaryMode="on-hover"
            link={designAction(row.spec)}
            onClick={() => onDesignSpecChosen(row.spec, index)}
          />
        );
      default:
        // A new type of row needs its own case, or the list throws while rendering.
        throw new UnhandledCaseError(row);
    }
  }

  // In React focus events bubble, so one handler here hears of focus on any row.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches for a row that takes over the mark
    <div onFocus={store.clearSelection} {...stylex.props(styles.list)}>
      {store.loading ? (
        <CreateMenuPlaceholder rows={PLACEHOLDER_ROWS} />
      ) : (
        <CreateMenuList>{store.rows.map(renderRow)}</CreateMenuList>
      )}
    </div>
  );
});
