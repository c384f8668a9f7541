import '../../shell/parts/steps.css';
import { answerTo, inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { takeStep } from '../../server/requests/steps';
import { hourOf, nice, townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { dial } from '../../shell/parts/parts';
import { shownPart } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { ring, sayWanted } from '../../shell/wanted';
import { BT } from '../../town/boats/boat-quote';
import { wayText } from '../../town/boats/jetties';
import { inCash, isForLater } from '../../town/boats/ride-states';
import { share } from '../taxi/ride-words';
import type { RideStatus } from '../taxi/types';
import type { CaptainFeed } from './types';

/** What a captain who is online is asked for, and the rides that the boat has. */

type Active = CaptainFeed['active'][number];
type Request = CaptainFeed['requests'][number];
type Run = CaptainFeed['runs_today'][number];
type Button = [text: Html, action: Action, aside?: boolean];

const entry = (look: string, title: Html, lines: Html, buttons: Button[]): Html =>
  html`<li class="x-box cp-r ${look}"><b>${title}</b><small>${lines}</small><p>${buttons.map(
    ([text, action, aside], i) =>
      html`<button class="btn ${!(aside || i > 0) && 'gold'}" ${tap(action)}>${text}</button>`,
  )}</p></li>`;

/** Where a ride may be moved to from each of its states. */
const NEXT = (): Partial<Record<RideStatus, [text: Html, to: RideStatus][]>> => ({
  accepted: [
    [html`At the jetty`, 'arriving'],
    [html`On board`, 'onboard'],
  ],
  arriving: [[html`On board`, 'onboard']],
  onboard: [[html`Arrived`, 'completed']],
});

function paying(ride: Active): Html {
  if (inCash(ride)) return html`collect cash`;
  return ride.paid ? html`✓ paid` : html`Not paid yet: the guest pays in the app`;
}

/** When somebody is expected who has booked ahead. */
export const hour = ({ for_at }: Pick<Request, 'for_at'>): string | undefined =>
  for_at
    ? [townDay(0, for_at) !== townDay() && nice(townDay(0, for_at)), townClock(for_at)]
        .filter(Boolean)
        .join(' ')
    : undefined;

/** Whom to call when nobody is at the jetty. */
const caller = ({ guest: { name, phone } }: Active): Html | string =>
  phone ? html`${name} ${dial(`+${phone}`, undefined, name)}` : name;

const active = (ride: Active): Html => {
  const moves = (isForLater(ride, now()) ? [] : (NEXT()[ride.status] ?? [])).map(
    ([text, to]): Button => [text, call('btCapSt', ride.code, to)],
  );
  return entry(
    'on',
    html`${wayText(ride.from.name, ride.to.name)}`,
    html`${dotted(hour(ride), share(ride), money(ride.price), paying(ride))}<br>${caller(ride)}${ride.note && html`<br>“${ride.note}”`}${moves.length > 0 && ride.status === 'accepted' && html`<br><button class="link" ${tap('btCapLate', ride.code)}>I am 10 minutes late</button>`}`,
    ride.status === 'onboard' ? moves : [...moves, [html`I can’t come`, call('btCapBack', ride.code), true]],
  );
};

/** The guest has arrived, and the money has not. */
const arrived = (ride: NonNullable<CaptainFeed['unpaid']>[number]): Html =>
  entry(
    '',
    html`${wayText(ride.from.name, ride.to.name)}`,
    dotted(share(ride), money(ride.price), html`Not paid yet: the guest pays in the app`),
    [[html`${money(ride.price)} paid in cash`, call('btCapCash', ride.code), true]],
  );

/** `by` is the boat that would take it, where it could be another one. */
export const request = (ride: Request & { boat?: number }, by?: string): Html =>
  entry(
    '',
    html`${wayText(ride.from.name, ride.to.name)}`,
    html`${dotted(hour(ride) ?? html`<b>Now</b>`, ride.pickup_km !== undefined && html`${tenths(ride.pickup_km)} km away`, share(ride), html`you earn ${money(ride.earn)}`, by)}${
      ride.pay === 'cash' && html` (cash)`
    }`,
    [[html`Accept`, call('btCapAccept', ride.code, ride.mark ?? null, ride.boat ?? null)]],
  );

const sharedRun = (run: Run): Html => {
  const { depart, from_name, to_name, seats, left } = run;
  return entry(
    '',
    html`Shared ${depart}`,
    html`${wayText(from_name, to_name)} · ${html`${seats - left}/${seats} booked`}`,
    runButtons(run),
  );
};

const minutes = (clock: string): number => Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3));

