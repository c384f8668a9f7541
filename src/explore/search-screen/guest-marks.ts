import { MARKS } from '../../places/marks/load';
import { k25MarkItems, tagIn } from '../../places/marks/marked';
import { answering } from '../../places/search/search';
import { v343Parse } from '../../places/search/sentence/query';
import { html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import { found } from './picked';
import { entryRow, type SearchScreen } from './results';
import { above, heading } from './rows';

const SHOWN = 4;

/** Whoever asks for families, quiet or groups first sees what guests have marked so; who names a day or a sum, what answers that. */
export function withMarks(screen: SearchScreen, text: string): SearchScreen | undefined {
  const query = v343Parse(text);
  const asked = query.beside.length ? undefined : tagIn(text);
  if (!asked) return undefined;
  const { tag, others } = asked;
  // Who names a donkey ride beside the children wants no house for them.
  const entries = k25MarkItems(tag).filter(others ? answering(others) : () => true);
  if (!entries.length) return undefined;
  found.marked = entries;
  const name = serverText(MARKS.all?.tags[tag] ?? tag);
  const rows = [
    heading(html`${name}, say guests`, html`<i>${entries.length}</i>`),
    ...entries.slice(0, SHOWN).map((entry, at) => entryRow(entry, 'marked', at, query)),
  ];
  return { ...screen, rows: above(rows, screen.rows), count: screen.count + entries.length };
}
