/*
 * Answers what the app asks about listings: records, free days and hours, prices, variants, the
 * owner's check of a page, and what guests send in, which is a place on the waiting list or a
 * question. Guests' requests that name listings find them through `liveItem` or `live`, the
 * owner's through `ownListing` and `ownListingToChange`. Requests for many listings walk them with
 * `inTurn`, and prices and taken hours first have the size of the question checked by `mayAsk`.
 * Only captions, waiting list entries and questions write anything.
 */
import { k31Know } from '../../src/places/catalogue/good-to-know';
import type { Taken } from '../../src/places/catalogue/start-times';
import { MOST_ASKED, photosNeeded } from '../../src/places/limits';
import { unpaid } from '../../src/places/orders/states';
import type { PageCheck } from '../../src/places/types';
import { daysBetween, from, townDay } from '../../src/shell/calendar/dates';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { day, text, typedWhole } from '../asking/fields';
import { inTurn } from '../asking/in-turn';
import { firstMessage } from '../community/chat/chats';
import type { WantedDay } from '../discover/saved/watched';
import { pricesOn } from '../market/booking/day-price';
import { dayStates, isSoldOut, lateUntil, leastNights, whyNotOn } from '../market/booking/rooms';
import { stockLeft } from '../market/booking/stock';
import { PAID_ALREADY, paidAlready } from '../market/orders/own-paid';
import { besideOwn } from '../market/orders/own-unpaid';
import { zonesOf } from '../market/shop/goods';
import { count } from '../store/counts';
import type { Details, Listing, Town } from '../store/town';
import { toldOf } from '../wizard/answers';
import { ownListing, ownListingToChange } from '../wizard/drafts';
import { captionsOf, describe } from '../wizard/photo-captions';
import { guideOf } from '../wizard/size-guides/size-guides';
import { live } from './on-sale';
import { itemIn, liveItem } from './places';

/**
 * These fields are merged into the store's own types. `access` and `tags` may be missing on a
 * listing, but `waiting` is not optional: the waiting list route searches it without a fallback.
 */
declare module '../store/town' {
  interface Details {
    /** What makes it easy to reach and use. */
    access?: string[];
    /** Feed tags that its words don't give away. */
    tags?: string[];
  }

  interface Town {
    /** Who wants to hear when a day has a place again. */
    waiting: WantedDay[];
  }
}

/** Nobody books more days at once. */
const MOST = 400;

/** The days from one up to another, or the first alone. */
const daysIn = (date: string, out: string): string[] =>
  date ? from(date, out > date ? Math.min(daysBetween(date, out), MOST) : 1) : [];

/** Each thing on each day is looked up by itself. */
function mayAsk(many: number): void {
  if (many > MOST_ASKED) refuse(400, 'Ask about fewer things or days at once');
}