/** Minutes before a shared boat leaves and after it, in which its captain moves it on. */
const [BEFORE, AFTER] = [30, 180];

/** A shared boat is moved on when its time has come by the town's clock. */
export function runButtons({ id, depart, status }: Run): Button[] {
  const since = minutes(townClock()) - minutes(depart);
  const cannot: Button = [html`I can’t sail it`, call('btCapOff', id), true];
  if (since < -BEFORE && !status) return [cannot];
  if (since > AFTER || status === 'completed') return [];
  const leaves: Button = [html`Depart`, call('btCapRun', id, 'onboard')];
  const arrives: Button = [html`Arrived`, call('btCapRun', id, 'completed')];
  if (status === 'onboard') return [arrives];
  return since < 0 ? [leaves, cannot] : [leaves, arrives];
}

/** What was last read, for the boat that it was read for; `silent` when no answer has come since. */
const last: { boat: number | null; feed?: CaptainFeed; at: number; silent?: boolean } = { boat: null, at: 0 };

/** Whether the boat still has riders: who goes offline would leave them waiting. */
export function hasRiders(): boolean {
  if (last.boat !== BT.cap.boat || !last.feed?.active.some(ride => !isForLater(ride, now()))) return false;
  toast(html`This boat still has riders. Bring them across, or say that you can’t come.`, 4000);
  return true;
}

const notReached = (): Html => html`New requests don’t reach this phone. It goes on trying.`;

/** Who waits for requests has to know that none can come. */
const silence = (): Html =>
  html`<p class="ck-e" role="status">${
    last.boat === BT.cap.boat && last.feed
      ? html`No connection since ${hourOf(last.at)}.`
      : html`No connection.`
  } ${notReached()}</p>`;

/** Its captain has gone home, and its owner takes the requests. */
const ashore = (): Html =>
  html`<p class="ck-e">Guests see the boat where it lies, not where you are. <button class="link" ${tap('btCapAboard')}>I am on board</button></p>`;

/** Without a place no rider sees the boat: its captain reads that for as long as it lasts. */
const unseen = (): Html | false => {
  const { confirmed, hidden } = BT.cap;
  if (hidden)
    return html`<div class="ck-e" role="status"><p><b>${
      confirmed
        ? html`Riders see your boat where it was: this phone no longer says where it is.`
        : html`Riders don’t see your boat: this phone doesn’t say where it is.`
    }</b></p><p>Switch location on in the phone’s settings, and allow it for this app or this page.</p><button class="btn" ${tap('btCapLocate')}>Try again</button></div>`;
  return (
    !confirmed &&
    html`<p class="mut" role="status">Riders don’t see your boat yet: this phone is looking for where it is. If it asks, allow the location.</p>`
  );
};

export function feedHTML(): Html {
  if (!BT.cap.online)
    return html`<p class="mut">Go online to share your position and get requests from riders nearby.</p>`;
  const {
    active: rides,
    unpaid = [],
    requests,
    runs_today: runs,
  } = (last.boat === BT.cap.boat && last.feed) || {};
  const hidden = unseen();
  if (!rides || !requests)
    return last.silent ? silence() : hidden || html`<p class="mut">Waiting for requests…</p>`;
  const none = !last.silent && !hidden && !rides.length && !unpaid.length && !requests.length;
  return html`${last.silent ? silence() : hidden}${BT.cap.ashore && ashore()}${none && html`<p class="mut">Online — no requests right now. Keep the app open.</p>`}<ul class="cp-l">${[
    ...rides.map(active),
    ...unpaid.map(arrived),
    ...requests.map(ride => request(ride)),
    ...(runs ?? []).map(sharedRun),
  ]}</ul>`;
}

/** Who waits at a jetty and was heard, and when that was last. */
const heard = { codes: [] as string[], at: 0 };
/** They are heard again as long as no captain has said yes, ms. */
const AGAIN = 30_000;

