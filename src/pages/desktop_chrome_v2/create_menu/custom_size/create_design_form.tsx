/*
 * Renders the custom-size form, with its inputs, submit button and offers of other sizes. A
 * factory makes one store and one presenter and closes over them, so each mounting of the returned
 * component finds the size as it was left. Mounting asks for recent sizes, fills in an initial
 * size and starts the watch that brings suggestions; unmounting ends the watch and any wait for
 * the network. Submitting hands over the size and marks the recent ones as out of date.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type ComponentType, type SubmitEvent, useEffect, useEffectEvent, useId } from "react";
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import type { NavigationAction } from "#base/url/navigation_action.ts";
import type { DesignDimensions, DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import { Button } from "#ui/base/button/button.tsx";
import { Form } from "#ui/base/form/form.tsx";
import { useKeyboardShortcuts } from "#ui/base/interaction/key_combinations/use_keyboard_shortcuts.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import {
  type CustomDimensionsDeps,
  CustomDimensionsPresenter,
  type OfferListeners,
} from "./custom_dimensions_presenter.ts";
import { CustomDimensionsStore } from "./custom_dimensions_store.ts";
import { CustomSizeMessages as Messages } from "./messages.ts";
import { Hint } from "./size_fields.tsx";
import { SizeInputs, type SizeInputsOptions } from "./size_inputs.tsx";
import { type FormLayout, SizeOffers } from "./size_offers.tsx";

const styles = stylex.create({
  area: { paddingInline: space.u1, paddingBottom: space.u1 },
  form: { display: "grid", alignItems: "start", gap: space.u2, padding: space.u1 },
  // Where a dialog has the room, the button joins the row of inputs, below their labels.
  wideForm: { gridTemplateColumns: { default: null, "@media (min-width: 900px)": "1fr auto" } },
  wideSubmit: { marginTop: { default: null, "@media (min-width: 900px)": 24 } },
});

export interface CreateDesignFormProps extends SizeInputsOptions, OfferListeners {
  submitLabel: string;
  layout?: FormLayout;
  /** How many recent sizes or suggestions to show. */
  offerCount?: number;
  /** Used unless the form still holds a size. */
  initialSize?: { width: number; height: number };
  designAction(spec: DesignSpec): NavigationAction;
  /**
   * `source` tells a typed size from one picked in `SizeOffers`.
   */
  onSubmit(size: DesignDimensions, source: "create_new_design" | "suggested_custom_size"): void;
  onSuggestedDesignSpecChosen(spec: DesignSpec, correlationId: string, index: number): void;
  onEscape?(): void;
}

/** A form for a design of any size. It keeps its state from one showing to the next. */
export function createCustomDimensionsForm(deps: CustomDimensionsDeps): ComponentType<CreateDesignFormProps> {
  // Call the factory outside rendering: each call gives a new component type with an empty store,
  // so React would remount the form and lose the typed size. The flag is read once, for the whole
  // life of the store.
  const store = new CustomDimensionsStore({ convertsUnits: readFeatureFlag("e1b5965", false) });
  const presenter = new CustomDimensionsPresenter(store, deps);
  return (props) => (
    <CreateDesignForm {...props} presenter={presenter} offlineStatusStore={deps.offlineStatusStore} />
  );
}

const CreateDesignForm = observer(function CreateDesignForm({
  presenter,
  offlineStatusStore,
  layout = "create-design-flyout",
  ...props
}: CreateDesignFormProps & {
  presenter: CustomDimensionsPresenter;
  offlineStatusStore: OfflineStatusSource;
}) {
  const { store } = presenter;
  const { dimensions } = store;
  // An empty side breaks no rule, so 100 by nothing is `valid`; `dimensions` is what demands both
  // sides.
  const canSubmit = dimensions && store.valid && offlineStatusStore.status !== OfflineStatus.OFFLINE;
  const submitHintId = useId();
  const isWide = layout !== "create-design-flyout";
  const { ref } = useKeyboardShortcuts(props.onEscape ? [["Escape", props.onEscape]] : [], {
    allowInEditableTargets: true,
  });

  // The effect event lets an effect without dependencies read current props. The presenter keeps
  // the listeners it is given here, those of the mounting.
  const start = useEffectEvent(() => {
    const cancelRecentWait = presenter.loadRecentCustomDimensions(props);
    // This comes before the watch, which reacts only to later changes, so filling in an initial
    // size asks for no suggestions. A form with just one side filled has no `dimensions`, and both
    // its sides are overwritten.
    if (props.initialSize && !store.dimensions) store.setSize(props.initialSize);
    const stopWatching = presenter.watchSize(props);
    return () => {
      stopWatching();
      cancelRecentWait();
    };
  });
  useEffect(() => start(), []);

  function submit(event: SubmitEvent): void {
    // React passes a submit on to its ancestors in the component tree, so a form around this one
    // would receive it too.
    event.stopPropagation();
    // Also narrows `dimensions` to a defined size for the call below.
    if (!canSubmit) return;
    props.onSubmit(dimensions, "create_new_design");
    store.submitted = true;
  }

  // The correlation id is read at the moment of choice, so it belongs to the suggestions then in
  // the store.
  return (
    <div ref={ref} {...stylex.props(styles.area)}>
      <Form onSubmit={submit} {...stylex.props(styles.form, isWide && styles.wideForm)}>
        <SizeInputs store={store} autoFocus={props.autoFocus} onValidated={props.onValidated} />
        <Button
          variant="primary"
          type="submit"
          stretch
          disabled={!canSubmit}
          ariaDescribedBy={submitHintId}
          styles={isWide && styles.wideSubmit}
        >
          {props.submitLabel}
        </Button>
        <Hint id={submitHintId}>{Messages.submitHint()}</Hint>
      </Form>
      <SizeOffers
        store={store}
        layout={layout}
        count={props.offerCount}
        designAction={props.designAction}
        onSizeChosen={(size) => props.onSubmit(size, "suggested_custom_size")}
        onDesignSpecChosen={(spec, index) =>
          props.onSuggestedDesignSpecChosen(spec, store.suggestionsCorrelationId, index)
        }
      />
    </div>
  );
});
