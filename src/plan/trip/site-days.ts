import { V334 } from '../../places/heritage/state';
import type { HeritageSite } from '../../places/heritage/types';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { k32Days, k32Put, planned } from './trip';

/** A site of the town's history on a day of the visit. */

/** North of here nobody walks: a speedboat takes a day. */
const NORTH = -2.2;
const isNorth = ({ lat }: HeritageSite): boolean => lat > NORTH;

const ON_THE_WAY = 3;

/** Puts a heritage site on a day of the trip. */
export function k34Add(slug: string, quiet = false): void {
  const sites = V334.sites ?? [];
  const site = sites.find(one => one.slug === slug);
  if (!site) return;
  if (!isNorth(site)) return void run(call('askDay', 'her', slug, site.name));
  const trip = planned();
  const day = k32Days(trip).slice(0, 3).at(-1) ?? trip.arrive;
  const others = sites.filter(one => isNorth(one) && one !== site).slice(0, ON_THE_WAY);
  const names = others.map(({ name }) => name).join(', ');
  k32Put(
    day,
    {
      key: `north:${day}`,
      at: '08:00',
      kind: 'logistics',
      t: names ? `Speedboat day north · on the way: ${names}` : 'Speedboat day north',
    },
    { key: `site:${slug}`, t: `${site.name} · at least an hour`, at: '10:00', kind: 'event' },
    { key: `lunch:${day}`, t: 'Lunch on the way', at: '13:00', kind: 'food' },
  );
  toast(
    quiet
      ? html`A speedboat day is in your plan`
      : html`Added with a speedboat day: places on the way are suggested`,
  );
}
