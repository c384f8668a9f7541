import { qzAppUrl } from '../../places/sharing/links';
import { v3Share } from '../../shell/copy';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';

/** A shared trip lives on this phone alone, so its invitation says what it is and where the app is. */
export async function shareTrip(id: string): Promise<void> {
  const trip = S.trips.find(one => one.id === id);
  if (!trip) return;
  const { name, seats, joined } = trip;
  await v3Share(
    qzAppUrl(),
    name,
    k29T('{1} — {2} [seat is|seats are] free. Come along!', name, seats - joined),
  );
}
