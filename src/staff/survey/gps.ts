import { locateMe } from '../../map/gps/gps';
import { positionChanged } from '../../map/gps/gps-dot';
import { now } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { S } from '../../shell/state';
import { type SurveyFix, SVY, seven } from './state';

/** Where the surveyor stands: several positions together tell it better than one. */

const MOST = 40;
/** The app's own position stands in once the exact one has been silent for so long, ms. */
const SILENT = 1500;

let watch: number | undefined;
let heard = (_fix?: SurveyFix): void => {};

/** Hears of each new position, and of each error. */
export const onFix = (work: (fix?: SurveyFix) => void): void => {
  heard = work;
};

function take({ lat, lng, acc }: Omit<SurveyFix, 't'>): void {
  const fix = { lat, lng, acc, t: now() };
  Object.assign(SVY, { fix, fixes: [...SVY.fixes, fix].slice(-MOST), gpsErr: false });
  heard(fix);
}

export function svyGps(on: boolean): void {
  if (!navigator.geolocation) return;
  if (!on) {
    if (watch !== undefined) navigator.geolocation.clearWatch(watch);
    watch = undefined;
    return;
  }
  if (watch !== undefined) return;
  watch = navigator.geolocation.watchPosition(
    ({ coords }) => take({ lat: coords.latitude, lng: coords.longitude, acc: coords.accuracy }),
    () => {
      SVY.gpsErr = true;
      heard();
    },
    { enableHighAccuracy: true, maximumAge: 0, timeout: 20_000 },
  );
  // One position of the phone counts once, whichever way it comes.
  after(positionChanged.point as 'positionChanged', 'survey', () => {
    if (watch !== undefined && S.gps && now() - (SVY.fix?.t ?? 0) > SILENT) take(S.gps);
  });
  if (!S.gps) locateMe();
}

export interface Average {
  lat: number;
  lng: number;
  acc: number;
  /** Of how many positions it was made. */
  n: number;
}

const ENOUGH = 10;
const LEAST_SECONDS = 4;

/** Listens for so many seconds and puts the positions together; null when there is none at all. */
export function svyAverage(
  seconds: number,
  wait: (left: number, fixes: number) => void,
): Promise<Average | null> {
  const from = now();
  svyGps(true);
  return new Promise(done => {
    let second = 0;
    const timer = setInterval(() => {
      const fixes = SVY.fixes.filter(({ t }) => t >= from);
      second++;
      wait(Math.max(0, seconds - second), fixes.length);
      if (second < seconds && !(fixes.length >= ENOUGH && second >= LEAST_SECONDS)) return;
      clearInterval(timer);
      done(averageOf(fixes.length ? fixes : SVY.fix ? [SVY.fix] : []));
    }, 1000);
  });
}

/** The best two thirds count, and the better one is the more it counts. */
export function averageOf(fixes: readonly Omit<SurveyFix, 't'>[]): Average | null {
  if (!fixes.length) return null;
  const best = [...fixes].sort((a, b) => a.acc - b.acc).slice(0, Math.max(1, Math.ceil(0.67 * fixes.length)));
  const weight = ({ acc }: { acc: number }): number => 1 / Math.max(1, acc) ** 2;
  const all = best.reduce((sum, fix) => sum + weight(fix), 0);
  const mean = (side: 'lat' | 'lng'): number =>
    seven(best.reduce((sum, fix) => sum + weight(fix) * fix[side], 0) / all);
  const middle = best[Math.floor(best.length / 2)]!.acc;
  return {
    lat: mean('lat'),
    lng: mean('lng'),
    n: fixes.length,
    acc: Math.round((10 * middle) / Math.sqrt(best.length)) / 10,
  };
}
