import { tripsChanged } from '../../market/trips/other-trips';
import { qzAppUrl } from '../../places/sharing/links';
import { sharedCarts } from '../../places/sharing/shared-carts';
import { api } from '../../server/requests/api';
import { noNetwork, RequestFailure } from '../../server/requests/failure';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { v3Share } from '../../shell/copy';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { notOpened } from '../../shell/sheets/not-opened';
import { S } from '../../shell/state';
import { wholeText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { sayPaidTwice } from './cancelled';
import { isUntold, paidOfCarts, readPaid, tellPaid } from './carts';
import { leaveToThem } from './left-to-friends';
import { inTurn, readThere, tellThere, untilSent } from './on-server';
import { asPlan, changePlan, thePlan } from './plan';
import { replacing } from './replace';
import { asSeen, bookedHere, isChangedHere, ofBoth, takeIn, takeOver, toSend } from './together';
import type { TripPlan } from './types';

/** The plan on the server, so that friends and the team can open it. */

const onPhone = (): void => toast(html`Saved on this phone`);

/** What the phone remembers of a plan that was sent. */
interface Stored extends Pick<TripPlan, 'seen' | 'told'> {
  token: string;
  own?: string;
}

interface OnServer {
  plan: TripPlan | null;
  mark?: string;
}

async function readMarked(token: string): Promise<OnServer> {
  const { data, mark } = await readThere(token);
  const plan = asPlan(data);
  return { plan: plan && ofBoth(plan), mark };
}

/** The plan as the server has it. */
const read = async (token: string): Promise<TripPlan | null> => (await readMarked(token)).plan;

const isGone = (error: unknown): boolean => error instanceof RequestFailure && error.status === 404;

/** What a friend has changed meanwhile stays. A plan that the server no longer has is stored anew. */
async function send(token?: string): Promise<Stored> {
  const { plan: there, mark }: OnServer = token
    ? await readMarked(token).catch(error => {
        if (isGone(error)) return { plan: null };
        throw error;
      })
    : { plan: null };
  if (there && thePlan()?.token === token) takeOver(there);
  const plan = thePlan()!;
  const data = toSend(plan);
  const body = { data, title: data.title, mark, own: plan.own };
  const answer = await (there
    ? api<Stored>('PUT', `plans/${token}`, body)
    : api<Stored>('POST', 'plans', body));
  return { ...answer, seen: asSeen(data) ?? undefined, told: bookedHere(plan) };
}

let sending: Promise<Stored> | undefined;

/** Stores the plan and gives its token; without signal it stays on the phone. */
export async function v30PlanStore(told = false): Promise<string | undefined> {
  const plan = thePlan();
  if (!plan) return undefined;
  if (!SV.on) return void (told && onPhone());
  try {
    // A second tap waits for the first.
    sending ??= inTurn(() => untilSent(() => send(plan.token))).finally(() => {
      sending = undefined;
    });
    const stored = await sending;
    // Meanwhile another plan may have taken its place.
    if (thePlan()?.token === plan.token) changePlan(one => Object.assign(one, stored, { status: 'saved' }));
    if (told) toast(html`Plan saved`);
    return stored.token;
  } catch (error) {
    if (told && noNetwork(error)) onPhone();
    else if (told) tell(error);
  }
}

/** Opens the plan of a link. It takes the place of the own one, which can be taken back. */
export async function v30PlanOpen(token: string): Promise<void> {
  if (!SV.on) return void xOffline();
  try {
    const plan = await read(token);
    if (!plan) return notOpened(html`Plan not found`);
    const show = () => run(call('v30Step', 'review'));
    if (thePlan()?.token !== token) return await replacing(() => takeIn(plan, token), show);
    // Who opens the own link loses nothing that was changed here.
    takeOver(plan);
    await show();
  } catch (error) {
    tell(error, undefined, html`Plan not found`);
  }
}

const SOON = 1500;
/** What is drawn again once the changes are sent; none while nothing waits to be. */
let waiting: Set<() => void> | undefined;

/** What is changed in a plan that friends have reaches them by itself, a moment later. */
function sendSoon(redraw = () => {}): void {
  if (waiting) return void waiting.add(redraw);
  const plan = thePlan();
  if (!plan || !isChangedHere(plan)) return;
  const draws = new Set([redraw]);
  waiting = draws;
  setTimeout(async () => {
    waiting = undefined;
    if (await v30PlanStore()) for (const draw of draws) draw();
  }, SOON);
}

const FRESH = 30_000;
/** The last look; until its answer comes, with what is drawn by it. */
let looked: { token: string; at: number; draws?: Set<() => void> } = { token: '', at: 0 };

/** The screen that shows what friends have in common, and how it is drawn. */
let shown: { tab: string; redraw: () => void } | undefined;
let looksLater = false;
let turns = 0;

/** What friends pay, cancel or change comes by itself, wherever somebody is: every other time where no plan is in sight. */
function lookLater(): void {
  if (looksLater) return;
  looksLater = true;
  setTimeout(() => {
    looksLater = false;
    turns++;
    if (shown?.tab !== S.tab && turns % 2) lookLater();
    else lookIfSeen();
  }, FRESH);
}

/** News that nobody sees would be lost: it waits until the app is in front again. */
function lookIfSeen(): void {
  if (document.hidden) lookLater();
  else void lookAgain();
}

/** Looks what friends have done to the plan or cart; the screen that asks is drawn by `redraw` when there is something. */
export async function planFriends(redraw?: () => void): Promise<void> {
  const { token = '' } = thePlan() ?? {};
  if (!token && !sharedCarts().length) return;
  if (redraw) shown = { tab: S.tab, redraw };
  lookLater();
  if (!SV.on) return;
  sendSoon(redraw);
  if (looked.token === token && now() - looked.at < FRESH) {
    if (redraw) looked.draws?.add(redraw);
    return leaveToThem();
  }
  const draws = new Set(redraw && [redraw]);
  const look: typeof looked = { token, at: now(), draws };
  looked = look;
  const [there, isPaid] = await Promise.all([token ? read(token).catch(() => null) : null, readPaid()]);
  look.draws = undefined;
  const isNew = there && thePlan()?.token === token && takeOver(there);
  if (isNew || isPaid) {
    for (const draw of draws) draw();
    tripsChanged();
  }
  leaveToThem();
  const plan = thePlan();
  sayPaidTwice({ ...paidOfCarts(), ...(plan?.token && bookedHere(plan)) });
  if (isUntold()) void inTurn(tellPaid);
}

/** At once, for the same screen. */
function lookAgain(): Promise<void> {
  looked.at = 0;
  return planFriends(shown?.tab === S.tab ? shown.redraw : undefined);
}

/** The same at once, before something is paid here: what friends have paid leaves the cart. */
export function whatFriendsPaid(): Promise<void> {
  void tellBooked();
  forgetReads();
  return lookAgain();
}

/** Friends with the same plan or cart are told what was booked of it; if that fails, with the next booking or look. */
export const tellBooked = (): Promise<void> =>
  inTurn(async () => {
    if (!SV.on) return;
    const isPaid = await tellPaid();
    const plan = thePlan();
    const told = plan?.token ? await tellThere(plan.token, bookedHere(plan), plan.told) : undefined;
    if (told && thePlan()?.token === plan!.token) changePlan(one => Object.assign(one, { told }));
    // A friend may have paid for the same at the same time.
    if (isPaid || told) lookIfSeen();
  }).catch(() => {});

/** Passes the plan on by its link. */
export async function v30PlanShare(): Promise<void> {
  const token = await v30PlanStore();
  if (!token) return onPhone();
  await v3Share(`${qzAppUrl()}?plan=${token}`, wholeText(thePlan()?.title || 'My Zandrel plan'));
}
