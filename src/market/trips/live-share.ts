import { endFollowed, leaveFollowed } from '../../places/sharing/followed';
import { tellFriends } from '../../places/sharing/share';
import { goesWithPerson } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { now } from '../../shell/clock';
import { around } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { storedJson } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';

/** Somebody on a boat lets the family follow them. One share runs at a time, also after a reload. */

/** A boat trip that family and friends follow, as the phone keeps it. */
interface LiveShare {
  token: string;
  /** Its order. */
  code: string;
}

const kept = storedJson<LiveShare | null>('qz-live-share', null, { token: '', code: '' });

/** The order whose boat is followed now; empty without one. */
export const sharedNow = (): string => kept.get()?.code ?? '';

const EVERY = 15_000;

let gps: number | undefined;

export async function v312Share(code: string): Promise<void> {
  try {
    await endShare();
    const { token, url } = await api<{ token: string; url: string }>('POST', 'trips/share', { code });
    kept.set({ token, code });
    watch();
    await tellFriends(k29T('Follow my boat trip live on Marhalo Zandrel: {1}', url));
    toast(html`Sharing your position until you end it (Me → My trips)`, 4000);
    redraw();
  } catch (error) {
    tell(error);
  }
}

/** The share goes on after the app was opened anew. */
export function goOnSharing(): void {
  if (kept.get()) watch();
}

function watch(): void {
  halt();
  let last = 0;
  gps = navigator.geolocation?.watchPosition(
    ({ coords }) => {
      if (now() - last < EVERY) return;
      last = now();
      void send(coords);
    },
    () => toast(html`Allow location so your family can follow the boat`),
    { enableHighAccuracy: true, maximumAge: EVERY },
  );
  around('signingOut', 'live share', async next => {
    const share = kept.get();
    forget();
    if (share) await leaveFollowed(share.token);
    return next();
  });
  goesWithPerson('live share', () => {
    const share = kept.get();
    forget();
    return () => {
      if (!share) return;
      kept.set(share);
      watch();
    };
  });
}

async function send({ latitude: lat, longitude: lng, accuracy }: GeolocationCoordinates): Promise<void> {
  const share = kept.get();
  if (!share) return ended();
  const position = { lat, lng, acc: Math.round(accuracy) };
  await api('POST', `trips/share/${share.token}/pos`, position).catch(error => {
    if (isOver(error)) ended();
  });
}

/** The town does not know the share any more, or has ended it. */
const isOver = (error: unknown): boolean =>
  error instanceof RequestFailure && [404, 409].includes(error.status);

function halt(): void {
  if (gps !== undefined) navigator.geolocation.clearWatch(gps);
  gps = undefined;
}

function forget(): void {
  halt();
  kept.remove();
}

function ended(): void {
  forget();
  toast(html`Nobody follows your boat trip any more`);
  redraw();
}

/** Ends the share that runs. Without signal the phone tells the town later: then this answers false. */
async function endShare(): Promise<boolean> {
  const share = kept.get();
  if (!share) return true;
  const over = await endFollowed(share.token);
  forget();
  return over;
}

export async function endLiveShare(): Promise<void> {
  try {
    const over = await endShare();
    toast(
      over
        ? html`Your position is private again`
        : html`Your last position can still be seen. It goes as soon as there is signal.`,
      4000,
    );
    redraw();
  } catch (error) {
    tell(error);
  }
}

function redraw(): void {
  drawAgain('k42t', call('v42Trips'));
}
