import { moment } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import type { Word } from '../../words';
import { firstTime, itsRound, timesToSettle } from './delivery';

/** What is missing while things are wanted at different times. */
export const SAY_WHEN: Word = 'Choose when your shopping is to come';

function timeText(when: string): Html {
  if (when === 'soon') return html`As soon as it is ready (about an hour)`;
  return html`${when ? moment(when) : itsRound() || moment(firstTime())}`;
}

/** Things that were asked for different times come in one go: the person says at which. */
export function oneTime(): Html | false {
  const times = timesToSettle();
  return (
    times.length > 0 &&
    html`<fieldset class="chooser"><legend>${label(SAY_WHEN)}</legend><p class="mut">You asked for these things at different times, and they come together. Choose one time for all, or untick what is to come another day and order it afterwards.</p>${times.map(
      when => html`<button type="button" ${tap('bringAllAt', when)}>${timeText(when)}</button>`,
    )}</fieldset>`
  );
}
