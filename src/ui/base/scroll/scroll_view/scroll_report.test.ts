/*
 * Checks which edges of a 100 px view on 300 px of content get a shadow, running `measureScroll`
 * and `shadowsFor` together. The cases cover positions around the tolerance, content that fits,
 * and a negative right-to-left position.
 */
import { expect, it } from "vitest";
import { measureScroll, shadowsFor } from "./scroll_report.ts";

const AT_REST = {
  scrollTop: 0,
  scrollLeft: 0,
  scrollWidth: 300,
  scrollHeight: 300,
  offsetTop: 0,
  offsetLeft: 0,
  offsetWidth: 100,
  offsetHeight: 100,
};

it.each([
  ["vertical", { scrollTop: 0.1 }, { start: false, end: true }],
  ["vertical", { scrollTop: 1 }, { start: true, end: true }],
  ["vertical", { scrollTop: 199.5 }, { start: true, end: false }],
  ["vertical", { scrollHeight: 100 }, { start: false, end: false }],
  ["horizontal", { scrollLeft: -200 }, { start: true, end: false }],
] as const)("shades a %s view with %o", (orientation, measures, shadows) => {
  expect(shadowsFor(measureScroll({ ...AT_REST, ...measures }, orientation), orientation)).toEqual(shadows);
});
