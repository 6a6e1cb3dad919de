import type { Account } from "../data/accounts.ts";
import type { Design } from "./design.ts";

export interface Visitor extends Account {
  readonly locale: string;
  readonly consent: number;
}

/** What the server embeds in a document: which page to show, and what the page needs. */
export type PageData =
  | { page: "sign_in"; showcase: Design[] }
  | { page: "home"; visitor: Visitor; designs: Design[] }
  | { page: "settings" | "features"; visitor: Visitor; sample: Design }
  | { page: "editor"; visitor: Visitor; design: Design }
  | { page: "demo"; showcase: Design[] }
  | { page: "background" }
  | { page: "renderer" };
