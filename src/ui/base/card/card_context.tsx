import { createContext, type ReactNode, use, useEffect, useMemo, useState } from "react";
import { useObserved } from "../hooks/use_observed.ts";
import { useShallowStable } from "../hooks/use_shallow_stable.ts";
import type { FrameRadius } from "../media/thumbnail/frame_styles.ts";
import { type CardInteraction, CardInteractionStore } from "./card_interaction_store.ts";

/** The element that carries a feature of a card. */
export type CardBoundary = "thumbnail" | "card";

/** The settings of a card that its parts follow. */
export interface CardConfiguration {
  selected?: boolean;
  /** "primary" draws a ring around what is selected, and makes the card a toggle button. */
  selectionStyle?: "none" | "primary";
  selectionBoundary?: CardBoundary;
  hoverEffect?: "none" | "scaleThumbnail" | "bgColorTransition";
  hoverBoundary?: CardBoundary;
  borderRadius?: FrameRadius;
}

/** Outside a card, a part is neither selected nor hovered. */
const CardContext = createContext<{ configuration: CardConfiguration; interaction: CardInteractionStore }>({
  configuration: {},
  interaction: new CardInteractionStore(),
});

export function CardProvider({
  configuration: given,
  children,
}: {
  configuration: CardConfiguration;
  children: ReactNode;
}) {
  const [interaction] = useState(() => new CardInteractionStore());
  const configuration = useShallowStable(given);
  const value = useMemo(() => ({ configuration, interaction }), [configuration, interaction]);
  return <CardContext value={value}>{children}</CardContext>;
}

export function useCardConfiguration(): CardConfiguration {
  return use(CardContext).configuration;
}

/** A part's own radius, or else its card's. */
export function useCardBorderRadius(ownRadius?: FrameRadius): FrameRadius {
  const { borderRadius } = useCardConfiguration();
  return ownRadius ?? borderRadius ?? "element";
}

export function useCardInteractionStore(): CardInteractionStore {
  return use(CardContext).interaction;
}

function useTracked(name: keyof CardInteraction, track = true): boolean {
  const interaction = useCardInteractionStore();
  useEffect(() => {
    if (track) interaction.track(name);
  }, [interaction, name, track]);
  return useObserved(interaction, name);
}

export function useCardHovered({ track }: { track?: boolean } = {}): boolean {
  return useTracked("hovered", track);
}

export function useCardFocused(): boolean {
  return useTracked("focused");
}

export function useCardPressed(): boolean {
  return useTracked("pressed");
}

/** Lets the content of a card follow what the user does to it. */
export function CardInteractionState({
  children,
}: {
  children: (interaction: CardInteraction) => ReactNode;
}) {
  return children({ hovered: useCardHovered(), focused: useCardFocused(), pressed: useCardPressed() });
}
