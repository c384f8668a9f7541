/*
 * Lays a henna pattern over a photo of a hand, and leads on to sharing the picture or asking for
 * an artist. `funHenna` resets the shared state `HN` and asks for a photo; `funHnPhoto` turns that
 * into a canvas-sized hand and swaps in the sheet with the controls. From then on dragging,
 * sliders and buttons each change `HN` and call `funHnDraw`, which paints hand and pattern afresh.
 * The sheet must stand before the first draw, since the canvas is looked up in the page.
 */
import './henna.css';
import { HASHTAG } from '../../server/link/social';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { sheetHead } from '../../shell/parts/parts';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { hennaPath, type Pattern } from './henna-patterns';
import { funShareCanvas } from './share-picture';

/** A henna pattern over a photo of one's own hand, and the way to an artist. */

const PATTERNS: [Pattern, Word][] = [
  ['vine', 'Vine'],
  ['mandala', 'Mandala'],
  ['band', 'Bracelet'],
  ['finger', 'Fingers'],
];
const COLOURS: [colour: string, name: Word][] = [
  ['#7a2e0e', 'Fresh|henna'],
  ['#4a1a08', 'Dark|henna'],
  ['#b5541c', 'Orange|henna'],
  ['#1f1f1f', 'Black (jagua)'],
];

/**
 * The hand's own canvas and the one on the sheet share this size, so the hand is copied over
 * without scaling.
 */
const [WIDTH, HEIGHT] = [900, 1200];

const START = {
  /** The hand, as large as the canvas. */
  img: undefined as HTMLCanvasElement | undefined,
  pat: 'vine' as Pattern,
  /** The pattern's centre, in parts of the picture's width and height. */
  x: 0.5,
  y: 0.45,
  /** How large it is. */
  s: 1,
  /** How far it is turned, radians. */
  r: 0,
  col: COLOURS[0]![0],
};

/**
 * A copy, so that changes never reach `START`, which is used again for each new photo.
 */
const HN = { ...START };

// ---- the sheet ----

const patterns = (): Html =>
  html`<fieldset class="chooser" id="hnPat"><legend>Pattern</legend>${PATTERNS.map(
    ([pat, name]) =>
      html`<button aria-pressed="${String(pat === HN.pat)}" ${tap('funHnSet', { pat })}>${label(name)}</button>`,
  )}</fieldset>`;

const colours = (): Html =>
  html`<fieldset class="chooser" id="hnCol"><legend>Colour</legend>${COLOURS.map(
    ([col, name]) =>
      html`<button aria-pressed="${String(col === HN.col)}" ${tap('funHnSet', { col })}><i style="--c:${col}"></i>${label(name)}</button>`,
  )}</fieldset>`;

/**
 * The knob's position comes from `at`, not from `HN`. The values given in `tryOn`, 100 and 0, must
 * therefore match `s: 1` and `r: 0` in `START`.
 */
const slider = (what: 'size' | 'turn', name: Word, from: number, to: number, at: number): Html =>
  html`<label class="hn-r"><span>${label(name)}</span><input type="range" min="${from}" max="${to}" value="${at}" ${on(
    'input',
    'funHnSlide',
    what,
    value,
  )}></label>`;

const photo = (look: string): Html =>
  filePicker('image', html`📷 Photo of my hand`, on('change', 'funHnPhoto', self), { look });

const tryOn = (): Html =>
  html`${sheetHead(html`🌿 Henna try-on`)}<canvas id="hnC" width="${WIDTH}" height="${HEIGHT}" data-free></canvas>${slider(
    'size',
    'Size|henna',
    40,
    250,
    100,
  )}${slider('turn', 'Turn|henna', -180, 180, 0)}${patterns()}${colours()}<p class="mut">Drag on the photo to move the pattern. Real henna lasts 1–3 weeks — ask the artist for natural henna (no “black henna” with PPD).</p><div class="x-buttons"><button class="btn gold wide" ${tap(
    'funHnBook',
  )}>Book a henna artist</button><button class="btn" ${tap('funHnShare', self)}>Share</button>${photo(
    'btn',
  )}</div>`;

const start = (): Html =>
  html`${sheetHead(html`🌿 Henna try-on`, {
    sub: html`Take a photo of your hand, pick a pattern, move it with your finger — then book a henna artist.`,
  })}<div class="x-buttons">${photo('btn gold')}</div>`;

export function funHenna(): void {
  Object.assign(HN, START);
  openSheet(start());
}

// ---- the photo ----

/** Draws a picture so that it covers a part of the canvas; what is too much on two sides is left away. */
function coverDraw(g: CanvasRenderingContext2D, picture: ImageBitmap, width: number, height: number): void {
  // The larger factor wins, so no edge stays empty. A photo of 4000 × 3000 gives 0.225 and 0.4;
  // with 0.4 it becomes 1600 × 1200 and starts at x = -350, which hides 350 pixels on either side.
  const scale = Math.max(width / picture.width, height / picture.height);
  const [w, h] = [picture.width * scale, picture.height * scale];
  g.drawImage(picture, (width - w) / 2, (height - h) / 2, w, h);
}

