/*
 * Draws the body of the create menu: a search field over an area that holds the form for a custom
 * size, a notice that nothing was found, or the rows. The presenter loads and searches, and its
 * store decides which of these is shown. Focus can stay in the search field, from which the arrow
 * keys move a selection in the store. The row list ties the selected row to a ref, and that ref
 * serves both for scrolling and for choosing with Enter. If the first load failed, an error with a
 * retry takes the place of everything, the search field included.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type ComponentType, type ReactNode, useEffect, useLayoutEffect, useRef } from "react";
import type { DesignDimensions, DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { Button } from "#ui/base/button/button.tsx";
import { SearchBar } from "#ui/base/form/search/search_bar.tsx";
import { TextLinkButton } from "#ui/base/link/link.tsx";
import { scrollChildIntoView } from "#ui/base/scroll/scroll_child_into_view.ts";
import { ShadowScrollView } from "#ui/base/scroll/scroll_view/shadow_scroll_view.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import type { CreateTabMenuActions } from "../create_tab_menu_actions.ts";
import type { CreateDesignFormProps } from "../custom_size/create_design_form.tsx";
import { CreateMenuRowList } from "./create_menu_row_list.tsx";
import type { DesignSpecMenuPresenter } from "./design_spec_menu_presenter.ts";
import { LoadStatus } from "./design_spec_menu_store.ts";
import { DesignSpecMessages as Messages } from "./messages.ts";

const styles = stylex.create({
  content: {
    display: "grid",
    gridTemplateColumns: "minmax(0, 1fr)",
    gridTemplateRows: "auto minmax(0, 1fr)",
    flexGrow: 1,
    minHeight: 0,
  },
  search: { "--iconInset": space.u0_25, margin: space.u2, marginBottom: space.u1 },
  notice: {
    display: "grid",
    flexGrow: 1,
    alignContent: "start",
    justifyItems: "center",
    gap: space.u1,
    paddingBlock: space.u4,
    paddingInline: space.u3,
    overflowWrap: "anywhere",
    textWrap: "balance",
  },
});

/** A search field over the list of design types, which gives way to the form for a custom size. */
export const CreateDesignMenuContent = observer(function CreateDesignMenuContent({
  presenter,
  actions,
  customSizeForm: CustomSizeForm,
}: {
  presenter: DesignSpecMenuPresenter;
  actions: CreateTabMenuActions;
  /**
   * Received under a capitalised name, since JSX would take a lower-case one for an HTML tag.
   */
  customSizeForm: ComponentType<CreateDesignFormProps>;
}) {
  const { store } = presenter;
  const scroller = useRef<HTMLDivElement>(null);
  // Filled by CreateMenuRowList with the element of the selected row, and null while no row is
  // selected.
  const highlighted = useRef<HTMLElement>(null);

  // Before the paint, so that the form or the failure of the last opening does not flash.
  useLayoutEffect(() => {
    void presenter.initialize();
    // Keeps a search that is still waiting, for a pause in typing or for the connection, from
    // being sent after the menu has closed.
    return () => presenter.cancelPendingSearch();
  }, [presenter]);

  const { selectedRow } = store;
  // Effects run after the refs are updated, so the ref already holds the newly selected row. The
  // refs are no dependencies, because changing one causes no render.
  useEffect(() => {
    if (selectedRow && scroller.current && highlighted.current) {
      scrollChildIntoView(scroller.current, highlighted.current, { align: "center" });
    }
  }, [selectedRow]);

  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (store.initialStatus === LoadStatus.FAILED) {
    return <DesignSpecLoadError onRetry={() => void presenter.initialize()} />;
  }

  // Does not navigate: the row's own click handler follows its link once this has returned.
  function chooseDesignSpec(spec: DesignSpec, index: number): void {
    actions.requestClose();
    presenter.reportDesignSpecChosen(spec, index);
  }

  function createWithCustomSize(size: DesignDimensions): void {
    actions.createWithCustomSize(size);
    presenter.trackCustomSizeCreated(size);
  }

  function renderListArea(): ReactNode {
    // Checked first, so the form stays in place whatever the search returns, with the search field
    // still above it.
    if (store.customSizeSelected) {
      return (
        <CustomSizeForm
          submitLabel={Messages.createNewDesign()}
          designAction={actions.designAction}
          onSubmit={createWithCustomSize}
          onSuggestedDesignSpecChosen={actions.requestClose}
        />
      );
    }
    // The way back to the list is the same flag in the store, so whatever clears it brings the
    // rows back.
    const showForm = () => store.setCustomSizeSelected(true);
    if (store.noResults) return <DesignSpecNoResults query={store.query} onCustomSize={showForm} />;
    return (
      <CreateMenuRowList
        store={store}
        highlightedRef={highlighted}
        designAction={actions.designAction}
        onCustomSize={showForm}
        onDesignSpecChosen={chooseDesignSpec}
      />
    );
  }

  // Enter clicks the selected row's element, so it takes the same path as a mouse click, and does
  // nothing when no row is selected. Changing the text clears the selection, as the selected row
  // may not be among the next results.
  return (
    <div {...stylex.props(styles.content)}>
      <SearchBar
        bordered
        store={store}
        loading={store.loading}
        onTextChange={store.clearSelection}
        onMoveDown={() => store.select(1)}
        onMoveUp={() => store.select(-1)}
        onSubmit={() => highlighted.current?.click()}
        onCancel={actions.requestClose}
        styles={styles.search}
      />
      <ShadowScrollView scrollRef={scroller} reserveSpace={false} surface="surfaceFloating">
        {renderListArea()}
      </ShadowScrollView>
    </div>
  );
});

function DesignSpecNoResults({ query, onCustomSize }: { query: string; onCustomSize(): void }) {
  // The status role has screen readers announce the text without moving the focus from the search
  // field.
  return (
    <div {...stylex.props(styles.notice)}>
      <Text role="status" tone="subtle" alignment="center">
        {Messages.noResults(query)}
      </Text>
      <Button variant="subtleLinkButton" onClick={onCustomSize}>
        {Messages.createCustomSize()}
      </Button>
    </div>
  );
}

function DesignSpecLoadError({ onRetry }: { onRetry(): void }) {
  // The alert role has the failure read out as soon as it appears.
  return (
    <div role="alert" {...stylex.props(styles.notice)}>
      <Text size="small" tone="critical" alignment="center">
        {Messages.loadFailed()} <TextLinkButton onClick={onRetry}>{Messages.tryAgain()}</TextLinkButton>
      </Text>
    </div>
  );
}
