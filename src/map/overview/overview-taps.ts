import { around } from '../../shell/hooks';
import { k22Tick } from '../../shell/motion';
import { type Action, call } from '../../shell/operations-table';
import { type MapTap, markTaps } from '../moving/map-taps';
import { animateVB } from '../moving/transitions';
import { mk, vb } from '../view';

/** What a tap on a name or pill of the overview opens: its kind, and which one. Features add theirs. */
const OVERLAY_ACTIONS: Record<string, (which: string) => Action> = {
  profile: id => call('k30V9Pop', id),
  event: id => call('evOpen', Number(id)),
  place: key => call('k30FromMap', 'plc', key),
  'sea-trips': kind => call('v331Exp', kind),
  'catch-order': () => call('fishOpen'),
  days: date => call('k29Days', [date]),
  new: () => call('v30Discover'),
  heritage: area => call('v334Hub', area),
  'item-card': id => call('k30FromMap', 'item', id),
};

/** The action behind a mark such as "profile:shela". */
export function overlayAction(mark: string): Action | undefined {
  const [kind, ...which] = mark.split(':');
  return OVERLAY_ACTIONS[kind!]?.(which.join(':'));
}

/** Listings on the overview whose middles are closer than this cannot be told apart by a finger. */
const FINGER = 26;
const LISTING = '[data-ov^="item-card:"]';
const CLOSEST = 18;

const middle = (el: Element): [x: number, y: number] => {
  const { left, top, width, height } = el.getBoundingClientRect();
  return [left + width / 2, top + height / 2];
};

/** How many other listings a finger on this one would cover too. */
function crowd(pin: Element): number {
  const [x, y] = middle(pin);
  return [...document.querySelectorAll(`#mapsvg ${LISTING}`)].filter(other => {
    const [ox, oy] = middle(other);
    return other !== pin && Math.hypot(ox - x, oy - y) < FINGER;
  }).length;
}

/** A tap on a crowd of listings comes closer instead of opening one by chance. */
function tapCrowd(next: (tap: MapTap) => boolean, tap: MapTap): boolean {
  const pin = tap.on.closest(LISTING);
  if (!pin || crowd(pin) < 2) return next(tap);
  animateVB(mk(...tap.at, Math.max(CLOSEST, 0.4 * vb[2])), 450);
  k22Tick(6);
  return true;
}

export function installOverviewTaps(): void {
  markTaps.ov = overlayAction;
  around('mapTap', 'crowd', tapCrowd);
}
