/*
 * Draws a day as a dial in SVG, with midnight on top and the hours running clockwise. at turns an
 * hour and a radius into a point, and the arcs, the ring of the tide, the ticks, the names and the
 * hand are built on it, so a change there moves them together. Day and hour come from the moment
 * that is passed in, not from the clock.
 */
import { townDay, townHours, townMoment } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { hhmm } from '../../shell/text/text';
import { prayersOn, prayerTimes } from '../../town/conditions/sun';
import { tideM } from '../../town/conditions/tides';

/** The day as a clock of 24 hours, midnight on top: the sun outside, the tide inside it, the prayers around. */

const MIDDLE = 130;
/**
 * The radius of the arcs for day and night; the tide stays within it, at 88 at most.
 */
const SUN = 104;
/**
 * Four for each of 24 hours and one more, so that both midnights are in.
 */
const QUARTERS = 97;

function at(hour: number, radius: number): [x: string, y: string] {
  // Sine goes with x and minus cosine with y, which puts hour 0 on top: hour 6 at radius 104 is
  // the point 234.0, 130.0 on the right.
  const angle = (hour / 24) * 2 * Math.PI;
  return [(MIDDLE + radius * Math.sin(angle)).toFixed(1), (MIDDLE - radius * Math.cos(angle)).toFixed(1)];
}

function arc(from: number, to: number, look: string): Html {
  // SVG has to be told when an arc is more than half the circle. Day from 6 to 18.25 is 12.25
  // hours and gives 1; night from 18.25 to 6 becomes 11.75 through "+ 24" and "% 24" and gives 0.
  const long = Number((to - from + 24) % 24 > 12);
  return html`<path class="${look}" d="M${at(from, SUN).join(' ')}A${SUN} ${SUN} 0 ${long} 1 ${at(to, SUN).join(' ')}"/>`;
}

/** The heights of the sea as a ring; none when the tide table does not know the whole day. */
function tideRing(day: string): Html | undefined {
  // A height for each quarter of an hour, which is 900,000 ms.
  const heights = Array.from({ length: QUARTERS }, (_, quarter) =>
    tideM(townMoment(day) + quarter * 900_000),
  );
  // One gap is enough to leave the ring out, since a line across it would show a tide that nobody
  // knows.
  if (heights.includes(null)) return;
  const known = heights as number[];
  const low = Math.min(...known);
  // A sea that is level all day would give 0 and a division by it; 1 puts the whole ring at radius
  // 66 instead.
  const range = Math.max(...known) - low || 1;
  // The lowest water of this day lies at 66 and the highest at 88, so the ring shows the shape of
  // the tide and not its metres.
  const points = known.map((height, quarter) =>
    at(quarter / 4, 66 + (22 * (height - low)) / range).join(' '),
  );
  return html`<path class="dl-tide" d="M${points.join('L')}Z"/>`;
}

/**
 * A stroke along the radius at one hour, used for the ticks and for the hand.
 */
const line = (look: string, hour: number, from: number, to: number): Html =>
  html`<path class="${look}" d="M${at(hour, from).join(' ')}L${at(hour, to).join(' ')}"/>`;

function prayer(name: Html, hour: number): Html {
  const [x, y] = at(hour, 118);
  // Names near the top or bottom keep the plain look; those 30 or more to a side get the class of
  // that side. At 12.25 the name is only about 8 to the left and stays plain.
  const beside = Number(x) - MIDDLE;
  const side = Math.abs(beside) < 30 ? '' : beside > 0 ? 'dl-right' : 'dl-left';
  return html`${line('dl-tick', hour, 97, 111)}<text class="${side}" x="${x}" y="${y}" dy="4">${name}</text>`;
}

/** The dial for a moment. */
export function v349Dial(moment: number): Html {
  const day = townDay(0, moment);
  const now = townHours(moment);
  const times = Object.fromEntries(prayerTimes(day));
  // The hours after "=" step in only when a name is not among the times.
  const { Sunrise: rise = 6, Maghrib: set = 18.25 } = times;
  // Also decides the caption in the middle, which names the tide only when its ring is there.
  const ring = tideRing(day);
  return html`<svg class="dial" viewBox="-46 0 352 266" role="img" aria-label="Tide, sun and prayer dial">${arc(
    set,
    rise,
    'dl-night',
  )}${arc(rise, set, 'dl-day')}${ring}${prayersOn(day).map(([name, hour]) => prayer(label(name), hour))}${line(
    'dl-now',
    now,
    38,
    110,
  )}<text class="dl-clock" x="130" y="134">${hhmm(now)}</text><text x="130" y="151">${
    ring ? html`tide · sun · prayer` : html`sun · prayer`
  }</text></svg>`;
}
