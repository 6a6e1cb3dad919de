/*
 * Wraps each transaction of the database holder with a running count, an occasional trace span and
 * error categorizing. The count decides when the connection is idle: the last transaction to end
 * starts a timer that closes it, and the next to start cancels that timer.
 */
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { toError } from "#base/guards.ts";
import { type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { IdbDatabaseHolder } from "../indexed_db/idb_database_holder.ts";
import type { IdbTransaction } from "../indexed_db/idb_transaction.ts";
import { categorizeIdbError } from "./categorize_idb_error.ts";

const IDLE_CLOSE_MS = 2500;
const TRACED_SHARE = 0.01;
const SPAN_TIMEOUT_MS = 300_000;

/** Runs transactions, traces a few of them, categorizes their failures and lets go of an idle connection. */
export class IdbTransactionExecutor {
  private running = 0;
  private cancelIdleClose: Disposer | undefined;

  constructor(private readonly deps: { holder: IdbDatabaseHolder; tracer?: Tracer }) {}

  async runInTransaction<T>(
    { storeName, mode, methodName }: { storeName: string; mode: IDBTransactionMode; methodName: string },
    work: (transaction: IdbTransaction) => Promise<T>,
  ): Promise<T> {
    const span = this.maybeStartSpan(methodName);
    this.running++;
    // Comes before the transaction starts, so that the idle timer cannot close the connection
    // under it.
    this.cancelIdleClose?.();
    try {
      const result = await this.deps.holder.runInTransaction(storeName, mode, work);
      span?.end(SpanStatus.OK);
      return result;
    } catch (error) {
      // The span gets the original message, and the caller gets the categorized error.
      span?.setAttribute("error", toError(error).message).end(SpanStatus.ERROR);
      throw categorizeIdbError(error);
    } finally {
      // Of two overlapping transactions, the first to end brings the count from 2 to 1 and starts
      // no timer. The second brings it to 0, and the connection closes 2500 ms later unless
      // another begins.
      if (--this.running === 0)
        this.cancelIdleClose = startTimeout(() => this.deps.holder.close(), IDLE_CLOSE_MS);
    }
  }

  private maybeStartSpan(methodName: string): Span | undefined {
    // About one call in a hundred gets past this line. Without a tracer there is no span either.
    if (Math.random() > TRACED_SHARE) return undefined;
    return this.deps.tracer?.startRootSpan(`idb_transaction_executor.run_in_transaction.${methodName}`, {
      attrs: new Map([["sample_rate_override", 1]]),
      timeout: SPAN_TIMEOUT_MS,
    });
  }
}
