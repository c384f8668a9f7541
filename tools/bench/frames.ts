import type { Page } from 'playwright';

interface TraceEvent {
  name: string;
  ph: string;
  ts: number;
  dur?: number;
  tid: number;
  pid: number;
  args: { name?: string };
}

const MS = 1000;

/** What the page itself does in each frame while something runs, in ms, and its longest task. */
export async function workPerFrame(
  page: Page,
  action: () => Promise<unknown>,
): Promise<{ frames: number[]; longest: number }> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, {
    categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline'],
  });
  await action();
  const trace = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: TraceEvent[] };
  const events = trace.traceEvents;
  const main = events.findLast(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain')!;
  const own = events.filter(({ pid, tid }) => pid === main.pid && tid === main.tid);
  const tasks = own.filter(({ name, dur }) => name === 'RunTask' && dur);
  if (process.env.DBG) { const c: any = {}; for (const e of own) if (e.dur) { const k = e.name + (e.name === 'FunctionCall' ? ':' + (e.args as any).data?.functionName : '') + (e.name === 'EventDispatch' ? ':' + (e.args as any).data?.type : ''); c[k] ??= [0, 0]; c[k][0] += e.dur / 1000; c[k][1]++; } console.log(Object.entries(c).sort((a: any, b: any) => b[1][0] - a[1][0]).slice(0, 22).map(([k, v]: any) => `${k} ${v[0].toFixed(0)}/${v[1]}`).join('\n')); }
  // Each frame ends when its picture is handed over; how long the taker lets it wait is not the page's own work.
  const handed = own.filter(({ name }) => name === 'Commit');
  const frames = handed.slice(1).map(({ ts: end, dur: waited = 0 }, index) => {
    const inside = tasks.filter(({ ts }) => ts >= handed[index]!.ts && ts < end);
    return inside.reduce((sum, { dur }) => sum + dur! / MS, 0) - waited / MS;
  });
  if (process.env.DBG2) frames.forEach((f, i) => { if (f > 9) { const [a, b] = [handed[i]!.ts, handed[i + 1]!.ts]; const c: any = {}; for (const e of own) if (e.dur && e.ts >= a && e.ts < b && e.dur > 400 && !/RunTask|Commit/.test(e.name)) { const k = e.name + ((e.args as any).data?.functionName ?? '') + ((e.args as any).data?.type ?? ''); c[k] = (c[k] || 0) + e.dur / 1000; } console.log(f.toFixed(1), Object.entries(c).sort((x: any, y: any) => y[1] - x[1]).slice(0, 9).map(([k, v]: any) => k + ' ' + v.toFixed(1)).join(', ')); } });
  return { frames, longest: Math.max(0, ...tasks.map(({ dur }) => dur! / MS)) };
}

/** The value that so many of a hundred stay under. */
export function percentile(values: readonly number[], of100: number): number {
  const sorted = values.toSorted((a, b) => a - b);
  return sorted[Math.min(sorted.length - 1, Math.floor((sorted.length * of100) / 100))] ?? 0;
}
