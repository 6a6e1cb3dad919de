/** Marks a link target that the host carries out, as against an ordinary address. */
export const NAVIGATION_ACTION = Symbol("NavigationAction");

export interface NavigationAction {
  readonly [NAVIGATION_ACTION]: true;
  readonly type: "callback";
  /** Where it leads, if that is known. */
  readonly url?: string;
  navigate(): Promise<unknown>;
}
