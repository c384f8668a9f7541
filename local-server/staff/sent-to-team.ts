/*
 * Works out from the town's records what still waits for the team, as one flat list of `Waiting`
 * entries. `sentToTeam` joins the results of small helpers; each picks the records that are still
 * open and turns them into entries of the same form, with a kind, a code and the time since when
 * they wait. The list is made anew at each call, so an entry drops out once its record no longer
 * passes the filter. `toApprove` is exported by itself and also feeds `approvals`, so both go by
 * the same choice of shops, items, boats and places.
 */
import { money0 } from '../../src/shell/text/money';
import { phoneNumber } from '../../src/shell/text/phone';
import { joined } from '../../src/shell/text/text';
import { phoneOf } from '../boats/taxi/rides';
import { boatWaits } from '../boats/trips';
import { isHeld, isHeldStory } from '../community/posts';
import { isWaiting } from '../conditions/culture/kept';
import { unreadStories } from '../conditions/guides/stories';
import { spokenOf } from '../conditions/walks/walks';
import { workersOf } from '../hire/records';
import { waitsForCheck } from '../market/shop/goods';
import { placesIn } from '../places/public/kept-places';
import { fixesIn } from '../places/public/suggested';
import { asksAgain } from '../server/checked-anew';
import { noteWaits } from '../server/usage/tell-team';
import { withId } from '../store/lists';
import type { Listing, Town } from '../store/town';
import { ofBusiness, untilSeen, type Waiting } from '../store/waiting';
import { saysHalal } from '../wizard/halal';
import { askedOn } from './reports/called-on';
import { awaitsCall } from './reports/payouts';

/** What people have sent to the town's team, until somebody of it has seen to it. Nothing of it ends by itself. */

const isPending = ({ status }: { status: string }): boolean => status === 'pending';

/** What is new in town and waits for the team's word. */
export const toApprove = (town: Town) => ({
  places: placesIn(town).filter(isPending),
  shops: town.businesses.filter(one => (isPending(one) && !one.drafted) || asksAgain(one)),
  items: town.items.filter(
    item => (isPending(item) && !boatWaits(town, item)) || (item.status === 'live' && saysHalal(item)),
  ),
  boats: town.boats.filter(boat => {
    // The captain is a record of its own among the sailors and may not be found, hence the check
    // before `asksAgain` below.
    const captain = withId(town.sailors, boat.captain);
    // Three cases bring a boat here: it is pending and not yet approved, it asks again itself, or
    // its captain does. So a boat that was approved long ago comes back when only its captain has
    // something new to be checked.
    return (isPending(boat) && !boat.approved) || asksAgain(boat) || (captain && asksAgain(captain));
  }),
});

/** The business that sells a listing. */
const sellerOf = ({ businesses }: Town, { business }: Listing) =>
  ofBusiness(businesses.find(({ id }) => id === business));

/**
 * Shops, items and boats share the kind `approval`, so their codes carry a word in front: shop 7
 * and boat 7 become `shop 7` and `boat 7` and stay apart. Places have a kind of their own and keep
 * the bare id. For shops and boats the time of a later wish, `wanted.since`, goes before the time
 * when they were opened or sent.
 */
function approvals(town: Town): Waiting[] {
  const { places, shops, items, boats } = toApprove(town);
  const kind = 'approval';
  return [
    ...shops.map(one =>
      untilSeen({
        kind,
        code: `shop ${one.id}`,
        what: one.name,
        since: one.wanted?.since ?? one.opened,
        ...ofBusiness(one),
      }),
    ),
    ...items.map(one =>
      untilSeen({
        kind,
        code: `item ${one.id}`,
        what: one.title,
        since: one.changed,
        ...sellerOf(town, one),
      }),
    ),
    ...boats.map(one =>
      untilSeen({
        kind,
        code: `boat ${one.id}`,
        what: one.name,
        person: one.owner,
        phone: phoneOf(town, one),
        since: one.wanted?.since ?? one.sent,
      }),
    ),
    ...places.map(({ id: code, name: what, person, made: since }) =>
      untilSeen({ kind: 'place', code, what, person, since }),
    ),
  ];
}

