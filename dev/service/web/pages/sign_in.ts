import { USERS } from "../../data/accounts.ts";
import { signIn, singleSignOn } from "../actions.ts";
import type { Host } from "../bridge/host.ts";
import type { Design } from "../design.ts";
import { type Child, h } from "../dom.ts";
import { artboard, avatar, brand, button, icon, toast, twoLines } from "../views/parts.ts";

function welcome(showcase: Design[], ...content: Child[]): HTMLElement {
  const pictures = showcase.map((design) =>
    h("div", { style: `aspect-ratio: ${design.width / design.height}` }, artboard(design)),
  );
  return h(
    "div.welcome",
    {},
    h("main", {}, brand(), ...content),
    h(
      "div.showcase",
      { ariaHidden: "true" },
      h("div", {}, ...pictures, ...pictures.map((picture) => picture.cloneNode(true))),
    ),
  );
}

export function signInPage(host: Host, showcase: Design[]): HTMLElement {
  async function signInWithBrowser(): Promise<void> {
    toast("Continue in your browser.");
    const userId = await singleSignOn(host);
    if (userId) await signIn(host, userId);
    else toast("Nobody was signed in.");
  }

  return welcome(
    showcase,
    h("h1", {}, "Make something worth sharing"),
    h("p", {}, "Sign in to pick up where you left off."),
    ...Object.values(USERS).map((user) =>
      h(
        "button.account.card",
        { onclick: () => signIn(host, user.id) },
        avatar(user),
        twoLines(`Continue as ${user.name}`, user.email),
        icon("arrow-right"),
      ),
    ),
    host.offers("SsoService.login") && button("Use single sign-on", signInWithBrowser, icon("key-round")),
  );
}

/** The home page of in-store demonstration machines. */
export async function demoPage(host: Host, showcase: Design[]): Promise<HTMLElement> {
  await host.callIfOffered("DemoService.notifyDemoStarted");
  const start = h("a.button.primary", { href: `/login/switch?user=${USERS.mira.id}` }, "Start designing");
  return welcome(showcase, h("h1", {}, "Try Pelko"), h("p", {}, "No account needed."), start);
}
