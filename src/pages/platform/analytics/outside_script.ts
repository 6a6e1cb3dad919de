/** A library of an outside service, pinned to the version that was reviewed. */
export interface PinnedScript {
  readonly url: string;
  /** Its subresource-integrity digest. */
  readonly integrity: string;
}

type ScriptAttributes = Pick<HTMLScriptElement, "src"> &
  Partial<Pick<HTMLScriptElement, "crossOrigin" | "id" | "integrity">>;

/** Adds the script at once, and settles when it has run or failed to load. */
export function loadScript(parent: HTMLElement, attributes: ScriptAttributes): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = Object.assign(parent.ownerDocument.createElement("script"), {
      async: true,
      ...attributes,
    });
    script.addEventListener("load", () => resolve());
    script.addEventListener("error", () => reject(new Error(`Failed to load URL: ${attributes.src}`)));
    parent.append(script);
  });
}

export function isPinned({ url, integrity }: PinnedScript): boolean {
  return url !== "" && integrity !== "";
}

/** The script runs with the page's access to the host, so it runs only if it matches its digest. */
export function loadPinnedScript({ url, integrity }: PinnedScript): Promise<void> {
  return loadScript(document.head, { src: url, integrity, crossOrigin: "anonymous" });
}
