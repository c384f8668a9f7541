/*
 * Lets a business send its papers, its health details and its wish for an identity check, and
 * shows how each stands. The first read and every successful send answer with a whole
 * `ProviderPapers`, which goes through `show`; that compares it with the last one in `PP` and
 * redraws only what differs, so half-filled forms survive. Buttons and forms reach the exported
 * functions by name through the operations table. `PP` is replaced at each opening, and code that
 * waits for an answer compares it by identity before it draws.
 */
import '../../shell/parts/steps.css';
import './papers.css';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { callRoom } from '../../server/link/call-room';
import { paperForm, paperState, sendPaper } from '../../server/papers/paper-form';
import { toRenew } from '../../server/papers/renewing';
import { api } from '../../server/requests/api';
import { openTool } from '../../server/requests/open-tool';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { inTownTime } from '../../shell/calendar/clock-time';
import { dayIn } from '../../shell/calendar/dates';
import { awayFromTown, byWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw, elementsOf } from '../../shell/page';
import { panelError, panelTitle, qzwFlag, qzwStatus } from '../../shell/panel/panel';
import { chips } from '../../shell/parts/chips';
import { choice, field, input, typed } from '../../shell/parts/form';
import { tag } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { PaperKind, ProviderPapers } from './types';

/** Where a business shows the team who its owner is and what it may do: that makes it "Vetted" and gives its badges. */

/** The panel that is open; each opening has a record of its own, so that a late answer finds out. */
let PP = { as: '', papers: undefined as ProviderPapers | undefined, health: false };

/** The papers of a business and what the team has checked. */
export async function qzwPapers(as = workedOn(), go = ''): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwPapers', as, go))) return;
  const panel = { as, papers: undefined, health: false };
  // Must be set before `openTool` is called, since `path()` reads the business from `PP`.
  PP = panel;
  const papers = await openTool<ProviderPapers>('Licences & checks', path(), frame);
  // Another opening during the wait has put its own record in `PP`; this answer would then be
  // drawn into the wrong panel.
  if (!papers || PP !== panel) return;
  show(papers);
  // Only after `show`, because the boxes to jump to do not exist before it.
  if (go) p3Jump(go);
}

/**
 * Reads `PP.as` at the moment of the call, so it has to be called before an `await`, while `PP` is
 * still the panel that sends. `path('/docs')` asks for `provider/papers/docs` of that business.
 */
const path = (more = ''): string => ofBusiness(PP.as, `provider/papers${more}`);

const frame = (): Html =>
  html`<p class="mut">The rule is the same for everyone: no checked ID and no checked licence means no “Vetted” mark and no badges. Papers are kept private and encrypted — only you and the Marhalo Zandrel team can open them.</p><div id="ppTop"></div><div id="pp-roles"></div><div id="pp-verify"></div><h3>Your papers</h3><div id="ppKinds"></div>`;

/** Draws what an answer has changed; what was typed and chosen for the other papers stays. */
function show(papers: ProviderPapers, sent = ''): void {
  const before = PP.papers;
  // Compares one part of the old and the new answer as JSON text. At the first answer there is
  // nothing to compare with, so everything counts as new.
  const isNew = (part: (papers: ProviderPapers) => unknown): boolean =>
    !before || JSON.stringify(part(before)) !== JSON.stringify(part(papers));
  PP.papers = papers;
  panelTitle(html`Licences &amp; checks · ${papers.name}`);
  draw($('ppTop'), state(papers));
  // After a save the health form is redrawn even if nothing differs, so that it shows what the
  // server kept and not what was typed.
  if (isNew(({ health, category }) => [health, category]) || sent === 'roles')
    draw($('pp-roles'), health(papers));
  if (isNew(({ verify }) => verify)) draw($('pp-verify'), identity(papers));
  const kind = (k: string) => (from: ProviderPapers) => from.kinds.find(one => one.k === k);
  // The boxes follow the order of the answer, and a kind that it no longer names drops out.
  // Elements handed back here are moved, not copied, so they keep their typed values and chosen
  // files.
  $('ppKinds')!.replaceChildren(
    ...papers.kinds.map(one => {
      const old = $(`pp-${one.k}`);
      // A box stays if it exists, was not the one just sent and its entry is unchanged. When a
      // permit is sent, the permit's box is made anew, while an unsent licence keeps its number
      // and photo.
      return old && one.k !== sent && !isNew(kind(one.k)) ? old : elementsOf(paperBox(one))[0]!;
    }),
  );
}

/** Leads to the box that deals with something; one that is not there is the owner's ID. */
export function p3Jump(name: string): void {
  const wanted = $(`pp-${name}`);
  // `pp-roles` and `pp-verify` are in the frame from the start, but empty until `show` fills them;
  // an empty one counts as not there.
  const box = wanted?.hasChildNodes() ? wanted : $('pp-owner_id');
  if (!box) return;
  box.scrollIntoView({ behavior: 'smooth' });
  box.classList.add('pp-here');
  setTimeout(() => box.classList.remove('pp-here'), 2500);
}

