import { USERS } from "../../data/accounts.ts";
import { switchUser } from "../actions.ts";
import { post } from "../api.ts";
import type { Host } from "../bridge/host.ts";
import { type Child, h } from "../dom.ts";
import type { Visitor } from "../page_data.ts";
import { frame } from "../views/frame.ts";
import { avatar, button, twoLines } from "../views/parts.ts";

const THEMES = { B: "Same as system", C: "Light", D: "Dark" };
const LOCALES = { en: "English", de: "Deutsch", fr: "Français", ja: "日本語", ar: "العربية" };
const PERFORMANCE_CONSENT = 0b10;

const group = (title: string, ...rows: Child[]) =>
  rows.some(Boolean) && h("section", {}, h("h2", {}, title), h("div.card.rows", {}, ...rows));

function toggle(title: string, detail: string, checked: boolean, apply: (checked: boolean) => unknown) {
  const input = h("input.switch", {
    type: "checkbox",
    role: "switch",
    ariaLabel: title,
    checked,
    onchange: () => apply(input.checked),
  });
  return h("label", {}, twoLines(title, detail), input);
}

function picker(
  title: string,
  detail: string,
  options: object,
  current: string | null,
  apply: (value: string) => unknown,
) {
  const items = Object.entries(options).map(([value, text]) =>
    h("option", { value, selected: value === current }, text),
  );
  const select = h("select", { ariaLabel: title, onchange: () => apply(select.value) }, ...items);
  return h("label", {}, twoLines(title, detail), select);
}

export async function settingsPage(host: Host, visitor: Visitor): Promise<HTMLElement> {
  const discarding = await host.callIfOffered("AppSettingsService.getDiscardInactiveViews");
  const accounts = Object.values(USERS).map((user) =>
    h(
      "div",
      {},
      avatar(user),
      twoLines(user.name, user.email),
      user.id === visitor.user.id
        ? h("small", {}, "Signed in")
        : button(`Switch to ${user.name}`, () => switchUser(host, user.id)),
    ),
  );

  return frame(
    host,
    visitor,
    "Settings",
    h("h1", {}, "Settings"),
    group("Accounts", ...accounts),
    group(
      "Appearance",
      host.offers("ThemeService.setTheme") &&
        picker("Theme", "Applies to every window.", THEMES, localStorage.getItem("theme"), (theme) => {
          localStorage.setItem("theme", theme);
          return host.call("ThemeService.setTheme", { A: theme });
        }),
      host.offers("ThemeService.setHighColorContrast") &&
        toggle(
          "High contrast",
          "Stronger colours in the tab bar.",
          localStorage.getItem("contrast") === "true",
          (isOn) => {
            localStorage.setItem("contrast", String(isOn));
            return host.call("ThemeService.setHighColorContrast", { A: isOn });
          },
        ),
      picker("Language", "The application follows at its next start.", LOCALES, visitor.locale, (locale) =>
        location.assign(`/locale/${locale}?redirect=/settings`),
      ),
    ),
    group(
      "Memory and privacy",
      discarding &&
        toggle(
          "Put inactive tabs to sleep",
          "They load again when you return to them.",
          Boolean(discarding.A),
          (isOn) => host.call("AppSettingsService.setDiscardInactiveViews", { A: isOn }),
        ),
      toggle(
        "Share usage data",
        "Helps us see which features are used.",
        (visitor.consent & PERFORMANCE_CONSENT) !== 0,
        (isOn) => post("/privacypreference/trackingconsent/add", { A: true, B: isOn, C: isOn, D: isOn }),
      ),
    ),
  );
}
