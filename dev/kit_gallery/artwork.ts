/** The address of a small abstract landscape, in colours around a hue. */
export function artwork(hue: number): string {
  // The sum may pass 360, as CSS wraps hue angles: 340 and 40 give 380, the same as 20.
  const shade = (turn: number, lightness: number) => `hsl(${hue + turn} 70% ${lightness}%)`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="200" viewBox="0 0 320 200">
    <rect width="320" height="200" fill="${shade(0, 82)}"/>
    <circle cx="232" cy="64" r="28" fill="${shade(40, 94)}"/>
    <path d="M0 150Q80 70 170 140T320 120V200H0Z" fill="${shade(15, 62)}"/>
    <path d="M0 180Q120 130 210 170T320 160V200H0Z" fill="${shade(30, 42)}"/>
  </svg>`;
  // The colours contain percent signs, which would be read as the start of an escape if they were
  // left bare.
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

export const BROKEN_PICTURE = "data:image/png;base64,AAAA";
