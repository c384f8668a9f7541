import { type Danger, dangerIn } from '../../places/danger/danger';
import { provider } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { callNow, waysOut } from '../danger-help';
import { firstAid } from '../first-aid';
import type { SearchScreen } from './results';
import { closing } from './rows';

/** Whoever cries for help finds it at once, with nothing beside it. */

export const waysRows = (danger: Danger): Html[] =>
  waysOut(danger).map(([sign, name, open, more]) => xRow(sign, name, [closing, open], more));

/** What else is known to whoever is in danger, once it has been learnt what people ask. */
export const advice = provider((_text: string): Word | undefined => undefined);

/** Whom to call, the screen that helps, and what to do until help comes. */
export function helpRows(danger: Danger, text: string): Html[] {
  const numbers = callNow(danger);
  return [...(numbers ? [numbers] : []), ...waysRows(danger), ...aidRows(text, danger)];
}

export function aidRows(text: string, danger?: Danger): Html[] {
  const known = danger && advice(text);
  const all = new Set([firstAid(text, danger, known), known].flatMap(says => (says ? k29T(says) : [])));
  return all.size ? [html`<p class="sr-read">✨ ${[...all].join(' ')}</p>`] : [];
}

/** A text whose writer has said that nobody is in danger. */
let harmless = '';
export const isHarmless = (text: string): boolean => text === harmless;
export const takeAsHarmless = (text: string): void => {
  harmless = text;
};

/** Whoever was taken for somebody in danger still finds what they wanted. */
export const anyway = (text: string): Html =>
  html`<button class="sr-all sr-anyway" ${tap('searchAnyway', text)}>Not in danger? Search anyway</button>`;

/** What stands in place of all results where somebody is in danger. */
export function helpScreen(text: string): SearchScreen | undefined {
  const danger = !isHarmless(text) && dangerIn(text);
  if (!danger) return undefined;
  const rows = helpRows(danger, text);
  return { ways: [], rows: [...rows, anyway(text)].values(), count: rows.length, named: false, near: false };
}