export async function funHnPhoto(field: HTMLInputElement): Promise<void> {
  const file = field.files?.[0];
  if (!file) return;
  const picture = await createImageBitmap(file, { imageOrientation: 'from-image' }).catch(() => undefined);
  // While the picture was being decoded the sheet may have been closed or replaced; then the
  // result is dropped without a word.
  if (!field.isConnected) return;
  if (!picture) return toast(html`That photo could not be read — try another one`, 3500);
  // The hand is kept apart from the visible canvas, so each redraw can start from it without the
  // pattern.
  const hand = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT });
  coverDraw(hand.getContext('2d')!, picture, WIDTH, HEIGHT);
  // Frees the decoded picture, which is possible only now that it has been copied to the canvas.
  picture.close();
  // `img` comes after `START`, whose own `img` is undefined and would wipe it. The reset also
  // comes before `tryOn`, which reads the chosen pattern and colour and shows its sliders at their
  // starting places.
  Object.assign(HN, START, { img: hand });
  sheetAgain(tryOn());
  funHnDraw();
}

// ---- the pattern on it ----

/** Draws the hand with its pattern, which follows the finger. */
export function funHnDraw(): void {
  const canvas = $<HTMLCanvasElement>('hnC');
  if (!canvas || !HN.img) return;
  const g = canvas.getContext('2d')!;
  // Covers the pattern of the previous draw; otherwise a drag would leave a trail of them.
  g.drawImage(HN.img, 0, 0);
  g.save();
  // A canvas applies these to the pattern in reverse: it is sized and turned around its own
  // centre, and only then moved to its place. At size 1 the vine, 300 units wide, takes up 420 of
  // the 900 pixels.
  g.translate(HN.x * WIDTH, HN.y * HEIGHT);
  g.rotate(HN.r);
  g.scale(HN.s * 1.4, HN.s * 1.4);
  // The skin shows through.
  g.globalAlpha = 0.82;
  // Multiplying can only darken, so shadows and lines of the skin remain visible under the colour.
  g.globalCompositeOperation = 'multiply';
  hennaPath(g, HN.pat, HN.col);
  // Without this the next hand would itself be drawn moved, turned and half transparent.
  g.restore();
  // Set as properties, so each draw replaces the handlers instead of adding further ones.
  canvas.onpointerdown = event => {
    // The canvas keeps receiving the drag when the finger slides off it, and the capture also
    // marks that a drag is on: a mouse merely passing over moves nothing.
    canvas.setPointerCapture(event.pointerId);
    moveTo(event);
  };
  canvas.onpointermove = event => {
    if (canvas.hasPointerCapture(event.pointerId)) moveTo(event);
  };
}

function moveTo({ offsetX, offsetY, currentTarget }: PointerEvent): void {
  const { clientWidth, clientHeight } = currentTarget as HTMLCanvasElement;
  // Stored as parts of the size on screen, which differs from the canvas's pixels: 150 of 300
  // gives 0.5, and the draw makes that 450 of 900. A drag past the edge gives values below 0 or
  // above 1.
  Object.assign(HN, { x: offsetX / clientWidth, y: offsetY / clientHeight });
  funHnDraw();
}

/** Another pattern or colour. */
export function funHnSet(chosen: { pat: Pattern } | { col: string }): void {
  // Only the one key in `chosen` changes. Both button rows are then redrawn to renew their
  // `aria-pressed`.
  Object.assign(HN, chosen);
  redraw($('hnPat'), patterns());
  redraw($('hnCol'), colours());
  funHnDraw();
}

export function funHnSlide(what: 'size' | 'turn', to: string): void {
  // The slider counts in percent, so 40 to 250 becomes 0.4 to 2.5; the turn goes from degrees to
  // radians, 90 becoming about 1.57.
  if (what === 'size') HN.s = Number(to) / 100;
  else HN.r = (Number(to) * Math.PI) / 180;
  funHnDraw();
}

// ---- onward ----

export const funHnShare = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, () =>
    funShareCanvas(
      $<HTMLCanvasElement>('hnC')!,
      'Henna try-on',
      `${k29T('My henna from Zandrel')} ${HASHTAG}`,
    ),
  );

/** The form is filled in; its sender reads it before it goes. */
export function funHnBook(): void {
  const body: Word =
    HN.pat === 'band'
      ? 'Henna for a bracelet design — natural henna please'
      : 'Henna for hands — natural henna please';
  void run(call('reqForm', { cat: 'service', sub: 'Beauty, hair & barber', body: k29T(body) }));
}
