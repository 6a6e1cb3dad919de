/*
 * Exercises the replaceable bus against a fake page built on Node's `EventEmitter`. The tests
 * cover listeners that follow a change of page, posts to a destroyed or absent page, and the frame
 * check in both directions.
 */
import { EventEmitter } from "node:events";
import { expect, it } from "vitest";
import { type FrameRule, type PageFrame, ReplaceableWebContentsMessageBus } from "./message_buses.ts";

const OURS: PageFrame = { isDestroyed: () => false, origin: "https://ours.example", parent: null, url: "" };
const OUTSIDE: PageFrame = { ...OURS, origin: "https://outside.example" };
/**
 * Compares by identity, so `OUTSIDE`, being another object, is refused whatever its fields say.
 */
const isTrustedFrame: FrameRule = (frame) => frame === OURS;

class Page extends EventEmitter {
  mainFrame = OURS;
  readonly sent: unknown[] = [];
  private destroyed = false;

  isDestroyed = () => this.destroyed;

  send(...args: unknown[]): void {
    // Throws so that a bus which posts without asking `isDestroyed` first makes the test fail.
    if (this.destroyed) throw new Error("Object has been destroyed");
    this.sent.push(args);
  }

  destroy(): void {
    // Set before the event, so a listener already sees the page as destroyed.
    this.destroyed = true;
    this.emit("destroyed");
  }
}

it("moves its listeners from page to page, and hears only its own channel", () => {
  const [first, second] = [new Page(), new Page()];
  const heard: string[] = [];
  const bus = new ReplaceableWebContentsMessageBus(isTrustedFrame);
  // One listener is set before there is a page and one after, as the bus must subscribe both kinds
  // and carry both over to the next page.
  bus.setListener((message) => heard.push(`early ${message}`));
  bus.setWebContents(first);
  bus.setListener((message) => heard.push(`late ${message}`));
  bus.setDestroyListener(() => heard.push("gone"));
  first.emit("ipc-message", { senderFrame: OURS }, "ElectronMessageBus", 1);

  bus.setWebContents(second);
  // No event names are left, so the bus has taken its message, destroy and process listeners off
  // the old page.
  expect(first.eventNames()).toEqual([]);
  second.emit("ipc-message", { senderFrame: OURS }, "PageBuildIdentity", 2);
  second.emit("ipc-message", { senderFrame: OURS }, "ElectronMessageBus", 3);
  // A lost process and a destroyed page each call the destroy listener, hence "gone" twice.
  second.emit("render-process-gone");
  second.destroy();
  expect(heard).toEqual(["early 1", "late 1", "early 3", "late 3", "gone", "gone"]);
});

it("drops what is posted to a destroyed page, and refuses it where there is none", () => {
  const page = new Page();
  const bus = new ReplaceableWebContentsMessageBus(isTrustedFrame);
  bus.setWebContents(page);
  bus.postMessage(1);
  page.destroy();
  bus.postMessage(2);
  expect(page.sent).toEqual([["ElectronMessageBus", 1]]);

  // A destroyed page still counts as set and swallows the post; only after the reset does posting
  // throw.
  bus.resetWebContents();
  expect(() => bus.postMessage(3)).toThrow("There is no `webContents`");
});

it("judges each message by the frame that sent it, and each post by the frame that would get it", () => {
  const page = new Page();
  const heard: unknown[] = [];
  const bus = new ReplaceableWebContentsMessageBus(isTrustedFrame);
  bus.setListener((message) => heard.push(message));
  bus.setWebContents(page);

  // The main frame is swapped on the same page, so the bus has to look it up at each post and not
  // once at the start.
  page.mainFrame = OUTSIDE;
  bus.postMessage("away");
  page.mainFrame = OURS;
  bus.postMessage("back");
  // A page that is being left can still send after the next one has taken its place.
  page.emit("ipc-message", { senderFrame: OUTSIDE }, "ElectronMessageBus", "late");
  // The main frame is ours for both messages, so only the sender's frame can explain why "late" is
  // dropped.
  page.emit("ipc-message", { senderFrame: OURS }, "ElectronMessageBus", "back");

  expect(page.sent).toEqual([["ElectronMessageBus", "back"]]);
  expect(heard).toEqual(["back"]);
});
