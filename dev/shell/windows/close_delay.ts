import { settings } from "../settings.ts";

const waiting = new Set<() => void>();

/** The time that the system takes between agreeing to close a window and closing it. */
export function awaitWindowClose(): Promise<void> {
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
