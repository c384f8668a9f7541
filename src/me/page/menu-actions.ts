import { DB } from '../../places/catalogue/db';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';

/** What some rows of the menus do by themselves. */

export const howToPay = (): void =>
  toast(
    SV.cfg?.card
      ? html`Pay by M-Pesa or by card — the host is paid when your booking is done`
      : html`You pay Marhalo Zandrel by M-Pesa — the host is paid when your booking is done`,
    4500,
  );

/** Opens the trip on which seedlings are planted. */
export function openMangrove(): void {
  const named = DB.items.filter(({ name }) => /mangrove/i.test(name));
  const trip = named.find(({ name }) => /plant/i.test(name)) ?? named[0];
  if (trip) void run(call('openDetail', trip.id));
  else toast(html`Coming soon`);
}
