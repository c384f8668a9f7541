import { createRequire } from 'node:module';
import sharp from 'sharp';
import { createWorker, type Worker } from 'tesseract.js';
import { CATALOG } from '../catalog/catalog';

/** Reads what is printed on goods: without a model that knows things by sight, these words are all that a photo tells. */

export interface Label {
  /** What it is: "Coconut oil". */
  name?: string;
  brand?: string;
  /** "500 ml" */
  size?: string;
  /** YYYY-MM-DD */
  expiry?: string;
  /** Section and type of the catalogue, joined by a dot. */
  kind?: string;
  /** What else it says, line by line. */
  also?: string[];
}

interface Line {
  text: string;
  height: number;
}

/** What the label on a photo says; a health business sells other kinds of goods. */
export const readLabel = async (photo: Uint8Array, health = false): Promise<Label> =>
  labelIn(await linesOn(photo), health);

// ---- the words on a photo ----

const english: { langPath: string; gzip: boolean } = createRequire(import.meta.url)('@tesseract.js-data/eng');
let reader: Promise<Worker> | undefined;

/** One reader for all; the server may end while it waits for work. */
async function open(): Promise<Worker> {
  const worker = await createWorker('eng', undefined, { ...english, cacheMethod: 'none' });
  (worker as Worker & { worker: { unref(): void } }).worker.unref();
  return worker;
}

/** Letters are read best at this width, px, and on a picture that says how fine it is. */
const WIDTH = 1280;
const DENSITY = 150;
/** Of 100: below it a line is a pattern rather than words. */
const SURE = 60;

async function linesOn(photo: Uint8Array): Promise<Line[]> {
  const clear = sharp(photo).rotate().resize({ width: WIDTH }).greyscale().withMetadata({ density: DENSITY });
  const picture = await clear.png().toBuffer();
  reader ??= open();
  const { data } = await (await reader).recognize(picture, {}, { blocks: true });
  return (data.blocks ?? [])
    .flatMap(({ paragraphs }) => paragraphs)
    .flatMap(({ lines }) => lines)
    .filter(({ text, confidence }) => confidence > SURE && /\w\w/.test(text))
    .map(({ text, bbox }) => ({
      // A thin l is easily taken for another letter.
      text: text.trim().replace(/(\d ?)m[i1|]$/, '$1ml'),
      height: bbox.y1 - bbox.y0,
    }));
}

// ---- what the words mean ----

const SIZE = /\b(\d+(?:[.,]\d+)?)\s?(ml|cl|l|litres?|mg|g|kg|cm|m|tablets|capsules|pieces|pcs)\b/i;
const EXPIRY =
  /\b(?:exp|expires|expiry|best before|use by)\b\D*?(?:(\d{1,2})[/. -])?(0?[1-9]|1[0-2])[/. -](20\d\d)\b/i;

/** Good until its last day; a month alone ends with its own. */
function dayOf([, day, month, year]: RegExpExecArray): string {
  const last = new Date(Date.UTC(Number(year), Number(month), 0)).getUTCDate();
  return `${year}-${month!.padStart(2, '0')}-${String(Math.min(Number(day ?? last), last)).padStart(2, '0')}`;
}

/** A title stands out by so much. */
const LARGER = 1.3;

function labelIn(lines: readonly Line[], health: boolean): Label {
  const size = lines.map(({ text }) => SIZE.exec(text)).find(Boolean);
  const expiry = lines.map(({ text }) => EXPIRY.exec(text)).find(Boolean);
  const words = lines.filter(({ text }) => !SIZE.test(text) && !EXPIRY.test(text));
  const [first, second, ...rest] = words.toSorted((a, b) => b.height - a.height);
  const known = [first, second, ...rest].find(line => line && kindIn(line.text, health));
  const title = known ?? (first && first.height > LARGER * (second?.height ?? 0) ? first : undefined);
  const brand = words.find(line => line !== title && isName(line.text));
  return {
    name: title?.text,
    brand: brand && written(brand.text),
    size: size?.[0],
    expiry: expiry ? dayOf(expiry) : undefined,
    kind: known && kindIn(known.text, health),
    also: words.filter(line => line !== title && line !== brand).map(({ text }) => text),
  };
}

const isName = (text: string): boolean => text.split(' ').every(word => /^[A-Z]/.test(word));

/** Names in capitals read as names. */
const written = (name: string): string =>
  name === name.toUpperCase() ? name.toLowerCase().replace(/\b\w/g, letter => letter.toUpperCase()) : name;

/** Words in the order of the text, one and many alike. */
const wordsOf = (text: string): string[] =>
  (text.toLowerCase().match(/[a-z]{3,}/g) ?? [])
    .filter(word => !['and', 'for', 'from', 'the', 'with'].includes(word))
    .map(word => word.replace(/s$/, ''));

/** What shops call their goods beside the words of the catalogue. */
const ALSO: Record<string, string> = {
  'store.groceries': 'food drinks snacks',
  'store.kitchen': 'cleaning detergent brooms bedding sheets towels curtains home',
  'store.electronics': 'electrical cables batteries',
  'store.hardware': 'hardware plumbing nails timber',
  'store.cosmetics': 'beauty',
};

const GOODS = CATALOG.sections
  .filter(({ cat }) => cat === 'shop')
  .flatMap(({ key, health = false, types }) =>
    types
      .filter(({ off }) => !off)
      .map(type => ({
        kind: `${key}.${type.key}`,
        health,
        words: new Set(wordsOf(`${type.label} ${type.h ?? ''} ${ALSO[`${key}.${type.key}`] ?? ''}`)),
      })),
  );

/** The kind of goods whose own words a text has most of. */
export function kindIn(text: string, forHealth: boolean): string | undefined {
  const words = wordsOf(text);
  const shared = (known: Set<string>): number => words.filter(word => known.has(word)).length;
  const [best] = GOODS.filter(({ health }) => health === forHealth)
    .map(({ kind, words: known }) => ({ kind, fits: shared(known) }))
    .sort((a, b) => b.fits - a.fits);
  return best?.fits ? best.kind : undefined;
}
