// Preloaded into the main process, it leaves no room for the stores. As on a full disk, a file can still be
// opened for writing, which empties it, and then takes no bytes.
const fs = require("node:fs");

const STORE_FILE = /user_data[\\/][^\\/]+\.json[^\\/]*$/;
const { closeSync, openSync, writeFileSync, writeSync } = fs;
const storeDescriptors = new Set();

function fail() {
  throw Object.assign(new Error("ENOSPC: no space left on device, write"), { code: "ENOSPC" });
}

fs.openSync = (path, ...rest) => {
  const descriptor = openSync(path, ...rest);
  if (STORE_FILE.test(String(path))) storeDescriptors.add(descriptor);
  return descriptor;
};

fs.closeSync = (descriptor) => {
  storeDescriptors.delete(descriptor);
  closeSync(descriptor);
};

fs.writeSync = (descriptor, ...rest) =>
  storeDescriptors.has(descriptor) ? fail() : writeSync(descriptor, ...rest);

fs.writeFileSync = (path, ...rest) => {
  if (!STORE_FILE.test(String(path))) return writeFileSync(path, ...rest);
  writeFileSync(path, "");
  fail();
};
