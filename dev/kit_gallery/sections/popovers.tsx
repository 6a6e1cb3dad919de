/*
 * Shows popovers, search boxes with suggestions, and a search bar driven by a MobX store. The
 * popovers and search boxes are controlled: the component asks to close or change through a
 * callback, and the sample must update its own state for anything to happen. The search bar
 * differs in that it reads and writes an observable store kept for the life of the component.
 * `Choices` supplies the list of buttons used as popover content, as a footer and as suggestions.
 */
import * as stylex from "@stylexjs/stylex";
import { observable } from "mobx";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { SearchBar, type SearchBarStore } from "#ui/base/form/search/search_bar.tsx";
import { SearchBox, type SearchBoxProps } from "#ui/base/form/search/search_box.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { Popover, type PopoverProps } from "#ui/base/overlay/popover/popover.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Example, useEventLog } from "../example.tsx";

const styles = stylex.create({
  trigger: { width: 200 },
  search: { width: 320 },
});

const DESIGN_TYPES = ["Poster", "Postcard", "Presentation", "Logo", "Label", "Flyer"];

/**
 * Names double as React keys, so a list must not hold the same one twice.
 */
function Choices({ names }: { names: string[] }) {
  return (
    <Box padding="1u">
      {names.map((name) => (
        <Button key={name} variant="tertiary" alignment="start" stretch>
          {name}
        </Button>
      ))}
    </Box>
  );
}

/**
 * The remaining popover props are spread first, so the role, label, open state, close handler and
 * trigger set here win over anything passed in.
 */
function Opener({
  name,
  log,
  ...popover
}: Partial<PopoverProps> & { name: string; log: (event: string) => void }) {
  const [open, setOpen] = useState(false);
  return (
    <Popover
      {...popover}
      role="dialog"
      ariaLabel={name}
      open={open}
      onRequestClose={({ popover: { action } }) => {
        // Logs what prompted the request, which tells the ways of closing apart. Presses on the
        // trigger change the state directly and add no entry from here.
        log(action);
        // The popover merely asks to be closed; without this it would stay open.
        setOpen(false);
      }}
      trigger={(trigger) => (
        <Button {...trigger} styles={styles.trigger} onClick={() => setOpen(!open)}>
          {name}
        </Button>
      )}
    />
  );
}

function Suggesting({ name, ...box }: SearchBoxProps & { name: string }) {
  const [query, setQuery] = useState("");
  // Serves both the clear button and a request to close. Emptying the query leaves no matches, so
  // the suggestions go away with it.
  const clear = () => setQuery("");
  // The check on `query` matters because every string starts with an empty one: without it an
  // empty box would suggest all six types. Ignoring case, "po" leaves Poster and Postcard. With no
  // match the search box gets `false` as its child, not an empty list.
  const matches = DESIGN_TYPES.filter((type) => query && type.toLowerCase().startsWith(query.toLowerCase()));
  return (
    <Box styles={styles.search}>
      <SearchBox
        {...box}
        ariaLabel={name}
        placeholder={name}
        value={query}
        onChange={setQuery}
        onClear={clear}
        onRequestClose={clear}
      >
        {matches.length > 0 && <Choices names={matches} />}
      </SearchBox>
    </Box>
  );
}

/**
 * Builds a store of the shape the search bar expects. Its members reach the state through `this`,
 * so they have to be called on the store and not passed around detached.
 */
function createSearchStore(): SearchBarStore {
  const store = {
    rawText: "",
    query: "",
    hasQuery: false,
    customSizeSelected: true,
    // MobX turns a getter into a computed value, so it follows `query` without being set. An empty
    // query gives false, since every name starts with it; "Post" gives false as well, and "x"
    // gives true.
    get noResults() {
      return !DESIGN_TYPES.some((type) => type.startsWith(this.query));
    },
    setQuery(query: string) {
      this.query = query;
    },
    setCustomSizeSelected(isSelected: boolean) {
      this.customSizeSelected = isSelected;
    },
    onQueryChanged() {},
  };
  // Returns an observable copy and leaves the plain object as it was, so changes must go through
  // the returned store to be noticed.
  return observable(store);
}

function CreateSearch() {
  const { log, output } = useEventLog();
  // Passes the function itself, so React calls it for the first render and keeps the result.
  // Calling it here would build a new store on every render just to discard it.
  const [store] = useState(createSearchStore);
  return (
    <Example title="Search bar">
      <SearchBar
        store={store}
        showCancel
        styles={styles.search}
        onSubmit={() => log("submit")}
        onMoveDown={() => log("down")}
        onCancel={() => log("cancel")}
      />
      {output}
    </Example>
  );
}

export default function Popovers() {
  const { log, output } = useEventLog();
  return (
    <>
      <Example title="Popovers">
        <Opener
          name="Design types"
          log={log}
          width="trigger"
          header={
            <Box padding="2u">
              <Text weight="bold">Create a design</Text>
            </Box>
          }
          footer={<Choices names={["Custom size"]} />}
          headerDivider="when-scrolled"
          footerDivider="has-overflow"
        >
          <Choices names={DESIGN_TYPES} />
        </Opener>
        <Opener
          name="With an arrow"
          log={log}
          arrow
          backdrop
          offset="1.5u"
          width="32u"
          placement="bottom-center"
        >
          <Box padding="2u" gap="1.5u">
            <Text>Anyone with the link can view this design.</Text>
            <Button variant="primary" tooltipLabel="Copies the address">
              Copy link
            </Button>
          </Box>
        </Opener>
        {output}
      </Example>
      <Example title="Search boxes">
        <Suggesting name="Attached" border="solid" />
        <Suggesting name="Detached" border="faintShadow" detached />
        <Suggesting name="In a popover" border="solid" usePopover />
      </Example>
      <CreateSearch />
    </>
  );
}
