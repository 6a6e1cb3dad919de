/*
 * Checks what a dialog leaves in the overlay when another replaces it or the host refuses it, with
 * the real store and overlay on a stubbed host.
 */
import { expect, test } from "vitest";
import { AppSkeletonStore } from "./app_skeleton_store.ts";
import { ChromeOverlay } from "./chrome_overlay.ts";
import { createShowModal } from "./show_modal.tsx";

function setUp() {
  const states: boolean[] = [];
  const host = { fails: false };
  const overlay = new ChromeOverlay({
    async setDisplayAsOverlay({ state }) {
      // Only raising is refused, so the release that follows a failed hold still gets through.
      if (host.fails && state) throw new Error("refused");
      states.push(state);
    },
  });
  const skeleton = new AppSkeletonStore(true, false);
  const showModal = createShowModal(skeleton, overlay);
  return { host, overlay, skeleton, states, show: () => showModal(() => null) };
}

test("a dialog that is replaced no longer holds the overlay", async () => {
  const { overlay, show, skeleton, states } = setUp();
  await Promise.all([show(), show()]);
  // The second dialog is the last holder. Were the first still one, no false would be sent here.
  await overlay.release(skeleton.modal);
  expect(states).toEqual([true, true, false]);
});

test("a dialog that the host cannot raise is not shown, and holds nothing", async () => {
  const { host, show, skeleton, states } = setUp();
  host.fails = true;
  await expect(show()).rejects.toThrow("refused");
  expect([skeleton.modal, states]).toEqual([undefined, [false]]);
});
