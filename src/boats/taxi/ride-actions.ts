/*
 * Carries out what a rider does with a ride: ask for it, cancel, pay, rate and share. Most of
 * these look at the connection first, send one request, and put the ride from the answer back
 * through `keepRide`, or `keepOther` when it isn't the phone's own ride; `btPoll` or `followLater`
 * then keeps up with it. What is asked for comes from BT and `captainReads`, which are emptied
 * only when every boat has been granted.
 */
import { LETTERS } from '../../places/limits';
import { canBeCalled } from '../../places/orders/somebody-else';
import { asRead, termsOfRide } from '../../places/orders/terms';
import { qzAppUrl } from '../../places/sharing/links';
import { tellFriends } from '../../places/sharing/share';
import { isMpesa, NO_MPESA } from '../../server/account/mpesa-number';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice, townClock, townDay } from '../../shell/calendar/dates';
import { dotted, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { fieldError, typed } from '../../shell/parts/form';
import { sure } from '../../shell/parts/sure';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T, serverText, wholeText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { BT, btRefreshQuote } from '../../town/boats/boat-quote';
import { btJ } from '../../town/boats/jetties';
import { captainWish } from '../captains/chosen';
import { boatsTaken, captainReads, chosen, noteNow, priceOf } from './asked';
import { hasNumber, isReached } from './number-first';
import { keepOther, keepRide, ownRide, rideChanged, rideWith } from './ride';
import { btPoll, findRides, followLater } from './ride-poll';
import { btRideView } from './ride-view';
import { told } from './ride-words';
import type { BoatRide } from './types';
import { waiting } from './waiting';

/** What a rider does with a ride. */

export async function btRequest(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('openBoat'))) return;
  const { from, to, kind, seats: all, pay, landing } = BT;
  // The form is there only in some states of the sheet. Without it there is nothing to check, and
  // the request goes on.
  const form = $<HTMLFormElement>('btWho');
  if (form && !canBeCalled(form)) return;
  const { guardian_phone, comes } = captainReads.get();
  const boat = chosen();
  // Night has come while the sheet lay open: it says so.
  if (!boat) return run(call('boatAgain'));
  // When somebody else comes, the rider's own number isn't demanded here. The two calls open the
  // sheet and ask again once the number is saved, so the rider need not start over.
  if (!comes && !isReached(call('openBoat'), call('btRequest'))) return;
  if (pay === 'mpesa' && !hasNumber(call('openBoat'), call('btRequest'))) return;
  // The same for each boat; only the seats are added per request. The landing goes in before the
  // note, so that the cut to the allowed length takes from the end of what was typed.
  const wish = {
    from,
    to,
    kind,
    pay,
    class: boat.class,
    guardian_phone,
    comes,
    note: joined(landing, noteNow()).slice(0, LETTERS.toCaptain),
    ...captainWish(),
  };
  const boats = boatsTaken(boat);
  // `priceOf` counts all the boats, but each ride is agreed to by itself. Two whole boats at
  // 40,000 make 80,000, and each request goes out with the terms for 40,000.
  const along = asRead(termsOfRide(priceOf(boat) / boats));
  const still = staying();
  const what = html`Your request for a boat from ${wholeText(btJ(from)?.name)} to ${wholeText(btJ(to)?.name)}`;
  /** Each of several boats is a ride of its own. When one is refused, the screen counts those who have none yet. */
  const asking = async (): Promise<BoatRide | undefined> => {
    for (let left = boats; ; left--) {
      // Shares the seats out as evenly as whole numbers allow. 13 people on 3 boats: 13/3 rounds
      // up to 5, then 8/2 gives 4, and the last boat takes the other 4.
      const seats = Math.ceil(BT.seats / left);
      const ride = await orNewPrice(
        oneTap<BoatRide>('boats/rides', { ...wish, seats }, { what, along }),
        () => btRefreshQuote(true),
      );
      // Ends the round, but the boats granted before it stay kept, and BT.seats holds the people
      // who are still without one.
      if (!ride) return undefined;
      keepRide(ride);
      btPoll();
      // After the first of those three boats BT.seats is 13 - 5 = 8, so another try asks only for
      // the 8. The last boat sets it back to 13.
      BT.seats = left === 1 ? all : BT.seats - seats;
      if (left === 1) return ride;
      run(call('boatAgain'));
    }
  };
  const ride = await waiting('btGo', asking()).catch(tell);
  // Nothing has been cleared up to here: after a refusal the note and the landing are still there
  // for the next try.
  if (!ride) return;
  captainReads.remove();
  // `noteNow` joins `said` to the note, so a sentence left here would go to the captain of the
  // next ride too.
  Object.assign(BT, { landing: '', said: '' });
  // An earlier request may have come in, though its answer was lost: that boat comes as well.
  void findRides();
  if (boats > 1) toast(html`${boats} boats are asked for: all of them stand under My trips`, 4000);
  if (still()) return btRideView();
  if (boats === 1) toast(told(ride).title);
}

