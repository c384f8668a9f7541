import { phone, steady } from './clock';
import { storedJson } from './storage/stored';

/** Cheap phones have clocks that somebody set by hand. The town's server tells the time with each answer. */

const SECOND = 1000;
const MINUTE = 60 * SECOND;

/** It has been later than this for as long as the app is there. */
const FIRST_DAY = Date.parse('2026-01-01');

/** How far the phone was behind, ms, with what its clock and its zone were when that was last known. */
const kept = storedJson('qz-clock', { behind: 0, phone: 0, zone: 0 });

/** The same in this page, with what its steady clock showed then. */
const last = { behind: 0, phone: 0, steady: 0 };

/** What was drawn by another time is drawn anew: how often that was necessary, and who does it. */
export const timeSet = { times: 0, tell: (): void => {} };

const zoneAt = (moment: number): number => new Date(moment).getTimezoneOffset();

const isWrong = (behind: number): boolean => Math.abs(behind) > MINUTE;

function goOn(behind: number, knowsTime = true): void {
  const isNews = isWrong(behind - last.behind) || knowsTime !== phone.knowsTime;
  phone.knowsTime = knowsTime;
  Object.assign(last, { behind, phone: Date.now(), steady: steady() });
  if (!isNews) return;
  timeSet.times++;
  timeSet.tell();
}

/** Takes up what was known when the app was last open. */
export function startClock(): void {
  takeUp();
  // Nothing has been drawn yet.
  timeSet.times = 0;
}

function takeUp(): void {
  Object.assign(phone, { isHere: true, behind });
  const known = kept.get();
  const here = Date.now();
  const isSetAnew =
    here < known.phone - MINUTE || (isWrong(known.behind) && zoneAt(known.phone) !== known.zone);
  if (!isSetAnew && here + known.behind > FIRST_DAY) return goOn(known.behind);
  // What it shows now may be right, but it cannot be earlier than it was.
  goOn(Math.max(0, known.phone + known.behind - here, FIRST_DAY - here), false);
}

/** Whoever sets the phone while the page is open is noticed by the steady clock. */
function behind(): number {
  const leapt = Date.now() - last.phone - (steady() - last.steady);
  if (Math.abs(leapt) < 2 * SECOND) return last.behind;
  // A phone that has slept seems to leap ahead, too: it was set only when that leap has put it right.
  const isSet = leapt < 0 || (isWrong(last.behind) && !isWrong(last.behind - leapt));
  if (!phone.knowsTime) goOn(Math.max(0, last.behind - leapt), leapt > last.behind && isWrong(last.behind));
  else goOn(isSet ? last.behind - leapt : last.behind);
  return last.behind;
}

/** So often it is noted how the phone's clock runs. */
const NOTED = 10 * MINUTE;

/**
 * Begins with a question to the server, and hears the time in its answer: in ms, or as the header "Date" has it. It was that
 * time somewhere on the answer's way, so a clock that fits is left as it is.
 */
export function timeAsked(): (told: string | null) => void {
  const [asked, began] = [Date.now(), steady()];
  return told => {
    const at = Number(told) || Date.parse(told ?? '');
    const [here, way] = [Date.now(), steady() - began];
    // The phone has slept meanwhile, or was set.
    if (Number.isNaN(at) || Math.abs(here - asked - way) > SECOND) return;
    const fits = (by: number): boolean => here + by > at - SECOND && here + by < at + way + SECOND;
    const right = [phone.behind(), 0].find(fits) ?? Math.round(at + way / 2 - here);
    const known = kept.get();
    if (right !== known.behind || Math.abs(here - known.phone) > NOTED)
      kept.set({ behind: right, phone: here, zone: zoneAt(here) });
    goOn(right);
  };
}
