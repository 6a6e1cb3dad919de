/*
 * Shows form fields that differ in where their value lives, followed by number inputs. One text
 * field takes its value from React state, one from a field store, and one is left to its input
 * with a fixed error. A form store shared through context lets one button mark its fields as
 * touched. In each case the field builds the props and the control function spreads them into the
 * input.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { FieldStore } from "#ui/base/form/form_field/field_store.ts";
import { FormField } from "#ui/base/form/form_field/form_field.tsx";
import { FormContext, FormStore } from "#ui/base/form/form_field/form_store.ts";
import { NumberInput } from "#ui/base/form/number_input/number_input.tsx";
import { TextInput } from "#ui/base/form/text_input.tsx";
import { Example, useEventLog } from "../example.tsx";

const styles = stylex.create({
  fields: { display: "grid", gridTemplateColumns: "repeat(auto-fill, 240px)", alignItems: "start", gap: 16 },
});

/**
 * Only the empty string fails, so a single space counts as filled. It is paired with the message
 * to go with a failure.
 */
const isFilled = (text: string) => text !== "";

/**
 * The observer wrapper renders this component again when an observable it read while rendering
 * changes.
 */
const Fields = observer(function Fields() {
  // The initializer runs once per mount, so the store outlives renders. The context value is this
  // same object each time, which spares its consumers needless renders.
  const [form] = useState(() => ({ store: new FormStore() }));
  // Holds both the value and the rule, which is why the folder field passes a store where the name
  // field passes value and validate.
  const [folder] = useState(() => new FieldStore({ value: "", validate: [isFilled, "Choose a folder"] }));
  const [name, setName] = useState("");
  // Reads the store's fields at the time of the click, so it covers whichever are in the store by
  // then.
  const touchAll = () => {
    for (const field of form.store.fields.values()) field.markTouched();
  };
  return (
    <Example title="Fields" stacked>
      <FormContext value={form}>
        <div {...stylex.props(styles.fields)}>
          <FormField
            name="name"
            label="Name"
            labelMarker="required"
            description="Everyone in your team sees it"
            value={name}
            validate={[isFilled, "Enter a name"]}
            control={(props) => <TextInput {...props} onChange={setName} />}
          />
          <FormField
            name="folder"
            label="Folder"
            store={folder}
            control={(props) => <TextInput {...props} onChange={folder.setValue} />}
          />
          <FormField
            label="Link"
            labelMarker="optional"
            error="This link has expired"
            control={(props) => <TextInput {...props} defaultValue="pelko.example/d/42" />}
          />
        </div>
      </FormContext>
      <div>
        <Button onClick={touchAll}>Check all</Button>
      </div>
    </Example>
  );
});

/**
 * Copies starts at 1, is limited to 50 and logs on commit, while Offset reports each change to
 * state and steps by 0.1. Pages is read-only yet still asks for step buttons, to show the two
 * together.
 */
function Numbers() {
  const { log, output } = useEventLog();
  // May be undefined as well as a number. The value returns to the input through the field's
  // props, not directly.
  const [offset, setOffset] = useState<number | undefined>(0);
  const stepButtons = { showStepButtons: true, decrementLabel: "Fewer", incrementLabel: "More" };
  return (
    <Example title="Numbers" stacked>
      <div {...stylex.props(styles.fields)}>
        <FormField
          label="Copies"
          description="From 1 to 50"
          control={(props) => (
            <NumberInput
              {...props}
              {...stepButtons}
              defaultValue={1}
              min={1}
              max={50}
              maximumFractionDigits={0}
              onCommit={(copies) => log(String(copies))}
            />
          )}
        />
        <FormField
          label="Offset"
          value={offset}
          control={(props) => <NumberInput {...props} step={0.1} onChange={setOffset} />}
        />
        <FormField
          label="Pages"
          control={(props) => <NumberInput {...props} {...stepButtons} defaultValue={12} min={1} readOnly />}
        />
      </div>
      {output}
    </Example>
  );
}

export default function FormFields() {
  return (
    <>
      <Fields />
      <Numbers />
    </>
  );
}
