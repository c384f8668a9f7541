import { random } from '../town/random';
import { type Brush, HEIGHT, lit, WIDTH } from './brush';
import { type Hour, LIGHTS } from './light';
import { PICTURES } from './pictures';

/** Drawn twice as large and made smaller: the edges come out as on paper. */
const SCALE = 2;

interface Format {
  width: number;
  height: number;
  /** Pixels for a unit of the drawing. */
  unit: number;
  /** Cut out, with a white edge of so many pixels. */
  edge?: number;
}

const PHOTO: Format = { width: WIDTH, height: HEIGHT, unit: 1 };
/** Kinds of pictures that have another form than a photo. */
const FORMATS: Record<string, Format> = {
  face: { width: 160, height: 160, unit: 1.6 },
  logo: { width: 160, height: 160, unit: 1.6 },
  sticker: { width: 176, height: 176, unit: 2.5, edge: 5 },
};

export function picture(
  seed: number,
  hour: Hour,
  draw: (b: Brush) => void,
  format = PHOTO,
): HTMLCanvasElement {
  const { width, height, unit, edge } = format;
  const large = new OffscreenCanvas(width * SCALE, height * SCALE);
  const g = large.getContext('2d') as unknown as CanvasRenderingContext2D;
  const b: Brush = { g, rnd: random(seed), hour: LIGHTS[hour] };
  if (edge) g.translate(((width - 64 * unit) / 2) * SCALE, ((height - 64 * unit) / 2) * SCALE);
  else {
    g.fillStyle = lit(b, '#e2cba2');
    g.fillRect(0, 0, large.width, large.height);
  }
  g.scale(unit * SCALE, unit * SCALE);
  draw(b);
  const small = document.createElement('canvas');
  small.width = width;
  small.height = height;
  const paper = small.getContext('2d')!;
  paper.imageSmoothingQuality = 'high';
  if (edge) cutOut(paper, large, format);
  paper.drawImage(large, 0, 0, width, height);
  return small;
}

/** The white paper around a sticker, and its shadow. */
function cutOut(
  paper: CanvasRenderingContext2D,
  drawing: OffscreenCanvas,
  { width, height, edge = 0 }: Format,
): void {
  const white = new OffscreenCanvas(width, height);
  const g = white.getContext('2d')!;
  for (let i = 0; i < 48; i++) {
    const turn = (i / 48) * Math.PI * 2;
    g.drawImage(drawing, Math.cos(turn) * edge, Math.sin(turn) * edge, width, height);
  }
  g.globalCompositeOperation = 'source-in';
  g.fillStyle = '#ffffff';
  g.fillRect(0, 0, width, height);
  paper.filter = 'drop-shadow(0 2px 2px #2b243055)';
  paper.drawImage(white, 0, 0);
  paper.filter = 'none';
}

/** As small as the file may be without losing its edges. */
const MOST = 20_000;

async function file(canvas: HTMLCanvasElement): Promise<Blob> {
  for (let quality = 0.86; ; quality -= 0.06) {
    const blob = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/webp', quality));
    if (blob && (blob.size <= MOST || quality < 0.4)) return blob;
  }
}

const asText = (blob: Blob): Promise<string> =>
  new Promise(done => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result).split(',')[1]!);
    reader.readAsDataURL(blob);
  });

/** The picture of a key as the text of its file; each key has a seed of its own. */
async function drawn(key: string): Promise<string> {
  const [hour, draw] = PICTURES.get(key)!;
  const seed = [...key].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), 7);
  return asText(await file(picture(seed, hour, draw, FORMATS[key.split(':')[0]!])));
}

Object.assign(window, { keys: [...PICTURES.keys()], drawn });
