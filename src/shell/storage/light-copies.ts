import { SV } from '../../server/state';
import { storedJson } from './stored';

/** Light copies that the server keeps beside the photos and films that people sent. */

/** A photo that the town's server keeps; the app's own pictures and those of other servers are no such ones. */
const inTown = (photo: string): boolean => !/^\w+:|^\/img\//.test(photo.replace(SV.base ?? '', ''));

/** The small copy of a photo; "_m" is one already. That of a ".jpeg" is a ".jpg", and remembers where it comes from. */
export function smallPhoto(photo: string): string {
  const sent = photo
    .replace(/(\/uploads\/.*)(?<!_[tm])\.(jpg|webp)$/, '$1_t.$2')
    .replace(/(\/uploads\/.*)(?<!_[tm])\.jpeg$/, '$1_t.jpg#jpeg');
  return inTown(sent) ? sent.replace(/(?<!_[tm])\.jpg$/, '_t.jpg') : sent;
}

/** The whole photo of a small one. */
export const wholePhoto = (photo: string): string =>
  photo.replace('_t.jpg#jpeg', '.jpeg').replace(/_t(\.\w+)(?=$|\?)/, '$1');

/** Whether an address is that of a film. */
export const v331IsVid = (address: string): boolean => /\.(mp4|webm|mov)(\?|$)/i.test(address);

/** What the phone tells of its connection; not every browser does. */
interface Connection extends EventTarget {
  saveData?: boolean;
  type?: string;
  effectiveType?: string;
  /** Mbit/s. */
  downlink?: number;
}
export const { connection } = (globalThis.navigator ?? {}) as { connection?: Connection };

/** Too slow for whole films. */
export function v327Lite(
  { type, effectiveType = '', downlink }: Partial<Connection> = connection ?? {},
): boolean {
  if (type === 'wifi' || type === 'ethernet') return false;
  return type === 'cellular' || /[23]g$/.test(effectiveType) || (downlink !== undefined && downlink < 3);
}

const missing = storedJson<string[]>('qz3271-miss', []);
const KEEP = 300;

/** The whole films of the light copies that were asked for, by their full addresses. */
const wholeFilms = new Map<string, string>();

const full = (address: string): string => new URL(address, location.href).href;

/** The whole film of a light copy that turned out not to exist: from now on that is played. */
export function noLightFilm(light: string): string {
  const film = wholeFilms.get(light) ?? light.replace(/_l\.mp4$/i, '.mp4');
  missing.set([...missing.get().filter(other => other !== film), film].slice(-KEEP));
  return film;
}

/** The address from which a film is played: on a slow line that of its light copy. */
export function QZVid(film: string): string {
  const light = film.replace(/(\/uploads\/.*)(?<!_l)\.(mp4|mov)$/i, '$1_l.mp4');
  if (light === film || !v327Lite() || missing.get().includes(film)) return film;
  wholeFilms.set(full(light), film);
  return light;
}
