/**
 * Turns a flag's name into the hexadecimal id under which its value is looked up. The seed is part
 * of every id, so changing it or the hash would orphan the ids already in use.
 */
const FLAG_SEED = 314_159;

/** Pages know flags only by this hash of their names. */
export function flagIdOf(name: string): string {
  return murmurHash3(new TextEncoder().encode(name), FLAG_SEED).toString(16);
}

/** The unsigned 32-bit MurmurHash3, x86 variant. */
export function murmurHash3(bytes: Uint8Array, seed: number): number {
  let hash = seed;
  for (let start = 0; start < bytes.length; start += 4) {
    const block = bytes.subarray(start, start + 4);
    // Bytes are packed lowest first, so "abcd" gives 0x64636261. A short last block leaves the
    // upper bytes zero and skips the extra mixing below.
    const word = block.reduce((bits, byte, index) => bits | (byte << (8 * index)), 0);
    hash ^= Math.imul(rotateLeft(Math.imul(word, 0xcc9e2d51), 15), 0x1b873593);
    if (block.length === 4) hash = Math.imul(rotateLeft(hash, 13), 5) + 0xe6546b64;
  }
  hash ^= bytes.length;
  hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
  // The shift by zero makes the signed result unsigned; otherwise an id could start with a minus
  // sign.
  return (hash ^ (hash >>> 16)) >>> 0;
}

function rotateLeft(word: number, bits: number): number {
  return (word << bits) | (word >>> (32 - bits));
}
