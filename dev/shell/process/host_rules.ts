import { createHash, X509Certificate } from "node:crypto";
import { syncBuiltinESMExports } from "node:module";
import tls from "node:tls";
import { memoize } from "#base/memoize.ts";
import { settings } from "../settings.ts";

const failure = (code: string, host: string) => Object.assign(new Error(`${code} ${host}`), { code });

/** Reading the system's authorities for each connection would hold up the main thread, which Electron's do not. */
const withoutAuthorities = memoize(() => tls.createSecureContext({ ca: [] }));

function spkiHashOf(socket: tls.TLSSocket): string {
  const key = new X509Certificate(socket.getPeerCertificate().raw).publicKey;
  return createHash("sha256")
    .update(key.export({ type: "spki", format: "der" }))
    .digest("base64");
}

/**
 * Gives every secure connection of this process the rules that the browser has: `.example` names lead to
 * the service, whose one key is trusted, and other names lead nowhere.
 */
export function installHostRules(): void {
  const connect = tls.connect;
  const connectByRules = (options: tls.ConnectionOptions, onSecure?: () => void) => {
    const { service, system } = settings;
    const host = options.host ?? "localhost";
    if (!service || !system.online || !host.endsWith(".example")) {
      const error = failure(system.online ? "ENOTFOUND" : "ENETDOWN", host);
      return connect(
        { ...options, lookup: (_host, _options, done) => setImmediate(done, error, "") },
        onSecure,
      );
    }
    const socket = connect({
      ...options,
      host: "127.0.0.1",
      port: service.port,
      servername: host,
      // A resumed session shows no certificate, and the key is checked below in place of the chain.
      session: undefined,
      secureContext: withoutAuthorities(),
      rejectUnauthorized: false,
    });
    return socket.once("secureConnect", () => {
      if (spkiHashOf(socket) === service.spkiHash) onSecure?.();
      else socket.destroy(failure("CERT_UNTRUSTED", host));
    });
  };
  Object.assign(tls, { connect: connectByRules });
  syncBuiltinESMExports();
}
