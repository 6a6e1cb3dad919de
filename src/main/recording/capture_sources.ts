import type { Display, NativeImage, SourcesOptions } from "electron";

/** A screen that can be captured. */
export interface CaptureSource {
  readonly id: string;
  readonly displayId: number;
  readonly name: string;
  /** A data URL. */
  readonly thumbnail: string;
}

/** A source as the shell describes it. */
export interface PlatformSource {
  id: string;
  name: string;
  display_id: string;
  thumbnail: Pick<NativeImage, "toDataURL">;
}

export interface SourceLister {
  getSources(options: SourcesOptions): Promise<PlatformSource[]>;
}

export interface CaptureSourceDeps {
  desktopCapturer: SourceLister;
  screen: { getAllDisplays(): Pick<Display, "id" | "label">[] };
}

const THUMBNAIL_SIZE = { width: 257, height: 150 };

/** The screens that can be captured just now. On macOS, the first call makes the system ask for the permission. */
export async function getSources({ desktopCapturer, screen }: CaptureSourceDeps): Promise<CaptureSource[]> {
  const sources = await desktopCapturer.getSources({ types: ["screen"], thumbnailSize: THUMBNAIL_SIZE });
  const displays = screen.getAllDisplays();
  return sources.map(({ id, name, display_id, thumbnail }) => ({
    id,
    displayId: Number(display_id),
    // The display's own label ("Studio Display") says more than the source's name ("Screen 2").
    name: displays.find((display) => String(display.id) === display_id)?.label || name,
    thumbnail: thumbnail.toDataURL(),
  }));
}
