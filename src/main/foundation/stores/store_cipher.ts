import { createCipheriv, createDecipheriv, hkdfSync, randomBytes } from "node:crypto";
import type { StoreContent } from "./store.ts";

const ALGORITHM = "aes-256-gcm";
const KEY_BYTES = 32;
const NONCE_BYTES = 12;
const TAG_BYTES = 16;

/**
 * The text of an encrypted store's file: nonce, ciphertext and tag, in Base64. Our keys are random and not
 * passwords, so they need no stretching, which would hold up the main thread at every read and write.
 */
export function createStoreCipher(encryptionKey: string) {
  const key = Buffer.from(hkdfSync("sha256", encryptionKey, "", "store", KEY_BYTES));
  return {
    serialize(content: StoreContent): string {
      const nonce = randomBytes(NONCE_BYTES);
      const cipher = createCipheriv(ALGORITHM, key, nonce);
      const ciphertext = [cipher.update(JSON.stringify(content), "utf8"), cipher.final()];
      return Buffer.concat([nonce, ...ciphertext, cipher.getAuthTag()]).toString("base64");
    },

    /** A file that is damaged, or was written under another key, fails as malformed JSON does. */
    deserialize(text: string): unknown {
      const bytes = Buffer.from(text, "base64");
      try {
        const nonce = bytes.subarray(0, NONCE_BYTES);
        const decipher = createDecipheriv(ALGORITHM, key, nonce, { authTagLength: TAG_BYTES });
        decipher.setAuthTag(bytes.subarray(-TAG_BYTES));
        const plaintext = [decipher.update(bytes.subarray(NONCE_BYTES, -TAG_BYTES)), decipher.final()];
        return JSON.parse(Buffer.concat(plaintext).toString("utf8"));
      } catch (cause) {
        throw new SyntaxError("The store cannot be decrypted.", { cause });
      }
    },
  };
}
