import { openOverlays } from '../back/overlays';
import { after, around, provider } from '../hooks';
import { xIsWide } from '../motion';
import { call, run } from '../operations-table';
import { anySheet } from '../sheets/sheets';
import { S, type TabId } from '../state';

/** On a phone the Quick screen is a sheet over the view from which it was opened. */

export const V33 = {
  /** The view that it covers. */
  prev: null as HTMLElement | null,
  prevTab: 'ramani' as TabId,
  /** Set while it slides out: it is as good as closed. */
  closing: undefined as ReturnType<typeof setTimeout> | undefined,
};

/** How much is new behind a tile of the screen, by its name. */
export const newBehind = provider((_tile: string): number => 0);

export const v33Sheet = (): boolean => !xIsWide();

const covers = (): boolean => S.tab === 'quick' && v33Sheet();
const shut = (): void => void V33.prev?.toggleAttribute('inert', covers());

/** The sheet has arrived, ms. Before that, shutting what it covers would style the whole map anew under the tap. */
const ARRIVED = 400;

/** The covered view shows behind it and takes neither taps nor the keyboard. */
export function coverView(): void {
  V33.prev?.classList.toggle('v33-under', covers());
  if (covers()) setTimeout(shut, ARRIVED);
  else shut();
}

const open = (): boolean => S.tab === 'quick' && !V33.closing;

export const quickDepth = (): number => Number(open());
export const tabUnderQuick = (): TabId => (S.tab === 'quick' ? V33.prevTab : S.tab);

export function installQuickSheet(): void {
  after('drawNav', 'quick sheet', coverView);
  around('qzBack', 'quick sheet', next => {
    if (!open() || anySheet() || openOverlays().length) return next();
    void run(call('v33QClose'));
    return 1;
  });
}
