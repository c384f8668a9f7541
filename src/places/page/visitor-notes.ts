/*
 * Adds advice on dress and manners to the data of mosques and old sites, and for mosques a line
 * about prayer times. It hooks in after xPlaceData, so the notes come with the place's data and
 * the prayer line is worked out anew at each lookup. Nothing happens until startNotes has run.
 */
import { townHours } from '../../shell/calendar/dates';
import { after } from '../../shell/hooks';
import { dotted, type Html, html, label } from '../../shell/markup';
import { hhmm } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { prayersOn } from '../../town/conditions/sun';
import type { Word } from '../../words';
import type { PlaceData } from './place-data';

/** What visitors of a mosque or an old site should know. */

const MOSQUE = /mosque|msikiti/i;
const SIGHT = /church|ruins|fort|museum|tomb|historic/i;

/** How one goes into a mosque. */
const MOSQUE_MANNERS: Word =
  'Cover shoulders and knees; women bring a scarf. Shoes off at the door. Ask before taking photos of people praying.';

/** Hours from now to a time of the day, across midnight. */
const until = (hours: number, at: number): number => ((hours - at + 36) % 24) - 12;

/**
 * A prayer stays the current one for a quarter of an hour after its start; once the day's last has
 * passed, the first in the list follows. For a prayer at 12.5, the warning shows at 12.2 (0.3
 * ahead) and at 12.7 (0.2 past), but at 12.8 the next prayer is named.
 */
function prayerLine(): Html {
  const at = townHours();
  const times = prayersOn();
  const [name, hours] = times.find(([, time]) => time > at - 0.25) ?? times[0]!;
  return Math.abs(until(hours, at)) <= 0.4
    ? html`<b class="bad">Prayer time now — visitors wait outside</b>`
    : dotted(html`Closed to visitors during prayer`, html`next ${label(name)} at ${hhmm(hours)}`);
}

function withNotes(data: PlaceData | null): PlaceData | undefined {
  const place = data?._pl;
  if (!place || place.visit) return undefined;
  // The name is tested just when kind is empty: a "Guest house" called "Mosque View" is no mosque.
  const mosque = place.cat === 'mosque' || MOSQUE.test(place.kind || place.name);
  if (!mosque && place.cat !== 'sight' && !SIGHT.test(place.kind ?? '')) return undefined;
  const dress: Word = mosque
    ? MOSQUE_MANNERS
    : 'Dress modestly (shoulders and knees covered) and ask before photographing people.';
  const notes = `${k29T(dress)} ${k29T('See "Visiting Zandrel respectfully" in Me → Zandrel with care.')}`;
  // Builds a new object and leaves the given data unchanged; filter keeps an empty description
  // from putting blank lines before the notes.
  return {
    ...data!,
    line: mosque ? dotted(prayerLine(), data!.line) : data!.line,
    desc: [data!.desc, notes].filter(Boolean).join('\n\n'),
  };
}

export function startNotes(): void {
  after('xPlaceData', 'visitor notes', withNotes);
}
