import type { HostFlagResponse, HostFlagsService } from "#schemas/host_services/app/host_flags.ts";
import type { Server } from "#schemas/host_services/declaration.ts";

/** A page takes a question that it is not offered for a no. */
export class HostFlagsServiceServer implements Server<typeof HostFlagsService> {
  getAppOauthLinkingFlowSupported(): HostFlagResponse {
    return { supported: true };
  }

  getPrintWithLocalPrinterSupportedV2(): HostFlagResponse {
    return { supported: true };
  }
}
