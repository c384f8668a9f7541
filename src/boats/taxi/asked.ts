import type { WhoComes } from '../../places/orders/somebody-else';
import { visitParty } from '../../places/visit';
import { kept } from '../../server/account/kept';
import { now } from '../../shell/clock';
import { joined } from '../../shell/text/text';
import { BT, btLocalQuote, btQuoteKey, type FareQuote } from '../../town/boats/boat-quote';
import type { BoatClass, FareOption } from '../../town/boats/fares';
import { btJ } from '../../town/boats/jetties';
import { goesNow, wayNow } from '../../town/boats/known-sea';
import type { Passage } from '../../town/boats/may-go';
import { boatsNeeded } from '../../town/boats/whole-boats';

/** Which folds of the boat taxi's sheet are open. */
export const FOLDS = { who: false, child: false, notes: false };

/** What its captain is told: the phone has it until the boat is asked for. */
export const captainReads = kept('qz-ride-told', {
  guardian_phone: '',
  note: '',
  comes: null as WhoComes | null,
});

/** All that its captain reads beside the place: what somebody has typed for them, and what their sentence said. */
export const noteNow = (): string => joined(captainReads.get().note, BT.said);

/** After that nobody knows any more which boats are online, ms. */
const OLD = 10 * 60_000;

/** What the route costs: as the server said a moment ago, else as the phone works it out. */
export function quoteNow(): FareQuote | undefined {
  const [from, to] = [btJ(BT.from), btJ(BT.to)];
  const { q, at = 0 } = BT.qc.get(btQuoteKey()) ?? {};
  return from && to && (q && now() - at < OLD ? q : btLocalQuote(from, to));
}

/** The way that is asked for, by a boat of that class. */
export const wayBy = (boat: BoatClass): Passage => wayNow(btJ(BT.from)!, btJ(BT.to)!, boat);

/** The boats that may go there now. */
export const offered = ({ options }: FareQuote): FareOption[] =>
  options.filter(option => goesNow(btJ(BT.from)!, btJ(BT.to)!, option.class));

/** The boat that is asked for; a route without the chosen class offers its first. None while no boat may go. */
export function chosen(quote = quoteNow()!): FareOption | undefined {
  const all = offered(quote);
  return all.find(option => option.class === BT.cls) ?? all[0];
}

/** Who take whole boats may need several; each is a ride of its own. */
export const boatsTaken = ({ class: boat }: FareOption, kind = BT.kind): number =>
  kind === 'private' ? boatsNeeded(boat, BT.seats) : 1;

export const priceOf = (option: FareOption, kind = BT.kind): number =>
  kind === 'private' ? option.private * boatsTaken(option, kind) : option.seat * BT.seats;

/** So many of those online have a seat for everybody; a town may not say what each of them takes. */
export const onlineFor = (option: FareOption): number =>
  option.take?.filter(most => most >= Math.ceil(BT.seats / boatsTaken(option))).length ?? option.boats_online;

/** So many came with the visit when the boat taxi was opened last. */
let party = 0;

/** Everybody of the visit comes, until somebody says another number here. */
export function allCome(): void {
  if (party === visitParty()) return;
  party = visitParty();
  BT.seats = party || 1;
}
