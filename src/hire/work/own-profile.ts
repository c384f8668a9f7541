import './own-profile.css';
import { kept } from '../../server/account/kept';
import { needAccount } from '../../server/account/need-account';
import { writer } from '../../server/account/person';
import { oldStands } from '../../server/changed/old-stands';
import { hasToWait } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { fieldOf, sendFields } from '../../server/requests/field-by-field';
import { tellLater } from '../../server/requests/not-taken';
import { drop } from '../../server/requests/outbox';
import { sendOnce, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, prepare, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { panelError, qzwPanel, qzwStatus, removePanel } from '../../shell/panel/panel';
import { errorUnder } from '../../shell/parts/form';
import { notLoaded } from '../../shell/parts/parts';
import { fitted } from '../../shell/storage/fitted';
import { k29T, serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { lacksOf, STEPS } from './profile-steps';
import type { OwnWork, WorkChanges, WorkProfile, WorkSent } from './profile-types';
import type { WorkCatalog } from './types';

/**
 * Somebody who works for others presents themselves in seven steps. Each change is saved shortly after it is made; once
 * guests see the profile, it changes with a button.
 */

let open: OwnWork | undefined;

/** What the server does not have yet stays on the phone, for whoever has typed it. */
const phone = kept<WorkChanges>('qz-work', {}, undefined, undefined, writer);

/** What of it the server has refused: it goes again with the next change, and when the profile is opened or sent for checking. */
const refused = kept<WorkChanges>('qz-refused-work', {}, undefined, undefined, writer);

const isSeen = ({ p }: OwnWork): boolean => p.status === 'live';

/** The open profile: its buttons are only there while it is. */
export const WK = (): OwnWork => open!;

/** A profile as a server sends it; none is an empty one. */
const ownProfile = (answer: Partial<WorkProfile>): WorkProfile =>
  fitted<WorkProfile>(answer, {
    name: '',
    phone: '',
    headline: '',
    bio: '',
    langs: [],
    areas: [],
    roles: [],
    skills: {},
    rates: {},
    avail: {},
    photos: [],
    docs: [],
    refs: [],
    missing: [],
    badges: [],
    status: 'draft',
    papers_note: '',
    available_until: '',
    blocked: [],
    crew: [],
    video_checks: [],
  });

/** The person's own profile as somebody to hire. */
export async function v328Work(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v328Work'))) return;
  const body = qzwPanel('My work profile', foot(1), close);
  draw(body, html`<p class="mut" role="status">Opening…</p>`);
  try {
    // What was typed last is on its way.
    await closing;
    const [cat, own] = await Promise.all([
      api<WorkCatalog>('GET', 'work/catalog'),
      api<Partial<WorkProfile> | null>('GET', 'me/work'),
      // Whoever types at once and closes it has typed into something.
      prepare(call('wkField', ['name'], self)),
    ]);
    if (!body.isConnected) return;
    const { name = '', phone: number } = SV.user ?? {};
    const left = withChanges(refused.get(), phone.get());
    open = {
      step: 1,
      cat,
      refused: {},
      waiting: { ...(!own?.id && { name, ...(number && { phone: `+${number}` }) }), ...left },
      p: withChanges(ownProfile({ name, phone: number ? `+${number}` : '', ...own }), left),
    };
    wkDraw();
    if (Object.keys(left).length && !isSeen(open)) void wkSaved(open).catch(() => {});
  } catch (error) {
    if (body.isConnected) draw(body, notLoaded(error));
  }
}

/** The profile that was closed last has sent what waited, or could not. */
let closing: Promise<void> | undefined;

function close(): void {
  if (open && isSeen(open)) for (const left of [phone, refused]) left.remove();
  // Whoever has only looked begins no profile.
  else if (open && Object.keys(phone.get()).length)
    closing = wkSaved(open).catch(error => {
      // What was refused is told where everything is that comes later.
      if (hasToWait(error)) tell(error);
    });
  open = undefined;
  removePanel();
}

// ---- the steps ----

const TITLES: Word[] = [
  'What you do',
  'About you',
  'Your skills',
  'Rates & days',
  'Photos of your work',
  'Papers',
  'Send for checking',
];
const LAST = TITLES.length;

const STATUS: Record<WorkProfile['status'], Word> = {
  draft: 'Not sent yet',
  waiting: 'Waiting for the team to check your papers',
  live: 'Live — people can find you in Hire help',
  paused: 'Paused by the team',
};

const foot = (step: number, status: WorkProfile['status'] = 'draft'): Html =>
  html`<div class="qzw-held"><p><b>Not saved yet</b></p><button class="btn gold" ${tap('wkSaveSeen', self)}>Change it for guests</button></div><button class="btn" ${step === 1 && 'disabled'} ${tap('wkGo', step - 1)}>Back</button>${
    step < LAST
      ? html`<button class="btn gold" ${tap('wkGo', step + 1)}>Next</button>`
      : status === 'draft'
        ? html`<button class="btn gold" ${tap('wkGo', step + 1)}>Send for checking</button>`
        : html`<button class="btn" ${tap('qzwClose')}>Close</button>`
  }`;

export function wkGo(step: number): Promise<void> | void {
  if (!open || step < 1) return;
  if (step > LAST) return submit(open);
  open.step = step;
  wkDraw();
  $('qzwB')!.scrollTop = 0;
}

function tabs(own: OwnWork): void {
  const { step, p } = own;
  const lacks = lacksOf(own);
  const look = (at: number): string => (lacks.some(one => one.step === at) ? 'miss' : 'ok');
  draw(
    $('qzwTabs'),
    html`${TITLES.map(
      (title, i) =>
        html`<button class="${p.id !== undefined && i + 1 < LAST && look(i + 1)}" ${i + 1 === step && 'aria-current="step"'} ${tap(
          'wkGo',
          i + 1,
        )}>${i + 1}. ${label(title)}</button>`,
    )}`,
  );
  $('qzwTabs')!.querySelector('[aria-current]')!.scrollIntoView({ block: 'nearest', inline: 'center' });
}

/** Draws the step that is open. What stands in it comes from the profile: whoever is typing goes on where they were. */
export function wkDraw(): void {
  const body = $('qzwB');
  if (!open || !body) return;
  const typing = document.activeElement as HTMLInputElement;
  const [name, caret] = body.contains(typing) && typing.name ? [typing.name, typing.selectionStart] : [''];
  // A paper that is being added is no answer yet, nor is a rate: their forms stay as they are, with the file that was chosen.
  const begun = [$('wkPaper'), $('wkPct')];
  const { step, p } = open;
  tabs(open);
  draw($('qzwF'), foot(step, p.status));
  markUnsent(open);
  draw(
    body,
    html`<p class="mut wk-state">${dotted(
      html`Status: ${p.status in STATUS ? label(STATUS[p.status]) : serverText(p.status)}`,
      p.papers_note && html`<b class="bad">${serverText(p.papers_note)}</b>`,
      ...(step === 1 ? p.badges : []).map(({ l }) => html`✓ ${serverText(l)}`),
    )}</p>${oldStands(p.changes)}${STEPS[step - 1]!.markup(open)}`,
  );
  for (const form of begun) if (form) $(form.id)?.replaceWith(form);
  markRefused(open);
  const field = name && body.querySelector<HTMLInputElement>(`[name="${name}"]`);
  if (!field) return;
  field.focus({ preventScroll: true });
  if (caret != null) field.setSelectionRange(caret, caret);
}

/** The reason stands under its field, too. */
function markRefused({ refused }: OwnWork): void {
  const body = $('qzwB')!;
  for (const [name, why] of Object.entries(refused)) {
    const field = body.querySelector<HTMLInputElement>(`[name="${name}"]`);
    if (field) return errorUnder(field, body, html`${serverText(why)}`);
  }
}

// ---- saving ----

const PAUSE = 600;

const withChanges = <T extends WorkChanges>(before: T, changes: WorkChanges): T => {
  const skills = { ...before.skills };
  for (const [role, answers] of Object.entries(changes.skills ?? {}))
    skills[role] = { ...skills[role], ...answers };
  return { ...before, ...changes, ...((before.skills || changes.skills) && { skills }) };
};

/** Shows changes at once and saves them after a short pause. */
export function wkSave(changes: WorkChanges, at = WK()): void {
  at.p = withChanges(at.p, changes);
  at.waiting = withChanges(at.waiting, changes);
  phone.set(withChanges(at.going ?? {}, at.waiting));
  if (isSeen(at)) {
    if (open === at) qzwStatus();
    return markUnsent(at);
  }
  if (open === at) qzwStatus('Saving…');
  clearTimeout(at.timer);
  at.timer = setTimeout(() => void wkSaved(at).catch(() => {}), PAUSE);
}

/** Until a change of what guests see is saved, the panel says so and asks before it closes. */
function markUnsent(at: OwnWork): void {
  if (open === at) $('qzw')?.toggleAttribute('data-unsent', isSeen(at) && Object.keys(at.waiting).length > 0);
}

/** Puts in force what guests will see. */
export const wkSaveSeen = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, () => wkSaved(WK(), true));

/** What was typed without signal on an earlier day goes out; what guests see waits for its button. */
export async function sendOwnWork(): Promise<void> {
  if (open) return;
  const own = await api<Partial<WorkProfile> | null>('GET', 'me/work');
  if (own?.status === 'live') return;
  const { left, why } = await sendEach(phone.get());
  phone.remove();
  if (!why) return;
  refused.set(withChanges(refused.get(), left));
  await tellRefused(why);
}

const tellRefused = (why: Error): Promise<void> =>
  tellLater('work', k29T('My work profile'), refused.get(), why.message);

/** What became of changes: the answer, and what was refused. */
interface Became {
  saved?: WorkProfile;
  left: WorkChanges;
  refused: OwnWork['refused'];
  why?: Error;
}

/** Sends changes of what nobody sees yet: a field that is refused stays behind alone. */
async function sendEach(changes: WorkChanges): Promise<Became> {
  const became: Became = { left: {}, refused: {} };
  const send = async (part: WorkChanges): Promise<void> => {
    became.saved = await api<WorkProfile>('POST', 'me/work', part);
  };
  await sendFields(changes, send, (part, why) => {
    became.left = { ...became.left, ...part };
    became.refused[fieldOf(why) || Object.keys(part)[0]!] = why.message;
    became.why = why;
  });
  return became;
}

/**
 * Sends what waits, one request after another; what could not be saved waits again. What guests see is sent only when its
 * person has `said` so.
 */
export async function wkSaved(at: OwnWork, said = false): Promise<void> {
  if (isSeen(at) && !said) return;
  clearTimeout(at.timer);
  while (at.sending) await at.sending.catch(() => {});
  if (at.p.id !== undefined && !Object.keys({ ...refused.get(), ...at.waiting }).length) return;
  at.sending = send(at).finally(() => {
    at.sending = undefined;
  });
  await at.sending;
}

async function send(at: OwnWork): Promise<void> {
  const changes = withChanges(refused.get(), at.waiting);
  Object.assign(at, { waiting: {}, going: changes });
  let why: Error | undefined;
  try {
    // What guests see changes as a whole, or not at all.
    const became: Became = isSeen(at)
      ? { saved: await api<WorkProfile>('POST', 'me/work', changes), left: {}, refused: {} }
      : await sendEach(changes);
    ({ why } = became);
    if (why) refused.set(became.left);
    else refused.remove();
    Object.assign(at, { going: {}, refused: became.refused });
    // What was typed meanwhile stays, and so does what was refused.
    at.p = withChanges(ownProfile(became.saved ?? at.p), withChanges(became.left, at.waiting));
    if (Object.keys(at.waiting).length) phone.set(at.waiting);
    else phone.remove();
  } catch (error) {
    Object.assign(at, { waiting: withChanges(changes, at.waiting), going: {} });
    sendsOnline(at);
    at.refused = fieldOf(error) ? { [fieldOf(error)]: (error as Error).message } : {};
    if (open === at) markRefused(at);
    if (open === at && noNetwork(error) && !isSeen(at)) qzwStatus('No signal — saved on this phone');
    else if (open === at) tell(error, panelError);
    throw error;
  }
  if (open === at) {
    drop({ key: 'work' });
    markUnsent(at);
    if (why) tell(why, panelError);
    else qzwStatus('Saved ✓');
    // The last step lists what the server still needs.
    if (at.step === LAST) wkDraw();
    else {
      tabs(at);
      markRefused(at);
    }
  } else if (why) await tellRefused(why);
  if (why) throw why;
}

/** What could not be saved without signal is sent once there is one, by whoever has typed it. */
function sendsOnline(at: OwnWork): void {
  const { token } = SV;
  const again = () => void (SV.token === token && wkSaved(at).catch(() => {}));
  addEventListener('online', again, { once: true });
}

/** Takes an answer of the server into the profile it was asked for. */
export function wkTook(at: OwnWork, answer: Partial<WorkProfile>): void {
  at.p = withChanges(ownProfile({ ...at.p, ...answer }), at.waiting);
  if (open === at) wkDraw();
}

async function submit(at: OwnWork): Promise<void> {
  const button = $('qzwF')!.querySelector<HTMLButtonElement>(':scope > .btn:last-child')!;
  if (button.disabled) return;
  button.disabled = true;
  try {
    await wkSaved(at);
    const sent = await api<WorkSent>('POST', 'me/work/submit', {});
    wkTook(at, sent.ok ? sent.profile : { missing: sent.missing });
    if (sent.ok) toast(html`Sent — the team will check your papers and call your references`, 4000);
  } catch (error) {
    tell(error);
  } finally {
    button.disabled = false;
  }
}
