/*
 * Runs the recording endpoint against real files in a temporary folder, with a fake studio, a fake
 * route check and an error service that records. Requests go straight to the handler, without a
 * network. The tests follow a recording from its upload with a token to its download by the
 * service, then go through refusals, preflights and an upload that breaks off. Each call of
 * `setUp` makes a new folder and endpoint, so no test sees another's recordings.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { createRecordingFileStorage, type RetentionPolicy } from "#main/foundation/temporary_file_storage.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { RecordingEndpoint } from "./recording_endpoint.ts";

const SAVE_URL = "pelko-recording://app/recording";
const SERVICE = "https://www.pelko.example";
/**
 * Well formed but never uploaded, so it reaches the search for the file. With its last character
 * cut off it no longer fits the route, and gets the other 404 text.
 */
const UNKNOWN = `${SAVE_URL}/00000000-0000-4000-8000-00000000000A`;
const AUTHORIZED = { Authorization: "Bearer secret" };
const UPLOAD = { method: "POST", headers: { ...AUTHORIZED, "Content-Type": "video/x-matroska" } };

/**
 * Node refuses to build a `Request` from a stream unless `duplex` is "half". Requests without a
 * body may carry it too.
 */
const STREAMED = { duplex: "half" };

type Init = RequestInit & { initiatorOrigin?: string };

