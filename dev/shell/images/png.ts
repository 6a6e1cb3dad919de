// Electron's images are resized and encoded synchronously, which the image libraries for Node cannot do.
import { crc32, deflateSync, inflateSync } from "node:zlib";
import { checkArgument } from "#base/preconditions.ts";

/** Red, green, blue and alpha, a byte each, row by row. */
export interface Bitmap extends Electron.Size {
  readonly pixels: Buffer;
}

const SIGNATURE = Buffer.from("89504e470d0a1a0a", "hex");
const RGB = 2;
const RGBA = 6;

export function readPngSize(png: Buffer): Electron.Size | undefined {
  // Data shorter than the signature, such as an empty buffer, also fails this comparison.
  if (!png.subarray(0, SIGNATURE.length).equals(SIGNATURE)) return undefined;
  // IHDR is the first chunk: 8 bytes of signature, 4 of length and 4 of type put the width at 16.
  return { width: png.readUInt32BE(16), height: png.readUInt32BE(20) };
}

/**
 * Picks the neighbour closest to left + above - corner. For 10, 20 and 12 the distances are 8, 2
 * and 6, so it takes above. Ties must go to left first and then above, as the format demands, or
 * the rows decode wrongly.
 */
function paeth(left: number, above: number, corner: number): number {
  const toLeft = Math.abs(above - corner);
  const toAbove = Math.abs(left - corner);
  const toCorner = Math.abs(left + above - 2 * corner);
  if (toLeft <= toAbove && toLeft <= toCorner) return left;
  return toAbove <= toCorner ? above : corner;
}

/**
 * Indexed by the filter byte that starts each row, so the order is fixed.
 */
const PREDICTORS: ((left: number, above: number, corner: number) => number)[] = [
  () => 0,
  (left) => left,
  (_left, above) => above,
  (left, above) => (left + above) >> 1,
  paeth,
];

export function decodePng(png: Buffer): Bitmap {
  const size = readPngSize(png);
  const [depth, colorType, , , interlace] = png.subarray(24, 29);
  checkArgument(
    size !== undefined && depth === 8 && (colorType === RGB || colorType === RGBA) && interlace === 0,
    "The stand-in reads the pixels of plain true-colour PNG files only.",
  );
  const chunks: Buffer[] = [];
  // Besides its data a chunk has 12 bytes: length, type and checksum. The IDAT chunks are pieces
  // of a single compressed stream and must be joined before inflating.
  for (let at = SIGNATURE.length; at < png.length; at += png.readUInt32BE(at) + 12) {
    if (png.toString("latin1", at + 4, at + 8) === "IDAT")
      chunks.push(png.subarray(at + 8, at + 8 + png.readUInt32BE(at)));
  }
  const filtered = inflateSync(Buffer.concat(chunks));
  const channels = colorType === RGB ? 3 : 4;
  const stride = size.width * 4;
  // Filling with 255 leaves the alpha of RGB pictures opaque, as the loop writes just three
  // channels there.
  const pixels = Buffer.alloc(stride * size.height, 255);
  for (let y = 0, from = 0; y < size.height; y++) {
    const predict = PREDICTORS[filtered[from++] ?? 0] ?? paeth;
    for (let x = 0; x < size.width; x++) {
      for (let to = y * stride + x * 4, end = to + channels; to < end; to++) {
        const left = x > 0 ? (pixels[to - 4] ?? 0) : 0;
        const above = y > 0 ? (pixels[to - stride] ?? 0) : 0;
        const corner = x > 0 && y > 0 ? (pixels[to - stride - 4] ?? 0) : 0;
        // The buffer keeps the sum modulo 256, which the filters rely on: 200 + 100 is stored as
        // 44.
        pixels[to] = (filtered[from++] ?? 0) + predict(left, above, corner);
      }
    }
  }
  return { ...size, pixels };
}

function chunk(type: string, data: Buffer): Buffer {
  const bytes = Buffer.concat([Buffer.alloc(4), Buffer.from(type), data, Buffer.alloc(4)]);
  bytes.writeUInt32BE(data.length);
  // The checksum covers type and data but not the length.
  bytes.writeUInt32BE(crc32(bytes.subarray(4, -4)), bytes.length - 4);
  return bytes;
}

export function encodePng({ width, height, pixels }: Bitmap): Buffer {
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, RGBA, 0, 0, 0]);
  header.writeUInt32BE(width);
  header.writeUInt32BE(height, 4);
  // Each row is stored as its difference from the one above, which suits pictures of interfaces.
  const stride = width * 4;
  // The 2 stays as the filter byte of each row, "up"; the loop overwrites the rest.
  const rows = Buffer.alloc((stride + 1) * height, 2);
  for (let at = 0; at < pixels.length; at++) {
    // Skips one filter byte per row: with a stride of 8, byte 8 goes to 10. A difference of -10 is
    // stored as 246, which decoding wraps back.
    rows[at + Math.floor(at / stride) + 1] =
      (pixels[at] ?? 0) - (at < stride ? 0 : (pixels[at - stride] ?? 0));
  }
  return Buffer.concat([
    SIGNATURE,
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(rows)),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}
