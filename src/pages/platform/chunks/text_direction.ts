declare global {
  /** Set by a host that embeds the page in a document of another direction. */
  var __dir__: string | undefined;
}

export function getTextDirection(): "ltr" | "rtl" {
  const direction =
    globalThis.__dir__ ??
    (typeof document === "undefined" ? "ltr" : document.documentElement.getAttribute("dir"));
  if (direction === "ltr" || direction === "rtl") return direction;
  console.warn(
    "Could not determine the direction of text, please check that the dir attribute is set on the html tag",
  );
  return "ltr";
}

export function toRtlSheetName(ltrName: string): string {
  return ltrName.replace(/\.ltr\.css$/, ".rtl.css");
}
