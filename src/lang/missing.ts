import { DB } from '../places/catalogue/db';
import { PV } from '../places/catalogue/providers';
import { shelaPlaces } from '../places/village/printed-map';
import { api } from '../server/requests/api';
import { S } from '../shell/state';
import { HOLES, isMissing, missing } from '../shell/text/words';

/** Tells the town's team which texts of the app and its server this phone had to show in English. */

/** So many at a time. */
const MOST = 40;

/** As its row is written: with {1} for the first value. */
function asRow(text: string): string {
  let n = 0;
  return text.trim().replace(HOLES, () => `{${++n}}`);
}

/** Words, and no number, address or name of a place. */
const isText = (row: string): boolean =>
  row.length > 1 &&
  row.length < 90 &&
  /[A-Za-z]{3}/.test(row) &&
  !/\d|@|https?:/.test(row.replace(/\{\d+\}/g, ''));

/** What sellers and places call themselves is theirs. */
const catalogue = (): Set<string | undefined> =>
  new Set([
    ...DB.items.flatMap(({ name, desc, area, sub }) => [name, desc, area, sub]),
    ...(PV.list ?? []).flatMap(({ name, bio, tagline, kind, area }) => [name, bio, tagline, kind, area]),
    ...shelaPlaces().map(({ name }) => name),
  ]);

/** Told already, since the app was opened. */
const told = new Set<string>();

export function reportMissing(): void {
  const lang = S.lang;
  const names = catalogue();
  const words = [...new Set([...missing].filter(isMissing).map(asRow))]
    .filter(row => isText(row) && !names.has(row) && !told.has(lang + row))
    .slice(0, MOST);
  missing.clear();
  if (!words.length) return;
  for (const row of words) told.add(lang + row);
  api('POST', 'i18n/missing', { lang, words }).catch(() => {});
}
