/*
 * Checks the packet's text and where the writers place it, by comparing whole outputs. One packet,
 * whose title is hard to write as XML, serves the packet test, the PNG test and most refusals. The
 * JPEG placement cases use the one-byte packet "x" instead, so that the expected segment can be
 * spelled out by hand.
 */
import sharp from "sharp";
import { describe, expect, it } from "vitest";
import { writeJpegXmp } from "./jpeg_xmp.ts";
import { writePngXmp } from "./png_xmp.ts";
import { createXmpPacket } from "./xmp_packet.ts";

/**
 * The title holds a non-ASCII letter, XML markup and a control character that XML 1.0 cannot
 * carry. The time is a minute before midnight UTC, so a date taken in a time zone ahead of UTC
 * would show the next day.
 */
const PACKET = createXmpPacket({
  attributionNamespace: "urn:ads",
  createdAt: new Date("2026-03-04T23:59:00Z"),
  creatorToolName: "Pelko",
  externalId: "id",
  fbId: "123",
  title: "Café <R&D>\u0007",
  touchType: "2",
});

/**
 * The spaces only group the digits. Node stops decoding hex at the first character that is no
 * digit, so they must go first.
 */
const hex = (text: string) => Buffer.from(text.replaceAll(" ", ""), "hex");

describe("image metadata", () => {
  it("is a packet of well-formed XML, whatever the title", () => {
    expect(String(PACKET)).toBe(
      [
        "<?xpacket begin='' id='W5M0MpCehiHzreSzNTczkc9d'?><x:xmpmeta xmlns:x='adobe:ns:meta/'>",
        "<rdf:RDF xmlns:rdf='http://www.w3.org/1999/02/22-rdf-syntax-ns#'>",
        "<rdf:Description rdf:about='' xmlns:Attrib='urn:ads'><Attrib:Ads><rdf:Seq><rdf:li rdf:parseType='Resource'>",
        "<Attrib:Created>2026-03-04</Attrib:Created><Attrib:ExtId>id</Attrib:ExtId><Attrib:FbId>123</Attrib:FbId>",
        "<Attrib:TouchType>2</Attrib:TouchType></rdf:li></rdf:Seq></Attrib:Ads></rdf:Description>",
        "<rdf:Description rdf:about='' xmlns:dc='http://purl.org/dc/elements/1.1/'><dc:title><rdf:Alt>",
        "<rdf:li xml:lang='x-default'>Café &lt;R&amp;D&gt;</rdf:li></rdf:Alt></dc:title></rdf:Description>",
        "<rdf:Description rdf:about='' xmlns:xmp='http://ns.adobe.com/xap/1.0/'><xmp:CreatorTool>Pelko</xmp:CreatorTool>",
        "</rdf:Description></rdf:RDF></x:xmpmeta><?xpacket end='r'?>",
      ].join(""),
    );
  });

  it("leaves the pixels of a PNG alone, even where they spell a chunk's type", async () => {
    const pixels = Buffer.from("IDAT".repeat(16));
    // Level 0 stores the pixels without compressing them, so the letters IDAT stay readable inside
    // the chunk's data. The 64 bytes fill 4 by 4 pixels of 4 channels.
    const png = await sharp(pixels, { raw: { width: 4, height: 4, channels: 4 } })
      .png({ compressionLevel: 0 })
      .toBuffer();
    const written = writePngXmp(png, PACKET);
    expect(await sharp(written).raw().toBuffer()).toEqual(pixels);
    // The old file ends in a 12-byte IEND chunk, which the new chunk pushes back. It starts at
    // length - 12, and its type follows 4 length bytes later, at length - 8.
    expect(written.toString("latin1", png.length - 8)).toMatch(
      /^iTXtXML:com\.adobe\.xmp\0{5}<\?xpacket.*IEND/s,
    );
  });

  it.each([
    ["the start", "ffd8", "ffdb 0004 ffe1"],
    ["the JFIF segment", "ffd8 ffe0 0004 0000", "ffdb 0004 ffe0"],
    ["the EXIF segment", "ffd8 ffe0 0002 ff ffe1 0006 ffe1 0000", "ffe0 0002"],
  ])("goes into a JPEG behind %s, whatever its data looks like", (_, before, after) => {
    // The bytes after the scan marker ffda look like another APP1 segment, but the walk must have
    // stopped before them.
    const rest = hex(`${after} ffda 0002 ffe1 ffd9`);
    // 0x0020 is 32: 2 length bytes, 29 of identifier with its closing zero, and 1 of packet.
    const segment = [hex("ffe1 0020"), Buffer.from("http://ns.adobe.com/xap/1.0/\0x")];
    expect(writeJpegXmp(Buffer.concat([hex(before), rest]), Buffer.from("x"))).toEqual(
      Buffer.concat([hex(before), ...segment, rest]),
    );
  });

  // The oversized packet is one byte too long: 2 + 29 + 65,505 = 65,536, where 65,535 is the most
  // that two bytes can hold.
  it.each([
    [writeJpegXmp, "8950", PACKET, "Expected jpeg image, but it is not"],
    [
      writeJpegXmp,
      "ffd8 ffe0 0002 07",
      PACKET,
      "Expected beginning of a segment to be a marker, but found 7.",
    ],
    [writeJpegXmp, "ffd8 ffd9", Buffer.alloc(65_505), "does not fit"],
    [writePngXmp, "ffd8", PACKET, "Expected png image, but it is not"],
    [writePngXmp, "89504e470d0a1a0a", PACKET, "png image does not contain at least one IDAT chunk"],
  ])("is refused in case %#", (write, image, packet, message) => {
    expect(() => write(hex(image), packet)).toThrow(message);
  });
});
