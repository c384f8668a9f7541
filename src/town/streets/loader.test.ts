/*
 * Runs loadTown on fake timers against a fetch whose first three coast requests fail, each in a
 * different way, and records when each file is asked for and in which order the arrivals are told.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FILES, ST } from '../state';
import { loadTown } from './loader';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('asks for the coast until it comes; the town is told after it, however soon it came', async () => {
  vi.useFakeTimers();
  const start = Date.now();
  const asked: [file: string, at: number][] = [];
  const street = { v: 2, src: '', scale: 1000, paths: [[1, 0, 0, 1000, 0]], b: [] };
  vi.spyOn(window, 'fetch').mockImplementation(async address => {
    const file = /town|coast/.exec(String(address))![0];
    asked.push([file, Date.now() - start]);
    // The request pushed just above is counted too, so the first coast request gives 1; the town
    // gets 0 and meets none of the failures.
    const times = file === 'coast' ? asked.filter(([name]) => name === file).length : 0;
    if (times === 1) throw new TypeError('no signal');
    const cutOff = times === 3;
    // Nine characters leave {"land":" with its string unclosed, so JSON.parse throws and the
    // answer counts as not come.
    const text = JSON.stringify(file === 'town' ? { street } : { land: 'M0 0 1 0 1 1Z' });
    const read = async () => (cutOff ? text.slice(0, 9) : text);
    return { ok: times !== 2, text: read } as Response;
  });
  const arrived: [string, boolean][] = [];
  const loaded = loadTown({
    town: () => arrived.push(['town', ST.ready]),
    coast: () => arrived.push(['coast', !!FILES.QZ_GEO_FULL]),
  });
  let whole = false;
  void loaded.then(() => (whole = true));
  while (!whole) await vi.advanceTimersByTimeAsync(1000);
  const coast = asked.filter(([file]) => file === 'coast');
  // The pauses grow: 1500, 3000, then 4500 ms.
  expect(coast.map(([, at]) => at)).toEqual([0, 1500, 4500, 9000]);
  expect([asked[0]![0], asked.length]).toEqual(['coast', 5]);
  expect(arrived).toEqual([
    ['coast', true],
    ['town', true],
  ]);
});
