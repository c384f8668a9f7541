import { storedJson } from './stored';

/** Light copies that the server keeps beside the photos and films that people sent. */

/** The small copy of a photo; "_m" is one already. */
export const smallPhoto = (photo: string): string =>
  photo.replace(/(\/uploads\/.*)(?<!_[tm])\.(jpg|webp)$/, '$1_t.$2');

/** The whole photo of a small one. */
export const wholePhoto = (photo: string): string => photo.replace(/_t(\.\w+)$/, '$1');

/** What the phone tells of its connection; not every browser does. */
export interface Connection extends EventTarget {
  saveData?: boolean;
  type?: string;
  effectiveType?: string;
  /** Mbit/s. */
  downlink?: number;
}
export const { connection } = navigator as { connection?: Connection };

/** Too slow for whole films. */
export function v327Lite(
  { type, effectiveType = '', downlink }: Partial<Connection> = connection ?? {},
): boolean {
  if (type === 'wifi' || type === 'ethernet') return false;
  return type === 'cellular' || /[23]g$/.test(effectiveType) || (downlink !== undefined && downlink < 3);
}

const missing = storedJson<string[]>('qz3271-miss', []);
const KEEP = 300;

/** A film turned out to have no light copy: it is not asked for again. */
export function noLightFilm(film: string): void {
  missing.set([...missing.get().filter(other => other !== film), film].slice(-KEEP));
}

/** The address from which a film is played: on a slow line that of its light copy. */
export function QZVid(film: string): string {
  const light = film.replace(/(\/uploads\/.*)(?<!_l)\.(mp4|mov)$/i, '$1_l.mp4');
  return light !== film && v327Lite() && !missing.get().includes(film) ? light : film;
}
