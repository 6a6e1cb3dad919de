/*
 * Offers ready-made choices next to a typed size: suggested design types if the store has any,
 * otherwise placeholders while the recent sizes load and then those sizes. The layout is first
 * turned into a number of columns, and each of the helper components branches on that number to
 * draw either tiles or menu rows. The data is read from the store, and choices leave through the
 * callbacks.
 */
import { observer } from "mobx-react-lite";
import type { DesignDimensions } from "#schemas/api/design_spec/design_spec.ts";
import {
  CreateMenuCaption,
  CreateMenuItem,
  CreateMenuList,
  CreateMenuPlaceholder,
} from "../design_specs/create_menu_item.tsx";
import {
  DesignSpecList,
  type DesignSpecListProps,
  designSpecKey,
} from "../design_specs/design_spec_list.tsx";
import { DesignSpecMessages } from "../design_specs/messages.ts";
import { ClockIcon } from "../icons.ts";
import { MAX_OFFERS } from "./custom_dimensions_presenter.ts";
import type { CustomDimensionsStore } from "./custom_dimensions_store.ts";
import { unitLabel } from "./lengths.ts";
import { CustomSizeMessages as Messages } from "./messages.ts";
import { SizeTile, SizeTileGrid, SizeTilePlaceholders } from "./size_tiles.tsx";

/**
 * Serves both as the count when none is given and as the number of placeholder rows in the flyout.
 */
const DEFAULT_COUNT = 3;

/** The columns of tiles in each layout. The flyout has rows instead. */
const TILE_COLUMNS = {
  "create-design-flyout": undefined,
  "create-design-modal-compact": 1,
  "create-design-modal-comfortable": 2,
} as const;

export type FormLayout = keyof typeof TILE_COLUMNS;
/**
 * Comes to undefined, 1 or 2, so a plain truth test tells tiles from rows. A layout with 0 columns
 * would be drawn as rows.
 */
type Columns = (typeof TILE_COLUMNS)[FormLayout];

/** Design types of the size that was typed or, while there are none, the user's recent sizes. */
export const SizeOffers = observer(function SizeOffers({
  store: { suggestions, recentSizes, recentLoading },
  layout,
  count: wanted = DEFAULT_COUNT,
  designAction,
  onSizeChosen,
  onDesignSpecChosen,
}: {
  store: CustomDimensionsStore;
  layout: FormLayout;
  /**
   * Undefined means DEFAULT_COUNT, a larger number is cut to MAX_OFFERS, and zero or less hides
   * the section.
   */
  count: number | undefined;
  designAction: DesignSpecListProps["designAction"];
  onSizeChosen(size: DesignDimensions): void;
  onDesignSpecChosen: DesignSpecListProps["onClick"];
}) {
  const columns = TILE_COLUMNS[layout];
  const count = Math.min(wanted, MAX_OFFERS);
  // Has to come before the slices and the length check: a count of 0 would leave a caption over an
  // empty list, and slice(0, -1) would drop just the last entry.
  if (count <= 0) return null;

  // Suggestions win even while the recent sizes are still loading.
  if (suggestions.length > 0) {
    return (
      <section>
        <CreateMenuCaption>{DesignSpecMessages.suggested()}</CreateMenuCaption>
        <Suggestions
          columns={columns}
          specs={suggestions.slice(0, count)}
          designAction={designAction}
          onClick={onDesignSpecChosen}
        />
      </section>
    );
  }
  // Once loading is over, fewer recent sizes than the count hide the section: two sizes with a
  // count of 3 show nothing.
  if (!recentLoading && recentSizes.length < count) return null;
  return (
    <section>
      <CreateMenuCaption>{Messages.recent()}</CreateMenuCaption>
      {recentLoading ? (
        <Placeholders columns={columns} />
      ) : (
        <RecentSizeList columns={columns} sizes={recentSizes.slice(0, count)} onClick={onSizeChosen} />
      )}
    </section>
  );
});

function Suggestions({ columns, ...list }: DesignSpecListProps & { columns: Columns }) {
  // The mode is set after the spread, so rows show their size without a hover, as the tiles do.
  if (!columns) return <DesignSpecList {...list} secondaryMode="always" />;
  return (
    <SizeTileGrid columns={columns}>
      {list.specs.map((spec, index) => (
        <SizeTile
          key={designSpecKey(spec)}
          size={spec.dimensions}
          label={spec.displayName}
          secondaryText={spec.dimensionsLabel}
          link={list.designAction(spec)}
          onClick={() => list.onClick(spec, index)}
        />
      ))}
    </SizeTileGrid>
  );
}

function RecentSizeList({
  columns,
  sizes,
  onClick,
}: {
  columns: Columns;
  sizes: readonly DesignDimensions[];
  onClick(size: DesignDimensions): void;
}) {
  const items = sizes.map((size) => {
    const unit = unitLabel(size.units);
    // The unit belongs in the key because 10 × 15 in and 10 × 15 cm are different sizes; 1080 ×
    // 1920 px gives "w1080:h1920px". Two equal sizes in one list would clash.
    const key = `w${size.width}:h${size.height}${unit}`;
    // Shared by both forms, so a tile and a row read and act alike.
    const item = { label: Messages.size(size.width, size.height, unit), onClick: () => onClick(size) };
    return columns ? (
      <SizeTile key={key} {...item} size={size} />
    ) : (
      <CreateMenuItem key={key} {...item} icon={<ClockIcon />} />
    );
  });
  return columns ? (
    <SizeTileGrid columns={columns}>{items}</SizeTileGrid>
  ) : (
    <CreateMenuList>{items}</CreateMenuList>
  );
}

function Placeholders({ columns }: { columns: Columns }) {
  // The number of placeholders is fixed for each form and does not follow the count that was asked
  // for.
  return columns ? (
    <SizeTilePlaceholders columns={columns} count={MAX_OFFERS} />
  ) : (
    <CreateMenuPlaceholder rows={DEFAULT_COUNT} />
  );
}
