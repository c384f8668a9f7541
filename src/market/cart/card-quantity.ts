import { V30 } from '../../places/state';
import { v344Line } from './card-stepper';
import { k26RmItem, setQty } from './cart';

/** One more or one fewer; the last one taken out can be put back. */
export function v344Q(id: string, by: number): void {
  const line = v344Line(id);
  if (!line) return;
  const at = V30.cart.indexOf(line);
  if (line.qty + by < 1) k26RmItem(at);
  else setQty(at, by);
}
