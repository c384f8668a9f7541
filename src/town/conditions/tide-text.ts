import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { isLow } from './shore';
import { FUN, tideChange, tideM } from './tides';

/** Whether the tide is high or low, and when it turns; nothing without tide data. */
export function tideTurn(): { high: boolean; until?: string } | undefined {
  const height = tideM(now());
  if (height === null) return;
  const isHigh = (metres: number): boolean => !isLow(metres, FUN.tides);
  const turn = tideChange(now(), isHigh);
  return { high: isHigh(height), until: turn === null ? undefined : townClock(turn) };
}

/** The same in few words, for a place beside the sign of the tide. */
export function k30Tide(): Html | undefined {
  const tide = tideTurn();
  if (!tide) return;
  const { high, until } = tide;
  if (until) return high ? html`High till ${until}` : html`Low till ${until}`;
  return high ? html`High tide` : html`Low tide`;
}
