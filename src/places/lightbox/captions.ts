import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { wholePhoto } from '../../shell/storage/light-copies';

/** What photos show, in the words of their owners. The town keeps it by the path of each photo. */

/** By the path of each; empty when nobody wrote it. */
const caps: Record<string, string> = {};

/** The path of a picture, by which the server knows what it shows. */
export function v331Key(address: string): string {
  const whole = wholePhoto(address);
  const path = SV.base && whole.startsWith(SV.base) ? whole.slice(SV.base.length) : whole;
  return new URL(path, location.href).pathname;
}

/** Only what lies on the server has a description there. */
export const describable = (key: string): boolean => /^\/(uploads|img\/p)\//.test(key);

export const captionOn = (address: string): string => caps[v331Key(address)] ?? '';

const AT_ONCE = 40;

/** What the pictures show, each asked for once. */
export async function v331Caps(addresses: readonly string[]): Promise<string[]> {
  const unknown = [...new Set(addresses.map(v331Key))].filter(key => describable(key) && !(key in caps));
  for (let at = 0; SV.on && at < unknown.length; at += AT_ONCE) {
    const some = unknown.slice(at, at + AT_ONCE);
    for (const key of some) caps[key] = '';
    const found = await api<Record<string, string>>(
      'GET',
      `media/caps?u=${encodeURIComponent(some.join(','))}`,
    ).catch(() => ({}));
    Object.assign(caps, found);
    paintCaptions();
  }
  return addresses.map(captionOn);
}

/** Somebody has written what a picture shows. */
export function captionSaved(key: string, text: string): void {
  caps[key] = text;
  paintCaptions();
}

/** Brings the captions on the page in line with what is known. */
function paintCaptions(): void {
  for (const line of document.querySelectorAll<HTMLElement>('[data-cap]'))
    line.textContent = caps[line.dataset.cap!] ?? '';
}