export async function btCancel(code = ownRide()?.code, button?: HTMLElement): Promise<void> {
  if (!SV.on) return void xOffline();
  // Looked up for the money alone. With nothing still paid, the question names no sum; with "had"
  // among what may be said of the ride, it promises the money for tomorrow.
  const ride = rideWith(code);
  const back =
    ride?.still_paid &&
    (ride.took?.may?.includes('had')
      ? html`${money(ride.still_paid)} comes back to you tomorrow, if your captain does not say otherwise`
      : html`${money(ride.still_paid)} comes back to you`);
  // The first tap only asks, and names the money that comes back. The request goes out once `sure`
  // agrees.
  if (!sure(button, dotted(html`Tap again to cancel`, back))) return;
  const still = staying();
  const now = await waiting('rdCancel', api<BoatRide>('POST', `boats/rides/${code}/cancel`)).catch(tell);
  if (!now) return;
  // Compared after the answer, as the phone's own ride may have changed during the request.
  // Another ride must not go through `keepRide`, or it would take the own one's place.
  if (code === ownRide()?.code) return keepRide(now);
  keepOther(now);
  rideChanged();
  if (still()) run(call('btOtherRide', now.code));
  else toast(told(now).title);
}

/** On the number of the account; where that was tried in vain, on the one in the form. */
export async function btPay(code = ownRide()?.code, form?: HTMLFormElement): Promise<void> {
  // Settled before the request, so the answer is handled for the ride that was paid, even if
  // another has become the phone's own by then.
  const own = ownRide()?.code === code;
  const ride = rideWith(code);
  if (!ride) return;
  if (!SV.on) return void xOffline();
  const phone = form && typed(form, 'phone');
  // A number typed in the form is checked here and the account's number is left alone. Without a
  // form the account's number has to do, and `hasNumber` starts the payment again once one is
  // saved.
  if (form && !isMpesa(phone!)) return fieldError(form, 'phone', NO_MPESA);
  if (!form && ride.pay === 'mpesa' && !hasNumber(call('btOtherRide', ride.code), call('btPay', ride.code)))
    return;
  const path = `boats/rides/${ride.code}/pay`;
  const asking = oneTap<{ ride: BoatRide; message: string }>(
    path,
    { pay: ride.pay, phone },
    { what: html`Your boat ride`, pays: termsOfRide(ride.price, ride.boat) },
  );
  const answer = await waiting('rdPay', asking).catch(tell);
  if (!answer) return;
  // The answer's ride is not kept here, since `keepRide` is for the phone's own.
  if (!own) return void followLater(ride.code);
  keepRide(answer.ride);
  // The ride itself says what the phone is asked.
  if (!answer.ride.payment) toast(html`${serverText(answer.message)}`, 4000);
  btPoll();
}

/** Stars that the server refuses are taken back. */
export async function btRate(stars: number): Promise<void> {
  const ride = ownRide();
  if (!ride) return;
  if (!SV.on) return void xOffline();
  const before = ride.rating;
  // The stars show at once, before the server has heard of them; `before` is what they go back to.
  keepRide({ ...ride, rating: stars });
  try {
    await api('POST', `boats/rides/${ride.code}/rate`, { stars });
    toast(html`Asante! ★ ${stars}`);
  } catch (error) {
    // Starts from BT.ride and not from `ride`, so that news which came during the request isn't
    // undone. If another ride has taken its place, its rating is left alone.
    if (BT.ride?.code === ride.code) keepRide({ ...BT.ride, rating: before });
    tell(error);
  }
}

export function btShare(): void {
  const ride = ownRide();
  if (!ride) return;
  // Somebody else sits in it.
  if (ride.comes) return sendRide(ride.code);
  const { boat, from, to, share_url } = ride;
  // A ride without a link of its own is shared with the app's address.
  const url = share_url ?? qzAppUrl();
  const text = boat
    ? k29T(
        'I’m on a Marhalo Zandrel boat {1} ({2}) from {3} to {4}. Follow it live: {5}',
        boat.name,
        boat.number,
        wholeText(from.name),
        wholeText(to.name),
        url,
      )
    : k29T(
        'I’m on a Marhalo Zandrel boat from {1} to {2}. Follow it live: {3}',
        wholeText(from.name),
        wholeText(to.name),
        url,
      );
  void tellFriends(text);
}

/** Whoever sits in the boat has no account, maybe: all that they need stands in the message and behind its link. */
export function sendRide(code: string): void {
  const ride = rideWith(code);
  // Without a link there is nothing to follow, so no message goes out, unlike in `btShare`.
  if (!ride?.share_url) return;
  const { from, to, for_at, flight, boat, captain_phone, share_url } = ride;
  const way = `${wholeText(from.name)} → ${wholeText(to.name)}`;
  // Only a ride with a set time has this part, and the boat's part below needs a boat. Until a
  // captain has taken it, the message has the way and the link.
  const when = for_at && `${nice(townDay(0, for_at))} ${townClock(for_at)}`;
  const whom = boat && joined(boat.name, boat.number, captain_phone && `+${captain_phone}`);
  void tellFriends(k29T('Your boat: {1}. Follow it here: {2}', joined(way, when, flight, whom), share_url));
}
