import { v30Item } from '../../places/catalogue/find';
import { readStarts, readTaken } from '../../places/catalogue/start-times';
import { readCosts } from '../../places/prices/day-prices';
import { askedFor } from '../../places/search/asked-price';
import { hoursAsked } from '../../places/search/hours-meant';
import { search, wishedFor } from '../../places/search/search';
import { $ } from '../../shell/page';
import { searchAgain } from './overlay';
import type { SearchScreen } from './results';

/** What can be had on the day that is meant, and for what: the town is asked when the thumb rests. */

/** ms */
const RESTS = 300;
const MOST = 40;
let resting: ReturnType<typeof setTimeout> | undefined;

/** Asks about what a text finds; tells whether any of that is new. */
async function read(text: string): Promise<boolean> {
  const { query, sections } = search(text);
  const items = sections
    .flatMap(section => ('entries' in section ? section.entries : []))
    .flatMap(({ t, id }) => (t === 'item' && v30Item(id)) || [])
    .slice(0, MOST);
  const wishes = query.day ? items.map(item => wishedFor(item, query)).filter(({ day }) => day) : [];
  // When a thing begins says whether it is asked about for the hour that was named, or for its own.
  const readHad = async (): Promise<boolean> => {
    const isNew = hoursAsked(query) !== undefined && (await readStarts(items));
    return (await readTaken(wishes)) || isNew;
  };
  const news = await Promise.all([
    readHad(),
    readCosts(items.map(item => ({ item, party: askedFor(query, item) }))),
  ]);
  return news.includes(true);
}

async function ask(text: string): Promise<void> {
  const isTyped = (): boolean => $<HTMLInputElement>('xqIn')?.value.trim() === text;
  let isNew = false;
  // What cannot be had makes way for others. They are asked about, too, before the rows move once.
  while (isTyped() && (await read(text))) isNew = true;
  if (isNew && isTyped()) searchAgain();
}

export function withCosts({ day, isWanted }: SearchScreen, text: string): void {
  clearTimeout(resting);
  if (day || isWanted) resting = setTimeout(ask, RESTS, text);
}
