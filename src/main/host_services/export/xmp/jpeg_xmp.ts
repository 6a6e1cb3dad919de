import { checkArgument } from "#base/preconditions.ts";

const MARKER = 0xff;
const START_OF_IMAGE = 0xd8;
const END_OF_IMAGE = 0xd9;
const START_OF_SCAN = 0xda;
const APP0 = 0xe0;
const APP1 = 0xe1;

const MAX_SEGMENT_LENGTH = 0xffff;
const XMP_IDENTIFIER = Buffer.from("http://ns.adobe.com/xap/1.0/\0");

/** Adds the packet as an APP1 segment, behind the JFIF and EXIF segments, which readers expect first. */
export function writeJpegXmp(jpeg: Buffer, packet: Buffer): Buffer {
  checkArgument(jpeg[0] === MARKER && jpeg[1] === START_OF_IMAGE, "Expected jpeg image, but it is not");
  const length = 2 + XMP_IDENTIFIER.length + packet.length;
  checkArgument(
    length <= MAX_SEGMENT_LENGTH,
    "XMP packet of {} bytes does not fit a jpeg segment",
    packet.length,
  );

  const ends = findSegmentEnds(jpeg);
  const at = ends.get(APP1) ?? ends.get(APP0) ?? 2;
  const header = Buffer.from([MARKER, APP1, length >> 8, length & 0xff]);
  return Buffer.concat([jpeg.subarray(0, at), header, XMP_IDENTIFIER, packet, jpeg.subarray(at)]);
}

/** Where the last segment of each kind ends. They are walked, since the data in them can look like markers. */
function findSegmentEnds(jpeg: Buffer): Map<number | undefined, number> {
  const ends = new Map<number | undefined, number>();
  for (let at = 2; ; ) {
    checkArgument(
      jpeg[at] === MARKER,
      "Expected beginning of a segment to be a marker, but found {}.",
      jpeg[at],
    );
    const kind = jpeg[at + 1];
    if (kind === START_OF_SCAN || kind === END_OF_IMAGE) return ends;
    // A marker's first byte may be repeated, as padding.
    at += kind === MARKER ? 1 : 2 + jpeg.readUInt16BE(at + 2);
    ends.set(kind, at);
  }
}