async function setUp() {
  const folder = mkdtempSync(join(tmpdir(), "pelko-endpoint-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const errorService = new RecordingErrorService();
  const log: string[] = [];
  // A second call opens the same folder again with another policy, which stands for the next run
  // of the application.
  async function openStorage(retentionPolicy: RetentionPolicy) {
    const storage = createRecordingFileStorage({
      app: { getPath: () => folder },
      errorService,
      retentionPolicy,
    });
    await storage.whenReady();
    return storage;
  }
  const storage = await openStorage({ type: "temporary" });
  const endpoint = new RecordingEndpoint({
    errorService,
    logInfo: (line) => log.push(line),
    recordingApiAuthToken: "secret",
    remoteRoutes: { isServiceUrl: (address) => address === SERVICE },
    saveRecordingUrl: SAVE_URL,
    studio: { recordingSessionId: "session" },
    temporaryFileStorage: storage,
  });
  // `initiatorOrigin` is no option of `Request`, so it is taken out of the options and set on the
  // finished object, as the shell would do.
  const send = (url: string, { initiatorOrigin, ...init }: Init) =>
    endpoint.handleRecordingRequest(
      Object.assign(new Request(url, { ...init, ...STREAMED }), { initiatorOrigin }),
    );
  async function upload(text: string): Promise<string> {
    const response = await send(SAVE_URL, { ...UPLOAD, body: new Blob([text]).stream() });
    return JSON.parse(await response.text()).A;
  }
  return { errorService, log, openStorage, send, storage, upload };
}

it("gives the service what a local page has uploaded, and keeps it at least until then", async () => {
  const { log, openStorage, send, upload } = await setUp();
  const [id, waitingId] = [await upload("one two"), await upload("three")];

  // The service is recognised by the initiator in the first round and by the `Origin` header in
  // the second. The second round also shows that a download does not remove the file at once.
  for (const origin of [{ initiatorOrigin: SERVICE }, { headers: { Origin: SERVICE } }]) {
    const response = await send(`${SAVE_URL}/${id}`, origin);
    expect(await response.text()).toBe("one two");
    expect(Object.fromEntries(response.headers)).toMatchObject({
      "access-control-allow-origin": SERVICE,
      "access-control-expose-headers": "X-Recording-Filename, X-Recording-SessionId",
      "content-type": "video/webm",
      "x-recording-filename": expect.stringMatching(/^\d{4}-.+\.\d{3}Z$/),
      "x-recording-sessionid": "session",
    });
  }
  expect(log.join()).not.toContain("secret");

  // With `maxFiles: 0` the delivered recording is gone in the next run, but the one that nobody
  // has fetched stays. The limit therefore does not touch recordings still waiting.
  const nextRun = await openStorage({ type: "persistent", maxFiles: 0, maxAgeDays: 14 });
  expect((await nextRun.getFiles()).map(({ fileToken }) => fileToken)).toEqual([waitingId]);
});

const notAccepted = (type: string) =>
  `Content-Type '${type}' is not supported. Expected 'video/x-matroska', or 'video/webm'`;
const NOT_TRUSTED = "Requests must originate from the trusted Pelko app origin.";
const NO_RESOURCE = expect.stringContaining("was not found on this server.");

// Several rows break more than one rule, and so fix the order of the checks. The first has neither
// a type nor a body but gets 401, the one without a type also lacks a body but gets 415, and an
// unknown id without an origin gets 403 and not 404.
it.each<[string, string, Init, number, string]>([
  [
    "a wrong token, before all else",
    SAVE_URL,
    { method: "POST", headers: { Authorization: "Bearer other" } },
    401,
    "Invalid auth token",
  ],
  ["no type", SAVE_URL, { method: "POST", headers: AUTHORIZED }, 415, notAccepted("")],
  [
    "a type with parameters",
    SAVE_URL,
    { method: "POST", headers: { ...AUTHORIZED, "Content-Type": "video/webm;codecs=vp9" } },
    415,
    notAccepted("video/webm;codecs=vp9"),
  ],
  ["no body", SAVE_URL, UPLOAD, 400, "Request body is empty"],
  ["an empty stream", SAVE_URL, { ...UPLOAD, body: new Blob([]).stream() }, 400, "Request body is empty"],
  ["no origin", UNKNOWN, {}, 403, NOT_TRUSTED],
  [
    "a foreign initiator, whatever its header says",
    UNKNOWN,
    { initiatorOrigin: `${SERVICE}.evil.example`, headers: { Origin: SERVICE } },
    403,
    NOT_TRUSTED,
  ],
  [
    "an unknown id",
    UNKNOWN,
    { initiatorOrigin: SERVICE },
    404,
    expect.stringContaining("The requested recording file '0000"),
  ],
  ["a short id", UNKNOWN.slice(0, -1), { initiatorOrigin: SERVICE }, 404, NO_RESOURCE],
  ["a post to a recording", UNKNOWN, UPLOAD, 404, NO_RESOURCE],
])("refuses %s", async (_name, url, init, status, reason) => {
  const response = await (await setUp()).send(url, init);
  expect([response.status, response.headers.get("X-Recording-SessionId")]).toEqual([status, "session"]);
  expect(await response.json()).toEqual({
    method: init.method ?? "GET",
    reason,
    recordingSessionId: "session",
    url,
  });
});

// Null stands for a preflight that allows nothing. Its answer is still a success but lacks both
// headers, which is enough for a browser to hold back the real request. Uploads are open to local
// pages only, and downloads to the service only.
it.each([
  [SAVE_URL, "file://", "POST"],
  [SAVE_URL, "null", "POST"],
  [SAVE_URL, SERVICE, null],
  [UNKNOWN, SERVICE, "GET"],
  [UNKNOWN, "null", null],
])("a preflight for %s from %s allows %s", async (url, Origin, method) => {
  const { headers, ok } = await (await setUp()).send(url, { method: "OPTIONS", headers: { Origin } });
  expect([
    ok,
    headers.get("Access-Control-Allow-Methods"),
    headers.get("Access-Control-Allow-Origin"),
  ]).toEqual([true, method, method && Origin]);
});

it("reports an upload that breaks off, and keeps no fragment", async () => {
  const { errorService, send, storage } = await setUp();
  // `pull` runs once the first chunk has been taken, so the stream fails in the middle of the
  // upload and not before it starts.
  const body = new ReadableStream({
    start: (stream) => stream.enqueue(Buffer.from("one")),
    pull: (stream) => stream.error(new Error("Cut off")),
  });
  const response = await send(SAVE_URL, { ...UPLOAD, body });

  expect([response.status, response.statusText]).toEqual([500, "Internal Server Error"]);
  expect(await response.json()).toMatchObject({ reason: "Cut off" });
  expect(errorService.messages).toEqual(["RecordingController.handleRecordingRequest Cut off"]);
  expect(await storage.getFiles()).toEqual([]);
});
