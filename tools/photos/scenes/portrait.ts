/*
 * Builds a painter for a head-and-shoulders picture in a square of 100 units. The outer call
 * settles the looks and fills in defaults; the function it returns does the drawing when it is
 * handed a brush. Layers go from back to front: wall, hair or cloth behind the head, clothes,
 * neck, face, then whatever lies over the face. The head style picks its outlines from a table,
 * and the same entry decides whether they take the hat colour or the hair colour.
 */
import { type Brush, dim, disc, each, form, half, lit, stroke } from '../brush';
import { mix } from '../light';

interface Portrait {
  /** Behind them. */
  wall: string;
  skin?: string;
  cloth: string;
  hair?: string;
  /**
   * Each name needs an entry in HEADS, whose Record type is keyed on this union, so a new one
   * without outlines does not compile. Colour counts for kofia, cap, hat, scarf and wrap; hair
   * counts for the others.
   */
  wears?: 'kofia' | 'scarf' | 'wrap' | 'hat' | 'cap' | 'curls' | 'long' | 'braids' | 'bun' | 'short';
  /** The colour of the hat or scarf. */
  colour?: string;
  /**
   * A colour rather than a switch; left out, no beard is drawn.
   */
  beard?: string;
  glasses?: 'clear' | 'dark';
  /**
   * In radians, as the canvas rotate takes it.
   */
  tilt?: number;
}

/** What is behind the head, and what lies on it, in a square of 100. */
const HEADS: Record<NonNullable<Portrait['wears']>, { back?: string; front?: string; covers?: boolean }> = {
  short: { front: 'M27,45 C22,14 78,14 73,45 C68,32 56,30 50,30 C42,30 32,32 27,45 Z' },
  curls: {
    back: 'M22,52 C8,44 14,26 24,26 C24,10 44,4 52,12 C66,4 80,14 78,28 C90,30 92,48 78,54 Z',
    front: 'M26,46 C18,10 82,10 74,46 C64,34 38,34 26,46 Z',
  },
  long: {
    back: 'M22,42 C18,8 82,8 78,42 C80,64 84,78 80,90 L20,90 C16,78 20,64 22,42 Z',
    front: 'M26,50 C18,8 82,8 74,50 C70,40 58,34 44,30 C42,38 34,44 26,50 Z',
  },
  bun: {
    back: 'M36,20 C34,0 66,0 64,20 Z M24,44 C20,10 80,10 76,44 Z',
    front: 'M26,47 C18,8 82,8 74,47 C66,33 56,30 50,30 C42,30 34,33 26,47 Z',
  },
  braids: {
    back: 'M22,42 C18,8 82,8 78,42 L84,84 L74,88 L70,60 L30,60 L26,88 L16,84 Z',
    front: 'M26,49 C18,8 82,8 74,49 C69,38 58,32 50,27 C42,32 31,38 26,49 Z',
  },
  kofia: { front: 'M28,35 L31,15 C38,10 62,10 69,15 L72,35 C62,30 38,30 28,35 Z', covers: true },
  cap: {
    front: 'M27,37 C26,12 74,12 73,35 L94,40 C84,46 66,40 50,36 C42,35 34,35 27,37 Z',
    covers: true,
  },
  hat: {
    front: 'M30,32 C30,6 70,6 70,32 C88,32 100,38 100,42 C70,36 30,36 0,42 C0,38 12,32 30,32 Z',
    covers: true,
  },
  scarf: { back: 'M18,56 C12,4 88,4 82,56 C84,72 92,84 92,104 L8,104 C8,84 16,72 18,56 Z', covers: true },
  wrap: {
    front: 'M25,40 C12,6 50,-4 58,8 C84,0 88,28 75,40 C62,28 38,28 25,40 Z',
    covers: true,
  },
};

