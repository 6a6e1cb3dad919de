// There is neither a camera nor a screen to capture, so both are drawn.

interface Picture {
  readonly width: number;
  readonly height: number;
  draw(pen: CanvasRenderingContext2D, seconds: number): void;
}

/**
 * About ten frames a second.
 */
const FRAME_MS = 100;

/**
 * Takes SVG path data, so one call can fill several shapes when their paths are joined in one
 * string.
 */
function fill(pen: CanvasRenderingContext2D, color: string, path: string): void {
  pen.fillStyle = color;
  pen.fill(new Path2D(path));
}

/**
 * The arc starts at the leftmost point and ends a hundredth of a unit above it, because an arc
 * with equal end points isn't drawn. `disc(60, 66, 16)` starts at 44, 66.
 */
const disc = (x: number, y: number, r: number) => `M${x - r} ${y}a${r} ${r} 0 1 0 0-.01z`;

/** Somebody who sways a little in front of a window. */
export const CAMERA_PICTURE: Picture = {
  width: 320,
  height: 240,
  draw(pen, seconds) {
    fill(pen, "#dfe6fb", "M0 0h320v240H0z");
    fill(pen, "#f7f9ff", "M24 28h72v96H24z");
    fill(pen, "#ffc65c", disc(60, 66, 16));
    fill(pen, "#5fae8b", "M272 196c-30-20-26-62 0-84 26 22 30 64 0 84z");
    fill(pen, "#f0785a", "M252 192h40l-6 48h-28z");
    // Moves only what is drawn after it, by up to 4 pixels either way, so the room stands still.
    // `film` resets this before the next frame.
    pen.translate(4 * Math.sin(seconds), 0);
    fill(pen, "#2b2140", "M104 170v-66a56 56 0 0 1 112 0v66z");
    fill(pen, "#3d5bd9", "M76 240c4-44 36-62 84-62s80 18 84 62z");
    fill(pen, "#c98a62", "M144 140h32v40a16 14 0 0 1-32 0z");
    fill(pen, "#e0a47c", disc(160, 114, 43));
    fill(pen, "#2b2140", "M114 110a46 50 0 0 1 92 0c-22-2-44-12-56-28-8 16-22 24-36 28z");
    fill(pen, "#2b2140", disc(144, 118, 4) + disc(176, 118, 4));
    fill(pen, "#ffffff", "M147 134h26a13 11 0 0 1-26 0z");
  },
};

export const SCREEN_PICTURE: Picture = {
  width: 960,
  height: 540,
  draw(pen, seconds) {
    fill(pen, "#1d2660", "M0 0h960v540H0z");
    // The centre swings between x = 320 and x = 640.
    fill(pen, "#ffb23f", disc(480 + 160 * Math.sin(seconds * 2), 400, 24));
    pen.fillStyle = "#ffffff";
    pen.textAlign = "center";
    pen.font = "bold 96px sans-serif";
    pen.fillText(`${seconds.toFixed(1)} s`, 480, 220);
    pen.font = "26px sans-serif";
    pen.fillText("The stand-in has no screen, so it records this picture.", 480, 290);
  },
};

/** A video track that shows the picture until it is stopped. */
export function film({ width, height, draw }: Picture): MediaStreamTrack[] {
  const canvas = Object.assign(document.createElement("canvas"), { width, height });
  const pen = canvas.getContext("2d", { alpha: false });
  // Without a frame rate, the stream takes a new frame whenever the canvas has been painted.
  const stream = canvas.captureStream();
  const start = performance.now();
  const drawFrame = () => {
    // Stopping the track makes the stream inactive, which ends the chain of timers.
    if (!pen || !stream.active) return;
    pen.resetTransform();
    // Measured by the clock and not by counting frames, so late timers don't slow the motion.
    draw(pen, (performance.now() - start) / 1000);
    setTimeout(drawFrame, FRAME_MS);
  };
  drawFrame();
  return stream.getTracks();
}
