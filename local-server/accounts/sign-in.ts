import { html } from 'hono/html';
import type { CodeSent, Handoff } from '../../src/me/types';
import type { EmailCode, Me, SignIn } from '../../src/server/types';
import { phoneNumber } from '../../src/shell/text/phone';
import { type Ask, Refusal, type Routes, refuse, signedIn } from '../asking/ask';
import { type Fields, flag, oneOf, text } from '../asking/fields';
import type { Pages } from '../asking/folder';
import { page } from '../asking/page';
import { takeOver } from '../business/taken-over';
import type { Person } from '../store/town';
import {
  accountFor,
  addPerson,
  hashPassword,
  isEmail,
  loginName,
  mayEnter,
  meOf,
  personBy,
  sendCode,
  sessionOf,
  signIn,
  signOut,
  useCode,
} from './accounts';
import { provedBy } from './first-proof';
import { momentary } from './momentary';
import { nameIn } from './names';
import { checkDue } from './rights';
import { tryAt } from './tries';

declare module '../store/town' {
  interface Business {
    /** The code with which its owner takes it over. */
    claim?: string;
  }
}

/** Every way into an account. */
export const signInRoutes: Routes = {
  'GET me': (ask): Me => meOf(ask.town, signedIn(ask), checkDue(ask)),
  'POST auth/email/code': ({ town, body }): EmailCode => {
    const to = emailIn(body);
    return { to, dev_code: sendCode(town, to) };
  },
  'POST auth/email/verify': ({ town, body }): SignIn => {
    const email = emailIn(body);
    const role = text(body, 'role') === 'provider' ? 'provider' : 'client';
    const name = nameIn(body);
    useCode(town, email, text(body, 'code'));
    const created = !personBy(town, email);
    return { ...signIn(town, provedBy(town, email, { name, role })), created };
  },
  'POST auth/register': async ({ town, body, from }): Promise<SignIn> => {
    const login = loginName(text(body, 'login'));
    const password = text(body, 'password');
    if (!flag(body, 'agree')) refuse(400, 'Please tick that you agree to the Terms and the Privacy Policy');
    if (password.length < 8) refuse(400, 'Choose a password of 8 characters or more');
    const hashed = await hashPassword(password);
    // Else anybody could ask for one number after another who is here.
    const isNew = tryAt(town, 'sign up', from);
    if (accountFor(town, login)) refuse(409, 'This phone or email has an account already — sign in instead');
    isNew();
    const name = nameIn(body);
    return signIn(town, addPerson(town, login, { name, password: hashed, unproved: login }));
  },
  'POST auth/login': async ({ town, body }): Promise<SignIn> => {
    const login = loginName(text(body, 'login'));
    const fits = await mayEnter(town, login, text(body, 'password'));
    return fits ? signIn(town, accountFor(town, login)!) : refuse(403, 'Wrong phone, email or password');
  },
  'POST auth/logout': ({ town, token }) => signOut(town, token),

  'POST auth/otp': ({ town, body }): CodeSent => {
    const phone = phoneIn(body);
    oneOf(body, 'channel', ['sms', 'whatsapp']);
    return { to: `+${phone}`, dev_code: sendCode(town, phone) };
  },
  'POST auth/otp/verify': ({ town, body }): SignIn => {
    const phone = phoneIn(body);
    const role = text(body, 'role') === 'provider' ? 'provider' : 'client';
    const name = nameIn(body);
    useCode(town, phone, text(body, 'code'));
    return signIn(town, provedBy(town, phone, { name, role }));
  },
  'POST auth/claim': async ask => {
    const { town, body } = ask;
    const phone = phoneIn(body);
    const password = text(body, 'password');
    const code = text(body, 'code');
    const right = tryAt(town, 'claim code', ask.from);
    const claimed = () =>
      town.businesses.find(
        ({ claim, claim_until = Number.MAX_VALUE }) => claim && claim === code && claim_until > Date.now(),
      ) ?? refuse(400, 'This claim code is not right — ask your agent', 'code');
    claimed();
    right();
    if (password.length < 8) refuse(400, 'Choose a password of 8 characters or more');
    const hashed = await hashPassword(password);
    const known = await ownAccount(ask, phone, password);
    // Somebody else may have used it in the meantime.
    const business = claimed();
    delete business.claim;
    const owner = known ?? addPerson(town, phone, { role: 'provider', password: hashed, unproved: phone });
    if (owner.role === 'client') owner.role = 'provider';
    takeOver(town, business, owner);
    return signIn(town, owner);
  },
  'GET auth/handoff/:id': ({ town, params }): Handoff => {
    const person = handoffs(town).get(params.id!);
    if (!person) return { ready: false };
    handoffs(town).delete(params.id!);
    return { ready: true, ...signIn(town, person) };
  },
  'POST auth/2fa/send': (ask): CodeSent => {
    const { id, phone } = signedIn(ask);
    if (!phone) refuse(400, 'Your account has no phone number yet');
    return { to: `+${phone}`, dev_code: sendCode(ask.town, `check ${id}`) };
  },
  'POST auth/2fa/verify': ask => {
    useCode(ask.town, `check ${signedIn(ask).id}`, text(ask.body, 'code'));
    sessionOf(ask.town, ask.token)!.checked = true;
  },
};

export const loginPages: Pages = {
  'GET /login/': (c, open) =>
    c.html(
      page(
        'Sign in to Marhalo Zandrel',
        html`<p>This town asks neither Google nor Facebook. Go on only if you have just come from the app, and choose who you are:</p>
          <form method="post">${open.town.people
            .filter(({ email }) => email)
            .map(
              ({ id, name, email }) => html`<button name="person" value="${id}">${name || email}</button>`,
            )}</form>`,
      ),
    ),
  'POST /login/': async (c, open) => {
    const { town } = open;
    const id = Number((await c.req.parseBody()).person);
    const person = town.people.find(one => one.id === id);
    const handoff = c.req.query('handoff') ?? '';
    if (!person || !/^[\da-f]{32}$/.test(handoff)) throw new Refusal(400, 'Start again from the app');
    handoffs(town).set(handoff, person);
    return c.html(page('You’re signed in', html`<p>Go back to the app.</p>`));
  },
};

/** Who signed in in the browser, by the id that their app waits with. */
const handoffs = momentary<Person>();

function emailIn(body: Fields): string {
  const email = text(body, 'email');
  return isEmail(email) ? email.toLowerCase() : refuse(400, 'Type your email address');
}

/** The account that has this number: a claim code alone opens nobody's account. */
async function ownAccount(
  { town, person }: Ask,
  phone: string,
  password: string,
): Promise<Person | undefined> {
  const known = accountFor(town, phone);
  if (!known || known === person) return known;
  return (await mayEnter(town, phone, password))
    ? known
    : refuse(409, 'This number has an account already — sign in with it first, then claim');
}

export function phoneIn(body: Fields): string {
  return (
    phoneNumber(text(body, 'phone')) ||
    refuse(400, 'Type a Kenyan phone number, or one with + and its country')
  );
}
