/*
 * Shows the team what guests have requested and lets them answer each request with one of three
 * buttons. `k25Reqs` opens the sheet if needed and leaves loading and drawing to the shared
 * `fill`, with `teamRow` for the rows. A tap on an answer runs `k25ReqSet`, which posts it and
 * then reads the whole list again, so the buttons show what the server has stored. Sample packages
 * are added and removed from here as well.
 */
import './packages.css';
import { answeredFirst } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendOnce, tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { dial, sampleMark, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { sure } from '../../shell/parts/sure';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { k25Load } from './load';
import { fill, when } from './requests';
import { K25 } from './state';
import type { PackageRequest, PackageStatus, PackageWish } from './types';

/** The team answers what guests have asked for. */

const ANSWERS: [status: PackageStatus, name: Word][] = [
  ['confirmed', 'Confirmed'],
  ['declined', 'Declined'],
  ['done', 'Done'],
];

/** The names of what was chosen, where the phone knows the package. */
function chosen({ title }: PackageRequest, { menu, servings, extras }: PackageWish): Html[] {
  // A request carries a title but no slug, so the title has to find the package. If none matches,
  // `name` falls back to the bare keys.
  const one = K25.pk.find(known => known.title === title);
  const name = (key: string, list: readonly { k: string; n: string }[] = []): string =>
    list.find(({ k }) => k === key)?.n ?? key;
  const added = extras.map(key => name(key, one?.extras)).join(', ');
  // Three servings of a menu named "Fish" read "Menu: Fish × 3". An empty menu key or an empty
  // list of extras leaves its line out.
  return [
    ...(menu ? [html`Menu: ${name(menu, one?.menus)} × ${servings}`] : []),
    ...(added ? [html`Extras: ${added}`] : []),
  ];
}

/**
 * A request that is `new` or `off` has none of the buttons pressed, as neither status is among
 * ANSWERS. The `mark` that came with the row goes back with the answer.
 */
const teamRow = (request: PackageRequest): Html => {
  const { id, title, who, phone, sample, choices, total, status, mark, to_pay } = request;
  return html`<li class="x-box" data-code="${id}"><div><b>${title}${sampleMark(sample)}</b><small>${who}${phone && html` ${dial(`+${phone}`)}`} · ${when(choices)} · ${
    choices.jetty
  }</small>${chosen(request, choices).map(line => html`<small>${line}</small>`)}${to_pay && html`<small>Not paid yet</small>`}${status === 'off' && html`<small>Cancelled</small>`}</div><b>${money(
    total,
  )}</b><div class="seg">${ANSWERS.map(
    ([answer, name]) =>
      html`<button aria-pressed="${String(answer === status)}" ${tap('k25ReqSet', id, answer, self, mark)}>${label(name)}</button>`,
  )}</div></li>`;
};

/** The team's list of packages that were asked for. */
export async function k25Reqs(): Promise<void> {
  // After an answer the list is usually still open, and then it is redrawn in place, without a new
  // sheet and its grey lines.
  if (!isOpen('sheet') || !$('k25r'))
    openSheet(html`${sheetHead(html`Package requests`)}<div id="k25r">${greyLines()}</div>`);
  await fill('k25r', 'admin/packages/requests', teamRow);
}

/** Answers a request; a no is asked about first. Whom a colleague has come before reads the list as it is now. */
export async function k25ReqSet(
  id: number,
  status: PackageStatus,
  button: HTMLButtonElement,
  mark?: string,
): Promise<void> {
  if (status === 'declined' && !sure(button, 'Refuse it?')) return;
  await sendOnce(button, async () => {
    // A failed post goes to `answeredFirst`. Unless that throws, the list is read again, which
    // also gives the rows their current marks.
    await api('POST', `admin/packages/requests/${id}`, { status, mark }).catch(answeredFirst);
    await k25Reqs();
  });
}

/** Adds the sample packages, or takes them all away. */
export async function k25Samples(action: 'add' | 'remove'): Promise<void> {
  try {
    const { packages } = await api<{ packages: number }>('POST', 'admin/packages/samples', { action });
    // The packages are loaded again before the message appears; if either step fails, `tell` gets
    // the error and no success is shown.
    await k25Load();
    toast(action === 'remove' ? html`Sample packages removed` : html`${packages} sample packages added`);
  } catch (error) {
    tell(error);
  }
}
