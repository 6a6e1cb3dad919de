/*
 * Texts of the two network error panels; those with tags must be rendered as HTML messages.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

/**
 * In `loadErrorDetails` the anchor's id comes first, then its address.
 */
export const NetworkErrorMessages = defineMessages({
  offlineTitle: "You are currently offline",
  offlineDetails:
    "We’re having trouble connecting you to the internet.<br /> Please check your internet connection and try again.",
  loadErrorTitle: "This page couldn’t be loaded",
  loadErrorDetails:
    'We’ve encountered a problem on our end.<br /> If reloading the page does not solve the problem, please <a data-anchor-id="{0}" href="{1}">contact our support team</a>.',
  errorCode: "Error code: {0}",
  reload: "Reload",
});
