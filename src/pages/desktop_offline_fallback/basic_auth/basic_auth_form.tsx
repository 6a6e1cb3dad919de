/*
 * Asks for a user name and a password for one domain and hands both to the caller in a single
 * object. The two inputs are controlled by local state, from which the form derives whether it may
 * be submitted. Sending, and whatever follows it, is up to the caller.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import type { SendBasicAuthCredsRequest } from "#schemas/host_services/auth/basic_auth.ts";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button } from "#ui/base/button/button.tsx";
import { Form } from "#ui/base/form/form.tsx";
import { TextInput, type TextInputProps } from "#ui/base/form/text_input.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";

const Messages = defineMessages({
  title: "Login to ‘{0}’:",
  username: "username:",
  password: "password:",
  submit: "Submit",
});

const styles = stylex.create({
  form: { display: "grid", gap: space.u2, width: "min(100%, 432px)" },
  field: { display: "grid", gap: space.u0_5 },
});

export function BasicAuthForm({
  domainName,
  onSubmit,
}: {
  domainName: string;
  onSubmit(credentials: SendBasicAuthCredsRequest): void;
}) {
  const [username, setUsername] = useState("");
  const [password, setPassword] = useState("");
  // Compares with the empty string and trims nothing, so a single space counts as filled in.
  const isComplete = username !== "" && password !== "";

  function submit(): void {
    // Checked here as well as on the button, so that a submission by any other route with an empty
    // field is dropped. The fields keep their values afterwards.
    if (isComplete) onSubmit({ username, password });
  }

  return (
    <Form onSubmit={submit} {...stylex.props(styles.form)}>
      <Text size="xlarge" weight="bold" alignment="center">
        {Messages.title(domainName)}
      </Text>
      <Field
        label={Messages.username()}
        type="text"
        autoFocus="always"
        disableSpellCheck
        value={username}
        onChange={setUsername}
      />
      <Field
        label={Messages.password()}
        type="password"
        autoComplete="current-password"
        value={password}
        onChange={setPassword}
      />
      <Button variant="primary" type="submit" stretch disabled={!isComplete}>
        {Messages.submit()}
      </Button>
    </Form>
  );
}

/**
 * The label wraps its input, which names it and lets a click on the text focus it, with no id
 * needed.
 */
function Field({ label, ...input }: TextInputProps & { label: string }) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the input is inside `TextInput`
    <label {...stylex.props(styles.field)}>
      <Text tagName="span" weight="bold">
        {label}
      </Text>
      <TextInput {...input} />
    </label>
  );
}
