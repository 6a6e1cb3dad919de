/*
 * Collects version steps and opens a database with them. `build` first probes for an existing
 * database and returns it if it will do. Otherwise it reopens at the target version, where the
 * missing steps run inside the upgrade. If another connection blocks that, it settles for the
 * version that exists, down to a given minimum.
 */
import { checkArgument, checkState } from "#base/preconditions.ts";
import {
  OperationBlockedError,
  UnsupportedVersionError,
  VersionTooNewError,
  VersionTooOldError,
} from "./errors.ts";
import { IdbDatabase, type IdbOpenMode } from "./idb_database.ts";
import type { IdbTransaction } from "./idb_transaction.ts";

export interface IdbVersionStep {
  from: number;
  to: number;
  upgrade(database: IdbDatabase, transaction: IdbTransaction): void;
}

/** Opens a database at a wanted version, running the steps that lead there from the version that it has. */
export class IdbDatabaseBuilder {
  /** Consecutive from 0, so a step's index is the version that it starts from. */
  private readonly steps: IdbVersionStep[] = [];

  constructor(
    private readonly options: { name: string; mode: IdbOpenMode },
    private readonly factory = indexedDB,
  ) {}

  addVersionStep(step: IdbVersionStep): this {
    // After two steps, only one from 2 to 3 is accepted.
    checkArgument(
      step.from === this.steps.length && step.to === step.from + 1,
      "version steps count up from 0, one by one",
    );
    this.steps.push(step);
    return this;
  }

  async build({ minVersion = 1, targetVersion = this.steps.length } = {}): Promise<IdbDatabase> {
    checkState(this.steps.length > 0, "a database needs a version step");
    checkArgument(targetVersion <= this.steps.length, "no step leads to version {}", targetVersion);

    const existing = await IdbDatabase.probeExistingDatabase(this.options, this.factory);
    if (existing) {
      const isTooNew = existing.version > this.steps.length;
      // With three steps and a target of 2, a database at 3 is returned as it is, one at 1 is
      // upgraded, and one at 4 is refused.
      if (!isTooNew && existing.version >= targetVersion) return existing;
      // Left open, our own connection could block the upgrade that follows.
      existing.close();
      if (isTooNew) throw new VersionTooNewError(existing.version, this.steps.length);
    }

    try {
      // Without the `await`, a rejection would pass by the catch below.
      return await this.upgradeTo(targetVersion);
    } catch (error) {
      if (error instanceof OperationBlockedError) return this.openAsItIs(minVersion);
      throw error;
    }
  }

  private upgradeTo(version: number): Promise<IdbDatabase> {
    const upgrade = (
      database: IdbDatabase,
      { oldVersion }: IDBVersionChangeEvent,
      transaction: IdbTransaction,
    ) => {
      // Going from 1 to 3 runs the steps at index 1 and 2. A new database has an old version of 0
      // and so runs them from the first.
      for (let current = oldVersion; current < version; current++) {
        const step = this.steps[current];
        if (!step) throw new UnsupportedVersionError(current);
        step.upgrade(database, transaction);
      }
    };
    return IdbDatabase.open({ ...this.options, version, upgrade }, this.factory);
  }

  /** Another page holds the old version open: make do with that one, if it is recent enough. */
  private async openAsItIs(minVersion: number): Promise<IdbDatabase> {
    const database = await IdbDatabase.open(this.options, this.factory);
    if (database.version >= minVersion) return database;
    // The caller gets an error and no database, so nobody else could close this connection.
    database.close();
    throw new VersionTooOldError(database.version, minVersion);
  }
}
