import { V334 } from '../../../places/heritage/state';
import type { Era, TownHistory } from '../../../places/heritage/types';
import { api } from '../../../server/requests/api';
import { SV } from '../../../server/state';
import { now } from '../../../shell/clock';
import { type Html, html } from '../../../shell/markup';
import { call, run, self, tap } from '../../../shell/operations-table';
import { draw, insert } from '../../../shell/page';
import { v341H } from '../../../shell/parts/section-head';
import { serverText } from '../../../shell/text/words';
import type { PageBlock } from '../page-block';
import { place } from './place';

/** The eras of the town's history, along a line. */

let asked = Number.NEGATIVE_INFINITY;
let failed = false;

/** After a failure it is tried again when so long has passed, ms. */
const AGAIN = 60_000;

/** Reads the town's history, once a run. */
async function readHistory(): Promise<void> {
  if (V334.hist || !SV.on || now() - asked < AGAIN) return;
  asked = now();
  V334.hist = await api<TownHistory>('GET', 'heritage-sites/history').catch(() => undefined);
  failed = !V334.hist;
  void run(call('v341Refresh'));
}

const sites = (links: Era['links']): Html | false =>
  links.length > 0 &&
  html`<div class="k11sites">${links.map(({ slug, name }) => html`<button ${tap('v334Site', slug)}>${name}</button>`)}</div>`;

const era = ({ when, title, text, links }: Era, at: number): Html =>
  html`<li><small>${serverText(when)}</small><b>${serverText(title)}</b><p class="${at > 0 && 'k11cut'}">${serverText(text)}</p>${sites(links)}</li>`;

/** Of the texts behind the first, those that hide more than a line get a button that shows it; the others stand whole. */
function cutLong(): void {
  const cut = [...document.querySelectorAll<HTMLElement>('.k11cut')];
  const long = cut.filter(({ scrollHeight, clientHeight }) => scrollHeight > 1.5 * clientHeight);
  for (const text of cut)
    if (!long.includes(text)) text.classList.remove('k11cut');
    else
      insert(
        text,
        'after',
        html`<button class="k11more" aria-expanded="false" ${tap('showEra', self)}>More</button>`,
      );
}

export function throughTime(category: string): PageBlock | false {
  if (category !== 'her') return false;
  void readHistory();
  const { hist } = V334;
  const block =
    (hist !== undefined || SV.on) &&
    place({
      name: 'through time',
      category,
      heading: v341H('Through time', html`<button ${tap('v334History')}>Trade routes</button>`),
      parts: (hist ?? (failed ? { eras: [] } : undefined))?.eras?.map(era),
      list: eras => html`<ol class="k11tl k11eras">${eras}</ol>`,
    });
  return block && { ...block, fill: cutLong };
}

/** Shows the text of an era whole, or its beginning again. */
export function showEra(button: HTMLElement): void {
  const cut = button.previousElementSibling!.classList.toggle('k11cut');
  button.ariaExpanded = String(!cut);
  draw(button, cut ? html`More` : html`Less`);
}
