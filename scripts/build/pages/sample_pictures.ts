// Pictures for the sample sources of the display picker, as the PNG data addresses that the host would send.
import sharp from "sharp";

/**
 * Shapes are painted in the order given, so later ones cover earlier ones. The size is used for
 * the drawing's own width and height, and so for the PNG's.
 */
async function toPngAddress(width: number, height: number, shapes: string): Promise<string> {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${shapes}</svg>`;
  const png = await sharp(Buffer.from(svg)).png().toBuffer();
  return `data:image/png;base64,${png.toString("base64")}`;
}

/**
 * Percentages let the drawing follow any screen's proportions. Only the bar at the top and the
 * rounded corners have fixed sizes.
 */
export function screenThumbnail(width: number, height: number, color: string): Promise<string> {
  return toPngAddress(
    width,
    height,
    `<rect width="100%" height="100%" fill="${color}"/>
    <g fill="#fff">
      <rect width="100%" height="6" opacity=".3"/>
      <rect x="10%" y="18%" width="46%" height="54%" rx="4" opacity=".6"/>
      <rect x="40%" y="30%" width="50%" height="50%" rx="4"/>
      <rect x="30%" y="89%" width="40%" height="7%" rx="3" opacity=".4"/>
    </g>`,
  );
}

export function windowThumbnail(color: string): Promise<string> {
  // Each card is 51 wide with a gap of 6: 52 + 51 + 6 = 109, and 109 + 51 + 6 = 166. The last ends
  // at 217, level with the banner above, which spans 52 to 217.
  const cards = [52, 109, 166].map((x) => `<rect x="${x}" y="86" width="51" height="50" rx="4"/>`);
  return toPngAddress(
    229,
    150,
    `<rect width="229" height="150" fill="#fff"/>
    <rect x="52" y="26" width="165" height="50" rx="6" fill="${color}"/>
    <g fill="#e7e7ee"><rect width="229" height="14"/><rect width="40" height="150"/>${cards.join("")}</g>`,
  );
}

export function appIcon(color: string): Promise<string> {
  return toPngAddress(
    20,
    20,
    `<rect width="20" height="20" rx="5" fill="${color}"/><circle cx="10" cy="10" r="4" fill="#fff"/>`,
  );
}
