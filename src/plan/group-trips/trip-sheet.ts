import { words } from '../../places/orders/took-place-shown';
import '../../shell/parts/steps.css';
import './group-trips.css';
import { noneBack } from '../../market/offers/rules';
import { mpesaOnly } from '../../market/paying/mpesa-only';
import { LETTERS, MOST_PEOPLE } from '../../places/limits';
import { ownNumber } from '../../server/account/mpesa-number';
import { k32Team } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { add, townDay } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html, join, label, type Part } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { peopleText, sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money, money0 } from '../../shell/text/money';
import { wholeIn } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import type { Word } from '../../words';
import { bar, dates, stillNeeded, tripPicture } from './card';
import { beginJoining, TRIPS } from './state';
import type { BookedTrip, GroupTrip, TripDayText, TripKind, TripPart, TripPay } from './types';

/** One open trip: what it is, who comes, and the form to join it. */

export const readTrip = (slug: string, group: string): Promise<GroupTrip> =>
  api<GroupTrip>('GET', `trips/${encodeURIComponent(slug)}${group && `?g=${encodeURIComponent(group)}`}`);

/** Opens a trip; with `keep` its form stays as it was filled in. */
export async function v30Trip(slug: string, group = '', keep = false): Promise<void> {
  const still = staying();
  try {
    const trip = await readTrip(slug, group);
    if (!still()) return;
    if (!keep || TRIPS.trip?.slug !== slug) beginJoining(group, ownNumber());
    TRIPS.trip = trip;
    openSheet(html`<div id="v30t" data-slug="${slug}">${sheet(trip)}</div>`);
  } catch (error) {
    toast(error instanceof RequestFailure ? html`${error.message}` : html`Not found`, 3500);
  }
}

/** Draws the trip as it stands now, where it is still looked at; `below` may stand in place of the form. */
export async function redrawTrip({ slug }: GroupTrip, below?: Html): Promise<boolean> {
  const trip = await readTrip(slug, TRIPS.join.grp).catch(() => undefined);
  const place = isOpen('sheet') && $('v30t')?.dataset.slug === slug && $('v30t');
  if (!place) return false;
  if (trip) {
    TRIPS.trip = trip;
    draw(place, sheet(trip));
  }
  if (below) draw($('v30tj'), below);
  $('v30tj')?.scrollIntoView({ block: 'nearest' });
  return true;
}

// ---- what it is ----

const placesLeft = ({ left, joined, max }: GroupTrip): number => left ?? max - joined;

