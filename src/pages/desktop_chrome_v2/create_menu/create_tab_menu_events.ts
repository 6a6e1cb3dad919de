/*
 * Sends two events through `legacyTrack`: a bare one for an opening of the menu, and one that
 * carries the size of a design made from custom dimensions.
 */
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { UnitText } from "#services/links/link_params.ts";

/** Reports what users do with the create-tab menu. */
export class CreateTabMenuEvents {
  constructor(private readonly analyticsClient: Pick<AnalyticsClient, "legacyTrack">) {}

  trackCreateTabMenuOpened(): void {
    this.analyticsClient.legacyTrack("create_tab_menu_opened");
  }

  /**
   * The unit is a text such as "px", not a `DimensionUnit`.
   */
  trackCustomDimensionsDesignCreated(size: { height: number; width: number; units: UnitText }): void {
    this.analyticsClient.legacyTrack("create_tab_menu_document_created_by_custom_dimensions", size);
  }
}
