import { beforeEach, expect, it, vi } from "vitest";
import { FileDropServiceServer } from "./file_drop_server.ts";

const BASE = "https://www.pelko.example";
const NONE = { eventType: "NONE" };
const [A, B] = [
  { url: "pelko-file://a", mimeType: "image/png" },
  { url: "pelko-file://b", mimeType: "image/png" },
];

const createServer = (url = `${BASE}/`) =>
  new FileDropServiceServer({ remoteRoutes: { baseUrl: BASE }, tabView: { getUrl: () => url } });

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

it("gives the newest list to the next poll, or at once to a waiting one", async () => {
  const server = createServer();
  server.emitOpenFile([A]);
  server.emitOpenFile([A, B]);
  server.emitOpenFile([]);
  expect(await server.pollFileDropEvent()).toEqual({ eventType: "SUBMITTED_V2", files: [A, B] });

  const waiting = server.pollFileDropEvent();
  server.emitOpenFile([B]);
  expect(await waiting).toEqual({ eventType: "SUBMITTED_V2", files: [B] });
  expect(vi.getTimerCount()).toBe(0);
});

it("answers an idle poll before the page's own time runs out", async () => {
  const server = createServer();
  server.setPollingTimeout({ timeout: 20_000 });
  const start = Date.now();
  const poll = server.pollFileDropEvent();
  await vi.advanceTimersToNextTimerAsync();
  expect([await poll, Date.now() - start]).toEqual([NONE, 15_000]);
});

it("gives nothing to another origin, or to the page after a navigation", async () => {
  const outside = createServer("https://elsewhere.example/");
  outside.emitOpenFile([A]);
  expect(await outside.pollFileDropEvent()).toEqual(NONE);

  const server = createServer();
  server.emitOpenFile([A]);
  server.resetEmitter();
  const waiting = server.pollFileDropEvent();
  server.resetEmitter();
  expect(await waiting).toEqual(NONE);
});
