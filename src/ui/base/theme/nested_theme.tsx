import { observer } from "mobx-react-lite";
import { type ReactNode, use, useMemo } from "react";
import { useShallowStable } from "../hooks/use_shallow_stable.ts";
import { type ThemeMapProps, toThemeMap } from "./appearance.ts";
import { AppearanceStore } from "./appearance_store.ts";
import { ThemeContext } from "./theme_context.ts";
import { type ThemeStyles, themeStylesOf } from "./theme_styles.ts";

interface ThemeConsumerProps {
  children: (theme: ThemeStyles) => ReactNode;
}

export const ThemeConsumer = observer(function ThemeConsumer({ children }: ThemeConsumerProps) {
  return children(themeStylesOf(use(ThemeContext)));
});

/** Draws a part of the page in other themes. Its outermost element must take the styles that it hands down. */
export function NestedTheme({ children, ...props }: ThemeMapProps & ThemeConsumerProps) {
  const parent = use(ThemeContext);
  const themes = useShallowStable(toThemeMap(props));
  const store = useMemo(() => new AppearanceStore(parent, themes), [parent, themes]);
  return (
    <ThemeContext value={store}>
      <ThemeConsumer>{children}</ThemeConsumer>
    </ThemeContext>
  );
}

/** A `NestedTheme` that is dark whatever the page's appearance, as tooltips are. */
export function DarkTheme({ children }: ThemeConsumerProps) {
  return (
    <NestedTheme classicLightTheme="dark" classicDarkTheme="dark" light="dark" dark="dark">
      {children}
    </NestedTheme>
  );
}
