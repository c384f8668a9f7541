import { V334 } from '../../../conditions/state';
import type { Era, TownHistory } from '../../../conditions/types';
import { api } from '../../../server/requests/api';
import { SV } from '../../../server/state';
import { now } from '../../../shell/clock';
import { type Html, html } from '../../../shell/markup';
import { built, call, run, self, tap } from '../../../shell/operations-table';
import type { PageBlock } from '../blocks';
import { v341H } from '../parts';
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
  built('v334Site') &&
  links.length > 0 &&
  html`<div class="k11sites">${links.map(({ slug, name }) => html`<button ${tap('v334Site', slug)}>${name}</button>`)}</div>`;

/** The first text stands whole, the others open at a tap. */
const era = ({ when, title, text, links }: Era, at: number): Html =>
  html`<li><small>${when}</small><b>${title}</b>${
    at === 0
      ? html`<p>${text}</p>`
      : html`<button class="k11cut" aria-expanded="false" ${tap('v341Era', self)}><span>${text}</span></button>`
  }${sites(links)}</li>`;

export function throughTime(category: string): PageBlock | false {
  if (category !== 'her') return false;
  void readHistory();
  const { hist } = V334;
  return (
    (hist !== undefined || SV.on) &&
    place({
      ...{ name: 'through time', category },
      heading: v341H('Through time', html`<button ${tap('v334History')}>Trade routes</button>`),
      parts: (hist ?? (failed ? { eras: [] } : undefined))?.eras?.map(era),
      list: eras => html`<ol class="k11tl k11eras">${eras}</ol>`,
    })
  );
}

/** Shows the text of an era whole, or its beginning again. */
export const v341Era = (text: HTMLElement): void =>
  text.setAttribute('aria-expanded', String(text.getAttribute('aria-expanded') !== 'true'));
