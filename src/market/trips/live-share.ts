import { tellFriends } from '../../places/sharing/share';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';

/** Somebody on a boat lets the family follow them. One share runs at a time. */
export const V312 = {
  /** The token of the running share, and the order it is for. */
  share: '',
  code: '',
  gps: undefined as number | undefined,
};

const EVERY = 15_000;

export async function v312Share(code: string): Promise<void> {
  try {
    const { token, url } = await api<{ token: string; url: string }>('POST', 'trips/share', { code });
    stopWatch();
    Object.assign(V312, { share: token, code });
    watch(token);
    await tellFriends(k29T('Follow my boat trip live on Marhalo Zandrel: {1}', url));
    toast(html`Sharing your position until you end it (Me → My trips)`, 4000);
    redraw();
  } catch (error) {
    tell(error);
  }
}

function watch(token: string): void {
  let last = 0;
  V312.gps = navigator.geolocation?.watchPosition(
    ({ coords: { latitude: lat, longitude: lng, accuracy } }) => {
      if (now() - last < EVERY) return;
      last = now();
      api('POST', `trips/share/${token}/pos`, { lat, lng, acc: Math.round(accuracy) }).catch(() => {});
    },
    () => toast(html`Allow location so your family can follow the boat`),
    { enableHighAccuracy: true, maximumAge: EVERY },
  );
}

function stopWatch(): void {
  if (V312.gps !== undefined) navigator.geolocation.clearWatch(V312.gps);
  V312.gps = undefined;
}

export function v312End(): void {
  stopWatch();
  api('POST', `trips/share/${V312.share}/end`).catch(() => {});
  Object.assign(V312, { share: '', code: '' });
  toast(html`Your position is private again`);
  redraw();
}

function redraw(): void {
  drawAgain('k42t', call('v42Trips'));
}
