/*
 * Builds the packet from the inside out as nested strings, and encodes it once at the end. Values
 * pass through the one helper that escapes them, and the finished markup is then wrapped in
 * descriptions, the RDF root and the packet's frame.
 */
import { escapeXml } from "#main/foundation/escape_xml.ts";

export interface XmpFields {
  /** Without one, the packet has no attribution record. */
  attributionNamespace: string;
  createdAt: Date;
  creatorToolName: string;
  externalId: string;
  fbId: string;
  title: string;
  touchType: string;
}

/**
 * Children are joined as they are, so they must be finished markup. A plain value has to come
 * through text, which escapes it.
 */
function element(name: string, attributes: Record<string, string>, ...children: string[]): string {
  const written = Object.entries(attributes).map(([key, value]) => ` ${key}='${value}'`);
  return `<${name}${written.join("")}>${children.join("")}</${name}>`;
}

const text = (name: string, value: string, attributes = {}) => element(name, attributes, escapeXml(value));

const description = (prefix: string, namespace: string, content: string) =>
  element("rdf:Description", { "rdf:about": "", [`xmlns:${prefix}`]: namespace }, content);

/**
 * The date is the UTC day, the first 10 characters of the ISO form. An invalid date makes
 * toISOString throw.
 */
function attribution({ attributionNamespace, createdAt, externalId, fbId, touchType }: XmpFields): string {
  // With this parse type, the fields can stand directly in the list item, without a description of
  // their own.
  const record = element(
    "rdf:li",
    { "rdf:parseType": "Resource" },
    text("Attrib:Created", createdAt.toISOString().slice(0, "YYYY-MM-DD".length)),
    text("Attrib:ExtId", externalId),
    text("Attrib:FbId", fbId),
    text("Attrib:TouchType", touchType),
  );
  return description(
    "Attrib",
    attributionNamespace,
    element("Attrib:Ads", {}, element("rdf:Seq", {}, record)),
  );
}

/** The metadata of one exported image: its title, the application that made it, and an advertising attribution. */
export function createXmpPacket(fields: XmpFields): Buffer {
  const title = element("rdf:Alt", {}, text("rdf:li", fields.title, { "xml:lang": "x-default" }));
  // An empty namespace becomes the first child itself and joins as nothing, so the attribution
  // disappears without a gap.
  const rdf = element(
    "rdf:RDF",
    { "xmlns:rdf": "http://www.w3.org/1999/02/22-rdf-syntax-ns#" },
    fields.attributionNamespace && attribution(fields),
    description("dc", "http://purl.org/dc/elements/1.1/", element("dc:title", {}, title)),
    description("xmp", "http://ns.adobe.com/xap/1.0/", text("xmp:CreatorTool", fields.creatorToolName)),
  );
  const meta = element("x:xmpmeta", { "xmlns:x": "adobe:ns:meta/" }, rdf);
  // Encoded as UTF-8, so the buffer's length counts bytes, which is what the image formats' length
  // fields need.
  return Buffer.from(`<?xpacket begin='' id='W5M0MpCehiHzreSzNTczkc9d'?>${meta}<?xpacket end='r'?>`);
}
