import { withEnglishPlurals } from "./english_plurals.ts";
import { type MessageDeclaration, resolveMessage } from "./message_id.ts";
import { formatMessage, hasCatalog, lookupMessage, type MessageArgument } from "./strings.ts";

/** The type that argument `N` must have, going by how the pattern uses it. */
type ArgumentAt<
  Text,
  N extends number,
> = Text extends `${string}{${N}, ${"plural" | "selectordinal" | "number"}${string}`
  ? number
  : Text extends `${string}{${N}, ${"date" | "time"}${string}`
    ? Date | number
    : Text extends `${string}{${N}, select, true${string}`
      ? boolean
      : string | number;

/** Walks the positions for as long as the pattern has an argument there. */
type ArgumentsOf<Text, Positions = [0, 1, 2, 3, 4, 5]> = Positions extends [
  infer N extends number,
  ...infer Rest,
]
  ? Text extends `${string}{${N}${"}" | ","}${string}`
    ? [ArgumentAt<Text, N>, ...ArgumentsOf<Text, Rest>]
    : []
  : [];

type TextOf<Declaration> = Declaration extends readonly [string, infer Text] ? Text : Declaration;

export type MessageGroup<Declarations> = {
  readonly [Name in keyof Declarations]: (...args: ArgumentsOf<TextOf<Declarations[Name]>>) => string;
};

/**
 * Declares English texts and answers with one accessor for each, typed by the arguments of its ICU pattern:
 *
 *     const Messages = defineMessages({ closeTabs: "Close {0, plural, one {Tab} other {Tabs}}" });
 *     Messages.closeTabs(2);
 *
 * The build collects these calls into the catalogs of each bundle, so the texts must be literals.
 */
export function defineMessages<const Declarations extends Record<string, MessageDeclaration>>(
  declarations: Declarations,
): MessageGroup<Declarations>;
/*#__NO_SIDE_EFFECTS__*/
export function defineMessages(declarations: Record<string, MessageDeclaration>) {
  return Object.fromEntries(
    Object.entries(declarations).map(([name, declaration]) => [name, createAccessor(name, declaration)]),
  );
}

function createAccessor(name: string, declaration: MessageDeclaration) {
  const { id, text } = resolveMessage(name, declaration);
  // Decided by the pattern, so that an accessor can serve as a callback that is handed further values.
  const hasArguments = text.includes("{0");
  return (...args: MessageArgument[]): string => {
    // With no catalog at all, English is better than no interface.
    const fallback = hasCatalog() ? undefined : withEnglishPlurals(text);
    return hasArguments ? formatMessage(id, args, fallback) : lookupMessage(id, fallback);
  };
}
