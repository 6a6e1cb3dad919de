/*
 * Wraps the host's permission calls so that a caller doesn't see a pending state. Calls that need
 * no waiting are copied from the client as they are, while the two request methods send the
 * request and give its first answer, with the matching poll method, to `pollUntilFinal`.
 */
import { delay } from "#base/async/timers.ts";
import { checkState } from "#base/preconditions.ts";
import type {
  HostPermissionsService,
  PermissionsResult,
  RequestPermissionsRequest,
} from "#schemas/host_services/other_hosts/host_permissions.ts";
import type { Client } from "#services/host_rpc/client.ts";

const POLL_INTERVAL_MS = 100;

type PermissionsClient = Client<typeof HostPermissionsService>;
/**
 * Without the pending variant, callers needn't handle it.
 */
export type FinalPermissionsResult = Exclude<PermissionsResult, { type: "PENDING" }>;

/** The host's permissions, with requests that resolve only once the user has decided. */
export class HostPermissions {
  readonly getPermissionsCapabilities: PermissionsClient["getPermissionsCapabilities"];
  readonly checkPermissionsSet: PermissionsClient["checkPermissionsSet"];
  readonly requestPartialPermissionsMediaSelection: PermissionsClient["requestPartialPermissionsMediaSelection"];

  constructor(private readonly client: PermissionsClient) {
    this.getPermissionsCapabilities = client.getPermissionsCapabilities;
    this.checkPermissionsSet = client.checkPermissionsSet;
    this.requestPartialPermissionsMediaSelection = client.requestPartialPermissionsMediaSelection;
  }

  async requestPermissionsSet(request: RequestPermissionsRequest): Promise<FinalPermissionsResult> {
    return pollUntilFinal(
      await this.client.requestPermissionsSet(request),
      this.client.getPendingPermissionsSet,
    );
  }

  async requestManualPermissions(request: RequestPermissionsRequest): Promise<FinalPermissionsResult> {
    return pollUntilFinal(
      await this.client.requestManualPermissions(request),
      this.client.getPendingManualPermissions,
    );
  }
}

/**
 * A first answer that is already final is returned without a poll, so the poll method matters only
 * for a pending one. There is no limit on the number of polls: the loop lasts until the host gives
 * a final result or a call fails.
 */
async function pollUntilFinal(
  { result }: { result: PermissionsResult },
  getPending: PermissionsClient["getPendingPermissionsSet"],
): Promise<FinalPermissionsResult> {
  while (result.type === "PENDING") {
    checkState(getPending !== undefined);
    // Waiting comes before asking, so polls that are answered at once fall at 100 ms, 200 ms and
    // so on.
    await delay(POLL_INTERVAL_MS);
    // The id comes from the latest answer, not from the first one.
    ({ result } = await getPending({ requestId: result.id }));
  }
  return result;
}