/** What the app asks about one listing. */
export const itemRoutes: Routes = {
  'GET items/:id': ({ town, params }) => recordOf(town, liveItem(town, params.id)),
  /** The same of several listings, by their ids, with what each can be had as. */
  'GET item-records': async ({ town, query: { items = '' } }) => {
    const ids = new Set(items.split(',').map(Number));
    // Ids that are unknown or not live drop out silently, so the answer can hold fewer records
    // than were asked for.
    const asked = live(town).filter(({ id }) => ids.has(id));
    const records: Record<string, unknown> = {};
    for await (const item of inTurn(asked))
      records[item.id] = { ...recordOf(town, item), variants: variantsOf(town, item) };
    return records;
  },
  'GET items/:id/check': (ask): PageCheck => {
    // The defaults let an unfinished listing be checked too: what is not filled in counts as zero.
    // Only a listing with `book_type` "info" passes as priced without a price.
    const { photos = [], amenities = [], more = {}, price, book_type, cat } = ownListing(ask);
    return {
      photos: photos.length,
      need: photosNeeded(cat),
      caps: Object.keys(captionsOf(ask.town, photos)).length,
      amenities: amenities.length,
      know: k31Know({ attrs: more.attrs }).length,
      priced: price > 0 || book_type === 'info',
    };
  },
  'POST items/:id/caption': ask => {
    const { photos = [] } = ownListingToChange(ask);
    const photo = text(ask.body, 'url');
    // `describe` is given the photo but not the listing, so this check is what ties the caption to
    // a photo of the caller's own listing.
    if (!photos.includes(photo)) refuse(404, 'This photo is not here any more');
    describe(ask.town, photo, text(ask.body, 'text'));
    return { caps: captionsOf(ask.town, photos) };
  },
  'GET items/:id/availability': ({ town, person, params }) => {
    const item = liveItem(town, params.id);
    return { days: dayStates(besideOwn(town, person?.id), item), late: lateUntil(item) };
  },
  'GET items/:id/now': ({ town, params, query }) => {
    const date = day(query, 'date');
    const out = day(query, 'out');
    const item = liveItem(town, params.id);
    const at = Date.now();
    // A stay counts its nights: from 1 May to 4 May is 3. Without a later `out`, `daysIn` gives
    // the first day alone, so 1. Anything else counts as 1 whatever the dates.
    const nights = item.cat === 'stay' ? daysIn(date, out).length : 1;
    // A stay shorter than the least that can be booked is looked up at that least length: 1 night
    // asked with a minimum of 3 becomes a `qty` of 3.
    const wish = { qty: Math.max(leastNights(item), nights), day: date };
    return { sold_out: isSoldOut(town, item, wish, at), live_sale: null };
  },
  /** What several listings cost on the same days, by their ids. */
  'GET prices': async ({ town, query }): Promise<Record<string, Record<string, number>>> => {
    const ids = new Set(text(query, 'items', 'long').split(',').map(Number));
    const days = daysIn(day(query, 'date'), day(query, 'out'));
    // Five listings over three days make 15 lookups. The ids are counted as asked, before those
    // that are not live drop out.
    mayAsk(ids.size * days.length);
    const prices: Record<string, Record<string, number>> = {};
    for await (const item of inTurn(live(town).filter(({ id }) => ids.has(id))))
      prices[item.id] = pricesOn(town, item, days);
    return prices;
  },
  /**
   * Why several listings cannot be had on several days, by listing, day and hour; what is free is left out. `wishes` are
   * "<how many>*<listings>*<days>" with ";" between them; "2x4" are two nights in four beds, and "<day>T<hour>" asks about
   * that hour alone.
   */
  'GET taken': async ({ town, person, query }): Promise<Taken> => {
    // Taken once, so that all wishes are judged at the same moment although the loop below waits
    // in between.
    const at = Date.now();
    // What somebody has ordered and not paid yet is kept for them.
    const own = town.orders.filter(order => order.person === person?.id && unpaid(order));
    const others = besideOwn(town, person?.id);
    const taken: Taken = {};
    const wishes = text(query, 'wishes', 'long')
      .split(';')
      .map(wish => wish.split('*'));
    // Adds up listings times days over all wishes before any is looked up:
    // "2x4*7,8*2030-05-01,2030-05-02" counts 2 × 2 = 4.
    mayAsk(
      wishes.reduce(
        (sum, [, items = '', days = '']) => sum + items.split(',').length * days.split(',').length,
        0,
      ),
    );
    for (const [much = '', items = '', days = ''] of wishes) {
      // "2x4" gives `many` "2" and `beds` "4"; a plain "2" leaves `beds` at 1.
      const [many, beds = 1] = much.split('x');
      const qty = typedWhole({ many }, 'many', 1, MOST);
      const people = typedWhole({ beds }, 'beds', 1, MOST);
      const ids = new Set(items.split(',').map(Number));
      for (const item of live(town).filter(({ id }) => ids.has(id)))
        for await (const when of inTurn(days.split(','))) {
          const date = day({ day: when.split('T')[0] }, 'day');
          // "2030-05-01T09:30" gives "09:30". Without an hour `time` is undefined, and the
          // question is about the day as a whole.
          const [time] = /(?<=T)\d\d:\d\d$/.exec(when) ?? [];
          const order = own.find(one => one.item.id === item.id && one.date_for === date);
          // Whoever already has an unpaid order for this listing and day is looked up with just
          // the number asked for. For others it is raised to the minimum: 2 asked with a minimum
          // of 3 is looked up as 3.
          const least = order ? qty : Math.max(qty, leastNights(item));
          const hours: Taken[string] = whyNotOn(
            others,
            item,
            { qty: least, people, day: date, time },
            at,
            order?.code,
          );
          // Goes only over the hours that `whyNotOn` has reported, and only for somebody signed
          // in. Where that person has already paid for the hour, this reason takes the place of
          // the one found.
          for (const hour of person ? Object.keys(hours) : [])
            if (paidAlready(town, { person: person!.id, item, date_for: date, time: hour }))
              hours[hour] = PAID_ALREADY;
          // Tells the app the minimum under the empty hour, so 2 asked with a minimum of 3 leaves
          // a 3 there. `??=` keeps a reason that already stands for the whole day. It comes after
          // the loop above, which would otherwise take this entry for an hour.
          if (least > qty) hours[''] ??= least;
          // The key repeats the day and hour just as they were asked, such as
          // "7@2030-05-01T09:30", so the app can find its own question again. If two wishes name
          // the same key, the later one that finds something replaces the earlier.
          if (Object.keys(hours).length) taken[`${item.id}@${when}`] = hours;
        }
    }
    return taken;
  },
  'GET items/:id/product': ({ town, params }) => {
    const item = liveItem(town, params.id);
    const { attrs = {} } = item.more ?? {};
    // `flat` lets either returns field hold one text or a list of them; blanks are dropped before
    // the rest is joined.
    return {
      variants: variantsOf(town, item),
      returns: [attrs.pol_returns, attrs.pol_return_rules].flat().filter(Boolean).join(' · '),
      size_guide: guideOf(town, item),
      zones: zonesOf(item.more),
    };
  },
  'POST items/:id/waitlist': ask => {
    const person = signedIn(ask).id;
    const { id: item, title } = liveItem(ask.town, ask.params.id);
    const date = day(ask.body, 'date_for');
    // Days compare as text. An empty date is smaller than any day and is refused here together
    // with past ones, while today is still allowed.
    if (date < townDay()) refuse(400, 'Pick a day first');
    const qty = typedWhole({ qty: ask.body.qty ?? 1 }, 'qty', 1, MOST);
    const known = ask.town.waiting.find(
      one => one.person === person && one.item === item && one.day === date,
    );
    // One entry for each person, listing and day: asking again changes only the number. `since`
    // stays as it was, and the wish is not counted twice.
    if (known) known.qty = qty;
    else {
      ask.town.waiting.push({ person, item, day: date, qty, since: Date.now() });
      count(ask.town, `wanted soldout ${title}`);
    }
    return { message: `You are on the list for ${title}` };
  },
  'POST items/:id/ask': ask => {
    const guest = signedIn(ask);
    const { town } = ask;
    const { title, business } = liveItem(town, ask.params.id);
    const question = text(ask.body, 'q', 'question') || refuse(400, 'Write your question first');
    const host = town.businesses.find(({ id }) => id === business)!;
    firstMessage(town, guest, host, { body: `${title}: ${question}` });
    return { message: `Sent to ${host.name}. Answers come to Messages.` };
  },
  'GET badges': ({ town }) => ({
    items: byItem(town, ({ access }) => access && { access }),
  }),
  'GET tags': ({ town }) => byItem(town, ({ tags }) => tags),
};

/** All that guests read of a listing. */
export function recordOf(town: Town, item: Listing) {
  const { times = [], attrs = {}, gift_wrap_kes, shared_from } = item.more ?? {};
  // Looked up anew on each read and placed into `attrs` as `photo_caps`, where it replaces a field
  // of that name.
  const photo_caps = captionsOf(town, item.photos ?? []);
  return {
    ...itemIn(town)(item),
    times,
    shared_from,
    attrs: { ...attrs, photo_caps },
    gift_wrap_kes,
    told: toldOf(item),
  };
}

/**
 * `stock` is worked out for each option at the time of asking; a listing without variants gives an
 * empty list.
 */
const variantsOf = (town: Town, item: Listing) =>
  (item.more?.variants ?? []).map(option => ({ ...option, stock: stockLeft(town, item, option.id) }));

/** What some listings have, by their ids. */
const byItem = <T>(town: Town, of: (more: Details) => T | undefined): Record<number, T> =>
  Object.fromEntries(
    town.items.flatMap(({ id, more }) => {
      // A listing without details, or for which `of` finds nothing, is left out. An empty list
      // still counts as found and is sent.
      const found = more && of(more);
      return found ? [[id, found]] : [];
    }),
  );
