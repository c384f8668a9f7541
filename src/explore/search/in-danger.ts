import { type Danger, dangerIn } from '../../places/danger/danger';
import { provider } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import { callNow, waysOut } from '../danger-help';
import type { SearchScreen } from './results';
import { closing } from './rows';

/** Whoever cries for help finds it at once, with nothing beside it. */

/** Whom to call, and the screen that helps. */
export const helpRows = (danger: Danger): Html[] => {
  const ways = waysOut(danger).map(([sign, name, open, more]) => xRow(sign, name, [closing, open], more));
  const numbers = callNow(danger);
  return numbers ? [numbers, ...ways] : ways;
};

/** What to do until help comes, once it has been learnt what people ask. */
export const advice = provider((_text: string): string | undefined => undefined);

/** A text whose writer has said that nobody is in danger. */
let harmless = '';
export const isHarmless = (text: string): boolean => text === harmless;
export const takeAsHarmless = (text: string): void => {
  harmless = text;
};

/** What stands in place of all results where somebody is in danger. */
export function helpScreen(text: string): SearchScreen | undefined {
  const danger = !isHarmless(text) && dangerIn(text);
  if (!danger) return undefined;
  const says = advice(text);
  const rows = [...helpRows(danger), ...(says ? [html`<p class="sr-read">✨ ${says}</p>`] : [])];
  const search = html`<button class="sr-all sr-anyway" ${tap('searchAnyway', text)}>Not in danger? Search anyway</button>`;
  return { ways: [], rows: [...rows, search].values(), count: rows.length, named: false, near: false };
}
