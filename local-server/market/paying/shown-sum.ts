import type { Reason } from '../../../src/server/requests/reasons';
import { money0 } from '../../../src/shell/text/money';
import { type Ask, Refusal } from '../../asking/ask';
import { whole } from '../../asking/fields';

declare const agreed: unique symbol;

/** A sum to which its payer has said yes: nobody is asked for any other. */
export type AgreedSum = number & { readonly [agreed]: true };

/** Who gives or fills up says how much: a tip, a present, money for a card. */
export const asChosen = (sum: number): AgreedSum => sum as AgreedSum;

/**
 * Nobody pays another sum than the one that the button said, which comes with the request as `shown`, and nobody pays
 * one that they have not read. Asked before anything is booked.
 */
export function asShown({ body }: Pick<Ask, 'body'>, total: number): AgreedSum {
  const shown = body.shown == null ? undefined : whole(body, 'shown', 0, 1e9);
  if (total === (shown ?? 0)) return total as AgreedSum;
  const text =
    shown === undefined
      ? `This costs ${money0(total)}. Nothing has been paid yet.`
      : `The price has changed from ${money0(shown)} to ${money0(total)}. Nothing has been paid yet.`;
  throw new Refusal(409, text, { reason: 'price' satisfies Reason, now: total });
}
