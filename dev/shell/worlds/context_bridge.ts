// Worlds share the DOM and nothing else. An event is heard at once in both, with a copy of its detail.
import { world } from "./link.ts";

type Exposure = { name: string; values: object; functions: string[] };
type Call = { name: string; member: string; args: unknown[] };
type Outcome = { value?: unknown; error?: string };

const { CustomEvent } = globalThis;
const dispatch = dispatchEvent.bind(globalThis);

function send(topic: string, detail: Exposure | Call | Outcome): void {
  dispatch(new CustomEvent(`${world.secret}:${topic}`, { detail }));
}

function listen<Detail>(topic: string, listener: (detail: Detail) => void): void {
  addEventListener(`${world.secret}:${topic}`, (event) => listener(Reflect.get(event, "detail")));
}

/** The preload's side. It carries a flat record of values and of functions that take and give plain data. */
export function exposeInMainWorld(name: string, api: Record<string, unknown>): void {
  listen<Call>("call", (call) => {
    const member = api[call.member];
    if (call.name !== name || typeof member !== "function") return;
    try {
      send("outcome", { value: member(...call.args) });
    } catch (error) {
      send("outcome", { error: error instanceof Error ? error.message : String(error) });
    }
  });
  const functions = Object.keys(api).filter((key) => typeof api[key] === "function");
  const values = Object.fromEntries(Object.entries(api).filter(([key]) => !functions.includes(key)));
  send("expose", { name, values, functions });
}

/** The page's side. */
export function receiveExposedApis(): void {
  let outcome: Outcome = {};
  listen<Outcome>("outcome", (detail) => {
    outcome = detail;
  });
  listen<Exposure>("expose", ({ name, values, functions }) => {
    const callers = functions.map((member) => [
      member,
      (...args: unknown[]) => {
        send("call", { name, member, args });
        if (outcome.error !== undefined) throw new Error(outcome.error);
        return outcome.value;
      },
    ]);
    Object.defineProperty(globalThis, name, {
      value: Object.freeze({ ...values, ...Object.fromEntries(callers) }),
      enumerable: true,
    });
  });
}
