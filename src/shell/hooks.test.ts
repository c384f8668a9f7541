/*
 * Runs hook points through the order of their steps, failures, late loading and repeated adding.
 * The three points are made once for the whole module, and steps stay registered, so later tests
 * run with the steps of earlier ones. That is why the later tests look for single words in the
 * result and not for the whole list.
 */
import { expect, test, vi } from 'vitest';
import { after, around, before, below, hookPoint, late, loadWhole, newSteps, once } from './hooks';

declare module '../hooks' {
  interface MoreHooks {
    hkOrder: typeof hkOrder;
    hkBroken: typeof hkBroken;
    hkAsync: typeof hkAsync;
  }
}

/**
 * The list goes from the base outward, so `inner` wraps the base and `outer` wraps `inner`. A step
 * with another name runs outside both.
 */
const hkOrder = hookPoint('hkOrder', (log: string[]): string[] => [...log, 'base'], ['inner', 'outer']);
const hkBroken = hookPoint('hkBroken', (n: number): number => n, []);
const hkAsync = hookPoint('hkAsync', async (n: number): Promise<number> => n, []);

test('steps run in the order that the hook point names, whatever order they were added in', () => {
  around('hkOrder', 'outer', (next, log) => [...next([...log, 'outer in']), 'outer out']);
  after('hkOrder', 'unlisted', result => [...result, 'unlisted']);
  before('hkOrder', 'inner', log => [[...log, 'inner in']] as [string[]]);
  expect(hkOrder([])).toEqual(['outer in', 'inner in', 'base', 'outer out', 'unlisted']);
  // `outer` has depth 1, and only steps of a smaller depth stay: `inner` at 0.
  expect(below('hkOrder', 'outer')([])).toEqual(['inner in', 'base']);
  once('hkOrder', () => ['once']);
  // The first call uses up the `once` step, which answers without calling `next`. The second gives
  // the five entries again.
  expect([hkOrder([]), hkOrder([]).length]).toEqual([['once'], 5]);
});

test('a step that breaks is left out, before and after it passed the call on', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  let calls = 0;
  around('hkBroken', 'counts', (next, n) => {
    calls++;
    return next(n);
  });
  // `next` has already answered 3 when this step throws. The guard gives that answer back and does
  // not call again, so `calls` stays 1.
  around('hkBroken', 'breaks late', (next, n) => {
    next(n);
    throw new Error('late');
  });
  around('hkBroken', 'breaks early', () => {
    throw new Error('early');
  });
  expect(hkBroken(3)).toBe(3);
  expect(calls).toBe(1);
  around('hkAsync', 'breaks late', async (next, n) => {
    await next(n);
    throw new Error('late');
  });
  expect(await hkAsync(4)).toBe(4);
  expect(told).toHaveBeenCalledTimes(3);
  told.mockRestore();
});

test('a failure of the base and a refusal pass outward', async () => {
  // `result: true` marks the error as an answer, so the guard throws it on. Without the mark the
  // step would be skipped and the call would resolve to 1.
  const refusal = Object.assign(new Error('refused'), { result: true });
  once('hkAsync', async () => {
    throw refusal;
  });
  await expect(hkAsync(1)).rejects.toBe(refusal);
});

test('a step that found no line comes with the next module', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  let line = false;
  const load = async () => {
    if (!line) throw new Error('no signal');
    return { come: (log: string[]) => [...log, 'late'] };
  };
  after('hkOrder', 'late', late(load, 'come'));
  await loadWhole(async () => ({}));
  expect(hkOrder([])).not.toContain('late');
  line = true;
  // Each load returns a new object, which counts as a new module, so `loadWhole` waits for the
  // second try of the missed step.
  await loadWhole(async () => ({}));
  expect(hkOrder([])).toContain('late');
  told.mockRestore();
});

test('a step that nobody wants is not loaded, and comes when somebody does', async () => {
  const load = vi.fn(async () => ({ come: (log: string[]) => [...log, 'wanted'] }));
  let wanted = false;
  after(
    'hkOrder',
    'for some',
    late(load, 'come', () => wanted),
  );
  await loadWhole(async () => ({}));
  expect(load).not.toHaveBeenCalled();
  expect(newSteps()).toBeUndefined();
  wanted = true;
  await newSteps();
  expect(hkOrder([])).toContain('wanted');
});

test('a step that is added again stays one; another of the same name is refused, and no two folders give one', async () => {
  // Every `add()` makes a new closure, but steps are compared by their source text, so the second
  // one is dropped.
  const add = (): void => before('hkOrder', 'again', log => [[...log, 'again']] as [string[]]);
  add();
  add();
  expect(hkOrder([]).filter(word => word === 'again')).toHaveLength(1);
  expect(() => before('hkOrder', 'again', () => undefined)).toThrow('again');
  // All installers fill the same registry, so two different steps with one name on one point throw
  // here.
  const folders = Object.values(import.meta.glob<Record<string, () => void>>('../*/install.ts'));
  for (const load of folders)
    for (const [name, install] of Object.entries(await load())) if (name.startsWith('install')) install();
});
