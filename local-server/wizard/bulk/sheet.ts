/*
 * Turns an uploaded CSV into draft products, one for each filled row. `readSheet` decodes and
 * parses the file, matches photos and kinds, and has `wareIn` build the product. A problem with
 * the file as a whole refuses the request, while one within a row is caught and reported on that
 * row, so that the others still count. The drafts are only returned here; the caller decides
 * whether to keep them.
 */
import Papa from 'papaparse';
import { SHEET } from '../../../src/places/limits';
import { wholeIn } from '../../../src/shell/text/text';
import type { SheetRow } from '../../../src/wizard/bulk/types';
import { CONDITIONS, RETURNS } from '../../../src/wizard/goods';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, Refusal, refuse } from '../../asking/ask';
import { day, type Fields, text } from '../../asking/fields';
import { inTurn } from '../../asking/in-turn';
import { isHealth } from '../../business/papers/papers';
import { SHEET_TOO_LONG } from '../../media/uploads';
import type { Listing } from '../../store/town';
import { kindOf } from '../kinds';
import { setOptions } from '../options/options';
import { kindIn } from '../photos/read-label';
import { newWare } from './wares';

/** Reads a shop's product sheet, as spreadsheets save it: each row becomes a draft, or says what is wrong with it. */

type Row = Record<string, string | undefined>;

export async function readSheet(ask: Ask): Promise<(SheetRow & { item?: Listing })[]> {
  const { file } = ask.body;
  if (!(file instanceof File)) return refuse(400, 'Choose the CSV first');
  const { data, meta } = Papa.parse<Row>(textOf(await file.arrayBuffer()), {
    header: true,
    // Reading stops where it is too long.
    preview: 10 * SHEET.rows,
    delimitersToGuess: [',', ';', '\t'],
    // Later code asks for columns by small letters, so ` Price ` has to arrive as `price`.
    transformHeader: name => name.trim().toLowerCase(),
    transform: cell => cell.trim(),
  });
  if (!meta.fields?.includes('name')) refuse(400, 'The first row must name the columns: name, price, stock…');
  // The spreadsheet's first row holds the names of the columns.
  const rows = data
    .map((row, at) => ({ row, line: at + 2 }))
    .filter(({ row }) => Object.values(row).some(Boolean));
  // Blank rows are gone by now and don't count towards the limit. The parser stops at ten times
  // the limit, which leaves room for them; a file cut off there is refused rather than read in
  // part.
  if (rows.length > SHEET.rows || meta.truncated) refuse(413, SHEET_TOO_LONG);
  const photos = sentPhotos(ask);
  const health = isHealth(ownBusiness(ask, 'prepare'));
  const others = text(ask.body, 'kind') || undefined;
  const read: (SheetRow & { item?: Listing })[] = [];
  for await (const { row, line } of inTurn(rows)) {
    // Names are compared in small letters. One that was not sent adds nothing and is no error, but
    // the row's count of photos shows it: `a.jpg; b.jpg` with only `A.JPG` sent gives 1.
    const found = list(row.photos, ';').flatMap(name => photos.get(name.toLowerCase()) ?? []);
    const kind = kindIn(row.kind ?? '', health) ?? others;
    // Put together before the product is made, so that a row with a problem still shows what was
    // read from it.
    const told = {
      line,
      name: row.name ?? '',
      kind: kindOf(kind ?? '')?.T.label,
      price: row.price,
      photos: found.length,
      options: list(row.options, ';').length || undefined,
    };
    try {
      const item = wareIn(ask, row, found, kind);
      read.push({ ...told, price: String(item.price || ''), item });
    } catch (error) {
      // Only a refusal is the row's own problem; any other error ends the whole reading.
      if (!(error instanceof Refusal)) throw error;
      read.push({ ...told, error: error.message });
    }
  }
  return read;
}

/** Spreadsheets on older computers write letters with accents in their own way. */
function textOf(bytes: ArrayBuffer): string {
  try {
    // Without `fatal`, wrong bytes would turn into replacement signs and the fallback would never
    // be reached.
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder('windows-1252').decode(bytes);
  }
}

/**
 * Empty parts fall away: `a;; b` gives `a` and `b`, and a missing cell gives an empty list.
 */
const list = (cell = '', between: string): string[] => cell.split(between).flatMap(one => one.trim() || []);

/** The photos that were sent for the sheet, by their names on the phone. */
function sentPhotos({ body }: Ask): Map<string, string> {
  try {
    const sent = JSON.parse(String(body.photos || '{}')) as Record<string, string>;
    return new Map(Object.entries(sent).map(([name, path]) => [name.toLowerCase(), path]));
  } catch {
    return refuse(400, 'The photos could not be read');
  }
}

function wareIn(ask: Ask, row: Row, photos: string[], kind?: string): Listing {
  const { name, description = '', brand, size, sku, colour, expiry = '' } = row;
  if (!name) refuse(400, 'The name is missing');
  const colours = list(colour, ',');
  const item = newWare(
    ask,
    {
      title: name,
      description,
      photos,
      price: numberIn(row, 'price'),
      stock: numberIn(row, 'stock'),
      // Its kind keeps what it asks for.
      attrs: {
        pol_returns: returnsIn(ask),
        brand,
        sku,
        pack: size,
        measures: size,
        sizes: size && [size],
        colours: colours.length ? colours : '',
        condition: conditionIn(row),
        expiry: day({ expiry }, 'expiry'),
      },
    },
    kind,
  );
  // Options are set on the finished product, after the row's own stock.
  const options = list(row.options, ';').map(optionIn);
  if (options.length) setOptions(ask.town, item, options);
  return item;
}

/** What the owner has said for all of them. */
const returnsIn = ({ body }: Ask): string | undefined => RETURNS.find(one => one === body.pol_returns);

/** Spreadsheets write 1500 as "1,500" or "1500.00" too; an empty cell says nothing. */
function numberIn(row: Row, column: 'price' | 'stock'): number | '' {
  const cell = row[column] ?? '';
  // Only a closing `.0` or `.00`, or the same with a comma, is cut off: `1.250,00` becomes
  // `1.250`, while `1,500` stays whole for `wholeIn`. An empty cell skips this and comes back
  // empty, not as 0.
  const number = cell && wholeIn(cell.replace(/[.,]00?$/, ''));
  return number ?? refuse(400, column === 'price' ? `“${cell}” is no price` : `“${cell}” is no number`);
}

/**
 * The beginning of a condition is enough, and the first that fits is taken. An unknown word is
 * left out without a refusal.
 */
const conditionIn = ({ condition }: Row): string | undefined =>
  condition && CONDITIONS.find(one => one.toLowerCase().startsWith(condition.toLowerCase()));

/** "Red / S: 3". */
function optionIn(option: string): Fields {
  // `Red / S: 3` gives the name `Red / S` and a stock of 3; without a number the stock is null,
  // not 0. More than six digits don't count as a stock and stay in the name.
  const [, name, stock] = /^(.+?)(?:\s*:\s*(\d{1,6}))?$/.exec(option) ?? [];
  return { name, stock: stock === undefined ? null : Number(stock) };
}
