import type { Wire } from "../bridge/connection.ts";
import type { Host, Method } from "../bridge/host.ts";
import type { Design } from "../design.ts";
import type { IconName } from "../icon_names.ts";
import type { Visitor } from "../page_data.ts";

interface Call {
  readonly request?: Wire;
  /** The sentence that comes under the buttons, or what puts the answer into one. */
  readonly says: string | ((answer: Wire) => string);
}

interface Flow {
  /** Takes more than one call, and gives the sentence itself. */
  readonly run: () => Promise<string>;
}

/** A button that is enabled where `method` is offered, and calls it unless it has a flow of its own. */
export type Control = { readonly label: string; readonly method: Method } & (Call | Flow);

export interface ControlGroup {
  readonly title: string;
  readonly detail: string;
  readonly icon: IconName;
  readonly controls: readonly Control[];
}

export type Controls = (page: { host: Host; visitor: Visitor; sample: Design }) => ControlGroup[];
