/*
 * Shows the field for a design link and the button that opens it. Typing goes to the presenter,
 * and the store's answer comes back as either an error under the field or an enabled button. A
 * submit passes the link to the presenter and then tells the owner of the form.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { Button } from "#ui/base/button/button.tsx";
import { Form } from "#ui/base/form/form.tsx";
import { FormField } from "#ui/base/form/form_field/form_field.tsx";
import { TextInput } from "#ui/base/form/text_input.tsx";
import { Tooltip } from "#ui/base/overlay/tooltip/tooltip.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import type { LinkEntryPresenter } from "./link_entry_presenter.ts";
import { LinkEntryMessages as Messages } from "./messages.ts";

const styles = stylex.create({
  form: {
    display: "grid",
    gap: space.u1_5,
    minWidth: 320,
    padding: space.u2,
    borderTopWidth: 1,
    borderTopStyle: "solid",
    borderTopColor: color.borderUi,
  },
});

/** It never takes the focus by itself, which belongs to the search field above it. */
export const LinkEntryForm = observer(function LinkEntryForm({
  presenter,
  disabled,
  onSubmitted,
}: {
  presenter: LinkEntryPresenter;
  /** As it is in a demonstration. */
  disabled: boolean;
  onSubmitted(): void;
}) {
  const { url, normalizedUrl, errorMessage } = presenter.store;
  // An empty field has neither a valid link nor an error message, so the button is off without a
  // complaint.
  const canSubmit = !disabled && normalizedUrl !== undefined;

  function submit(): void {
    // The button's condition is checked again here because `presenter.submit` requires a valid
    // link, however the form came to be submitted.
    if (!canSubmit) return;
    presenter.submit();
    onSubmitted();
  }

  // The tooltip explains why the form is off, so its own `disabled` is the opposite of the form's.
  return (
    <Tooltip label={Messages.notInDemo()} placement="top" disabled={!disabled}>
      <Form onSubmit={submit} {...stylex.props(styles.form)}>
        <FormField
          label={Messages.label()}
          value={url}
          error={errorMessage}
          control={(control) => (
            <TextInput
              {...control}
              placeholder={Messages.placeholder()}
              disabled={disabled}
              disableSpellCheck
              onChange={presenter.setUrl}
            />
          )}
        />
        <Button variant="primary" type="submit" stretch disabled={!canSubmit}>
          {Messages.open()}
        </Button>
      </Form>
    </Tooltip>
  );
});
