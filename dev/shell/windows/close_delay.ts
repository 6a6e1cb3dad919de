import { settings } from "../settings.ts";

const waiting = new Set<() => void>();

/** The time that a busy system takes before it asks a window to close, as macOS does during an animation. */
export function awaitSlowClose(): Promise<void> {
  return new Promise((resolve) => {
    const release = () => {
      clearTimeout(timer);
      waiting.delete(release);
      resolve();
    };
    const timer = setTimeout(release, settings.system.windowCloseMs);
    waiting.add(release);
  });
}

export function releaseClosingWindows(): void {
  for (const release of waiting) release();
}
