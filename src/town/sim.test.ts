/*
 * Walks simulated people along routes through the packaged town and logs how well the guidance
 * serves them under different position errors. `simulate` picks a route, blurs the true position
 * second by second, puts it into `S.gps` and calls `positionChanged`, then compares what
 * `walkNext` says with the true corners. The shared `WALK`, `S.gps` and `clock.now` are set anew
 * for each walk. Nothing is asserted: the result is the printed counts.
 */
import { test } from 'vitest';
import { readPage } from '../../test/frame';
import town from '../data/town.json';
import type { MapPoint } from '../map/types';
import { M_PER_UNIT, xyLL } from '../map/units';
import { clock } from '../shell/clock';
import { S } from '../shell/state';
import { apart } from './distance';
import { stInit, stReset } from './model';
import { stRoute } from './route';
import { FILES, ST } from './state';
import type { StreetFile } from './types';
import { positionChanged } from '../map/gps-dot';
import { addOperations, call, run } from '../shell/operations-table';
import * as operations from './operations';
import { walkGo } from './walk';
import { WALK } from './walk-state';
import { V312, walkNext } from './walk-words';

let seed = 1;
/**
 * A repeatable generator. A seed other than 0 never becomes 0, so the result lies strictly between
 * 0 and 1, and the product stays small enough to be exact.
 */
const rnd = () => { seed = (seed * 16807) % 2147483647; return seed / 2147483647; };
/**
 * Normally distributed with spread 1, by the Box–Muller method; `rnd` never gives 0, so the
 * logarithm is finite.
 */
const gauss = () => Math.sqrt(-2 * Math.log(rnd())) * Math.cos(2 * Math.PI * rnd());

/** true corners of a way: points with along distance */
function corners(way: MapPoint[]) {
  const out: { at: MapPoint; s: number; right: boolean }[] = [];
  let s = 0;
  for (let i = 1; i < way.length - 1; i++) {
    s += apart(way[i - 1]!, way[i]!);
    const h = (a: MapPoint, b: MapPoint) => (Math.atan2(b[1] - a[1], b[0] - a[0]) * 180) / Math.PI;
    // Brings the turn into -180 to 180 degrees: from heading 170 to -170 gives -340 + 540 = 200,
    // less 180 is 20. As y grows southward, a positive turn is to the right.
    const ang = ((h(way[i]!, way[i + 1]!) - h(way[i - 1]!, way[i]!) + 540) % 360) - 180;
    if (Math.abs(ang) > 35) out.push({ at: way[i]!, s, right: ang > 0 });
  }
  // The loop stops at the last point but one, so the final leg is added here.
  return { out, len: s + apart(way.at(-2)!, way.at(-1)!) };
}
const along = (way: MapPoint[], s: number): MapPoint => {
  for (let i = 1; i < way.length; i++) {
    const d = apart(way[i - 1]!, way[i]!);
    // Two equal points give a length of 0, and the check avoids dividing by it.
    if (s <= d) { const t = d ? s / d : 0; return [way[i - 1]![0] + t * (way[i]![0] - way[i - 1]![0]), way[i - 1]![1] + t * (way[i]![1] - way[i - 1]![1])]; }
    s -= d;
  }
  // Beyond the end one stands at the end, which `simulate` uses for its last 60 metres.
  return way.at(-1)!;
};


/**
 * `corr` is how long an error lasts, in seconds, and `sigma` its spread in metres. `white` is
 * extra scatter for each fix, 1 metre unless given.
 */
interface Sc { corr: number; sigma: number; jump?: boolean; gap?: boolean; stand?: boolean; wrong?: boolean; white?: number }
/**
 * Exact comparison works because routes are made of the network's own points.
 */
