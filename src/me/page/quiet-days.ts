import './quiet-days.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import type { QuietDays } from '../types';

/** What a business may do about the quiet days ahead. */

/** The last answer, and whose business it is about. */
const last = { who: 0, ideas: [] as QuietDays['ideas'] };
const MOST = 2;

const list = (): Html =>
  html`${last.ideas.slice(0, MOST).map(({ idea }) => html`<p class="me-idea"><span>💡</span>${serverText(idea)}</p>`)}`;

export const quietDays = (): Html | false =>
  SV.user?.role === 'provider' && html`<div id="k35me">${last.who === SV.user.id && list()}</div>`;

/** Asks once in a run for each person, after the page has been drawn. */
export async function k35Me(): Promise<void> {
  const { user } = SV;
  if (user?.role !== 'provider' || last.who === user.id) return;
  const answer = await api<QuietDays>('GET', 'me/quiet').catch(() => undefined);
  if (!Array.isArray(answer?.ideas) || SV.user?.id !== user.id) return;
  Object.assign(last, { who: user.id, ideas: answer.ideas });
  const place = $('k35me');
  if (place) draw(place, list());
}
