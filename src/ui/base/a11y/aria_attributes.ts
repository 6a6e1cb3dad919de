import type { AriaAttributes, AriaRole } from "react";

export interface InteractionState {
  /** The element's own "on" state: a toggle that is on, or a trigger whose popup is open. */
  active?: boolean;
  /** Goes before `active` as the selected state. */
  selected?: boolean;
  /** Goes before `active` as the expanded state. */
  pressed?: boolean;
  /** The element opens a popup. */
  expandable?: boolean;
  disabled?: boolean;
}

export interface AriaProps extends InteractionState {
  role?: AriaRole;
  tabIndex?: number;
  ariaLabel?: string;
  ariaLabelledBy?: string;
  ariaDescribedBy?: string;
  ariaRoleDescription?: string;
  ariaHidden?: boolean;
  ariaKeyShortcuts?: string;
  ariaControls?: string;
  ariaOwns?: string;
  ariaActiveDescendant?: string;
  ariaInvalid?: boolean;
  ariaHasPopup?: AriaAttributes["aria-haspopup"];
  ariaCurrent?: AriaAttributes["aria-current"];
  ariaSelected?: boolean;
  ariaPosInSet?: number;
  ariaSetSize?: number;
}

export type ControlAttributes = AriaAttributes & Pick<AriaProps, "role" | "tabIndex">;

const checkedStateRoles = ["menuitemradio", "menuitemcheckbox", "radio", "switch", "checkbox"];
const setPositionRoles = ["menuitem", "menuitemradio", "menuitemcheckbox", "option", "tab", "radio"];

/** Tells assistive technology of a control's name and state, with only those attributes that its role allows. */
export function getAriaAttributes(props: AriaProps & { tagName?: string }): ControlAttributes {
  const { role = "" } = props;
  const attributes: ControlAttributes = {
    role: props.role,
    tabIndex: props.ariaHidden ? -1 : props.tabIndex,
    "aria-labelledby": props.ariaLabelledBy,
    "aria-label": props.ariaLabelledBy ? undefined : props.ariaLabel,
    "aria-roledescription": role ? props.ariaRoleDescription : undefined,
    "aria-hidden": props.ariaHidden || undefined,
    "aria-describedby": props.ariaDescribedBy,
    "aria-keyshortcuts": props.ariaKeyShortcuts,
    "aria-controls": props.ariaControls,
    "aria-owns": props.ariaOwns,
    "aria-activedescendant": role === "combobox" ? props.ariaActiveDescendant : undefined,
    "aria-invalid": ((role === "combobox" || role === "switch") && props.ariaInvalid) || undefined,
    "aria-disabled": props.disabled || undefined,
    "aria-current": props.ariaCurrent,
    ...getStateAttributes(props),
    ...(setPositionRoles.includes(role) && {
      "aria-posinset": props.ariaPosInSet,
      "aria-setsize": props.ariaSetSize,
    }),
  };
  // Without the empty ones, so that spreading these takes nothing away from what an element has already.
  return Object.fromEntries(Object.entries(attributes).filter(([, value]) => value !== undefined));
}

function getStateAttributes(props: AriaProps & { tagName?: string }): ControlAttributes {
  const { role, active, ariaHasPopup } = props;
  if (props.expandable) {
    return {
      role: role ?? (ariaHasPopup ? "button" : undefined),
      "aria-expanded": props.pressed ?? active ?? false,
      "aria-haspopup": ariaHasPopup,
    };
  }
  const selected = props.selected ?? active;
  if ((role ?? props.tagName) === "button") return props.ariaCurrent ? {} : { "aria-pressed": selected };
  if (role && checkedStateRoles.includes(role)) return { "aria-checked": selected ?? false };
  if (role === "tab" || role === "option")
    return { "aria-selected": Boolean(props.ariaSelected || selected) };
  return {};
}
