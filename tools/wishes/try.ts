import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
// A town knows its kinds of bookings from there.
import '../../local-server/app';
import { knownIn, lookThrough } from '../../local-server/explore/look-through';
import { sampleTown } from '../../local-server/sample/sample';
import { answers } from '../../src/explore/yavo/for-search';
import { isWish } from '../../src/explore/yavo/topics';
import { WISHES, type Wish } from '../../src/explore/yavo/wishes';
import { v30Item } from '../../src/places/catalogue/find';
import { costsAtMost } from '../../src/places/search/asked-price';
import { search } from '../../src/places/search/search';

/**
 * Asks the practice town for what people wish in `tools/topics/kept-out.txt`, which nothing was learnt from: how many of
 * them the search meets, and which it meets no more since the last time.
 */

/** What stands first, and whether it is what was wished for, at the sum that was said. */
function firstFor(text: string, wish: Wish): { first: string; isMet: boolean } {
  const { sections, query } = search(text);
  const [section] = sections;
  if (section && 'people' in section) {
    const { name, service } = section.people[0]!;
    return { first: name, isMet: service === wish.hire };
  }
  const entry = section && 'entries' in section ? section.entries[0] : undefined;
  const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
  return {
    first: entry?.title ?? 'nothing',
    isMet: item !== undefined && answers(wish, item) > 0 && costsAtMost(item, query),
  };
}

/** Each wish with what stood first, and whether that was it. */
type Tried = Record<string, [first: string, isMet: boolean]>;

function before(file: string): Tried {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return {};
  }
}

export async function tryWishes(root: string): Promise<void> {
  lookThrough(await knownIn(sampleTown('wishes')));
  const file = `${root}/.data/wishes.json`;
  const was = before(file);
  const is: Tried = {};
  let topic = '';
  for (const line of readFileSync(`${root}/tools/topics/kept-out.txt`, 'utf8').split('\n')) {
    if (line.startsWith('## ')) topic = line.slice(3);
    if (!line || line.startsWith('#') || !isWish(topic as never)) continue;
    const wish: Wish = WISHES[topic as keyof typeof WISHES];
    const [text = ''] = line.split(' → ');
    if (!wish.cats) continue;
    const { first, isMet } = firstFor(text, wish);
    is[text] = [first, isMet];
  }
  const all = Object.entries(is);
  const met = (tried: Tried): number => Object.values(tried).filter(([, isMet]) => isMet).length;
  const changed = all.filter(([text, [first]]) => was[text] && was[text]![0] !== first);
  for (const [text, [first, isMet]] of changed) {
    const [last, wasMet] = was[text]!;
    console.log(
      `  ${isMet === wasMet ? 'other ' : isMet ? 'better' : 'WORSE '}  ${text}: ${last} → ${first}`,
    );
  }
  const last = Object.keys(was).length ? `; the last time ${met(was)} were` : '';
  console.log(`Of ${all.length} wishes ${met(is)} are met${last}.`);
  mkdirSync(`${root}/.data`, { recursive: true });
  writeFileSync(file, JSON.stringify(is));
}
