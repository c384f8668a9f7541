/*
 * Signs people in by emailed code, phone code, password, claim code or a handoff from the browser,
 * and lets the team confirm its second check. Most ways read the body first, then prove the
 * person, and end in signIn, which gives the app its session. The handoff takes two steps: the
 * login page notes the chosen person under the app's id, and the app fetches the session with that
 * id. The second check opens no new session but marks the one in use.
 */
import { html } from 'hono/html';
import { digitsOf } from '../../src/me/sign-in/handoff-digits';
import type { CodeSent, Handoff } from '../../src/me/types';
import type { Me, SignIn } from '../../src/server/types';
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
  'POST auth/email/code': (ask): CodeSent => {
    const to = emailIn(ask.body);
    return { to, ...sendCode(ask, to) };
  },
  'POST auth/email/verify': (ask): SignIn => {
    const { town, body } = ask;
    const email = emailIn(body);
    // Anything but "provider" becomes "client", so nobody can ask for a role in the team.
    const role = text(body, 'role') === 'provider' ? 'provider' : 'client';
    const name = nameIn(body);
    // The result is not used, so a wrong code has to end the request in here. The other fields are
    // read before it, so that a refusal there does not cost the code.
    useCode(ask, email, text(body, 'code'));
    // Asked before provedBy, which may add the account; afterwards the person would be found in
    // any case.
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
    // Looked up after the slow hashing, with no waiting between here and addPerson, so two
    // sign-ups at once cannot both take the same login.
    if (accountFor(town, login)) refuse(409, 'This phone or email has an account already — sign in instead');
    isNew();
    const name = nameIn(body);
    // As long as a phone equals "unproved", phoneOf gives the empty text, so a number that was
    // merely typed does not count as theirs.
    return signIn(town, addPerson(town, login, { name, password: hashed, unproved: login }));
  },
  'POST auth/login': async (ask): Promise<SignIn> => {
    const { town, body } = ask;
    const login = loginName(text(body, 'login'));
    const fits = await mayEnter(ask, login, text(body, 'password'));
    return fits ? signIn(town, accountFor(town, login)!) : refuse(403, 'Wrong phone, email or password');
  },
  'POST auth/logout': ({ town, token }) => signOut(town, token),

  'POST auth/otp': (ask): CodeSent => {
    const phone = phoneIn(ask.body);
    oneOf(ask.body, 'channel', ['sms', 'whatsapp']);
    return { to: `+${phone}`, ...sendCode(ask, phone) };
  },
  'POST auth/otp/verify': (ask): SignIn => {
    const { town, body } = ask;
    const phone = phoneIn(body);
    const role = text(body, 'role') === 'provider' ? 'provider' : 'client';
    const name = nameIn(body);
    useCode(ask, phone, text(body, 'code'));
    return signIn(town, provedBy(town, phone, { name, role }));
  },
  'POST auth/claim': async ask => {
    const { town, body } = ask;
    // Whoever is signed in needs only the code.
    const mine = text(body, 'phone') ? undefined : ask.person;
    const phone = mine ? '' : phoneIn(body);
    const password = text(body, 'password');
    const code = text(body, 'code');
    const right = tryAt(town, 'claim code', ask.from);
    // A function, because the code is looked up twice: before the password is hashed and again
    // after the waiting. A business without an end date keeps its code for as long as it has one.
    const claimed = () =>
      town.businesses.find(
        ({ claim, claim_until = Number.MAX_VALUE }) => claim && claim === code && claim_until > Date.now(),
      ) ?? refuse(400, 'This claim code is not right — ask your agent', 'code');
    claimed();
    right();
    if (!mine && password.length < 8) refuse(400, 'Choose a password of 8 characters or more');
    const hashed = mine ? '' : await hashPassword(password);
    const known = mine ?? (await ownAccount(ask, phone, password));
    // Somebody else may have used it in the meantime.
    const business = claimed();
    // Follows the second lookup without any waiting, so only one request can use the code.
    delete business.claim;
    const owner = known ?? addPerson(town, phone, { role: 'provider', password: hashed, unproved: phone });
    // Only a client is raised; an agent or an admin who claims a business keeps their role.
    if (owner.role === 'client') owner.role = 'provider';
    takeOver(town, business, owner);
    return signIn(town, owner);
  },
  'GET auth/handoff/:id': ({ town, params }): Handoff => {
    // An id that is unknown and one spoiled by wrong digits look the same here: not ready.
    const person = handoffs(town).get(params.id!);
    if (!person) return { ready: false };
    // The sign-in can be fetched once only.
    handoffs(town).delete(params.id!);
    return { ready: true, ...signIn(town, person) };
  },
  'POST auth/2fa/send': (ask): CodeSent => {
    const { id, phone } = signedIn(ask);
    if (!phone) refuse(400, 'Your account has no phone number yet');
    // The added text ties the code to this check and this account; the verifying route must pass
    // the same one.
    return { to: `+${phone}`, ...sendCode(ask, phone, `check ${id}`) };
  },
  'POST auth/2fa/verify': ask => {
    const { id, phone } = signedIn(ask);
    useCode(ask, phone, text(ask.body, 'code'), `check ${id}`);
    // Only this session is marked, so other devices of the same person still have to confirm.
    sessionOf(ask.town, ask.token)!.checked = true;
  },
};