// ---- how it stands ----

const state = ({ vetted, badges, missing }: ProviderPapers): Html =>
  html`<p class="pp-l">${vetted ? tag(html`Vetted ✓`, 'good') : tag(html`Not vetted yet`)}${badges.map(
    ({ label }) => tag(html`✓ ${serverText(label)}`, 'good'),
  )}</p>${
    missing.length > 0 &&
    html`<h3>Still needed <small class="mut">— tap one to go to it</small></h3>${missing.map(
      ({ k, t, wait }) =>
        html`<button class="missing-row ${wait && 'wait'}" ${tap('p3Jump', k)}><span>${serverText(t)}</span>${
          wait && html`<small>Being checked</small>`
        }<i aria-hidden="true">›</i></button>`,
    )}`
  }`;

// ---- a health business ----

const ticks = (name: string, title: Html, all: [value: string, text: string][], chosen: string[]): Html =>
  html`<fieldset id="pp-${name}" class="chooser"><legend>${title}</legend>${chips(
    'checkbox',
    name,
    all.map(([value, text]) => [value, html`${serverText(text)}`]),
    chosen,
  )}</fieldset>`;

const LEVELS = ['1', '2', '3', '4', '5', '6'];

/**
 * Offers only a link until the server's category is "health" or the owner has followed that link
 * in this panel; then it draws the form.
 */
function health({ category, health: known, roles, depts }: ProviderPapers): Html {
  if (category !== 'health' && !PP.health)
    return html`<button class="link" ${tap('p3MakeH')}>This is a hospital, clinic, pharmacy, vet or laboratory ›</button>`;
  return html`<form class="x-box" novalidate ${on('submit', 'p3Health', self)}><h3>Health business</h3>${ticks(
    'what',
    html`What you are (tick all that apply) *`,
    roles.map(({ k, label }) => [k, label]),
    known.roles,
  )}${choice(
    'level',
    'Level (hospitals and clinics)',
    [['', html`—`], ...LEVELS.map(level => [level, html`Level ${level}`] as const)],
    known.level,
  )}<div class="x-two">${field('phone', 'emergency_phone', 'Emergency phone', {
    value: known.emergency_phone,
  })}${field('text', 'emergency_hours', 'Emergency hours', {
    value: known.emergency_hours,
    placeholder: 'e.g. 24 hours, or 8:00–20:00',
    more: html`maxlength="60"`,
  })}</div>${ticks(
    'depts',
    html`Departments and services`,
    depts.map(one => [one, one]),
    known.depts,
  )}<button class="btn gold wide">Save</button><p class="mut">Each thing you tick asks for its own licence below. The badge shows to guests only after the team has checked it.</p></form>`;
}

export function p3MakeH(): void {
  // Set before drawing, since `health` reads it. It lives only in this panel: nothing reaches the
  // server until the form is saved, and the next opening starts with false.
  PP.health = true;
  draw($('pp-roles'), health(PP.papers!));
  p3Jump('roles');
}

/** Sends something for the business of the open panel. `done` hears of it only while that panel is still open. */
async function send(
  form: HTMLFormElement,
  about: string,
  body: object,
  done: (papers: ProviderPapers) => void,
) {
  // Takes the first `.btn` in the form, so a button with that class placed above the submit button
  // would be disabled in its stead. While disabled it also stops a second send.
  const button = form.querySelector<HTMLButtonElement>('.btn')!;
  if (button.disabled) return;
  button.disabled = true;
  const panel = PP;
  try {
    const papers = await api<ProviderPapers>('POST', path(about), body);
    // What was sent stands on the server even if the panel has changed or the form has gone; only
    // the drawing is skipped.
    if (PP === panel && form.isConnected) done(papers);
  } catch (error) {
    // An error is told even after the form has gone, but then without the panel as its place.
    tell(error, form.isConnected ? panelError : undefined);
  } finally {
    button.disabled = false;
  }
}

export function p3Health(form: HTMLFormElement): Promise<void> | void {
  const data = new FormData(form);
  // `getAll` gives one entry for each ticked box and an empty list for none. At least one role is
  // needed; departments may be empty.
  const [roles, depts] = [data.getAll('what'), data.getAll('depts')];
  if (!roles.length)
    return qzwFlag('pp-what', 'Tick at least one: hospital, clinic, pharmacy, vet or laboratory');
  const [level, emergency_phone, emergency_hours] = ['level', 'emergency_phone', 'emergency_hours'].map(
    name => typed(form, name),
  );
  const details = { roles, level, emergency_phone, emergency_hours, depts };
  return send(form, '/health', details, papers => {
    show(papers, 'roles');
    void run(call('qzwForgetHealth', PP.as));
    qzwStatus('Saved ✓');
  });
}

