// What several pages ask of the application, with the plain web's way where there is none.
import { logIn } from "./api.ts";
import { nested } from "./bridge/connection.ts";
import type { Host } from "./bridge/host.ts";
import type { Design, ExportDocument, ExportPage } from "./design.ts";

/**
 * The path is loaded in this page only where the host doesn't offer the editor. A call that is
 * offered but fails rejects, and doesn't fall back to the path.
 */
export async function openDesign(host: Host, path: string, id?: string): Promise<void> {
  if (!(await host.callIfOffered("BaseNavigationService.navigateToEditor", { A: path, B: id })))
    location.assign(path);
}

/**
 * The cookies change first, so the new session is in place before the host is told or the page
 * reloads. An answer other than "A" becomes an error.
 */
export async function signIn(host: Host, userId: string): Promise<void> {
  await logIn({ user: userId });
  const response = await host.callIfOffered("AuthSuccessService.notifyAuthSuccess", { A: "LOGIN" });
  if (!response) location.reload();
  else if (response["A?"] !== "A") throw new Error(String(response.A));
}

/** Gives the id of the user who signed in through the system browser, or nothing when nobody did. */
export async function singleSignOn(host: Host): Promise<string | undefined> {
  // This call only starts the login. The value under A identifies it in the polling that follows.
  const pending = nested(await host.call("SsoService.login", { A: "/sso/start" }), "A");
  // Polling ends on variant "B", or as soon as the record under A holds something under B.
  const response = await host.poll(
    "SsoService.getPendingLoginResult",
    { A: pending.A },
    (answer) => answer["A?"] === "B" || nested(answer, "A").B,
  );
  // A missing level becomes an empty record, so a login without a token ends as undefined instead
  // of throwing here.
  const token = nested(nested(response, "A"), "B").A;
  return typeof token === "string" ? token : undefined;
}

/**
 * The fallback names only the team, and the login route then keeps the current user.
 */
export async function switchTeam(host: Host, teamId: string): Promise<void> {
  if (!(await host.callIfOffered("SessionService.switchTeam", { A: teamId })))
    location.assign(`/login/switch?brand=${teamId}`);
}

/**
 * The cookies change before the host or the browser goes to the home page, which would otherwise
 * load for the previous user.
 */
export async function switchUser(host: Host, userId: string): Promise<void> {
  await logIn({ user: userId });
  const method = "SessionService.completeSwitchUserAndNavigateToHome";
  if (!(await host.callIfOffered(method, { A: userId, B: "/" }))) location.assign("/");
}

/**
 * The logout route clears the cookie and redirects home, so the fallback needs no further step.
 */
export async function signOut(host: Host): Promise<void> {
  if (!(await host.callIfOffered("SessionService.signOut"))) location.assign("/logout");
}

/** The wire form of a local export. */
export function exportRequest(
  design: Design,
  type: "PNG" | "JPG",
  pageList: ExportPage[] = [{ title: design.title, palette: design.palette }],
) {
  const { id, title, width, height } = design;
  // Pages are numbered from 1, so three pages give [1, 2, 3]. The count and both page lists in the
  // request come from this array and stay in step.
  const pages = pageList.map((_, index) => index + 1);
  return {
    A: { title, doctype: { type: "INLINE", width, height, units: "PIXELS" } },
    B: JSON.stringify({ design, pages: pageList } satisfies ExportDocument),
    C: pages.length,
    D: {
      content: { type: "DOCUMENT_REFERENCE", id, version: 1 },
      mediaQuality: "SCREEN",
      mediaDpi: 96,
      pages,
    },
    E: { type, destination: { type: "DOWNLOAD" }, pages, usePageNames: true, width, height },
  };
}

/**
 * Draws first, then passes the drawing's file token to the two download calls in turn. A result
 * that isn't "RESULT" throws before any download, with its type standing in for an absent message.
 */
export async function exportDesign(host: Host, ...what: Parameters<typeof exportRequest>): Promise<string> {
  const result = await host.call("LocalExportService.localExport2", exportRequest(...what));
  if (result.type !== "RESULT") throw new Error(String(result.message ?? result.type));
  await host.call("DownloadService.generateDownloadUrl", { A: result.fileToken });
  const saved = await host.call("DownloadService.downloadFileByToken", { A: result.fileToken });
  if (saved["A?"] !== "A") throw new Error(String(saved.B));
  return "Drawn. Choose where to save it.";
}

/**
 * The host is asked first, and its answer supplies the address, target and features for
 * window.open.
 */
export async function openWindow(host: Host, path: string): Promise<void> {
  const pass = await host.call("WindowManagementService.requestOpenWindow", { A: 640, B: 480, F: path });
  window.open(String(pass.A), String(pass.B), String(pass.C));
}
