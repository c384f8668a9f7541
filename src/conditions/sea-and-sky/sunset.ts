/*
 * Shows today's sunset with the three nearest photo spots, and keeps a daily reminder half an hour
 * before it. The switch calls funSunsetSet, which stores the choice, sets the alarm and draws the
 * sheet again. funSunsetArm reads the stored choice and keeps a single timer that sets itself for
 * the next day after it fires. The timer lives only as long as the page, so a stored choice takes
 * effect after a start once funSunsetArm is called.
 */
import './sea.css';
import { add, townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { tap, tellsDay } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { sheetAgain } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { storedText } from '../../shell/storage/stored';
import { askForNotes, systemNote } from '../../shell/system-notes';
import { hhmm } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { funSunTimes } from '../../town/conditions/sun';
import { funSpotsHTML } from './spots';

/** When the sun sets, and a reminder half an hour before. */

/** "1" when somebody wants to be reminded. */
const wanted = storedText('qz-sunset');

const HOUR = 3_600_000;
/**
 * In hours. The texts say "30 minutes" in words, so they have to change along with it. A sunset at
 * 18.25 gives an alarm at 17.75, which is 17:45.
 */
const BEFORE = 0.5;

/** The moment of an hour of the town's day. */
const momentOf = (day: string, hour: number): number => townMoment(day) + hour * HOUR;

/**
 * The one alarm that may be waiting; without its handle a second call would leave two running.
 */
let FUN_SUNT: ReturnType<typeof setTimeout> | undefined;

/** Sets the alarm of a day, or of the next one when its moment has passed. */
export function funSunsetArm(day = townDay()): void {
  // Comes before the look at the choice, because this is what stops a waiting alarm when the
  // reminder is switched off.
  clearTimeout(FUN_SUNT);
  if (wanted.get() !== '1') return;
  const { sunset } = funSunTimes(day);
  const at = momentOf(day, sunset - BEFORE);
  // Goes on a day at a time until the moment lies ahead, so a phone that slept for several days
  // catches up too.
  if (at < now()) return funSunsetArm(add(day, 1));
  FUN_SUNT = setTimeout(() => {
    // A phone that slept wakes up late.
    if (now() < momentOf(day, sunset)) ring(hhmm(sunset));
    // Counts on from the day of this alarm, whether or not it rang.
    funSunsetArm(add(day, 1));
  }, at - now());
}

/**
 * Tells it twice: in the page for eight seconds, and as a note of the system that leads back with
 * "?go=sunset".
 */
function ring(sunset: string): void {
  toast(html`🌅 Sunset in 30 minutes — ${sunset} · tap ✨ for the best spots`, 8000);
  void systemNote(`🌅 ${k29T('Sunset in 30 minutes — {1}', sunset)}`, '?go=sunset');
}

export function funSunset(): void {
  const today = funSunTimes();
  const on = wanted.get() === '1';
  // When this very sheet is already open it is drawn again through sheetAgain instead of being
  // opened anew, as happens after the switch is tapped.
  const again = isOpen('sheet') && document.getElementById('funSun') !== null;
  (again ? sheetAgain : openSheet)(
    html`<div id="funSun" ${tellsDay('funSunset')}>${sheetHead(html`🌅 Sunset today ${hhmm(today.sunset)}`, {
      sub: html`Golden hour from about ${hhmm(today.golden)}. Sunrise tomorrow ${hhmm(funSunTimes(townDay(1)).sunrise)}.`,
    })}<button class="cu-switch" role="switch" aria-checked="${String(on)}" ${tap('funSunsetSet', on ? 0 : 1)}><span>Remind me 30 minutes before sunset</span><i aria-hidden="true"></i></button><h3>Best spots near you</h3>${funSpotsHTML(
      3,
    )}<div class="x-stack"><button class="btn" ${tap('funSpots')}>All photo spots</button></div></div>`,
  );
}

/**
 * The switch hands over the opposite of what it shows, as 0 or 1, and it is stored as the text "0"
 * or "1".
 */
export function funSunsetSet(on: 0 | 1): void {
  // Must come before funSunsetArm, which reads the stored value and not the argument.
  wanted.set(String(on));
  if (on) askForNotes();
  funSunsetArm();
  toast(
    on
      ? html`🔔 We will remind you 30 minutes before sunset (while the app is open)`
      : html`Sunset reminder off`,
    on ? 4000 : undefined,
  );
  // Draws the switch in its new position.
  funSunset();
}
