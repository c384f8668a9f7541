/** The henna patterns, drawn around the origin. */

export type Pattern = 'vine' | 'mandala' | 'band' | 'finger';

type Surface = CanvasRenderingContext2D;

function dot(g: Surface, x: number, y: number, radius: number): void {
  g.beginPath();
  g.arc(x, y, radius, 0, 2 * Math.PI);
  g.fill();
}

/**
 * The line width set here stays on the surface afterwards, so a caller must set its own again
 * before it strokes.
 */
function ring(g: Surface, radius: number): void {
  g.lineWidth = 2;
  g.beginPath();
  g.arc(0, 0, radius, 0, 2 * Math.PI);
  g.stroke();
}

function lines(g: Surface, ...points: [x: number, y: number][]): void {
  g.beginPath();
  // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
  for (const [x, y] of points) g.lineTo(x, y);
  g.stroke();
}

/** A shape of two curves between two points of its own line, which begins at a place and lies at an angle. */
function petal(
  g: Surface,
  { x, y, angle }: { x: number; y: number; angle: number },
  { from, to, bend, bulge }: { from: number; to: number; bend: number; bulge: number },
): void {
  // Only the path is built here; the caller strokes or fills it. `restore` undoes the move and the
  // turn but keeps the path, whose points were already placed under them.
  g.save();
  g.translate(x, y);
  g.rotate(angle);
  g.beginPath();
  g.moveTo(from, 0);
  // The curve reaches half the height of its control point: a bulge of 14 makes a petal 7 units
  // high on either side.
  g.quadraticCurveTo(bend, -bulge, to, 0);
  g.quadraticCurveTo(bend, bulge, from, 0);
  g.restore();
}

/** So many places, evenly on a circle. */
const around = (count: number, radius: number): { x: number; y: number; angle: number }[] =>
  Array.from({ length: count }, (_, i) => {
    const angle = (2 * Math.PI * i) / count;
    return { x: radius * Math.cos(angle), y: radius * Math.sin(angle), angle };
  });

function mandala(g: Surface): void {
  // The circles grow outwards: 8 petals at radius 28, 12 at 58 and 16 at 88, with rings at 44, 74
  // and 104. The dots at 128 then lie outside the last ring.
  for (const i of [0, 1, 2]) {
    const radius = 28 + 30 * i;
    for (const place of around(8 + 4 * i, radius)) {
      petal(g, place, { from: -10, to: 12 + 3 * i, bend: 0, bulge: 14 + 3 * i });
      // Needed for each petal row, as `ring` has left the width at 2.
      g.lineWidth = 3;
      g.stroke();
    }
    ring(g, radius + 16);
  }
  dot(g, 0, 0, 9);
  for (const { x, y } of around(24, 128)) dot(g, x, y, 3.2);
}

const LEAF = 26;

function vine(g: Surface): void {
  // From t = 0 to 1 the stem runs from x = -150 to 150 in one and a half waves, 26 units to either
  // side.
  const wave = (t: number): [x: number, y: number] => [300 * t - 150, 26 * Math.sin(3 * Math.PI * t)];
  g.lineWidth = 3.5;
  lines(g, ...Array.from({ length: 51 }, (_, i) => wave(i / 50)));
  for (let i = 0; i < 12; i++) {
    const t = 0.04 + 0.085 * i;
    const [x, y] = wave(t);
    // The cosine gives the slope of the sine: above zero y grows, which is downwards on a canvas.
    // Leaf and dot take their side from it.
    const rises = Math.cos(3 * Math.PI * t) > 0;
    const angle = (rises ? -0.9 : 0.9) - ((10 * t) % 2 > 1 ? 0.785 : -0.785);
    petal(g, { x, y, angle }, { from: 0, to: LEAF, bend: LEAF / 2, bulge: 0.32 * LEAF });
    g.fill();
    dot(g, x + 8, y + (rises ? 18 : -18), 3);
  }
}

function band(g: Surface): void {
  g.lineWidth = 3;
  for (const y of [-34, 34]) lines(g, [-160, y], [160, y]);
  for (let x = -150; x <= 150; x += 30) {
    lines(g, [x, -34], [x + 15, 0], [x, 34]);
    dot(g, x + 15, 0, 4);
    for (const y of [-46, 46]) dot(g, x, y, 3);
  }
}

function finger(g: Surface): void {
  g.lineWidth = 3;
  for (const x of [-90, -30, 30, 90])
    for (const y of [-60, -30, 0, 30]) {
      lines(g, [x - 12, y], [x + 12, y]);
      dot(g, x, y + 12, 3.5);
    }
}

const DRAWN: Record<Pattern, (g: Surface) => void> = { vine, mandala, band, finger };

/**
 * Colours, caps and line widths remain set on the surface, and the pattern lies around its origin.
 * The caller therefore places the origin first and wraps the call in `save` and `restore`.
 */
export function hennaPath(g: Surface, pattern: Pattern, colour: string): void {
  Object.assign(g, { strokeStyle: colour, fillStyle: colour, lineCap: 'round', lineJoin: 'round' });
  DRAWN[pattern](g);
}
