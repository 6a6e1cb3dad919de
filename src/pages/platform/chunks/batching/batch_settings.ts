/**
 * Turns a page's raw flags into batch settings, and derives from those the version that goes into
 * an index's key. This number is both the default size of a batch and its upper limit.
 */
const MAX_FILES_PER_BATCH = 40;

export interface BatchSettings {
  readonly maxFilesPerBatch: number;
  readonly hasStringsQueue: boolean;
  readonly hasVendorQueue: boolean;
  readonly sortsScripts: boolean;
  readonly flushesWhenFull: boolean;
  readonly loadsAsync: boolean;
  readonly usesIndex: boolean;
}

/** From the page file's own flags: the address cannot override these. */
export function readBatchSettings(flags: Readonly<Record<string, unknown>>): BatchSettings {
  // Null or undefined gives the default, and so does a value that is not numeric; other numbers
  // are brought into the range from 1 to 40.
  const size = Number(flags.aeb6b324 ?? MAX_FILES_PER_BATCH);
  return {
    maxFilesPerBatch: Number.isNaN(size)
      ? MAX_FILES_PER_BATCH
      : Math.min(Math.max(size, 1), MAX_FILES_PER_BATCH),
    hasStringsQueue: Boolean(flags.f2ace465),
    hasVendorQueue: Boolean(flags["36316a8b"]),
    sortsScripts: Boolean(flags.e1ddbb4b),
    flushesWhenFull: Boolean(flags["447c85d4"]),
    loadsAsync: Boolean(flags["8ad0088e"]),
    usesIndex: Boolean(flags["28fb95f5"]),
  };
}

/** Settings that form batches differently keep separate indexes. */
export function batchKeyVersion(settings: BatchSettings): string {
  // The fixed order makes equal settings give equal strings. A size of 40 adds nothing, so default
  // settings give plain "v1".
  const traits = [
    settings.hasStringsQueue && "t",
    settings.hasVendorQueue && "v",
    settings.sortsScripts && "s",
    settings.maxFilesPerBatch !== MAX_FILES_PER_BATCH && settings.maxFilesPerBatch,
  ].filter(Boolean);
  return traits.length > 0 ? `v1.${traits.join("")}` : "v1";
}
