import { DB } from '../../places/catalogue/db';
import { smById } from '../../places/village/printed-map';
import { after } from '../../shell/hooks';
import { k22Calm } from '../../shell/motion';
import { $ } from '../../shell/page';
import { isOpen, panelOf } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { ST } from '../../town/state';
import { boxOf } from '../geometry';
import { MC } from '../mc';
import { V8 } from '../overview/overview';
import { type Interest, interestOfPlace, v348ItemSec } from '../pins/culling';
import type { MapPoint } from '../types';
import { clamp, ctr, M_PER_UNIT } from '../units';
import { aspect, mk, vb, vis } from '../view';
import { animateVB } from './transitions';

/** Moves the view so that what was chosen stays in sight. */

const flight = (ms: number): number => (k22Calm() ? 10 : ms);

const NEAR = 2500 / M_PER_UNIT;
const LEAST = 180 / M_PER_UNIT;
/** In a wider view the overview would stand in the place of all pins. */
const MOST = 0.99 * V8.OV;
const AIR = 1.35;

/** Frames the places of an interest around the middle of the view. */
export function k22Frame(interest: Interest): void {
  const [cx, cy] = ctr(vb);
  const places = MC.pl.filter(({ p }) => interestOfPlace(p) === interest).map(({ x, y }): MapPoint => [x, y]);
  const listings = DB.items.filter(item => item.x !== undefined && v348ItemSec(item) === interest);
  const near = [...places, ...listings.map(({ x, y }): MapPoint => [x!, y!])].filter(
    ([x, y]) => Math.hypot(x - cx, y - cy) < NEAR,
  );
  if (near.length < 2) return;
  const [x0, y0, x1, y1] = boxOf(near);
  const width = AIR * Math.max(x1 - x0, (y1 - y0) / aspect());
  const away = ([x, y]: MapPoint): number => Math.hypot(x - cx, y - cy);
  // More than fits: those around the nearest one.
  const at: MapPoint =
    width > MOST ? near.reduce((a, b) => (away(b) < away(a) ? b : a)) : [(x0 + x1) / 2, (y0 + y1) / 2];
  animateVB(mk(...at, clamp(width, LEAST, MOST)), flight(550));
}

const SHEET_UP = 260;
/** Least height of the map above the sheet, and the margins in which a point is well placed, px. */
const LEAST_MAP = 90;
const MARGIN = { top: 50, side: 30 };

/** Once the sheet stands, brings a point of the map into the part above it. */
export function k22Above(x: number, y: number): void {
  setTimeout(() => {
    if (!isOpen('sheet') || S.tab !== 'ramani') return;
    const map = $('mapwrap')!.getBoundingClientRect();
    const free = panelOf('sheet')!.getBoundingClientRect().top - map.top;
    if (free < LEAST_MAP) return;
    const [vx, vy, , , k] = vis(vb);
    const [px, py] = [(x - vx) * k, (y - vy) * k];
    const { top, side } = MARGIN;
    if (py > top && py < free - side && px > side && px < map.width - side) return;
    animateVB(mk(ctr(vb)[0], y + (map.height - free) / 2 / k, vb[2]), flight(380));
  }, SHEET_UP);
}

export function installFraming(): void {
  after('openShelaPlace', 'above the sheet', (_, id) => {
    const at = MC.pl.find(({ p }) => p.id === id) ?? smById(id);
    if (at) k22Above(at.x, at.y);
  });
  after('buildingCard', 'above the sheet', (_, id) => {
    const house = ST.byId.get(id);
    if (house) k22Above(...house.c);
  });
}
