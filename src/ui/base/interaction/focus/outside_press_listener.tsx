import * as stylex from "@stylexjs/stylex";
import {
  type DOMAttributes,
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

const INSIDE_EVENTS = ["onMouseDownCapture", "onTouchStartCapture"] as const;
const WINDOW_EVENTS = ["mousedown", "touchstart"] as const;

type PressEventName = "mousedown" | "mouseup" | "click" | "pointerdown" | "touchstart" | "touchend";

export interface OutsidePressListenerProps {
  component?: ElementType;
  /** The events that count as a press. Keep the list stable. */
  windowEvents?: readonly PressEventName[];
  /** The handlers by which the same events are noticed on their way through the children. */
  insideEvents?: readonly Extract<keyof DOMAttributes<Element>, `on${string}`>[];
  onOutsidePress?: (event: MouseEvent | TouchEvent) => void;
  children?: ReactNode;
}

/** Reports presses that begin outside its children. What they render through a portal counts as inside. */
export function OutsidePressListener({
  component: Component = "div",
  windowEvents = WINDOW_EVENTS,
  insideEvents = INSIDE_EVENTS,
  onOutsidePress,
  children,
}: OutsidePressListenerProps) {
  const insidePress = useRef<Event>(undefined);
  const markInside = (event: SyntheticEvent) => {
    insidePress.current = event.nativeEvent;
  };

  const onPress = useEffectEvent((event: MouseEvent | TouchEvent) => {
    if (event !== insidePress.current) onOutsidePress?.(event);
    insidePress.current = undefined;
  });

  useEffect(() => {
    const listening = new AbortController();
    for (const type of windowEvents)
      window.addEventListener(type, (event) => onPress(event), { signal: listening.signal });
    return () => listening.abort();
  }, [windowEvents]);

  return (
    <Component
      {...stylex.props(styles.contents)}
      {...Object.fromEntries(insideEvents.map((handler) => [handler, markInside]))}
    >
      {children}
    </Component>
  );
}
