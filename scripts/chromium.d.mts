/**
 * Types for the browser lookup, which gives `undefined` when nothing is found.
 */
export function findChromium(host?: Pick<NodeJS.Process, "env" | "platform">): string | undefined;
export function findHeadlessShell(): string | undefined;
