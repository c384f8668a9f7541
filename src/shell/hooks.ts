import { fault } from './fault';

/**
 * A hook point is an ordinary typed function that other features can put steps around. A call enters the outermost
 * step first and descends to the base; what comes back rises through the same steps. A step that breaks is skipped.
 */
export interface HookPoint<A extends unknown[], R> {
  (...args: A): R;
  readonly point: string;
}

// biome-ignore lint/suspicious/noExplicitAny: steps of every signature share the registry; the calls below are typed.
type Fn = (...args: any[]) => any;

interface Step {
  name: string;
  /** The text of its work: a feature that is started again adds the same step again. */
  source: string;
  run(next: Fn, args: unknown[]): unknown;
  /** A step whose module comes later: left out until it has been loaded. */
  late?: Late;
}

interface Point {
  base?: Fn;
  /** Names of the steps from the base outward. */
  order: readonly string[];
  steps: Step[];
  once: Step[];
  chain?: Fn;
}

const points = new Map<string, Point>();

function pointOf(name: string): Point {
  let point = points.get(name);
  if (!point) {
    point = { order: [], steps: [], once: [] };
    points.set(name, point);
  }
  return point;
}

/** Makes a hook point. `order` names its steps from the base outward; a step that is not listed runs outside them. */
export function hookPoint<A extends unknown[], R>(
  name: string,
  base: (...args: A) => R,
  order: readonly string[] = [],
): HookPoint<A, R> {
  const point = pointOf(name);
  Object.assign(point, { base, order, chain: undefined });
  const run = (...args: A): R => {
    point.chain ??= chainOf(name, point);
    if (!point.once.length) return point.chain(...args);
    const steps = point.once.splice(0);
    return steps.reduce<Fn>((next, step) => guarded(name, step, next), point.chain)(...args);
  };
  return Object.assign(run, { point: name });
}

/** The steps of a hook point from the base outward. */
function stepsOf(point: Point, under = Number.POSITIVE_INFINITY): Step[] {
  const depth = (step: Step): number => {
    const at = point.order.indexOf(step.name);
    return at < 0 ? point.order.length : at;
  };
  return point.steps.filter(step => depth(step) < under).sort((a, b) => depth(a) - depth(b));
}

const chainOf = (name: string, point: Point, under?: number): Fn =>
  stepsOf(point, under).reduce<Fn>((next, step) => guarded(name, step, next), point.base!);

/**
 * The same call, but for long work: the base and each step that works on what comes back have a moment of their own.
 * `pause` lets others work in between, and answers false when nobody waits for the result any more.
 */
export async function stepByStep<A extends unknown[], R>(
  { point: name }: HookPoint<A, R>,
  pause: () => Promise<boolean>,
  ...args: A
): Promise<R | undefined> {
  const point = pointOf(name);
  let out = point.base!(...args) as R;
  for (const step of stepsOf(point)) {
    if (!(await pause())) return undefined;
    out = guarded(name, step, () => out)(...args) as R;
  }
  return out;
}

/** A failure that is a result (the server refused, there is no signal) passes through every step that lets it. */
const isResult = (error: unknown): boolean => (error as { result?: unknown } | null)?.result === true;

const isPromise = (value: unknown): value is Promise<unknown> =>
  typeof (value as Promise<unknown> | null)?.then === 'function';

function guarded(point: string, step: Step, next: Fn): Fn {
  return (...args) => {
    if (step.late && !step.late.work) return next(...args);
    let given: (() => unknown) | undefined;
    // Some points are called for each of hundreds of things: nothing is made for those that go well.
    let fromInside: Set<unknown> | undefined;
    const failed = (error: unknown): void => {
      fromInside ??= new Set();
      fromInside.add(error);
    };
    const pass: Fn = (...passed) => {
      try {
        const out = next(...passed);
        given = () => out;
        if (isPromise(out)) out.then(undefined, failed);
        return out;
      } catch (error) {
        failed(error);
        given = () => {
          throw error;
        };
        throw error;
      }
    };
    const rescue = (error: unknown): unknown => {
      if (isResult(error) || fromInside?.has(error)) throw error;
      fault(`${point}, step "${step.name}"`, error);
      return given ? given() : next(...args);
    };
    try {
      const out = step.run(pass, args);
      return isPromise(out) ? out.then(undefined, rescue) : out;
    } catch (error) {
      return rescue(error);
    }
  };
}

function add(point: string, step: Step): void {
  const at = pointOf(point);
  const known = at.steps.find(({ name }) => name === step.name);
  if (known?.source === step.source) return;
  if (known && import.meta.env.DEV) throw new Error(`${point} has another step "${step.name}"`);
  at.steps.push(step);
  at.chain = undefined;
}

/** Every hook point by its name: `src/hooks.ts` lists the files that make them. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface Hooks {}

type HookName = keyof Hooks & string;
type Args<K extends HookName> = Hooks[K] extends HookPoint<infer A, unknown> ? A : never;
type Result<K extends HookName> = ReturnType<Hooks[K]>;
type Around<K extends HookName> = (next: (...args: Args<K>) => Result<K>, ...args: Args<K>) => Result<K>;
type Before<K extends HookName> = (...args: Args<K>) => Args<K> | undefined | void;
type After<K extends HookName> = (
  result: Awaited<Result<K>>,
  ...args: Args<K>
) => Awaited<Result<K>> | undefined | void;

/** Runs outside the call: may answer itself, pass it on changed, or work on what comes back. */
export function around<K extends HookName>(point: K, step: string, work: Around<K>): void {
  add(point, { name: step, run: (next, args) => (work as Fn)(next, ...args), ...originOf(work) });
}

