// TEMPORARY, by the lead, so that the frame can be tried: the icon helper replaces this file whole.
import { type Html, html } from './markup';
export const KI: Record<string, string> = {};
export const ki = (_name: string, _more = ''): Html =>
  html`<svg class="ki" viewBox="0 0 24 24" aria-hidden="true" width="24" height="24"><circle cx="12" cy="12" r="8" fill="none" stroke="currentColor"/></svg>`;
export const kq = (_name: string, fallback: string): Html => html`${fallback}`;
export const KI_CHIP: Record<string, string> = {
  boat: 'boat',
  stay: 'house',
  food: 'dele',
  experience: 'rosette',
  hire: 'kofia',
};
export const KI_ROW: Record<string, string> = {};
