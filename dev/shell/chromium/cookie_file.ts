// The headless shell can end before it has written its cookies, so a copy is kept beside its own.
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { ProtocolSession } from "./connection.ts";

const fileIn = (profile: string) => join(profile, "saved_cookies.json");

export async function saveCookies(browser: ProtocolSession, profile: string): Promise<void> {
  const { cookies } = await browser.send("Storage.getCookies", {});
  writeFileSync(fileIn(profile), JSON.stringify(cookies.filter(({ session }) => !session)));
}

export async function restoreCookies(browser: ProtocolSession, profile: string): Promise<void> {
  if (!existsSync(fileIn(profile))) return;
  const cookies = JSON.parse(readFileSync(fileIn(profile), "utf8"));
  await browser.send("Storage.clearCookies", {});
  await browser.send("Storage.setCookies", { cookies });
}
