import { v30Item } from '../../places/catalogue/find';
import { api } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { adClick } from './state';

const WEEK = 7 * 86_400_000;

/** An order has been taken: when it follows the click on an advert of its listing, the advert hears of it. */
export function advertBooked(answer: unknown, body: unknown): void {
  const click = adClick.get();
  const listing = click && v30Item(click.item)?.srvId;
  const { item_id } = body as { item_id?: unknown };
  if (!click || !listing || Number(item_id) !== listing || now() - click.at >= WEEK) return;
  const { order, code = order?.code } = answer as { order?: { code?: string }; code?: string };
  if (code) api('POST', `ads/${click.ad}/booked`, { code }).catch(() => {});
  adClick.remove();
}
