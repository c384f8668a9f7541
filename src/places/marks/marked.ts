import { itemBySrv } from '../catalogue/find';
import { feedNow } from '../feed/feed';
import { sentenceOf } from '../search/sentence/in-english';
import { isAside } from '../search/sentence/small-words';
import { thingMeant } from '../search/sentence/things';
import type { FeedEntry } from '../types';
import { MARKS } from './load';

/** What guests have marked, for whoever asks for it. */

/** The listings of a tag, as far as they can be found here. */
export function k25MarkItems(tag: string): FeedEntry[] {
  const ids = (MARKS.all?.top[tag] ?? []).flatMap(({ id }) => itemBySrv(id)?.id ?? []);
  const entries = new Map(feedNow().map(entry => [entry.id, entry]));
  return ids.flatMap(id => entries.get(id) ?? []);
}

/** The tags, and the things that ask for them. */
const ASKED: [tag: string, things: string[]][] = [
  ['family', ['children', 'family']],
  ['quiet', ['quiet']],
  ['groups', ['group', 'party', 'team']],
];

/** The tag that a text asks for, in any of the languages, and what else it is after; empty where that is all. */
export function tagIn(text: string): { tag: string; others: string } | undefined {
  const words = sentenceOf(text).said.map(([word]) => word);
  for (const [tag, things] of ASKED) {
    const isTag = (word: string): boolean => things.includes(thingMeant(word)?.name ?? word);
    if (words.some(isTag))
      return { tag, others: words.filter(word => !isTag(word) && !isAside(word)).join(' ') };
  }
}
