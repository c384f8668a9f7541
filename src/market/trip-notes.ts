import { stayOn, theStay } from '../places/the-stay';
import { nice } from '../shell/calendar/dates';
import { type Html, html } from '../shell/markup';
import { $, draw } from '../shell/page';

/** Puts what is good to know about days into a box, once it is known. */
export async function v44Notes(dates: string[], box = 'k44nt', goesOut = false): Promise<void> {
  const asked = dates.join(' ');
  const place = $(box);
  if (!place) return;
  place.dataset.days = asked;
  const { notices, noticesHTML } = await import('../town/conditions/notices');
  const all = await notices(dates);
  if (place.dataset.days === asked) draw(place, html`${goesOut && besideStay(dates)}${noticesHTML(all)}`);
}

/** Somebody goes out on a day on which they have no house here: the month may be the wrong one. */
function besideStay([day]: string[]): Html | false {
  const { from, to } = theStay() ?? {};
  return (
    Boolean(day && from && to && !stayOn(day)?.from) &&
    html`<p class="bad">${html`Your house is booked from ${nice(from!)} to ${nice(to!)}, and this is on ${nice(day!)}.`}</p>`
  );
}
