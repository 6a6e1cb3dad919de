/*
 * Answers a request for capture sources with made-up ones: a screen for each display that the
 * settings describe, and a window for each of two fixed names. One thumbnail size is worked out
 * first and shared by both lists, whose pictures are generated gradients. The requested types then
 * pick which lists are returned, screens before windows.
 */
import { checkState } from "#base/preconditions.ts";
import { NativeImage } from "../images/native_image.ts";
import { encodePng } from "../images/png.ts";
import { isMac, settings } from "../settings.ts";
import { screen } from "./screen.ts";

const OTHER_WINDOWS = ["Notes", "Calendar"];

/** A gradient whose hue tells the sources apart. */
function picture({ width, height }: Electron.Size, seed: number): NativeImage {
  // Both sides must be positive for there to be pixels to encode, so a thumbnail size of zero
  // gives an empty image.
  if (width === 0 || height === 0) return new NativeImage();
  const pixels = Buffer.alloc(width * height * 4);
  for (let index = 0; index < width * height; index++) {
    const [across, down] = [(index % width) / width, index / width / height];
    pixels.set([(seed * 70) % 200, 80 + across * 110, 230 - down * 110, 255], index * 4);
  }
  return new NativeImage(encodePng({ width, height, pixels }));
}

export const desktopCapturer = {
  async getSources({
    types,
    thumbnailSize = { width: 150, height: 150 },
    fetchWindowIcons,
  }: Electron.SourcesOptions) {
    checkState(!isMac || settings.system.mediaAccess.screen !== "denied", "Failed to get sources.");
    // The largest 16:9 picture that fits the requested box: 150 by 150 gives a height of 84
    // (84.375 rounded), and from that a width of 149.
    const height = Math.min(thumbnailSize.height, Math.round((thumbnailSize.width * 9) / 16));
    const size = { width: Math.round((height * 16) / 9), height };
    const displays = screen.getAllDisplays();
    const screens = displays.map(({ id }) => ({
      id: `screen:${id}:0`,
      name: displays.length === 1 ? "Entire screen" : `Screen ${id}`,
      display_id: String(id),
      thumbnail: picture(size, id),
      appIcon: null,
    }));
    const windows = OTHER_WINDOWS.map((name, index) => ({
      id: `window:${100 + index}:0`,
      name,
      display_id: "",
      thumbnail: picture(size, 10 + index),
      appIcon: fetchWindowIcons ? picture({ width: 32, height: 32 }, 20 + index) : null,
    }));
    return [...(types.includes("screen") ? screens : []), ...(types.includes("window") ? windows : [])];
  },
};
