import type { Page } from 'playwright';

interface TraceEvent {
  name: string;
  ts: number;
  dur?: number;
  /** Processor time of the thread, whatever else the machine does. */
  tdur?: number;
  tid: number;
  pid: number;
  args: { data?: { message?: string; type?: string }; type?: string };
}

/** Tells the page's own thread from those of the browser's other pages. */
const MARK = 'this page';

/** When the browser writes a letter into a field. */
const WRITING = new Set<string | undefined>(['keydown', 'keypress', 'textInput']);

/**
 * What the page does in each frame while something runs (script, style, layout, paint) and in all, and its longest task
 * until what follows is done too, in ms of the processor. What the browser does between these is not the page's work, nor is
 * handing a frame over: without a graphics card that copies whole pictures. Nor is it when the browser writes a letter into
 * a field, which takes it as long on an empty page, or reads a whole script again to tell the driver which line of it has
 * asked for a file.
 *
 * `clearing` is the longest time for which the browser only clears memory, as it does half a minute after any page was
 * opened, an empty one too; `own` is the longest task without that.
 */
export async function workPerFrame(
  page: Page,
  action: () => Promise<unknown>,
  follows?: () => Promise<unknown>,
): Promise<{
  frames: number[];
  typed: number[];
  tapped: number[];
  longest: number;
  own: number;
  clearing: number;
  all: number;
}> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, {
    categories: [
      'devtools.timeline',
      'disabled-by-default-devtools.timeline',
      'disabled-by-default-v8.compile',
      // What goes on after something was waited for.
      'v8.execute',
    ],
  });
  await action();
  await page.evaluate(mark => console.timeStamp(mark), MARK);
  await follows?.();
  const trace = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: TraceEvent[] };
  const events = trace.traceEvents;
  const main = events.findLast(({ args }) => args.data?.message === MARK)!;
  const own = events
    .filter(({ pid, tid, dur }) => pid === main.pid && tid === main.tid && dur !== undefined)
    .sort((a, b) => a.ts - b.ts || b.dur! - a.dur!);
  const tasks = own.filter(({ name }) => name === 'RunTask');
  const work = outermost(own.filter(({ name }) => name !== 'RunTask'));
  const inside = ({ ts, dur }: TraceEvent): TraceEvent[] =>
    own.filter(event => event.ts > ts && event.ts < ts + dur!);
  const sum = (events: TraceEvent[]): number => events.reduce((all, { tdur = 0 }) => all + tdur / 1000, 0);
  const writing = own.filter(({ name, args }) => name === 'EventDispatch' && WRITING.has(args.data?.type));
  const forDriver = outermost(own.filter(({ name }) => name === 'V8.CollectSourcePositions'));
  const clearing = work.filter(({ args }) => args.type === 'finalize incremental marking via task');
  const between = (from: number, to: number, without: TraceEvent[] = []): number => {
    const within = ({ ts }: TraceEvent): boolean => ts >= from && ts < to;
    const inField = writing.filter(within);
    const answers = inField.flatMap(event => outermost(inside(event)));
    const all = sum(work.filter(event => within(event) && event.name !== 'Commit'));
    return all - sum([...forDriver, ...without].filter(within)) - sum(inField) + sum(answers);
  };
  // Each frame ends when its picture is handed over.
  const ends = own.filter(({ name, ts }) => name === 'Commit' && ts < main.ts);
  // A page that stood still has handed none over before the first tap.
  const spans = ends.map(({ ts }, index) => [ends[index - 1]?.ts ?? 0, ts] as const);
  /** The work of the frames in which such an event came. */
  const answering = (type: string): number[] => {
    const events = own.filter(({ name, args }) => name === 'EventDispatch' && args.data?.type === type);
    return spans
      .filter(([from, to]) => events.some(({ ts }) => ts >= from && ts < to))
      .map(([from, to]) => between(from, to));
  };
  return {
    frames: spans.map(([from, to]) => between(from, to)),
    typed: answering('input'),
    tapped: answering('click'),
    all: between(0, main.ts),
    longest: Math.max(0, ...tasks.map(({ ts, dur }) => between(ts, ts + dur!))),
    own: Math.max(0, ...tasks.map(({ ts, dur }) => between(ts, ts + dur!, clearing))),
    clearing: Math.max(0, ...clearing.map(event => sum([event]))),
  };
}

/** Without those that happen inside others. */
function outermost(events: TraceEvent[]): TraceEvent[] {
  let until = 0;
  return events.filter(({ ts, dur }) => {
    if (ts < until) return false;
    until = ts + dur!;
    return true;
  });
}

/** The value that so many of a hundred stay under. */
export function percentile(values: readonly number[], of100: number): number {
  const sorted = values.toSorted((a, b) => a - b);
  return sorted[Math.min(sorted.length - 1, Math.floor((sorted.length * of100) / 100))] ?? 0;
}
