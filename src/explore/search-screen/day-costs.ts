import { v30Item } from '../../places/catalogue/find';
import { readStarts, readTaken } from '../../places/catalogue/start-times';
import { readCosts } from '../../places/prices/day-prices';
import { bookedAs } from '../../places/search/asked-price';
import { hoursAsked } from '../../places/search/hours-meant';
import { search, wishedFor } from '../../places/search/search';
import { $ } from '../../shell/page';
import type { SearchScreen } from './results';
import { searchAgain } from './typed';

/** What can be had of what a text finds, and for what, on the day that it names: the town is asked when the thumb rests. */

const MOST = 40;

/** Asks about what a text finds; tells whether any of that is new. */
async function read(text: string): Promise<boolean> {
  const { query, sections } = search(text);
  const items = sections
    .flatMap(section => ('entries' in section ? section.entries : []))
    .flatMap(({ t, id }) => (t === 'item' && v30Item(id)) || [])
    .slice(0, MOST);
  const wishes = query.day ? items.map(item => wishedFor(item, query)).filter(({ day }) => day) : [];
  // When a thing begins says whether it is asked about for the hour that was named, or for its own.
  const readThen = async (): Promise<boolean> => {
    const isNew = hoursAsked(query) !== undefined && (await readStarts(items));
    return (await readTaken(wishes)) || isNew;
  };
  const news = await Promise.all([
    readThen(),
    readCosts(items.flatMap(item => bookedAs(query, item).map(party => ({ item, party })))),
  ]);
  return news.includes(true);
}

/** ms */
const RESTS = 300;
let resting: ReturnType<typeof setTimeout> | undefined;

async function ask(text: string): Promise<void> {
  const isTyped = (): boolean => $<HTMLInputElement>('xqIn')?.value.trim() === text;
  let isNew = false;
  // What then makes way for others is asked about, too.
  while (isTyped() && (await read(text))) isNew = true;
  // The rows move once.
  if (isNew && isTyped()) searchAgain();
}

export function withCosts({ day, isWanted }: SearchScreen, text: string): void {
  clearTimeout(resting);
  if (day || isWanted) resting = setTimeout(ask, RESTS, text);
}
