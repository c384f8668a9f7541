import { itemBySrv } from '../../places/catalogue/find';
import { lastDay } from '../../places/orders/states';
import { leftCart } from '../../places/sharing/friends-paid';
import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { countOfAll, friendsBooked, friendsCount, friendsOrders, isSame, namesOf, wantedOf } from '../booked';
import { dayPicks, nameOfPick } from '../my-days/picks';
import { type Paid, thingAt } from './paid';

/** What friends may have booked and is still to come, by name: listings, and seats on shared sails. */
const aheadNames = (): Map<string, string> =>
  new Map([
    ...friendsOrders()
      .filter(order => lastDay(order) >= townDay())
      .map(({ key, listing, ...order }) => [thingAt(key, order), listing.name] as const),
    ...dayPicks()
      .filter(({ kind, d }) => kind === 'sail' && d >= townDay())
      .map(pick => [pick.k, nameOfPick(pick)] as const),
  ]);

const entriesOf = (paid: Paid, thing: string): string[] =>
  Object.keys(paid).filter(entry => isSame(thingAt(entry, paid[entry]!), thing));

/** Friends' entries that were named as paid twice: each is named once, also after a reload. */
const said = kept<string[]>('qz-paid-twice', []);

/** What is paid here, as `own` says, and by a friend as well, for more than want it; whoever of them was first. */
function paidTwice(own: Paid): string[] {
  const [theirs, had] = [friendsBooked(), said.get()];
  const news = Object.keys(theirs).filter(entry => {
    const thing = thingAt(entry, theirs[entry]!);
    const mine = entriesOf(own, thing).map(one => own[one]!);
    const isTwice = mine.length > 0 && countOfAll(thing, mine) + friendsCount(thing) > wantedOf(thing);
    return isTwice && !had.includes(entry);
  });
  if (news.length) said.set([...had.filter(entry => entry in theirs), ...news]);
  return news.map(entry => thingAt(entry, theirs[entry]!));
}

/**
 * Takes over what friends say is booked. What they have cancelled since goes from all lists, and is named; so is what
 * they have paid as well as this phone, where `own` is what is paid here.
 */
export function takingOver(take: () => void, own: Paid): void {
  const [names, before] = [aheadNames(), friendsBooked()];
  take();
  const after = friendsBooked();
  const off = [...names].filter(
    ([thing]) => entriesOf(after, thing).length < entriesOf(before, thing).length,
  );
  const called = (thing: string): string | undefined =>
    [...names].find(([key]) => isSame(key, thing))?.[1] ?? itemBySrv(thing.split('@')[0]!)?.name;
  const twice = paidTwice(own);
  const by = namesOf(twice.flatMap(thing => entriesOf(after, thing).map(entry => after[entry]!)));
  const things = [...new Set(twice.map(called))].join(', ');
  const paid =
    twice.length > 0 &&
    (by
      ? html`Already paid by ${by}: ${things}. You have paid for it, too.`
      : html`Already paid by your friend: ${things}. You have paid for it, too.`);
  const says = html`${
    off.length > 0 &&
    html`Your friend has cancelled this: ${[...new Set(off.map(([, name]) => name))].join(', ')}`
  } ${paid}`;
  if (!off.length && !paid) return;
  leftCart.says = paid || undefined;
  toast(says, paid ? 9000 : 5000);
}

/** The same when something was paid here: a friend's payment may have been known before. */
export const sayPaidTwice = (own: Paid): void => takingOver(() => {}, own);
