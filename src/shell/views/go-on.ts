import { type Action, isHere, keepsWaiting, prepare, run } from '../operations-table';
import { staying } from './staying';
import { openFromHere } from './view-stack';

/** Opens what an operation leads to, unless the person has gone elsewhere before its code came. */
export const goOn = (action: Action): void | Promise<void> => run(action, undefined, staying());

/** The same for a page on the map: back from it leads to where somebody is, with all that lies open there. */
export function goOnFromHere(...actions: Action[]): void | Promise<void> {
  const stays = staying();
  const opens = (): void => {
    if (stays()) openFromHere(() => void run(actions));
  };
  if (isHere(actions)) return opens();
  const coming = prepare(actions).then(opens);
  keepsWaiting(coming);
  return coming;
}
