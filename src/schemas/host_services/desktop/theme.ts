/*
 * Passes a page's choice of theme and contrast to the host as two separate settings. `setTheme` is
 * there on each host that offers the service, while `setHighColorContrast` may be missing.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/**
 * `LIGHT` is 2 and `DARK` 3 by counting on from `SYSTEM`, so new members belong at the end.
 */
export enum ThemeType {
  SYSTEM = 1,
  LIGHT,
  DARK,
}
export const ThemeTypeUtil = Proto.createEnumUtil(ThemeType);

export const SetThemeRequest = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, ThemeTypeUtil),
}));
export type SetThemeRequest = Proto.Infer<typeof SetThemeRequest>;

export const SetHighColorContrastRequest = Proto.createMessage(() => ({ state: Proto.requiredBoolean(1) }));
export type SetHighColorContrastRequest = Proto.Infer<typeof SetHighColorContrastRequest>;

/** Makes the application's own surfaces follow the look that the user chose in a page. */
export const ThemeService = declareHostService(
  "ThemeService",
  { key: "theme", tag: 59 },
  {
    setHighColorContrast: optionalMethod(3, SetHighColorContrastRequest, Empty),
    setTheme: requiredMethod(2, SetThemeRequest, Empty),
  },
);
