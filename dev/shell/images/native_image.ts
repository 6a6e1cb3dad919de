/*
 * Keeps a picture as PNG bytes and works out the rest from them on demand. The size is read from
 * the header alone, while cropping and resizing decode the pixels, compute a new bitmap and encode
 * it into a new image. The template mark is the one thing about an image that can be set later. An
 * image without bytes stands for "no picture", and the operations answer it with empty results.
 */
import { existsSync, readFileSync } from "node:fs";
import { checkWholeNumbers } from "../windows/geometry.ts";
import { encodeJpeg } from "./jpeg.ts";
import { type Bitmap, decodePng, encodePng, readPngSize } from "./png.ts";

/** Each new pixel is the mean of those that it covers. */
function scale(source: Bitmap, width: number, height: number): Bitmap {
  const pixels = Buffer.alloc(width * height * 4);
  // Gives the source range that one target pixel covers, at least one pixel long. Shrinking 5 to 2
  // gives 0–2 and 2–5; enlarging 2 to 4 gives pixel 1 the range 0–1, so source pixels repeat.
  const span = (index: number, from: number, to: number) => {
    const start = Math.floor((index * from) / to);
    return { start, end: Math.max(Math.floor(((index + 1) * from) / to), start + 1) };
  };
  for (let at = 0; at < pixels.length; at++) {
    // `at` counts bytes, four to a pixel: at width 10, byte 45 is pixel 11, so column 1, row 1,
    // and channel 1, which is green.
    const across = span((at >> 2) % width, source.width, width);
    const down = span(Math.floor((at >> 2) / width), source.height, height);
    let sum = 0;
    for (let y = down.start; y < down.end; y++) {
      for (let x = across.start; x < across.end; x++)
        sum += source.pixels[(y * source.width + x) * 4 + (at & 3)] ?? 0;
    }
    pixels[at] = sum / ((across.end - across.start) * (down.end - down.start));
  }
  return { width, height, pixels };
}

/** A PNG picture. Data of any other kind makes an empty image. */
export class NativeImage
  implements
    Pick<Electron.NativeImage, "isEmpty" | "getSize" | "toJPEG" | "toPNG" | "toDataURL" | "setTemplateImage">
{
  readonly #png: Buffer;
  #isTemplate = false;

  constructor(data: Buffer = Buffer.alloc(0)) {
    this.#png = readPngSize(data) ? data : Buffer.alloc(0);
  }

  isEmpty(): boolean {
    return this.#png.length === 0;
  }

  getSize(): Electron.Size {
    return readPngSize(this.#png) ?? { width: 0, height: 0 };
  }

  getAspectRatio(): number {
    const { width, height } = this.getSize();
    // An empty image has no height to divide by, so it counts as square.
    return this.isEmpty() ? 1 : width / height;
  }

  toPNG(): Buffer {
    // A copy, because writing into the returned buffer would otherwise change this image.
    return Buffer.from(this.#png);
  }

  toJPEG(quality: number): Buffer {
    checkWholeNumbers(quality);
    return this.isEmpty() ? Buffer.alloc(0) : encodeJpeg(this.#png, quality);
  }

  toDataURL(): string {
    return `data:image/png;base64,${this.#png.toString("base64")}`;
  }

  crop({ x, y, ...wanted }: Electron.Rectangle): NativeImage {
    checkWholeNumbers(x, y, wanted.width, wanted.height);
    const whole = this.getSize();
    // The rectangle is cut off at the right and bottom edges: x 80 and width 50 in a picture 100
    // wide leave 20.
    const width = Math.min(wanted.width, whole.width - x);
    const height = Math.min(wanted.height, whole.height - y);
    if (width <= 0 || height <= 0) return new NativeImage();
    if (width === whole.width && height === whole.height) return new NativeImage(this.#png);
    const { pixels } = decodePng(this.#png);
    const rows = Array.from({ length: height }, (_, row) => {
      const start = ((y + row) * whole.width + x) * 4;
      return pixels.subarray(start, start + width * 4);
    });
    return new NativeImage(encodePng({ width, height, pixels: Buffer.concat(rows) }));
  }

  resize(options: Electron.ResizeOptions): NativeImage {
    const ratio = this.getAspectRatio();
    // A missing side follows from the ratio. For 200 by 100, width 50 alone gives height 25, and
    // height 50 alone gives width 100.
    const width = options.width ?? Math.round((options.height ?? this.getSize().height) * ratio);
    const height = options.height ?? Math.round(width / ratio);
    // A side can round to nothing: 1000 by 1 at width 100 has height 0, and so becomes an empty
    // image.
    if (this.isEmpty() || width <= 0 || height <= 0) return new NativeImage();
    return new NativeImage(encodePng(scale(decodePng(this.#png), width, height)));
  }

  setTemplateImage(isTemplate: boolean): void {
    this.#isTemplate = isTemplate;
  }

  isTemplateImage(): boolean {
    return this.#isTemplate;
  }
}

/** Of an icon file, the last picture is taken. */
function readPicture(path: string): Buffer {
  const data = readFileSync(path);
  if (!path.endsWith(".ico")) return data;
  // The count is at byte 4, and entries of 16 bytes follow a header of 6. With three pictures the
  // last entry starts at 38, and its data offset is at 50.
  const lastEntry = 6 + 16 * (data.readUInt16LE(4) - 1);
  return data.subarray(data.readUInt32LE(lastEntry + 12));
}

export const nativeImage = {
  createEmpty: () => new NativeImage(),
  createFromBuffer: (data: Buffer) => new NativeImage(data),
  createFromDataURL: (url: string) => new NativeImage(Buffer.from(url.slice(url.indexOf(",") + 1), "base64")),
  // A missing file gives an empty image, not an error.
  createFromPath: (path: string) => new NativeImage(existsSync(path) ? readPicture(path) : undefined),
};
