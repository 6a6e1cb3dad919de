/*
 * Tells outside presses from inside ones by comparing event objects, not DOM positions. The
 * capture handlers note the native event of a press within the React tree. The same event then
 * bubbles up to the window, where the listener reports it unless it is the noted one.
 */
import * as stylex from "@stylexjs/stylex";
import {
  type ElementType,
  type ReactNode,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useRef,
} from "react";

const styles = stylex.create({
  contents: { display: "contents" },
});

export interface OutsidePressListenerProps {
  component?: ElementType;
  onOutsidePress?: (event: MouseEvent | TouchEvent) => void;
  children?: ReactNode;
}

/** Reports presses that begin outside its children. What they render through a portal counts as inside. */
export function OutsidePressListener({
  component: Component = "div",
  onOutsidePress,
  children,
}: OutsidePressListenerProps) {
  const insidePress = useRef<Event>(undefined);
  const markInside = (event: SyntheticEvent) => {
    insidePress.current = event.nativeEvent;
  };

  // An effect event sees the latest `onOutsidePress`, so the window listeners can be attached
  // once, on mount.
  const onPress = useEffectEvent((event: MouseEvent | TouchEvent) => {
    if (event !== insidePress.current) onOutsidePress?.(event);
    insidePress.current = undefined;
  });

  useEffect(() => {
    const listening = new AbortController();
    window.addEventListener("mousedown", (event) => onPress(event), { signal: listening.signal });
    window.addEventListener("touchstart", (event) => onPress(event), { signal: listening.signal });
    // One abort removes both listeners.
    return () => listening.abort();
  }, []);

  return (
    <Component
      {...stylex.props(styles.contents)}
      onMouseDownCapture={markInside}
      onTouchStartCapture={markInside}
    >
      {children}
    </Component>
  );
}