/**
 * The form names no address of its own, so it posts back to the same one and keeps the handoff id
 * in the query. Only people with an email address are offered.
 */
export const loginPages: Pages = {
  'GET /login/': (c, open) =>
    c.html(
      page(
        'Sign in to Marhalo Zandrel',
        html`<p>This town asks neither Google nor Facebook. Go on only if you have just come from the app, and choose who you are:</p>
          <form method="post"><label>The two digits that the app shows<input name="digits" inputmode="numeric" maxlength="2" autocomplete="off" required></label>${open.town.people
            .filter(({ email }) => email)
            .map(
              ({ id, name, email }) => html`<button name="person" value="${id}">${name || email}</button>`,
            )}</form>`,
      ),
    ),
  'POST /login/': async (c, open) => {
    const { town } = open;
    const { person: id, digits } = await c.req.parseBody();
    const person = town.people.find(one => one.id === Number(id));
    const handoff = c.req.query('handoff') ?? '';
    // The id must be 32 hexadecimal digits and not yet noted. Wrong digits are noted too, with
    // nobody behind them, so a second try with the same id fails here.
    const isNew = /^[\da-f]{32}$/.test(handoff) && !handoffs(town).has(handoff);
    const isTheirs = digits === digitsOf(handoff);
    // Nobody tries one digit after another.
    if (isNew) handoffs(town).set(handoff, isTheirs ? person : undefined);
    if (!person || !isNew || !isTheirs) throw new Refusal(400, 'Start again from the app');
    return c.html(page('You’re signed in', html`<p>Go back to the app.</p>`));
  },
};

/** Who signed in in the browser, by the id that their app waits with. */
const handoffs = momentary<Person | undefined>();

/**
 * Lower case throughout, so that the code is sent and checked under one spelling.
 */
function emailIn(body: Fields): string {
  const email = text(body, 'email');
  return isEmail(email) ? email.toLowerCase() : refuse(400, 'Type your email address');
}

/** The account that has this number: a claim code alone opens nobody's account. */
async function ownAccount(ask: Ask, phone: string, password: string): Promise<Person | undefined> {
  const { town, person } = ask;
  const known = accountFor(town, phone);
  // A free number gives undefined and leads to a new account; whoever is signed in to the account
  // already needs no password.
  if (!known || known === person) return known;
  return (await mayEnter(ask, phone, password))
    ? known
    : refuse(409, 'This number has an account already — sign in with it first, then claim');
}

/**
 * Gives the number without its plus sign, which the routes put in front when they show it.
 */
export function phoneIn(body: Fields): string {
  return (
    phoneNumber(text(body, 'phone')) ||
    refuse(400, 'Type a Kenyan phone number, or one with + and its country')
  );
}
