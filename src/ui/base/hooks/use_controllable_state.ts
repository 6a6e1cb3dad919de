import { useState } from "react";
import { useStableCallback } from "./use_stable_callback.ts";

interface ControllableState<T> {
  value?: T;
  defaultValue?: T;
  onChange?: (value: T) => void;
}

/** A value that the caller holds if it gives one, and that is otherwise held here. */
export function useControllableState<T>({
  value,
  defaultValue,
  onChange,
}: ControllableState<T>): [T | undefined, (value: T) => void] {
  const [ownValue, setOwnValue] = useState(defaultValue);
  // A caller that takes its value away means "none", not whatever was held here before.
  const [isControlled, setIsControlled] = useState(value !== undefined);
  if (value !== undefined && !isControlled) setIsControlled(true);

  const setValue = useStableCallback((next: T) => {
    if (!isControlled) setOwnValue(() => next);
    onChange?.(next);
  });
  return [isControlled ? value : ownValue, setValue];
}