/** Money that somebody of the team has to send by hand. */
const money = ({ sent_back = [] }: Town): Waiting[] =>
  sent_back
    .filter(({ sent }) => !sent)
    .map(({ id, person, phone, amount, what, at }) =>
      untilSeen({
        kind: 'money',
        code: id,
        person,
        phone: phoneNumber(`+${phone}`),
        what: joined(money0(amount), what),
        since: at,
        // After a day the office is reminded.
        remind: [at + DAY],
      }),
    );

/**
 * 24 × 60 × 60 × 1000 milliseconds. `money` stands above this line but reads it only when it is
 * called, after the module has loaded; calling `money` while the module loads would fail.
 */
const DAY = 86_400_000;

/** Where a business gets its money was changed: nothing is sent there before somebody has called its owner. */
const payouts = (town: Town): Waiting[] =>
  town.businesses
    .filter(one => awaitsCall(one))
    .map(one =>
      untilSeen({
        kind: 'payout',
        code: `business ${one.id}`,
        person: one.owners[0] ?? 0,
        phone: askedOn(town, one),
        what: one.name,
        since: Date.parse(one.payout!.changed_at!),
      }),
    );

/** What people told the team, and what they reported. */
const told = ({ feedback, reports }: Town): Waiting[] => [
  ...feedback.filter(({ done }) => !done).map(noteWaits),
  ...reports
    .filter(({ status }) => status !== 'done')
    .map(({ id, kind, from, contact = '', note, about, at }) =>
      untilSeen({
        kind: kind === 'safety' ? 'safety' : 'report',
        code: id,
        person: from ?? 0,
        phone: phoneNumber(contact),
        what: note || (about ?? ''),
        since: at,
      }),
    ),
];

/** Clean-ups and sounds, which count once the team has looked and listened. */
function finds({ culture, walk_audio = [] }: Town): Waiting[] {
  // A town may have no `culture` yet, or one without these lists; the defaults turn both cases
  // into empty lists.
  const { cleanups = [], sounds = [] } = culture ?? {};
  // The three sources name things differently, so each is first given a `what`: the village, the
  // title or the spoken text. Walk recordings also get their guide as `who`, and their `at` is set
  // to undefined, so they carry no `since`. The shared step at the end can then read all three
  // alike, with 0 for a missing person.
  return [
    ...cleanups.filter(isWaiting).map(one => ({ ...one, what: one.village })),
    ...sounds.filter(isWaiting).map(one => ({ ...one, what: one.title })),
    ...walk_audio
      .filter(isWaiting)
      .map(one => ({ ...one, what: spokenOf(one), who: one.guide, at: undefined })),
  ].map(({ id, person = 0, who, what, at }) =>
    untilSeen({ kind: 'find', code: id, person, name: who, what, since: at }),
  );
}

/** Who has written their own profile for the hire register, or has another name or face since it was checked. */
const profiles = (town: Town): Waiting[] =>
  workersOf(town)
    .filter(one => one.account && (one.status === 'waiting' || asksAgain(one)))
    .map(({ id, name, account = 0, sent, wanted }) =>
      untilSeen({ kind: 'profile', code: id, person: account, what: name, since: wanted?.since ?? sent }),
    );

/**
 * The parts follow one another in this fixed order and are not sorted by time. One item can stand
 * here twice, once as `approval` with the code `item 5` and once as `antique` with the bare id,
 * because these are two separate checks. Held posts are split by `isHeldStory`: stories get the
 * same kind as the unread ones above them, the others become `post`.
 */
export const sentToTeam = (town: Town): Waiting[] => [
  ...profiles(town),
  ...approvals(town),
  ...money(town),
  ...payouts(town),
  ...told(town),
  ...fixesIn(town).map(({ id, person, place_name: what, made: since }) =>
    untilSeen({ kind: 'fix', code: id, person, what, since }),
  ),
  ...finds(town),
  ...town.items
    .filter(({ more }) => waitsForCheck(more?.goods ?? {}))
    .map(item =>
      untilSeen({
        kind: 'antique',
        code: item.id,
        what: item.title,
        since: item.changed,
        ...sellerOf(town, item),
      }),
    ),
  ...unreadStories(town).map(({ id, person, title, at }) =>
    untilSeen({ kind: 'story', code: id, person, what: title, since: at }),
  ),
  ...(town.posts ?? []).filter(isHeld).map(post =>
    untilSeen({
      kind: isHeldStory(post) ? 'story' : 'post',
      code: post.id,
      person: post.person,
      what: post.body,
      since: post.made,
    }),
  ),
];
