import { expect, it } from "vitest";
import { Duration, Flicks } from "./duration.ts";

const second = Duration.from({ seconds: 1 });

it.each([
  ["1d 1h 1m 1s 1µs", Duration.from({ microseconds: 90_061_000_001 })],
  ["-1s 500ms", second.multiply(-1.5)],
  ["1h 30m 1s", second.add({ hours: 1.5 })],
  ["3µs", Duration.from({ flicks: 1764 })],
  ["-2µs", Duration.from({ flicks: -1764 })],
  ["0s", Duration.from({ flicks: 1 })],
  ["500ms", second.clamp({ flicks: 0 }, Flicks.from({ seconds: 0.5 }))],
  ["1s", second.min({ seconds: Number.POSITIVE_INFINITY })],
  ["705600000@705600000tps (1s)", Flicks.ZERO.max(second)],
])("computes %s", (text, duration) => {
  expect(String(duration)).toBe(text);
});

it("compares across rates without rounding", () => {
  expect(second.eq(Flicks.from({ milliseconds: 1000 }))).toBe(true);
  expect(second.lt({ flicks: 705_600_001 })).toBe(true);
  const unknown = { days: Number.NaN };
  expect([second.eq(unknown), second.gte(unknown), second.lte(unknown)]).toEqual([false, false, false]);
  expect(second.add({ seconds: -1 })).toBe(Duration.ZERO);
});

it.each([
  ["flicks is exclusive: cannot combine with other TimeUnits", () => second.add({ seconds: 5, flicks: 1 })],
  ["TimeUnits must have at least one defined field", () => second.add({})],
  ["seconds must be finite, got Infinity", () => second.max({ seconds: Number.POSITIVE_INFINITY })],
  ["flicks must be a safe integer, got 0.5", () => second.add({ flicks: 0.5 })],
  ["result 86400000000000000 exceeds safe integer range", () => second.add({ days: 1e6 })],
  ["Tick count must be a safe integer, got 10000000000000000", () => second.multiply(1e10)],
  ["min must be <= max", () => second.clamp(second, Duration.ZERO)],
])("refuses with %j", (message, attempt) => {
  expect(attempt).toThrow(message);
});
