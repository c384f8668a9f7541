import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html, nothing } from '../../shell/markup';
import { draw } from '../../shell/page';
import { storedJson } from '../../shell/storage/stored';
import type { TourismLicence } from './types';

/** The tourism licence that a business shows on its listings. */

const kept = storedJson<Record<string, TourismLicence>>('qz26-tra', {});
let bySlug = kept.get();

/** Reads all numbers; what lies open shows its own as soon as it is known. */
export async function k26TraLoad(): Promise<void> {
  if (!SV.on) return;
  const answer = await api<{ by_slug?: typeof bySlug }>('GET', 'tra/numbers').catch(() => undefined);
  if (!answer) return;
  bySlug = answer.by_slug ?? {};
  kept.set(bySlug);
  for (const place of document.querySelectorAll<HTMLElement>('[data-licence]'))
    draw(place, k26TraLine(place.dataset.licence));
}

/** The line itself; nothing for a business without a number. */
function k26TraLine(slug = ''): Html {
  const { no, until, lapsed } = bySlug[slug] ?? {};
  if (!no) return nothing;
  return html`<p class="x-text ${lapsed ? 'bad' : 'good'}">${
    lapsed && until
      ? html`Tourism licence ${no} · ended ${dayIn(until, 'dated')}`
      : html`Tourism licence ${no}`
  }</p>`;
}

/** Its place on the page of a listing. */
export const licencePlace = (slug = ''): Html => html`<div data-licence="${slug}">${k26TraLine(slug)}</div>`;
