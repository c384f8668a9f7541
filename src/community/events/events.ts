/*
 * Shows the list of events and supplies the pieces that the page of a single event shares with it:
 * sign, dates, photo and cost. openEvents asks the server, stores the answer with keepEvents and
 * only then draws it, so that a tap on a card finds its event in memory. After the page is open,
 * goesOn is called for the same list name that drawnOf was given. openEvents and evTools are hook
 * points, so other code can join in.
 */
import './events.css';
import { EVENTS, keepEvents } from '../../places/events';
import { meIsTeam } from '../../server/account/rights';
import { openPage } from '../../server/requests/open-page';
import type { EventRecord } from '../../server/types';
import { dayIn } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { emblem, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { drawnOf, goesOn } from '../../shell/parts/long-list';
import { empty, sheetHead } from '../../shell/parts/parts';
import { panelOf } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { mixedText, wholeText } from '../../shell/text/words';
import { picture } from '../../shell/views/nav';

/** What is on in town. */

export const EV_K: Record<string, string> = {
  culture: '🎭',
  religious: '🕌',
  race: '⛵',
  music: '🎶',
  food: '🍲',
  sport: '⚽',
  market: '🧺',
  wellness: '🧘',
  community: '🤝',
};

/**
 * A kind without an entry in EV_K gets the general sign instead of undefined.
 */
export const sign = ({ kind }: EventRecord): string => EV_K[kind] ?? '🎉';

/** The days of an event: 20 – 23 Nov 2026. */
export function evDate(starts: string, ends = ''): string {
  // Without an end the last year is that of the start, so both years are equal and it is printed
  // once.
  const [year, lastYear] = [starts.slice(0, 4), (ends || starts).slice(0, 4)];
  // The first day carries a year only if the event crosses into another one: 2026-12-30 to
  // 2027-01-02 gives "30 Dec 2026 – 2 Jan 2027". An end equal to the start adds no second day.
  const first = year === lastYear ? dayIn(starts, 'brief') : `${dayIn(starts, 'brief')} ${year}`;
  return `${first}${ends && ends !== starts ? ` – ${dayIn(ends, 'brief')}` : ''} ${lastYear}`;
}

export const evPhoto = ({ photo, title }: EventRecord, loading: 'lazy' | 'eager'): Html | false =>
  Boolean(photo) &&
  html`<img class="ev-photo" src="${picture(photo!)}" alt="" loading="${loading}" data-lost="remove" data-of="${title}">`;

/** What it costs to come, in short. */
export function costs({ tickets = [], price }: EventRecord): Html {
  // Passes outrank the event's own price: amounts of 2,500 and 1,000 give "from 1,000" whatever
  // `price` says. The check on length is needed, as Math.min of nothing is Infinity.
  const amounts = tickets.flatMap(({ prices }) => prices.map(([, amount]) => amount));
  if (amounts.length) return html`🎟 ${html`Tickets from ${money(Math.min(...amounts))}`}`;
  return price > 0 ? html`${money(price)}` : html`Free`;
}

/** Buttons below the card of an event. */
export const evTools = hookPoint('evTools', (_event: EventRecord): Html[] => [], ['my days']);

/**
 * Empty facts are filtered out before joining, so a missing time leaves no double dot. The extra
 * tools stand outside the large button, because a button may not contain another.
 */
function card(event: EventRecord): Html {
  const { id, title, starts, ends, time, venue } = event;
  const facts = [evDate(starts, ends), mixedText(time), wholeText(venue)].filter(Boolean).join(' · ');
  return html`<li class="x-card ev-c"><button ${tap('evOpen', id)}>${evPhoto(event, 'lazy')}<b>${emblem(sign(event))} ${title}</b><span class="mut">${facts}</span><span class="ev-more">${costs(event)} · Details ›</span></button>${evTools(event)}</li>`;
}

/**
 * Part of the address as a counter: at 250,000 ms it is 2 and stays so until 360,000. Openings
 * within one such span ask for the same address.
 */
const TWO_MINUTES = 120_000;

/**
 * drawnOf and goesOn must be given the same name, or the list would not be continued.
 */
const LIST = 'evAll';

/**
 * Cards are passed as functions, not as markup, which leaves it to drawnOf when each is built.
 */
const list = (all: readonly EventRecord[]): Html =>
  html`${sheetHead(html`🎉 Events in Zandrel`)}${
    meIsTeam() && html`<button class="btn gold wide ev-new" ${tap('evEdit', 0)}>＋ Add an event</button>`
  }${
    all.length
      ? drawnOf(
          LIST,
          all.map(event => () => card(event)),
          true,
          { look: 'ev-all', items: true },
        )
      : empty(
          html`The Marhalo Zandrel team adds festivals, dhow races, Maulidi and more here — check back soon.`,
        )
  }`;

export const openEvents = hookPoint(
  'openEvents',
  (): Promise<void> =>
    openPage<readonly EventRecord[]>(
      `events?t=${Math.floor(now() / TWO_MINUTES)}`,
      all => {
        // Has to come before the drawing is returned: evOpen and evEdit look events up in what is
        // kept here.
        keepEvents(all);
        return list(all);
      },
      () => EVENTS.all,
    ).then(() => goesOn(LIST, panelOf('sheet'))),
);
