import { compareShallow } from "mobx";
import { useLayoutEffect, useRef, useState } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { useShallowStable } from "#ui/base/hooks/use_shallow_stable.ts";

const Messages = defineMessages({ remainder: ["JqZKDA", "+{0}"] });

export interface TruncatedListOptions {
  items: readonly string[];
  separator?: string;
  /** Words the number of items that are left out. */
  formatRemainder?: (count: number) => string;
}

/** Finds how many items fit on a line. The text and remainder elements must hold nothing but their texts. */
export function useTruncatedList({
  separator = ", ",
  formatRemainder = Messages.remainder,
  ...options
}: TruncatedListOptions) {
  const items = useShallowStable(options.items);
  const containerRef = useRef<HTMLElement>(null);
  const textRef = useRef<HTMLElement>(null);
  const remainderRef = useRef<HTMLElement>(null);
  const [line, setLine] = useState({ text: "", remainder: "" });

  useLayoutEffect(() => {
    const container = containerRef.current;
    const textElement = textRef.current;
    const remainderElement = remainderRef.current;
    if (!container || !textElement || !remainderElement) return;

    const write = (count: number) => {
      const leftOut = items.length - count;
      const text = items.slice(0, count).join(separator) + (leftOut > 0 ? separator : "");
      const remainder = leftOut > 0 ? formatRemainder(leftOut) : "";
      textElement.textContent = text;
      remainderElement.textContent = remainder;
      return { text, remainder };
    };

    // The first item is shown whether it fits or not.
    let count = 1;
    for (; count < items.length; count++) {
      write(count + 1);
      if (textElement.offsetWidth + remainderElement.offsetWidth > container.offsetWidth) break;
    }
    // Kept when equal: with a new `formatRemainder` on each render, a new record would render without end.
    const next = write(count);
    setLine((last) => (compareShallow(last, next) ? last : next));
  }, [items, separator, formatRemainder]);

  return { containerRef, textRef, remainderRef, ...line };
}
