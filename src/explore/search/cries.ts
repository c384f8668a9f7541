import { overlayOpen } from '../../shell/back/overlays';
import type { Html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';
import { xSearchRun } from './overlay';
import type { SearchScreen } from './results';
import { above, closing } from './rows';

/** Whoever cries for help finds it first. What such a cry is, the search knows from what Yavo is asked. */

let topicOf: ((text: string) => string | undefined) | undefined;
let learning = false;

async function learn(): Promise<void> {
  const { readAhead, topicsOf } = await import('../yavo/topics');
  await readAhead();
  topicOf = text => topicsOf(text)[0];
  // What was typed meanwhile may have been one.
  if (overlayOpen('xsrch')) xSearchRun();
}

function helpFor(text: string): Html | undefined {
  switch (text && topicOf?.(text)) {
    case 'emergency':
      return xRow('⛑', 'Emergency', [closing, call('openSOS')], 'Police, fire, ambulance');
    case 'lostMyself':
      return xRow('🧭', 'Lost in the lanes?', call('imLost'));
  }
}

export function withHelp(screen: SearchScreen, text: string): SearchScreen | undefined {
  if (!learning) {
    learning = true;
    learn().catch(() => {
      learning = false;
    });
  }
  const row = helpFor(text);
  return (
    row && {
      ...screen,
      rows: screen.count ? above([row], screen.rows) : [row].values(),
      count: screen.count + 1,
    }
  );
}
