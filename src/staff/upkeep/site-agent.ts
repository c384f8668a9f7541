/*
 * Draws the site agent's tab: a button to ask for advice, the last advice if there is one, and
 * today's check. v345Agent fetches everything in one answer and hands it to page, which builds the
 * sections from the smaller templates. v345Ask posts the request and does not use the answer's
 * content; on success it calls v345Agent, which fetches the new state. Links in both sections go
 * through the same table of places.
 */
import './upkeep.css';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, notLoaded, tag } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import type { AdvicePoint, FixPlace, SiteAdvice, SiteCheck } from './types';

/** The daily check of the town's data, and what the agent would do next. It only suggests. */

const inAdmin = (): Action => call('openExt', img('/admin/'));

/** Where each thing is put right. */
const V345_GO: Record<FixPlace, [name: Word, action: () => Action]> = {
  problems: ['Problems and ideas', () => call('v35Problems')],
  vendors: ['My vendors', () => call('v322Vendors')],
  items: ['Data check', () => call('k25Check')],
  vetting: ['Approve', () => call('xTeam')],
  ads: ['The adverts', () => call('v345Open', 'ads')],
  rounds: ['Delivery rounds', () => call('v343Rounds')],
  words: ['Problems and ideas', () => call('v35Problems')],
  settings: ['Admin', inAdmin],
};

/**
 * The place arrives as plain text, so the cast proves nothing and the fallback does the work:
 * “ads” leads to the adverts, while a name outside the table, such as “payments”, becomes “Admin
 * ›”.
 */
function goes(where: string): Html {
  const [name, action] = V345_GO[where as FixPlace] ?? V345_GO.settings;
  return html`<button class="link" ${tap(action())}>${label(name)} ›</button>`;
}

/**
 * An empty list gives false, so its heading is left out as well.
 */
const points = (title: Word, list: readonly AdvicePoint[]): Html | false =>
  list.length > 0 &&
  html`<h3>${label(title)}</h3><ul class="uk-l">${list.map(
    point =>
      html`<li class="x-box"><b>${point.title}</b><small class="mut">${point.why}</small>${goes(point.where)}</li>`,
  )}</ul>`;

/**
 * The first 16 characters keep the time to the minute: 2026-12-24T08:00:00 becomes
 * 2026-12-24T08:00.
 */
const advice = ({ at, by, summary, fix, ideas }: SiteAdvice): Html =>
  html`<section class="x-rx"><div><h3>The agent’s last advice</h3><small class="mut">${dotted(
    moment(at.slice(0, 16)),
    by && html`asked by ${by}`,
  )}</small></div><p>${summary}</p>${points('Fix next', fix)}${points('Ideas', ideas)}</section>`;

/**
 * A level that is not listed here gets a tag without a special look.
 */
const LOOKS: Record<string, 'bad' | 'gold'> = { high: 'bad', warn: 'gold' };

const check = ({ level, title, n, why, list, where }: SiteCheck['checks'][number]): Html =>
  html`<details><summary><b>${serverText(title)}</b>${tag(String(n), LOOKS[level] ?? '')}</summary><p>${serverText(why)}</p><ul>${list.map(
    line => html`<li>${line}</li>`,
  )}</ul>${goes(where)}</details>`;

/**
 * Without the AI key only the asking is switched off; earlier advice and the check are still
 * drawn.
 */
const page = ({ at, ai, agent, checks }: SiteCheck): Html =>
  html`<button class="btn gold wide" ${!ai && html`disabled`} ${tap('v345Ask', self)}>Ask the agent what to fix next</button><p class="x-text mut">${
    ai
      ? html`It reads today’s check and suggests. It never changes, publishes, pays or deletes anything.`
      : html`Add the AI key in Admin → Settings → Yavo to ask the agent. The check below works without it.`
  }</p>${agent && advice(agent)}<section class="uk-c"><h3>Today’s check · ${moment(at.slice(0, 16))}</h3>${
    checks.length ? checks.map(check) : empty(html`Nothing to report today.`, false)
  }</section>`;

/** Draws the tab of the advertising screen. */
export async function v345Agent(): Promise<void> {
  const body = $('v345Agent');
  // The tab may not be on the page, and then nothing is requested.
  if (!body) return;
  // A failure becomes an ordinary value, so the next line can draw either the page or the reason
  // it did not load.
  const found = await api<SiteCheck>('GET', 'team/site-check').catch((error: Error) => error);
  draw(body, found instanceof Error ? notLoaded(found) : page(found));
}

export async function v345Ask(button: HTMLButtonElement): Promise<void> {
  // The label has to be read before the waiting text replaces it, or there would be nothing to put
  // back after a failure.
  const before = button.textContent;
  // The request is started but not awaited yet, so the waiting text shows while it runs.
  const asked = sendOnce(button, () => api('POST', 'team/site-agent', {}));
  draw(button, html`The agent is reading the numbers…`);
  // On success the whole tab is drawn again, and the button gets its usual label with it.
  if (await asked) await v345Agent();
  else draw(button, html`${before}`);
}
