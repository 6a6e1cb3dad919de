import { type Child, h } from "../../service/web/dom.ts";
import type { NotificationState } from "../../shell/control/state.ts";
import type { Act, BrowserPage } from "../protocol.ts";
import { KeyedList } from "./keyed_list.ts";

const MESSAGE_LIFETIME_MS = 8000;

/** The column at the desktop's edge: notifications, and what would have happened in other programs. */
export class Cards {
  readonly element = h("aside.cards", { ariaLive: "polite" });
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
      return { element: this.add([open], () => act("answerNotification", id, "close")) };
    });
  }

  updateNotifications(notifications: readonly NotificationState[]): void {
    this.notifications.update(notifications.filter(({ open }) => open));
  }

  showBrowserPage({ url, links }: BrowserPage): void {
    const buttons = links.map((link) => {
      const onclick = () => {
        this.act("open", link.url);
        card.remove();
      };
      return h("button.button", { onclick }, link.label);
    });
    const card = this.add([h("strong", {}, "Opened in the system browser"), h("p", {}, url), ...buttons]);
  }

  showMessage(text: string): void {
    const card = this.add([h("p", {}, text)]);
    setTimeout(() => card.remove(), MESSAGE_LIFETIME_MS);
  }

  private add(content: Child[], dismiss?: () => void): HTMLElement {
    const card: HTMLElement = h(
      "article.card",
      {},
      h("div", {}, ...content),
      h("button.dismiss", { ariaLabel: "Dismiss", onclick: dismiss ?? (() => card.remove()) }, "×"),
    );
    this.element.append(card);
    return card;
  }
}
