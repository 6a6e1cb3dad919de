/*
 * Keeps this page's leadership terms by user and stores the leases in a database that the pages
 * share. A first attempt tries to take the lease, and later ones confirm the term already held
 * until it is lost. The lease itself is kept alive by the term, not by this class.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import {
  createIdbKeyValueRepository,
  type IdbKeyValueRepository,
} from "../key_value/idb_key_value_repository.ts";
import { PersistedDataRegistry } from "../registry/persisted_data_registry.ts";
import { PersistedDataKind } from "../registry/registry_item.ts";
import { LeaderLock, LeadershipTerm } from "./leadership_term.ts";

const STORE_NAME = "leadership_lock";

/** Elects, for each user, the one page that sends the analytics events which all pages have buffered. */
export class IndexedDbLeadershipCoordinator {
  private readonly terms = new Map<string, LeadershipTerm>();

  private constructor(private readonly repository: IdbKeyValueRepository<LeaderLock>) {}

  static create(errorService: ErrorService, factory: IDBFactory): IndexedDbLeadershipCoordinator {
    // Not awaited: registering must not hold up the election, and a failure is only reported. With
    // no scopes the database belongs to no user, so the registry keeps it as long as somebody's
    // data is kept.
    new PersistedDataRegistry({ errorService, factory })
      .register({ name: STORE_NAME, kind: PersistedDataKind.INDEXED_DB, scopes: [] })
      .catch((error: unknown) => errorService.errorException(error, { sampleRate: 0.01 }));
    return new IndexedDbLeadershipCoordinator(
      createIdbKeyValueRepository({ storeName: STORE_NAME, serializer: LeaderLock, factory }),
    );
  }

  async tryAcquireLeadership({ userId }: { userId: string }): Promise<boolean> {
    const current = this.terms.get(userId);
    // Confirming rewrites the stored lease instead of relying on memory, because another page may
    // have taken over while this one was frozen. If that fails, this call answers false and the
    // next one tries a new term.
    if (current && !current.isLost) return current.confirm();

    const term = await LeadershipTerm.acquire(this.repository, `analytics-${userId}`);
    if (term) this.terms.set(userId, term);
    return term !== undefined;
  }

  /** Gives up every lease. Call it once no `tryAcquireLeadership` is under way. */
  async resign(): Promise<void> {
    // Ended terms stay in the map but count as lost, so a later attempt acquires afresh.
    await Promise.all([...this.terms.values()].map((term) => term.end()));
  }
}