const node = (p: MapPoint) => ST.walk!.nodes.findIndex(q => q[0] === p[0] && q[1] === p[1]);
/** walks off into another lane at a junction of the way */
function wrongWay(way: MapPoint[]): { way: MapPoint[]; s: number } | undefined {
  const { first, to, nodes } = ST.walk!;
  let s = 0;
  for (let i = 1; i < way.length - 3; i++) {
    s += apart(way[i - 1]!, way[i]!);
    // The mistake comes after at least 80 metres, when the guidance is well under way.
    if (s < 80) continue;
    const n = node(way[i]!);
    // Points are compared by identity, which holds because the route shares its arrays with
    // `nodes`. What remains are the lanes that lead neither back nor onward.
    const other = [...to.slice(first[n]!, first[n + 1]!)].filter(m => nodes[m] !== way[i - 1] && nodes[m] !== way[i + 1]);
    for (let next of other) {
      const out = [...way.slice(0, i + 1)];
      let last = n, len = 0;
      while (len < 80) {
        out.push(nodes[next]!); len += apart(nodes[last]!, nodes[next]!);
        const dir = (a: number, b: number) => Math.atan2(nodes[b]![1] - nodes[a]![1], nodes[b]![0] - nodes[a]![0]);
        // Never straight back where one came from; a dead end stops this attempt.
        const opts = [...to.slice(first[next]!, first[next + 1]!)].filter(m => m !== last);
        if (!opts.length) break;
        const h = dir(last, next);
        // The sine of half the angle is 0 straight ahead and 1 straight back, without trouble at
        // 180 degrees. Sorting by it follows the straightest lane.
        opts.sort((a, b) => Math.abs(Math.sin((dir(next, a) - h) / 2)) - Math.abs(Math.sin((dir(next, b) - h) / 2)));
        last = next; next = opts[0]!;
      }
      const dir = (a: MapPoint, b: MapPoint) => Math.atan2(b[1] - a[1], b[0] - a[0]);
      const turn = Math.abs(Math.sin((dir(way[i]!, way[i + 1]!) - dir(way[i]!, out[i + 1]!)) / 2));
      // 0.5 is the sine of 30 degrees, so the wrong lane must part from the right one by more than
      // 60.
      if (len >= 80 && turn > 0.5) return { way: out, s };
    }
  }
  return undefined;
}
function simulate(sc: Sc, runs: number) {
  // Each scenario starts from the same random sequence, whatever ran before it.
  seed = 7;
  const { corr, sigma } = sc;
  const r: any = { corners: 0, told: 0, says: 0, wrongSay: 0, reroutes: 0, arrived: 0, km: 0 };
  const noticed: number[] = [];
  const nodes = ST.walk!.nodes;
  for (let n = 0; n < runs; n++) {
    let a: MapPoint, b: MapPoint, way: MapPoint[], off: ReturnType<typeof wrongWay>;
    do {
      a = nodes[Math.floor(rnd() * nodes.length)]!;
      b = nodes[Math.floor(rnd() * nodes.length)]!;
      // Start and goal are nodes already, so the first and last points would be doubles and are
      // cut off. Pairs outside 150 to 600 metres give an empty way and are drawn again.
      way = apart(a, b) < 600 && apart(a, b) > 150 ? stRoute(a, b).slice(1, -1) : [];
      off = sc.wrong && way.length > 8 ? wrongWay(way) : undefined;
    } while (way.length < 8 || (sc.wrong && !off));
    // The guidance still leads to `b`, while the person may walk the wrong way.
    const real = off?.way ?? way;
    const { out, len } = corners(real);
    // Each walk begins 10,000 seconds after the one before, far from its times.
    let t = 1e12 + n * 1e7;
    const err: MapPoint = [gauss() * sigma, gauss() * sigma];
    S.gps = null; positionChanged();
    clock.now = () => t;
    const told = new Set<number>();
    S.gps = null; WALK.pin = null; WALK.last = 0;
    let said = '';
    let jumped: MapPoint = [0, 0];
    let began = false;
    let sec = 0;
    // One step is a second at 1.3 metres. With `stand`, the person stays in place between seconds
    // 60 and 180 while fixes keep coming.
    for (let s = 0; s < len + 60; s += sc.stand && sec > 60 && sec < 180 ? 0 : 1.3) {
      t += 1000; sec++;
      const k = Math.exp(-1 / corr);
      // Keeps a share `k` of the old error and adds just enough new noise to hold the spread at
      // `sigma`. With `corr` 15, `k` is about 0.94 and the error drifts; with 0.1 it is almost 0
      // and each error is new.
      for (const i of [0, 1]) err[i] = k * err[i]! + Math.sqrt(1 - k * k) * sigma * gauss();
      // For 12 seconds of each minute the position is off by a further 17 metres in one random
      // direction.
      if (sc.jump && sec % 60 === 30) { const an = rnd() * 6.28; jumped = [17 * Math.cos(an), 17 * Math.sin(an)]; }
      if (sc.jump && sec % 60 === 42) jumped = [0, 0];
      // Time and the walk go on without a fix, so the next one appears further along.
      if (sc.gap && sec % 90 >= 45 && sec % 90 < 75) continue;
      const at = along(real, s);
      const w = sc.white ?? 1;
      const fix: MapPoint = [at[0] + (err[0] + jumped[0] + w * gauss()) / M_PER_UNIT, at[1] + (err[1] + jumped[1] + w * gauss()) / M_PER_UNIT];
      const [lat, lng] = xyLL(fix);
      S.gps = { lat, lng, acc: 9 };
      // Started only once there is a first position to start from.
      if (!began) walkGo(b[0], b[1], 'x');
      began = true;
      const seen = WALK.seen, route = WALK.pts;
      positionChanged();
      // A new route shows in `seen` being cleared while `pts` becomes another list, so both are
      // remembered before the call.
      (WALK as any).rerouted = seen && !WALK.seen && route !== WALK.pts;
      if (WALK.arrived) { r.arrived++; break; }
      if ((WALK as any).rerouted) {
        (WALK as any).rerouted = false;
        r.reroutes++;
        // Records how many metres past the wrong turn the new route came; the walk has served its
        // purpose then.
        if (off && s > off.s) { noticed.push(Math.round(s - off.s)); break; }
      }
      const text = walkNext();
      const c = V312.next as any;
      if (c && c.d < 25) {
        const key = c.at.join();
        const hit = out.findIndex(o => apart(o.at, c.at) < 12 && o.right === c.right);
        // Counts only when told no later than 3 metres past the corner. A sentence with ", then"
        // announces the following corner too.
        if (hit >= 0 && out[hit]!.s > s - 3) { told.add(hit); if (text.includes(', then')) told.add(hit + 1); }
        // The same corner is announced over many seconds, but counts once until another point is
        // named.
        if (key !== said) { r.says++; if (hit < 0) r.wrongSay++; said = key; }
      }
    }
    // Corners right at the start, near the end or after the wrong turn are left out, as they could
    // not fairly be announced.
    const count = out.filter(o => o.s > 12 && o.s < (off?.s ?? len - 15));
    r.corners += count.length; r.km += (off?.s ?? len) / 1000;
    // For a missed corner the distance from the one before is kept, to show whether corners close
    // together are the ones that get lost.
    for (const [i, o] of out.entries()) if (count.includes(o) && !told.has(i)) (r.missed ??= []).push(Math.round(o.s - (out[i - 1]?.s ?? 0)));
    r.told += out.filter((o, i) => count.includes(o) && told.has(i)).length;
    WALK.on = false; WALK.arrived = false;
  }
  r.km = Math.round(r.km);
  if (sc.wrong) { noticed.sort((x, y) => x - y); r.noticed = `${noticed.length}/${runs} median ${noticed[noticed.length >> 1]} p90 ${noticed[Math.floor(noticed.length * 0.9)]}`; }
  return r;
}

test('sim', async () => {
  readPage();
  addOperations(operations);
  await run(call('walkOnGps'));
  // The file must be in place before the reset and the reading that follow.
  FILES.QZ_STREET = town.street as StreetFile;
  stReset(); stInit();
  const SC: Record<string, Sc> = {
    white: { corr: 0.1, sigma: 5.6 }, drift: { corr: 15, sigma: 5.6 }, calm: { corr: 15, sigma: 3 },
    jump: { corr: 15, sigma: 3, jump: true }, gap: { corr: 15, sigma: 4, gap: true }, stand: { corr: 15, sigma: 4, stand: true },
    wrongWhite: { corr: 0.1, sigma: 5.6, wrong: true }, wrongDrift: { corr: 15, sigma: 5.6, wrong: true }, wrongCalm: { corr: 15, sigma: 3, wrong: true },
  };
  // The comma expression sets and logs `M` before its scenarios run. Four values and nine
  // scenarios give 36 lines of 60 walks each.
  for (const M of [0, 6, 8, 10]) for (const [name, sc] of (((globalThis as any).M = M), console.log('@@', M), Object.entries(SC))) console.log('@', name.padEnd(10), JSON.stringify(simulate(sc, 60)));
}, 100000);
