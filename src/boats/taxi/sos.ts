import './ride.css';
import { lookOn } from '../../map/gps/gps';
import { hereNow } from '../../map/gps/position';
import { waChat } from '../../server/link/outside';
import { inTime } from '../../server/requests/answer';
import { type Api, api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { openSheet } from '../../shell/sheets/sheets';
import type { GpsFix } from '../../shell/state';
import { sign } from '../../shell/text/sign';
import { k29T } from '../../shell/text/words';
import { isActive, ownRide, sosRide } from './ride';

/** Emergency on the water: the numbers are there at once, and the team is called only when it has been. */

type Alert = 'calling' | 'called' | 'placed' | 'failed';

const ALERT = (): Record<Alert, Html> => ({
  calling: html`<p role="status">Alerting Marhalo Zandrel…</p>`,
  called: html`<p class="good" role="status">Marhalo Zandrel is alerted with your ride. It doesn’t know your position yet: say where you are.</p>`,
  placed: html`<p class="good" role="status">Marhalo Zandrel is alerted with your ride and your position.</p>`,
  failed: html`<p class="bad" role="status">Marhalo Zandrel was NOT alerted. Call, or try again.</p><button class="btn plain wide" ${tap(
    'btAlert',
  )}>Alert Marhalo Zandrel again</button>`,
});

export function btSOS(): void {
  openSheet(
    html`<div class="dn-h">${sign('sos', 'bad')}<h2>Emergency on the water?</h2><p>Call first if anyone is in danger.</p></div
    ><div class="x-stack"><a class="btn rd-call" href="tel:999">Call 999 (police / emergency)</a><a class="btn plain" href="tel:112">Call 112</a
    ><button class="btn plain" ${tap('btSosChat')}>WhatsApp Marhalo Zandrel</button></div><div id="btAlert"></div><button class="btn plain wide" ${tap(
      'btRideView',
    )}>Back to my ride</button>`,
  );
  void btAlert();
}

const show = (alert: Alert): void => draw($('btAlert'), ALERT()[alert]);

/** How old a position is goes along: the phone's clock may be wrong. */
const place = ({ lat, lng, at }: GpsFix): object => ({ lat, lng, age: Math.round((now() - at) / 1000) });

const tell = (path: string, body: object): Promise<boolean> =>
  (api as Api)('POST', `boats/rides/${path}`, body, inTime()).then(
    () => true,
    () => false,
  );

/** The position that the team has, and when it was sent, ms. */
const told = { at: 0, sent: 0 };

/** Alerts the team at once. From then on it has each new position. */
export async function btAlert(): Promise<void> {
  const ride = ownRide();
  if (!ride || !SV.on) return show('failed');
  show('calling');
  const here = hereNow();
  Object.assign(told, { at: here?.at ?? 0, sent: now() });
  if (!(await tell(`${ride.code}/sos`, here ? place(here) : {}))) return show('failed');
  show(here ? 'placed' : 'called');
  sosRide.set(ride.code);
  btSosGoesOn();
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
  const ride = ownRide();
  if (!here || here.at === told.at || !isActive(ride) || ride.code !== sosRide.get()) return;
  const first = !told.at;
  if (!first && now() - told.sent < EVERY) return;
  const before = { ...told };
  Object.assign(told, { at: here.at, sent: now() });
  const arrived = await tell(`${ride.code}/sos/place`, place(here));
  if (!arrived) Object.assign(told, before);
  else if (first) show('placed');
}

export const btSosChat = (): void =>
  waChat(k29T('SOS — I am on Marhalo Zandrel boat ride {1}. Please help.', ownRide()?.code ?? ''));
