import { HOME } from "#e2e/workspace.ts";

export interface ModelWindow {
  /** The titles, from left to right. */
  readonly tabs: string[];
  focused: string;
}

/** What one team's windows and closed tabs should be, by the rules that a user could tell. */
export class WorkspaceModel {
  readonly main: ModelWindow = { tabs: [HOME], focused: HOME };
  /** Oldest first. */
  windows = [this.main];
  private readonly closed: { title: string; window: ModelWindow; position: number }[] = [];

  get designs(): string[] {
    return this.windows.flatMap(({ tabs }) => tabs).filter((title) => title !== HOME);
  }

  get canReopen(): boolean {
    return this.closed.length > 0;
  }

  isInFront(title: string): boolean {
    return this.windows.some(({ focused }) => focused === title);
  }

  private windowOf(title: string): ModelWindow | undefined {
    return this.windows.find(({ tabs }) => tabs.includes(title));
  }

  /** A design that is open already comes forward where it is. */
  open(window: ModelWindow, title: string): void {
    const holder = this.windowOf(title);
    if (holder) holder.focused = title;
    else this.insert(window, title);
  }

  close(window: ModelWindow, title: string): void {
    this.closed.push({ title, window, position: window.tabs.indexOf(title) });
    this.remove(window, title);
  }

  reopen(): void {
    const last = this.closed.pop();
    if (last) this.insert(last.window, last.title, last.position);
  }

  reorder(window: ModelWindow, title: string, position: number): void {
    window.tabs.splice(window.tabs.indexOf(title), 1);
    this.insert(window, title, position);
  }

  /** From the main window into a new one, and from any other back into the main window. */
  switchWindow(window: ModelWindow, title: string): void {
    this.remove(window, title);
    this.insert(window === this.main ? { tabs: [], focused: title } : this.main, title);
  }

  private insert(window: ModelWindow, title: string, position = window.tabs.length): void {
    if (!this.windows.includes(window)) this.windows.push(window);
    window.tabs.splice(position, 0, title);
    window.focused = title;
    // What is open again is not offered for reopening.
    while (this.designs.some((design) => design === this.closed.at(-1)?.title)) this.closed.pop();
  }

  private remove(window: ModelWindow, title: string): void {
    const position = window.tabs.indexOf(title);
    window.tabs.splice(position, 1);
    const successor = window.tabs[position] ?? window.tabs.at(-1);
    if (!successor) this.windows = this.windows.filter((other) => other !== window);
    else if (window.focused === title) window.focused = successor;
  }
}
