import { delay } from "./timers.ts";

/** 40 to 80 ms before the first retry, and twice as long before each further one. */
function jitteredBackoff(retries: number): number {
  return 40 * 2 ** retries * (1 + Math.random());
}

export async function retryWithBackoff<T>(
  operation: () => Promise<T>,
  shouldRetry: (error: unknown) => boolean,
  maxRetries = 2,
  getDelayMs = jitteredBackoff,
): Promise<T> {
  for (let retries = 0; ; retries++) {
    try {
      return await operation();
    } catch (error) {
      if (retries >= maxRetries || !shouldRetry(error)) throw error;
      await delay(getDelayMs(retries));
    }
  }
}
