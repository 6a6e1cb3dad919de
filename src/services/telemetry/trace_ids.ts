/** Lower-case digits. Trace ids and sampling need speed and an even spread, not secrecy. */
export function randomHex(length: number): string {
  let digits = "";
  while (digits.length < length) digits += Math.floor(Math.random() * 16).toString(16);
  return digits;
}

export const tracingIdGenerator = {
  generateTraceId: () => randomHex(32),
  generateSpanId: () => randomHex(16),
};
