/*
 * Sets a progress bar in a column with an optional label above, a description below and an extra
 * element at its side. The texts are tied to the bar through generated ids, and a tone stands in
 * for the separate colour props. With none of the three extras the bar is returned without a
 * wrapper.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, useId } from "react";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { ProgressBar, type ProgressBarProps } from "./progress_bar.tsx";

/**
 * The expressive tone passes no colours, which leaves `ProgressBar` to paint its own brand
 * gradient.
 */
const TONES = {
  expressive: {},
  critical: { fillColor: color.feedbackCritical },
  contrast: { fillColor: "#FFFFFF", trackColor: "#13162099" },
  success: { fillColor: color.feedbackPositive },
  hint: { fillColor: color.feedbackHint },
};

const styles = stylex.create({
  stack: { display: "flex", flexDirection: "column", gap: space.u0_5, width: "100%" },
  row: { display: "flex", alignItems: "center", gap: space.u1 },
  end: { flexShrink: 0 },
});

export interface LabelledProgressBarProps
  extends Omit<ProgressBarProps, "trackColor" | "fillColor" | "borderColor"> {
  label?: ReactNode;
  description?: ReactNode;
  tone?: keyof typeof TONES;
  /** Stands after the bar. */
  end?: ReactNode;
}

export function LabelledProgressBar({
  label,
  description,
  tone = "expressive",
  end,
  ...props
}: LabelledProgressBarProps) {
  const labelId = useId();
  const descriptionId = useId();
  // Ids given by the caller win, since a default applies to `undefined` alone. A generated id is
  // used only if its element is rendered, so the bar does not point at nothing.
  const {
    ariaLabelledBy = label ? labelId : undefined,
    ariaDescribedBy = description ? descriptionId : undefined,
  } = props;

  // `ariaLabel` is dropped once an element labels the bar, so that it has one source for its name.
  const bar = (
    <ProgressBar
      {...props}
      {...TONES[tone]}
      ariaLabel={ariaLabelledBy ? undefined : props.ariaLabel}
      ariaLabelledBy={ariaLabelledBy}
      ariaDescribedBy={ariaDescribedBy}
    />
  );
  if (!label && !description && !end) return bar;
  return (
    <div {...stylex.props(styles.stack)}>
      {label && (
        <div id={labelId}>{typeof label === "string" ? <Text weight="bold">{label}</Text> : label}</div>
      )}
      <div {...stylex.props(styles.row)}>
        {bar}
        {end && <div {...stylex.props(styles.end)}>{end}</div>}
      </div>
      {description && (
        <div id={descriptionId}>
          {typeof description === "string" ? <Text size="small">{description}</Text> : description}
        </div>
      )}
    </div>
  );
}
