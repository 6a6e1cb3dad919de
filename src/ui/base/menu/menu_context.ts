/*
 * Hands a menu's settings down to the rows and dividers inside it through React context, so that
 * they read role, direction and variant from there and not from props of their own.
 */
import { createContext, use } from "react";
import { checkExists } from "#base/preconditions.ts";
import type { SpacingToken } from "../styles/spacing.ts";

export type MenuRole = "menu" | "menubar" | "listbox" | "group" | "navigation";
export type MenuVariant = "regular" | "compact" | "regularRounded" | "compactRounded";

export interface MenuSettings {
  role?: MenuRole;
  direction?: "vertical" | "horizontal";
  variant: MenuVariant;
  spacing?: SpacingToken;
  /** Whether every row is set in. Once raised, it stays so. */
  indent: boolean;
  raiseIndent(): void;
}

/**
 * Undefined stands for the lack of a menu, which `useMenuSettings` passes to `checkExists` along
 * with the component's name.
 */
export const MenuContext = createContext<MenuSettings | undefined>(undefined);

export function useMenuSettings(componentName: string): MenuSettings {
  return checkExists(use(MenuContext), "{} should not be used outside of a Menu", componentName);
}

export function isRounded(variant: MenuVariant): boolean {
  return variant === "regularRounded" || variant === "compactRounded";
}
