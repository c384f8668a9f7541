import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { kept } from '../../server/account/kept';
import { now, wait } from '../../shell/clock';
import { greeting } from '../../shell/first-use/greeting';
import { footHint, mayHint } from '../../shell/first-use/hints';
import { after } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { isOpen } from '../../shell/sheets/sheets';

/** The listing that was open when the app was left: the next start offers to go on from there. */

interface Left {
  id: string;
  /** Its server id: app ids may change. */
  sid?: number;
  t: number;
}

const left = kept<Left | null>('qz37-resume', null, (_, before) => before);

/** Longer ago than this it is forgotten, ms. */
const DAY = 86_400_000;
const AFTER = 5000;

export function startLeftOpen(): void {
  const last = left.get();
  if (last && now() - last.t < DAY && !location.search) void offer(last);
  after('openDetail', 'left open', (_, id) => {
    // Products have a page of their own.
    if (isOpen('sheet') && $('itemSheet')?.dataset.item === id)
      left.set({ id, sid: v30Item(id)?.srvId, t: now() });
  });
  // Who closes it is done with it; the phone may close the whole app.
  after('closeSheet', 'left open', (_, layer) => {
    if (layer !== 'sheet2' && !document.hidden) left.remove();
  });
}

async function offer({ id, sid }: Left): Promise<void> {
  await greeting.over;
  for (const _ of ['first', 'the catalogue may be late']) {
    await wait(AFTER);
    const item = v30Item(id) ?? (sid === undefined ? undefined : v30Item(sid));
    if (!item) continue;
    if (mayHint()) show(item);
    return;
  }
}

function show({ id, name }: CatalogueItem): void {
  // The invitation to install the app comes again.
  $('v34Get')?.remove();
  footHint(
    'k37left',
    'history',
    html`<div><small>Pick up where you left off</small><b>${name}</b></div><button class="btn gold" ${tap(
      call('leftClose'),
      call('openDetail', id),
    )}>Continue</button>`,
    tap('leftClose'),
  );
}

export function leftClose(): void {
  $('k37left')?.remove();
  left.remove();
}
