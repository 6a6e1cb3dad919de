import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { checkExists } from "#base/preconditions.ts";
import type { Application } from "#dev/driver/application.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { type Account, findAccount, USERS } from "#dev/service/data/accounts.ts";
import { blankDesign } from "#dev/service/data/designs.ts";
import { failure, redirect } from "#dev/service/http/reply.ts";
import type { Service } from "#dev/service/service.ts";
import type { Wire } from "#dev/service/web/bridge/connection.ts";
import type { Method } from "#dev/service/web/bridge/host.ts";
import { test } from "#e2e/fixtures.ts";
import { HOME, TabBarClient } from "#e2e/workspace.ts";
import type { Chance } from "../chance.ts";
import { DISCARD_AFTER_MINUTES } from "../walk.ts";
import { Burst } from "./ledger.ts";
import { designAt, type SeenWindow, type Sighting, tabPagesIn } from "./sighting.ts";

/** Every page is a process. */
const MOST_DESIGNS = 4;

interface PageAction {
  /** The query with which the page first changes the cookie. */
  logIn?: Record<string, string>;
  method: Method;
  request: Wire;
}

/**
 * Takes the steps of one burst, and notes them. It waits until the application has been told, and never for what
 * follows. A step answers false if there is nothing to take it on.
 */
export class HurriedUser {
  readonly burst = new Burst();
  /** Takes away what the burst has done to the service. */
  readonly undo: (() => void)[] = [];

  constructor(
    private readonly world: { app: Application; chance: Chance; service: Service; clockAheadMs: number },
    /** What the user saw when things last settled. */
    private readonly seen: Sighting,
  ) {}

  // Tabs and windows

  async link(): Promise<boolean> {
    const { chance, service } = this.world;
    const { burst } = this;
    const known = [...this.designs, ...burst.linked].filter((design) => !burst.closed.has(design));
    const isKnown = known.length >= MOST_DESIGNS || (known.length > 0 && chance.fraction() < 0.35);
    const id = isKnown ? chance.pick(known) : `DWalk${String(service.state.designs.size).padStart(6, "0")}`;
    service.state.designs.set(id, { ...blankDesign(id), title: id, teamId: "" });
    burst.linked.add(id);
    this.want(id);
    await this.open("openUrl", `pelko://url/design/${id}/edit`);
    return true;
  }

