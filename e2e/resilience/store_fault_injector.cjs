// Preloaded into the main process, it makes using a store go wrong in the way that STORE_FAULT describes.
// It works on the file system's calls, so it does not matter how the application goes about writing.
const fs = require("node:fs");

/** @type {import("./store_fault.ts").StoreFault} */
const fault = JSON.parse(process.env.STORE_FAULT);
/** A store's own file, or one that is meant to replace it. */
const STORE_FILE = /user_data[\\/]([^\\/]+)\.json[^\\/]*$/;

const { closeSync, existsSync, mkdirSync, openSync, readFileSync, renameSync, writeFileSync, writeSync } = fs;
/** The path of each store that is open for writing, by its descriptor. */
const openStores = new Map();
let isKillDue = false;

function interruptWrite(descriptor, text, storePath) {
  const before = existsSync(storePath) ? readFileSync(storePath, "utf8") : undefined;
  writeFileSync(fault.reportPath, JSON.stringify({ before, after: text }));
  const written = writeSync(descriptor, text.slice(0, Math.floor(text.length * fault.progress)));
  if (fault.progress <= 1) process.kill(process.pid, "SIGKILL");
  isKillDue = true;
  return written;
}

function failure(code, description) {
  return Object.assign(new Error(`${code}: ${description}`), { code });
}

function checkWritable(path) {
  if (fault.kind === "read-only" && String(path).includes("user_data"))
    throw failure("EROFS", "read-only file system");
}

fs.readFileSync = (path, ...rest) => {
  const store = STORE_FILE.exec(String(path))?.[1];
  if (fault.kind === "busy" && store === fault.store && fault.failingReads-- > 0)
    throw failure("EBUSY", "resource busy or locked");
  return readFileSync(path, ...rest);
};

fs.mkdirSync = (path, ...rest) => {
  if (!existsSync(path)) checkWritable(path);
  return mkdirSync(path, ...rest);
};

fs.openSync = (path, flags, ...rest) => {
  if (flags === "w" && STORE_FILE.test(String(path))) checkWritable(path);
  const descriptor = openSync(path, flags, ...rest);
  const store = STORE_FILE.exec(String(path))?.[1];
  if (store && flags === "w")
    openStores.set(descriptor, { store, path: String(path).replace(/\.json[^\\/]*$/, ".json") });
  return descriptor;
};

fs.closeSync = (descriptor) => {
  openStores.delete(descriptor);
  closeSync(descriptor);
};

fs.writeSync = (descriptor, data, ...rest) => {
  const target = openStores.get(descriptor);
  // As on a real disk that runs full, opening the file has emptied it, and a first write only comes out short.
  if (target && fault.kind === "full-disk") {
    if (target.isFull) throw failure("ENOSPC", "no space left on device, write");
    target.isFull = true;
    return writeSync(descriptor, data.slice(0, 1));
  }
  if (target && target.store === fault.store && fault.writesToSpare-- === 0)
    return interruptWrite(descriptor, String(data), target.path);
  return writeSync(descriptor, data, ...rest);
};

fs.renameSync = (from, to) => {
  renameSync(from, to);
  if (isKillDue) process.kill(process.pid, "SIGKILL");
};

// Node's own goes past the functions above.
fs.writeFileSync = (path, data, ...rest) => {
  if (!STORE_FILE.test(String(path))) return writeFileSync(path, data, ...rest);
  const descriptor = fs.openSync(path, "w");
  try {
    for (let rest = Buffer.from(data); rest.length > 0; )
      rest = rest.subarray(fs.writeSync(descriptor, rest));
  } finally {
    fs.closeSync(descriptor);
  }
};
