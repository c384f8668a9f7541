import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { tideM } from './tides';

const MINUTE = 60_000;
/** So far ahead, and in such steps, it is looked when the tide turns, minutes. */
const AHEAD = 840;
const STEP = 5;

/** Whether the tide is high or low, and when it turns; nothing without tide data. */
export function tideTurn(): { high: boolean; until?: string } | undefined {
  const at = Math.floor(now() / MINUTE) * MINUTE;
  const height = tideM(at);
  if (height === null) return;
  const high = height >= 0;
  for (let minutes = 10; minutes <= AHEAD; minutes += STEP) {
    const later = tideM(at + minutes * MINUTE);
    if (later === null) break;
    if (later >= 0 === high) continue;
    // To the minute: the same turn is told at whatever time somebody looks.
    let turn = minutes;
    while (tideM(at + (turn - 1) * MINUTE)! >= 0 !== high) turn--;
    return { high, until: townClock(at + turn * MINUTE) };
  }
  return { high };
}

/** The same in words. */
export function k30Tide(): Html | undefined {
  const tide = tideTurn();
  if (!tide) return;
  const { high, until } = tide;
  if (until) return high ? html`High tide till ${until}` : html`Low tide till ${until}`;
  return high ? html`High tide` : html`Low tide`;
}
