import './feed.css';
import { mainHandle, SOCIAL } from '../../server/link/social';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { V38_SK } from '../../shell/parts/skeleton';
import { toChosen } from '../../shell/touch/to-chosen';
import { V34, v34Restore } from '../../shell/views/view-stack';
import { go } from '../../shell/views/views';
import type { Word } from '../../words';
import { K27 } from '../circles/state';
import type { Section } from '../kinds';
import { keepShape } from '../media/grid';
import { K30_AREAS, K30_SECS } from '../sections';
import { K30 } from '../state';
import type { NewPost } from '../types';
import { k30Load } from './load';

/** The town's page: what its people share, thank for and ask. */

const WRITE: Partial<Record<Section | '', Word>> = {
  ask: 'Ask or raise something',
  thanks: 'Say thank you',
};

const tab = ([key, name]: [string, Word]): Html => {
  const on = key === K30.sec;
  return html`<button role="tab" class="${on && 'on'}" aria-selected="${String(on)}" ${tap('feedOnly', {
    sec: key as Section | '',
  })}>${label(name)}</button>`;
};

const area = (name: string): Html => {
  const on = name === K30.area;
  return html`<button class="${on && 'on'}" aria-pressed="${String(on)}" ${tap('feedOnly', { area: name })}>${name || html`All of Zandrel`}</button>`;
};

/** The operator's pages elsewhere. */
const followUs = (): Html =>
  html`<aside class="k30fo"><p><b>${mainHandle() || 'Marhalo Zandrel'}</b><small>${SOCIAL.map(
    ([, network]) => network,
  ).join(', ')}</small></p><button class="btn" ${tap('v37Follow')}>Follow us</button></aside>`;

/** Draws the page from its beginning: what stands above the posts, the posts, and what stands below. */
export function showFeed(above: Html, below: Html | false = false): void {
  const body = $('jamiiBody')!;
  K30.list = [];
  K30.more = true;
  draw(
    body,
    html`<div class="k30cm">${above}<div id="k30feed"><div class="k30wt"><p>Loading…</p>${V38_SK}</div></div><div id="k30end"></div>${below}</div>`,
  );
  for (const row of body.querySelectorAll('.hscroll')) toChosen(row);
  $('k30feed')!.addEventListener('load', keepShape, true);
  void k30Load(true);
}

/** The button that begins a post. */
export const writeButton = (says: Html, start: NewPost = {}): Html =>
  html`<button class="k30new" ${tap('k30Compose', start)}>${ki('plus')}<span>${says}</span></button>`;

export const renderJamii = hookPoint('renderJamii', (): void => {
  if (!$('jamiiBody')) return;
  showFeed(
    html`<p class="k30in">Zandrel news, moments and the people who make it.</p><div class="k30cs tab-row hscroll k22m" role="tablist" aria-label="Sections">${Object.entries(
      K30_SECS,
    ).map(
      tab,
    )}</div><div class="k30ca chip-row hscroll k22m">${['', ...K30_AREAS].map(area)}</div><div id="k30ask"></div>${writeButton(
      label(WRITE[K30.sec] ?? 'Share a moment'),
    )}<div id="k30team"></div>`,
    followUs(),
  );
  void run(call('k30AskBook'));
}, ['circles', 'members gate']);

/** Shows one section or area, or all of them again. */
export function feedOnly(chosen: { sec: Section | '' } | { area: string }): void {
  Object.assign(K30, chosen, { linked: 0 });
  renderJamii();
  const row = 'sec' in chosen ? '.k30cs' : '.k30ca';
  document.querySelector<HTMLElement>(`${row} .on`)?.focus({ preventScroll: true });
}

/** Opens the page with one post first, which a link has named; a section, when that is meant too. */
export function openLinkedPost(id: number, sec = K30.sec): void {
  if (!id) return;
  Object.assign(K27, { cf: 0, jt: '' });
  Object.assign(K30, { linked: id, sec });
  go('jamii');
}

/** Back to the page finds it as it was left, unless it was left by somebody else. */
export function feedBack(): void {
  const left = V34.stack.findLast(({ tab }) => tab === 'jamii');
  if (left && K30.list.length) v34Restore(left);
  else go('jamii');
}
