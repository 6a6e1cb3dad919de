export type ListKeyHandler<Event = KeyboardEvent> = (event: Event, index: number) => void;

/** The `index` that a handler receives is the active one from before the key. */
export interface ListMoveOptions<Event = KeyboardEvent> {
  /** "cycle" wraps around at the ends. */
  mode?: "default" | "cycle";
  onChange?: (index: number) => void;
  /** Called on every such key, even where there is nowhere to go. */
  onPrevious?: ListKeyHandler<Event>;
  onNext?: ListKeyHandler<Event>;
  /** Called for a step onto that end of the list, and for every jump to it. */
  onReachStart?: ListKeyHandler<Event>;
  onReachEnd?: ListKeyHandler<Event>;
}

export type ListMove = "previous" | "next" | "first" | "last";

function destinationOf(move: ListMove, index: number, count: number, wraps: boolean): number {
  const last = count - 1;
  if (count === 0) return -1;
  switch (move) {
    case "first":
      return 0;
    case "last":
      return last;
    case "previous":
      if (index > 0) return index - 1;
      return wraps ? last : 0;
    case "next":
      if (index < last) return index + 1;
      return wraps ? 0 : last;
  }
}

/** Makes the calls that a key stands for. An `index` of -1 means that no row is active. */
export function applyListMove<Event>(
  move: ListMove,
  event: Event,
  { index, count }: { index: number; count: number },
  options: ListMoveOptions<Event>,
): void {
  const destination = destinationOf(move, index, count, options.mode === "cycle");
  const moves = destination !== index;
  if (move === "previous") options.onPrevious?.(event, index);
  if (move === "next") options.onNext?.(event, index);
  if (move === "first" || (move === "previous" && moves && destination === 0))
    options.onReachStart?.(event, index);
  if (move === "last" || (move === "next" && moves && destination === count - 1))
    options.onReachEnd?.(event, index);
  if (moves) options.onChange?.(destination);
}
