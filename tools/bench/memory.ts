/*
 * Pans the map back and forth and reads the page's memory twice, on one clock that starts before
 * the first drag. Each reading joins the script heap and the node count from the debugging
 * protocol with the anonymous memory of the largest renderer process, where that can be read.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright';
import type { Measure } from './bench';
import { amongPeople } from './living';
import { drag, pause } from './map';

const megabytes = (bytes: number): string => `${(bytes / 1_048_576).toFixed(1)} MB`;

/** What the page's process holds in all, where the system tells it (Linux). */
async function ofProcess(page: Page): Promise<string> {
  const browser = await page.context().browser()!.newBrowserCDPSession();
  const { processInfo } = await browser.send('SystemInfo.getProcessInfo');
  const sizes = await Promise.all(
    processInfo
      .filter(({ type }) => type === 'renderer')
      .map(async ({ id }) => {
        // Where the file cannot be read, as on another system or after the process has ended, the
        // text is empty and counts as 0. If all are 0, the figure is left out.
        const status = await readFile(`/proc/${id}/status`, 'utf8').catch(() => '');
        return Number(/RssAnon:\s*(\d+)/.exec(status)?.[1] ?? 0) * 1024;
      }),
  );
  const most = Math.max(0, ...sizes);
  return most ? `, ${megabytes(most)} in all` : '';
}

/** Memory of the page after one and after ten minutes of panning back and forth among the people of the village. */
export const memory: Measure = async ({ page, cdp, open }) => {
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await amongPeople({ page, cdp, open });
  const used = async (): Promise<string> => {
    // Otherwise garbage that still waits for collection would count as held.
    await cdp.send('HeapProfiler.collectGarbage');
    const { metrics } = await cdp.send('Performance.getMetrics');
    const metric = (name: string): number => metrics.find(one => one.name === name)?.value ?? 0;
    return `${megabytes(metric('JSHeapUsedSize'))} script, ${metric('Nodes')} nodes${await ofProcess(page)}`;
  };
  await cdp.send('Performance.enable');
  const figures: [string, string][] = [];
  const began = Date.now();
  for (const minutes of [1, 10]) {
    // The clock is not reset, so the second reading comes ten minutes after the start, not eleven.
    // It is checked after every six drags, and then the direction turns: first from y = 330 to
    // 170, next from 170 to 330.
    for (let way = 1; Date.now() - began < minutes * 60_000; way = -way) {
      for (let i = 0; i < 6; i++) {
        await drag(cdp, [[195, 250 + 80 * way]], [[195 - 60 * way, 250 - 80 * way]], 6);
        await pause(350);
      }
    }
    figures.push([`after ${minutes} min of panning`, await used()]);
  }
  await page.close();
  return figures;
};
