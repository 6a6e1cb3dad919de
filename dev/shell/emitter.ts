import { EventEmitter } from "node:events";

declare global {
  namespace NodeJS {
    interface Process {
      _tickCallback(): void;
      _fatalException(error: unknown, isFromPromise: boolean): boolean;
    }
  }
}

export interface ShellEvent {
  defaultPrevented: boolean;
  preventDefault(): void;
}

/** A getter among the details stays one. */
export function createEvent(details: object): ShellEvent {
  const event = {
    defaultPrevented: false,
    preventDefault: () => {
      event.defaultPrevented = true;
    },
  };
  return Object.defineProperties(event, Object.getOwnPropertyDescriptors(details));
}

/** Whether the shell is acting on something that began outside of the application. */
let isFromOutside = false;

function runWith<T>(isOutside: boolean, run: () => T): T {
  const before = isFromOutside;
  isFromOutside = isOutside;
  try {
    return run();
  } finally {
    isFromOutside = before;
  }
}

/** Acts on what the browser reports, or what a launcher does as a person or as the system. */
export const actFromOutside = <T>(act: () => T): T => runWith(true, act);

/** Runs the application's code for a caller that deals with what it throws. */
export const runApplication = <T>(code: () => T): T => runWith(false, code);

/**
 * Runs the application's code. What it throws is an uncaught exception, and the shell carries on. As in Electron, what
 * the code has left to promises comes first, unless the application itself has caused the call.
 */
export function callApplication<T>(callback: () => T): T | undefined {
  try {
    return runApplication(callback);
  } catch (error) {
    process.nextTick(() => {
      throw error;
    });
    return undefined;
  } finally {
    if (isFromOutside) runApplication(runPending);
  }
}

/** Runs what waits in promises and `nextTick`, and what that leads to. */
function runPending(): void {
  try {
    process._tickCallback();
  } catch (error) {
    // Node's own way to "uncaughtException". Without it the process would end.
    process._fatalException(error, false);
    runPending();
  }
}

/** Emits an event whose event object carries the details. True unless a listener prevented it. */
export function fireWith(emitter: EventEmitter, name: string, details: object, ...args: unknown[]): boolean {
  const event = createEvent(details);
  callApplication(() => emitter.emit(name, event, ...args));
  return !event.defaultPrevented;
}

/** Emits an event with a plain event object first. True unless a listener prevented it. */
export function fire(emitter: EventEmitter, name: string, ...args: unknown[]): boolean {
  return fireWith(emitter, name, {}, ...args);
}

/** From now on every method and getter of the object throws, except `isDestroyed` and those of an emitter. */
export function refuseFurtherCalls(object: EventEmitter): void {
  const refuse = () => {
    throw new TypeError("Object has been destroyed");
  };
  let prototype = Object.getPrototypeOf(object);
  for (; prototype !== EventEmitter.prototype; prototype = Object.getPrototypeOf(prototype)) {
    for (const [name, { value, get }] of Object.entries(Object.getOwnPropertyDescriptors(prototype))) {
      if (get && !Object.hasOwn(object, name))
        Object.defineProperty(object, name, { get: refuse, configurable: true });
      if (typeof value !== "function" || name === "constructor" || name === "isDestroyed") continue;
      Object.defineProperty(object, name, { value: refuse, configurable: true });
    }
  }
}
