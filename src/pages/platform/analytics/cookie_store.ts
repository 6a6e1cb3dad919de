interface Cookie {
  key: string;
  value: string;
  maxAgeSeconds: number;
  path?: string;
  secure?: boolean;
}

/** The cookies of a document, by exact name. Values are neither encoded nor decoded. */
export class CookieStore {
  constructor(private readonly owner: Pick<Document, "cookie">) {}

  get(name: string): string | undefined {
    return this.getAll(name)[0];
  }

  /** A name occurs once for each domain and path that it was set for. */
  getAll(name: string): string[] {
    const prefix = `${name}=`;
    return this.owner.cookie
      .split(";")
      .map((cookie) => cookie.trim())
      .filter((cookie) => cookie.startsWith(prefix))
      .map((cookie) => cookie.slice(prefix.length));
  }

  set({ key, value, maxAgeSeconds, path = "/", secure = false }: Cookie): void {
    this.owner.cookie = `${key}=${value};max-age=${maxAgeSeconds};path=${path}; SameSite=None; ${secure ? "Secure;" : ""}`;
  }

  /** For a cookie that someone else has set: tries every domain and path that it may have been given. */
  expireEverywhere(name: string, hostname: string): void {
    const labels = hostname.split(".");
    const domains = labels.slice(0, -1).map((_, index) => `;domain=${labels.slice(index).join(".")}`);
    for (const domain of ["", ...domains]) {
      for (const path of ["", ";path=/"]) {
        this.owner.cookie = `${name}=;expires=Thu, 01 Jan 1970 00:00:00 GMT${domain}${path}`;
      }
    }
  }
}