function progress(trip: GroupTrip): Html {
  const { joined, min } = trip;
  return html`${bar(trip)}${
    stillNeeded(trip)
      ? html`<p class="mut">${joined} of ${min} needed so far. If it doesn't fill, all your money goes back to you.</p>`
      : html`<p class="good">✓ Going ahead · ${joined} joined · ${placesLeft(trip)} [place|places] left</p>`
  }`;
}

const sponsored = ({ sponsor }: GroupTrip): Part =>
  sponsor &&
  html`<button class="gt-by" ${sponsor.link ? tap('openExt', sponsor.link) : 'disabled'}>${
    sponsor.logo !== '' && html`<img src="${img(sponsor.logo)}" alt="" data-lost="remove">`
  }<span>${html`Sponsored by ${sponsor.name}`}</span></button>`;

const friends = ({ group }: GroupTrip): Html | false =>
  Boolean(group?.length) &&
  html`<p class="x-aside">👥 Your group: ${group!.map(({ name, party }) => `${name.split(' ')[0]} (${party})`).join(', ')}</p>`;

const dayLine = (day: TripDayText): Html =>
  typeof day === 'string'
    ? html`<li>${day}</li>`
    : html`<li><b>${day.title}</b>${Boolean(day.text) && html` — ${day.text}`}</li>`;

const about = (trip: GroupTrip): Html =>
  html`${tripPicture(trip)}${sponsored(trip)}${sheetHead(trip.title, { sub: dates(trip) })}${
    trip.line !== '' && html`<p>${trip.line}</p>`
  }${progress(trip)}${friends(trip)}<h3>The days</h3><ol class="gt-d">${trip.days.map(dayLine)}</ol>${
    trip.includes !== '' && html`<h3>Included</h3><p>${trip.includes}</p>`
  }`;

// ---- joining ----

export const KINDS: [kind: TripKind, name: Word][] = [
  ['friends', 'friends'],
  ['couple', 'couple'],
  ['family', 'family'],
  ['birthday', 'birthday'],
  ['honeymoon', 'honeymoon'],
  ['solo', 'solo'],
  ['group', 'group'],
];

const partBox = ({ key, name, private_add: more = 0 }: TripPart): Html =>
  html`<label class="gt-p"><input type="checkbox" name="private-${key}" ${TRIPS.join.priv.includes(key) && 'checked'} ${on(
    'change',
    'v30TPriv',
    key,
    self,
  )}><span>✎ ${name} — private</span>${more > 0 && html`<b>+${money(more)}</b>`}</label>`;

/** A friend has paid it for the group: they have it together, once. */
const together = ({ name }: TripPart): Html =>
  html`<p class="gt-p"><span>✓ ${name} — private</span><b>Your friends have paid it: you are together</b></p>`;

const privateParts = ({ parts, group_private: shared = [] }: GroupTrip): Html | false =>
  parts.length > 0 &&
  html`<h3>Make parts your own</h3><p class="mut">You keep the group prices on the rest.</p>${parts.map(
    part => (shared.includes(part.key) ? together(part) : partBox(part)),
  )}`;

/** What the party pays with the parts that it has for itself; each of those counts once. */
function tripTotal({ price_pp, parts }: GroupTrip, party: number, priv: readonly string[]): number {
  const own = parts.filter(({ key }) => priv.includes(key));
  return price_pp * party + own.reduce((sum, part) => sum + (part.private_add ?? 0), 0);
}

/** What is paid now: all of it, or the deposit. */
export function payingNow(trip: GroupTrip, pay: TripPay): number {
  const full = tripTotal(trip, TRIPS.join.party, TRIPS.join.priv);
  return pay === 'full' ? full : Math.round((full * trip.deposit_pct) / 100);
}

function total(trip: GroupTrip): Html {
  const { party, priv } = TRIPS.join;
  return html`<span>Total for ${peopleText(party)}</span><b>${money(tripTotal(trip, party, priv))}</b>`;
}

/** The form; over it stands what became of the last try. */
export function joinForm(trip: GroupTrip, trouble?: Html): Html {
  const { party, kind, needs, phone } = TRIPS.join;
  return html`<form id="v30tf" novalidate ${on(
    'submit',
    'v30TJoin',
    'deposit',
    trip.slug,
  )}>${trip.mine ? html`<h3>Who comes with you?</h3>` : html`${privateParts(trip)}<h3>Your party</h3>`}<div class="gt-w">${field(
    'whole',
    'party',
    'People',
    { value: String(party), more: html`min="1" max="${MOST_PEOPLE}" ${on('input', 'v30TSum', value)}` },
  )}<label class="field">We are<select name="kind">${KINDS.map(
    ([own, name]) => html`<option value="${own}" ${own === kind && 'selected'}>${label(name)}</option>`,
  )}</select></label></div><div class="field"><textarea name="needs" rows="2" maxlength="${LETTERS.groupNeeds}" aria-label="What you need" placeholder="Needs: children's ages, step-free, diet, a birthday…">${needs}</textarea></div>${mpesaOnly(trip.title)}${field(
    'phone',
    'phone',
    'M-Pesa number',
    { value: phone },
  )}${trouble && html`<p class="ck-e" role="status">${trouble}</p>`}<p class="gt-s" id="v30ts" aria-live="polite">${total(
    trip,
  )}</p><div id="v30tb">${payButtons(trip)}</div></form>`;
}

/** What each way to pay costs now, and when the rest of a deposit is due. */
function payButtons(trip: GroupTrip): Html {
  const [full, now] = [payingNow(trip, 'full'), payingNow(trip, 'deposit')];
  const rest = restText({ paid: now, amount: full, starts: trip.starts });
  return html`${rest && html`<p class="mut">${html`Pay deposit (${trip.deposit_pct}%)`}: ${rest}</p>`}${noneBack()}<div class="x-two"><button class="btn gt-b"><span>Pay deposit (${trip.deposit_pct}%)<small>${money0(now)}</small></span></button><button type="button" class="btn gold gt-b" ${tap(
    'v30TJoin',
    'full',
  )}><span>Pay in full<small>${money0(full)}</small></span></button></div>`;
}

/** How much a deposit has left, and until when it is paid. */
export const restText = ({
  paid,
  amount,
  starts,
}: Pick<BookedTrip, 'paid' | 'amount' | 'starts'>): Html | false =>
  paid < amount && html`${money(amount - paid)} left to pay here with M-Pesa, by ${byWhen(add(starts, -1))}`;

const restForm = (trip: GroupTrip, trouble?: Html): Html | false => {
  const rest = restText({ ...trip.mine!, starts: trip.starts });
  return (
    rest &&
    (trip.ends || trip.starts) >= townDay() &&
    html`<form novalidate ${on('submit', 'payTripRest', self)}><p>${rest}</p>${field(
      'phone',
      'phone',
      'M-Pesa number',
      { value: ownNumber() },
    )}${trouble && html`<p class="ck-e" role="status">${trouble}</p>`}<button class="btn gold wide">${dotted(html`Pay the rest`, money0(trip.mine!.amount - trip.mine!.paid))}</button></form>`
  );
};

/** The team has changed what they had paid for. */
const stillComes = (trip: GroupTrip): Html =>
  html`<p role="status"><b>The team has changed this trip since you paid. Do you still come?</b> ${dates(trip)}</p><div class="x-two"><button class="btn" ${tap(
    'tripAlong',
    false,
    self,
  )}>No, my money back</button><button class="btn gold" ${tap('tripAlong', true)}>Yes, I come</button></div>`;

export const joinedAlready = (trip: GroupTrip, trouble?: Html): Html => {
  const { title, mine } = trip;
  return html`<section class="x-aside gt-in"><h3>You are on this trip</h3><p>${peopleText(mine!.party)} · ${html`${money(mine!.paid)} of ${money(
    mine!.amount,
  )} paid`}</p>${words({ ...mine!, about: 'visit', side: 'guest', again: call('v30Trip', trip.slug) })}${mine!.asked ? stillComes(trip) : restForm(trip, trouble)}<button class="btn gold wide" ${tap('v3Share', mine!.share, title)}>Invite friends</button>${
    !mine!.asked &&
    placesLeft(trip) > 0 &&
    trip.starts > townDay() &&
    html`<button class="btn wide" ${tap('moreOnTrip')}>Pay for somebody else</button>`
  }</section>`;
};

const team = ({ id }: GroupTrip): Html | false =>
  k32Team() &&
  html`<div class="x-buttons"><button class="btn" ${tap('v30TripEdit', id)}>✎ Edit (team)</button><button class="btn" ${tap(
    'v30TripPeople',
    id,
  )}>👥 Who joined (team)</button></div>`;

const sheet = (trip: GroupTrip): Html =>
  join([
    about(trip),
    html`<div id="v30tj">${
      trip.mine
        ? joinedAlready(trip)
        : placesLeft(trip) < 1
          ? html`<p class="x-aside gt-in"><b>This trip is full</b></p>`
          : trip.starts > townDay() && joinForm(trip)
    }</div>`,
    team(trip),
  ]);

/** Has a part for the party alone, or shares it with the others again. */
export function v30TPriv(key: string, box: HTMLInputElement): void {
  const others = TRIPS.join.priv.filter(one => one !== key);
  TRIPS.join.priv = box.checked ? [...others, key] : others;
  drawTotal();
}

export function v30TSum(typed: string): void {
  TRIPS.join.party = wholeIn(typed) || 1;
  drawTotal();
}

const drawTotal = (): void => {
  if (!TRIPS.trip) return;
  draw($('v30ts'), total(TRIPS.trip));
  draw($('v30tb'), payButtons(TRIPS.trip));
};
