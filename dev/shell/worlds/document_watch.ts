// What the browser knows of a document and the debugging protocol does not tell.
import { tell } from "./link.ts";

/**
 * The last title and icons told are kept here, so a change in the head that touches neither sends
 * nothing. Both start empty, so a page without a title tells none at first.
 */
function watchHead(): void {
  let title = "";
  let favicons = "";
  const report = () => {
    if (document.title !== title) {
      title = document.title;
      tell({ kind: "title", title });
    }
    const urls = [...document.querySelectorAll<HTMLLinkElement>("link[rel~=icon]")].map(({ href }) => href);
    // Web pages without an icon link get the conventional path at their origin; for other
    // protocols the list stays empty.
    if (urls.length === 0 && location.protocol.startsWith("http"))
      urls.push(`${location.origin}/favicon.ico`);
    if (urls.join() !== favicons) {
      favicons = urls.join();
      tell({ kind: "favicons", urls });
    }
  };
  report();
  if (!document.head) return;
  // A new title text is a change below the head, in a child or its characters, hence the subtree.
  new MutationObserver(report).observe(document.head, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ["href", "rel"],
  });
}

function reportContextMenu({ target, clientX, clientY }: MouseEvent): void {
  // The target can be the document itself, which has neither `matches` nor `closest`.
  const element = target instanceof Element ? target : document.documentElement;
  const isEditable = element.matches(":read-write");
  const selectionText = getSelection()?.toString() ?? "";
  const hasSelection = selectionText !== "";
  // Text selected in a plain paragraph can be copied, but cutting and deleting also need an
  // editable element.
  const editFlags = {
    canUndo: document.queryCommandEnabled("undo"),
    canRedo: document.queryCommandEnabled("redo"),
    canCut: isEditable && hasSelection,
    canCopy: hasSelection,
    canPaste: isEditable,
    canDelete: isEditable && hasSelection,
    canSelectAll: true,
    canEditRichly: element instanceof HTMLElement && element.isContentEditable,
  };
  // A click on a picture inside a link still finds the link around it.
  const linkURL = element.closest("a")?.href ?? "";
  tell({
    kind: "context-menu",
    request: { x: clientX, y: clientY, isEditable, selectionText, linkURL, editFlags },
  });
}

function onContextMenu(event: MouseEvent): void {
  // Added now, this listener comes after all of the page's own.
  const afterThePage = () => {
    // The page has dealt with the click itself, so the shell hears nothing.
    if (event.defaultPrevented) return;
    // Keeps the browser's own menu away.
    event.preventDefault();
    reportContextMenu(event);
  };
  addEventListener("contextmenu", afterThePage, { once: true });
}

export function watchDocument(): void {
  // Waits for the parsed document, so that the title and icon links are there to read.
  addEventListener("DOMContentLoaded", watchHead);
  // In the capture phase at the window, this runs before listeners on the elements below.
  addEventListener("contextmenu", onContextMenu, true);
  addEventListener("fullscreenchange", () =>
    tell({ kind: "full-screen", isOn: document.fullscreenElement !== null }),
  );
  // The shell reads these to learn whether the page has kept a keystroke from the menus, or begun a drag.
  addEventListener("keydown", (event) => Object.assign(globalThis, { lastKeyDown: event }), true);
  // A new press forgets the last drag, so a set `dragStart` belongs to the latest press.
  addEventListener("pointerdown", () => Object.assign(globalThis, { dragStart: undefined }), true);
  addEventListener("dragstart", (event) => Object.assign(globalThis, { dragStart: event }), true);
  if (location.protocol === "https:") {
    globalThis.cookieStore?.addEventListener("change", () => tell({ kind: "cookies-changed" }));
  }
}
