import { MC } from '../../map/mc';
import { shapesOf } from '../../map/pins/overlay';
import { grown } from '../../map/rect';
import type { MapPoint } from '../../map/types';
import { llXY } from '../../map/units';
import { fx, vb, vis } from '../../map/view';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { isOpen } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { BT } from '../../town/boats/boat-quote';
import { jettyXY } from '../../town/boats/jetties';
import type { Jetty } from '../../town/boats/jetty-list';
import { isActive, ownRide } from '../taxi/ride';
import type { LiveBoat } from '../types';
import { boatArt } from './boat-art';

/** The boats that are online and the way of the chosen ride, over the map. */

/** Boats online as the server last told them, and the chosen route. */
const SEA = {
  live: [] as LiveBoat[],
  at: 0,
  route: null as [from: MapPoint, to: MapPoint] | null,
};

/** The boat that has the person's own ride, or one that they follow. */
function ownBoat(): LiveBoat | undefined {
  const own = ownRide();
  const ride = isActive(own) ? own : BT.followed;
  return ride?.boat ? { ...ride.boat, class: ride.class } : undefined;
}

// ---- drawing ----

/** Part of its length by which the way over the water bends. */
const BEND = 0.15;

function wayOf([[ax, ay], [bx, by]]: [MapPoint, MapPoint]): Html {
  const bend = [(ax + bx) / 2 + (by - ay) * BEND, (ay + by) / 2 - (bx - ax) * BEND];
  return html`<path class="bt-route" d="M${fx(ax)} ${fx(ay)}Q${bend.map(fx).join(' ')} ${fx(bx)} ${fx(by)}"/>`;
}

/** The way shows while the sheet of the boat taxi asks for it. */
const asking = (): boolean => isOpen('sheet') && $('btBody') !== null;

/** The boats as they were last drawn, by number: one that looks the same is only moved. */
const drawn = new Map<string, { look: string; shape: Element }>();

function boatShapes(boats: LiveBoat[], own?: LiveBoat): Element[] {
  const arts = boats.map(boat => ({ boat, art: boatArt(boat, boat === own) }));
  const fresh = arts.filter(({ boat, art }) => drawn.get(boat.number)?.look !== art.text);
  const made = shapesOf(
    html`${fresh.map(({ boat, art }) => html`<g class="pin" data-boat="${boat.number}"><g class="fx">${art}</g></g>`)}`,
  );
  for (const [i, { boat, art }] of fresh.entries())
    drawn.set(boat.number, { look: art.text, shape: made[i]! });
  return boats.map(({ number, live }) => {
    const { shape } = drawn.get(number)!;
    shape.setAttribute('transform', `translate(${llXY(live!.lat, live!.lng).map(fx).join(' ')})`);
    return shape;
  });
}

/** The map was moving when they should have been drawn. */
let due = false;

/** Draws the boats where they are now, and nothing else. */
function drawBoats(): void {
  const layer = $('boatLayer');
  due = false;
  if (!layer) return;
  const [x, y, w, h] = grown(vis(vb), 1);
  const near = ({ live }: LiveBoat): boolean => {
    if (!live) return false;
    const [px, py] = llXY(live.lat, live.lng);
    return px > x && px < x + w && py > y && py < y + h;
  };
  const own = ownBoat();
  const boats = [...SEA.live.filter(({ number }) => number !== own?.number), ...(own ? [own] : [])];
  const shapes = [
    ...(SEA.route && asking() ? shapesOf(wayOf(SEA.route)) : []),
    ...boatShapes(boats.filter(near), own),
  ];
  const same =
    shapes.length === layer.childElementCount && shapes.every((one, i) => one === layer.children[i]);
  if (!same) layer.replaceChildren(...shapes);
}

const SOON = 120;
let drawing: ReturnType<typeof setTimeout> | undefined;

/** Draws them a moment later, once for calls that come together; a map that moves draws them when it rests. */
function renderMapSoon(): void {
  clearTimeout(drawing);
  drawing = setTimeout(() => {
    if (MC.moving) due = true;
    else drawBoats();
  }, SOON);
}

/** The ride has changed: its boat is where it is now. */
const btMapRide = (): void => renderMapSoon();

/** Shows the way between two jetties; without one of them there is none. */
export function btShowRouteOnMap(from?: Jetty, to?: Jetty): void {
  SEA.route = from && to ? [jettyXY(from), jettyXY(to)] : null;
  renderMapSoon();
}

// ---- the boats online ----

const EVERY = 15_000;
const OLD = 120_000;
/** In wider views nobody sees a boat move. */
const CLOSE_W = 120;
let next: ReturnType<typeof setTimeout> | undefined;

/** Reads where the boats are while somebody can see them, and again a little later. */
async function btLiveRefresh(): Promise<void> {
  clearTimeout(next);
  if (SV.on && S.tab === 'ramani' && vb[2] < CLOSE_W && !document.hidden) {
    const live = await api<LiveBoat[]>('GET', 'boats/live').catch(() => undefined);
    // Where they were a while ago nobody finds them any more.
    if (live || (SEA.live.length && now() - SEA.at > OLD)) {
      Object.assign(SEA, { live: live ?? [], at: now() });
      renderMapSoon();
    }
  }
  next = setTimeout(btLiveRefresh, EVERY);
}

export function startLiveBoats(): void {
  after('renderMap', 'boats', drawBoats);
  after('applyVB', 'boats', () => {
    if (due) drawBoats();
  });
  after('rideChanged', 'map', btMapRide);
  after('closeSheet', 'way of the boat', () => {
    if (SEA.route) renderMapSoon();
  });
  void btLiveRefresh();
}

// ---- taps ----

export function btBoatTap(number: string): void {
  if (isActive(ownRide()) && number === ownBoat()?.number) void run(call('btRideView'));
  else toast(html`⛵ Boat ${number} — book a boat with ⛵ Boat taxi`);
}

export const btJettyTap = (id: string): void => void run(call('openBoat', id, undefined, { tab: 'now' }));