  async document(): Promise<boolean> {
    const name = `${this.world.chance.fraction()}.png`;
    const path = test.info().outputPath(name);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, name);
    this.burst.documents.push(name);
    this.want(HOME);
    await this.open("openFile", path);
    return true;
  }

  /** Edits the design in front of each window, and saves none. */
  async edit(): Promise<string[]> {
    const { app } = this.world;
    const inFront = this.seen.windows.map((window) => window.inFront).filter((title) => title !== HOME);
    for (const { id, url } of tabPagesIn(await app.state())) {
      if (!inFront.includes(designAt(url) ?? "")) continue;
      // A browser lets a page object to being left only after a gesture.
      await app.evaluate(
        ({ webContents }, id) =>
          webContents
            .fromId(id)
            ?.executeJavaScript(
              `document.querySelector("[aria-label=Headline]").dispatchEvent(new Event("input"))`,
              true,
            ),
        id,
      );
    }
    return inFront;
  }

  async closeTab(): Promise<boolean> {
    const { app, chance } = this.world;
    const { unsaved } = this.seen;
    if (this.designs.length === 0) return false;
    const design = chance.pick(unsaved.length > 0 ? unsaved : this.designs);
    const window = this.windowOf(design);
    this.burst.closed.add(design);
    if (window.inFront === design) await app.call("press", window.id, "CommandOrControl+W");
    else await this.barOf(window).close(design);
    return true;
  }

  async moveTab(): Promise<boolean> {
    if (this.designs.length === 0) return false;
    const design = this.world.chance.pick(this.designs);
    const window = this.windowOf(design);
    const label = window === this.main ? "Move Tab to New Window" : "Move Tab to Main Window";
    await this.barOf(window).chooseFromContextMenu(design, label);
    return true;
  }

  async reopen(): Promise<boolean> {
    // Whether a tab that is closing came back could not be told from whether it has gone yet.
    if (this.burst.closed.size > 0) return false;
    this.burst.hasReopened = true;
    this.burst.wantedInFront = undefined;
    await this.world.app.press("CommandOrControl+Shift+T");
    return true;
  }

  async discard(): Promise<boolean> {
    if (this.designs.length <= this.seen.windows.length) return false;
    // A restart sets the clock back, but not the times at which tabs were left.
    await this.letTimePass(this.world.clockAheadMs + (DISCARD_AFTER_MINUTES + 1) * 60_000);
    return true;
  }

  // Users and teams

  switchTeam(): Promise<boolean> {
    const A = this.otherTeamId;
    return this.changeAccount(
      this.world.chance.pick<PageAction>([
        { method: "SessionService.switchTeam", request: { A } },
        { logIn: { brand: A }, method: "SessionService.completeSwitchTeam", request: { A } },
      ]),
    );
  }

  /** Either the address cannot be loaded, or it answers without the cookie. */
  failSwitch(): Promise<boolean> {
    const { chance, service } = this.world;
    const isUnreachable = chance.fraction() < 0.5;
    this.undo.push(
      service.route("GET /login/switch", ({ url }) => (isUnreachable ? redirect(url.href) : failure(503))),
    );
    return this.changeAccount({ method: "SessionService.switchTeam", request: { A: this.otherTeamId } });
  }

  /** Loads the address at which the home tab failed again, or leaves it. */
  async mendHome(): Promise<boolean> {
    const { app, chance } = this.world;
    this.burst.accountSteps++;
    await this.barOf(this.main).focus(HOME);
    if (chance.fraction() < 0.7) await app.call("press", this.main.id, "CommandOrControl+R");
    else await this.open("openUrl", "pelko://url/projects");
    return true;
  }

  switchUser(): Promise<boolean> {
    const { id } = this.account.user === USERS.mira ? USERS.theo : USERS.mira;
    const method = "SessionService.completeSwitchUserAndNavigateToHome";
    return this.changeAccount({ logIn: { user: id }, method, request: { A: id, B: "/" } });
  }

  async signOut(): Promise<boolean> {
    this.burst.hasSignedOut = true;
    return this.changeAccount({ method: "SessionService.signOut", request: {} });
  }

  async signIn(): Promise<boolean> {
    const { wantedInFront } = this.burst;
    const logIn = { user: this.world.chance.pick(Object.values(USERS)).id };
    await this.changeAccount({
      logIn,
      method: "AuthSuccessService.notifyAuthSuccess",
      request: { A: "LOGIN" },
    });
    this.burst.wantedInFront = wantedInFront;
    return true;
  }

  /** A page announces a sign-in although nothing has changed. */
  announce(): Promise<boolean> {
    return this.actInPage({ method: "AuthSuccessService.notifyAuthSuccess", request: { A: "LOGIN" } });
  }

  // Ends

  async closeMainWindow(): Promise<boolean> {
    const { app } = this.world;
    this.noteEnd();
    await app.call("actOnWindow", this.main.id, "close");
    if (app.platform === "win32") await app.process.ended.then(() => this.start());
    else await app.waitFor(({ windows }) => windows.every(({ id }) => id !== this.main.id));
    return true;
  }

  async restart(): Promise<boolean> {
    this.noteEnd();
    await this.world.app.quit();
    await this.start();
    return true;
  }

  /** Comes at the end of a burst that began with `outliveFirstMinute`. */
  async kill(): Promise<boolean> {
    this.noteEnd();
    await this.world.app.kill();
    await this.start(signedInCookies(this.account));
    return true;
  }

  outliveFirstMinute(): Promise<void> {
    return this.letTimePass(60_000);
  }

  async letTimePass(ms: number): Promise<void> {
    this.world.clockAheadMs += ms;
    await this.world.app.advanceClock(ms);
  }

  private get designs(): string[] {
    return this.seen.windows.flatMap(({ designs }) => designs);
  }

  private get main(): SeenWindow {
    return checkExists(this.seen.windows[0]);
  }

  private get account(): Account {
    const [userId, teamId] = this.seen.account?.split("/") ?? [USERS.mira.id];
    return checkExists(findAccount(userId, teamId));
  }

  private get otherTeamId(): string {
    const { team, user } = this.account;
    return checkExists(user.teams.find((other) => other !== team)).id;
  }

  private windowOf(design: string): SeenWindow {
    return checkExists(this.seen.windows.find(({ designs }) => designs.includes(design)));
  }

  private barOf({ id, barId }: SeenWindow): TabBarClient {
    return new TabBarClient(this.world.app, id, barId);
  }

  /** Documents are gathered for a moment, and closings and switches take their time, so those race with it. */
  private want(title: string): void {
    const { accountSteps, closed, documents, linked } = this.burst;
    const isCertain =
      accountSteps === 0 && closed.size === 0 && (documents.length === 0 || linked.size === 0);
    this.burst.wantedInFront = isCertain ? title : undefined;
  }

  /** On Windows, only what a second launch passes on: starting one takes so long that nothing would race. */
  private async open(kind: "openUrl" | "openFile", target: string): Promise<void> {
    const { app } = this.world;
    if (app.platform === "darwin") await app.open(kind, target);
    else
      await app.evaluate(
        (electron, target) => electron.app.emit("second-instance", {}, ["pelko", "--", target], "."),
        target,
      );
  }

  private noteEnd(): void {
    this.burst.hasEnded = true;
    this.burst.wantedInFront = undefined;
    this.burst.documents.length = 0;
  }

  private start(cookies: ReturnType<typeof signedInCookies> = []): Promise<void> {
    const { app, service } = this.world;
    // A team switch empties the flags until the service has answered, and only a start reads when to discard.
    return app.start({ cookies, files: { "flags.json": service.storedFlags() } });
  }

  private changeAccount(action: PageAction): Promise<boolean> {
    this.burst.accountSteps++;
    return this.actInPage(action);
  }

  /** In any page that the user could click in. */
  private async actInPage(action: PageAction): Promise<boolean> {
    const { app, chance } = this.world;
    const pages = tabPagesIn(await app.state()).filter(({ isLoading }) => !isLoading);
    const isUnused = ({ url }: { url: string }) => !this.burst.closed.has(designAt(url) ?? "");
    const page = pages.filter(isUnused).at(chance.pick([0, -1]));
    this.burst.wantedInFront = undefined;
    if (!page) return false;
    const hasBegun = await app.evaluateInPage(
      page.id,
      ({ logIn, method, request }) => {
        const host = globalThis.pelkoHost;
        if (!host || globalThis.isActing) return false;
        globalThis.isActing = true;
        const loggedIn =
          logIn && fetch(`/login/switch?${new URLSearchParams({ ...logIn, redirect: "/_online" })}`);
        void Promise.resolve(loggedIn)
          .then(() => host.call(method, request))
          .finally(() => {
            globalThis.isActing = false;
          });
        return true;
      },
      action,
    );
    return hasBegun === true;
  }
}
