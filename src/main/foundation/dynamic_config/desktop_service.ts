/*
 * Describes the one GET request that fetches the desktop configuration, and turns the description
 * into a factory that takes the HTTP client, so that tests can hand in a mock.
 */
import {
  GetDesktopConfigurationsRequest,
  GetDesktopConfigurationsResponse,
} from "#schemas/api/desktop/desktop_configuration.ts";
import { defineWebService } from "#services/http/web_service.ts";

export const createDesktopService = defineWebService(
  { base: "desktop", serviceName: "desktop" },
  {
    getDesktopConfigurations: {
      method: "GET",
      path: ["config"],
      request: GetDesktopConfigurationsRequest,
      response: GetDesktopConfigurationsResponse,
    },
  },
);
/**
 * Derived from the factory, so it follows the definition above.
 */
export type DesktopService = ReturnType<typeof createDesktopService>;
