/*
 * Pins down, row by row, which attributes a control gets for a given mix of role, tag and state.
 */
import { expect, it } from "vitest";
import { type ControlAttributes, getAriaAttributes } from "./aria_attributes.ts";

// Among the rules covered: `selected: false` beats `active: true`, an element without a role loses
// its role description, and a switch loses its position in a set.
it.each<[Parameters<typeof getAriaAttributes>[0], ControlAttributes]>([
  [{ tagName: "button" }, {}],
  [{ tagName: "button", active: true, selected: false }, { "aria-pressed": false }],
  [{ tagName: "button", active: true, ariaCurrent: "page" }, { "aria-current": "page" }],
  [{ tagName: "a", active: true, ariaRoleDescription: "slide" }, {}],
  [
    { expandable: true, active: true, ariaHasPopup: "menu" },
    { role: "button", "aria-expanded": true, "aria-haspopup": "menu" },
  ],
  [
    { tagName: "button", role: "switch", ariaPosInSet: 1 },
    { role: "switch", "aria-checked": false },
  ],
  [
    { role: "tab", active: true, ariaPosInSet: 1 },
    { role: "tab", "aria-selected": true, "aria-posinset": 1 },
  ],
  [{ ariaLabel: "a", ariaLabelledBy: "b" }, { "aria-labelledby": "b" }],
  [
    { ariaHidden: true, tabIndex: 0, disabled: false },
    { "aria-hidden": true, tabIndex: -1 },
  ],
])("maps %j", (props, attributes) => {
  // Strict equality tells a missing key from one that is undefined, so these rows also prove that
  // unset attributes are left out.
  expect(getAriaAttributes(props)).toStrictEqual(attributes);
});
