/*
 * Shows text inputs in their states, with a custom frame, with decorations and with different ways
 * to commit, then checkboxes. Most inputs hold their own text from a default value, while the two
 * search inputs are controlled from shared state. Handlers write to the log of their own example,
 * with wording that tells which control fired.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Checkbox } from "#ui/base/form/checkbox/checkbox.tsx";
import { CopyInputButton } from "#ui/base/form/decorations/copy_input_button.tsx";
import { CharacterCounter, WordCounter } from "#ui/base/form/decorations/counters.tsx";
import { InputSuffixText } from "#ui/base/form/decorations/input_suffix_text.tsx";
import { PasswordVisibilityButton } from "#ui/base/form/decorations/password_visibility_button.tsx";
import { Form } from "#ui/base/form/form.tsx";
import { SearchInput } from "#ui/base/form/search/search_input.tsx";
import { ClearableTextField, TextField } from "#ui/base/form/text_field.tsx";
import { TextInput } from "#ui/base/form/text_input.tsx";
import { Example, useEventLog } from "../example.tsx";

/**
 * The wider style is applied only in the active state, so an input grows from 260 to 320 pixels
 * while in use.
 */
const styles = stylex.create({
  field: { width: 260 },
  grown: { width: 320 },
  form: { display: "flex", gap: 12 },
});

/**
 * Decorations go in through the end prop and receive no value from here. The title "Spring" has 6
 * characters against a limit of 8, so it starts within bounds. The tags are two words against a
 * limit of 1, so that counter starts above it, and the doubled spaces show whether gaps are
 * miscounted as words.
 */
function Decorations() {
  const { log, output } = useEventLog();
  const [query, setQuery] = useState("Poster");
  // Both search inputs spread this object, so they show the same query: typing in one changes the
  // other, and clearing either empties both.
  const search = {
    value: query,
    onChange: setQuery,
    onClear: () => setQuery(""),
    quiet: false,
    styles: styles.field,
  };
  return (
    <Example title="Decorations">
      <ClearableTextField
        ariaLabel="Width"
        defaultValue="1080"
        clearButton="when-not-empty"
        end={<InputSuffixText>px</InputSuffixText>}
        styles={styles.field}
      />
      <TextInput
        ariaLabel="Password"
        type="password"
        defaultValue="open sesame"
        end={<PasswordVisibilityButton />}
        styles={styles.field}
      />
      <TextField
        ariaLabel="Link"
        readOnly
        value="pelko.example/d/42"
        icon={{ type: "link", align: "start" }}
        end={<CopyInputButton onCopy={() => log("copied")} />}
        styles={styles.field}
      />
      <TextInput
        ariaLabel="Title"
        defaultValue="Spring"
        end={<CharacterCounter max={8} />}
        styles={styles.field}
      />
      <TextInput
        ariaLabel="Tags"
        defaultValue="  bold   floral "
        end={<WordCounter max={1} />}
        styles={styles.field}
      />
      <SearchInput {...search} ariaLabel="Search" borderRadius="round" />
      <SearchInput {...search} ariaLabel="Search within" size="large" showBack />
      {output}
    </Example>
  );
}

/**
 * The first two inputs differ in behaviour only by blurOnEnter, and their log prefixes tell which
 * one committed. The button needs type "submit" to send the form, and the form's handler logs the
 * submission, so no click handler is needed on the button.
 */
function Committing() {
  const { log, output } = useEventLog();
  return (
    <Example title="Committing">
      <TextInput
        ariaLabel="Stays"
        placeholder="Stays on Enter"
        onCommit={(text) => log(`stays ${text}`)}
        styles={styles.field}
      />
      <TextInput
        ariaLabel="Leaves"
        placeholder="Leaves on Enter"
        blurOnEnter
        onCommit={(text) => log(`leaves ${text}`)}
        styles={styles.field}
      />
      <Form onSubmit={() => log("submit")} {...stylex.props(styles.form)}>
        <TextField
          ariaLabel="Email"
          placeholder="Email"
          type="email"
          icon={{ type: "email", align: "start" }}
          styles={styles.field}
        />
        <Button type="submit" variant="primary">
          Invite
        </Button>
      </Form>
      {output}
    </Example>
  );
}

/**
 * The "All pages" box is given a constant checked value and its handler only logs, so a click
 * leaves an entry while the prop stays indeterminate. The log puts the value first, as in "all
 * true" when true is reported. The last box has no visible label and is named by its ariaLabel.
 */
function Checkboxes() {
  const { log, output } = useEventLog();
  return (
    <Example title="Checkboxes">
      <Checkbox label="Flatten" />
      <Checkbox label="Crop marks" description="For professional printing" defaultChecked />
      <Checkbox
        label="All pages"
        value="all"
        checked="indeterminate"
        onChange={(value, checked) => log(`${value} ${checked}`)}
      />
      <Checkbox label="Disabled" disabled />
      <Checkbox label="Locked" disabled checked />
      <Checkbox label="Medium" size="medium" defaultChecked />
      <Checkbox ariaLabel="Inherited colour" tone="inherit" defaultChecked />
      {output}
    </Example>
  );
}

/**
 * In the example drawn by the caller, both render functions must spread the attributes they
 * receive, or the frame and input lose what the component set on them. They add their own
 * attributes after the spread, so these win over any of the same name. The input's list attribute
 * has to equal the datalist's id, or the browser offers no suggestions.
 */
export default function Inputs() {
  return (
    <>
      <Example title="States">
        <TextInput ariaLabel="Empty" placeholder="Name your design" styles={styles.field} />
        <TextInput ariaLabel="In error" defaultValue="Untitled?" error styles={styles.field} />
        <ClearableTextField
          ariaLabel="Disabled"
          defaultValue="Team folder"
          clearButton="when-not-empty"
          disabled
          styles={styles.field}
        />
        <TextInput ariaLabel="Quiet" defaultValue="Quiet" quiet styles={styles.field} />
        <TextInput ariaLabel="Large" defaultValue="Large" size="large" styles={styles.field} />
      </Example>
      <Example title="Drawn by the caller">
        <TextInput
          ariaLabel="Page size"
          placeholder="Grows while in use"
          styles={styles.field}
          stateStyles={{ active: styles.grown }}
          renderFrame={(attributes, { state }) => (
            <div {...attributes} data-testid="frame" data-state={state} />
          )}
          renderInput={(attributes) => <input {...attributes} list="page-sizes" />}
        />
        <datalist id="page-sizes">
          <option value="A4" />
        </datalist>
      </Example>
      <Decorations />
      <Committing />
      <Checkboxes />
    </>
  );
}
