import { v30Item } from '../../places/catalogue/find';
import { MOST_PIECES } from '../../places/limits';
import { V30 } from '../../places/state';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { k26RmItem, setQty } from './cart';

/** One more or one fewer; the last one taken out can be put back. */
export function v344Q(id: string, by: number): void {
  const at = V30.cart.findIndex(line => line.id === id);
  if (at < 0) return;
  const qty = V30.cart[at]!.qty + by;
  if (qty < 1) return k26RmItem(at);
  const most = Math.min(MOST_PIECES, v30Item(id)?.stock || MOST_PIECES);
  if (qty > most && most < MOST_PIECES) toast(html`That is all they have`);
  setQty(at, by, most);
}
