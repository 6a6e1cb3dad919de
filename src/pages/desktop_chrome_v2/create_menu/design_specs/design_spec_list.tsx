/*
 * Renders design types as menu rows, either as a whole list or one at a time for lists that mix
 * them with other rows. A row takes its label, size text, icon and badge from the spec, while the
 * caller supplies the link and the click.
 */
import type { NavigationAction } from "#base/url/navigation_action.ts";
import type { DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { NewBadge } from "#ui/base/feedback/badge/new_badge.tsx";
import { ImageIcon } from "../icons.ts";
import { CategoryIcon } from "./category_icon.ts";
import { CreateMenuItem, type CreateMenuItemProps, CreateMenuList } from "./create_menu_item.tsx";
import { IconImage } from "./icon_image.tsx";
import { iconThumbnailUrl } from "./icon_thumbnails.ts";

/**
 * 28 days in milliseconds, to match Date.now().
 */
const NEW_FOR_MS = 28 * 24 * 60 * 60 * 1000;

export interface DesignSpecListProps {
  specs: readonly DesignSpec[];
  /** When each row shows its size. */
  secondaryMode?: CreateMenuItemProps["secondaryMode"];
  designAction(spec: DesignSpec): NavigationAction;
  onClick(spec: DesignSpec, index: number): void;
}

/**
 * Doctype and category together must be unique within a list, as the pair serves as the React key.
 */
export const designSpecKey = ({ doctype, category }: DesignSpec) => `${doctype}_${category}`;

export function DesignSpecList({
  specs,
  secondaryMode = "on-hover",
  designAction,
  onClick,
}: DesignSpecListProps) {
  return (
    <CreateMenuList>
      {specs.map((spec, index) => (
        <DesignSpecListItem
          key={designSpecKey(spec)}
          spec={spec}
          secondaryMode={secondaryMode}
          link={designAction(spec)}
          onClick={() => onClick(spec, index)}
        />
      ))}
    </CreateMenuList>
  );
}

export function DesignSpecListItem({
  spec,
  ...props
}: { spec: DesignSpec } & Omit<CreateMenuItemProps, "icon" | "label" | "secondaryText" | "end">) {
  const { categoryLaunchDate } = spec;
  // A type launched 27 days ago has the badge and one launched exactly 28 days ago does not. A
  // missing date means not new, and a date still ahead gives a negative age and counts as new.
  const isNew = categoryLaunchDate !== undefined && Date.now() - categoryLaunchDate < NEW_FOR_MS;
  return (
    <CreateMenuItem
      {...props}
      icon={<DesignSpecIcon spec={spec} />}
      label={spec.displayName}
      secondaryText={spec.dimensionsLabel}
      end={isNew && <NewBadge />}
    />
  );
}

function DesignSpecIcon({ spec }: { spec: DesignSpec }) {
  // A thumbnail goes before the spec's own icon, and the generic image stands in when there is
  // neither.
  const thumbnailUrl = iconThumbnailUrl(spec);
  if (thumbnailUrl) return <IconImage url={thumbnailUrl} />;
  return spec.iconUrl ? <CategoryIcon url={spec.iconUrl} /> : <ImageIcon />;
}
