import './own-profile.css';
import { kept } from '../../server/account/kept';
import { needAccount } from '../../server/account/need-account';
import { type Beginner, begunBy, NOBODY, whose, writer } from '../../server/account/person';
import { savesItself, WAITS } from '../../server/account/saves-itself';
import { oldStands } from '../../server/changed/old-stands';
import { api } from '../../server/requests/api';
import { fieldOf, sendFields } from '../../server/requests/field-by-field';
import { tellLater } from '../../server/requests/not-taken';
import { sendOnce, signInFirst, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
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

/** One for each person who was here: it goes on saving itself when its screen has closed. */
const all: OwnWork[] = [];
const profileOf = (by: Beginner): OwnWork | undefined => all.find(one => one.by() === by());

/**
 * What the server does not have yet stays on the phone, for whoever has typed it. What it has refused goes again with the
 * next change, and when the profile is opened or sent for checking.
 */
const typedBy = (by: Beginner) => kept<WorkChanges>('qz-work', {}, undefined, undefined, by);

const unsaved = ({ by }: OwnWork): WorkChanges => typedBy(by).get();
const isEmpty = (changes: object): boolean => Object.keys(changes).length === 0;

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
  const body = qzwPanel('My work profile', foot(1), close, () => typedBy(open!.by).remove());
  draw(body, html`<p class="mut" role="status">Opening…</p>`);
  try {
    const [at] = await Promise.all([
      read(),
      // Whoever types at once and closes it has typed into something.
      prepare(call('wkField', ['name'], self)),
    ]);
    if (!body.isConnected) return;
    open = Object.assign(at, { step: 1, refused: {} });
    wkDraw();
    if (!isEmpty(unsaved(at))) void wkSaved(at);
  } catch (error) {
    if (body.isConnected) draw(body, notLoaded(error));
  }
}

/** The person's profile with what only the phone has. */
async function read(): Promise<OwnWork> {
  const by = begunBy();
  const saved = profileOf(by)?.saved;
  const [cat, own] = await Promise.all([
    api<WorkCatalog>('GET', 'work/catalog'),
    // A browser holds back whoever reads an address to which something is being sent.
    api<Partial<WorkProfile> | null>('GET', `me/work?t=${now()}`, undefined, {}),
  ]);
  const at = Object.assign(profileOf(by) ?? begin(cat, by), { cat });
  // Until the beginning of 2027 what the town had refused lay apart.
  const refused = kept<WorkChanges>('qz-refused-work', {}, undefined, undefined, by);
  if (!isEmpty(refused.get())) typedBy(by).set(withChanges(refused.get(), unsaved(at)));
  refused.remove();
  // What was saved meanwhile is newer.
  if (at.saved === saved) {
    const { name = '', phone: number } = SV.user ?? {};
    at.known = own?.id === undefined ? { name, ...(number && { phone: `+${number}` }) } : {};
    at.p = withChanges(ownProfile({ ...own, ...at.known }), unsaved(at));
  }
  return at;
}

function begin(cat: WorkCatalog, by: Beginner): OwnWork {
  const at: OwnWork = {
    step: 1,
    cat,
    refused: {},
    known: {},
    p: ownProfile({}),
    by,
    saving: savesItself(
      async () => isSeen(at) || (await send(at)),
      why => {
        if (open === at) qzwStatus(WAITS[why]);
      },
      by,
    ),
  };
  typedBy(by).elsewhere(() => void follow(at));
  all.push(at);
  return at;
}

/** Another tab has changed what waits, has sent it or left it: whoever is writing here gets new buttons only. */
async function follow(at: OwnWork): Promise<void> {
  if (open !== at) return;
  if (isEmpty(unsaved(at))) await read().catch(() => {});
  else at.p = withChanges(at.p, unsaved(at));
  if (document.hasFocus()) markUnsent(at);
  else wkDraw();
}

