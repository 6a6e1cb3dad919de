/*
 * Shows passing events as cards in two places: notifications and messages in one, pages from the
 * system browser in the other. Notifications follow the application's state and report clicks
 * through `act`, whereas messages and browser pages are shown once and belong to the viewer alone.
 */
import { type Child, h } from "../../service/web/dom.ts";
import type { NotificationState } from "../../shell/control/state.ts";
import type { Act, BrowserPage } from "../protocol.ts";
import { KeyedList } from "./keyed_list.ts";

const MESSAGE_LIFETIME_MS = 8000;

/** Notifications, and what would have happened in other programs. */
export class Cards {
  /** The corner of the desktop. */
  readonly element = h("aside.cards", { ariaLive: "polite" });
  /** Lies beside the desktop, as its page stays until it is answered. */
  readonly browser = h("aside.browser", { ariaLive: "polite" });
  private readonly notifications: KeyedList<NotificationState, { element: HTMLElement }>;
  private readonly act: Act;

  constructor(act: Act) {
    this.act = act;
    this.notifications = new KeyedList(({ id, title, body }) => {
      const open = h(
        "button",
        { onclick: () => act("answerNotification", id, "click") },
        h("strong", {}, title),
        h("p", {}, body),
      );
      // The cross only tells the application. The card isn't removed here, as the notification's
      // state decides whether it is shown.
      const card = createCard([open], () => act("answerNotification", id, "close"));
      this.element.append(card);
      return { element: card };
    });
  }

  updateNotifications(notifications: readonly NotificationState[]): void {
    // Closed notifications remain in the state, so they are filtered out.
    this.notifications.update(notifications.filter(({ open }) => open));
  }

  showBrowserPage({ url, links }: BrowserPage): void {
    const buttons = links.map((link) => {
      // Runs only on a click, by which time `card` below has been assigned.
      const onclick = () => {
        this.act("open", link.url);
        card.remove();
      };
      return h("button.button", { onclick }, link.label);
    });
    const card = createCard([h("strong", {}, "Opened in the system browser"), h("p", {}, url), ...buttons]);
    // Replaces the page before it, so there is one at most.
    this.browser.replaceChildren(card);
  }

  showMessage(text: string): void {
    const card = createCard([h("p", {}, text)]);
    this.element.append(card);
    // Does nothing if the card has been dismissed by then.
    setTimeout(() => card.remove(), MESSAGE_LIFETIME_MS);
  }
}

/**
 * Without `dismiss`, the cross removes the card itself. With it, the callback decides what
 * happens.
 */
function createCard(content: Child[], dismiss?: () => void): HTMLElement {
  const card: HTMLElement = h(
    "article.card",
    {},
    h("div", {}, ...content),
    h("button.dismiss", { ariaLabel: "Dismiss", onclick: dismiss ?? (() => card.remove()) }, "×"),
  );
  return card;
}
