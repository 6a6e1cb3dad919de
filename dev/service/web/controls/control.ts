import type { Wire } from "../bridge/connection.ts";
import type { Host, Method } from "../bridge/host.ts";
import type { Design } from "../design.ts";
import type { IconName } from "../icon_names.ts";
import type { Visitor } from "../page_data.ts";

/** A button that is enabled where `method` is offered. It sends `request` to it, unless it has a `run` of its own. */
export interface Control {
  readonly label: string;
  readonly method: Method;
  readonly request?: Wire;
  /** What it gives is shown under the buttons. */
  readonly run?: () => Promise<unknown>;
}

export interface ControlGroup {
  readonly title: string;
  readonly detail: string;
  readonly icon: IconName;
  readonly controls: readonly Control[];
}

export type Controls = (page: { host: Host; visitor: Visitor; sample: Design }) => ControlGroup[];
