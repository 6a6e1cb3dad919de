import type { Logger } from "#base/logger.ts";
import { platform } from "../platform.ts";
import type { Flags } from "./flags.ts";

const MEMORY_CLASSES_MIB = [2048, 4009, 6144, 8192, 10240, 12288, 16384, 32768] as const;

/** How many milliseconds a tab may stay unfocused on a machine of this size. Without a value, for ever. */
export function getInactiveTabDiscardingTimeout(
  flags: Pick<Flags, "getRawValue">,
  logger: Pick<Logger, "info">,
  totalMemoryBytes = platform.totalMemoryBytes,
): number | undefined {
  const limit = MEMORY_CLASSES_MIB.find((mebibytes) => totalMemoryBytes <= mebibytes * 2 ** 20);
  const flag = limit
    ? (`TAB_MAX_INACTIVE_MINUTES_ON_${limit}_MB_OR_LESS` as const)
    : "TAB_MAX_INACTIVE_MINUTES_ON_MORE_THAN_32768_MB";
  const minutes = flags.getRawValue(flag) ?? 0;
  logger.info(
    `[getInactiveTabDiscardingTimeout]: ${flag} ${minutes > 0 ? `${minutes} minutes` : "undefined"}.`,
  );
  return minutes > 0 ? minutes * 60_000 : undefined;
}
