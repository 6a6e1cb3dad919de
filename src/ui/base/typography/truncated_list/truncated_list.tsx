/*
 * Lays out the list's text and its remainder count side by side, while `useTruncatedList` decides
 * what each says. Each sits in an inner span that the hook measures, whose width stays that of its
 * full text even when the outer span clips it.
 */
import * as stylex from "@stylexjs/stylex";
import { StyledElement } from "#ui/base/styles/styled_element.ts";
import { type TruncatedListOptions, useTruncatedList } from "./use_truncated_list.ts";

/**
 * `pre` keeps the space at the end of a trailing separator. Only the text may shrink, so a first
 * item that is too long gets the ellipsis and the count stays whole.
 */
const styles = stylex.create({
  list: { display: "flex", width: "100%", minWidth: 0, whiteSpace: "pre" },
  text: { overflow: "hidden", textOverflow: "ellipsis" },
  remainder: { flexShrink: 0 },
});

export interface TruncatedListProps extends TruncatedListOptions {
  tagName?: keyof HTMLElementTagNameMap;
  testId?: string;
}

/** As many names as fit on one line, and a count of the rest. */
export function TruncatedList({ tagName = "span", testId, ...options }: TruncatedListProps) {
  const { containerRef, textRef, remainderRef, text, remainder } = useTruncatedList(options);
  return (
    <StyledElement tagName={tagName} ref={containerRef} data-testid={testId} styles={styles.list}>
      <span {...stylex.props(styles.text)}>
        <span ref={textRef}>{text}</span>
      </span>
      <span {...stylex.props(styles.remainder)}>
        <span ref={remainderRef}>{remainder}</span>
      </span>
    </StyledElement>
  );
}
