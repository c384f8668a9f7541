import { k35Muted } from './hidden/paused';
import { k25MarksLoad } from './marks/load';

/** What the listings are for the person who looks: the marks they gave, and the sellers they have paused. */
export function readOwn(): void {
  void k25MarksLoad();
  void k35Muted();
}
