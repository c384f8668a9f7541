/** Draws the pictures of a film upright, as reels show them. */

const [REEL_W, REEL_H] = [720, 1280];
/** Seconds that a reel keeps of a film. */
export const LONGEST = 30;

/** Wider than this a film is shown whole, in front of itself. */
const WIDEST = 0.75;

const isWide = (w: number, h: number): boolean => w > WIDEST * h;

/** The background is drawn this much smaller: blurred it looks the same, and the page stays quick. */
const SMALLER = 16;
const BLUR = 24;
const SHADE = 'rgb(0 0 0 / 20%)';

interface Picture {
  videoWidth: number;
  videoHeight: number;
}

/** Where a picture lies on a surface: in its middle, at that scale. */
const middle = (w: number, h: number, scale: number, [W, H]: [number, number]) =>
  [(W - w * scale) / 2, (H - h * scale) / 2, w * scale, h * scale] as const;

const covering = (w: number, h: number, surface: [number, number]) =>
  middle(w, h, Math.max(surface[0] / w, surface[1] / h), surface);

/** A canvas of the size of a reel, and how the film's current picture gets onto it. */
export function uprightCanvas(film: CanvasImageSource & Picture): {
  canvas: HTMLCanvasElement;
  draw(): void;
} {
  const [canvas, context] = surface(REEL_W, REEL_H);
  const w = film.videoWidth || REEL_W;
  const h = film.videoHeight || REEL_H;
  if (!isWide(w, h))
    return { canvas, draw: () => context.drawImage(film, ...covering(w, h, [REEL_W, REEL_H])) };

  const [behind, soft] = surface(REEL_W / SMALLER, REEL_H / SMALLER);
  const sharp = middle(w, h, REEL_W / w, [REEL_W, REEL_H]);
  const [x, y, width, height] = sharp;
  const draw = (): void => {
    context.drawImage(film, ...sharp);
    soft.filter = `blur(${BLUR / SMALLER}px)`;
    // From the reel itself: reading the film a second time would take as long again.
    soft.drawImage(canvas, x, y, width, height, ...covering(w, h, [behind.width, behind.height]));
    soft.filter = 'none';
    soft.fillStyle = SHADE;
    soft.fillRect(0, 0, behind.width, behind.height);
    for (const [top, high] of [
      [0, y],
      [y + height, y],
    ] as const)
      context.drawImage(behind, 0, top / SMALLER, behind.width, high / SMALLER, 0, top, REEL_W, high);
  };
  return { canvas, draw };
}

function surface(width: number, height: number): [HTMLCanvasElement, CanvasRenderingContext2D] {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  return [canvas, canvas.getContext('2d', { alpha: false })!];
}
