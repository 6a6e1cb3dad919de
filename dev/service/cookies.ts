import { type Account, findAccount, type Team, USERS, type User } from "./data/accounts.ts";
import { member, type ServiceRequest } from "./http/request.ts";

/** A cookie in the form that both Electron's `cookies.set` (given a `url`) and Playwright's `addCookies` take. */
export interface ServiceCookie {
  readonly name: string;
  readonly value: string;
  readonly domain: string;
  readonly path: string;
  readonly secure: boolean;
  /** Seconds since the epoch. */
  readonly expires: number;
  readonly sameSite: "None";
}

/** The bits of the four general consent categories: functionality, performance, targeting, social media. */
export const FULL_CONSENT = 0b1111;
export const FUNCTIONAL_CONSENT = 0b0001;
const LIFETIME_SECONDS = 365 * 24 * 60 * 60;

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString("base64");

function decode(value: string | undefined): unknown {
  try {
    return JSON.parse(Buffer.from(value ?? "", "base64").toString());
  } catch {
    // A missing or garbled cookie is no cookie.
    return undefined;
  }
}

export function activeUserValue({ user, team }: Account): string {
  return encode({ A: user.id, B: team.id });
}

export function consentValue(consented: number, isDefault = false): string {
  const now = Date.now();
  return encode({ A: now, B: now, D: isDefault, I: [FULL_CONSENT], J: [consented] });
}

export function readAccount({ cookies }: Pick<ServiceRequest, "cookies">): Account | undefined {
  const profile = decode(cookies.PQU);
  return findAccount(member(profile, "A"), member(profile, "B"));
}

export function readConsent({ cookies }: ServiceRequest): number {
  return Number(member(member(decode(cookies.PTC), "J"), "0") ?? 0);
}

/** The header that sets cookies on the domain that was asked, or removes those given as undefined. */
export function setCookies({ url }: ServiceRequest, values: Record<string, string | undefined>) {
  const attributes = `Domain=${url.hostname.replace(/^www\./, "")}; Path=/; Secure; SameSite=None`;
  return {
    "set-cookie": Object.entries(values).map(
      ([name, value]) => `${name}=${value ?? ""}; Max-Age=${value ? LIFETIME_SECONDS : 0}; ${attributes}`,
    ),
  };
}

export interface SignedInOptions {
  readonly user?: User;
  readonly team?: Team;
  readonly locale?: string;
  readonly consent?: number;
  readonly domain?: string;
}

/** The cookies of a browser that has signed in: by default Mira in her first team, with full consent. */
export function signedInCookies({
  user = USERS.mira,
  team = user.teams[0],
  locale = "en",
  consent = FULL_CONSENT,
  domain = "pelko.example",
}: SignedInOptions = {}): ServiceCookie[] {
  const values = {
    PDI: "3f1c9a52-7b0e-4d68-9a41-5c2e8d7f6b10",
    QL: locale,
    PTC: consentValue(consent),
    PQU: activeUserValue({ user, team }),
  };
  const expires = Math.floor(Date.now() / 1000) + LIFETIME_SECONDS;
  return Object.entries(values).map(([name, value]) => ({
    name,
    value,
    domain: `.${domain}`,
    path: "/",
    secure: true,
    expires,
    sameSite: "None",
  }));
}
