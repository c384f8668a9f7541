import type { Reason } from '../../../src/server/requests/reasons';
import { money0 } from '../../../src/shell/text/money';
import { type Ask, Refusal } from '../../asking/ask';
import { whole } from '../../asking/fields';

/**
 * Nobody pays another sum than the one that the button said, which comes with the request as `shown`. Asked before
 * anything is booked; whoever sends none takes the price as it is.
 */
export function asShown({ body }: Pick<Ask, 'body'>, total: number): void {
  const shown = body.shown == null ? total : whole(body, 'shown', 0, 1e9);
  if (shown === total) return;
  const text = `The price has changed from ${money0(shown)} to ${money0(total)}. Nothing has been paid yet.`;
  throw new Refusal(409, text, { reason: 'price' satisfies Reason, now: total });
}