/** Somebody as they show themselves beside their words; drawn in a square of 100. */
export const portrait =
  ({
    wall,
    skin = '#8a5638',
    cloth,
    hair = '#2b2430',
    wears = 'short',
    colour = '#fbf4e4',
    ...more
  }: Portrait) =>
  (b: Brush): void => {
    const { g } = b;
    const { back, front, covers } = HEADS[wears];
    const top = covers ? colour : hair;
    g.fillStyle = lit(b, wall);
    g.fillRect(0, 0, 100, 100);
    disc(b, mix(lit(b, wall), '#ffffff', 0.22), 74, 22, 46);
    g.save();
    // The turn is about (50, 96), and that point lands on (50, 100), so the whole figure also sits
    // 4 lower: with no tilt the face centre at (50, 48) is painted at (50, 52). The wall was
    // filled before the save and stays level.
    g.translate(50, 100);
    g.rotate(more.tilt ?? 0);
    g.translate(-50, -96);
    if (back) form(b, covers ? half(b, top) : half(b, top), back);
    form(b, lit(b, cloth), 'M4,110 C6,86 28,80 40,78 L60,78 C72,80 94,86 96,110 Z');
    form(b, dim(b, cloth), 'M4,110 C6,86 28,80 40,78 C30,86 28,98 30,110 Z');
    form(b, half(b, skin), 'M40,62 L60,62 L62,80 C56,88 44,88 38,80 Z');
    disc(b, lit(b, skin), 50, 48, 23, 27);
    form(
      b,
      mix(lit(b, skin), dim(b, skin), 0.4),
      'M27,48 C27,22 44,20 48,21 C36,30 34,62 46,74 C34,72 27,62 27,48 Z',
    );
    // The beard shape also covers the place of the mouth, so a patch of skin goes back on top
    // before the mouth is stroked.
    if (more.beard) {
      form(b, half(b, more.beard), 'M27,50 C26,86 74,86 73,50 C70,60 62,62 50,61 C38,62 30,60 27,50 Z');
      form(b, lit(b, skin), 'M42,65 C46,68 54,68 58,65 C56,72 44,72 42,65 Z');
    }
    for (const x of [41, 59]) disc(b, '#2b2430', x, 49, 2.3, 3);
    for (const x of [36, 64]) disc(b, mix(lit(b, skin), '#d9573f', 0.24), x, 58, 4.6, 3.4);
    stroke(b, mix(dim(b, skin), '#5a1f1a', 0.5), 2.2, [
      [43, 63],
      [50, 68],
      [57, 63],
    ]);
    if (wears === 'scarf') {
      // The cloth closes around the face.
      g.save();
      g.beginPath();
      g.rect(0, 0, 100, 110);
      // With the even-odd rule this ellipse is a hole in the rectangle, so the cloth lands around
      // the face and not on it. The opening of 20 by 24 is a little smaller than the head of 23 by
      // 27, which tucks the head's edge under the cloth.
      g.ellipse(50, 50, 20, 24, 0, 0, Math.PI * 2);
      g.clip('evenodd');
      form(b, lit(b, top), 'M22,52 C18,8 82,8 78,52 C80,70 70,80 84,104 L16,104 C30,80 20,70 22,52 Z');
      form(
        b,
        dim(b, top),
        'M22,52 C20,30 34,20 48,19 C28,32 30,74 44,84 C34,92 24,100 16,104 C30,80 20,70 22,52 Z',
      );
      // Drops the clip but keeps the tilt of the outer save. Under the clip, glasses would fall in
      // the hole and not show.
      g.restore();
    }
    if (front) form(b, covers ? lit(b, top) : half(b, top), front);
    if (wears === 'kofia') each([34, 42, 50, 58, 66], x => disc(b, half(b, '#c98f4c'), x, 23, 2.2, 3.4));
    if (wears === 'hat')
      stroke(b, half(b, '#c1452f'), 4, [
        [31, 30],
        [50, 27],
        [69, 30],
      ]);
    if (more.glasses) {
      const dark = more.glasses === 'dark';
      for (const x of [40, 60]) {
        disc(b, dark ? '#2b2430' : '#ffffff55', x, 49, 8, 7);
        g.strokeStyle = '#2b2430';
        g.lineWidth = 1.8;
        g.beginPath();
        // 7 is more than a full turn of about 6.28, so the ring closes.
        g.ellipse(x, 49, 8, 7, 0, 0, 7);
        g.stroke();
      }
      stroke(b, '#2b2430', 1.8, [
        [47, 48],
        [53, 48],
      ]);
    }
    g.restore();
  };
