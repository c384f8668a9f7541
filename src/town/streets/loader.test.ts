import { afterEach, expect, test, vi } from 'vitest';
import { FILES, ST } from '../state';
import { loadTown } from './loader';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('asks for the coast until it comes, then for the town', async () => {
  vi.useFakeTimers();
  const start = Date.now();
  const asked: [file: string, at: number][] = [];
  const street = { v: 2, src: '', scale: 1000, paths: [[1, 0, 0, 1000, 0]], b: [] };
  vi.spyOn(window, 'fetch').mockImplementation(async address => {
    const file = /town|coast/.exec(String(address))![0];
    asked.push([file, Date.now() - start]);
    if (asked.length === 1) throw new TypeError('no signal');
    const cutOff = asked.length === 3;
    const text = JSON.stringify(file === 'town' ? { street } : { land: 'M0 0 1 0 1 1Z' });
    const read = async () => (cutOff ? text.slice(0, 9) : text);
    return { ok: asked.length !== 2, text: read } as Response;
  });
  const arrived: [string, boolean][] = [];
  const loaded = loadTown({
    town: () => arrived.push(['town', ST.ready]),
    coast: () => arrived.push(['coast', !!FILES.QZ_GEO_FULL]),
  });
  let whole = false;
  void loaded.then(() => (whole = true));
  while (!whole) await vi.advanceTimersByTimeAsync(1000);
  expect(asked.slice(0, 4)).toEqual([
    ['coast', 0],
    ['coast', 1500],
    ['coast', 4500],
    ['coast', 9000],
  ]);
  expect(asked.slice(4).map(([file]) => file)).toEqual(['town']);
  expect(arrived).toEqual([
    ['coast', true],
    ['town', true],
  ]);
});
