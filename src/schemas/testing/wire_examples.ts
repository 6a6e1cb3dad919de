import { expect, it } from "vitest";
import type * as Proto from "#base/proto/proto.ts";

/** JSON as a peer writes it, and the part of its value that shows it was understood. */
export type WireExample = [
  title: string,
  format: Proto.Codec<unknown>,
  wire: Proto.JsonObject,
  value: object,
];

/** One test for each example: it reads as its value, and is written back to the letter. */
export function itReadsAndWritesBack(examples: readonly WireExample[]): void {
  it.each(examples)("reads and writes back %s", (_title, format, wire, value) => {
    const read = format.deserialize(wire);
    expect(read).toMatchObject(value);
    expect(JSON.stringify(format.serialize(read))).toBe(JSON.stringify(wire));
  });
}
