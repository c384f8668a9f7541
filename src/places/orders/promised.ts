import './promised.css';
import type { OrderStatus } from '../../market/types';
import { ofBusiness } from '../../server/account/of-business';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText, wholeText } from '../../shell/text/words';
import { type Counts, countedText } from '../prices/counted';
import { comingTo, howManyCome } from '../who-comes';
import { type BoatForecast, forecastLine } from './boat-forecast';
import { type Facts, GIFT, type Held, orderFacts, wayNote } from './booking-note';
import { SELLER_TXT } from './order-words';
import type { Told } from './took-place';
import { words } from './took-place-shown';

/** Something that a business, a captain or a worker has promised to somebody for a day: a booking, a seat, a ride, work. */
export interface Promised {
  item: { title: string };
  qty: number;
  counts?: Counts;
  /** So many people come, where that is not how many were booked: to a whole boat, or with children. */
  come?: number;
  time?: string | null;
  client: { name: string; phone: string };
  status: OrderStatus;
  note: string;
  /** What is collected from its guest, shillings. */
  cash?: number;
  /** Whoever pays by hand and did not come: its seller says so here. */
  told?: Told;
  /** What the note says, in fields. */
  facts?: Facts;
  /** Whether it is ready for whoever brings it. */
  packed?: boolean;
  /** Of a booking of a business, among which it can be answered. */
  code?: string;
  /** That business, by its slug. */
  of?: string;
  /** It is cooked: its kitchen says on its own page how far it is. */
  cooked?: true;
  /** It goes with something that may not take place. */
  on_hold?: true;
  /** It is no booking of the business, and stands in no list of those: what it is, and its id. */
  apart?: [kind: Apart, id: string];
  /** For a stay: what its guests do that day, and until when they have their room. */
  stay?: { does: keyof typeof STAY; until: string };
  /** Its boat may stay in then. */
  forecast?: BoatForecast;
  /** When guests who arrive land, by what is known of their flight: HH:MM. */
  lands?: string;
}

/** What somebody does themselves, and where they see to it. */
const WORK = {
  work: () => call('k26Asks'),
  shift: () => call('v329Jobs'),
  call: id => call('v329CallSee', Number(id)),
  carry: () => call('qzwCarry'),
  runs: () => call('v346Jobs'),
} satisfies Record<string, (id: string) => Action>;

export type Apart = 'sail' | 'boat' | keyof typeof WORK;

/** Where whoever has promised it sees to it. */
const OPENS: Record<Apart, (id: string) => Action> = {
  sail: token => call('k25Capt', token),
  boat: () => call('openBoat', undefined, undefined, { tab: 'captain' }),
  ...WORK,
};

const STAY = {
  leaves: () => html`Leaves`,
  arrives: (until: string) => html`Arrives, until ${nice(until)}`,
  stays: (until: string) => html`Stays until ${nice(until)}`,
};

/** Where a business reads what a day brings. With its day, so that what the phone has kept of another never stands for it. */
export const daySheet = (business: string, date = townDay()): string =>
  ofBusiness(business, `provider/today?date=${date}`);

/** What a day brings to a business, in its order, with the numbers to call. What is seen to `here` opens nothing. */
export const promisedList = (list: readonly Promised[], business: string, here?: Apart): Html =>
  html`<ol class="pr-l">${list.map((one, at) => row(one, at, business, here))}</ol>`;

/** Said while nobody knows whether somebody eats it. */
export const onHold = ({ on_hold }: Pick<Promised, 'on_hold'>): Html | false =>
  on_hold === true && html`On hold: its trip may not take place`;

/** How much of it, and who comes where that says something else. */
const muchOf = ({ qty, counts, come }: Promised): Html =>
  html`${counts ? ` · ${countedText({ counts, qty })}` : !(come && qty === 1) && html` ×\u00a0${qty}`}${come && html` (${peopleText(come)})`}`;

function row(promised: Promised, at: number, business: string, here?: Apart): Html {
  const { item, time, client, status, stay, lands, code, of, cooked, packed, apart, cash, told, forecast } =
    promised;
  const opens = code
    ? cooked
      ? call('v38Go', `?go=kitchen&o=${code}`)
      : call('stuBooking', of ?? business, code)
    : apart && apart[0] !== here && OPENS[apart[0]](apart[1]);
  const text = html`<b>${at + 1}. ${apart ? mixedText(item.title) : item.title}${!stay && !(apart && apart[0] in WORK) && muchOf(promised)}</b><small>${dotted(
    time && html`<b>${time}</b>`,
    stay && html`<b>${STAY[stay.does](stay.until)}</b>`,
    lands && html`Lands ${lands}`,
    wholeText(client.name),
    client.phone && `+${client.phone}`,
    onHold(promised) || (packed && html`Packed`) || (SELLER_TXT[status] ? label(SELLER_TXT[status]) : status),
    Boolean(cash) && html`<b>${html`Collect ${money0(cash!)} in cash`}</b>`,
  )}</small>${forecast && html`<small>${forecastLine(forecast)}</small>`}${saidOf(promised)}`;
  return html`<li>${opens ? html`<button ${tap(opens)}>${text}</button>` : html`<div>${text}</div>`}${
    client.phone && html`<a class="x-ib" href="tel:+${client.phone}" aria-label="Call ${client.name}">📞</a>`
  }${told?.took && html`<div class="pr-w">${words({ ...told, about: 'boat', side: 'seller', again: OPENS.boat('') })}</div>`}</li>`;
}

/** Nobody who cooks it has written back: its guest reads so, and whoever can do it reads how. */
const unanswered = (isGuest: boolean): Html =>
  isGuest
    ? html`The kitchen has not answered this yet`
    : html`The guest waits for your answer: write a message`;

/** What a guest has chosen beside day and time, and then what they say: only that is in quotes. */
export function saidOf(order: Held & { come?: number; unanswered?: true; role?: string }): Html {
  const { place, people, option, seats, gift, gift_msg, asked, note, ...more } = orderFacts(order);
  const words = joined(asked, note);
  // Where it stands above, it is not said twice.
  const all = people && !order.come && howManyCome({ cat: '' }, comingTo({ ...order, qty: 1 }));
  const chosen = [
    place && html`Come to: ${html`<b>${wholeText(place)}</b>`}`,
    people && peopleText(people),
    mixedText(wayNote(more)),
    all && all > people && html`<b>${all} people in all</b>`,
    option,
    seats && html`Seats ${seats.join(', ')}`,
    gift && label(GIFT),
    gift_msg && html`For the card: “${gift_msg}”`,
  ].filter(Boolean);
  return html`${chosen.length > 0 && html`<small>${dotted(...chosen)}</small>`}${words && html`<small class="said">“${words}”${order.unanswered && html`<br><b>${unanswered((order.role ?? 'guest') === 'guest')}</b>`}</small>`}`;
}
