export interface CardLabelProps {
  ariaLabel?: string;
  ariaLabelledBy?: string;
  ariaDescribedBy?: string;
  /** Names what a press does, where that differs from the card's name. */
  actionAriaLabel?: string;
  actionAriaLabelledBy?: string;
}

export type AriaLabels = Pick<CardLabelProps, "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy">;

interface CardParts {
  /** The ids of the title and the description, for a card that has them. */
  titleId?: string;
  descriptionId?: string;
  /** A card with more controls than its press target is a group, which then carries the description. */
  grouped: boolean;
}

function nameOf(ariaLabelledBy: string | undefined, ariaLabel?: string): AriaLabels | undefined {
  if (ariaLabelledBy) return { ariaLabelledBy };
  return ariaLabel ? { ariaLabel } : undefined;
}

/** The accessible names of a card's outer element and of its press target. */
export function getCardLabels(props: CardLabelProps, { titleId, descriptionId, grouped }: CardParts) {
  const name = nameOf(props.ariaLabelledBy, props.ariaLabel) ?? nameOf(titleId);
  const actionName = nameOf(props.actionAriaLabelledBy, props.actionAriaLabel) ?? name;
  const description = { ariaDescribedBy: props.ariaDescribedBy ?? descriptionId };
  return grouped
    ? { group: { role: "group", ...name, ...description }, action: actionName }
    : { action: { ...actionName, ...description } };
}
