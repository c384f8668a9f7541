/*
 * Draws the bookings view as one of three tabs into `tripsBody`. The chosen tab sits in the module
 * variable `XT`: `openBookings` and `tripsTab` set it and then call `go('trips')`, while
 * `renderTrips` reads it to mark the pressed button and to pick a builder from `CONTENT`. Orders
 * are not built here: the upcoming and past tabs leave an empty `srvOrders` box, and `renderTrips`
 * runs `loadMyOrders` once that box is drawn and `SV.user` is set. Shared trips, live rides and
 * saved things come from state on the phone and are drawn at once.
 */
import '../me.css';
import { pictureRow } from '../../places/card/row';
import { savedAreas } from '../../places/card/saved';
import { v30Item } from '../../places/catalogue/find';
import { listingPicture } from '../../places/listing-art/listing-art';
import { type TripsTab, tripsTop } from '../../places/orders/trips-top';
import { sumLine } from '../../places/prices/first-sum';
import { V30 } from '../../places/state';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { dotted, emblem, type Html, html, isEmpty, label, nothing, type Part } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { xRow, xTold } from '../../shell/parts/rows';
import { xTile } from '../../shell/parts/tiles';
import { type LocalTrip, S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { go } from '../../shell/views/views';
import type { Word } from '../../words';
import { liveRides, seatsText, tripIcon } from './bookings';

/** The Bookings view: what is ahead, what is saved, what is past. My trips is `market/trips/trips-view.ts`. */

const TABS: Record<TripsTab, Word> = { upcoming: 'Upcoming', saved: 'Saved ♥', past: 'Past' };
let XT: TripsTab = 'upcoming';

/**
 * Starts on the upcoming tab whichever was open before. `XT` is set ahead of `go`, so that
 * whatever draws the view from then on finds the new tab.
 */
export const openBookings = (): void => {
  XT = 'upcoming';
  go('trips');
};

export const tripsTab = (tab: TripsTab): void => {
  XT = tab;
  go('trips');
};

const entry = (icon: string, title: string, sub: Part, more?: Html): Html =>
  xTold(emblem(icon), title, sub, more);

/**
 * A shared plan is a row that opens it by its id. Another trip has no such action and carries an
 * Invite button instead. `members` may be absent, hence the optional call.
 */
const tripCard = (trip: LocalTrip): Html =>
  trip.kind === 'plan'
    ? xRow(
        tripIcon(trip),
        html`${trip.name}`,
        call('v30PlanOpen', trip.id),
        html`Shared plan · ${trip.members?.join(', ')}`,
      )
    : entry(
        tripIcon(trip),
        trip.name,
        seatsText(trip),
        html`<button class="btn" ${tap('shareTrip', trip.id)}>Invite</button>`,
      );

const blank = (icon: string, title: Word, text: Word, buttons?: Html): Html =>
  html`<div class="xt-empty"><i>${emblem(icon)}</i><h3>${label(title)}</h3><p>${label(text)}</p>${buttons}</div>`;

/**
 * Gives false, not an empty box, when no row has content; an empty list ends the same way, because
 * `some` finds nothing in it.
 */
const card = (rows: Html[]): Html | false =>
  rows.some(row => !isEmpty(row)) && html`<div class="x-card">${rows}</div>`;

/** The market fills this with the orders that are ahead, or with those that are past. */
const orders = (when: 'ahead' | 'past'): Html => html`<div id="srvOrders" data-when="${when}"></div>`;

/**
 * `under` says that `tripsTop` has already put something above. The "Where to next?" block needs
 * all three: nothing above, no live ride and no shared trip. A single entry in `S.trips` is enough
 * to keep it away.
 */
function upcoming(under: boolean): Html {
  // The hint to tap hangs on `sub`: a ride without one gets no second line at all.
  const live = liveRides().map(({ icon, title, action, sub }) =>
    xRow(icon, title, action, sub && html`${label(sub)} · tap to follow it`),
  );
  const own = S.trips.map(tripCard);
  return html`${card(live)}${orders('ahead')}${card(own)}${
    !under &&
    !live.length &&
    !own.length &&
    blank(
      '🧳',
      'Where to next?',
      'Sails, stays, food and boats you book show here.',
      html`<p class="me-in"><button class="btn" ${tap('go', 'ramani')}>Explore</button><button class="btn" ${tap(
        'xYavo',
        k29T('Plan my day in Zandrel'),
        false,
        'plan',
      )}>Ask Yavo</button></p>`,
    )
  }${card([
    xRow('⛵', 'My sail seats', call('k26Mine'), 'Paid seats, and your choice if a sail does not go'),
    xRow('🛎', 'My service requests', call('k26Reqs'), 'Answers with a price and a time'),
  ])}${k27Tools()}`;
}

/** What helps on the way. */
const k27Tools = (): Html =>
  html`<section class="x-group"><h3>Trip tools</h3><div class="qk-grid">${[
    xTile(ki('coin'), 'Currency', tap('k27Money')),
    xTile(ki('chat'), 'Phrases', tap('v330Phrases')),
    xTile(ki('suitcase'), 'Packing list', tap('v330Pack')),
    xTile(ki('tide'), 'Tide & prayer', tap('v349Today', 'today')),
    xTile(ki('plan'), 'My plan', tap('go', 'mpango')),
    xTile(ki('boat'), 'Boat taxi', tap('openBoat')),
  ]}</div></section>`;

/** Businesses and places have their rows on the page of all that was saved. */
const othersSaved = (): boolean =>
  V30.saved.some(({ t }) => t !== 'item') || Object.values(savedAreas()).includes(true);

function saved(under: boolean): Html {
  // A saved key for which `v30Item` finds nothing is dropped here, so it leaves no broken row and
  // does not count as something saved.
  const items = [...S.saves].map(key => v30Item(key)).filter(item => !!item);
  const rows = items.map(item =>
    pictureRow(call('xPlace', 'item', item.id), {
      picture: listingPicture(item),
      cat: item.cat,
      name: item.name,
      line: dotted(item.area, item.price > 0 && sumLine(item, true)),
    }),
  );
  // Pushed before the length is looked at: somebody who saved only a business or an area gets a
  // card with this one row, not the empty message.
  if (othersSaved()) rows.push(xRow('♡', 'Saved|list', call('v30Saved'), 'Places, listings and businesses'));
  if (rows.length) return html`<div class="x-card">${rows}</div>`;
  return under
    ? nothing
    : blank('♡', 'Nothing saved yet', 'Tap ♡ on any place, sail or stay to keep it here.');
}

/**
 * Takes no notice of `under`: its sentence stands below the orders box in every case.
 */
const past = (): Html =>
  html`${orders('past')}<p class="xt-empty">Finished and cancelled bookings show here.</p>`;

/** What each tab shows; with something above it, an empty one need not say so. */
const CONTENT: Record<TripsTab, (under: boolean) => Html> = { upcoming, saved, past };

/** Draws the Bookings view. */
export const renderTrips = hookPoint('renderTrips', (): void => {
  // Worked out before drawing, because its length also tells the tab's content whether it stands
  // alone.
  const top = tripsTop(XT);
  // The buttons follow the order of the keys in `TABS`. `Object.entries` gives its keys as plain
  // strings, hence the cast back to `TripsTab`.
  draw(
    $('tripsBody'),
    html`<div class="seg xtabs" role="group" aria-label="Which bookings">${Object.entries(TABS).map(
      ([tab, title]) =>
        html`<button aria-pressed="${String(tab === XT)}" ${tap('tripsTab', tab as TripsTab)}>${label(title)}</button>`,
    )}</div>${top}${CONTENT[XT](top.length > 0)}`,
  );
  // Has to come after `draw`, which puts the `srvOrders` box in place. The saved tab has no such
  // box, so nothing is loaded for it.
  if (XT !== 'saved' && SV.user) run(call('loadMyOrders'));
});
