/*
 * Counts the text of the surrounding input, read from context, so callers pass everything but the
 * count.
 */
import { use } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { CharsRemaining, Counter, type CounterProps } from "#ui/base/feedback/badge/counter.tsx";
import { InputValueContext } from "../input_controls.ts";

const Messages = defineMessages({
  wordsUsed: ["pBrsaw", "{0, number} out of {1, number} words used"],
});

type InputCounterProps = Omit<CounterProps, "count">;

/**
 * `length` counts UTF-16 units, so many an emoji counts as two.
 */
export function CharacterCounter(props: InputCounterProps) {
  return <CharsRemaining {...props} count={use(InputValueContext).length} />;
}

export function WordCounter(props: InputCounterProps) {
  // A word is a run of non-space characters: "well-known  fact" has 2. Blank text matches nothing
  // and gives null, hence the 0.
  const count = use(InputValueContext).match(/\S+/g)?.length ?? 0;
  return <Counter {...props} count={count} message={Messages.wordsUsed(count, props.max)} />;
}