// ---- who the owner is ----

function identity({ methods, verify }: ProviderPapers): Html {
  // `method` is how the check was done and `want` what was asked for. With `method` set only the
  // heading is left; with just `want` the form stays, so the choice can be changed; with neither
  // it asks for the first time.
  const { method, want, slot, room } = verify;
  const how = methods.find(({ k }) => k === method)?.label;
  const head = html`<h3>How the team checks who you are * ${
    method
      ? tag(html`Checked ✓ · ${serverText(how)}`, 'good')
      : want && tag(html`Asked — waiting for the team`, 'gold')
  }</h3>`;
  if (method) return html`<section class="x-box">${head}</section>`;
  return html`<form class="x-box" novalidate ${on('submit', 'p3Verify', self)}>${head}<p class="mut">Choose one. If you do not show your face on camera or in photos, choose the woman officer or the sworn affidavit.</p>${methods.map(
    ({ k, label }) =>
      html`<label class="check"><input type="radio" name="method" value="${k}" ${k === want && 'checked'} ${on(
        'change',
        'choosePaperCheck',
        self,
      )}>${serverText(label)}</label>`,
  )}<label class="field" ${want !== 'video' && 'hidden'}>Time for the video call (Mon–Sat, 8 am–6 pm)<input id="ppSlot" type="datetime-local" name="slot" value="${slot.replace(
    ' ',
    'T',
  )}">${inTownTime()}</label><button class="btn gold wide">${want ? html`Change` : html`Ask for this check`}</button>${
    want === 'video' && callRoom(room)
  }</form>`;
}

const VIDEO = 'video';

/** Only a video call has a time. */
export function choosePaperCheck(radio: HTMLInputElement): void {
  input(radio.form!, 'slot').closest<HTMLElement>('.field')!.hidden = radio.value !== VIDEO;
}

export function p3Verify(form: HTMLFormElement): Promise<void> | void {
  const method = typed(form, 'method');
  // The input writes 2030-05-06T10:30 and the server's form is 2030-05-06 10:30; `identity` turns
  // it the other way. A time left in the hidden field is not sent with another method.
  const slot = method === VIDEO ? typed(form, 'slot').replace('T', ' ') : '';
  if (!method) return qzwStatus('Choose how the team checks who you are', true);
  if (method === VIDEO && !slot) return qzwFlag('ppSlot', 'Choose a time for the video call');
  return send(form, '/verify', { method, slot }, papers => {
    show(papers);
    // The affidavit is itself a paper to send, so this leads to the box of that name, or to the
    // owner's ID if there is none.
    if (method === 'affidavit') p3Jump(method);
    qzwStatus(
      method === VIDEO
        ? dotted(html`Booked ✓ — join the call at that time`, awayFromTown() && byWhen(slot))
        : method === 'affidavit'
          ? 'Noted ✓ — send the affidavit under Your papers'
          : 'Asked ✓ — the team will call you',
    );
  });
}

// ---- the papers ----

function paperBox({ k, label, required, badge, hint, doc }: PaperKind): Html {
  // Without a document all four are undefined, which leaves the form empty and the notes out.
  const { status, number, expires, note } = doc ?? {};
  const isChecked = status === 'ok';
  // `show`, `p3Jump` and the rows of what is missing find the box by this id. The form is left out
  // only for a checked paper that need not be renewed yet. For a renewal the number is filled in
  // again but the old date is not, so the new one has to be typed.
  return html`<section id="pp-${k}" class="x-box"><h3>${serverText(label)}${required && ' *'} ${paperState(doc)}</h3>${
    badge && html`<p class="mut">Badge: ${serverText(badge)}</p>`
  }${note && html`<p class="bad">${serverText(note)}</p>`}${hint && !isChecked && html`<p class="mut">${serverText(hint)}</p>`}${
    isChecked &&
    html`<p>${number && html`No. ${number}`}${number && expires && ' · '}${expires && html`until ${dayIn(expires, 'dated')}`}</p>`
  }${
    (!doc || !isChecked || toRenew(doc)) &&
    paperForm(`pp-${k}-f`, on('submit', 'p3Doc', k, self), {
      number,
      expires: isChecked ? '' : expires,
      ends: badge ? 'must' : 'never',
      first: isChecked && html`<p>It runs out soon: send the new one. The old one counts until then.</p>`,
    })
  }</section>`;
}

export async function p3Doc(kind: string, form: HTMLFormElement): Promise<void> {
  const panel = PP;
  const papers = await sendPaper<ProviderPapers>(form, path('/docs'), kind);
  // No answer means there is nothing to draw. Otherwise the same test as in `send`: this panel
  // still open, this form still on the page.
  if (!papers || PP !== panel || !form.isConnected) return;
  show(papers, kind);
  // `show` has just replaced the box that was sent, so the jump looks up the new one by its kind.
  p3Jump(kind);
}
