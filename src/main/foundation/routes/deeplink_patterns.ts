import { notNull } from "#base/guards.ts";
import type { DeeplinkPattern, DeeplinkSettings } from "#schemas/api/desktop/desktop_configuration.ts";

const EDITOR_PATHS = [
  "/design",
  "/design/*",
  ...["edit", "remix", "view", "watch"].flatMap((mode) => [`/design/*/${mode}`, `/design/*/*/${mode}`]),
];

const HOME_PATHS = [
  "/",
  "/verifyEmail",
  "/account/**",
  "/assistant/**",
  "/brand/**",
  "/discover/**",
  "/folder/**",
  "/help/**",
  "/icons/**",
  "/login/switch",
  "/menu/**",
  "/planner/**",
  "/photos/**",
  "/projects/**",
  "/screens/**",
  "/search/**",
  "/settings/**",
  "/teams/**",
  "/templates/**",
  "/p/templates/**",
  "/rewards/**",
];

const DEFAULT_SETTINGS: DeeplinkSettings = {
  patterns: [
    ...EDITOR_PATHS.map((path) => ({ destination: "EDITOR", path })),
    ...HOME_PATHS.map((path) => ({ destination: "HOME", path })),
  ],
  localizedPathSegments: [],
};

/**
 * Tells where a path of the web application belongs. In a pattern, "*" is any one segment, a final "**" is
 * any rest, and "{name}" is that segment in each of the languages that the settings list.
 */
export class DeeplinkPatterns {
  private readonly patterns: readonly { destination: string; segments: readonly string[] }[];

  /** Without patterns, the settings are those of a server that has none to send. */
  constructor(settings: DeeplinkSettings = DEFAULT_SETTINGS) {
    const { patterns, localizedPathSegments } = settings.patterns.length > 0 ? settings : DEFAULT_SETTINGS;
    this.patterns = patterns
      .filter(({ path }) => path === "" || path.startsWith("/"))
      .flatMap(({ destination, path }: DeeplinkPattern) => {
        const segments = toSegments(path);
        const localized = segments.some(isPlaceholder)
          ? localizedPathSegments.map(({ map }) => localize(segments, map)).filter(notNull)
          : [];
        return [...localized, segments].map((variant) => ({ destination, segments: variant }));
      });
  }

  /** The destination of the first pattern that matches. */
  getDestination(path: string): string | undefined {
    const segments = toSegments(path);
    return this.patterns.find((pattern) => matches(pattern.segments, segments))?.destination;
  }
}

function toSegments(path: string): string[] {
  return path.replace(/\/$/, "").split("/");
}

function isPlaceholder(segment: string): boolean {
  return segment.startsWith("{") && segment.endsWith("}");
}

/** Nothing when the language lacks a word. */
function localize(segments: readonly string[], words: ReadonlyMap<string, string>): string[] | undefined {
  const localized = segments.map((segment) =>
    isPlaceholder(segment) ? words.get(segment.slice(1, -1)) : segment,
  );
  return localized.every(notNull) ? toSegments(localized.join("/")) : undefined;
}

function matches(pattern: readonly string[], path: readonly string[]): boolean {
  const isOpenEnded = pattern.at(-1) === "**";
  const fixed = isOpenEnded ? pattern.slice(0, -1) : pattern;
  return (
    (isOpenEnded ? path.length >= fixed.length : path.length === fixed.length) &&
    fixed.every((segment, index) => (segment === "*" ? path[index] !== "" : segment === path[index]))
  );
}
