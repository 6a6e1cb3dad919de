/** A key as keyboard events name it, or "previous" or "next", with the modifiers that are held. */
export interface KeyChord {
  readonly key: string;
  /** The platform's primary modifier: ⌘ on Apple devices, Control elsewhere. */
  readonly command?: boolean;
  readonly alt?: boolean;
  readonly shift?: boolean;
  readonly control?: boolean;
}

/** What a user can press: a key, a modifier on its own ("Command", "Alt", "Shift", "Control") or a chord. */
export type KeyPress = string | KeyChord;

/** A span of shortcuts, such as Ctrl+1–Ctrl+9. It can be shown, but not listened for. */
export type KeyRange = readonly [from: KeyPress, to: KeyPress];

export type KeyCombination = KeyPress | KeyRange;

export type KeyPlatform = "apple" | "other";
export type KeyDirection = "LTR" | "RTL" | undefined;

/** A key press in the terms of a keyboard event. An absent modifier must not be held. */
export interface KeyEventPattern {
  readonly key: string;
  readonly altKey?: boolean;
  readonly shiftKey?: boolean;
  readonly ctrlKey?: boolean;
  readonly metaKey?: boolean;
  /** Unless false, a key that types no Latin character counts as the US key in its place. */
  readonly layoutIndependent?: boolean;
}

export function toKeyChord(press: KeyPress): KeyChord {
  return typeof press === "string" ? { key: press } : press;
}

export const withCommand = (press: KeyPress): KeyChord => ({ ...toKeyChord(press), command: true });
export const withAlt = (press: KeyPress): KeyChord => ({ ...toKeyChord(press), alt: true });
export const withShift = (press: KeyPress): KeyChord => ({ ...toKeyChord(press), shift: true });

export function isApplePlatform(): boolean {
  const { platform, userAgent, maxTouchPoints } = navigator;
  // A tablet may present itself as a Mac; its touch screen gives it away.
  return /Mac|iPod|iPhone/.test(platform) || (/iPad|Macintosh/i.test(userAgent) && maxTouchPoints > 2);
}

export function detectKeyPlatform(): KeyPlatform {
  return isApplePlatform() ? "apple" : "other";
}

/** Turns "previous" and "next" into the arrow key that points that way. */
export function resolveDirectionalKey(key: string, direction: KeyDirection): string {
  if (key !== "previous" && key !== "next") return key;
  return (key === "previous") === (direction === "LTR") ? "ArrowLeft" : "ArrowRight";
}

export function toKeyEventPattern(
  press: KeyPress,
  direction: KeyDirection,
  platform = detectKeyPlatform(),
): KeyEventPattern {
  const isApple = platform === "apple";
  if (press === "Command") return { key: isApple ? "Meta" : "Control" };

  const { key, alt = false, shift = false, command = false, control = false } = toKeyChord(press);
  return {
    key: resolveDirectionalKey(key, direction),
    altKey: alt,
    shiftKey: shift,
    ctrlKey: control || (command && !isApple),
    metaKey: command && isApple,
  };
}
