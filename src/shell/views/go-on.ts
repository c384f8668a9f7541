import { type Action, run } from '../operations-table';
import { staying } from './staying';

/** Opens what an operation leads to, unless the person has gone elsewhere before its code came. */
export const goOn = (action: Action): void | Promise<void> => run(action, undefined, staying());
