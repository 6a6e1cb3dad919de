/*
 * Presets `Badge` with the translated word "New", a critical tone unless another is given, and an
 * optional icon that inherits the badge's text colour.
 */
import * as stylex from "@stylexjs/stylex";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { NewIcon } from "#ui/base/icons/new_icon.ts";
import { Badge, type BadgeProps } from "./badge.tsx";

const Messages = defineMessages({ new: ["e8quMQ", "New"] });

const styles = stylex.create({
  icon: { color: "inherit" },
});

export function NewBadge({
  tone = "feedbackCritical",
  withIcon,
}: {
  tone?: BadgeProps["tone"];
  withIcon?: boolean;
}) {
  return (
    <Badge
      tone={tone}
      text={Messages.new()}
      icon={withIcon && <NewIcon size="tiny" styles={styles.icon} />}
    />
  );
}
