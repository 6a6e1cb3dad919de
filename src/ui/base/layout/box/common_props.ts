/*
 * Maps the camel-case properties that components share to the DOM attributes React expects. A
 * component spreads the result on its element, and attributes left `undefined` are not rendered.
 */
import type { AriaAttributes, AriaRole } from "react";

/** What every component of the kit accepts. */
export interface CommonProps {
  role?: AriaRole;
  id?: string;
  testId?: string;
  ariaLabel?: string;
  ariaLabelledBy?: string;
  ariaDescribedBy?: string;
  ariaExpanded?: boolean;
  ariaDisabled?: boolean;
  ariaModal?: boolean;
  ariaSelected?: boolean;
  ariaActiveDescendant?: string;
  ariaMultiSelectable?: boolean;
  ariaLive?: AriaAttributes["aria-live"];
  ariaHidden?: boolean;
}

/** The attributes to spread on a component's element. `defaultTestId` counts when the caller names none. */
export function getCommonAttributes(props: CommonProps, defaultTestId?: string) {
  // Three flags turn `false` into `undefined`, which drops the attribute. `aria-expanded` and
  // `aria-selected` keep `false`, since "can be expanded but is closed" differs from "cannot be
  // expanded".
  return {
    role: props.role,
    id: props.id,
    "data-testid": props.testId ?? defaultTestId,
    "aria-label": props.ariaLabel,
    "aria-labelledby": props.ariaLabelledBy,
    "aria-describedby": props.ariaDescribedBy,
    "aria-expanded": props.ariaExpanded,
    "aria-disabled": props.ariaDisabled || undefined,
    "aria-modal": props.ariaModal || undefined,
    "aria-selected": props.ariaSelected,
    "aria-activedescendant": props.ariaActiveDescendant,
    "aria-multiselectable": props.ariaMultiSelectable,
    "aria-live": props.ariaLive,
    "aria-hidden": props.ariaHidden || undefined,
  };
}