/** Runs before the call and may give other arguments. */
export function before<K extends HookName>(point: K, step: string, work: Before<K>): void {
  const run = (next: Fn, args: unknown[]): unknown => {
    const changed = (work as Fn)(...args);
    return next(...(Array.isArray(changed) ? changed : args));
  };
  add(point, { name: step, run, ...originOf(work) });
}

/** Runs when the call has given its result, and may give another. */
export function after<K extends HookName>(point: K, step: string, work: After<K>): void {
  const then = (out: unknown, args: unknown[]): unknown => (work as Fn)(out, ...args) ?? out;
  const run = (next: Fn, args: unknown[]): unknown => {
    const out = next(...args);
    return isPromise(out) ? out.then(value => then(value, args)) : then(out, args);
  };
  add(point, { name: step, run, ...originOf(work) });
}

/** A step for the next call only, outside all others. */
export function once<K extends HookName>(point: K, work: Around<K>): void {
  pointOf(point).once.push({ name: 'once', source: '', run: (next, args) => (work as Fn)(next, ...args) });
}

/** The call as it stands under a named step: without that step and all outside it. */
export function below<K extends HookName>(point: K, step: string): (...args: Args<K>) => Result<K> {
  const at = pointOf(point);
  const depth = at.order.indexOf(step);
  return chainOf(point, at, depth < 0 ? at.order.length : depth) as (...args: Args<K>) => Result<K>;
}

// ---- steps that are loaded with the module of their hook point ----

interface Late {
  work?: Fn;
  source: string;
  load(): Promise<void>;
  /** Whether it would add anything now. */
  wanted?(): boolean;
}

const lateSteps = new WeakMap<Fn, Late>();

function originOf(work: Fn): Pick<Step, 'source' | 'late'> {
  const late = lateSteps.get(work);
  return { late, source: late?.source ?? String(work) };
}

/**
 * A step out of a module of its own, loaded before its hook point is first called. Where it is `wanted` by some only, nobody
 * else waits for it, and the hook point asks for `newSteps`.
 */
export function late<M, K extends keyof M>(load: () => Promise<M>, name: K, wanted?: () => boolean): M[K] {
  const step: Late = {
    source: `${load} ${String(name)}`,
    wanted,
    async load() {
      step.work = (await load())[name] as Fn;
    },
  };
  const work: Fn = (...args) => step.work!(...args);
  lateSteps.set(work, step);
  return work as M[K];
}

/** Loads a module together with the late steps of the hook points that it brings. */
export async function loadWhole<M extends object>(load: () => Promise<M>): Promise<M> {
  // What once found no line is tried again. Only for a module that is new does anybody wait for it: there is a line then.
  const again = Promise.all([...missed].map(loadStep));
  const [module] = await Promise.all([load(), loadSteps()]);
  await loadSteps();
  if (!whole.has(module)) await again;
  whole.add(module);
  return module;
}

const whole = new WeakSet<object>();
const missed = new Set<Late>();

/** The late steps of all hook points that there are, as far as they are not here. */
const missing = (): Late[] =>
  [...points.values()]
    .filter(point => point.base)
    .flatMap(point => point.steps.flatMap(({ late }) => late ?? []))
    .filter(step => !step.work && !missed.has(step) && step.wanted?.() !== false);

/** They may bring hook points of their own. */
async function loadSteps(): Promise<void> {
  for (let steps = missing(); steps.length; steps = missing()) await Promise.all(steps.map(loadStep));
}

/** Loads the steps that nobody wanted when their hook point came; nothing where there are none. */
export const newSteps = (): Promise<void> | undefined =>
  missing().some(({ wanted }) => wanted) ? loadSteps() : undefined;

async function loadStep(step: Late): Promise<void> {
  try {
    await step.load();
    missed.delete(step);
  } catch (error) {
    missed.add(step);
    fault('late step', error);
  }
}

const begun = new WeakSet<Late>();

/** Begins to load the late steps of hook points whose own module is still on its way: nobody waits for one after the other. */
export function fetchSteps(names: readonly string[]): void {
  for (const { late } of names.flatMap(name => pointOf(name).steps)) {
    if (!late || begun.has(late) || late.wanted?.() === false) continue;
    begun.add(late);
    late.load().catch(() => begun.delete(late));
  }
}

// ---- values that a lower folder asks and a higher one gives ----

type Provider<A extends unknown[], R> = ((...args: A) => R) & {
  give(answer: (...args: A) => R): void;
};

/** Asked by a lower folder; a higher one gives the answer at install. Until then, and when it breaks, `absent` holds. */
export function provider<A extends unknown[], R>(absent: (...args: A) => R): Provider<A, R> {
  let answer = absent;
  const ask = (...args: A): R => {
    try {
      return answer(...args);
    } catch (error) {
      fault('provider', error);
      return absent(...args);
    }
  };
  return Object.assign(ask, {
    give: (better: (...args: A) => R) => {
      answer = better;
    },
  });
}
