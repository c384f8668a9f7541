import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { v30Add } from './cart';

export { k26RmItem, linePlace, lineTime, v30Add, v42CartAdd } from './cart';
export { cartDay, cartTick, v30Cart, v30Q } from './cart-view';
export { knowAdd, knowTick } from './good-to-know';

/** "Added" stays so long on its button. */
const SAID = 1600;
const saying = new WeakMap<Element, ReturnType<typeof setTimeout>>();

/** Adds one of a thing without a word; its button says so once it lies in the cart. */
export async function k37Add(id: string, button?: HTMLElement): Promise<void> {
  if (!(await v30Add(id, undefined, true)) || !button) return;
  clearTimeout(saying.get(button));
  draw(button, html`✓ Added`);
  saying.set(
    button,
    setTimeout(() => draw(button, html`Add to cart`), SAID),
  );
}

/** The button of the map's card: one more of the thing. */
export const k30Cart = (id: string): Promise<boolean> => v30Add(id);
