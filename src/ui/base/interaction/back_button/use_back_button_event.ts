import { useEffect, useEffectEvent } from "react";

const DEFAULT_EVENT_NAME = "backbutton";

interface HostBridge {
  getBackButtonEventName(): string;
}

function backButtonEventName(): string {
  const bridge: HostBridge | undefined = Reflect.get(window, "Android") ?? Reflect.get(window, "Harmony");
  try {
    return bridge?.getBackButtonEventName() ?? DEFAULT_EVENT_NAME;
  } catch {
    // An older host has the bridge, but not this call.
    return DEFAULT_EVENT_NAME;
  }
}

/** Listens for the platform's back button while there is a handler. */
export function useBackButtonEvent(handler: ((event: Event) => void) | undefined): void {
  const onBack = useEffectEvent((event: Event) => handler?.(event));
  const isWanted = handler !== undefined;

  useEffect(() => {
    if (!isWanted) return;
    const listening = new AbortController();
    try {
      document.addEventListener(backButtonEventName(), (event) => onBack(event), {
        signal: listening.signal,
      });
    } catch (error) {
      // A host may refuse the listener to a frame, which then does without the back button.
      if (window === window.top) throw error;
    }
    return () => listening.abort();
  }, [isWanted]);
}
