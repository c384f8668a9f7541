import { random } from '../town/random';
import { type Brush, HEIGHT, lit, WIDTH } from './brush';
import { type Hour, LIGHTS } from './light';
import { PICTURES } from './pictures';

/** Drawn twice as large and made smaller: the edges come out as on paper. */
const SCALE = 2;

export function picture(seed: number, hour: Hour, draw: (b: Brush) => void): HTMLCanvasElement {
  const large = new OffscreenCanvas(WIDTH * SCALE, HEIGHT * SCALE);
  const g = large.getContext('2d') as unknown as CanvasRenderingContext2D;
  g.scale(SCALE, SCALE);
  const b: Brush = { g, rnd: random(seed), hour: LIGHTS[hour] };
  g.fillStyle = lit(b, '#e2cba2');
  g.fillRect(0, 0, WIDTH, HEIGHT);
  draw(b);
  const small = document.createElement('canvas');
  small.width = WIDTH;
  small.height = HEIGHT;
  const paper = small.getContext('2d')!;
  paper.imageSmoothingQuality = 'high';
  paper.drawImage(large, 0, 0, WIDTH, HEIGHT);
  return small;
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
  return asText(await file(picture(seed, hour, draw)));
}

Object.assign(window, { drawn });
