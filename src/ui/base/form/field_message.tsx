import * as stylex from "@stylexjs/stylex";
import { Children, type ReactNode } from "react";
import { htmlElements } from "../styles/html_elements.ts";
import { space } from "../tokens/shape.stylex.ts";
import { Text } from "../typography/text.tsx";

const styles = stylex.create({
  list: { display: "grid", gap: space.u0_5, paddingInlineStart: space.u2, listStyleType: "disc" },
  bullet: { display: "list-item" },
});

const TEXT_TONES = {
  neutral: "subtlest",
  positive: "positive",
  info: "info",
  warn: "warn",
  critical: "critical",
} as const;

export interface FieldMessageProps {
  /** A critical message is an alert. */
  tone?: keyof typeof TEXT_TONES;
  id?: string;
  /** An array makes a list of messages. */
  children?: ReactNode;
}

/** The description or the error under a form field. */
export function FieldMessage({ tone = "neutral", id, children }: FieldMessageProps) {
  const messages = Children.toArray(children).filter((message) => message !== "");
  if (messages.length === 0) return null;

  const role = tone === "critical" ? "alert" : undefined;
  const renderText = (message: ReactNode, tagName: "p" | "li" = "p") => (
    <Text tagName={tagName} styles={tagName === "li" && styles.bullet} size="small" tone={TEXT_TONES[tone]}>
      {message}
    </Text>
  );
  if (!Array.isArray(children))
    return (
      <div id={id} role={role}>
        {renderText(children)}
      </div>
    );
  return (
    // Not atomic, so that a message that is added is read out alone.
    <htmlElements.ul id={id} role={role} aria-atomic={false} style={styles.list}>
      {Children.map(messages, (message) => renderText(message, "li"))}
    </htmlElements.ul>
  );
}
