import './by-keyboard.css';
import { xPlaceData } from '../../places/page/place-data';
import { after } from '../../shell/hooks';
import { dotted, html, type Part } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { k29T } from '../../shell/text/words';
import { MC } from '../mc';
import { figuresSeen } from '../moving/figures';
import { hitAction, markOf, markTaps } from '../moving/map-taps';
import { vb } from '../view';
import { drawn } from './overlay';

/**
 * The places on the screen for those who use keys or listen: one stop for the Tab key, from there arrow keys go from one
 * place to the next, and Enter opens it. They are gathered when somebody gets there.
 */

interface Spot {
  action: Action;
  text: Part;
  at: DOMRect;
}

/** What a place is called and what it is; what has no page is called as on the map. */
function textOf([operation, kind, id]: Action, written: string): Part {
  const place = operation === 'k30FromMap' && xPlaceData(String(kind), String(id));
  return place ? dotted(place.name, place.sub) : written;
}

/** Some pins hold others, which take turns. */
const withInner = (shape: Element): Element[] => [shape, ...shape.querySelectorAll('.pin')];

const pinSpots = (): Spot[] =>
  [...drawn].flatMap(([{ says }, whole]) =>
    withInner(whole).flatMap(shape => {
      const mark = markOf(shape);
      const action = mark && markTaps[mark.kind]!(mark.id);
      if (!action) return [];
      return {
        action,
        text: says ?? textOf(action, shape.textContent.trim()),
        at: shape.getBoundingClientRect(),
      };
    }),
  );

/** Houses and lanes are left out: there are too many. */
function labelSpots(map: Element): Spot[] {
  const { left, top } = map.getBoundingClientRect();
  return MC.hits.flatMap(([[x0, y0, x1, y1], hit]) => {
    if ('bld' in hit || 'st' in hit) return [];
    const action = hitAction(hit);
    return { action, text: textOf(action, ''), at: new DOMRect(left + x0, top + y0, x1 - x0, y1 - y0) };
  });
}

/** Places whose middles are on one stripe of the screen are read from left to right, px. */
const LINE = 48;

/** What can be seen and opened, as one reads. A place with a badge and a name is there once. */
function spots(map: Element): Spot[] {
  const once = new Map<string, Spot>();
  for (const spot of [...pinSpots(), ...labelSpots(map), ...figuresSeen()]) {
    const { x, y, width, height } = spot.at;
    const key = JSON.stringify(spot.action);
    const on = document.elementFromPoint(x + width / 2, y + height / 2);
    if (!once.has(key) && map.contains(on) && !on!.closest('button, #xTop')) once.set(key, spot);
  }
  const line = ({ at }: Spot): number => Math.floor((at.y + at.height / 2) / LINE);
  return [...once.values()].sort((a, b) => line(a) - line(b) || a.at.x - b.at.x);
}

/** The view whose places are there; none as long as nobody has asked for them. */
let gathered: string | undefined;

const wayIn = () => html`<button class="way-in">Places on the map</button>`;

function gather(group: HTMLElement): void {
  const map = $('mapwrap')!;
  const corner = map.getBoundingClientRect();
  const found = spots(map);
  if (!found.length) return;
  gathered = vb.join();
  draw(
    group,
    html`${found.map(
      ({ action, text, at }, i) =>
        html`<button tabindex="${i ? -1 : 0}" style="left:${at.x - corner.x}px;top:${at.y - corner.y}px;width:${at.width}px;height:${at.height}px" ${tap(
          action,
        )}><span>${text}</span></button>`,
    )}`,
  );
  (group.firstElementChild as HTMLElement).focus({ preventScroll: true });
}

const STEPS: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

function step(event: KeyboardEvent): void {
  const places = [...(event.currentTarget as HTMLElement).children] as HTMLElement[];
  const by = STEPS[event.key];
  if (!by || !gathered) return;
  event.preventDefault();
  const here = places.indexOf(event.target as HTMLElement);
  const next = places.at((here + by) % places.length)!;
  places[here]!.tabIndex = -1;
  next.tabIndex = 0;
  next.focus({ preventScroll: true });
}

export function startPlaceKeys(): void {
  const map = $('mapwrap')!;
  const group = insert($('mapmove')!, 'after', html`<div class="map-places" role="group"></div>`);
  const begin = (): void => {
    gathered = undefined;
    group.ariaLabel = k29T('Places on the map. Arrow keys go from one to the next, Enter opens it.');
    draw(group, wayIn());
  };
  begin();
  after('langApply', 'places by key', begin);
  group.addEventListener('focusin', () => {
    if (!gathered) gather(group);
  });
  group.addEventListener('keydown', step);
  // On another view there are other places.
  after('applyVB', 'places by key', () => {
    if (!gathered || gathered === vb.join()) return;
    const here = group.contains(document.activeElement);
    begin();
    if (here) map.focus({ preventScroll: true });
  });
}
