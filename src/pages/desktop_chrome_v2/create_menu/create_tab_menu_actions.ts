/*
 * Turns choices in the menu into host navigation. A design spec yields an action for the caller to
 * carry out, while a custom size navigates at once and then asks the menu to close.
 */
import type { NavigationAction } from "#base/url/navigation_action.ts";
import type { DesignDimensions, DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { unitText } from "#services/links/link_params.ts";
import type { ChromeServices } from "../services/chrome_services.ts";

/** What a choice in the menu does. */
export class CreateTabMenuActions {
  constructor(
    private readonly hostNavigation: ChromeServices["hostNavigation"],
    readonly requestClose: () => void,
  ) {}

  readonly designAction = ({ doctype, category }: DesignSpec): NavigationAction =>
    this.hostNavigation.createDesignAction({ doctype, category });

  createWithCustomSize({ width, height, units }: DesignDimensions): void {
    // The promise is dropped, so the menu closes without waiting for the navigation.
    void this.hostNavigation.navigateToCreateDesign({ width, height, units: unitText(units) });
    this.requestClose();
  }
}
