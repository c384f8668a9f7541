import { html } from '../shell/markup';
import { $, draw } from '../shell/page';
import { notices, noticesHTML } from '../town/conditions/notices';

/** Puts what is good to know about days into a box, once it is known. */
export async function v44Notes(dates: string[], box = 'k44nt'): Promise<void> {
  const asked = dates.join(' ');
  const place = $(box);
  if (!place) return;
  place.dataset.days = asked;
  const all = await notices(dates);
  if (place.dataset.days === asked) draw(place, html`${noticesHTML(all)}`);
}
