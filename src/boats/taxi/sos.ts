import './ride.css';
import { counted, tappedAgo, tappedNow } from '../../conditions/help/tapped';
import { lookOn } from '../../map/gps/gps';
import { hereNow, ROUGH } from '../../map/gps/position';
import { signalOr } from '../../server/link/offline-banner';
import { waChat } from '../../server/link/outside';
import { settings } from '../../server/link/settings';
import { type Answer, answerTo } from '../../server/requests/answer';
import { type Api, api } from '../../server/requests/api';
import { newKey } from '../../server/requests/outbox';
import { sendOnce, signInFirst } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { openSheet } from '../../shell/sheets/sheets';
import type { GpsFix } from '../../shell/state';
import { sign } from '../../shell/text/sign';
import { toast } from '../../shell/toast';
import {
  canBeAfloat,
  ownRide,
  rideChanged,
  rideWith,
  type SosWaits,
  sosBack,
  sosRide,
  sosWaits,
} from './ride';
import { callTold } from './ride-words';

/** Emergency on the water: the numbers are there at once, and the team is called only when it has been. */

type Alert = 'calling' | 'called' | 'rough' | 'placed' | 'waits' | 'signed out' | 'failed';

const ALERT = (): Record<Alert, Html> => ({
  calling: html`Alerting Marhalo Zandrel…`,
  called: html`Marhalo Zandrel is alerted with your ride. It doesn’t know your position yet: say where you are when they call.`,
  rough: html`Marhalo Zandrel is alerted with your ride. It knows only roughly where you are: say where when they call.`,
  placed: html`Marhalo Zandrel is alerted with your ride and your position.`,
  waits: html`Marhalo Zandrel is NOT alerted yet. Call if you can. Keep the app open: it goes on trying by itself.`,
  'signed out': html`Marhalo Zandrel is NOT alerted yet. Call if you can, or sign in: then it is alerted by itself.`,
  failed: html`Marhalo Zandrel was NOT alerted. Call, or try again.`,
});

const LOOK: Record<Alert, string> = {
  calling: '',
  called: 'good',
  rough: 'good',
  placed: 'good',
  waits: 'bad',
  'signed out': 'bad',
  failed: 'bad',
};

export function btSOS(): void {
  sosSheet();
  void btAlert();
}

const sosSheet = (): void =>
  openSheet(
    html`<div class="dn-h" data-about="ride">${sign('sos', 'bad')}<h2>Emergency on the water?</h2><p>Call first if anyone is in danger.</p></div
    ><div class="x-stack"><a class="btn rd-call" href="tel:999">Call 999 (police / emergency)</a><a class="btn" href="tel:112">Call 112</a
    >${
      settings.whatsapp && html`<button class="btn" ${tap('btSosChat')}>WhatsApp Marhalo Zandrel</button>`
    }</div><div id="btAlert"></div><button class="btn wide" ${tap('btRideView')}>Back to my ride</button>`,
  );

/** Whoever has left the sheet hears what has become of their call, and `why` it was refused. */
function show(alert: Alert, why?: string): void {
  const place = $('btAlert');
  const text = html`${ALERT()[alert]}${why && html` ${why}`}`;
  if (!place) return alert === 'calling' || alert === 'waits' ? undefined : toast(text, 6000);
  draw(
    place,
    html`<p class="${LOOK[alert]}" role="status">${text}</p><div class="x-stack">${
      LOOK[alert] === 'bad' &&
      html`<button class="btn" ${tap('btAlert')}>Alert Marhalo Zandrel again</button>`
    }${alert !== 'failed' && noMore()}</div>`,
  );
}

const noMore = (): Html =>
  html`<button class="btn wide" ${tap('btSosOff', self)}>I need no help any more</button>`;

/** On the ride itself: how the call for help stands, until its rider takes it back. */
export function calledLine(code: string): Html | false {
  const called = callTold(code);
  return (
    called &&
    html`<p class="${sosWaits.get()?.code === code ? 'bad' : 'good'}" role="status">${called}</p>${noMore()}`
  );
}

/** How old a position is goes along: the phone's clock may be wrong, or be set back meanwhile. */
const place = ({ lat, lng, acc, at }: GpsFix): object => ({
  lat,
  lng,
  acc,
  age: Math.max(0, Math.round((now() - at) / 1000)),
});

/** Whatever goes wrong, it counts as not arrived. Each try is one of its own: what was taken back since has another answer. */
const tell = (path: string, says: object = {}): Promise<Answer<object> | undefined> =>
  answerTo(() => (api as Api)<object>('POST', `boats/rides/${path}`, says, { key: newKey() })).catch(
    () => undefined,
  );

