/*
 * Picks out the experience brand for a fixed list of event names, so that it is attached to those
 * events alone.
 */
import type { ClientEventContext } from "../contexts.ts";

/**
 * Names are matched exactly, so a variant needs an entry of its own, as the "_v2" of the funnel
 * step has.
 */
const experienceBrandEvents: ReadonlySet<string> = new Set([
  "design_create",
  "design_first_edited",
  "design_open",
  "design_opened",
  "design_publish",
  "editor_template_applied",
  "mobile_design_create_enriched",
  "new_event_partnership_artwork_created",
  "partnership_artwork_created",
  "post_publish_dialog_clicked",
  "print_partner_page_content_selected",
  "print_partner_page_loaded",
  "publish_button_clicked",
  "publish_completed",
  "publish_endpoint_clicked",
  "publish_print_confirm_bleed_continue_clicked",
  "publish_print_confirm_order_details_continue_clicked",
  "publish_print_funnel_step_selected",
  "publish_print_funnel_step_selected_v2",
  "publish_print_margin_check_continue_clicked",
  "publish_print_panel_shown",
  "publish_print_proof_pdf_download",
  "publish_print_proof_review_continue_clicked",
  "publish_print_resolution_check_continue_clicked",
  "publish_print_shipping_details_continue_clicked",
  "signup_completed",
]);

/** The context's experience brand, for the events that carry it. */
export function getExperienceBrand(eventName: string, context: ClientEventContext): string | undefined {
  // With the brand "B1" in the context, "design_open" gives "B1" and "menu_opened" gives
  // undefined. A listed event also gives undefined when its context has no brand.
  return experienceBrandEvents.has(eventName) ? context.experienceBrand : undefined;
}
