import { v30Item } from '../../places/catalogue/find';
import { readCosts } from '../../places/prices/day-prices';
import { search } from '../../places/search/search';
import { $ } from '../../shell/page';
import { xSearchRun } from './overlay';
import type { SearchScreen } from './results';

/** Whoever names a sum and a day means what things cost on that day: the town is asked when the thumb rests. */

/** ms */
const RESTS = 300;
const MOST = 40;
let resting: ReturnType<typeof setTimeout> | undefined;

async function ask(text: string): Promise<void> {
  const { query, sections } = search(text);
  const { max, day, people = 1 } = query;
  if (!max || !day) return;
  const items = sections
    .flatMap(section => ('entries' in section ? section.entries : []))
    .flatMap(({ t, id }) => (t === 'item' && v30Item(id)) || []);
  const wanted = items.slice(0, MOST).map(item => ({ item, party: { people, date: day } }));
  if ((await readCosts(wanted)) && $<HTMLInputElement>('xqIn')?.value.trim() === text) xSearchRun();
}

export function withCosts(_: SearchScreen, text: string): void {
  clearTimeout(resting);
  if (/\d/.test(text)) resting = setTimeout(ask, RESTS, text);
}
