/*
 * Draws the page of a single event and answers the buttons on it. evOpen takes the event from the
 * list in memory or asks the server for it; both ways pass through `show`, which keeps a copy in
 * `shown`. The booking, calendar and map buttons read that copy, so they act on the event drawn
 * last and do nothing before there is one. The tiles for planning are plain data from a hook point
 * and become markup only in `planned`.
 */
import './events.css';
import { showOnMap } from '../../map/moving/fly-to';
import { llXY } from '../../map/units';
import { eventOf } from '../../places/events';
import { webBase } from '../../places/sharing/links';
import { meIsTeam } from '../../server/account/rights';
import { isWebPage, openExt } from '../../server/link/outside';
import { settings } from '../../server/link/settings';
import { openPage } from '../../server/requests/open-page';
import { trBtn } from '../../server/translate-button';
import type { EventPass, EventRecord } from '../../server/types';
import { giveFile, icsOf } from '../../shell/calendar/calendar-file';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { emblem, type Html, html, type Part } from '../../shell/markup';
import { type Action, asList, call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xTile } from '../../shell/parts/tiles';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { grouped } from '../../shell/text/text';
import { mixedText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { costs, evDate, evPhoto, sign } from './events';
import { canRemind, reminded } from './reminders';

/** The event that was drawn last. */
let shown: EventRecord | undefined;
/**
 * Answers only for the event drawn last and gives undefined for any other id. evEdit relies on it
 * for events that eventOf does not find. The link in this record may have been emptied by `show`.
 */
export const shownEvent = (id: number): EventRecord | undefined => (shown?.id === id ? shown : undefined);

/**
 * `action` may be one action or several; `planned` passes it through asList, so both forms work.
 */
interface PlanTile {
  icon: Part;
  name: Word;
  action: Action | readonly Action[];
}

/**
 * The rest parameter collects the actions in the order they are given, which matters where
 * closeSheet has to come before the step that opens something else.
 */
const tile = (icon: Part, name: Word, ...action: readonly Action[]): PlanTile => ({ icon, name, action });

/** What goes with a day at an event. */
export const evPlan = hookPoint(
  'evPlan',
  ({ id, title, starts, ends, lat, lng }: EventRecord): PlanTile[] => [
    tile(emblem('🛏'), 'A stay for those dates', call('closeSheet'), call('v341Home', 'stay')),
    tile(emblem('✈'), 'Airport boat', call('airportOpen')),
    tile(emblem('👩‍🍳'), 'Help: babysitter, cook', call('hireOpen')),
    tile(emblem('🍽'), 'Where to eat', call('closeSheet'), call('xCat', 'food')),
    tile(emblem('🗓'), 'Add to my calendar', call('evIcs')),
    ...(canRemind({ starts })
      ? [
          reminded(id)
            ? tile(emblem('🔔'), 'Reminder on', call('evRemind', id))
            : tile(ki('bell'), 'Remind me', call('evRemind', id)),
        ]
      : []),
    tile(ki('share'), 'Share', call('shareThing', 'event', String(id), `${title} · ${evDate(starts, ends)}`)),
    ...(lat && lng ? [tile(emblem('🗺'), 'On the map', call('evOnMap'))] : []),
  ],
  ['my days'],
);

/**
 * Gives false for missing or empty text, so that no paragraph with a lone emblem appears.
 */
const line = (mark: string, text: string | undefined): Html | false =>
  Boolean(text) && html`<p>${emblem(mark)} ${text}</p>`;

/**
 * The button depends on the link of the event, not of the pass, so all passes of a festival lead
 * to the same address. It hands over the name of the pass for the message in evTicket.
 */
const pass = ({ id, link }: EventRecord, { name, sub, prices, has, not = [] }: EventPass): Html =>
  html`<section class="ev-tk"><small>Festival pass</small><h3>${name}</h3>${sub && html`<p class="mut">${sub}</p>`}<div class="ev-tk-p">${prices.map(
    ([title, amount, note]) =>
      html`<p><small>${title}</small><b>KES ${grouped(amount)}</b>${note && html`<small>${note}</small>`}</p>`,
  )}</div><ul>${has.map(one => html`<li>✓ ${one}</li>`)}${not.map(one => html`<li class="mut">— ${one}</li>`)}</ul>${
    link &&
    html`<button class="btn gold wide" ${tap('evTicket', id, name)}>${html`Choose ${name}`} ↗</button><p class="mut">Continue to the festival's booking partner</p>`
  }</section>`;

/**
 * Passes bring their own buttons, so this one appears only for an event without any. The price
 * chooses the words: 500 gives "Get tickets", 0 gives "More about it".
 */
function more({ link, price, tickets = [] }: EventRecord): Html | false {
  if (tickets.length || !link) return false;
  return html`<div class="x-stack"><button class="btn gold wide" ${tap('openExt', link)}>${price > 0 ? html`Get tickets` : html`More about it`} ↗</button></div>`;
}

const planned = (event: EventRecord): Html =>
  html`<h3>${event.kind === 'wellness' ? html`Plan your festival` : html`Plan your visit`}</h3><div class="qk-grid ev-plan">${evPlan(
    event,
  ).map(({ icon, name, action }) => xTile(icon, name, tap(...asList(action))))}</div>`;

/** What stands in the town's calendar alone has an id below 0, and is changed there. */
const isListed = ({ id }: EventRecord): boolean => id > 0;

/**
 * The edit button needs both a team member and an id above 0: for an event with id -4 even the
 * team sees none.
 */
function page(event: EventRecord): Html {
  const { id, title, starts, ends, time, venue, body, tickets = [] } = event;
  return html`${sheetHead(html`${sign(event)} ${title}`, { back: tap('openEvents') })}${evPhoto(event, 'eager')}<div class="ev-facts"><p>${emblem('📅')} <b>${evDate(starts, ends)}</b></p>${line('🕒', mixedText(time))}${line('📍', wholeText(venue))}<p>${costs(event)}</p></div>${
    body && html`<div data-tr><p class="x-text tr-src no-sw">${body}</p>${trBtn()}</div>`
  }${tickets.map(one => pass(event, one))}${more(event)}${planned(event)}${
    meIsTeam() && isListed(event) && html`<button class="btn" ${tap('evEdit', id)}>Edit event</button>`
  }`;
}

/**
 * A link that is no web page, such as 'tel:999', becomes '' before anything is drawn. Passes, the
 * link button, evTicket and evIcs all test or use this one value. The spread makes a copy, so the
 * record in the list keeps its own link.
 */
function show(event: EventRecord): Html {
  shown = { ...event, link: isWebPage(event.link) ? event.link : '' };
  return page(shown);
}

/** Opens an event, from the list or from the server. */
export async function evOpen(id: number): Promise<void> {
  // An event from the list opens without a request. Ids below 0 belong to the calendar alone and
  // take the other way.
  const known = eventOf(id);
  if (known) openSheet(show(known));
  else await openPage(`events/${id}`, show);
}

export function evTicket(_id: number, name: string): void {
  // Stops both when nothing has been drawn yet and when `show` has emptied the link.
  if (!shown?.link) return;
  toast(html`Opening ${name} at the festival’s booking partner…`);
  openExt(shown.link);
}

/** The event for the phone's own calendar. */
export function evIcs(): void {
  if (!shown) return;
  const { id, title, starts, ends, venue, link } = shown;
  // The uid is built from the id and the domain, so the same event gives the same uid each time
  // and a calendar can recognise it. An empty venue or link is replaced, since || also passes over
  // ''.
  const text = icsOf({
    uid: `qz-event-${id}@${settings.domain || location.hostname}`,
    from: starts,
    to: ends,
    title,
    place: venue || 'Zandrel',
    url: link || webBase(),
  });
  const file = new File([text], 'marhalo-zandrel-event.ics', { type: 'text/calendar' });
  // A failure to hand over the file ends here without a message; without the catch it would be an
  // unhandled rejection.
  giveFile(file, title).catch(() => {});
}

const WIDE = 2.5;

export function evOnMap(): void {
  const { lat, lng } = shown ?? {};
  // A coordinate of 0 counts as missing, the same test by which evPlan decides whether to offer
  // the map tile.
  if (!lat || !lng) return;
  // The sheet goes first, so that it does not cover the map while it moves.
  closeSheet();
  showOnMap(llXY(lat, lng), WIDE, 600);
}