function close(): void {
  const at = open;
  open = undefined;
  removePanel();
  // Whoever has only looked begins no profile.
  if (!at || isSeen(at) || isEmpty(unsaved(at))) return;
  void wkSaved(at).then(saved => {
    // What was refused is told where everything is that comes later.
    if (!saved) toast(label(WAITS['no answer']));
  });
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
    )}</p>${oldStands(p.changes)}${STEPS[step - 1]!(open)}`,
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
  typedBy(at.by).set(withChanges(unsaved(at), changes));
  if (open === at) qzwStatus(isSeen(at) ? undefined : 'Saving…');
  markUnsent(at);
  if (!isSeen(at)) at.saving.soon(PAUSE);
}

/** Until a change of what guests see is saved, the panel says so and asks before it closes. */
function markUnsent(at: OwnWork): void {
  if (open === at) $('qzw')?.toggleAttribute('data-unsent', isSeen(at) && !isEmpty(unsaved(at)));
}

/** Puts in force what guests will see. */
export const wkSaveSeen = (button: HTMLButtonElement): Promise<boolean> => sendOnce(button, () => send(WK()));

/** What was typed on an earlier day, or in another tab, goes out; what guests see by now waits for its button. */
export async function sendOwnWork(): Promise<void> {
  const at = profileOf(writer);
  if (!at || !isSeen(at)) await wkSaved(await read());
}

/** Sends what waits of a profile that guests do not see yet; false when it has to wait. */
export const wkSaved = ({ saving }: OwnWork): Promise<boolean> => saving.now();

async function send(at: OwnWork): Promise<void> {
  const { by, known, p } = at;
  const typed = typedBy(by);
  if (p.id !== undefined && isEmpty(unsaved(at))) return;
  if (p.id === undefined) typed.set(withChanges(known, unsaved(at)));
  at.refused = {};
  let saved = p;
  let why: Error | undefined;
  const sendPart = async (part: WorkChanges): Promise<void> => {
    saved = ownProfile(await api<WorkProfile>('POST', 'me/work', part));
    at.saved = saved;
  };
  const leaveOut = (part: WorkChanges, error: Error): void => {
    typed.set(withChanges(part, unsaved(at)));
    at.refused[fieldOf(error) || Object.keys(part)[0]!] = error.message;
    why = error;
  };
  // What guests see changes as a whole, or not at all.
  await sendFields({ ...typed, by }, sendPart, leaveOut, undefined, isSeen(at));
  if (isEmpty(unsaved(at))) typed.remove();
  at.p = withChanges(saved, unsaved(at));
  const isShown = open === at;
  await tellLater('work', k29T('My work profile'), unsaved(at), isShown ? '' : why?.message, by);
  if (!isShown) return;
  markUnsent(at);
  if (why) tell(why, panelError);
  else qzwStatus('Saved ✓');
  // The last step lists what the server still needs.
  if (at.step === LAST) wkDraw();
  else {
    tabs(at);
    markRefused(at);
  }
}

/** Takes an answer of the server into the profile it was asked for. */
export function wkTook(at: OwnWork, answer: Partial<WorkProfile>): void {
  at.p = withChanges(ownProfile({ ...at.p, ...answer }), unsaved(at));
  if (open === at) wkDraw();
}

async function submit(at: OwnWork): Promise<void> {
  const button = $('qzwF')!.querySelector<HTMLButtonElement>(':scope > .btn:last-child')!;
  if (button.disabled) return;
  button.disabled = true;
  try {
    if (!(await wkSaved(at))) return void (whose() === NOBODY && signInFirst());
    if (!isEmpty(at.refused)) return;
    const sent = await api<WorkSent>('POST', 'me/work/submit', {});
    wkTook(at, sent.ok ? sent.profile : { missing: sent.missing });
    if (sent.ok) toast(html`Sent — the team will check your papers and call your references`, 4000);
  } catch (error) {
    tell(error);
  } finally {
    button.disabled = false;
  }
}
