import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
// A town knows its kinds of bookings from there.
import '../../local-server/app';
import { knownIn, lookThrough } from '../../local-server/explore/look-through';
import { sampleTown } from '../../local-server/sample/sample';
import { v30Item } from '../../src/places/catalogue/find';
import { providerOf } from '../../src/places/catalogue/providers';
import { costsAtMost } from '../../src/places/search/asked-price';
import { search } from '../../src/places/search/search';
import { plain } from '../../src/places/search/sentence/letters';
import type { CatalogueItem } from '../../src/places/types';

/** Asks the practice town for what stands in `wishes.txt`: how much of it the search meets, and what it meets no more. */

interface Kind {
  cats: string[];
  hire?: string;
  is: RegExp;
}

function kindIn(heading: string): Kind {
  const [, cats = '', hire, is = ''] = /^## ([a-z ]+?)(?: \+(\w+))?(?:: (.*))?$/.exec(heading) ?? [];
  return { cats: cats.split(' '), hire, is: new RegExp(is) };
}

/** What a business is, its things are: a silversmith sells silver. */
function isOfKind(item: CatalogueItem, { cats, is }: Kind): boolean {
  const { cat, k6 = '', sub = '', name, shop } = item;
  const { category = '', kind = '', subcategory = '' } = providerOf(shop?.slug ?? '') ?? {};
  return (
    cats.includes(cat) &&
    [`${cat} ${k6} ${sub} ${name}`, `${category} ${kind} ${subcategory}`].some(text => is.test(plain(text)))
  );
}

/** What stands first, and whether it is what was wished for, at the sum that was said. */
function firstFor(text: string, wish: Kind): [first: string, isMet: boolean] {
  const { sections, query } = search(text);
  const [section] = sections;
  if (section && 'people' in section) {
    const { name, service } = section.people[0]!;
    return [name, service === wish.hire];
  }
  const entry = section && 'entries' in section ? section.entries[0] : undefined;
  const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
  return [entry?.title ?? 'nothing', item !== undefined && isOfKind(item, wish) && costsAtMost(item, query)];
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
  let wish = kindIn('');
  for (const line of readFileSync(`${root}/tools/wishes/wishes.txt`, 'utf8').split('\n'))
    if (line.startsWith('## ')) wish = kindIn(line);
    else if (line && !line.startsWith('#')) is[line] = firstFor(line, wish);
  const met = (tried: Tried): number => Object.values(tried).filter(([, isMet]) => isMet).length;
  for (const [text, [first, isMet]] of Object.entries(is)) {
    const [last, wasMet] = was[text] ?? [first];
    if (last === first) continue;
    const how = isMet === wasMet ? 'other ' : isMet ? 'better' : 'WORSE ';
    console.log(`  ${how}  ${text}: ${last} → ${first}`);
  }
  const last = Object.keys(was).length ? `; the last time ${met(was)} were` : '';
  console.log(`Of ${Object.keys(is).length} wishes ${met(is)} are met${last}.`);
  mkdirSync(`${root}/.data`, { recursive: true });
  writeFileSync(file, JSON.stringify(is));
}
