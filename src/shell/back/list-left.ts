import { around } from '../hooks';
import { wanted } from './history';

/** A list that lies over a screen closes for what is chosen in it; back from there opens it again. */
let left: { depth: number; again: () => void } | undefined;

/** Called while the list is still open; `again` opens it as it was. */
export function listLeft(again: () => void): void {
  left = { depth: wanted() - 1, again };
}

/** Nothing of what was chosen is open any more. */
const isOver = (): boolean => left !== undefined && wanted() <= left.depth;

function forget(): void {
  if (isOver()) left = undefined;
}

export function installListLeft(): void {
  around('qzBack', 'list left', next => {
    forget();
    const closed = next();
    const again = isOver() && left?.again;
    forget();
    if (again) again();
    return closed;
  });
  // Whoever goes on by themselves does not come back to it.
  addEventListener('click', forget, true);
}
