import type { CodeSent, QuietDays } from '../../src/me/types';
import type { OwnShop, User } from '../../src/server/types';
import { isEmail, personBy, sendCode, sessionOf, shopFor, useCode } from '../accounts/accounts';
import { plansComeTo } from '../accounts/care-plans';
import { nameIn } from '../accounts/names';
import { ownAccount, ownBusiness } from '../accounts/rights';
import { phoneIn } from '../accounts/sign-in';
import { tryAt } from '../accounts/tries';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { type Fields, oneOf, text } from '../asking/fields';
import { ownUpload } from '../media/uploads';
import { quietDays } from './page/quiet';

declare module '../store/town' {
  interface Person {
    /** The currency that they see beside the shillings. */
    currency?: string;
  }
}

/** What people may do with their own account. */
export const meRoutes: Routes = {
  'PATCH me': (ask): { user: Partial<User> } => {
    const person = ownAccount(ask);
    const { body } = ask;
    const user: Partial<User> = {};
    if ('name' in body) user.name = nameIn(body) || refuse(400, 'Type your name');
    if ('bio' in body) user.bio = text(body, 'bio');
    if ('avatar' in body) user.avatar = body.avatar ? ownUpload(ask, body.avatar, 'photo') : '';
    if ('email' in body) user.email = emailIn(body);
    const { email, ...own } = user;
    Object.assign(person, own, email && { reach: email });
    return { user };
  },
  'POST me/phone': (ask): CodeSent => {
    const phone = freePhone(ask);
    return { to: `+${phone}`, ...sendCode(ask, phone, `phone ${ownAccount(ask).id} ${phone}`) };
  },
  'POST me/phone/verify': ask => {
    const phone = freePhone(ask);
    const person = ownAccount(ask);
    useCode(ask, phone, text(ask.body, 'code'), `phone ${person.id} ${phone}`);
    if (person.unproved !== person.email) delete person.unproved;
    person.phone = phone;
    delete person.by_care;
    delete person.lent;
    plansComeTo(ask.town, person);
    return { phone };
  },

  /** Pages from before each request named its business choose one here: that says nothing to whoever has several. */
  'POST me/shop': (ask): { provider: OwnShop; shops: OwnShop[] } => {
    const only = ownBusiness({ ...ask, as: '' }, 'look');
    if (only.slug !== ask.body.slug) refuse(403, 'You don’t work for this business any more');
    const provider = shopFor(signedIn(ask))(only);
    return { provider, shops: [provider] };
  },
  'GET me/quiet': (ask): QuietDays => quietDays(ask, signedIn(ask)),
  'POST me/push-token': ask => {
    const person = signedIn(ask);
    const push = text(ask.body, 'token', 'long');
    // Whoever was signed in on this phone before hears nothing there any more.
    for (const one of ask.town.sessions) if (one.push === push && one.person !== person.id) delete one.push;
    Object.assign(sessionOf(ask.town, ask.token)!, { push });
  },
  'PATCH me/currency': ask => {
    signedIn(ask).currency = oneOf(ask.body, 'cur', ['', 'USD', 'EUR', 'GBP']);
  },
};

const emailIn = (body: Fields): string => {
  const typed = text(body, 'email').toLowerCase();
  return isEmail(typed) ? typed : refuse(400, 'Type your email address');
};

/** A number that nobody else's account has. */
function freePhone(ask: Ask): string {
  const phone = phoneIn(ask.body);
  const person = signedIn(ask);
  const known = personBy(ask.town, phone);
  // Else anybody could ask for one number after another who is here.
  const isFree = tryAt(ask.town, 'new number', person.id);
  if (known && known !== person) refuse(409, 'Another account has this number');
  isFree();
  return phone;
}
