import './open-asks.css';
import { api } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { K30_STATE } from '../sections';
import type { CommunityPost } from '../types';

/** What the town is asking right now, at the top of its day. */

const FRESH = 60_000;
const SHOWN = 3;

/** The questions as they were last read, and when. */
const ASKS = { list: [] as CommunityPost[], at: Number.NEGATIVE_INFINITY };

/** A question has changed: the next look asks the server. */
export const forgetAsks = (): void => {
  ASKS.at = Number.NEGATIVE_INFINITY;
};

async function k30Asks(): Promise<CommunityPost[]> {
  if (now() - ASKS.at < FRESH) return ASKS.list;
  const answer = await api<{ asks?: CommunityPost[] }>('GET', 'community/asks').catch(() => undefined);
  if (answer) Object.assign(ASKS, { list: answer.asks ?? [], at: now() });
  return ASKS.list;
}

const row = ({ id, body, state = 'open' }: CommunityPost): Html =>
  html`<button ${tap(call('closeSheet'), call('openLinkedPost', id, 'ask'))}><span>${body}</span><i class="x-tag s-${state}">${label(
    K30_STATE[state] ?? K30_STATE.open,
  )}</i></button>`;

/** Puts them over what the sheet tells of the day; it may have gone on meanwhile. */
export async function k30TodayAsks(): Promise<void> {
  const day = $('k19b')?.firstElementChild;
  const asks = await k30Asks();
  if (asks.length && day?.isConnected && !document.querySelector('.k30ta'))
    insert(
      day,
      'before',
      html`<section class="x-aside k30ta"><b>Zandrel right now</b>${asks.slice(0, SHOWN).map(row)}</section>`,
    );
}
