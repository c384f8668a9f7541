/*
 * Checks how large figures are drawn, who has a name, and how they move, rest and answer taps. The
 * first tests call sizeOf, makeFigure and stretchOf directly. The last two start the whole layer
 * and steer it through clock.now, QZV.local and the view, then read the browser's own animations
 * to see who moves. As the layer works asynchronously, they wait for its results.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../../test/frame';
import '../../../map/map.css';
import { applyVB } from '../../../map/commit';
import { mapTap } from '../../../map/moving/map-taps';
import { showVB } from '../../../map/moving/transitions';
import type { MapPoint } from '../../../map/types';
import { llXY, xyLL } from '../../../map/units';
import { mk, setBox, vb } from '../../../map/view';
import { clock } from '../../../shell/clock';
import { addOperations, ready } from '../../../shell/operations-table';
import { actorPos, measured } from '../model/route';
import { QZV } from '../state';
import type { Actor } from '../types';
import { makeFigure } from './figure';
import { sizeOf } from './size';
import { startLayer } from './start';
import { stretchOf } from './stretch';
import { actorUnder } from './under';

const { now } = clock;
// Tests put their own time into the shared clock; without this it would leak into the next one.
afterEach(() => {
  clock.now = now;
});

/**
 * The id comes from the kind, so a dhow is found as t-dhow; fields in more win over these
 * defaults.
 */
const actor = (kind: string, more: Partial<Actor> = {}): Actor => ({
  id: `t-${kind}`,
  kind,
  name: kind,
  path: [],
  ...more,
});

// Pairs such as 30 and 30.1 pin both sides of a limit: a man is still drawn at 30 units and gone
// just above.
test.each<[who: Actor, width: number, drawn: [mode: string, tall: number] | undefined]>([
  [actor('man'), 30, ['marker', 22]],
  [actor('man'), 30.1, undefined],
  [actor('dhow'), 80, ['marker', 22]],
  [actor('dhow'), 80.1, undefined],
  [actor('crowd', { group: 5 }), 60, ['marker', 22]],
  [actor('avatar', { live: true }), 60, ['marker', 22]],
  // From here on people are figures, a little larger than they are.
  [actor('man'), 2, ['marker', 22]],
  [actor('man'), 1.99, ['figure', 22]],
  [actor('man'), 0.89, ['detailed', 33.5]],
  [actor('man'), 20 / 44.13, ['detailed', 47.5]],
  [actor('cat'), 20 / 44.13, ['detailed', 36]],
  // What stands in the town is as large as it is, or not there.
  [actor('well'), 2.9, ['figure', 3]],
  [actor('well'), 3, undefined],
])('%j in a view %d units wide', (who, width, drawn) => {
  const size = sizeOf(who, width, 390 / width);
  // Heights are compared to the nearest half pixel, so 33.4 counts as 33.5; an undefined size
  // passes through as it is.
  expect(size && [size.mode, Math.round(size.tall * 2) / 2]).toEqual(drawn);
});

test('from afar only those who share their position have a name', () => {
  const size = sizeOf(actor('man'), 20, 20)!;
  const name = (who: Actor): string | undefined =>
    makeFigure(document.body, who, size).querySelector('.name')?.textContent;
  expect([name(actor('avatar', { live: true })), name(actor('man'))]).toEqual(['avatar', undefined]);
});

const LANE: MapPoint[] = [
  [910, 980],
  [910.3, 980.1],
  [910.28, 980.4],
  [910.6, 980.5],
  [910.2, 980.9],
  [910.2, 981.2],
];

test.each([{}, { loop: 'loop' }, { pause: 0 }])(
  'Who walks by themselves is where the clock has them: %j',
  more => {
    const who = actor('man', { ...more, _r: measured(LANE) });
    const begins = Date.parse('2026-03-11T09:00:00Z');
    let at = begins;
    let turns = 0;
    while (at < begins + 300_000) {
      // Each stretch must agree with actorPos at all its points. Later points are probed 1 ms
      // early, to stay inside the stretch: a share of 0.5 in 8000 ms is read at 3999 ms. The cap
      // keeps a share of 0 from becoming NaN if ms is infinite.
      const { pts, at: shares, ms } = stretchOf(who, at)!;
      for (const [i, point] of pts.entries()) {
        const { p } = actorPos(who, at + shares[i]! * Math.min(ms, 1e6) - (i ? 1 : 0))!;
        expect(Math.hypot(p[0] - point[0], p[1] - point[1])).toBeLessThan(0.001);
      }
      // The next stretch is asked for 1 ms after the end, the same step that follow takes.
      at += ms + 1;
      turns++;
    }
    // A lane that winds a little turns nobody round.
    expect(turns).toBeLessThan(40);
  },
);

