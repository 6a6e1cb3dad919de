/*
 * Renders a page of examples for Select and Autocomplete, fed from fixed option lists declared at
 * the top. The first Select reports changes, opening and closing to an event log whose output is
 * drawn beside it. The days Select is controlled: picking an option goes through a toggle that
 * replaces the state array it is given as its value. Further examples swap in a custom trigger
 * button and a Popover with its own width or placement.
 */
import { useRef, useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Autocomplete } from "#ui/base/form/select/autocomplete.tsx";
import { Select } from "#ui/base/form/select/select.tsx";
import type { SelectTriggerProps } from "#ui/base/form/select/select_trigger.tsx";
import type { ElementHandle } from "#ui/base/hooks/handles.ts";
import { CameraIcon, CameraOffIcon } from "#ui/base/icons/recording_icons.ts";
import { Popover } from "#ui/base/overlay/popover/popover.tsx";
import { Example, useEventLog } from "../example.tsx";

/**
 * Splits on a comma followed by a space, so "px, in" becomes two options whose value and label are
 * the same string. A label that itself contains ", " would be cut in two.
 */
const optionsOf = (labels: string) => labels.split(", ").map((label) => ({ value: label, label }));

/**
 * The disabled option is written out because optionsOf sets nothing but value and label. It sits
 * third, between "in" and "mm", so enabled options lie on both sides of it.
 */
const UNITS = [...optionsOf("px, in"), { value: "pt", label: "pt", disabled: true }, ...optionsOf("mm, cm")];
const DAYS = optionsOf("Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday");
/**
 * Values are numbers from 1 to 60, one above the index: index 39 gives value 40 with label "40
 * pt", the option that the font size Select is given as its value.
 */
const SIZES = Array.from({ length: 60 }, (_, index) => ({ value: index + 1, label: `${index + 1} pt` }));
/**
 * Mixes a plain option with two groups at the top level. A group has its own options array in
 * place of a value.
 */
const FORMATS = [
  ...optionsOf("Custom"),
  {
    label: "Print",
    options: [
      { value: "Poster", label: "Poster", description: "42 × 59.4 cm" },
      ...optionsOf("Flyer, Résumé"),
    ],
  },
  { label: "Screen", options: optionsOf("Presentation, Story, Video") },
];
const CAMERAS = [
  { value: "built-in", label: "Built-in camera", icon: CameraIcon },
  { value: "none", label: "No camera", icon: CameraOffIcon },
];

/**
 * The trigger props are spread first, so the variant, icon and hiddenText set after them win over
 * props of the same name.
 */
function CameraButton(trigger: SelectTriggerProps<string>) {
  // Takes the first selected option. With an empty selection it is undefined, so the button falls
  // back to CameraIcon and has no hidden text.
  const [chosen] = trigger.selectedOptions;
  return (
    <Button {...trigger} variant="tertiary" icon={chosen?.icon ?? CameraIcon} hiddenText={chosen?.label} />
  );
}

export default function Selects() {
  const single = useEventLog();
  // Null until the Autocomplete fills it, hence the optional call in the button that moves focus
  // to the field.
  const city = useRef<ElementHandle>(null);
  const [days, setDays] = useState(["Monday", "Friday"]);
  // Builds a new array each time, so React sees a changed state. From Monday and Friday, toggling
  // Friday leaves Monday alone, while toggling Sunday appends it: the order is that of choosing,
  // not of the week.
  const toggleDay = (day: string) =>
    setDays(days.includes(day) ? days.filter((each) => each !== day) : [...days, day]);
  return (
    <>
      <Example title="Single choice">
        <Select
          ariaLabel="Units"
          options={UNITS}
          onChange={single.log}
          onOpen={() => single.log("open")}
          onClose={() => single.log("close")}
        />
        <Select ariaLabel="Font size" options={SIZES} value={40} />
        {single.output}
      </Example>
      <Example title="States">
        <Select ariaLabel="Large" size="large" options={CAMERAS} value="built-in" />
        <Select ariaLabel="Invalid" error options={UNITS} placeholder="Choose a unit" />
        <Select ariaLabel="Disabled" disabled options={UNITS} value="px" />
        <Select ariaLabel="Empty" options={[]} />
      </Example>
      <Example title="Groups and search">
        <Select
          ariaLabel="Format"
          options={FORMATS}
          search={{ placeholder: "Search formats", clearButton: "not-empty" }}
        />
      </Example>
      <Example title="Several choices" stacked>
        <Select
          title="Days"
          stretch
          options={DAYS}
          value={days}
          closeOnSelect={false}
          onSelectOption={({ value }) => toggleDay(value)}
        />
        <Select ariaLabel="Working day" stretch options={DAYS.slice(0, 6)} />
      </Example>
      <Example title="Own trigger and container">
        <Select
          ariaLabel="Available cameras"
          tooltipLabel="Camera"
          options={CAMERAS}
          triggerComponent={CameraButton}
          renderContainer={(container) => (
            <Popover {...container} placement="bottom-end" minWidth="trigger" />
          )}
        />
        <Select
          ariaLabel="As wide as its list"
          options={UNITS}
          renderContainer={(container) => <Popover {...container} width="trigger" />}
        />
      </Example>
      <Example title="Autocomplete" stacked>
        <Autocomplete
          ariaLabel="City"
          placeholder="Type a city"
          options={optionsOf("New Delhi, New York, Zürich")}
          triggerRef={city}
        />
        <Button onClick={() => city.current?.focus()}>Go to the field</Button>
      </Example>
    </>
  );
}
