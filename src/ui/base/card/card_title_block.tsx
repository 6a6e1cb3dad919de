import * as stylex from "@stylexjs/stylex";
import { type ComponentType, isValidElement, type ReactNode } from "react";
import { WebRows } from "../layout/rows.tsx";
import { kitTestId } from "../provider/test_ids.ts";
import { Text, type TextProps } from "../typography/text.tsx";

const styles = stylex.create({
  // Above the card's press target. The base sheet lets its controls take the pointer, and the rest is passed on.
  content: { position: "relative", zIndex: 1, pointerEvents: "none" },
});

export function CardOverline(props: TextProps) {
  return <Text size="xsmall" tone="subtle" textTransform="uppercase" lineClamp={1} {...props} />;
}

export function CardTitle(props: TextProps) {
  return <Text weight="bold" lineClamp={2} testId={kitTestId("card-title")} {...props} />;
}

export function CardDescription(props: TextProps) {
  return <Text size="small" tone="subtle" lineClamp={1} testId={kitTestId("card-description")} {...props} />;
}

export interface CardTextProps {
  /** A small line above the title. */
  overline?: ReactNode;
  title?: ReactNode;
  description?: ReactNode;
  /** Whatever goes under the description. */
  content?: ReactNode;
}

export function CardTitleBlock({
  overline,
  title,
  titleId,
  description,
  descriptionId,
  content,
}: CardTextProps & { titleId?: string; descriptionId?: string }) {
  const extra = content && (
    <div data-card-content {...stylex.props(styles.content)}>
      {content}
    </div>
  );
  if (!overline && !title && !description) return extra;
  return (
    <WebRows spacing="0">
      <Line preset={CardOverline}>{overline}</Line>
      <Line preset={CardTitle} id={titleId} testId={kitTestId("card-title")} lineClamp={description ? 1 : 2}>
        {title}
      </Line>
      <Line preset={CardDescription} id={descriptionId} testId={kitTestId("card-description")}>
        {description}
      </Line>
      {extra}
    </WebRows>
  );
}

/** Text is set in the preset, while an element keeps its own look. */
function Line({ preset: Preset, ...props }: TextProps & { preset: ComponentType<TextProps> }) {
  if (!isValidElement(props.children)) return <Preset {...props} />;
  return (
    <div id={props.id} data-testid={props.testId}>
      {props.children}
    </div>
  );
}
