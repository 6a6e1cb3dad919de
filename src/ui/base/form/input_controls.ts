import { createContext, use } from "react";
import { checkExists } from "#base/preconditions.ts";

/** What a decoration can do to the `TextInput` that it stands in. */
export interface InputControls {
  focus(): void;
  setValue(text: string): void;
  /** Overrides the input's type, or with none gives it its own back. It ends a `setDisabled`, and vice versa. */
  setType(type: string | undefined): void;
  setDisabled(disabled: boolean): void;
}

export const InputControlsContext = createContext<InputControls | undefined>(undefined);

/** The input's text. It stands apart, so that typing renders only the decorations that show it. */
export const InputValueContext = createContext("");

export function useInputControls(): InputControls {
  return checkExists(use(InputControlsContext));
}
