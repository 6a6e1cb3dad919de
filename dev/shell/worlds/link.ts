// The line from a script in a document to the shell.
import { decode, encode } from "./codec.ts";
import type { Delivery, Envelope, WorldMessage, WorldSettings } from "./messages.ts";

/** A parameter of the function that the shell wraps around this script. */
declare const worldSettings: WorldSettings;

export const world = worldSettings;

/**
 * Read before the deletion that follows; from then on `tell` and `ask` reach the binding through
 * this constant.
 */
const binding: (payload: string) => void = Reflect.get(globalThis, world.secret);
Reflect.deleteProperty(globalThis, world.secret);

const questions = new Map<number, PromiseWithResolvers<unknown>>();
let lastId = 0;
let onIpc: ((channel: string, args: unknown[]) => void) | undefined;

// Takes the encoded deliveries. An IPC message goes to the one listener, or is dropped while there
// is none; an answer settles the question with the same id.
Object.defineProperty(globalThis, Symbol.for(world.secret), {
  value(text: string) {
    const delivery = decode<Delivery>(text);
    if (delivery.kind === "ipc") return onIpc?.(delivery.channel, delivery.args);
    const question = questions.get(delivery.id);
    // Forgotten before it is settled, so a second answer with this id has no effect.
    questions.delete(delivery.id);
    return delivery.error === undefined
      ? question?.resolve(delivery.value)
      : question?.reject(new Error(delivery.error));
  },
});

export function tell(message: WorldMessage): void {
  binding(encode({ message } satisfies Envelope));
}

export function ask(message: WorldMessage): Promise<unknown> {
  const question = Promise.withResolvers<unknown>();
  // Stored before the message leaves, so that the answer finds it. The first id is 1.
  questions.set(++lastId, question);
  binding(encode({ id: lastId, message } satisfies Envelope));
  return question.promise;
}

/**
 * There is room for one listener, and a later call replaces the earlier.
 */
export function listenToIpc(listener: NonNullable<typeof onIpc>): void {
  onIpc = listener;
}
