import * as Proto from "#base/proto/proto.ts";

const tabFields = () => ({
  id: Proto.requiredString(1),
  faviconUrl: Proto.optionalString(5),
  thumbnailUrl: Proto.optionalString(6),
  label: Proto.requiredString(2),
  isDiscarded: Proto.optionalBoolean(7),
  isFocused: Proto.requiredBoolean(3),
  isHome: Proto.requiredBoolean(4),
  isSelected: Proto.optionalBoolean(8),
});

/** A tab of a window without tab groups. */
export const TabInfo = Proto.createMessage(tabFields);
export type TabInfo = Proto.Infer<typeof TabInfo>;

/** A tab of a window with tab groups. */
export const TabInfo2 = Proto.createMessage(() => ({
  type: Proto.constantString(1, "SINGLE"),
  ...tabFields(),
}));
export type TabInfo2 = Proto.Infer<typeof TabInfo2>;

export const TabGroupInfo = Proto.createMessage(() => ({
  type: Proto.constantString(2, "GROUP"),
  id: Proto.requiredString(1),
  isCollapsed: Proto.requiredBoolean(2),
  color: Proto.requiredString(3),
  label: Proto.requiredString(4),
  tabs: Proto.repeatedObject(5, TabInfo2),
}));
export type TabGroupInfo = Proto.Infer<typeof TabGroupInfo>;

export const TabListItem = Proto.createOneof("type", () => [TabInfo2, TabGroupInfo]);
export type TabListItem = Proto.Infer<typeof TabListItem>;

export const CreateTabMenuInfo = Proto.createMessage(() => ({
  userId: Proto.optionalString(1),
  brandId: Proto.optionalString(2),
}));
export type CreateTabMenuInfo = Proto.Infer<typeof CreateTabMenuInfo>;

/** The tabs of a window without groups, whether its tab bar fetches them or is sent them. */
export const TabList = Proto.createMessage(() => ({
  tabs: Proto.repeatedObject(1, TabInfo),
  enableTabCreation: Proto.optionalBoolean(2),
  createTabMenu: Proto.optionalObject(3, CreateTabMenuInfo),
}));
export type TabList = Proto.Infer<typeof TabList>;

/** The same for a window with groups. */
export const GroupedTabList = Proto.createMessage(() => ({
  tabs: Proto.repeatedObject(1, TabListItem),
  enableTabCreation: Proto.optionalBoolean(2),
}));
export type GroupedTabList = Proto.Infer<typeof GroupedTabList>;
