// As much of Electron as the shipped error SDK touches.
import { EventEmitter } from "node:events";
import { Readable, Writable } from "node:stream";
import { unzipSync } from "node:zlib";

/** What the SDK has done to the shell, and the means to make the shell ready. */
export const shell = {
  paths: new Map<string, string>(),
  ready: Promise.withResolvers<void>(),
  crashReporterStarts: 0,
  switches: [] as string[],
  /** The lines of every envelope that was posted. */
  envelopes: [] as string[][],
};

let isReady = false;
// This callback is attached at load, before others can call whenReady. Callbacks of one promise
// run in the order they were attached, so code that awaits readiness already finds isReady() true.
void shell.ready.promise.then(() => (isReady = true));

/**
 * A real emitter, so the tests can send "quit" through it and count the listeners that were added.
 */
export const app = Object.assign(new EventEmitter(), {
  name: "Pelko",
  isPackaged: true,
  commandLine: { appendSwitch: (name: string) => shell.switches.push(name), getSwitchValue: () => "" },
  getAppMetrics: () => [],
  getAppPath: () => "/Applications/Pelko.app/app.asar",
  getGPUInfo: async () => ({ gpuDevice: [] }),
  getName: () => "Pelko",
  getPath: (name: string) => shell.paths.get(name) ?? "",
  getVersion: () => "1.42.0",
  isReady: () => isReady,
  // It writes to the map that getPath reads, so a path moved by the code under test is seen by
  // later readers.
  setPath: (name: string, path: string) => void shell.paths.set(name, path),
  whenReady: () => shell.ready.promise,
});

/**
 * Starts are merely counted, and no reporter runs.
 */
export const crashReporter = { start: () => shell.crashReporterStarts++ };
export const ipcMain = Object.assign(new EventEmitter(), { handle() {} });
export const autoUpdater = new EventEmitter();
export const powerMonitor = new EventEmitter();
export const screen = Object.assign(new EventEmitter(), {
  getPrimaryDisplay: () => ({ size: { width: 1440, height: 900 }, scaleFactor: 2 }),
});
export const utilityProcess = { fork() {} };

/** A collector that accepts everything. */
export const net = {
  request() {
    const chunks: Buffer[] = [];
    const headers = new Map<string, string>();
    // The request is a real stream, so a body can be written or piped to it in pieces, which are
    // kept until it ends.
    const request = new Writable({
      write(chunk, _encoding, done) {
        chunks.push(chunk);
        done();
      },
      // Runs once the request has been ended and its chunks are written, so the body is complete.
      final(done) {
        const body = Buffer.concat(chunks);
        // The body is unpacked when a content-encoding header was set, under that lower-case name.
        // It is recorded before the response goes out, so a sender that has its answer finds the
        // envelope in the list.
        shell.envelopes.push(String(headers.has("content-encoding") ? unzipSync(body) : body).split("\n"));
        // An empty stream with status 200 is enough of a response for a sender that reads it to
        // the end.
        request.emit("response", Object.assign(Readable.from([]), { statusCode: 200, headers: {} }));
        done();
      },
    });
    // Map.prototype.set needs its map as this, and loses it when called as a method of the
    // request, hence the bind.
    return Object.assign(request, { setHeader: headers.set.bind(headers) });
  },
};
