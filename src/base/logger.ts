/** Lines begin with their component's tag, as in "[TabHostManager]: ". */
export interface Logger {
  log(...values: unknown[]): void;
  info(...values: unknown[]): void;
  warn(...values: unknown[]): void;
  error(...values: unknown[]): void;
}
