/*
 * Runs `HostPermissions` against a served fake host under fake timers, to pin down when it polls,
 * when it stops and what happens where polling isn't offered.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import {
  HostPermissionState,
  HostPermissionsService,
  type PermissionsResult,
} from "#schemas/host_services/other_hosts/host_permissions.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { HostPermissions } from "./host_permissions.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it("polls a pending request until the user has decided, where the host can be polled", async () => {
  const pending: PermissionsResult = { type: "PENDING", id: "p1" };
  const granted: PermissionsResult = { type: "RESULT", id: "p1", state: HostPermissionState.GRANTED };
  const start = Date.now();
  const polls: string[] = [];
  const client = serve(HostPermissionsService, {
    getPermissionsCapabilities: () => ({ supportedPermissions: [] }),
    checkPermissionsSet: () => ({ type: "RESULT", state: HostPermissionState.DENIED }),
    requestPermissionsSet: () => ({ result: pending }),
    requestManualPermissions: () => ({ result: pending }),
    getPendingPermissionsSet({ requestId }) {
      polls.push(`${requestId} at ${Date.now() - start}`);
      // The poll is recorded before this test, so the first sees a length of 1 and answers
      // pending, and the second sees 2 and answers granted.
      return { result: polls.length < 2 ? pending : granted };
    },
  });
  // Taking this method away stands for a host that can start a manual request but can't be polled
  // about it.
  const permissions = new HostPermissions({ ...client, getPendingManualPermissions: undefined });

  const result = permissions.requestPermissionsSet({ requestedPermissions: 6 });
  // Far more time than two polls need, so a loop that went on after the final result would show up
  // as extra entries.
  await vi.advanceTimersByTimeAsync(1000);
  expect([await result, polls]).toEqual([granted, ["p1 at 100", "p1 at 200"]]);
  await expect(permissions.requestManualPermissions({ requestedPermissions: 6 })).rejects.toThrow(
    "invalid state",
  );
});
