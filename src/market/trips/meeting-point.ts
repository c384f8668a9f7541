import type { MapPoint } from '../../map/types';
import { bookedItem } from '../../places/orders/booked-item';
import { plain } from '../../places/search/sentence/letters';
import { btJ, jettyXY } from '../../town/boats/jetties';
import { AIRPORT, type Jetty, landingOf } from '../../town/boats/jetty-list';
import { xXY } from '../../town/streets/distance';
import { fetches } from '../booking/ride';
import type { Order } from '../types';

interface MeetingPoint {
  name: string;
  /** Nothing where nobody can say which spot is meant. */
  spot: MapPoint | null;
}

const at = (jetty: Jetty | undefined, name = ''): MeetingPoint => ({
  name: jetty?.name ?? name,
  spot: jetty ? jettyXY(jetty) : null,
});

/** Where somebody goes for what they have booked: to the boat, and not to where it leads or where its business is. */
export function meetingPoint(
  order: Pick<Order, 'item' | 'off_sale' | 'leaves_from' | 'where'>,
): MeetingPoint | undefined {
  const { where } = order;
  if (where?.at === 'shop' || where?.at === 'table') {
    const { text: name, lat, lng } = where;
    if (lat && lng) return { name, spot: xXY({ lat, lng }) };
  }
  const listing = bookedItem(order);
  const { leaves_from: village } = order;
  if (fetches(listing)) return at(btJ(AIRPORT));
  if (village && village !== listing?.area)
    return at(btJ(landingOf(plain(village).split(' ')) ?? null), village);
  return listing && { name: listing.area, spot: xXY(listing) };
}
