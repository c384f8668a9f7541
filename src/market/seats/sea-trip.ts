import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { bookedDays } from '../booking/booked';
import { type OpenBooking, V42, V312 } from '../state';
import type { SeatMap, TideTimes } from './types';

/** What the open booking depends on beside its days: the tide, and who sits where. Without an answer it goes on alone. */

/** A listing of the server that is booked for days, not for nights. */
export function openOuting(): CatalogueItem | undefined {
  const item = V42.bk && v30Item(V42.bk.id);
  const outing = item?.srvId && !['stay', 'shop'].includes(item.cat);
  return outing && SV.on && bookedDays().length ? item : undefined;
}

/** What others change all the time: a request with extras of its own never gets the answer of a moment ago. */
export const readQuietly = <T>(path: string): Promise<T | undefined> =>
  api<T>('GET', path, undefined, {}).catch(() => undefined);

/** Draws the open booking again, when it is still the one that was asked about. */
export function drawBooking(bk: OpenBooking | null): void {
  if (V42.bk === bk && $('k42b')) void run(call('v42BRe'));
}

/** Reads again what has changed with the days and the time that are chosen. */
export async function v312Book(): Promise<void> {
  const { bk } = V42;
  const item = openOuting();
  if (bk && item) await Promise.all([readTide(bk, item.srvId!), readSeats(bk, item.srvId!)]);
}

async function readTide(bk: OpenBooking, id: number): Promise<void> {
  const days = bookedDays();
  const key = days.join();
  if (bk._tk === key) return;
  bk._tk = key;
  const answers = await Promise.all(
    days.map(date => readQuietly<TideTimes>(`items/${id}/times?date=${date}`)),
  );
  const limits = answers.flatMap(answer => (answer?.tide_need ? answer.times : []));
  if (bk._tk !== key || (!limits.length && !bk.tide)) return;
  bk.tide = limits.length ? limits : undefined;
  drawBooking(bk);
}

/** Other days or another time have other seats: the choice begins anew. */
async function readSeats(bk: OpenBooking, id: number): Promise<void> {
  const key = `${bookedDays()}|${bk.t}`;
  if (bk._sk === key) return;
  // The seats stay in sight until those of the other departure are there.
  const had = bk._sk === undefined ? null : V312.seatMap;
  bk._sk = key;
  Object.assign(V312, { seats: [], lost: [], seatMap: had });
  const seatMap = await seatMapOf(id, bk.t);
  if (V42.bk !== bk || bk._sk !== key || (!had && !seatMap)) return;
  V312.seatMap = seatMap;
  drawBooking(bk);
}

/** Reads the seats on all chosen days: one that is taken on any of them cannot be chosen. */
async function seatMapOf(id: number, time: string): Promise<SeatMap | null> {
  const answers = await Promise.all(
    bookedDays().map(date =>
      readQuietly<Partial<SeatMap>>(`items/${id}/seats?date=${date}&time=${encodeURIComponent(time)}`),
    ),
  );
  const map = answers[0]?.map;
  return map ? { map, taken: answers.flatMap(answer => answer?.taken ?? []) } : null;
}

/** Chooses a seat or gives it back, and looks who else has taken one meanwhile. */
export async function v312Seat(seat: string): Promise<void> {
  const { bk } = V42;
  const item = openOuting();
  if (!bk || !item) return;
  const chosen = V312.seats.includes(seat);
  V312.seats = chosen ? V312.seats.filter(one => one !== seat) : [...V312.seats, seat];
  V312.lost = [];
  drawBooking(bk);
  const key = bk._sk;
  const now = await seatMapOf(item.srvId!, bk.t);
  if (V42.bk !== bk || bk._sk !== key || !now) return;
  V312.seatMap = now;
  V312.lost = V312.seats.filter(one => now.taken.includes(one));
  V312.seats = V312.seats.filter(one => !now.taken.includes(one));
  drawBooking(bk);
}
