/** A text, or an id that translations already know together with its text. */
export type MessageDeclaration = string | readonly [id: string, text: string];

export interface Message {
  readonly id: string;
  readonly text: string;
}

/** A message without an id gets one from its name and text, so that rewording it retires its translations. */
export function resolveMessage(name: string, declaration: MessageDeclaration): Message {
  return typeof declaration === "string"
    ? { id: hashToId(`${name}\n${declaration}`), text: declaration }
    : { id: declaration[0], text: declaration[1] };
}

/** The 32-bit FNV-1a hash, as six characters of base64. */
function hashToId(text: string): string {
  let hash = 0x811c9dc5;
  for (let index = 0; index < text.length; index++) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 0x01000193);
  }
  const bytes = [24, 16, 8, 0].map((shift) => (hash >>> shift) & 0xff);
  return btoa(String.fromCharCode(...bytes)).slice(0, 6);
}
