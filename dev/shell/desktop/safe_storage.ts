/*
 * Encrypts and decrypts texts with AES-256-GCM under one key kept in a file in the home folder of
 * the settings. Each result carries its own nonce and tag, so decrypting needs only the buffer and
 * that key file. The asynchronous methods wrap the synchronous ones, and their errors become
 * rejections.
 */
import { createCipheriv, createDecipheriv, randomBytes } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { checkState } from "#base/preconditions.ts";
import { checkReady, isReady } from "../app/life_cycle.ts";
import { settings } from "../settings.ts";

const CIPHER = "aes-256-gcm";
const NONCE_LENGTH = 12;
const TAG_LENGTH = 16;

/** The run's own key, in a file that stands for the system's keychain. */
function readKey(): Buffer {
  checkReady("safeStorage");
  checkState(settings.system.safeStorage === "available", "Encryption is not available.");
  const path = join(settings.home, "keychain");
  // The key is made on first use and reused afterwards; if the file is lost, texts encrypted
  // earlier can no longer be read.
  if (!existsSync(path)) writeFileSync(path, randomBytes(32), { mode: 0o600 });
  return readFileSync(path);
}

function encryptString(text: string): Buffer {
  const nonce = randomBytes(NONCE_LENGTH);
  const cipher = createCipheriv(CIPHER, readKey(), nonce);
  // The order is nonce, ciphertext, tag, so "abc" takes 12 + 3 + 16 = 31 bytes. The tag exists
  // only after final has run, and decryptString cuts the buffer at the same places.
  return Buffer.concat([nonce, cipher.update(text), cipher.final(), cipher.getAuthTag()]);
}

function decryptString(encrypted: Buffer): string {
  const decipher = createDecipheriv(CIPHER, readKey(), encrypted.subarray(0, NONCE_LENGTH));
  // The tag has to be set before final, which throws if the data or the key does not match it.
  decipher.setAuthTag(encrypted.subarray(-TAG_LENGTH));
  return Buffer.concat([
    decipher.update(encrypted.subarray(NONCE_LENGTH, -TAG_LENGTH)),
    decipher.final(),
  ]).toString();
}

const isEncryptionAvailable = () => isReady() && settings.system.safeStorage !== "unavailable";

export const safeStorage = {
  isEncryptionAvailable,
  encryptString,
  decryptString,
  isAsyncEncryptionAvailable: async () => isEncryptionAvailable(),
  encryptStringAsync: async (text) => encryptString(text),
  decryptStringAsync: async (encrypted) => ({ result: decryptString(encrypted), shouldReEncrypt: false }),
} satisfies Partial<Electron.SafeStorage>;
