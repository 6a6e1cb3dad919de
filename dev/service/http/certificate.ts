import { createHash, X509Certificate } from "node:crypto";
import { generate } from "selfsigned";

export interface Certificate {
  readonly key: string;
  readonly cert: string;
  /** Base64 of the public key's SHA-256, the form in which Chromium is told to trust a key. */
  readonly spkiHash: string;
}

/** A throw-away certificate. Clients trust its key rather than its names, so it serves every host. */
export async function createCertificate(): Promise<Certificate> {
  const { private: key, cert } = await generate([{ name: "commonName", value: "pelko.example" }], {
    keyType: "ec",
    algorithm: "sha256",
  });
  const publicKey = new X509Certificate(cert).publicKey.export({ type: "spki", format: "der" });
  return { key, cert, spkiHash: createHash("sha256").update(publicKey).digest("base64") };
}