const knows = (here: GpsFix | null): Alert => {
  if (!here) return 'called';
  return here.acc > ROUGH ? 'rough' : 'placed';
};

/** The position that the team has, when it was sent, ms, and what the rider has read of it. */
const told = { at: 0, sent: 0, says: 'calling' as Alert };

/** Alerts the team at once, or as soon as that gets through. From then on it has each new position. */
export async function btAlert(): Promise<void> {
  const ride = ownRide();
  // The sign-in has ended under a call that waits for the next one.
  if (!ride && sosWaits.get()) return signInFirst();
  if (!ride || !SV.base) return show('failed');
  const waits = sosWaits.get();
  const asked = waits?.code === ride.code ? waits : { code: ride.code, ...tappedNow() };
  sosWaits.set(asked);
  sosBack.remove();
  rideChanged();
  await alertTeam(asked);
}

/** One request at a time: what was said last arrives last. */
let alerting = false;

async function alertTeam({ code, ...tap }: SosWaits): Promise<void> {
  show('calling');
  if (alerting) return;
  alerting = true;
  const waits = counted(tap);
  sosWaits.set({ code, ...waits });
  const here = hereNow();
  Object.assign(told, { at: here?.at ?? 0, sent: now() });
  const answer = await tell(`${code}/sos`, { ...(here && place(here)), ...tappedAgo(waits) });
  alerting = false;
  if (sosBack.get() === code) return takeBack();
  if (answer?.got) {
    sosWaits.remove();
    sosRide.set(code);
    rideChanged();
    told.says = knows(here);
    // The ride is over, and its view closed: whoever needs nobody any more has to be able to say so.
    if (!$('btAlert') && !(code === ownRide()?.code && canBeAfloat(ownRide()))) sosSheet();
    show(told.says);
    return btSosGoesOn();
  }
  if (answer?.refused !== undefined) {
    sosWaits.remove();
    return show('failed', answer.refused);
  }
  if (answer?.reason) {
    show('signed out');
    return signInFirst();
  }
  show('waits');
  void lookOn();
  void signalOr().then(btSosAgain);
}

/** The signal may be back, or the app was opened anew. However late it is, only its rider takes a call back. */
export function btSosAgain(): void {
  void takeBack();
  const asked = sosWaits.get();
  // It may be the call of somebody else who uses this phone.
  if (asked && rideWith(asked.code)) void alertTeam(asked);
}

/** Tells those who were called that nobody is needed, and goes on trying until they know. */
async function takeBack(): Promise<void> {
  const code = sosBack.get();
  if (!code || alerting) return;
  alerting = true;
  const answer = await tell(`${code}/sos/off`);
  alerting = false;
  // They need help again: that is the last word.
  const again = sosWaits.get();
  if (again) return alertTeam(again);
  if (answer?.got || answer?.refused) sosBack.remove();
  else void signalOr().then(takeBack);
}

/** Those who were called hear that nobody is needed; a call that has not got through ends on the phone. */
export async function btSosOff(button: HTMLButtonElement): Promise<void> {
  const waits = sosWaits.get()?.code;
  const done = await sendOnce(button, async () => {
    // Perhaps it has got through, and only the answer was lost.
    if (waits) sosBack.set(waits);
    else if (sosRide.get()) await api('POST', `boats/rides/${sosRide.get()}/sos/off`, {});
    sosRide.remove();
    sosWaits.remove();
  });
  void takeBack();
  if (done) run(call('btRideView'));
}

/** The team follows whoever has called for help, also after a restart of the app. */
export function btSosGoesOn(): void {
  after('positionChanged', 'sos', () => void follow());
  void lookOn();
  void follow();
}

/** A boat in need is followed so closely, ms. */
const EVERY = 10_000;

async function follow(): Promise<void> {
  const here = hereNow();
  const ride = rideWith(sosRide.get());
  if (!here || here.at === told.at || !canBeAfloat(ride)) return;
  if (told.at && Math.abs(now() - told.sent) < EVERY) return;
  const before = { ...told };
  Object.assign(told, { at: here.at, sent: now(), says: knows(here) });
  const answer = await tell(`${ride.code}/sos/place`, place(here));
  if (!answer?.got) Object.assign(told, before);
  else if (told.says !== before.says) show(told.says);
}

/** In English, whatever the app speaks: the team reads it, perhaps nothing else, so it says where. */
export function btSosChat(): void {
  const here = hereNow();
  const place = here ? ` I am at ${here.lat}, ${here.lng} (${townClock(here.at)}).` : '';
  waChat(`SOS — I am on Marhalo Zandrel boat ride ${ownRide()?.code ?? ''}. Please help.${place}`);
}
