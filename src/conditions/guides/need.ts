import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { hush, toast } from '../../shell/toast';

/** Whether there is a town's server to ask; without signal the phone's copies answer for it. */
export function v3Need(): boolean {
  if (!SV.base) toast(html`Connect to the internet first`);
  return Boolean(SV.base);
}

interface Position {
  lat: number;
  lng: number;
  /** Metres. */
  acc: number;
}

const PATIENCE = 8000;

/** Where the phone is now, as exactly as it can tell; nothing when it cannot. */
export const v3Loc = (): Promise<Position | undefined> =>
  new Promise(found => {
    const gps = navigator.geolocation;
    if (!gps) return found(undefined);
    toast(html`📍 Finding you…`, PATIENCE);
    gps.getCurrentPosition(
      ({ coords }) => {
        hush();
        found({ lat: coords.latitude, lng: coords.longitude, acc: Math.round(coords.accuracy) });
      },
      () => found(undefined),
      { enableHighAccuracy: true, timeout: PATIENCE },
    );
  });
