import type { Page } from 'playwright';

interface TraceEvent {
  name: string;
  ts: number;
  /** Processor time of the thread, whatever else the machine does. */
  tdur?: number;
  tid: number;
  pid: number;
  args: { data?: { message?: string } };
}

/** Tells the page's own thread from those of the browser's other pages. */
const MARK = 'this page';

/**
 * What the page does in each frame while something runs (script, style, layout, paint), and its longest task, in ms of
 * the processor. Handing a frame over is not the page's work: without a graphics card that copies whole pictures.
 */
export async function workPerFrame(
  page: Page,
  action: () => Promise<unknown>,
): Promise<{ frames: number[]; longest: number }> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, {
    categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline'],
  });
  await action();
  await page.evaluate(mark => console.timeStamp(mark), MARK);
  const trace = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: TraceEvent[] };
  const events = trace.traceEvents;
  const main = events.findLast(({ args }) => args.data?.message === MARK)!;
  const own = events.filter(({ pid, tid }) => pid === main.pid && tid === main.tid);
  const tasks = own
    .filter(({ name }) => name === 'RunTask')
    .map(({ ts, tdur = 0 }) => ({ ts, ms: tdur / 1000 }));
  // Each frame ends when its picture is handed over.
  const ends = own.filter(({ name }) => name === 'Commit');
  const frames = ends.slice(1).map((end, index) => {
    const inside = tasks.filter(({ ts }) => ts >= ends[index]!.ts && ts < end.ts);
    return inside.reduce((sum, { ms }) => sum + ms, 0) - (end.tdur ?? 0) / 1000;
  });
  return { frames, longest: Math.max(0, ...tasks.map(({ ms }) => ms)) };
}

/** The value that so many of a hundred stay under. */
export function percentile(values: readonly number[], of100: number): number {
  const sorted = values.toSorted((a, b) => a - b);
  return sorted[Math.min(sorted.length - 1, Math.floor((sorted.length * of100) / 100))] ?? 0;
}
