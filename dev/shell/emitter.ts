import { EventEmitter } from "node:events";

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

/** Runs the application's code. What it throws is an uncaught exception, and the shell carries on. */
export function callApplication<T>(callback: () => T): T | undefined {
  try {
    return callback();
  } catch (error) {
    process.nextTick(() => {
      throw error;
    });
    return undefined;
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
