import type { Display, NativeImage, SourcesOptions } from "electron";

export interface ScreenCaptureSource {
  readonly source: "screen";
  readonly id: string;
  readonly displayId: number;
  readonly name: string;
  /** A data URL. */
  readonly thumbnail: string;
}

interface WindowCaptureSource {
  readonly source: "window";
  readonly id: string;
  readonly name: string;
  readonly thumbnail: string;
  readonly appIcon: string;
}

export type CaptureSource = ScreenCaptureSource | WindowCaptureSource;

type Picture = Pick<NativeImage, "toDataURL">;

/** A source as the shell describes it. */
export interface PlatformSource {
  id: string;
  name: string;
  display_id: string;
  thumbnail: Picture;
  appIcon: Picture | null;
}

export interface SourceLister {
  getSources(options: SourcesOptions): Promise<PlatformSource[]>;
}

export interface CaptureSourceDeps {
  desktopCapturer: SourceLister;
  screen: { getAllDisplays(): Pick<Display, "id" | "label">[] };
}

const THUMBNAIL_SIZE = { width: 257, height: 150 };

/** What can be captured just now. On macOS, the first call makes the system ask for the permission. */
export async function getSources(
  { desktopCapturer, screen }: CaptureSourceDeps,
  { types }: Pick<SourcesOptions, "types">,
): Promise<CaptureSource[]> {
  const sources = await desktopCapturer.getSources({
    types,
    thumbnailSize: THUMBNAIL_SIZE,
    fetchWindowIcons: types.includes("window"),
  });
  const displays = screen.getAllDisplays();
  return sources.map((source) =>
    source.id.startsWith("screen")
      ? toScreenSource(
          source,
          displays.find(({ id }) => String(id) === source.display_id),
        )
      : toWindowSource(source),
  );
}

/** The display's own label ("Studio Display") says more than the source's name ("Screen 2"). */
export function toScreenSource(
  source: PlatformSource,
  display?: Pick<Display, "label">,
): ScreenCaptureSource {
  return {
    source: "screen",
    id: source.id,
    displayId: Number(source.display_id),
    name: display?.label || source.name,
    thumbnail: source.thumbnail.toDataURL(),
  };
}

function toWindowSource({ appIcon, id, name, thumbnail }: PlatformSource): WindowCaptureSource {
  return {
    source: "window",
    id,
    name,
    thumbnail: thumbnail.toDataURL(),
    appIcon: appIcon?.toDataURL() ?? "",
  };
}
