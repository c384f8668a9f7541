import './ride.css';
import { locateQuietly } from '../../map/gps/gps';
import { waChat } from '../../server/link/outside';
import { inTime } from '../../server/requests/answer';
import { type Api, api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { sign } from '../../shell/text/sign';
import { k29T } from '../../shell/text/words';
import { ownRide } from './ride';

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

/** Alerts the team at once. When the phone has to look for its position first, that follows. */
export async function btAlert(): Promise<void> {
  const show = (alert: Alert): void => draw($('btAlert'), ALERT()[alert]);
  const ride = ownRide();
  if (!ride || !SV.on) return show('failed');
  show('calling');
  const send = async (): Promise<boolean> => {
    const place = S.gps && { lat: S.gps.lat, lng: S.gps.lng };
    try {
      await (api as Api)('POST', `boats/rides/${ride.code}/sos`, place ?? {}, inTime());
      show(place ? 'placed' : 'called');
      return true;
    } catch {
      return false;
    }
  };
  const found = locateQuietly();
  if (!(await send())) return show('failed');
  if (await found) await send();
}

export const btSosChat = (): void =>
  waChat(k29T('SOS — I am on Marhalo Zandrel boat ride {1}. Please help.', ownRide()?.code ?? ''));
