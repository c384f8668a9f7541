import { DB } from '../../places/catalogue/db';
import { NOBODY, whose } from '../../server/account/person';
import { signInFirst } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { panelTitle, qzwStatus } from '../../shell/panel/panel';
import { errorUnder } from '../../shell/parts/form';
import { surePrice } from '../../shell/parts/sure';
import { mayLeave } from '../../shell/sheets/unsent';
import { serverText } from '../../shell/text/words';
import { QZW_STEPS, qzwKind } from '../catalog';
import { heldOf, isShown, isUnsent, type NotTaken, notTaken, qzwQueue, saveHeld } from '../queue';
import { qzwSess, UNITS } from '../state';
import { saysOf } from '../two-editors';
import type { ListingDraft, ListingStatus } from '../types';
import { lacksOf, PHOTOS } from './lacks';
import { LAST, stepView } from './step-view';
import { titleOf } from './title';

/** Draws the steps of the wizard and leads from one to the next. */

/** The names of the steps: a section may have words of its own. */
function qzwStepTitles(): Html[] {
  const own = qzwKind(qzwSess?.it?.kind)?.steps;
  return own ? own.map(title => html`${serverText(title)}`) : QZW_STEPS.map(title => label(title));
}

/** Draws the open step: from its top when it is another one. */
export function qzwRender(): void {
  const body = $('qzwB');
  if (!body || !qzwSess) return;
  const { it, step } = qzwSess;
  const same = body.dataset.step === String(step);
  const { scrollTop } = body;
  const view = stepView(it ? step : 1);
  draw(body, html`${view?.markup(it!)}`);
  body.dataset.step = String(step);
  qzwTabs();
  body.scrollTop = same ? scrollTop : 0;
  if (it) view?.drawn?.(it, body);
  const left = it && notTaken(it);
  if (left) sayNotTaken(left);
}

/** The reason stands under the field, too, where only one was changed. */
export function sayNotTaken({ refused, fields: [name, ...others] }: NotTaken): void {
  qzwStatus(html`Not saved: ${refused}`, true);
  const body = $('qzwB');
  const field = !others.length && body?.querySelector<HTMLInputElement>(`[name="${name}"]`);
  if (body && field) errorUnder(field, body, html`${serverText(refused)}`);
}

/** Whether a step has all that the server asks for. */
function qzwStepOk(step: number): boolean {
  const { it } = qzwSess ?? {};
  if (!it) return false;
  const lacks = lacksOf(it).filter(one => (step === LAST ? one.refused : one.step === step && !one.comes));
  return !lacks.length && (step !== LAST || it.check.ok);
}

function tab(title: Html, at: number): Html {
  const step = at + 1;
  const { it, step: shown } = qzwSess!;
  const ok = qzwStepOk(step);
  return html`<button class="${it && (ok ? 'ok' : 'miss')}" ${step === shown && html`aria-current="step"`} ${!it && step > 1 && html`disabled`} ${tap('qzwGo', step)}>${
    ok && html`✓ `
  }${step}. ${title}</button>`;
}

/** Draws the row of steps, the bar, the title and the buttons anew; the step itself stays as it is. */
export function qzwTabs(): void {
  if (!qzwSess || !$('qzw')) return;
  const { it, step } = qzwSess;
  redraw(
    $('qzwTabs'),
    html`<nav id="qzwTabs" class="hscroll chip-row" aria-label="Steps">${qzwStepTitles().map(tab)}</nav>`,
  );
  const here = $('qzwTabs')!.querySelector<HTMLElement>('[aria-current]');
  if (here)
    here.parentElement!.scrollLeft =
      here.offsetLeft - (here.parentElement!.clientWidth - here.offsetWidth) / 2;
  $('qzwBar')!.querySelector('i')!.style.width = `${it?.check.score ?? 0}%`;
  panelTitle(it ? titleOf(it.title) : html`New listing`);
  redraw($('qzwF'), foot(step, it));
  $('qzw')!.toggleAttribute('data-unsent', isUnsent(it) && isShown(it!));
}

