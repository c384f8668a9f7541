import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { k26RmItem, setQty } from './cart';

const MOST = 50;

/** One more or one fewer; the last one taken out can be put back. */
export function v344Q(id: string, by: number): void {
  const at = V30.cart.findIndex(line => line.id === id);
  if (at < 0) return;
  const qty = V30.cart[at]!.qty + by;
  if (qty < 1) return k26RmItem(at);
  const most = Math.min(MOST, v30Item(id)?.stock || MOST);
  if (qty > most && most < MOST) toast(html`That is all they have`);
  setQty(at, by, most);
}
