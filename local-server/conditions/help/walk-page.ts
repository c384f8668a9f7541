import { html } from 'hono/html';
import { fit } from '../../../public/home/data.json';
import type { HomeWalk } from '../../../src/conditions/help/types';
import { hourThere } from '../../../src/shell/calendar/deadline';
import { btKm } from '../../../src/town/boats/jetty-list';
import { page } from '../../asking/page';
import type { FollowedTrip } from '../../market/trips/followed-trip';
import type { Town } from '../../store/town';

/** What a way home has besides other shared trips. */
declare module '../../market/trips/followed-trip' {
  interface FollowedTrip {
    to?: HomeWalk['to'];
    /** The sign-in of the phone that is on its way: two people may share an account. */
    by?: string;
    /** Who the host reads is walking. */
    who?: string;
    /** The business that follows it. */
    host?: number;
    /** The number under which the guest is called. */
    phone?: string;
    /** When its link ends by itself. */
    ends?: number;
    /** When the guest was home. */
    home?: number;
    /** When the host was told that nothing comes. */
    told?: number;
  }
}

/** A phone on its way sends its position three times in this time. */
const SILENT = 60_000;

/** What stands beside a position that nothing has followed. */
export const silence = (at: number) =>
  Date.now() - at > SILENT && html` <mark>Nothing has come since then: it may have no signal.</mark>`;

const RELATIVE = new Intl.RelativeTimeFormat('en');
const MINUTE = 60_000;

/** When something was, and how long ago: whoever reads it may be far away. */
export function longAgo(at: number): string {
  const minutes = Math.round((Date.now() - at) / MINUTE);
  const hours = Math.round(minutes / 60);
  const ago = hours < 48 ? RELATIVE.format(-hours, 'hour') : RELATIVE.format(-Math.round(hours / 24), 'day');
  return `${hourThere(at)}, ${minutes < 1 ? 'just now' : minutes < 60 ? RELATIVE.format(-minutes, 'minute') : ago}`;
}

/** How wide the picture of the town is drawn, px: so that one sees the lanes, or the islands. */
const LANES = 3000;
export const ISLANDS = 1000;
const HIGH = 1669 / 1500;

interface Place {
  lat: number;
  lng: number;
}

/** Where a place lies on the picture of the town, px; fit gives per cent. */
const onPicture = ({ lat, lng }: Place, width: number): [x: number, y: number] => {
  const [[a = 0, b = 0, c = 0], [d = 0, e = 0, f = 0]] = [fit.x, fit.y];
  return [((a * lng + b * lat + c) / 100) * width, ((d * lng + e * lat + f) / 100) * width * HIGH];
};

const dot = ([x, y]: [number, number], colour: string) =>
  html`<i style="position:absolute;left:${x - 9}px;top:${y - 9}px;width:12px;height:12px;border:3px solid #fff;border-radius:50%;background:${colour};box-shadow:0 1px 4px #0007"></i>`;

/** The town around a phone, with the house where it is near; nothing where the picture ends. */
export function map(here: Place, house?: Place, width = LANES) {
  const [x, y] = onPicture(here, width);
  if (x < 0 || y < 0 || x > width || y > width * HIGH) return '';
  return html`<div role="img" aria-label="Map" style="position:relative;height:300px;overflow:hidden;border-radius:10px;margin:1rem 0"
    ><div style="position:absolute;left:calc(50% - ${x}px);top:${150 - y}px;width:${width}px;height:${width * HIGH}px;background:url(/home/map.jpg) 0/100%">${
      house && dot(onPicture(house, width), '#8a1f24')
    }${dot([x, y], '#2f77c1')}</div></div>`;
}

const DAY = 86_400_000;

/** Nobody looks for them any more: where they were, and their number, are not the host's to keep. */
export const isLongAgo = ({ to, ends = 0 }: FollowedTrip): boolean =>
  to !== undefined && ends + DAY < Date.now();

export const walkerOf = ({ people }: Town, { who, person }: FollowedTrip): string =>
  who ?? people.find(({ id }) => id === person)?.name ?? 'Your guest';

/** What the host reads: where the guest is or was last, and whom to call. */
export function walkPage(town: Town, trip: FollowedTrip) {
  const { at, over, home, ends = 0, phone } = trip;
  const name = walkerOf(town, trip);
  if (home)
    return page(
      `${name} is home`,
      html`<p>Since ${hourThere(home)}. The position is not shared any more.</p>`,
    );
  const numbers = html`${phone && html`<a class="button main" href="tel:+${phone}">Call ${name}</a>`}
    <a class="button" href="tel:999">Call 999 (police / emergency)</a>`;
  const unsaid = 'Nobody has said “I’m home”. Call if you are waiting.';
  if (over) return page(`${name} has stopped sharing the way`, html`<p>${unsaid}</p>${numbers}`);
  const last = at ? lastPlace(trip, at) : html`<p>The phone has not sent a position yet.</p>`;
  const isPast = ends <= Date.now();
  return page(
    `${name} walks home`,
    html`${
      isPast
        ? html`<p>This link ended at ${longAgo(ends)}. ${unsaid}</p>`
        : html`<meta http-equiv="refresh" content="15">`
    }${last}${numbers}`,
  );
}

function lastPlace({ to }: FollowedTrip, at: NonNullable<FollowedTrip['at']>) {
  const house = to?.lat != null && to.lng != null ? { lat: to.lat, lng: to.lng } : undefined;
  const place = `${at.lat.toFixed(5)},${at.lng.toFixed(5)}`;
  return html`${house && html`<strong>${Math.round(btKm(at, house) * 1000)} m to go</strong>`}
    <p>The phone was here at ${longAgo(at.when)}, within ${at.acc} metres.${silence(at.when)}</p>
    ${map(at, house)}<a class="button" href="geo:${place}?q=${place}">Open in a map app</a>`;
}
