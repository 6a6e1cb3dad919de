import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod } from "../declaration.ts";

export const DiscardInactiveViewsSetting = Proto.createMessage(() => ({
  discardInactiveViews: Proto.requiredBoolean(1),
}));
export type DiscardInactiveViewsSetting = Proto.Infer<typeof DiscardInactiveViewsSetting>;

/** The application's own settings, as far as the web service's settings page shows them. */
export const AppSettingsService = declareHostService(
  "AppSettingsService",
  { key: "appSettings", tag: 83 },
  {
    getDiscardInactiveViews: optionalMethod(2, Empty, DiscardInactiveViewsSetting),
    setDiscardInactiveViews: optionalMethod(3, DiscardInactiveViewsSetting, Empty),
  },
);
