import { k35Muted } from './hidden/paused';
import { k26TraLoad } from './licences/numbers';
import { k26RemLoad } from './licences/reminders';
import { k25MarksLoad } from './marks/load';

/**
 * What the listings are for the person who looks: the marks they gave, and the sellers they have paused. Also what
 * licences the sellers have, and what the person has to do about their own.
 */
export function readOwn(): void {
  void k25MarksLoad();
  void k35Muted();
  void k26TraLoad();
  void k26RemLoad();
}
