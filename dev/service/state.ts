import { type StoredDesign, sampleDesigns } from "./data/designs.ts";
import { DEFAULT_FLAGS, type Flags } from "./data/flags.ts";

/** What the service answers with. Tests may change any of it at any time. */
export interface ServiceState {
  flags: Flags;
  experiments: Record<string, string>;
  /** The sections of the desktop configuration, as wire JSON. */
  config: Record<string, unknown>;
  region: "GLOBAL" | "CHINA";
  /** The target of each short link by the link's last segment; a path is taken on the host that was asked. */
  shortlinks: Record<string, string>;
  /** How far the service's clock is ahead of the machine's. */
  clockSkewMs: number;
  /** The version of the application that the update feed offers. */
  latestVersion: string;
  /** The tokens handed out, by API service. Clearing them makes the next write answer 418. */
  readonly csrfTokens: Map<string, string>;
  readonly designs: Map<string, StoredDesign>;
}

export type ServiceOptions = Partial<Omit<ServiceState, "csrfTokens" | "designs">>;

/** Flags, configuration sections and short links are laid over the defaults. */
export function createState({ flags, config, shortlinks, ...rest }: ServiceOptions): ServiceState {
  return {
    flags: { ...DEFAULT_FLAGS, ...flags },
    experiments: {},
    config: {
      appUpdate: {
        hardMinimumVersion: "0.0.0",
        softMinimumVersion: "0.0.0",
        macAppStoreFrontUrl: "https://store.example/pelko",
      },
      ...config,
    },
    region: "GLOBAL",
    shortlinks: { launch: "/design/DSpringDeck/edit", outside: "https://elsewhere.example/", ...shortlinks },
    clockSkewMs: 0,
    latestVersion: "0.0.1",
    csrfTokens: new Map(),
    designs: sampleDesigns(),
    ...rest,
  };
}
