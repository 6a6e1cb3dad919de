/*
 * Checks both shapes of result: without a group the press target carries name and description,
 * while in a group the description moves to the outer element and the action keeps only its name.
 */
import { expect, it } from "vitest";
import { getCardLabels } from "./card_labels.ts";

const ids = { titleId: "title", descriptionId: "description" };

it("names and describes a plain card on its press target", () => {
  expect(getCardLabels({}, { ...ids, grouped: false })).toEqual({
    action: { ariaLabelledBy: "title", ariaDescribedBy: "description" },
  });
});

it("describes a grouped card once, and lets its action have a name of its own", () => {
  expect(getCardLabels({ ariaLabel: "Poster", actionAriaLabel: "Open" }, { ...ids, grouped: true })).toEqual({
    group: { role: "group", ariaLabel: "Poster", ariaDescribedBy: "description" },
    action: { ariaLabel: "Open" },
  });
});
