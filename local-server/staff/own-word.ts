import { type Behind, standsBehind } from '../accounts/one-person';
import { type Ask, refuse } from '../asking/ask';

/** Nobody of the team says yes to what is theirs, or to what they have written themselves. */
export const isOwnWord = ({ town, person }: Ask, ...behind: readonly Behind[]): boolean =>
  behind.some(one => standsBehind(town, person, one));

/** Ends a yes to one's own. */
export function notOwnWord(ask: Ask, ...behind: readonly Behind[]): void {
  if (isOwnWord(ask, ...behind))
    refuse(403, 'This is yours, or you have written it: a colleague looks at it');
}
