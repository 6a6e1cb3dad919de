import type { ComponentType } from "react";
import { checkExists } from "#base/preconditions.ts";
import type { BasicAuthServiceClient } from "../services/offline_page_services.ts";
import { CenteredPage } from "../skeleton/centered_page.tsx";
import { BasicAuthForm } from "./basic_auth_form.tsx";

/** The host closes the window once it has the credentials, so nothing follows the sending. */
export function createBasicAuthPage(client: BasicAuthServiceClient): ComponentType {
  const domainName = checkExists(
    new URLSearchParams(location.search).get("domainName"),
    "Unable to get the domainName for login",
  );
  return () => (
    <CenteredPage>
      <BasicAuthForm
        domainName={domainName}
        onSubmit={(credentials) => void client.sendBasicAuthCreds(credentials)}
      />
    </CenteredPage>
  );
}
