import { ki } from '../icons/icons';
import { html } from '../markup';
import { $, insert } from '../page';
import type { TabId } from '../state';
import { toast } from '../toast';
import type { Pull } from './pull';
import { refreshes } from './refreshes';

/** Discover and Me are read anew when they are pulled down. */

const FAR = 90;
const MOST = 70;
/** It stays for a moment after the answer, so that a quick one is seen too, ms. */
const STAYS = 250;

/** Reads a screen anew and says how that went. */
export async function v38Refresh(view: TabId): Promise<void> {
  const read = await refreshes.get(view)!().then(
    () => navigator.onLine,
    () => false,
  );
  toast(read ? html`Up to date` : html`Offline — showing what you saw last`);
}

const sign = (screen: HTMLElement): HTMLElement =>
  $('v38Pull') ??
  insert(screen, 'prepend', html`<div id="v38Pull" aria-hidden="true">${ki('refresh')}</div>`);

export const pullRefresh: Pull = {
  screens: { 'v-discover': '.view', 'v-mimi': '.view' },
  far: FAR,
  follow(screen, down) {
    const pulled = sign(screen);
    pulled.classList.toggle('ready', down > FAR);
    pulled.style.height = `${Math.min(MOST, 0.6 * down)}px`;
    pulled.style.opacity = String(Math.min(1, down / FAR));
    pulled.style.setProperty('--turn', `${3 * down}deg`);
  },
  end(screen, works) {
    const pulled = sign(screen);
    pulled.removeAttribute('style');
    if (!works) return pulled.remove();
    pulled.classList.add('spin');
    void v38Refresh(screen.id.slice(2)).then(() => setTimeout(() => pulled.remove(), STAYS));
  },
};
