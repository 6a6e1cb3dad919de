import { checkState } from "#base/preconditions.ts";
import type { HarnessBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { RecordingControlsService } from "#schemas/host_services/recording/recording_controls.ts";
import { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";
import { defineService } from "#services/host_rpc/service_definition.ts";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";
import { createFakeHostRpcServer } from "../fakes/fake_host_rpc.ts";
import { defineHarnessService } from "../fakes/harness_service.ts";
import type { PageContext } from "../page_context.ts";
import { HarnessRecordingControlsServiceServer } from "./harness_server.ts";
import { HarnessState } from "./harness_state.ts";
import { HarnessView } from "./harness_view.tsx";

/**
 * A page for developers that runs the studio in a plain browser, with a frame for each window. Serve it over
 * HTTP: a frame that is a file may not reach its parent.
 */
export function installHarnessPage(
  { base, content, errorService }: PageContext,
  bootstrap: HarnessBootstrap,
): void {
  checkState(base.mode === "FAKE", "Harness is only intended for FAKE mode");

  const state = new HarnessState(bootstrap.maxRecordingTimeInSeconds);
  const server = new HarnessRecordingControlsServiceServer(state);
  const registry = new RpcServiceRegistry({ errorService });
  registry.registerService(defineHarnessService((request) => server.saveRecording(request)));
  registry.registerService(defineService(RecordingControlsService, server).descriptor);
  createFakeHostRpcServer(registry);

  content.set(() => (
    <ThemeRoot>
      <HarnessView state={state} server={server} />
    </ThemeRoot>
  ));
}
