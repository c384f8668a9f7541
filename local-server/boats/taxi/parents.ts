import { phoneNumber } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { personBy } from '../../accounts/accounts';
import { refuse } from '../../asking/ask';
import { type Fields, text } from '../../asking/fields';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';

/** A parent follows the boat of a child that travels alone. */

/** The parent's number of a wish; empty when none was given. */
export function parentIn(body: Fields): string {
  const typed = text(body, 'guardian_phone');
  return typed && (phoneNumber(typed) || refuse(400, 'The parent’s phone is not a phone number'));
}

/** Sends a parent the link of a trip, with who is on it; gives who was told, if the number has an account. */
export function tellParent(
  town: Town,
  {
    person,
    code,
    token,
    guardian_phone,
  }: Record<'code' | 'token' | 'guardian_phone', string> & { person: number },
  way: string,
): number | undefined {
  const parent = personBy(town, guardian_phone);
  noteTo(town, parent, {
    grp: 'bookings',
    title: 'You can follow a boat',
    body: joined(town.people.find(({ id }) => id === person)?.name, way),
    link: `?trip=${token}`,
    about: code,
    holds: 'now',
  });
  return parent?.id;
}
