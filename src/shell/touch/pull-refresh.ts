import { ki } from '../icons/icons';
import { html } from '../markup';
import { $, insert } from '../page';
import type { TabId } from '../state';
import { toast } from '../toast';
import type { Pull } from './pull';
import { refreshes } from './refreshes';

/** Discover, the plan, Me and the open explore sheet are read anew when they are pulled down. */

const MOST = 70;
/** It stays for a moment after the answer, so that a quick one is seen too, ms. */
const STAYS = 250;

/** Reads a screen anew and says how that went. */
async function v38Refresh(view: TabId): Promise<void> {
  const read = await refreshes.get(view)!().then(
    () => navigator.onLine,
    () => false,
  );
  toast(read ? html`Up to date` : html`Offline — showing what you saw last`);
}

const sign = (screen: HTMLElement): HTMLElement =>
  $('v38Pull') ??
  insert(
    screen.querySelector('#xsBody') ?? screen,
    'prepend',
    html`<div id="v38Pull" aria-hidden="true">${ki('refresh')}</div>`,
  );

const refreshing = (screens: Pull['screens'], far: number): Pull => ({
  screens,
  far,
  follow(screen, down) {
    const pulled = sign(screen);
    pulled.classList.toggle('ready', down > far);
    pulled.style.height = `${Math.min(MOST, 0.6 * down)}px`;
    pulled.style.opacity = String(Math.min(1, down / far));
    pulled.style.setProperty('--turn', `${3 * down}deg`);
  },
  end(screen, works) {
    const pulled = sign(screen);
    pulled.removeAttribute('style');
    if (!works) return pulled.remove();
    pulled.classList.add('spin');
    const view = screen.id === 'xs' ? 'ramani' : screen.id.slice(2);
    void v38Refresh(view).then(() => setTimeout(() => pulled.remove(), STAYS));
  },
});

export const pullRefresh = refreshing({ 'v-discover': '.view', 'v-plan': '.view', 'v-mimi': '.view' }, 90);
/** Further, for a shorter one may be meant to bring the sheet down. */
export const pullExplore = refreshing({ xs: '#xsBody' }, 120);
