import { delay } from "#base/async/timers.ts";
import * as Proto from "#base/proto/proto.ts";
import type { IdbKeyValueRepository } from "../key_value/idb_key_value_repository.ts";

const LEASE_MS = 11_000;
const RENEWAL_INTERVAL_MS = 1000;

export const LeaderLock = Proto.createMessage(() => ({
  token: Proto.requiredInt32(1),
  expiresAt: Proto.requiredInt64(2),
}));
export type LeaderLock = Proto.Infer<typeof LeaderLock>;

/** One page's hold on one lease. It renews itself until it is ended or finds that another page has taken over. */
export class LeadershipTerm {
  private isOver = false;

  private constructor(
    private readonly repository: IdbKeyValueRepository<LeaderLock>,
    private readonly key: string,
    private readonly token: number,
  ) {}

  /** Answers nothing while another page's lease runs. */
  static async acquire(
    repository: IdbKeyValueRepository<LeaderLock>,
    key: string,
  ): Promise<LeadershipTerm | undefined> {
    const term = new LeadershipTerm(repository, key, Math.floor(Math.random() * 1_000_000));
    if (!(await term.writeLease((lock) => !lock || lock.expiresAt <= Date.now()))) return undefined;
    void term.keepRenewing();
    return term;
  }

  get isLost(): boolean {
    return this.isOver;
  }

  /** Renews the lease, and answers whether this page still leads. */
  async confirm(): Promise<boolean> {
    if (this.isOver) return false;
    // A page that cannot write its lease must assume that it has lost it.
    const isRenewed = await this.writeLease((lock) => lock?.token === this.token).catch(() => false);
    if (!isRenewed) this.isOver = true;
    return !this.isOver;
  }

  /** Stops renewing and frees the lease, so that the next leader need not wait for it to run out. */
  async end(): Promise<void> {
    this.isOver = true;
    await this.repository.update(this.key, (lock) => (lock?.token === this.token ? undefined : lock));
  }

  private async keepRenewing(): Promise<void> {
    while (await this.confirm()) await delay(RENEWAL_INTERVAL_MS);
  }

  private async writeLease(mayWrite: (lock: LeaderLock | undefined) => boolean): Promise<boolean> {
    let isWritten = false;
    await this.repository.update(this.key, (lock) => {
      isWritten = mayWrite(lock);
      return isWritten ? { token: this.token, expiresAt: Date.now() + LEASE_MS } : lock;
    });
    return isWritten;
  }
}
