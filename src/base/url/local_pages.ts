/** What the address of every local page and script holds. All that stands before it is the installation's path. */
export const LOCAL_PAGES_FRAGMENT = "/dist/renderer/";
