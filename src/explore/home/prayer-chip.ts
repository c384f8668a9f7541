/*
 * Builds a button with the name and time of the coming prayer; a tap on it runs openPrayer.
 */
import './prayer-chip.css';
import { now } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { hhmm } from '../../shell/text';
import { prayerTimes } from '../../town/conditions/sun';

const DAY = 86_400_000;
const PRAYERS = (day: Date) => prayerTimes(day).filter(([name]) => name !== 'Sunrise');

/** The next prayer; after the last one of the day, tomorrow's first. */
export function xPrayerChip(): Html {
  const moment = new Date(now());
  // Hours as a decimal, to compare with the table: 17:45 becomes 17.75. A prayer at exactly 17.75
  // no longer counts as next, since the comparison is strict.
  const hour = moment.getHours() + moment.getMinutes() / 60;
  const next = PRAYERS(moment).find(([, at]) => at > hour) ?? PRAYERS(new Date(now() + DAY))[0];
  if (!next) return nothing;
  const [name, at] = next;
  return html`<button class="xs-pray" ${tap('openPrayer')}>${ki('minaret')}<span><b>${name} ${hhmm(at)}</b><small>Prayer times</small></span></button>`;
}
