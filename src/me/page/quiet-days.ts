import './quiet-days.css';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import type { QuietDays } from '../types';

/** What a business may do about the quiet days ahead. */

/** The last answer, and whose business it is about. */
const last = { of: '', ideas: [] as QuietDays['ideas'] };
const MOST = 2;

const list = (): Html =>
  html`${last.ideas.slice(0, MOST).map(({ idea }) => html`<p class="x-aside me-idea"><span>💡</span>${serverText(idea)}</p>`)}`;

export const quietDays = (): Html | false =>
  SV.user?.role === 'provider' && html`<div id="k35me">${last.of === workedOn() && list()}</div>`;

/** Asks once in a run for each business, after the page has been drawn. */
export async function k35Me(): Promise<void> {
  const of = workedOn();
  if (SV.user?.role !== 'provider' || last.of === of) return;
  const answer = await api<QuietDays>('GET', ofBusiness(of, 'me/quiet')).catch(() => undefined);
  if (!Array.isArray(answer?.ideas) || workedOn() !== of) return;
  Object.assign(last, { of, ideas: answer.ideas });
  const place = $('k35me');
  if (place) draw(place, list());
}
