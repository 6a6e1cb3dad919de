import { vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";

/** A method of a service whose calls the test settles, in any order. It needs fake timers. */
export class HeldCalls<Request, Response> {
  readonly requests: Request[] = [];
  private readonly outcomes: PromiseWithResolvers<Response>[] = [];

  readonly call = (request: Request): Promise<Response> => {
    const outcome = Promise.withResolvers<Response>();
    this.requests.push(request);
    this.outcomes.push(outcome);
    return outcome.promise;
  };

  async settle(index: number, result: Response | Error): Promise<void> {
    const { resolve, reject } = checkExists(this.outcomes[index], "There was no call {}", index);
    if (result instanceof Error) reject(result);
    else resolve(result);
    await vi.advanceTimersByTimeAsync(0);
  }
}
