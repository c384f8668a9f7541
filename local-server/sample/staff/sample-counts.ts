import { townDay } from '../../../src/shell/calendar/dates';
import { count } from '../../store/counts';
import type { Town } from '../../store/town';

/** What phones have counted in the last ninety days: so often on a usual day. */
const DAYS = 90;

const USUAL: [what: string, times: number][] = [
  ['event open', 46],
  ['event view_item', 61],
  ['event view_biz', 18],
  ['event search', 23],
  ['event map_card', 39],
  ['event reel', 17],
  ['event book_start', 9],
  ['event cart_add', 12],
  ['event contact', 7],
  ['event share', 4],
  ['event signin_done', 5],
  ['new person', 3],
];

/** What people wanted who let the app count it; every so many days once or twice. */
const WANTED: [what: string, every: number][] = [
  ['search0 kayak', 1],
  ['search0 vegan breakfast', 2],
  ['search0 baby cot', 3],
  ['search0 bicycle', 9],
  ['search sunset sail', 1],
  ['search swahili house', 2],
  ['search henna', 2],
  ['search airport boat', 1],
  ['interest food', 1],
  ['interest boats', 1],
  ['interest need:sail', 3],
  ['walk Zandrel Fort', 1],
  ['walk Main Jetty', 2],
  ['soldout Lantern dinner on deck', 2],
];

export function countDays(town: Town): void {
  for (let ago = DAYS; ago >= 0; ago--) {
    const day = townDay(-ago);
    // More come in the weeks before now, and some days are quiet.
    const busy = (1.3 - ago / DAYS / 2) * (0.8 + ((ago * 7) % 5) / 10);
    for (const [what, times] of USUAL) count(town, what, Math.round(times * busy), day);
    for (const [what, every] of WANTED)
      if (ago % every === 0) count(town, `wanted ${what}`, 1 + ((ago + what.length) % 3), day);
  }
}