/** A captain does something else until somebody wants the boat now. Of one for later a note tells all captains. */
function hear({ requests }: CaptainFeed, isOpen: boolean): void {
  const waiting = requests.filter(({ for_at = 0 }) => for_at <= now());
  const fresh = waiting.find(({ code }) => !heard.codes.includes(code));
  heard.codes = waiting.map(({ code }) => code);
  const ride = fresh ?? (!isOpen && now() - heard.at >= AGAIN && waiting[0]);
  if (!ride) return;
  heard.at = now();
  if (isOpen) return void ring();
  const { from, to, earn } = ride;
  sayWanted(
    html`A boat is wanted`,
    dotted(wayText(from.name, to.name), html`you earn ${money(earn)}`),
    call('openBoat', undefined, undefined, { tab: 'captain' }),
  );
}

const EVERY = 5000;
const PATIENCE = 10_000;
let next: ReturnType<typeof setTimeout> | undefined;

/** Reads what the chosen boat is asked for, as long as it is online. */
export async function btCapPoll(): Promise<void> {
  clearTimeout(next);
  const { boat, online } = BT.cap;
  if (!online) return;
  const read = () => api<CaptainFeed>('GET', `boats/${boat}/feed`, undefined, inTime(PATIENCE));
  const answer = await answerTo(read);
  const place = $('capFeed');
  const heard = last.silent !== true;
  last.silent = !answer?.got && !answer?.refused;
  if (answer?.refused) toast(html`${answer.refused}`, 3500);
  else if (BT.cap.online && heard && last.silent && !place) toast(notReached(), 5000);
  if (answer?.got && boat === BT.cap.boat) {
    Object.assign(last, { boat, feed: answer.got, at: now() });
    if (BT.cap.online) hear(answer.got, shownPart('capFeed') !== undefined);
  }
  if (place) redraw(place, html`<div id="capFeed" aria-live="polite">${feedHTML()}</div>`);
  clearTimeout(next);
  next = setTimeout(btCapPoll, EVERY);
}

/** Sends what the captain has decided, and shows what has become of it. */
const decide = (path: string, body: object, done?: Html): Promise<boolean> =>
  takeStep(() => api('POST', path, body).then(() => done && toast(done)), btCapPoll);

/** `ashore` is a boat that is not online, and promises to come later; `mark` says what its captain has read. */
export async function btCapAccept(
  code: string,
  mark: string | null,
  ashore: number | null,
): Promise<boolean> {
  const { for_at = 0 } = last.feed?.requests.find(ride => ride.code === code) ?? {};
  const done =
    ashore || for_at > now()
      ? html`Accepted — the guest is told`
      : html`Accepted — the rider can see you coming`;
  const sent = { boat: ashore ?? BT.cap.boat, mark: mark ?? undefined };
  const taken = await decide(`boats/rides/${code}/accept`, sent, done);
  if (ashore) run(call('btTab', 'captain'));
  return taken;
}

/** The captain cannot fetch a rider after all. */
export const btCapBack = (code: string): Promise<boolean> =>
  decide(`boats/rides/${code}/giveback`, {}, html`Given back. Other captains are asked now.`);

/** The rider waits at the jetty, and reads why. */
export const btCapLate = (code: string): Promise<boolean> =>
  decide(`boats/rides/${code}/late`, {}, html`The guest is told`);

export async function btCapSt(code: string, status: RideStatus): Promise<void> {
  const done = await decide(`boats/rides/${code}/status`, { status });
  // The day's trips and takings have grown.
  if (done && status === 'completed' && $('capFeed')) run(call('btTab', 'captain'));
}

/** Their guest has given them the fare. */
export const btCapCash = (code: string): Promise<boolean> => decide(`boats/rides/${code}/cash`, {});

/** The captain cannot sail a shared boat today. */
export const btCapOff = (run: number): Promise<boolean> =>
  decide(`boats/runs/${run}/depart`, { status: 'off' }, html`Given back. The guests are told.`);

export const btCapRun = (run: number, status: 'onboard' | 'completed'): Promise<boolean> =>
  decide(`boats/runs/${run}/depart`, { status }, status === 'onboard' ? html`Departed` : html`Run completed`);
