/** What the gallery's address can say, as in `?section=buttons&theme=dark&dir=rtl`. */
export interface GalleryOptions {
  /** The name of a file in `sections`. Without it, all are shown. */
  section?: string;
  theme?: "light" | "dark" | "adaptive";
  dir?: "ltr" | "rtl";
  animations?: "on" | "off";
  contrast?: "high";
  /** Ids of feature flags to turn on, with commas between them. */
  flags?: string;
}

export function toGalleryQuery(options: GalleryOptions): string {
  return `?${new URLSearchParams(Object.entries(options).filter(([, value]) => value !== undefined))}`;
}

export function parseGalleryQuery(search: string): GalleryOptions {
  return Object.fromEntries(new URLSearchParams(search));
}
