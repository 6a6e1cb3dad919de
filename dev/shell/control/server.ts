import { inspect } from "node:util";
import { actFromOutside } from "../emitter.ts";
import { tellLauncher } from "./channel.ts";
import { commands } from "./commands.ts";
import type { ShellRequest } from "./messages.ts";

/** Answers the process that started this one, over Node's own channel between the two. */
export function serveLauncher(): void {
  process.on("message", async ({ id, command, args }: ShellRequest) => {
    try {
      const value = await actFromOutside(() => Reflect.get(commands, command)(...args));
      await tellLauncher({ type: "result", id, value });
    } catch (error) {
      await tellLauncher({ type: "failure", id, message: inspect(error) });
    }
  });
}
