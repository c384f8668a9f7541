/*
 * Puts the outcome of the route search into sentences: a detour around the closed shore path, a
 * closed path with no other way, or a dry one with its time limit. A warning about darkness on
 * arrival may follow, and the note for the page wraps both.
 */
import { hourOf, townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { isDark, nextShoreTime, type ShoreClosed } from '../conditions/shore-walk';
import type { FootWay } from './route';

/** What somebody has to know about a way because of sea and darkness, told from that way. */

const MINUTE = 60_000;

/** A longer walk leaves the lanes where people are, minutes. */
const LONG = 15;

const OFF: Record<ShoreClosed, Word> = {
  sea: 'The sea covers the shore path: this way goes inland and takes {1} min longer.',
  dark: 'It is dark on the shore path: this way goes inland and takes {1} min longer.',
  unknown: 'The tide is not known: this way keeps off the shore path and takes {1} min longer.',
};

const ONLY: Record<ShoreClosed, Word> = {
  sea: 'Only the shore path leads there, and the sea covers it. Take a boat.',
  dark: 'Only the shore path leads there, and it is dark. Take a boat.',
  unknown: 'Only the shore path leads there, and the tide is not known: ask at the jetty.',
};

function aboutShore({ off, wet, shore }: FootWay, at: number): string {
  if (off) return k29T(OFF[off.why], off.longer);
  if (!wet) return shore ? k29T('This way goes along the shore: dry until {1}.', dryUntil(at)) : '';
  const next = nextShoreTime(at);
  return `${k29T(ONLY[wet])} ${next ? k29T('You can walk from {1}.', hourOf(next.from)) : ''}`;
}

/**
 * Asked only for a way that uses the open shore path, hence the sure result. The moment has to be
 * the one for which the way was found.
 */
const dryUntil = (at: number): string => townClock(nextShoreTime(at, 0)!.until);

export function shoreWords(way: FootWay, at = now()): string {
  // What counts is the light on arrival: a walk of 20 minutes begun at 18:10 is judged at 18:30,
  // and one of 15 minutes gets no warning.
  const dark = way.min > LONG && isDark(at + way.min * MINUTE);
  return `${aboutShore(way, at)} ${dark ? k29T('It is dark on the way: take a light, or a boat.') : ''}`.trim();
}

/** The same under a way that can be chosen. */
export function wayNote(way: FootWay): Html | false {
  const words = shoreWords(way);
  return words !== '' && html`<p class="${(way.off || way.wet) && 'bad'}">${words}</p>`;
}
