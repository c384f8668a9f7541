import './urgent.css';
import { v38Go } from '../../places/sharing/start-links';
import { type Api, api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { hourOf } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, insert, redraw } from '../../shell/page';
import { mixedText } from '../../shell/text/words';
import { leavePanel, ring, sayWanted } from '../../shell/wanted';
import type { ServerNote } from '../types';
import { v38Load, v38Mark } from './notes';
import { type AlertNote, V38 } from './state';

/** What cannot wait stands above every screen, with a sound. A call for help stays until somebody has answered it. */

/** Calls that somebody cannot answer right now come again at these moments. */
const again = new Map<string, number>();
const LATER = 3 * 60_000;
/** Work that was offered so long ago is closed, ms. */
const WORK_LASTS = 3_600_000;

function isUp({ id, urgent, is_read, created_at }: AlertNote): boolean {
  if (urgent === 'call') return (again.get(id) ?? 0) <= now();
  return !!urgent && !is_read && (urgent !== 'work' || now() - created_at < WORK_LASTS);
}

/** Whoever has answered a call takes that back here, and later where the note stands in the list. */
export const cannotCome = ({ id, urgent }: AlertNote): Html | false =>
  urgent === 'mine' &&
  html`<button class="btn" ${tap('urgentCannot', id, self)}>I can’t come after all</button>`;

/** What the person has answered has opened already. */
const leadsTo = ({ urgent, link }: AlertNote): string => (urgent === 'mine' ? '' : link);

const buttons = (note: AlertNote): Html =>
  note.urgent === 'call'
    ? html`<button class="btn" ${tap('urgentAnswer', note.id, self)}>I answer this call</button><button class="btn" ${tap('urgentLater', note.id)}>Not now</button>`
    : html`<button class="btn" ${tap('urgentRead', note.id)}>${leadsTo(note) ? html`Open` : html`OK`}</button>${cannotCome(note)}`;

const row = (note: AlertNote): Html =>
  html`<section data-id="${note.id}"><b>${mixedText(note.title)}</b><p>${note.body && html`${mixedText(note.body)} · `}${hourOf(
    note.created_at,
  )}</p><div class="x-two">${buttons(note)}</div></section>`;

/** What has been heard already, and when the last sound was. */
let heard = new Set<string>();
let rang = 0;
/** As long as nobody answers it is heard again, ms. */
const RINGS_EVERY = 30_000;

/** Shows the urgent notes as they are now. */
export function showUrgent(): void {
  const up = V38.server.filter(isUp);
  const shown = $('urgent');
  const isNew = up.some(({ id }) => !heard.has(id));
  heard = new Set(up.map(({ id }) => id));
  if (!up.length) return shown?.remove();
  const markup = html`<aside id="urgent" aria-label="Urgent"><div role="status">${up.map(row)}</div></aside>`;
  if (shown) redraw(shown, markup);
  else insert(document.body, 'append', markup);
  if ((isNew || now() - rang >= RINGS_EVERY) && ring()) rang = now();
}

const noteWith = (id: string): AlertNote | undefined => V38.server.find(note => note.id === id);

/** The first to answer has the call, and whoever called hears of it. */
export async function urgentAnswer(id: string, button: HTMLButtonElement): Promise<void> {
  const link = noteWith(id)?.link ?? '';
  const mine = await sendOnce(button, () => (api as Api)('POST', `me/notes/${id}/answer`));
  void v38Load(true);
  if (!mine) return;
  leavePanel();
  await v38Go(link);
}

/** The others are called again, and whoever called hears it. */
export async function urgentCannot(id: string, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, () => (api as Api)('POST', `me/notes/${id}/cannot`));
  void v38Load(true);
}

export function urgentLater(id: string): void {
  again.set(id, now() + LATER);
  showUrgent();
}

/** Somebody waits for an answer, and whoever can give it does something else. */
export const heardWanted = ({ id, title, body }: ServerNote): void =>
  sayWanted(html`${mixedText(title)}`, html`${mixedText(body)}`, call('urgentRead', String(id)));

export async function urgentRead(id: string): Promise<void> {
  const note = noteWith(id);
  if (!note) return;
  v38Mark([note]);
  await v38Go(leadsTo(note));
}
