/*
 * Checks the message runtime through its public entry, with a small document format as the sample:
 * a page holds shapes, and a shape is a box, a picture or a group of more shapes. The tests
 * compare JSON and error texts literally, so a change of key spelling, member order or wording
 * breaks them. Messages come first, then unions and enums, with recursion, dual spellings and
 * cases that are read but not written.
 */
import fc from "fast-check";
import { describe, expect, expectTypeOf, it } from "vitest";
import * as Proto from "./proto.ts";

enum Blend {
  NORMAL = 1,
  RETIRED,
  MULTIPLY,
}
/**
 * Numbers go by position: NORMAL has 1, RETIRED 3 and MULTIPLY 2. Less the offset of 1 they give
 * the letters A, C and B, so "B" in JSON is MULTIPLY although its value in memory is 3.
 */
const BlendUtil = Proto.createEnumUtil(Blend, {
  numbers: [1, 3, 2],
  offset: 1,
  unproducible: [Blend.RETIRED],
});

const Picture = Proto.createMessage(() => ({
  type: Proto.constantString(2, "PICTURE"),
  pixels: Proto.requiredBytes(1),
  blend: Proto.requiredStringEnum(3, BlendUtil, Blend.NORMAL),
}));

interface Group {
  readonly type: "GROUP";
  readonly children: readonly Shape[];
}
const Group: Proto.MessageType<Group> = Proto.createMessage(() => ({
  type: Proto.constantString(3, "GROUP"),
  children: Proto.repeatedObject(2, Shape),
}));

/**
 * The tag of the constant becomes the letter under "A?": BOX is A, PICTURE is B and GROUP is C.
 */
const Shape = Proto.createOneof(
  "type",
  () => [{ type: Proto.constantStringWithDefault(1, "BOX"), width: Proto.requiredDouble(3) }, Picture, Group],
  { defaultCase: "BOX" },
);
type Shape = { readonly type: "BOX"; readonly width: number } | Proto.Infer<typeof Picture> | Group;

/**
 * Tags turn into keys counted from A for 1, so 64 gives "_" and 65 rolls over to the two letters
 * "BA".
 */
const Page = Proto.createMessage(() => ({
  title: Proto.requiredString("title", 1),
  shapes: Proto.repeatedObject(2, Shape),
  zoom: Proto.requiredInt32(3, 100),
  rotation: Proto.optionalInt32(4),
  layers: Proto.stringObjectMap(5, Shape),
  notes: Proto.int32StringMap(64),
  votes: Proto.booleanInt64Map(65),
}));

describe("messages", () => {
  it("reads hand-written JSON and writes it back identically", () => {
    const wire = {
      title: "Cover",
      B: [{ "A?": "C", B: [{ "A?": "B", A: "+/8=", C: "B" }] }],
      D: 0,
      E: { top: { "A?": "A", C: 1.5 } },
      _: { 12: "twelve" },
      BA: { true: 3 },
    };
    const page = Page.deserialize(wire);

    expect(page).toEqual({
      title: "Cover",
      shapes: [
        {
          type: "GROUP",
          children: [{ type: "PICTURE", pixels: Uint8Array.of(251, 255), blend: Blend.MULTIPLY }],
        },
      ],
      zoom: 0,
      rotation: 0,
      layers: new Map([["top", { type: "BOX", width: 1.5 }]]),
      notes: new Map([[12, "twelve"]]),
      votes: new Map([[true, 3]]),
    });
    // Comparing text rather than objects also checks the order of members. `C` is absent from both
    // because zoom is 0, the zero of a required number, while the optional rotation keeps its 0 as
    // `D`.
    expect(JSON.stringify(Page.serialize(page))).toBe(JSON.stringify(wire));
  });

  it("applies a declared default at construction only", () => {
    // A new page gets zoom 100 and writes it, as only 0 is left out; JSON without `C` reads as 0,
    // not 100. The empty title is written because text has no zero value.
    expect(Page.serialize(Page.create({ title: "" }))).toEqual({ title: "", C: 100 });
    expect(Page.deserialize({ title: "", D: null })).toMatchObject({ zoom: 0, rotation: undefined });
  });

  it("derives the types of values from the declaration", () => {
    expectTypeOf(Page.create({ title: "" }).rotation).toEqualTypeOf<number | undefined>();
    expectTypeOf(Picture.create({ pixels: new Uint8Array() }).blend).toEqualTypeOf<Blend>();
    // @ts-expect-error A required text has no default.
    expect(() => Page.serialize(Page.create({}))).toThrow(TypeError);
  });

  it('keeps a map key "__proto__" and pollutes nothing', () => {
    const text = '{"title":"","E":{"__proto__":{"A?":"A","C":1}}}';
    // `JSON.parse` makes "__proto__" an own member, whereas an object literal would set the
    // prototype. Hence the test starts from text.
    const page = Page.deserialize(JSON.parse(text));
    expect([...page.layers.keys()]).toEqual(["__proto__"]);
    expect(JSON.stringify(Page.serialize(page))).toBe(text);
    expect({}).not.toHaveProperty("C");
  });

  it("accepts either spelling under a dual configuration and prefers the primary", () => {
    const fields = () => ({ url: Proto.requiredString("url", 1) });
    // With 0 the primary key is "A" and "url" the other; with 1 they change places. Only the
    // primary is written, and it wins when both hold a value.
    const Mini = Proto.createMessage(fields, { dualDeserializationConfig: 0 });
    const Named = Proto.createMessage(fields, { dualDeserializationConfig: 1 });

    expect(Mini.serialize(Mini.deserialize({ url: "x" }))).toEqual({ A: "x" });
    expect(Named.serialize(Named.deserialize({ A: "x" }))).toEqual({ url: "x" });
    expect(Mini.deserialize({ A: "a", url: "b" }).url).toBe("a");
    expect(() => Mini.deserialize({})).toThrow('key either "A" OR "url"');
  });

  // The path shows where the failing conversion stood. A list element of the wrong kind is
  // reported at the list, `.B`, with its index in the text, while a fault inside an element adds
  // the steps down to it, as in `.B[2].C`.
  it.each([
    [{ title: 7 }, 'Expected required string value for key "title", found: number (path: .)'],
    [{ D: "secret" }, 'Expected optional number value for key "D", found: string (path: .)'],
    [{ B: {} }, 'Expected repeated object value for key "B", found: object (path: .)'],
    [{ B: new Array(1) }, 'Expected object value at index 0 for key "B", found: undefined (path: .B)'],
    [{ B: [{}, null] }, 'Expected object value at index 1 for key "B", found: null (path: .B)'],
    [
      { B: [{}, {}, { "A?": "B", A: "", C: "Z" }] },
      "valid JSON value encoding of the enum.\n(path: .B[2].C)",
    ],
    [{ E: { x: { "A?": "Z" } } }, 'Unknown oneof serialized case: "Z" (path: .E["x"])'],
    [{ E: 1 }, 'Expected Map for key "E", found: number (path: .)'],
    [{ _: { x: "" } }, "Expected number map key, found: NaN (path: ._)"],
    [{ _: { 1: 1 } }, 'Expected string map value for map key "1", found: number (path: ._)'],
    [{ BA: { yes: 1 } }, "Expected boolean map key (true or false), found: yes (path: .BA)"],
  ])("says where %j is wrong", (fault, message) => {
    expect(() => Page.deserialize({ title: "", ...fault })).toThrow(message);
  });

  it("answers arbitrary JSON with a value, a type error or the base64 syntax error", () => {
    const key = fc.constantFrom("title", "A?", "A", "B", "C", "D", "E", "_", "BA", "true", "__proto__");
    const { json } = fc.letrec((tie) => ({
      json: fc.oneof(
        { maxDepth: 5 },
        key,
        fc.jsonValue({ maxDepth: 1 }),
        fc.array(tie("json"), { maxLength: 3 }),
        fc.dictionary(key, tie("json")),
      ),
    }));
    const property = fc.property(fc.constantFrom(Page, Shape, Picture), json, (type, input) => {
      try {
        type.deserialize(input);
      } catch (error) {
        // The `s` flag lets the dot match line breaks, as the enum message has one before its
        // path. The base64 error carries no path.
        expect(String(error)).toMatch(/^TypeError: .*\(path: \..*\)$|^SyntaxError: Invalid base64 string$/s);
      }
    });
    fc.assert(property, { numRuns: 5000 });
  });
});

