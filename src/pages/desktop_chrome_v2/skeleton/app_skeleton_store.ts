import { action, observableRef } from "mobx";
import type { ComponentType } from "react";
import { makeObservable } from "#base/observable/make_observable.ts";

export type TabStripSize = "smaller" | "bigger";

/** Keeps the title bar's content clear of the buttons that the system draws over it. */
export interface WindowControlsSpacer {
  readonly component: ComponentType;
  readonly position: "start" | "end";
}

type SkeletonFields = Omit<AppSkeletonStore, "update">;

/** The look of the title bar, and the slots that its features fill. */
export class AppSkeletonStore {
  modal: ComponentType | undefined;
  appMenuButton: ComponentType | undefined;
  windowControlsSpacer: WindowControlsSpacer | undefined;
  tabStrip: ComponentType<{ size: TabStripSize }> | undefined;
  updateButton: ComponentType | undefined;

  constructor(
    public isActive: boolean,
    public isHighColorContrast: boolean,
    public titleBarGradient?: string,
  ) {
    makeObservable<AppSkeletonStore>(this, {
      isActive: observableRef,
      isHighColorContrast: observableRef,
      titleBarGradient: observableRef,
      modal: observableRef,
      appMenuButton: observableRef,
      windowControlsSpacer: observableRef,
      tabStrip: observableRef,
      updateButton: observableRef,
      update: action,
    });
  }

  update(changes: Partial<SkeletonFields>): void {
    Object.assign(this, changes);
  }
}
