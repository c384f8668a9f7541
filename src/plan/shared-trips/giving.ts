/*
 * Fetches the community money in one request and opens a sheet with the totals, the receivers and
 * what was sent. Each receiver and each gift becomes one list item, drawn from the answer alone;
 * nothing is kept between two openings.
 */
import '../group-trips/group-trips.css';
import './shared-trips.css';
import { fullPage } from '../../places/page/full-page';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, fact, facts, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { staying } from '../../shell/views/staying';
import type { Giving } from './types';

/** Where the money goes that shared trips set aside for the town. */

const cause = ({ name, slug, what, url }: Giving['causes'][number]): Html =>
  html`<li>${
    slug ? html`<button class="link" ${tap(fullPage('shop', slug))}>${name} ›</button>` : html`<b>${name}</b>`
  }<p>${what}</p>${url && html`<button class="btn" ${tap('openExt', url)}>Give directly</button>`}</li>`;

/**
 * An absent or empty note becomes false, so no dash is left hanging after the cause.
 */
const gift = ({ sent_on, amount, cause: to, note }: Giving['gifts'][number]): Html =>
  html`<li><small>${nice(sent_on)}</small><p>${html`${money(amount)} sent to ${to}`}${Boolean(note) && ` — ${note}`}</p></li>`;

export async function v336Giving(): Promise<void> {
  // Taken before the request goes out, so that `still` can tell afterwards whether the view was
  // left meanwhile.
  const still = staying();
  try {
    const { how, set_aside, sent, causes, gifts } = await api<Giving>('GET', 'giving');
    // An answer that comes too late is dropped; otherwise a sheet would open over whatever the
    // person has gone on to.
    if (!still()) return;
    // Without receivers a notice takes the place of the list, while the heading for gifts is left
    // out altogether when there are none.
    openSheet(
      html`${sheetHead(html`Zandrel together`, { sub: serverText(how) })}${facts(
        fact('Set aside so far', money(set_aside)),
        fact('Sent so far', money(sent)),
      )}<h3>Who receives it</h3>${
        causes.length
          ? html`<ul class="gt-l">${causes.map(cause)}</ul>`
          : empty(html`The team has not named the organisations yet.`, false)
      }${gifts.length > 0 && html`<h3>What has been sent</h3><ul class="gt-l">${gifts.map(gift)}</ul>`}`,
    );
  } catch (error) {
    tell(error);
  }
}
