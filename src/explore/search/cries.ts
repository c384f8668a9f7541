import { overlayOpen } from '../../shell/back/overlays';
import { call } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import { xSearchRun } from './overlay';
import type { SearchScreen } from './results';
import { above, closing } from './rows';

/** Whoever cries for help finds it first. What such a cry is, the search knows from what Yavo is asked. */

let isCry: ((text: string) => boolean) | undefined;
let learning = false;

async function learn(): Promise<void> {
  const { readAhead, topicsOf } = await import('../yavo/topics');
  await readAhead();
  isCry = text => topicsOf(text)[0] === 'emergency';
  // What was typed meanwhile may have been one.
  if (overlayOpen('xsrch')) xSearchRun();
}

export function withHelp(screen: SearchScreen, text: string): SearchScreen | undefined {
  if (!learning) {
    learning = true;
    learn().catch(() => {
      learning = false;
    });
  }
  if (!text || !isCry?.(text)) return undefined;
  const row = xRow('⛑', 'Emergency', [closing, call('openSOS')], 'Police, fire, ambulance');
  return {
    ...screen,
    rows: screen.count ? above([row], screen.rows) : [row].values(),
    count: screen.count + 1,
  };
}
