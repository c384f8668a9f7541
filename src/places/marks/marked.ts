import { itemBySrv } from '../catalogue/find';
import { feedNow } from '../feed/feed';
import type { FeedEntry } from '../types';
import { MARKS } from './load';

/** What guests have marked, for whoever asks for it. */

/** The listings of a tag, as far as they can be found here. */
export function k25MarkItems(tag: string): FeedEntry[] {
  const ids = (MARKS.all?.top[tag] ?? []).flatMap(({ id }) => itemBySrv(id)?.id ?? []);
  const entries = new Map(feedNow().map(entry => [entry.id, entry]));
  return ids.flatMap(id => entries.get(id) ?? []);
}

const ASKED: [tag: string, words: string[]][] = [
  ['family', ['family', 'families', 'kid', 'kids', 'children', 'child', 'watoto', 'familia']],
  ['quiet', ['quiet', 'calm', 'peaceful', 'kimya']],
  ['groups', ['group', 'groups', 'party', 'team']],
];

/** The tag that a text asks for. */
export function tagIn(text: string): string | undefined {
  const words = text.toLowerCase().split(/[^\p{L}\p{N}]+/u);
  return ASKED.find(([, known]) => words.some(word => known.includes(word)))?.[0];
}
