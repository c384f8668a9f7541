import { leaveScreens } from '../back/overlays';
import { hookPoint } from '../hooks';
import { $ } from '../page';
import { S, type TabId } from '../state';
import { drawNav } from './nav';

/** Main screens that draw themselves when they are switched to. */
const screens = new Map<TabId, () => void>();

/** Says how a main screen is drawn each time it is shown. */
export const screen = (tab: TabId, render: () => void): void => void screens.set(tab, render);

export const viewOf = (tab: TabId): HTMLElement => ($(`v-${tab}`) ?? $('v-ramani'))!;

/** The view that is shown. */
export const shownView = (): HTMLElement | null => document.querySelector('#views > .view.on');

export function showView(view: HTMLElement): void {
  for (const other of document.querySelectorAll('#views > .view'))
    other.classList.toggle('on', other === view);
  $('views')?.toggleAttribute('data-aside', view.id !== 'v-ramani');
}

/** Switches to a main screen; a name without a view shows the map. */
export const go = hookPoint(
  'go',
  (tab: TabId): void => {
    const again = tab === 'ramani' && S.tab === 'ramani' && shownView()?.id === 'v-ramani';
    if (!again) {
      S.tab = tab;
      if (shownView() !== viewOf(tab)) leaveScreens();
      showView(viewOf(tab));
      drawNav();
    }
    viewOf(tab)?.setAttribute('lang', S.lang);
    screens.get(tab)?.();
  },
  ['view back stack', 'seen marks', 'community'],
);

/** Draws the current screen again. */
export const rerender = (): void => go(S.tab);