/** What was changed in a listing that others see, and the button that puts it in force. */
function held(draft: ListingDraft | null): Html | false {
  if (!draft || !isShown(draft)) return false;
  const waits = heldOf(draft);
  return (
    waits !== undefined &&
    html`<div class="qzw-held"><p><b>Not saved yet</b><span>${dotted(saysOf(waits.held, draft), ...waits.beside.map(label))}</span></p><button class="btn gold" ${tap(
      'qzwSaveHeld',
      self,
    )}>${draft.status === 'live' ? html`Change it for guests` : html`Save`}</button></div>`
  );
}

/** What the same business asks for others of the kind: a price with a nought too few is no price of its own. */
function amongOthers({ business, cat, unit }: ListingDraft): number {
  const prices = DB.items
    .filter(one => one.shop?.slug === business.slug && one.cat === cat && unit.endsWith(one.unit ?? ''))
    .map(({ price }) => price)
    .filter(Boolean)
    .sort((a, b) => a - b);
  return prices[Math.floor(prices.length / 2)] ?? 0;
}

/** Whichever button puts a new or a changed price in force asks about it. */
export function sureOfHeld(button: HTMLButtonElement): boolean {
  const draft = qzwSess?.it;
  if (draft && !isShown(draft)) return surePrice(button, [amongOthers(draft), Number(draft.price)]);
  const { from, held } = heldOf(draft) ?? {};
  return surePrice(button, [Number(from?.price), Number(held?.price)]);
}

export async function qzwSaveHeld(button: HTMLButtonElement): Promise<void> {
  if (!sureOfHeld(button)) return;
  const saved = saveHeld();
  // It is on its way from now on, and whoever closes the listing leaves nothing; what is refused can be sent again.
  qzwStatus('Saving…');
  qzwTabs();
  await saved;
  if (whose() === NOBODY) signInFirst();
  qzwTabs();
}

/** How many photos are asked for stands nowhere else in their step. */
function morePhotos(draft: ListingDraft | null): Html | false {
  const lack = draft && lacksOf(draft).findLast(one => one.step === PHOTOS && !one.comes && !one.refused);
  return Boolean(lack) && html`<p class="qzw-need"><b>Before it can go live:</b> ${lack!.what}</p>`;
}

const SENT: ListingStatus[] = ['live', 'pending'];

/** All of it is where guests find it, or with those who look at it first. */
const isSent = (draft: ListingDraft | null): boolean =>
  draft !== null && SENT.includes(draft.status) && !heldOf(draft);

const done = (): Html => html`<button class="btn gold" ${tap('qzwClose')}>Done</button>`;

const publishes = (draft: ListingDraft | null): Html =>
  html`<button class="btn gold" ${!draft && html`disabled`} ${tap('qzwPublish')}>Publish</button>`;

const foot = (step: number, draft: ListingDraft | null): Html =>
  html`<footer id="qzwF">${held(draft)}${step === PHOTOS && morePhotos(draft)}<button class="btn" ${step === 1 && html`disabled`} ${tap('qzwGo', step - 1)}>Back</button>${
    step < LAST
      ? html`<button class="btn gold" ${!draft && html`disabled`} ${tap('qzwNext')}>Next</button>`
      : step === LAST && (isSent(draft) ? done() : publishes(draft))
  }</footer>`;

/** Shows a step; a draft remembers the furthest one. */
export function qzwGo(step: number): void {
  const { it } = qzwSess ?? {};
  if (!qzwSess || step < 1 || step > UNITS || (step > 1 && !it)) return;
  if (!mayLeave($('qzwB'))) return;
  if (it && !isShown(it)) void saveHeld(it);
  qzwSess.step = step;
  if (it?.status === 'draft' && step > it.draft_step && step <= LAST) qzwQueue({ draft_step: step });
  qzwRender();
  $('qzwB')?.focus({ preventScroll: true });
}

export const qzwNext = (): void => qzwGo(qzwSess!.step + 1);
