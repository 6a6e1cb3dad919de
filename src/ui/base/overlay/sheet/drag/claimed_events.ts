const claimedEvents = new WeakSet<Event>();

/**
 * Keeps a wheel or touch event from moving the sheet, for content that has a use for it.
 * The sheet listens natively, so a React handler must be a capturing one to come first.
 */
export function claimEvent(event: Event): void {
  claimedEvents.add(event);
}

export function skipClaimedEvents<E extends Event>(listener: (event: E) => void): (event: E) => void {
  return (event) => {
    if (!claimedEvents.has(event)) listener(event);
  };
}
