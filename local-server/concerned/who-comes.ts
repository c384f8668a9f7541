import type { WhoComes } from '../../src/places/orders/somebody-else';
import { phoneNumber } from '../../src/shell/text/phone';
import { personBy } from '../accounts/accounts';
import { type Ask, refuse } from '../asking/ask';
import { type Fields, text } from '../asking/fields';
import type { Town } from '../store/town';
import type { Concerned } from './people';

/** Who comes, where a form says that it is not the person who books. */
export function comesIn({ body }: Pick<Ask, 'body'>): WhoComes | undefined {
  if (!body.comes) return undefined;
  const comes = body.comes as Fields;
  const name = text(comes, 'name') || refuse(400, 'Say who comes');
  const phone = phoneNumber(text(comes, 'phone'));
  return { name, phone: phone || refuse(400, `Type a number on which ${name} can be called`) };
}

/** They hear of it as well; without an account, through whoever has booked it. */
export const whoComes = (
  town: Town,
  comes: WhoComes | undefined,
  booked: number,
  link: string,
): Concerned[] =>
  comes
    ? [
        {
          ...comes,
          as: 'comes',
          person: personBy(town, comes.phone)?.id,
          through: [booked],
          link,
          others_say: true,
        },
      ]
    : [];
