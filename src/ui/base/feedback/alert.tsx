/*
 * Renders a notice whose tone picks the background and icon, and whose size picks the radius, the
 * padding and the dismiss button's size. For a critical tone it also watches its own DOM, keeps
 * the trimmed text in state and hands that to the announcer. Whether the notice is on the page
 * stays with the caller, as dismissing calls onDismiss and hides nothing here.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, type Ref, type RefObject, useLayoutEffect, useRef, useState } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { useAnnounceWhen } from "../a11y/announcer/announcer_hooks.ts";
import { Button } from "../button/button.tsx";
import { mergeRefs } from "../hooks/merge_refs.ts";
import type { Icon } from "../icons/create_icon.tsx";
import { CheckIcon, CloseIcon, InfoIcon, WarningIcon } from "../icons/icons.ts";
import { WebBox } from "../layout/box/box.tsx";
import type { CommonProps } from "../layout/box/common_props.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { forcedColors } from "../styles/forced_colors.ts";
import type { StyleProps } from "../styles/style_list.ts";
import { fontWeight } from "../tokens/font.stylex.ts";
import { space } from "../tokens/shape.stylex.ts";
import { Text } from "../typography/text.tsx";
import { textSizeStyles } from "../typography/type_scale.ts";

const Messages = defineMessages({ dismiss: ["LW7DHQ", "Dismiss"] });

/**
 * As a flex item the message would not shrink below its longest unbreakable content without the
 * minWidth of 0. The negative margin moves the dismiss button into the box's end padding.
 */
const styles = stylex.create({
  // One line high, so that what it holds is centred on the first line of the message.
  side: { "--iconInset": space.u0_25, display: "flex", flexShrink: 0, alignItems: "center", height: "1lh" },
  message: { flexGrow: 1, minWidth: 0 },
  title: { fontWeight: fontWeight.bold },
  dismiss: { marginInlineEnd: `calc(${space.u1} * -1)`, color: "inherit" },
});

/**
 * Neutral has no icon, so showIcon has no effect on it unless the caller passes one. The keys also
 * form the type of the tone prop.
 */
const TONES = {
  neutral: { background: "neutralSubtle", icon: undefined },
  positive: { background: "feedbackPositiveSubtle", icon: CheckIcon },
  info: { background: "feedbackInfoSubtle", icon: InfoIcon },
  warn: { background: "feedbackWarnSubtle", icon: WarningIcon },
  critical: { background: "feedbackCriticalSubtle", icon: WarningIcon },
} as const;

/**
 * The keys are also used to look up the text size styles and as the size of the text and the icon,
 * so a new size has to be known there too.
 */
const SIZES = {
  medium: { radius: "elementSoft", paddingX: "2u", paddingY: "2u", buttonSize: "xsmall" },
  small: { radius: "elementStandard", paddingX: "1.5u", paddingY: "1u", buttonSize: "tiny" },
} as const;

export interface AlertProps extends CommonProps, StyleProps {
  /** A critical alert is announced as it appears. */
  tone: keyof typeof TONES;
  title?: ReactNode;
  size?: keyof typeof SIZES;
  rounded?: boolean;
  showIcon?: boolean;
  /** Takes the place of the tone's icon. */
  icon?: Icon;
  /**
   * This alone decides whether the button is shown, with or without an onDismiss.
   */
  dismissible?: boolean;
  onDismiss?: () => void;
  /**
   * Passing one also makes the box focusable from script, with a tabIndex of -1 that keeps it out
   * of the tab order.
   */
  handleRef?: Ref<HTMLElement>;
  children?: ReactNode;
}

/** Announces an element's text once it has one, which may be later than its own render. */
function useAnnounceText(ref: RefObject<HTMLElement | null>, isEnabled: boolean): void {
  // Held in state so that a change in the DOM causes a render, in which the announcer hook sees
  // the new text.
  const [text, setText] = useState("");
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element || !isEnabled) return;
    // Trimming makes whitespace alone count as no text. It also removes the space that follows a
    // title when there are no children.
    const read = () => setText(element.textContent.trim());
    const observer = new MutationObserver(read);
    // Watching the whole subtree catches both nodes that are added later and text that is edited
    // in place, at whatever depth.
    observer.observe(element, { characterData: true, childList: true, subtree: true });
    // An observer reports only what changes after it starts, so text that is already there has to
    // be read once by hand.
    read();
    return () => observer.disconnect();
  }, [ref, isEnabled]);
  // The text stays in state when the tone stops being critical, so the condition tests isEnabled
  // again as well as the text.
  useAnnounceWhen(text, isEnabled && text !== "", { priority: "high" });
}

/** A notice in the flow of the page. */
export function Alert({
  tone,
  size = "medium",
  rounded = true,
  showIcon = size !== "small",
  title,
  handleRef,
  ...props
}: AlertProps) {
  // Merged below with the caller's handleRef, so that the text reader and the caller get the same
  // element.
  const box = useRef<HTMLElement>(null);
  useAnnounceText(box, tone === "critical");

  const { radius, paddingX, paddingY, buttonSize } = SIZES[size];
  const ToneIcon = props.icon ?? TONES[tone].icon;
  // The caller's props are spread after role and testId and can replace those, but before the ref,
  // the layout and the colours, which they cannot. The caller's styles come last in their list, so
  // that they win over the size and edge styles.
  return (
    <WebBox
      role="note"
      testId={kitTestId("alert")}
      {...props}
      ref={mergeRefs(box, handleRef)}
      tabIndex={handleRef ? -1 : undefined}
      display="flex"
      gap="1u"
      width="full"
      background={TONES[tone].background}
      borderRadius={rounded ? radius : "none"}
      paddingX={paddingX}
      paddingY={paddingY}
      styles={[textSizeStyles[size], forcedColors.edge, props.styles]}
    >
      {showIcon && ToneIcon && (
        <div {...stylex.props(styles.side)}>
          <ToneIcon size={size} />
        </div>
      )}
      <Text tagName="div" size={size} tone="inheritColor" styles={styles.message}>
        {title && (
          <>
            <strong {...stylex.props(styles.title)}>{title}</strong>{" "}
          </>
        )}
        {props.children}
      </Text>
      {props.dismissible && (
        <div {...stylex.props(styles.side)}>
          <Button
            variant="tertiary"
            size={buttonSize}
            icon={CloseIcon}
            iconSize="small"
            ariaLabel={Messages.dismiss()}
            onClick={() => props.onDismiss?.()}
            styles={styles.dismiss}
          />
        </div>
      )}
    </WebBox>
  );
}
