import type { CodeSent, QuietDays, ShopSwitched } from '../../src/me/types';
import type { User } from '../../src/server/types';
import { personBy, sendCode, shopOf, useCode } from '../accounts/accounts';
import { businessesOf } from '../accounts/rights';
import { phoneIn } from '../accounts/sign-in';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { oneOf, text } from '../asking/fields';
import { quietDays } from './page/quiet';

declare module '../store/town' {
  interface Person {
    /** The currency that they see beside the shillings. */
    currency?: string;
    /** Where notices for their phone go. */
    push_token?: string;
  }
}

/** What people may do with their own account. */
export const meRoutes: Routes = {
  'PATCH me': (ask): { user: Pick<User, 'name'> } => {
    const person = signedIn(ask);
    person.name = text(ask.body, 'name', 80) || refuse(400, 'Type your name');
    return { user: { name: person.name } };
  },
  'POST me/phone': (ask): CodeSent => {
    const phone = freePhone(ask);
    return { to: `+${phone}`, dev_code: sendCode(ask.town, `phone ${signedIn(ask).id} ${phone}`) };
  },
  'POST me/phone/verify': ask => {
    const phone = freePhone(ask);
    const person = signedIn(ask);
    useCode(ask.town, `phone ${person.id} ${phone}`, text(ask.body, 'code'));
    person.phone = phone;
    return { phone };
  },

  'POST me/shop': (ask): ShopSwitched => {
    const person = signedIn(ask);
    const slug = text(ask.body, 'slug');
    const own = businessesOf(ask.town, person);
    person.shop = (
      own.find(business => business.slug === slug) ?? refuse(403, 'This is not your business')
    ).id;
    const shops = businessesOf(ask.town, person).map(shopOf);
    return { provider: shops[0]!, shops };
  },
  'GET me/quiet': (ask): QuietDays => quietDays(ask.town, signedIn(ask)),
  'POST me/push-token': ask => {
    signedIn(ask).push_token = text(ask.body, 'token', 4000);
  },
  'PATCH me/currency': ask => {
    signedIn(ask).currency = oneOf(ask.body, 'cur', ['', 'USD', 'EUR', 'GBP']);
  },
};

/** A number that nobody else's account has. */
function freePhone(ask: Ask): string {
  const phone = phoneIn(ask.body);
  const known = personBy(ask.town, phone);
  return known && known !== signedIn(ask) ? refuse(409, 'Another account has this number') : phone;
}
