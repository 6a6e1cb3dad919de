/*
 * Derives the addresses of the studio's frames from the address of the harness page.
 * IframeUrlBuilder splits the current path into a directory and a file name, puts the page's name
 * into the latter and carries over the interface overrides. The time limit travels as a further
 * query parameter, whose name is discovered by serializing sample bootstraps and searching the
 * result for a marker value.
 */
import { isObject } from "#base/guards.ts";
import { checkExists } from "#base/preconditions.ts";
import {
  DesktopRecordingBootstrap,
  MissionControlBootstrap,
  OverlayBootstrap,
} from "#schemas/bootstrap/desktop_recording_bootstrap.ts";

/** Builds the addresses of the files beside the harness's own: "index.rtl.html" has "index.overlay.rtl.html". */
class IframeUrlBuilder {
  private readonly directory: string;
  private readonly fileName: string;

  constructor(private readonly current: URL) {
    const segments = current.pathname.split("/");
    const last = segments.at(-1) ?? "";
    // "/studio/index.rtl.html" splits into "/studio" and "index.rtl.html". For "/studio/" the last
    // segment is empty and is dropped, while for "/studio" it is kept as a directory; both then
    // use "index.html".
    const isFile = /\.html/i.test(last);
    this.fileName = isFile ? last : "index.html";
    this.directory = (isFile || last === "" ? segments.slice(0, -1) : segments).join("/");
  }

  build(page: string, parameters: Record<string, string> = {}): string {
    // An absolute path resolved against the current address keeps its origin but not its query, so
    // the parameters start out empty. The file name needs an "index." for the page's name to go
    // in.
    const url = new URL(
      `${this.directory}/${this.fileName.replace("index.", `index.${page}.`)}`,
      this.current,
    );
    // Parameters follow the inherited ones and are written with set, so on an equal name the last
    // value wins.
    const inherited = [...this.current.searchParams].filter(([name]) => name.startsWith("bootstrap.ui."));
    for (const [name, value] of [...inherited, ...Object.entries(parameters)])
      url.searchParams.set(name, value);
    return url.href;
  }
}

/** The addresses of the three frames, two of which are told the time limit through a bootstrap override. */
export function createHarnessFrameUrls(current: URL, maxRecordingTimeInSeconds: number) {
  const builder = new IframeUrlBuilder(current);
  const limit = String(maxRecordingTimeInSeconds);
  const { missionControl, overlay } = findLimitParameters();
  return {
    missionControlUrl: builder.build("mission_control", { [missionControl]: limit }),
    overlayUrl: builder.build("overlay", { [overlay]: limit }),
    talkingHeadUrl: builder.build("talking_head"),
  };
}

const MARKER = 987_654_321;

/** Overrides go by the compact keys of the JSON form, which are found by looking where a marked value ends up. */
function findLimitParameters() {
  const marked = { maxRecordingTimeInSeconds: MARKER };
  const page = DesktopRecordingBootstrap.serialize({
    mode: "OVERLAY",
    recordingSessionId: "",
    bootstrap: marked,
  });
  // The bootstrap is the one object among the sample's values, the other two being strings, so
  // looking for an object finds its key.
  const pageKey = checkExists(
    findKey(page, isObject),
    "Expected to find the serialized key for DesktopRecordingBootstrap.bootstrap",
  );

  function parameterOf(formatName: string, json: object): string {
    const key = checkExists(
      findKey(json, (value) => value === MARKER),
      "Could not find serialized key for {}.maxRecordingTimeInSeconds",
      formatName,
    );
    // With the page key "Bj" and the limit key "A" this gives "bootstrap.page.Bj.A".
    return `bootstrap.page.${pageKey}.${key}`;
  }

  // The empty values only fill the other fields of the format; none of them can be mistaken for
  // the marker.
  const missionControl = {
    ...marked,
    initialScreenSources: [],
    recordingApiAuthToken: "",
    saveRecordingUrl: "",
  };
  return {
    missionControl: parameterOf("MissionControlBootstrap", MissionControlBootstrap.serialize(missionControl)),
    overlay: parameterOf("OverlayBootstrap", OverlayBootstrap.serialize(marked)),
  };
}

/**
 * Looks at the top level only and returns the first match, or undefined, which the callers turn
 * into an error through checkExists.
 */
function findKey(json: object, holdsIt: (value: unknown) => boolean): string | undefined {
  return Object.entries(json).find(([, value]) => holdsIt(value))?.[0];
}
