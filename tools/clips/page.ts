/*
 * Turns the layer stacks of CLIPS into films and posters inside a browser page. Each layer is
 * drawn once on a canvas of its own; for every frame these canvases are laid over one another in
 * their poses, and the result goes to the encoder. The finished files leave the page as base64
 * texts.
 */
import { BufferTarget, CanvasSource, Mp4OutputFormat, Output, Quality, WebMOutputFormat } from 'mediabunny';
import { type Brush, WIDTH } from '../photos/brush';
import { LIGHTS } from '../photos/light';
import { random } from '../town/random';
import { CLIPS } from './clips';
import type { Layer } from './layers';

const SIZE = { width: 540, height: 960 };
const LIGHT = { width: 270, height: 480 };
const SECONDS = 4;
const PER_SECOND = 24;
/** Bits a second: 4 seconds stay well under 300 KB. */
const RATE = 520_000;
/**
 * A loop of 6 seconds comes to 780,000 bits, about 98 KB.
 */
const LIGHT_RATE = 130_000;

const SCALE = SIZE.width / WIDTH;
/** Around a layer, so that what moves into the picture is there. */
const MARGIN = 300;

interface Drawn {
  layer: Layer;
  picture: OffscreenCanvas;
}

function drawn(layer: Layer, seed: number, hour: keyof typeof LIGHTS): Drawn {
  const picture = new OffscreenCanvas(SIZE.width + MARGIN * 2, SIZE.height + MARGIN * 2);
  const g = picture.getContext('2d') as unknown as CanvasRenderingContext2D;
  g.translate(MARGIN, MARGIN);
  g.scale(SCALE, SCALE);
  layer.draw({ g, rnd: random(seed), hour: LIGHTS[hour] } satisfies Brush);
  return { layer, picture };
}

function paint(g: CanvasRenderingContext2D, { layer, picture }: Drawn, t: number): void {
  const { x = 0, y = 0, turn = 0, size = 1, shown = 1 } = layer.pose?.(t) ?? {};
  if (shown <= 0) return;
  // Poses and turning points are in drawing units, but the picture is in pixels already, hence
  // SCALE here and none for MARGIN.
  const [u, v] = (layer.around ?? [0, 0]).map(at => at * SCALE) as [number, number];
  g.save();
  g.globalAlpha = shown;
  g.translate(x * SCALE + u, y * SCALE + v);
  g.rotate(turn);
  g.scale(size, size);
  // The origin is now the turning point, so the picture is set back by it and by the margin.
  // Without a pose, the drawing's own 0, 0 lands on the corner of the canvas.
  g.drawImage(picture, -u - MARGIN, -v - MARGIN);
  g.restore();
}

const asText = (blob: Blob): Promise<string> =>
  new Promise(done => {
    const reader = new FileReader();
    // A data URL has its base64 text after the comma, and only that part can be decoded by
    // makeClips.
    reader.onload = () => done(String(reader.result).split(',')[1]!);
    reader.readAsDataURL(blob);
  });

/** A film of the loop at that size. */
async function filmed(
  name: string,
  size: typeof SIZE,
  rate: number,
  canvas: HTMLCanvasElement,
): Promise<Blob> {
  const { hour, layers, secs = SECONDS, mp4 } = CLIPS[name]!;
  const stack = layers.map((layer, i) => drawn(layer, name.length * 977 + i * 31, hour));
  const g = canvas.getContext('2d')!;
  const target = new BufferTarget();
  const format = mp4 ? new Mp4OutputFormat({ fastStart: 'in-memory' }) : new WebMOutputFormat();
  const output = new Output({ format, target });
  const source = new CanvasSource(canvas, {
    codec: mp4 ? 'avc' : 'vp9',
    quality: new Quality({ bitrate: rate }),
    transform: { ...size, fit: 'fill' },
  });
  output.addVideoTrack(source, { frameRate: PER_SECOND });
  await output.start();
  const many = secs * PER_SECOND;
  // The canvas ends with the first picture, which is the poster.
  for (let at = 0; at <= many; at++) {
    // With 4 seconds, many is 96: the last frame added stands at 95/96 of the loop, and 96 % 96
    // gives 0 again.
    for (const one of stack) paint(g, one, (at % many) / many);
    if (at < many) await source.add(at / PER_SECOND, 1 / PER_SECOND);
  }
  await output.finalize();
  return new Blob([target.buffer!]);
}

/** The files of a clip as texts, by what follows its name: the film, its first picture, the lighter film. */
async function recorded(name: string): Promise<Record<string, string>> {
  const { mp4 } = CLIPS[name]!;
  const canvas = Object.assign(document.createElement('canvas'), SIZE);
  const film = await filmed(name, SIZE, RATE, canvas);
  const poster = await new Promise<Blob>(done => canvas.toBlob(blob => done(blob!), 'image/webp', 0.72));
  const files = { [mp4 ? '.mp4' : '.webm']: await asText(film), '.webp': await asText(poster) };
  if (mp4 === 'with a light copy')
    files['_l.mp4'] = await asText(await filmed(name, LIGHT, LIGHT_RATE, canvas));
  return files;
}

// Names inside a module can't be reached from page.evaluate, so both are put on window.
Object.assign(window, { recorded, clipNames: Object.keys(CLIPS) });