describe("unions", () => {
  it("builds the named case, and reads the default case without a discriminator", () => {
    expect(Shape.create({ type: "BOX" })).toEqual({ type: "BOX", width: 0 });
    expect(Shape.deserialize({ C: 2 })).toEqual({ type: "BOX", width: 2 });
    expect(() => Picture.deserialize({ "A?": "A" })).toThrow('Expected value "B" for key "A?" found: "A"');
  });

  it("reads an unproducible case and refuses to write it", () => {
    // The arguments set the JSON key, the JSON value, the tag and the value in memory: "old" is
    // read as "OLD", and writing finds the case by "OLD".
    const Old = Proto.createMessage(() => ({ kind: Proto.constantString("kind", "old", 1, "OLD") }), {
      unproducible: true,
    });
    const Union = Proto.createOneof("kind", () => [Old]);
    expect(() => Union.serialize(Union.deserialize({ kind: "old" }))).toThrow(
      "Unproducible oneof case (path: .)",
    );
  });

  it.each<[Proto.Fields[], string]>([
    [[], "OneOf has no cases."],
    [[{}], "Missing discriminator."],
    [[{ type: Proto.requiredString(1) }], "Discriminator must be FieldLabel.CONSTANT, was 2"],
    [
      [{ type: Proto.constantString(1, "A") }, { type: Proto.constantString("type", 2, "B") }],
      "oneOf JSON keys are not consistent. A? type",
    ],
  ])("refuses faulty declaration %# on first use", (cases, message) => {
    expect(Proto.createOneof("type", () => cases).init).toThrow(message);
  });
});

describe("enums", () => {
  // Only the JSON spellings differ between the rows; the values in memory stay 1, 2 and 3. Without
  // an offset, ordinal 1 gives "B", and a gap in `jsonNames` falls back to the letter of the
  // ordinal, here "C" for 2.
  it.each([
    [Proto.createEnumUtil(3), ["B", "C", "D"]],
    [Proto.createEnumUtil(Blend, { numbers: [1, 65, 2], offset: 1 }), ["A", "BA", "B"]],
    [Proto.createEnumUtil(Blend, { jsonNames: true }), ["NORMAL", "RETIRED", "MULTIPLY"]],
    [Proto.createEnumUtil(Blend, { jsonNames: ["n", undefined, "m"] }), ["n", "C", "m"]],
  ])("keeps ordinals in memory whatever travels (%#)", (util: Proto.EnumType<number>, texts) => {
    expect(util.values().map(util.serialize)).toEqual(texts);
    expect(texts.map(util.deserialize)).toEqual([1, 2, 3]);
  });

  it("reads an unproducible member and refuses to write it", () => {
    expect(BlendUtil.producibleValues()).toEqual([Blend.NORMAL, Blend.MULTIPLY]);
    expect(() => BlendUtil.serialize(BlendUtil.deserialize("C"))).toThrow(
      "Unproducible enum value: 2 (path: .)",
    );
  });
});
