import './packages.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { dayText } from '../../shell/calendar/day-text';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, notLoaded, peopleText, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { joined, money } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { sampleMark } from './find';
import { k25Load } from './load';
import { K25 } from './state';
import type { PackageRequest, PackageStatus, PackageWish } from './types';

/** What was asked for: as the guest sees it, and as the team answers it. */

const STATUS: Record<PackageStatus, Word> = {
  new: 'Waiting for the team',
  confirmed: 'Confirmed',
  declined: 'Not possible',
  done: 'Done',
};

const when = ({ day, time, people }: PackageWish): Html =>
  html`${dayText(day)} · ${time} · ${peopleText(people)}`;

const ownRow = ({ title, choices, status, total }: PackageRequest): Html =>
  html`<li><div><b>${title}</b><small>${when(choices)}</small><small class="${
    status === 'confirmed' && 'good'
  }">${STATUS[status] ? label(STATUS[status]) : status}</small></div><b>${money(total)}</b></li>`;

/** Fills the open sheet with the answer of the server. */
async function fill(id: string, path: string, row: (request: PackageRequest) => Html): Promise<void> {
  try {
    const { requests } = await api<{ requests: PackageRequest[] }>('GET', path);
    draw(
      $(id),
      requests.length
        ? html`<ul class="pg-l">${requests.map(row)}</ul>`
        : empty(html`No requests yet.`, false),
    );
  } catch (error) {
    draw($(id), notLoaded(error));
  }
}

export async function k25Mine(): Promise<void> {
  if (!needAccount(call('k25Mine'))) return;
  openSheet(html`${sheetHead(html`My package requests`)}<div id="k25m">${greyLines()}</div>`);
  await fill('k25m', 'me/packages', ownRow);
}

// ---- the team ----

const ANSWERS: [status: PackageStatus, name: Word][] = [
  ['confirmed', 'Confirmed'],
  ['declined', 'Declined'],
  ['done', 'Done'],
];

/** The names of what was chosen, where the phone knows the package. */
function chosen({ title }: PackageRequest, { menu, servings, extras }: PackageWish): Html[] {
  const one = K25.pk.find(known => known.title === title);
  const name = (key: string, list: readonly { k: string; n: string }[] = []): string =>
    list.find(({ k }) => k === key)?.n ?? key;
  const added = extras.map(key => name(key, one?.extras)).join(', ');
  return [
    ...(menu ? [html`Menu: ${name(menu, one?.menus)} × ${servings}`] : []),
    ...(added ? [html`Extras: ${added}`] : []),
  ];
}

const teamRow = (request: PackageRequest): Html => {
  const { id, title, who, sample, choices, total, status } = request;
  return html`<li><div><b>${title}${sampleMark(sample)}</b><small>${joined(who)} · ${when(choices)} · ${
    choices.jetty
  }</small>${chosen(request, choices).map(line => html`<small>${line}</small>`)}</div><b>${money(
    total,
  )}</b><div class="seg">${ANSWERS.map(
    ([answer, name]) =>
      html`<button aria-pressed="${String(answer === status)}" ${tap('k25ReqSet', id, answer)}>${label(name)}</button>`,
  )}</div></li>`;
};

export async function k25Reqs(): Promise<void> {
  if (!isOpen('sheet') || !$('k25r'))
    openSheet(html`${sheetHead(html`Package requests`)}<div id="k25r">${greyLines()}</div>`);
  await fill('k25r', 'admin/packages/requests', teamRow);
}

export async function k25ReqSet(id: number, status: PackageStatus): Promise<void> {
  try {
    await api('POST', `admin/packages/requests/${id}`, { status });
    await k25Reqs();
  } catch (error) {
    tell(error);
  }
}

/** Adds the sample packages, or takes them all away. */
export async function k25Samples(action: 'add' | 'remove'): Promise<void> {
  try {
    const { packages } = await api<{ packages: number }>('POST', 'admin/packages/samples', { action });
    await k25Load();
    toast(action === 'remove' ? html`Sample packages removed` : html`${packages} sample packages added`);
  } catch (error) {
    tell(error);
  }
}
