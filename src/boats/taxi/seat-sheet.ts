import { words } from '../../places/orders/took-place-shown';
import { api } from '../../server/requests/api';
import { nice } from '../../shell/calendar/dates';
import { dotted, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { btJ, wayText } from '../../town/boats/jetties';
import { payText, seatsText } from './ride-words';
import { keepSeats, keptSeats } from './run-seats';
import type { RunSeat } from './types';

/** A seat on a boat that leaves at a fixed time; later, whether it came, as far as somebody has said so. */
export async function openSeat(code: string): Promise<void> {
  // Without signal it is as the phone knows it.
  const news = await api<{ seats?: RunSeat[] }>('GET', 'boats/my').catch(() => undefined);
  if (news) keepSeats(news.seats ?? []);
  const seat = keptSeats().find(one => one.code === code);
  // Its fare is back: another boat may go there.
  if (!seat) return void run(call('openBoat', undefined, undefined, { tab: 'runs' }));
  const { from, to, date, depart, pay, price, took } = seat;
  openSheet(
    html`${sheetHead(wayText(btJ(from)?.name ?? from, btJ(to)?.name ?? to), {
      sub: dotted(nice(date), depart, seatsText(seat.seats), money(price), payText(pay), code),
    })}${words({ code, took, about: 'boat', side: 'guest', again: call('openSeat', code) })}<div class="x-stack"><button class="btn wide" ${tap('openBoat', from, to, { tab: 'runs' })}>Next boats</button></div>`,
  );
}
