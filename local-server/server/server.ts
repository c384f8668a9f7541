/*
 * Answers the requests for signing in and out, for likes, follows and views, and for the feedback,
 * reports and errors that phones send. The handlers read their fields through shared helpers,
 * refuse with a status and a sentence what does not fit, and then change the town object that
 * comes with the request. An address or login passes through emailIn or loginName before anybody
 * is looked up, so that finding a person and adding one work with the same value.
 */
import type { EmailCode, Health, Liked, Me, SignIn } from '../../src/server/types';
import {
  addPerson,
  hashPassword,
  isEmail,
  loginName,
  meOf,
  passwordFits,
  personBy,
  sendCode,
  signIn,
  signOut,
  useCode,
} from '../accounts/accounts';
import { checkDue } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { type Fields, flag, oneOf, text, texts } from '../asking/fields';
import { count, keepNote, type Note } from '../store/town';

/** Start, accounts and the small writes that may arrive late. */
export const serverRoutes: Routes = {
  'GET health': ({ town }): Health => town.health,
  'GET me': (ask): Me => meOf(ask.town, signedIn(ask), checkDue(ask)),

  'POST auth/email/code': ({ town, body }): EmailCode => {
    const to = emailIn(body);
    return { to, dev_code: sendCode(town, to) };
  },
  'POST auth/email/verify': ({ town, body }): SignIn => {
    const email = emailIn(body);
    // Whatever is sent, only "provider" and "client" can come out, so nobody gets a higher role by
    // asking for it. The role counts for new people only: somebody already known is signed in
    // without it.
    const role = text(body, 'role') === 'provider' ? 'provider' : 'client';
    // Stands before the lookup, so that a code which is refused here leaves no new person behind.
    useCode(town, email, text(body, 'code'));
    const known = personBy(town, email);
    return { ...signIn(town, known ?? addPerson(town, email, { role })), created: !known };
  },
  'POST auth/register': async ({ town, body }): Promise<SignIn> => {
    const login = loginName(text(body, 'login'));
    const password = text(body, 'password');
    if (!flag(body, 'agree')) refuse(400, 'Please tick that you agree to the Terms and the Privacy Policy');
    if (password.length < 8) refuse(400, 'Choose a password of 8 characters or more');
    const hashed = await hashPassword(password);
    // Looked up after the slow hashing, not before: from here to addPerson nothing waits, so two
    // requests with the same login cannot both find it free.
    if (personBy(town, login)) refuse(409, 'This phone or email has an account already — sign in instead');
    return signIn(town, addPerson(town, login, { name: text(body, 'name', 80), password: hashed }));
  },
  'POST auth/login': async ({ town, body }): Promise<SignIn> => {
    const person = personBy(town, loginName(text(body, 'login')));
    // An unknown login, a person without a password and a wrong password all end in the same 403.
    const fits = person?.password && (await passwordFits(text(body, 'password'), person.password));
    return fits ? signIn(town, person) : refuse(403, 'Wrong phone, email or password');
  },
  'POST auth/logout': ({ town, token }) => signOut(town, token),

  'POST like': (ask): Liked => {
    const { id } = signedIn(ask);
    const key = socialKey(text(ask.body, 'k'));
    // Taking the person out first makes a repeated tap harmless. With [4, 7] and person 7, "on"
    // gives [4, 7] again and "off" gives [4], so the answer is 2 or 1.
    const others = (ask.town.likes[key] ?? []).filter(person => person !== id);
    const likes = flag(ask.body, 'on') ? [...others, id] : others;
    ask.town.likes[key] = likes;
    return { likes: likes.length };
  },
  'POST views': ({ town, body }) => {
    // All keys are checked by the map before the first is counted, so one bad key refuses the
    // whole list.
    for (const key of texts(body, 'k').map(socialKey)) count(town, `view ${key}`);
  },
  'POST follow/:slug': ask => follow(ask, true),
  'DELETE follow/:slug': ask => follow(ask, false),

  'POST track': ({ town, body }) => {
    const kind = oneOf(body, 'kind', ['view', 'wa', 'parcel', 'parcel_wa']);
    const land = kind.startsWith('parcel');
    // The parcel may come as a number, so it is made a string and wrapped in an object of its own
    // for text to read.
    count(town, `${kind} ${land ? text({ id: String(body.parcel) }, 'id') : `vendor:${text(body, 'shop')}`}`);
  },
  'POST ev': ({ town, body }) => {
    for (const name of texts(body, 'k')) count(town, `event ${name}`);
  },
  'POST search-miss': ({ town, body }) => count(town, `missed ${text(body, 'q').toLowerCase()}`),
  'POST feedback': ask => {
    const { body, town } = ask;
    const words = text(body, 'text', 1500) || refuse(400, 'Write a few words first');
    keepNote(town.feedback, {
      ...note(ask),
      kind: oneOf(body, 'kind', ['problem', 'idea', 'report']),
      text: words,
      contact: text(body, 'contact', 80),
      screen: text(body, 'at'),
      version: text(body, 'v'),
    });
  },
  'POST report': ask => {
    const about = ask.body.target_id ?? ask.body.id;
    if (typeof about !== 'number' && typeof about !== 'string') refuse(400, 'Say what the report is about');
    const reason = text(ask.body, 'reason', 1500);
    keepNote(ask.town.reports, { ...note(ask), kind: text(ask.body, 'kind'), about, reason });
  },
  'POST log/err': ask => {
    const { body, town } = ask;
    const [message, stack] = [text(body, 'm', 300), text(body, 's', 900)];
    keepNote(town.errors, {
      ...note(ask),
      message,
      stack,
      version: text(body, 'v'),
      screen: text(body, 'at'),
    });
  },
};

/**
 * Somebody who is not signed in may write too, and then stands as null.
 */
const note = ({ person }: Ask): Note => ({ from: person?.id ?? null, at: Date.now() });

function emailIn(body: Fields): string {
  const email = text(body, 'email');
  return isEmail(email) ? email.toLowerCase() : refuse(400, 'Type your email address');
}

/** A thing that can be liked: its kind, a colon and its id. */
const socialKey = (key: string): string =>
  /^(item|vendor|place|media|story):./.test(key) ? key : refuse(400, 'There is no such thing to like or see');

/**
 * The slug is taken out before it may be added, so following twice keeps one entry and ending a
 * follow that never was changes nothing.
 */
function follow(ask: Ask, on: boolean): void {
  const person = signedIn(ask);
  const { slug } = ask.params;
  const business =
    ask.town.businesses.find(one => one.slug === slug) ?? refuse(404, 'This business is not here any more');
  person.following = person.following.filter(one => one !== business.slug);
  if (on) person.following.push(business.slug);
}
