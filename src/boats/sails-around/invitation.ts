/*
 * Builds the sheet for inviting friends to one sail, shares its link, and keeps the host's list of
 * hoped-for names. The sail lives in K23.one: k23Invite puts it there, and sharing and the list
 * read it from there, so the sheet has to open first. A change to the list goes through one queue,
 * sends the whole list to the server, and lets the answer replace K23.one and redraw the names.
 */
import type { Sail } from '../sails/types';
import './sails-around.css';
import { K26 } from '../../places/seat-cart';
import { qzWebBase } from '../../places/sharing/links';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { copied } from '../../shell/copy';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { k29T, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { k23D } from '../sails/days';
import { k26Find } from '../sails/seat-cart';
import { K23 } from '../sails/state';

/** Friends come on board by a link; whoever started the sail notes down whom they hope to see. */

const k23Url = (token: string): string => `${qzWebBase()}/j/${token}`;

/**
 * The token guards against a button or a late answer that belongs to another sail than the one now
 * open: then there is nothing to work on, and the callers stop.
 */
const openOne = (token: string): Sail | undefined => (K23.one?.token === token ? K23.one : undefined);

/**
 * The field shows the address without its scheme to keep it short; k23Share sends or copies the
 * full one.
 */
const link = (token: string): Html =>
  html`<input class="sl-url" readonly aria-label="Link to this sail" value="${k23Url(token).replace(
    /^https?:\/\//,
    '',
  )}" ${tap('selectWholeLink', self)}><button class="btn gold wide" ${tap('k23Share', token)}>Share link</button>`;

export const selectWholeLink = (field: HTMLInputElement): void => field.select();

/**
 * With the cart tab showing and seats in it, both sheets close, the upper one first, and the cart
 * beneath is in view again. Otherwise the sail itself is opened again.
 */
const back = (token: string): Html =>
  S.tab === 'cart' && K26.seats.length
    ? html`<button class="link" ${tap(call('closeSheet', 'sheet2'), call('closeSheet'))}>Back to the cart</button>`
    : html`<button class="link" ${tap('k23Open', token)}>Back to the sail</button>`;

export async function k23Invite(token: string): Promise<void> {
  const still = staying();
  // A sail that is open already is not fetched again. When the request fails, tell reports it and
  // its return value lands in sail, so the check below relies on that value being falsy.
  const sail = openOne(token) ?? (await api<Sail>('GET', `sails/${token}`).catch(tell));
  if (!sail || !still()) return;
  // This has to be set before the sheet is used: k23Share finds the sail by openOne, and the list
  // of names starts from K23.one.
  K23.one = sail;
  openSheet(
    html`${sheetHead(html`Invite friends`, {
      sub:
        sail.mode === 'private'
          ? html`Each friend opens the link and takes their own seat. Each one lowers everyone’s share.`
          : html`Each friend opens the link and takes their own seat. If they cannot come, others can take those seats.`,
    })}${link(token)}${sail.host && hopes(sail)}${back(token)}`,
    'sheet2',
  );
}

/** What goes out with the link. Friends may read it on another day. */
export function inviteText({ title, day, at, jetty }: Partial<Sail>): string {
  // A missing day becomes today, and a missing hour is left out before joining, so no stray space
  // remains. An empty sail thus gives "A sail", today's date and "from Zandrel".
  const when = [nice(day || k23D(0)), at].filter(Boolean).join(' ');
  return k29T(
    '{1} · {2} from {3}. Take your seat:',
    title ? wholeText(title) : k29T('A sail'),
    when,
    wholeText(jetty) || 'Zandrel',
  );
}

export async function k23Share(token: string): Promise<void> {
  const sail = openOne(token);
  if (!sail) return;
  const url = k23Url(token);
  // Closing the phone's own share sheet is no failure.
  if ('share' in navigator)
    return navigator.share({ title: 'Marhalo Zandrel', text: inviteText(sail), url }).catch(() => {});
  // When copying fails too, the guest is sent to the field in the sheet, where a tap selects the
  // whole link.
  if (!(await copied(url))) toast(html`Copy the link above`);
}

// ---- the host's own list ----

const LONGEST = 30;

function onBoard({ people, taken }: Sail): Html {
  if (!taken) return html`No one has taken a seat yet.`;
  return html`${people} [person holds|people hold] ${taken} [seat|seats] so far.`;
}

/**
 * Each button carries the position of its name, not the name itself; k23HopeDel turns it back into
 * a name.
 */
const chips = ({ hoped = [] }: Sail): Html =>
  html`${hoped.map(
    (name, at) =>
      html`<span class="sl-hope">${name}<button aria-label="Remove ${name}" ${tap('k23HopeDel', at)}>×</button></span>`,
  )}`;

const hopes = (sail: Sail): Html =>
  html`<section class="sl-hopes"><h3>Who I hope will come</h3><p class="mut">A list for you only. The app does not message anyone: you send the link yourself.</p><div id="k23h">${chips(
    sail,
  )}</div><form ${on('submit', 'k23HopeAdd', self)}><label class="field"><input name="hope" maxlength="${LONGEST}" aria-label="A name" placeholder="A name" autocomplete="off" autocapitalize="words" enterkeyhint="done"></label><button class="link">Add</button></form><p class="mut">${onBoard(
    sail,
  )}</p></section>`;

/** Answers whether the server took the names. */
async function k23HopeSet(names: string[]): Promise<boolean> {
  // Kept from before the request, since another sail may be open by the time the answer comes.
  const { token } = K23.one!;
  try {
    const sail = await api<Sail>('POST', `sails/${token}/hoped`, { names });
    // A list that shows it opens it again.
    const shown = k26Find(token);
    // Changed in place, so that whoever holds this object sees the new list as well.
    if (shown) Object.assign(shown, sail);
    // If the guest has moved on to another sail, K23.one and the names on the screen stay as they
    // are.
    if (openOne(token)) {
      K23.one = sail;
      draw($('k23h'), chips(sail));
    }
    return true;
  } catch (error) {
    // The failure becomes an answer of false and is not thrown on: a rejected promise would stay
    // in the queue and keep later changes from running.
    tell(error);
    return false;
  }
}

/**
 * The tail of the queue. It starts out resolved, so the first change need not wait for anything.
 * When Amina and Juma are added in quick succession, the second change reads the list only after
 * the first was answered, and sends both names.
 */
let changing = Promise.resolve(true);

/** Each change begins with what the one before has left, so that no name is lost. */
const change = (next: (names: string[]) => string[]): Promise<boolean> =>
  (changing = changing.then(() => k23HopeSet(next(K23.one?.hoped ?? []))));

export async function k23HopeAdd(form: HTMLFormElement): Promise<void> {
  const field = input(form, 'hope');
  const name = field.value.trim();
  // Emptied before the request, so that the next name can be typed while this one is on its way.
  field.value = '';
  // A name that did not arrive stands there again, unless the next one is being typed.
  if (name && !(await change(names => [...names, name]))) field.value ||= name;
}

export async function k23HopeDel(at: number): Promise<void> {
  // The name is looked up at once, because a change still waiting in the queue may shift the
  // positions. Filtering by name means that a name standing there twice goes twice.
  const gone = K23.one?.hoped?.[at];
  await change(names => names.filter(name => name !== gone));
}
