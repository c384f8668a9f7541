/*
 * Puts what the trip offers on its days: events of the town, a sunset sail, the floating bar. An
 * item that needs a boat, a guide or the like goes to `k32Put` together with rows for these, which
 * point back to it through `for`. Each exported function draws the trip again at its end, whether
 * or not something was added.
 */
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { bedOn } from '../way-home';
import { AT_SUNSET, areaOf, k32Put, planned, takeOff } from './trip';
import { drawTrip } from './trip-view';
import type { GuestTrip, TripItem } from './types';

/** What the trip offers for its days; each brings along what it needs. */

const CLOCK = /^\d\d:\d\d$/;

/** The boat, the guide and whatever else belongs to something on a day. */
function k32Logistics(trip: GuestTrip, day: string, { key, t, at, needs = [] }: TripItem): TripItem[] {
  const area = areaOf(trip);
  const serving: [name: string, text: string, kind: TripItem['kind'], at?: string][] = [];
  if (needs.includes('boat'))
    serving.push(['boat', `Boat there and back (${area || 'your stay'})`, 'logistics']);
  if (needs.includes('guide')) serving.push(['guide', 'A certified guide', 'logistics']);
  if (needs.includes('transfer')) serving.push(['transfer', 'Transport there and back', 'logistics']);
  if (needs.includes('ticket')) serving.push(['ticket', 'A ticket', 'offer']);
  if (needs.includes('photo')) serving.push(['photo', 'Photographer (optional)', 'offer']);
  // Goes by the title, not by `needs`, so the item of `k32FloatBar` gets its way back although it
  // names no needs.
  if (/floating bar/i.test(t)) {
    const home = bedOn(day)?.name ?? (area === 'Zandrel Old Town' ? 'Zandrel' : area || 'Shela');
    serving.push(['back', `Slow boat back to ${home} · pick the time`, 'logistics', '21:30']);
  }
  // A row without its own time takes that of its item: a boat for something at 19:00 says 19:00,
  // while the slow boat back keeps 21:30.
  return serving.map(([name, text, kind, time = at]) => ({
    key: `${key}:${name}`,
    for: key,
    t: text,
    at: time,
    kind,
  }));
}

const addWith = (day: string, item: TripItem): boolean =>
  k32Put(day, item, ...k32Logistics(planned(), day, item));

/** Adds an event of the town to a day. */
export function k32AddEv(day: string, key: string, title: string, time: string, needs: string): void {
  // A time not written as two digits, colon, two digits is left empty. An empty `needs` splits
  // into one empty string, which the filter takes out.
  const item: TripItem = {
    key,
    t: title,
    at: CLOCK.test(time) ? time : '',
    kind: 'event',
    needs: needs.split(',').filter(Boolean),
  };
  if (addWith(day, item)) toast(html`Added to your plan`);
  drawTrip();
}

export function k32Sunset(day: string): void {
  if (k32Put(day, { key: `sunset:${day}`, t: 'Sunset sail', at: AT_SUNSET, kind: 'sail', needs: [] }))
    toast(html`Added. Book your seat in Open sail.`);
  drawTrip();
}

export function k32FloatBar(day: string): void {
  addWith(day, { key: `fb:${day}`, t: 'Floating Bar · after the sail', at: '19:00', kind: 'food' });
  drawTrip();
}

export function k32Drop(day: string, key: string): void {
  takeOff(day, key);
  drawTrip();
}
