import { MOST_TIMES } from '../../src/places/limits';
import { refuse } from '../asking/ask';

/** "9:00", "16h30", "4:30 pm", "5pm". */
const CLOCK = /(?<!\d)(\d{1,2})(?:[:.h]([0-5]\d))?(?:\s*([ap])\.?m\.?|h)?(?![\da-z])/gi;

/** A bare number says nothing of morning or evening, and is no time. */
function clock([all, typed, minutes = '00', half = '']: RegExpExecArray): string | undefined {
  const hour = Number(typed);
  if (all === typed || (half ? hour < 1 || hour > 12 : hour > 23)) return undefined;
  const ofDay = half ? (hour % 12) + (half.toLowerCase() === 'p' ? 12 : 0) : hour;
  return `${String(ofDay).padStart(2, '0')}:${minutes}`;
}

/** The start times among which guests choose, as their owner typed them. */
export function startTimes(typed: string): string[] {
  const times = timesIn(typed) ?? refuse(400, 'Write times like 09:00 or 4:30 pm');
  return times.length <= MOST_TIMES ? times : refuse(400, `Up to ${MOST_TIMES} times please`);
}

/** The times of day in a text, as they are typed on any phone; none when a part of it is not understood. */
export function timesIn(typed: string): string[] | undefined {
  const times = [...typed.matchAll(CLOCK)].map(clock);
  const known = times.filter(time => time !== undefined);
  const more = typed.replace(CLOCK, '');
  if (known.length < times.length || /\d/.test(more) || (!known.length && more.trim())) return undefined;
  return [...new Set(known)].sort();
}
