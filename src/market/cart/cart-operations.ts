import { v30Add } from './cart';

export { k26RmItem, v30Add, v42CartAdd } from './cart';
export { cartDay, cartTick, v30Cart, v30Q } from './cart-view';
export { knowAdd, knowTick } from './good-to-know';

/** The button of the map's card: one more of the thing. */
export const k30Cart = (id: string): Promise<boolean> => v30Add(id);
