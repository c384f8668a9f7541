import { type Html, html } from '../markup';
import { k29T } from '../text/words';
import { niceThen, townDay } from './dates';

/** A day of the town as people say it. */
export function dayText(day: string): string {
  if (day === townDay()) return k29T('Today');
  return day === townDay(1) ? k29T('Tomorrow') : niceThen(day);
}

/** The same on a screen, where "tomorrow" may still stand when that day has come. */
export const dayWord = (day: string): Html => html`<span data-says-day="${day}">${dayText(day)}</span>`;

/** Another day has begun: each of them is said anew, also where somebody types and nothing else may move. */
export function sayDaysAnew(): void {
  for (const word of document.querySelectorAll<HTMLElement>('[data-says-day]')) {
    const text = dayText(word.dataset.saysDay!);
    if (word.textContent !== text) word.textContent = text;
  }
}
