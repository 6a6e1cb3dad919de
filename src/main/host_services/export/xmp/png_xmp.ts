import { crc32 } from "node:zlib";
import { checkArgument, checkExists } from "#base/preconditions.ts";

const SIGNATURE = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
/** The length and the type before a chunk's data, and the checksum after it. */
const CHUNK_FRAME_BYTES = 12;
/** The zeros end the keyword, and say: not compressed, in no language, under no translated keyword. */
const XMP_CHUNK_START = Buffer.from("iTXtXML:com.adobe.xmp\0\0\0\0\0");

/** Adds the packet as a text chunk, behind the image data. */
export function writePngXmp(png: Buffer, packet: Buffer): Buffer {
  checkArgument(png.subarray(0, SIGNATURE.length).equals(SIGNATURE), "Expected png image, but it is not");
  const at = checkExists(findEndOfImageData(png), "png image does not contain at least one IDAT chunk");

  const typeAndData = Buffer.concat([XMP_CHUNK_START, packet]);
  const chunk = [uint32(typeAndData.length - 4), typeAndData, uint32(crc32(typeAndData))];
  return Buffer.concat([png.subarray(0, at), ...chunk, png.subarray(at)]);
}

/** The chunks are walked, since the data in them can spell any type. */
function findEndOfImageData(png: Buffer): number | undefined {
  let end: number | undefined;
  for (let at = SIGNATURE.length; at + CHUNK_FRAME_BYTES <= png.length; ) {
    const type = png.toString("latin1", at + 4, at + 8);
    at += CHUNK_FRAME_BYTES + png.readUInt32BE(at);
    if (type === "IDAT") end = at;
  }
  return end;
}

function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}
