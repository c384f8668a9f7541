import { type Brush, WIDTH } from '../photos/brush';
import { LIGHTS } from '../photos/light';
import { random } from '../town/random';
import { CLIPS } from './clips';
import type { Layer } from './layers';

const SIZE = { width: 540, height: 960 };
const SECONDS = 4;
const PER_SECOND = 24;
/** Bits a second: 4 seconds stay well under 300 KB. */
const RATE = 520_000;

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
  const [u, v] = (layer.around ?? [0, 0]).map(at => at * SCALE) as [number, number];
  g.save();
  g.globalAlpha = shown;
  g.translate(x * SCALE + u, y * SCALE + v);
  g.rotate(turn);
  g.scale(size, size);
  g.drawImage(picture, -u - MARGIN, -v - MARGIN);
  g.restore();
}

/** All pictures of the loop, made before the recording runs in real time. */
async function frames(name: string): Promise<ImageBitmap[]> {
  const { hour, layers } = CLIPS[name]!;
  const stack = layers.map((layer, i) => drawn(layer, name.length * 977 + i * 31, hour));
  const sheet = new OffscreenCanvas(SIZE.width, SIZE.height);
  const g = sheet.getContext('2d') as unknown as CanvasRenderingContext2D;
  return Array.from({ length: SECONDS * PER_SECOND }, (_, at) => {
    for (const one of stack) paint(g, one, at / (SECONDS * PER_SECOND));
    return sheet.transferToImageBitmap();
  });
}

const asText = (blob: Blob): Promise<string> =>
  new Promise(done => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result).split(',')[1]!);
    reader.readAsDataURL(blob);
  });

/** A clip and its first picture, as the texts of their files. */
async function recorded(name: string): Promise<{ film: string; poster: string }> {
  const pictures = await frames(name);
  const canvas = Object.assign(document.createElement('canvas'), SIZE);
  const g = canvas.getContext('2d')!;
  g.drawImage(pictures[0]!, 0, 0);
  const poster = await new Promise<Blob>(done => canvas.toBlob(blob => done(blob!), 'image/webp', 0.72));

  const stream = canvas.captureStream(0);
  const track = stream.getVideoTracks()[0] as CanvasCaptureMediaStreamTrack;
  const recorder = new MediaRecorder(stream, { mimeType: 'video/webm;codecs=vp9', videoBitsPerSecond: RATE });
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => pieces.push(data);
  const ended = new Promise(done => {
    recorder.onstop = done;
  });
  recorder.start();
  const begin = performance.now();
  for (const [at, picture] of pictures.entries()) {
    const due = begin + (at * 1000) / PER_SECOND;
    await new Promise(done => setTimeout(done, Math.max(0, due - performance.now())));
    g.drawImage(picture, 0, 0);
    track.requestFrame();
    picture.close();
  }
  recorder.stop();
  await ended;
  return { film: await asText(new Blob(pieces)), poster: await asText(poster) };
}

Object.assign(window, { recorded, clipNames: Object.keys(CLIPS) });
