/*
 * Turns a written list into cart lines, checks deliveries at night, suggests places and opens the
 * care team's links. For parsing, `wantsIn` splits the text and `found` looks for a seller of each
 * want; what nobody sells is kept as a wish, and what must stay in is listed apart with its
 * reason. The parse answer only flags the night, while `night/check` judges zone and total. A care
 * link signs its caller in and hands over the lines stored with it.
 */
import type {
  BasketAnswer,
  BasketLine,
  CareLine,
  CareSession,
  DeliverPlace,
  NightAnswer,
} from '../../../src/market/basket/types';
import { opensNext } from '../../../src/places/catalogue/opening';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { signIn } from '../../accounts/accounts';
import { isPlanOf } from '../../accounts/care-plans';
import { isOfTeam } from '../../accounts/rights';
import { tryAt } from '../../accounts/tries';
import { type Routes, refuse } from '../../asking/ask';
import { flag, text, whole } from '../../asking/fields';
import { inTurn } from '../../asking/in-turn';
import { staysIn as whyKeptIn } from '../../boats/kept-in';
import { knownIn } from '../../explore/look-through';
import { noteTo } from '../../me/notes/notes';
import { areaNamed, namedPlaces } from '../../places/named-places';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { kitchenInfo, kitchenOf } from '../food/kitchens';
import { keepWishes } from './not-sold-yet';
import { forSale, found, isNameOf } from './on-sale';
import { wantsIn } from './wants';

/** A plan that the care team made for a caller. */
interface KeptCareLink {
  /** 24 hexadecimal digits. */
  id: string;
  /**
   * The id of the caller whom the link signs in.
   */
  person: number;
  lines: CareLine[];
  /**
   * When the link was made, in milliseconds; it runs out an hour later.
   */
  at: number;
  /** What the team wants to say with it. */
  note?: string;
  /**
   * Set by the first session, after which the link is refused.
   */
  used?: boolean;
}

declare module '../../store/town' {
  interface Town {
    /** Links that sign a caller in and fill their cart. */
    care_links?: KeptCareLink[];
  }
}

/** The basket that is written as one text, and the baskets that the care team sends as a link. */

const DAWN = '06:00';
const DUSK = '21:00';
/** Where carriers go at night: Shela, and the quarters of the Old Town. */
const NIGHT_AREA = /shela|zandrel (old )?town|langoni|mkomani/i;
const NIGHT_MOST = 3000;

function isNight(): boolean {
  // Hours are compared as text, which works because they have two digits. The night crosses
  // midnight, hence “or”: 21:00 and 05:59 are night, 06:00 is day.
  const clock = townTime(Date.now()).slice(11);
  return clock < DAWN || clock >= DUSK;
}

/** Whether its seller hands it over at this hour; what waits for the morning is carried by day. */
function leavesNow(town: Town, id: number): boolean {
  // The id must belong to a listing of this town, since nothing here handles a missing one.
  const item = withId(town.items, id)!;
  const kitchen = kitchenOf(town, item);
  // A dish follows the state of its kitchen, and the opening hours of the business are not looked
  // at.
  if (kitchen) return kitchenInfo(town, kitchen).open;
  const shop = withId(town.businesses, item.business);
  return shop !== undefined && opensNext(shop, Date.now()) <= Date.now();
}

const HOUR = 60 * 60_000;
const MOST_PLACES = 6;

export const basketRoutes: Routes = {
  'POST basket/parse': async ({ town, body, person }): Promise<BasketAnswer> => {
    const items = forSale(town, flag(body, 'planned'));
    const wants = wantsIn(text(body, 'text', 'shoppingList'), isNameOf(items));
    if (!wants.length) refuse(400, 'Write what you would like, for example “2 coffees and 30 samosas”');
    const known = await knownIn(town);
    // Holds lines and, for what nobody sells, the bare words; their type tells them apart below.
    const lines: (BasketLine | string)[] = [];
    for await (const want of inTurn(wants)) lines.push(found(town, known, items, want) ?? want.words);
    const missing = lines.filter(line => typeof line === 'string');
    // Without a signed-in person there is nobody to write to later, so the words are only
    // returned.
    if (person) keepWishes(town, person.id, missing);
    const all = lines.filter((line): line is BasketLine => typeof line !== 'string');
    // A line without a day is judged for today. Any reason given here moves it from `lines` to
    // `kept_in`.
    const staysIn = ({ item: { id }, day = townDay() }: BasketLine): string =>
      whyKeptIn(town, withId(town.items, id)!, day);
    const sold = all.filter(line => !staysIn(line));
    const kept_in = all.flatMap(line => (staysIn(line) ? `${line.item.title}: ${staysIn(line)}` : []));
    return {
      lines: sold,
      missing,
      kept_in,
      night: isNight() && sold.some(({ item }) => leavesNow(town, item.id)),
    };
  },
  'POST night/check': ({ town, body }): NightAnswer => {
    const zone = text(body, 'zone');
    const total = whole(body, 'total', 0, 100_000_000);
    if (!isNight()) return { ok: true };
    // The pattern is tried on the area that the zone belongs to, or on the zone itself if no area
    // is found.
    if (!NIGHT_AREA.test(areaNamed(town, zone) || zone))
      return { ok: false, why: 'At night we deliver in Shela and the Old Town only' };
    // A total of exactly 3,000 still passes.
    return total > NIGHT_MOST
      ? { ok: false, why: 'At night we carry small orders only, up to KES 3,000' }
      : { ok: true };
  },
  'GET deliver-places': ({ town, query }): { places: DeliverPlace[] } => {
    const typed = (query.q ?? '').trim().toLowerCase();
    if (typed.length < 2) return { places: [] };
    const at = ({ name }: DeliverPlace): number => name.toLowerCase().indexOf(typed);
    // Names in which the typed text comes earlier go first: for “tow”, “Town Square” (0) stands
    // before “Old Town” (4).
    const fits = namedPlaces(town)
      .filter(place => at(place) >= 0)
      .sort((a, b) => at(a) - at(b));
    return { places: fits.slice(0, MOST_PLACES) };
  },
  'POST care/links/:id/session': ({ town, person: reader, params, from }): CareSession => {
    // This comes before the link is touched, so a team member who opens it does not use it up.
    if (reader && isOfTeam(reader)) refuse(403, 'This link is for the caller: send it to them');
    const right = tryAt(town, 'care link', from);
    const link = town.care_links?.find(({ id }) => id === params.id);
    const person = town.people.find(({ id }) => id === link?.person);
    // An unknown, used or expired link and one for a team member all get the same answer.
    if (!link || !person || isOfTeam(person) || link.used || Date.now() - link.at > HOUR)
      refuse(410, 'This link has been used or has run out — ask us for a new one');
    right();
    // Nothing is awaited between the check and this mark, so two requests cannot both use the
    // link.
    link.used = true;
    // The caller may be signed in on this phone already.
    const owner = reader && isPlanOf(reader, person) ? reader : person;
    const note = { title: 'Your plan from Marhalo Zandrel care', body: link.note ?? '' };
    noteTo(town, owner, { grp: 'bookings', ...note, link: '?go=checkout' });
    return { ...signIn(town, owner), lines: link.lines };
  },
};
