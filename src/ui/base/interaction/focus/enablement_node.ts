import { action, computed, observableRef } from "mobx";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";

/**
 * A focus lock's place in the tree of all locks, which decides the one that is active: an inner lock takes
 * over from the one around it, and among siblings the last to be registered wins.
 */
export class EnablementNode {
  private isEnabled = false;
  /** The window that the lock lives in. Locks of different windows do not compete. */
  private scope: object | undefined = undefined;
  private children: readonly EnablementNode[] = [];

  constructor(private readonly parent?: EnablementNode) {
    makeObservable<EnablementNode, "isEnabled" | "scope" | "children">(this, {
      isEnabled: observableRef,
      scope: observableRef,
      children: observableRef,
      isSuppressed: computed,
      setEnabled: action,
      register: action,
    });
  }

  get isSuppressed(): boolean {
    return !this.isTopmost || this.topmostChild(this.scope) !== undefined;
  }

  setEnabled(isEnabled: boolean): void {
    this.isEnabled = isEnabled;
  }

  register(scope: object): Disposer {
    const { parent } = this;
    this.scope = scope;
    if (parent) parent.children = [...parent.children, this];
    return action(() => {
      if (parent) parent.children = parent.children.filter((child) => child !== this);
    });
  }

  private get isTopmost(): boolean {
    const { parent } = this;
    return !parent || (parent.isTopmost && parent.topmostChild(this.scope) === this);
  }

  private topmostChild(scope: object | undefined): EnablementNode | undefined {
    return this.children.findLast(
      (child) => child.scope === scope && (child.isEnabled || child.topmostChild(scope) !== undefined),
    );
  }
}
