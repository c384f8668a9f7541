import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { IN_APP } from './base';
import { settings } from './settings';

/** Addresses that may leave the app; of `blob:` addresses only those that this page made. */
const MAY_OPEN = /^(https?|mailto|tel|whatsapp):/i;
const mayOpen = (address: string): boolean =>
  MAY_OPEN.test(address) || address.startsWith(`blob:${location.origin}/`);

/** What people typed as a link opens only as a page of the web. */
export const isWebPage = (address = ''): boolean => /^https?:\/\//i.test(address);

/** A place on a map of the web. */
export const webMap = (lat: number, lng: number): string =>
  `https://www.openstreetmap.org/?mlat=${lat}&mlon=${lng}#map=18/${lat}/${lng}`;

/** Opens an address outside the app. */
export function openExt(address: string): void {
  if (!mayOpen(address)) return;
  const page = /^(https?|blob):/i.test(address);
  if (IN_APP || !page) location.href = address;
  else openWindow(address);
}

/** Leaves the app for an address that leads back to it. Nobody has tapped: a window of its own would be refused. */
export function leaveFor(address: string): void {
  if (mayOpen(address)) window.open(address, '_self');
}

function openWindow(address: string): void {
  const opened = window.open('', '_blank');
  if (!opened) {
    location.href = address;
    return;
  }
  opened.opener = null;
  opened.location.href = address;
}

/** A WhatsApp chat with somebody: international digits, and the text to begin with. */
export const waTo = hookPoint(
  'waTo',
  (number: string, text: string): void =>
    openExt(`https://wa.me/${number.replace(/\D/g, '')}?text=${encodeURIComponent(text)}`),
  ['counted'],
);

/**
 * Writes to the town's team: by WhatsApp, or in the app where it has no number there. It reads English, so what the app
 * tells it is the same whatever the app speaks; what a guest asks for is in their own language.
 */
export const waChat = (text = 'Hello Marhalo Zandrel! '): void =>
  settings.whatsapp
    ? openExt(`https://wa.me/${settings.whatsapp}?text=${encodeURIComponent(text)}`)
    : void run(call('writeToTeam', text));
