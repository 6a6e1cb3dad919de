/*
 * Renders a native form with the browser's validation turned off, and passes each submit event to
 * the owner once its default action is cancelled.
 */
import type { ComponentProps, SubmitEvent } from "react";
import { type CommonProps, getCommonAttributes } from "../layout/box/common_props.ts";

export interface FormProps
  extends Omit<ComponentProps<"form">, "onSubmit" | "noValidate">,
    Pick<CommonProps, "testId" | "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy" | "ariaExpanded"> {
  onSubmit: (event: SubmitEvent<HTMLFormElement>) => void;
  ariaOwns?: string;
}

/** A form that leaves both validation and submission to its owner: it never navigates. */
export function Form({
  onSubmit,
  method = "post",
  testId,
  ariaLabel,
  ariaLabelledBy,
  ariaDescribedBy,
  ariaExpanded,
  ariaOwns,
  ...attributes
}: FormProps) {
  // `noValidate`, `method` and `onSubmit` come after the spread, so no attribute passed in can
  // replace them.
  return (
    <form
      {...getCommonAttributes({ testId, ariaLabel, ariaLabelledBy, ariaDescribedBy, ariaExpanded })}
      aria-owns={ariaOwns}
      {...attributes}
      noValidate
      method={method}
      onSubmit={(event) => {
        // Comes first, so that the page stays put even if the owner's handler throws.
        event.preventDefault();
        onSubmit(event);
      }}
    />
  );
}
