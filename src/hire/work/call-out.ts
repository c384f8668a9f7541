/*
 * Calls for help in a hurry, shows what became of the call, and lets a helper accept it or give it
 * back. The form is built from the catalog, which is kept in a module variable and has to be read
 * first. Sending the form yields an id; with it v329CallSee reads the call from the server, and
 * state chooses the sheet by who is looking and how far the call has come. After a cancellation or
 * a lost race the call is read again, so the sheet shows the server's view and not a guess of the
 * phone.
 */
import './work-page.css';
import { LETTERS } from '../../places/limits';
import { needAccount } from '../../server/account/need-account';
import { api, img } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { dial, sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { CallOut, CallOutSent, CallOutTaken, WorkCatalog } from './types';

/** Help at once: the call goes to people who are free now, and the first to accept gets the number. */

/** Who is called in a hurry, in the order in which they are offered. */
const CALLED =
  'plumber electrician fundi ac_repair carpenter babysitter househelp cook driver porter mechanic phone_repair locksmith'.split(
    ' ',
  );

/** What people do here, as it was last read. */
let catalog: Pick<WorkCatalog, 'roles' | 'areas'> = { roles: [], areas: [] };

/**
 * Replaces the catalog only once the answer is there: a failed read leaves the last one in place.
 * The form takes no argument and reads this variable, so it must not be drawn before this has
 * settled.
 */
async function readCatalog(): Promise<void> {
  catalog = await api<WorkCatalog>('GET', 'work/catalog');
}

/**
 * A role that the catalog does not know, or a catalog that was not read, gives the key itself:
 * "plumber" stays "plumber".
 */
const roleName = (role: string): string =>
  serverText(catalog.roles.find(({ key }) => key === role)?.label ?? role);

/** The form that calls somebody to a job at once. */
export async function v329Callout(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v329Callout'))) return;
  await openPage(readCatalog, form);
}

/** What is likely meant is chosen already. */
const options = (all: [value: string, text: string][], chosen?: string): Html[] =>
  all.map(
    ([value, text]) => html`<option value="${value}" ${value === chosen && 'selected'}>${text}</option>`,
  );

function form(): Html {
  // The order is that of CALLED, not of the catalog: a catalog with driver, tailor and plumber
  // offers plumber, then driver, and no tailor.
  const roles = CALLED.filter(role => catalog.roles.some(({ key }) => key === role));
  return html`${sheetHead(html`⚡ Help now`, {
    sub: html`Your request goes to people with a checked profile who marked themselves free now. The first to accept calls you. Evening and emergency rates can be higher — they tell you the price when they call, before they come.`,
  })}<form novalidate ${on(
    'submit',
    'v329CalloutGo',
    self,
  )}><label class="field">Who do you need?<select name="role">${options(
    roles.map(role => [role, roleName(role)]),
  )}</select></label><label class="field">Where<select name="area">${options(
    catalog.areas.map(area => [area, area]),
    XS.area,
  )}</select></label>${field('text', 'place', 'House, lane or landmark', {
    enter: 'next',
    more: html`maxlength="120"`,
  })}<label class="field">What is wrong?<textarea name="note" rows="2" maxlength="${LETTERS.toWorker}" dir="auto" placeholder="e.g. a pipe is leaking in the kitchen"></textarea></label>${field(
    'phone',
    'phone',
    'Your phone',
    { value: SV.user?.phone && `+${SV.user.phone}` },
  )}<button class="btn gold wide">Send to people free now</button></form>`;
}

export function v329CalloutGo(form: HTMLFormElement): Promise<void> | void {
  if (!typed(form, 'place'))
    return fieldError(form, 'place', 'So that they find you: a house, lane or landmark');
  return sendForm(form, 'phone', async () => {
    // Values are matched by position: the names on the left and in the list must stay in the same
    // order, or an area goes out as a role.
    const [role, area, place, note, phone] = ['role', 'area', 'place', 'note', 'phone'].map(name =>
      typed(form, name),
    );
    const sent = await oneTap<CallOutSent>(
      'callouts',
      { role, area, place, note, phone },
      {
        what: html`${roleName(role!)}`,
      },
    );
    if (!sent) return;
    // Whoever has closed the form meanwhile gets the message alone; no sheet opens over what they
    // are doing now.
    if (!stillOpen(form)) return toast(html`${serverText(sent.message)}`, 5000);
    openSheet(
      html`${sheetHead(html`⚡ Sent`)}<p>${serverText(sent.message)}</p><div class="x-stack"><button class="btn" ${tap(
        'v329CallSee',
        sent.id,
      )}>See who is coming</button></div>`,
    );
  });
}

// ---- what became of it ----

export async function v329CallSee(id: number): Promise<void> {
  if (!needAccount(call('v329CallSee', id))) return;
  // Without it the trade stands there as its key.
  if (!catalog.roles.length) await readCatalog().catch(() => {});
  await openPage<CallOut>(`callouts/${id}`, state);
}

const number = (phone?: string): Html => html`<b class="co-no">${phone && dial(phone)}</b>`;

/**
 * An empty place counts as none: place "" with area "Harbour" gives "Harbour".
 */
const where = ({ place, area }: Pick<CallOut, 'place' | 'area'>): string => place || area;

/**
 * The first case that fits wins, so the order matters. Whoever accepted comes first: a member of
 * the team who took the call also has client_phone without being the asker, and would otherwise
 * get the team's sheet, which has no button to give it back. The asker keeps the cancel button
 * even when somebody is on the way.
 */
function state(one: CallOut): Html {
  const { id, taken, status, note, role, mine, client_phone } = one;
  if (taken?.me)
    return html`${sheetHead(html`⚡ Your call-out`)}<p><b>${where(one)}</b></p><p>${note}</p><p>Client: ${number(client_phone)}</p><button class="btn wide" ${tap('giveCallOutBack', id, self)}>I can’t come</button>`;
  if (taken?.phone)
    return html`${sheetHead(html`⚡ ${taken.name} is coming`, {
      picture:
        taken.photo &&
        html`<span class="wk-face co-face"><img src="${img(taken.photo)}" alt="" data-lost="remove"></span>`,
    })}<p>They will call you. Their number: ${number(taken.phone)}</p>${mine && offButton(id)}`;
  // Somebody of the town's team.
  if (client_phone && !mine)
    return html`${sheetHead(html`⚡ Call-out: ${roleName(role)}`)}<p><b>${where(one)}</b></p><p>${note}</p><p role="status">${
      taken ? html`⚡ ${taken.name} is coming` : waiting(one)
    }</p><p>Client: ${number(client_phone)}</p>`;
  // For those who could still take it: nobody has, it is not their own call, and the client's
  // number has not been given to them.
  if (status === 'open' && !client_phone && !taken && !mine)
    return html`${sheetHead(html`⚡ Call-out: ${roleName(role)}`)}<p><b>${one.area}</b></p><p>${one.place}</p><p>${note}</p><div class="x-stack"><button class="btn gold" ${tap(
      'v329Take',
      id,
      self,
    )}>I can go now</button></div><p class="mut x-text">The first to accept gets the client’s number.</p>`;
  // What is left is mostly waiting. The asker of an open call can cancel it, and of a closed one
  // can start anew; for others there is only the second look.
  return html`${sheetHead(html`⚡ Call-out`)}<p role="status">${waiting(one)}</p><div class="x-stack"><button class="btn" ${tap(
    'v329CallSee',
    id,
  )}>Check again</button>${mine && status === 'open' && offButton(id)}${
    mine && status === 'closed' && html`<button class="btn" ${tap('v329Callout')}>Try again</button>`
  }</div>`;
}

const offButton = (id: number): Html =>
  html`<button class="btn wide" ${tap('callOff', id, self)}>Cancel request</button>`;

/** Whoever asked does not need it any more: nobody comes in vain. */
export async function callOff(id: number, button: HTMLButtonElement): Promise<void> {
  if (await sendOnce(button, () => api('POST', `callouts/${id}/cancel`, {}))) await v329CallSee(id);
}

/**
 * Taken is asked before the status, so a call that is still "open" but has a taker never reads as
 * waiting.
 */
function waiting({ status, taken }: CallOut): Html {
  if (taken) return html`Somebody was faster — this one is taken.`;
  return status === 'open' ? html`Waiting for someone to accept…` : html`Closed.`;
}

/** Whoever has accepted gives it back: the others are asked again. */
export async function giveCallOutBack(id: number, button: HTMLButtonElement): Promise<void> {
  const done = await sendOnce(button, () => api('POST', `callouts/${id}/cannot`, {}));
  // If it did not go through, the sheet stays, and with it the button for another try.
  if (!done) return;
  toast(html`The guest is told`);
  closeSheetOf(button);
}

/**
 * sendOnce tells only whether something went through. Here the client's number from the answer and
 * the status of a failure are needed, so the button is locked by hand, before the request starts.
 */
export async function v329Take(id: number, button: HTMLButtonElement): Promise<void> {
  button.disabled = true;
  try {
    const { place, note, client_phone } = await api<CallOutTaken>('POST', `callouts/${id}/take`, {});
    openSheet(
      html`${sheetHead(html`⚡ It's yours`)}<p><b>${place}</b></p><p>${note}</p><p>Call the client now: ${number(client_phone)} — tell them your price first.</p><button class="btn wide" ${tap('giveCallOutBack', id, self)}>I can’t come</button>`,
    );
  } catch (error) {
    // Free again for another try, for instance after a lost connection; after a 409 the call is
    // read anew as well.
    button.disabled = false;
    tell(error);
    // Somebody was faster, or it is over: the sheet says so from then on.
    if (error instanceof RequestFailure && error.status === 409) await v329CallSee(id);
  }
}
