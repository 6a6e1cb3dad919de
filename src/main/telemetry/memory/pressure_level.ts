/** Each system names its own levels. Only this one means anything here. */
export const CRITICAL = "critical";

export interface MemoryPressureChange {
  current: string;
  previous?: string;
}

export interface MemoryPressure {
  getMemoryPressure(): string;
  /** There is one listener, for good. */
  setListener(listener: (change: MemoryPressureChange) => void): void;
}