const SEA: MapPoint = [922, 962];
const figure = (): HTMLElement | null => document.querySelector('[data-actor="t-dhow"]');
const look = (x: number): void => {
  setBox(vb, mk(x, SEA[1], 6));
  applyVB();
};

beforeEach(readPage);

test('A boat sails into the view, is tapped, stays the same when the map moves, and leaves at its hour', async () => {
  let at = Date.parse('2026-03-11T17:00:00+03:00');
  // The clock reads the variable, so raising it later moves the app's time too.
  clock.now = () => at;
  const path = [SEA, [SEA[0] + 1, SEA[1]] as MapPoint].map(xyLL);
  QZV.local = [actor('dhow', { path, times: '16:00-18:00' })];
  const opened: string[] = [];
  addOperations({ card: ready({ k30FromMap: (_kind: string, id: string) => opened.push(id) }) });
  look(SEA[0]);
  startLayer();
  // The rejection makes waitFor try again until the boat is drawn.
  const boat = await vi.waitFor(() => figure() ?? Promise.reject(new Error('No boat')));
  const [animation] = boat.getAnimations();
  expect(animation!.playState).toBe('running');

  const map = document.querySelector('#mapwrap')!;
  const corner = map.getBoundingClientRect();
  // A marker is 22 px tall and stands on its point.
  const { x, y } = boat.getBoundingClientRect();
  // Half of the 22 px up from the point is the middle of the marker; 20 px beside it still hits,
  // 26 px does not.
  const [px, py] = [x - corner.x, y - 11 - corner.y];
  expect([actorUnder(px + 20, py), actorUnder(px + 26, py)]).toEqual(['t-dhow', undefined]);
  // The map point given here is far from the boat, so only px and py can find it.
  mapTap({ px, py, at: llXY(0, 0), on: map });
  await vi.waitFor(() => expect(opened).toEqual(['t-dhow']));

  // A view shown during movement holds the boat still; look then commits one and lets it go on.
  showVB(mk(SEA[0] + 0.5, SEA[1], 6));
  expect(animation!.playState).toBe('paused');
  look(SEA[0] + 1);
  await vi.waitFor(() => expect(animation!.playState).toBe('running'));
  await new Promise(done => setTimeout(done, 100));
  // The same element and animation must survive a move at equal scale, not merely ones that look
  // alike.
  expect([figure(), boat.getAnimations()]).toEqual([boat, [animation]]);

  // An hour later it is 18:00, where the boat's times end.
  at += 3_600_000;
  look(SEA[0]);
  await vi.waitFor(() => expect(figure()).toBeNull());
});

test('After the map has moved who stands goes on standing, and who walks can stand again', async () => {
  let at = Date.parse('2026-03-11T17:00:00+03:00');
  clock.now = () => at;
  const path = [SEA, [SEA[0] + 0.1, SEA[1]] as MapPoint].map(xyLL);
  const who = actor('man', {
    path,
    via: 'free',
    pause: 20,
    _r: measured(path.map(([lat, lng]) => llXY(lat, lng))),
  });
  QZV.local = [who];
  const close = (): void => {
    // At 0.8 units wide a man is detailed, so his limbs have animations of their own.
    setBox(vb, mk(SEA[0], SEA[1], 0.8));
    applyVB();
  };
  const limbs = (): string[] => {
    const all = document.querySelector('[data-actor="t-man"]')?.getAnimations({ subtree: true }) ?? [];
    // Only CSS animations count, which leaves out the walk made with el.animate. One state in the
    // result means that all limbs agree.
    return [...new Set(all.filter(one => one instanceof CSSAnimation).map(one => one.playState))];
  };
  const until = (walks: boolean): void => {
    while (stretchOf(who, at)!.mv !== walks) at += 1000;
    close();
  };
  startLayer();
  // The last round matters most: limbs once paused by script no longer heed their style, so
  // standing again works only if show makes them begin anew.
  for (const walks of [false, true, false]) {
    until(walks);
    const expected = [walks ? 'running' : 'paused'];
    await vi.waitFor(() => expect(limbs()).toEqual(expected));
    showVB(mk(SEA[0] + 0.1, SEA[1], 0.8));
    expect(limbs()).toEqual(['paused']);
    close();
    // This leaves time for a late refresh to set the wrong limbs going before they are checked
    // again.
    await new Promise(done => setTimeout(done, 100));
    await vi.waitFor(() => expect(limbs()).toEqual(expected));
  }
});
