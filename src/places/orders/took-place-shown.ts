import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { untilWhen } from '../../shell/calendar/deadline';
import { now } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { type Action, run, self, tap } from '../../shell/operations-table';
import { sure } from '../../shell/parts/sure';
import type { Word } from '../../words';
import { lookAtOrders } from './my-orders';
import type { Says, Side, TookPlace } from './took-place';

/** What one side has said of a booking, with one tap for the other one to say otherwise. */

/** What it is about: things are had, a boat is boarded, help comes and is paid by hand, and everything else takes place. */
export type About = 'visit' | 'things' | 'boat' | 'help';

export const aboutOf = (cat = ''): About => (['shop', 'food'].includes(cat) ? 'things' : 'visit');

type Said = { visit: Word } & Partial<Record<About, Word>>;

/** The words as whoever says them reads them; what is said of a visit holds for all that has nothing of its own. */
const SAYS: Record<Side, Partial<Record<Says, Said>>> = {
  guest: {
    had: { visit: 'It took place', things: 'I have it', boat: 'I was on board' },
    'not had': {
      visit: 'It did not take place',
      things: 'I have not got it',
      boat: 'I was not on this boat',
    },
  },
  seller: {
    absent: { visit: 'The guest did not come', help: 'It did not take place' },
    had: { visit: 'It took place', things: 'They have it', boat: 'They were on board' },
  },
};

/** The same as whoever loses by it reads it. */
const TOLD: Record<Says, Said> = {
  absent: { visit: 'They say that you did not come', help: 'They say that it did not take place' },
  had: {
    visit: 'They say that it took place',
    things: 'They say that you have it',
    boat: 'Your captain says that you were on board',
  },
  'not had': {
    visit: 'Your guest says that it did not take place',
    things: 'Your guest says that they have not got it',
    boat: 'Your guest says that they were not on board',
  },
};

const wordOf = (said: Said, about: About): Html => label(said[about] ?? said.visit);

/** What contradicts each word. */
const OTHERWISE: Record<Says, Said> = {
  absent: { visit: 'I was there' },
  had: SAYS.guest['not had']!,
  'not had': SAYS.seller.had!,
};

interface Read {
  code: string;
  took?: TookPlace;
  about: About;
  side: Side;
  /** Shows the booking anew; else the guest's own are read. */
  again?: Action;
}

/** What becomes of the money when nobody says otherwise, as each side reads it. */
const THEN: Record<Side, Record<Says, Word>> = {
  guest: {
    absent: 'After that only what its rule for cancelling says comes back to you.',
    had: 'After that the money is theirs.',
    'not had': 'After that your money comes back to you.',
  },
  seller: {
    absent: 'After that your rule for cancelling says what goes back, and the rest is yours.',
    had: 'After that the money is yours.',
    'not had': 'After that the money goes back to the guest.',
  },
};

type ToSay = Says | 'otherwise' | 'nothing';

/** What is asked before a word is said. To take one back costs nobody anything, nor does what was paid by hand. */
function asksFor({ side, took }: Read, says: ToSay): Word | null {
  if (says === 'nothing') return null;
  if (says === 'otherwise') return 'Tap again: the other side reads it';
  if (says !== 'had' || side === 'seller') return 'Tap again: the other side reads it and can answer';
  return took?.free ? null : 'Tap again: the money is theirs then';
}

const saying = (read: Read, says: ToSay): Html =>
  tap('sayWord', read.code, says, asksFor(read, says), self, read.again);

/** How the words stand, until when they can be answered and what happens then; nothing while nobody has said one. */
export function wordsSaid(read: Read): Html | false {
  const { took = {}, about, side } = read;
  const { says, by, until, free } = took;
  if (!says || (until && until < now())) return false;
  const waits =
    about === 'help' ? html`Until then no stars for it count.` : !free && html`Until then the money waits.`;
  if (!until)
    return html`<div class="ck-e" role="status"><b>You say different things</b><br>Our team asks you both and decides. ${waits}</div>`;
  const when = untilWhen(until);
  const then = free ? waits : label(THEN[side][says]);
  const answer = (to: 'otherwise' | 'nothing', text: Html, look: string): Html =>
    html`<button class="${look}" ${saying(read, to)}>${text}</button>`;
  if (by === side)
    return html`<div class="x-aside" role="status"><b>${html`You have said: ${wordOf(SAYS[side][says]!, about)}`}</b><br>${html`The other side can say otherwise ${when}.`} ${then} ${
      says !== 'had' && answer('nothing', html`That was a mistake`, 'link')
    }</div>`;
  if (by === 'nobody')
    return html`<div class="ck-e" role="status"><b>Nobody has said whether the boat came</b><br>${html`Say so ${when}.`} ${then}</div>`;
  const told = wordOf(TOLD[says], about);
  const wrong = html`${html`If that is wrong, say so ${when}.`} ${then}`;
  const otherwise = wordOf(OTHERWISE[says], about);
  // Most of what is over was as it should be: it asks for nothing.
  return says === 'had'
    ? html`<p class="mut" role="status">${told}. ${wrong} ${answer('otherwise', otherwise, 'link')}</p>`
    : html`<div class="ck-e" role="status"><p><b>${told}</b><br>${wrong}</p>${answer('otherwise', otherwise, 'btn gold wide')}</div>`;
}

/** The same in a list, in one line: what its reader loses by, or the team decides. They answer where the booking opens. */
export function saidAgainst({ took = {}, about, side }: Pick<Read, 'took' | 'about' | 'side'>): Html | false {
  const { says, by, until } = took;
  if (says && !until) return html`<b>You say different things</b>`;
  if (!says || !until || says === 'had' || by === side || by === 'nobody' || until < now()) return false;
  return html`<b>${wordOf(TOLD[says], about)}.</b> ${html`If that is wrong, say so ${untilWhen(until)}.`}`;
}

/** What can be said of it now. That something is wrong stands small: most of it is as it should be. */
export const wordsToSay = (read: Read): Html[] =>
  (read.took?.may ?? []).map(
    says =>
      html`<button class="${says === 'had' ? 'btn wide' : 'link'}" ${saying(read, says)}>${wordOf(SAYS[read.side][says]!, read.about)}</button>`,
  );

/** Both: how the words stand, and what can be said. */
export function words(read: Read): Html {
  const toSay = wordsToSay(read);
  return html`${wordsSaid(read)}${toSay.length > 0 && html`<div class="x-stack">${toSay}</div>`}`;
}

/** Says a word; one that costs somebody something is asked for once more. */
export async function sayWord(
  code: string,
  says: ToSay,
  asks: Word | null,
  button: HTMLButtonElement,
  again?: Action,
): Promise<void> {
  if (asks && !sure(button, asks)) return;
  await sendOnce(button, () => api('POST', `words/${code}`, { says }));
  await (again ? run(again) : lookAtOrders());
}
