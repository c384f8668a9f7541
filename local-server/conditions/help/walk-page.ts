import { html } from 'hono/html';
import { fit } from '../../../public/home/data.json';
import type { HomeWalk } from '../../../src/conditions/help/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { btKm } from '../../../src/town/boats/jetty-list';
import { page } from '../../asking/page';
import type { FollowedTrip } from '../../market/trips/shared-trips';
import type { Town } from '../../store/town';

/** What a way home has besides other shared trips. */
export interface WalkOfTrip {
  to?: HomeWalk['to'];
  /** The business that follows it. */
  host?: number;
  /** When its link ends by itself. */
  ends?: number;
  /** When the guest was home. */
  home?: number;
}

/** A phone on its way sends its position three times in this time. */
const SILENT = 60_000;

/** What stands beside a position that nothing has followed. */
export const silence = (at: number) =>
  Date.now() - at > SILENT && html` <mark>Nothing has come since then: it may have no signal.</mark>`;

const clock = (at: number): string => townTime(at).slice(11);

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

/** What the host reads: where the guest is, or why nobody can say. */
export function walkPage({ people }: Town, { at, over, home, ends = 0, to, person }: FollowedTrip) {
  const name = people.find(({ id }) => id === person)?.name ?? 'Your guest';
  const told = (title: string, text: string) => page(title, html`<p>${text}</p>`);
  if (home) return told(`${name} is home`, `Since ${clock(home)}. The position is not shared any more.`);
  const unsaid = 'Nobody has said “I’m home”. Call if you are waiting.';
  if (over) return told(`${name} has stopped sharing the way`, unsaid);
  if (ends <= Date.now()) return told(`This link ended at ${clock(ends)}`, unsaid);
  const again = html`<meta http-equiv="refresh" content="15">`;
  const title = `${name} walks home`;
  if (!at) return page(title, html`${again}<p>The phone has not sent a position yet.</p>`);
  const house = to?.lat != null && to.lng != null ? { lat: to.lat, lng: to.lng } : undefined;
  return page(
    title,
    html`${again}${house && html`<strong>${Math.round(btKm(at, house) * 1000)} m to go</strong>`}
      <p>The phone was here at ${clock(at.when)}, within ${at.acc} metres.${silence(at.when)}</p>
      ${map(at, house)}<a class="button" href="geo:${at.lat.toFixed(5)},${at.lng.toFixed(5)}">Open in a map app</a>`,
  );
}
