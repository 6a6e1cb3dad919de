/** The texts of one locale, by message id. */
export type MessageTable = Record<string, string>;

/** The record into which catalog scripts register. Whoever writes a member first creates it. */
export interface MessageRegistry {
  /** The locale that a page shows. */
  locale?: string;
  /** The tables, by locale. */
  strings?: Record<string, MessageTable>;
  /** Has the key `{chunk id}_{locale}` of each catalog that has run. */
  loaded?: Record<string, 1>;
  /** Catalog files that can be loaded on demand, by locale and chunk id. */
  assets?: Record<string, Record<string, { js?: string[] }>>;
}

/** What catalog scripts see as their global object. */
export interface BundlesContainer {
  cmsg?: MessageRegistry;
}

declare global {
  /** Created by a page's boot script. The main process keeps its registry in a private container. */
  var cmsg: MessageRegistry | undefined;
}
