/*
 * Holds the texts of the custom size controls, where numbered slots are filled by position, so the
 * order of a caller's arguments is part of each message.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

/**
 * In sideOutOfRange the unit is slot 2 and appears twice: 40, 800 and "px" give "at least 40px and
 * no more than 800px".
 */
export const CustomSizeMessages = defineMessages({
  width: "Width",
  height: "Height",
  units: "Units",
  unitsName: "Units: {0}",
  unitsHint: "Changing the unit of measurement will automatically convert the width and height.",
  lock: "Lock the aspect ratio",
  unlock: "Unlock the aspect ratio",
  lockHint:
    "When aspect ratio is locked, updating the width will automatically change the height and vice versa.",
  sideOutOfRange: "Dimensions must be at least {0, number}{2} and no more than {1, number}{2}.",
  areaOutOfRange: [
    "vOrg1Q",
    'Must be less than {0}{1} to stay within our maximum allowed area. <a href="#" role="button" data-anchor-id="fix-it">Fix it for me</a>.',
  ],
  notWholePixels: "Dimensions must be in whole numbers for pixels.",
  submitHint: "Create a design in a new tab or window",
  recent: "Recent",
  size: "{0} × {1} {2}",
});

export const UnitMessages = defineMessages({ px: "px", in: "in", mm: "mm", cm: "cm" });
