/*
 * Draws the team's advert screen, with a list, a view by space and a tab that another operation
 * fills. v345Open is the way in: it checks the account, draws what V345 still holds, reads adverts
 * and numbers together, stores them there and draws again. The list and the spaces are built from
 * V345 alone, so they must be drawn after it is filled. Changes made here or in the editor end in
 * advertsChanged, which reads everything anew.
 */
import './adverts.css';
import '../fields.css';
import { accountComes } from '../../server/account/need-account';
import { v9Team } from '../../server/account/rights';
import { changedMeanwhile } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { untilWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { empty, notLoaded, tag } from '../../shell/parts/parts';
import { V38_SK } from '../../shell/parts/skeleton';
import { S } from '../../shell/state';
import { smallPhoto } from '../../shell/storage/light-copies';
import { tenths } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { SPACE_KEYS } from '../kinds';
import { promoLoad } from '../promos';
import type { PromotionNumbers, Space, TeamPromotion } from '../types';
import { spacesOf, V345_SPACES, v345Name, v345Where } from './tables';

/** The team's screen "Advertising": every advert with its numbers, and what runs in each space. */

type Tab = 'ads' | 'spaces' | 'agent';

/**
 * Shared with the editor, which looks up the advert to edit in P, so an id has to be in this list
 * before its form can show its words.
 */
export const V345 = {
  tab: 'ads' as Tab,
  /** All adverts as they were read last, and their numbers by id. */
  P: [] as TeamPromotion[],
  stats: {} as Record<number, PromotionNumbers>,
};

const TABS: Record<Tab, Word> = { ads: 'Adverts', spaces: 'Spaces', agent: 'Site agent' };
/**
 * The agent tab has no entry because v345Open returns before it would look here.
 */
const DRAWN = { ads: v345List, spaces: v345Spaces };

const tabs = (): Html =>
  html`<div class="tab-row hscroll" role="tablist">${Object.entries(TABS).map(([tab, name]) => {
    const on = tab === V345.tab;
    return html`<button role="tab" class="${on && 'on'}" aria-selected="${String(on)}" ${tap('v345Open', tab as Tab)}>${label(name)}</button>`;
  })}</div>`;

/** The team's page of adverts. */
export async function v345Open(tab: Tab = V345.tab): Promise<void> {
  if (accountComes()) return;
  if (!v9Team()) return toast(html`For the Marhalo Zandrel team`);
  V345.tab = tab;
  const body = v30View('v345', 'Adverts');
  const page = (inside: Html): void => draw(body, html`${tabs()}<div class="ad-l">${inside}</div>`);
  // This tab reads no adverts: it draws a placeholder and hands over to the v345Agent operation.
  if (tab === 'agent') {
    page(html`<div id="v345Agent">${V38_SK}</div>`);
    return void run(call('v345Agent'));
  }
  // What was read before shows until the news are there.
  page(V345.P.length ? DRAWN[tab]() : V38_SK);
  // The two requests fail differently. Without numbers the list is still useful, so they become an
  // empty object and each row falls back to NONE. A failed list is passed on as an Error value, so
  // that Promise.all still resolves and the page can say what went wrong.
  const [all, stats] = await Promise.all([
    api<TeamPromotion[]>('GET', 'team/promos').catch((error: Error) => error),
    api<typeof V345.stats>('GET', 'team/promos/stats').catch(() => ({})),
  ]);
  // The person may have gone to another screen or tab during the wait; drawing now would put this
  // answer under the wrong tab.
  if (S.tab !== 'v345' || V345.tab !== tab) return;
  if (all instanceof Error) return page(notLoaded(all));
  // Stored after the error check, so a failed reading leaves the earlier list in V345 for the next
  // opening.
  Object.assign(V345, { P: all, stats });
  page(DRAWN[tab]());
}

/** An advert has changed: its list and this phone's own banners follow. */
export async function advertsChanged(): Promise<void> {
  // Not waited for, as the team's screen does not depend on it; `true` passes over the usual pause
  // between two readings.
  void promoLoad(true);
  // The agent tab shows no adverts, so a change made from there leads to the list, where its
  // result can be seen.
  if (S.tab === 'v345') await v345Open(V345.tab === 'agent' ? 'ads' : V345.tab);
}

// ---- the list ----

/** How an advert stands: the first line that holds. */
function state({ status, starts, ends, waits, places }: TeamPromotion): [says: Html, look?: 'good' | 'gold'] {
  const today = townDay();
  // The order decides. What an advert waits for comes before its status, so one that waits is not
  // called paused. Days compare as text, year first; an empty start is never later than today, and
  // an advert still runs on its last day.
  if (waits === 'payment') return [html`Not paid yet`, 'gold'];
  if (waits === 'team') return [html`Paid, to check`, 'gold'];
  if (status !== 'live') return [html`Paused`];
  if (ends && ends < today) return [html`Ended`];
  if (starts > today) return [html`Starts ${nice(starts)}`, 'gold'];
  // An advert can be live and within its days yet name just spaces that no longer exist; then
  // spacesOf is empty.
  return spacesOf({ places }).length
    ? [label('Live|advert'), 'good']
    : [html`Not shown in the app now`, 'gold'];
}

const HIGHEST = 22;

function v345Bars(days: PromotionNumbers['days']): Html | false {
  if (!days.length) return false;
  // The 1 keeps days without any views from dividing by zero. With a best day of 40 views, a day
  // of 10 becomes 10 / 40 * 22 = 5.5, so 6 pixels; a day of none still gets 2, so that its bar can
  // be found.
  const most = Math.max(1, ...days.map(([, views]) => views));
  return html`<div class="ad-bars" role="img" aria-label="Views, last 14 days">${days.map(
    ([day, views, taps]) =>
      html`<i title="${nice(day)}: ${views} [view|views], ${taps} [tap|taps]" style="height:${Math.max(2, Math.round((views / most) * HIGHEST))}px"></i>`,
  )}</div>`;
}

const NONE: PromotionNumbers = { views30: 0, clicks30: 0, days: [] };

const viewsText = (count: number): Html => html`${count} [view|views] in 30 days`;
export const tapsText = (count: number): Html => html`${count} [tap|taps]`;

function numbers({ id, ends }: TeamPromotion): Html {
  const { views30: views, clicks30: taps } = V345.stats[id] ?? NONE;
  // Taps for each hundred views: 7 taps on 200 views hand 3.5 to tenths. Without views there is no
  // rate at all, rather than a division by zero.
  const rate = views > 0 && `${tenths((100 * taps) / views)}%`;
  return dotted(viewsText(views), tapsText(taps), rate, ends && untilWhen(ends));
}

function picture({ image, emoji, clip }: TeamPromotion): Html {
  return html`<span class="ad-i">${
    image
      ? html`<img src="${smallPhoto(img(image))}" alt="" loading="lazy" data-lost="remove">`
      : emoji || html`📣`
  }${clip && html`<i aria-hidden="true">▶</i>`}</span>`;
}

const payer = ({ advertiser, paid }: TeamPromotion): Html =>
  advertiser ? html`${advertiser}` : paid ? html`Paid` : html`Marhalo Zandrel`;

/**
 * An advert that waits for the team has its live button in gold and a Refuse button beside it.
 */
const row = (one: TeamPromotion): Html =>
  html`<article class="x-box ad-c">${picture(one)}<div><b>${v345Name(one)}</b><small>${payer(one)} · ${v345Where(one)}</small></div>${tag(...state(one))}<div class="ad-n"><small>${numbers(one)}</small>${v345Bars((V345.stats[one.id] ?? NONE).days)}</div><p class="x-buttons"><button class="btn" ${tap(
    'v345Edit',
    one.id,
  )}>Edit</button><button class="btn ${one.waits === 'team' && 'gold'}" ${tap('v345Flip', one.id, self)}>${
    one.status === 'live' ? label('Pause|advert') : html`Make live`
  }</button>${
    one.waits === 'team' && html`<button class="btn" ${tap('promoNo', one.id, one.title)}>Refuse</button>`
  }</p></article>`;

const add = (): Html => html`<button class="btn gold wide" ${tap('v345Edit', 0)}>＋ New advert</button>`;

function v345List(): Html {
  return html`${add()}<p class="mut ad-h">Views and taps are counted once per phone a day.</p>${
    V345.P.length ? V345.P.map(row) : empty(html`No adverts yet. ＋ New advert makes the first.`, false)
  }`;
}

/** Pauses what is live, and the other way round. */
export async function v345Flip(id: number, button: HTMLButtonElement): Promise<void> {
  // The id must be one from V345.P, as the buttons of the drawn rows have it.
  const one = V345.P.find(promo => promo.id === id)!;
  await sendOnce(button, async () => {
    const status = one.status === 'live' ? 'hidden' : 'live';
    const body = { status, mark: one.mark };
    // The mark that was read goes along with the new status. Fields in the answer lie over the
    // local ones for the message, and `waits` is cleared first, so that the message tells the new
    // state unless the answer brings another wait.
    const now = await api<Partial<TeamPromotion>>('PATCH', `team/promos/${id}`, body).catch(
      changedMeanwhile(advertsChanged),
    );
    // It may be live and start later.
    toast(state({ ...one, waits: undefined, status, ...now })[0]);
    await advertsChanged();
  });
}

// ---- the spaces ----

const running = ({ status, starts, ends }: TeamPromotion): boolean =>
  status === 'live' && starts <= townDay() && (!ends || ends >= townDay());

/**
 * Limits the names and not the count: with 9 adverts running, the tag says 9 and 6 links follow.
 */
const FEW = 6;

function space(key: Space): Html {
  const [name, where] = V345_SPACES[key];
  // Adverts with no places count in every space, since spacesOf gives all keys for them.
  const here = V345.P.filter(one => running(one) && spacesOf(one).includes(key));
  return html`<section class="x-box ad-s"><header><div><h3>${label(name)}</h3><small>${label(where)}</small></div>${
    here.length ? tag(html`${here.length} live`, 'good') : tag(html`Empty`, 'bad')
  }</header>${here
    .slice(0, FEW)
    .map(
      one => html`<button class="link" ${tap('v345Edit', one.id)}><span>${v345Name(one)}</span></button>`,
    )}</section>`;
}

function v345Spaces(): Html {
  return html`${SPACE_KEYS.map(space)}<p class="mut ad-h">Adverts with no space ticked show in every space. Our own notices (festivals, fresh fish, boats) fill a space when nothing is booked there.</p>`;
}
