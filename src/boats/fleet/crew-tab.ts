/*
 * Shows the crew of a boat and changes it, by a search among people who are registered or by
 * registering somebody new. Registering is a chain: upload the photo, create the person, send the
 * papers, then take them on board. What is known of the new person stays in the memory of the
 * place, so a retry goes on with the same person instead of making another. Each action notes its
 * place at the start and touches the screen only while that place is shown. The papers of one
 * person are drawn over the tab, which a redraw brings back.
 */
import { qzwShrink } from '../../media/shrink';
import { sendPhoto } from '../../media/upload';
import { starText } from '../../places/card/stars';
import { paperForm, sendPaper } from '../../server/papers/paper-form';
import { api } from '../../server/requests/api';
import { noNetwork, RequestFailure } from '../../server/requests/failure';
import { newKey } from '../../server/requests/outbox';
import { tell } from '../../server/requests/send-form';
import { isAnswer } from '../../server/requests/sent-once';
import { dotted, type Html, html, label, nothing } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { own } from '../../shell/own';
import { $, draw } from '../../shell/page';
import { panelError, qzwFlag, qzwStatus } from '../../shell/panel/panel';
import { isSure } from '../../shell/parts/ask';
import { choice } from '../../shell/parts/form';
import { tag } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { v327Av } from '../pages/people';
import { forget, isBegun, memoryOf } from './drafts';
import { PERSON } from './fields';
import { area, file, fileIn, isWhole, number, said, text, typedInto } from './inputs';
import { paperBox } from './papers-tab';
import { papersPill } from './pills';
import { change, FL, fleetPath, here, openBoat, type Place, sayWhy, shows, taken } from './state';
import type { CrewPerson, FleetMade, FleetNow, FleetPerson, FoundPerson, OwnBoat } from './types';

/** Who sails a boat: people of the town, or somebody whom its owner registers. */

const redraw = (): void => void run(call('qzwFDraw'));

export const crewTab = (boat?: OwnBoat): Html =>
  html`<h2>Captain &amp; crew</h2><p class="mut">Guests see the captain on the boat page, with the captain's own stars from their trips. People can work on several boats.</p>${
    boat!.crew.length ? boat!.crew.map(row) : html`<p class="mut">No one yet.</p>`
  }<h3>Add someone already on Marhalo Zandrel</h3><label class="field">Name or phone number<input id="fS" name="fS" type="search" autocomplete="off" ${on(
    'input',
    'qzwFSearch',
    value,
  )}></label><div id="flFound"></div><h3>Register someone new</h3>${register(boat!)}`;

/**
 * The pill about papers gives way to "Licensed ✓" once the person is licensed. "Make main" appears
 * only for a captain who is not main yet, and stars only when there are any; a missing count of
 * reviews reads 0.
 */
function row(person: CrewPerson): Html {
  const { id, name, role, role_label, main, licensed, papers, rating, elsewhere } = person;
  return html`<article class="x-box fl-w">${v327Av(person, 44)}<div><b>${name}</b><small>${serverText(role_label)}${
    main && html` · main`
  }</small><span class="fl-p">${licensed ? tag(html`Licensed ✓`, 'good') : papersPill(papers)}${
    rating?.stars && tag(html`${starText(rating.stars)} (${rating.reviews ?? 0})`)
  }</span><span class="fl-b">${!elsewhere && html`<button class="btn" ${tap('qzwFPerson', id)}>Papers</button>`}${
    role === 'captain' &&
    !main &&
    html`<button class="btn" ${tap('qzwFCrew', id, 'captain', true)}>Make main</button>`
  }<button class="btn" aria-label="Take ${name} off this boat" ${tap('qzwFCrewDel', id)}>✕</button></span></div></article>`;
}

// ---- people of the town ----

const PAUSE = 500;
/**
 * Counted after trimming. Two letters send no request and clear the list; the third starts a
 * search.
 */
const LEAST = 3;
let typing = 0;

/**
 * Each new input cancels the wait of the one before, so a request goes out half a second after the
 * last one. Clearing the initial 0 does nothing.
 */
export function qzwFSearch(words: string): void {
  clearTimeout(typing);
  typing = window.setTimeout(() => void search(words.trim()), PAUSE);
}

async function search(words: string): Promise<void> {
  const place = here();
  // A failed search gives undefined, just like words that are too short. The words are encoded
  // because a typed "+" would otherwise be read as a space in the query.
  const found =
    words.length < LEAST
      ? undefined
      : await api<FoundPerson[]>('GET', fleetPath(`/people/search?q=${encodeURIComponent(words)}`)).catch(
          () => undefined,
        );
  // An answer to what was typed before says nothing any more.
  if (!shows(place) || $<HTMLInputElement>('fS')?.value.trim() !== words) return;
  // An empty array still counts as found and leads to "No one found"; undefined empties the list
  // without a word.
  draw($('flFound'), found ? results(found) : nothing);
}

const results = (found: FoundPerson[]): Html =>
  found.length
    ? html`${found.map(
        ({ id, name, phone_end, boats, licensed }) =>
          html`<article class="x-box fl-w"><div><b>${name}</b><small>${dotted(phone_end && `…${phone_end}`, ...boats)}</small>${
            licensed && html`<span class="fl-p">${tag(html`Licensed ✓`, 'good')}</span>`
          }<span class="fl-b"><button class="btn" ${tap('qzwFCrew', id, 'captain', false)}>Captain</button><button class="btn" ${tap(
            'qzwFCrew',
            id,
            'crew',
            false,
          )}>Crew</button></span></div></article>`,
      )}`
    : html`<p class="mut">No one found — register them below.</p>`;

/**
 * The common frame for changes to the crew: work gets the place as it was at the start. After a
 * success the tab is redrawn only if that place is still shown; a failure goes to sayWhy with the
 * same place.
 */
async function crewChange(work: (place: Place) => Promise<unknown>): Promise<void> {
  const place = here();
  try {
    await work(place);
    if (!shows(place)) return;
    redraw();
    qzwStatus('Saved ✓');
  } catch (error) {
    sayWhy(error, place);
  }
}

/**
 * Serves both adding and promoting: the search results send main as false, and "Make main" sends
 * the same request with true for somebody who is already on board.
 */
export const qzwFCrew = (person_id: number, role: string, main: boolean): Promise<void> =>
  crewChange(({ boat }) => change('POST', `/boats/${boat}/crew`, { person_id, role, main }));

/**
 * Without a yes nothing is sent. The place is noted by crewChange, so after the question has been
 * answered.
 */
export async function qzwFCrewDel(id: number): Promise<void> {
  if (!(await isSure(html`Take them off this boat? Their profile stays.`, { yes: html`Take them off` })))
    return;
  await crewChange(({ boat }) => change('DELETE', `/boats/${boat}/crew/${id}`));
}

// ---- somebody new ----

const PAPER = 'image/*,application/pdf';

const IDS: Record<string, Word> = {
  national: 'National ID',
  passport: 'Passport',
  alien: 'Alien ID',
};

const register = ({ name }: OwnBoat): Html =>
  html`${text(PERSON.name, 'Name *', { more: html`autocapitalize="words"` })}${text(PERSON.phone, 'Phone', {
    placeholder: html`07…`,
    more: html`type="tel" inputmode="tel"`,
  })}<div class="x-two">${choice(
    PERSON.role.id,
    'Role',
    FL.d.roles.map(({ k, label }) => [k, html`${serverText(label)}`] as const),
    'captain',
  )}${number(PERSON.years, 'Years at sea')}</div>${text(PERSON.langs, 'Languages', {
    placeholder: html`Kiswahili, English, Italian`,
  })}${area(PERSON.bio, 'About them')}${file(PERSON.face, html`Photo of their face`, 'image/*')}${choice(
    PERSON.id_type.id,
    'ID',
    Object.entries(IDS).map(([key, name]) => [key, label(name)] as const),
    'national',
  )}${text(PERSON.id_no, 'ID number (only the last 4 are kept)')}${file(PERSON.id_front, html`Photo of the ID`, PAPER)}<div class="x-two">${text(
    PERSON.licence_no,
    'Licence (captains)',
    { placeholder: 'Coxswain / master no.' },
  )}${text(PERSON.licence_expires, 'Expires', { more: html`type="date"` })}</div>${file(
    PERSON.licence,
    html`Photo of the licence`,
    PAPER,
  )}<button id="fpGo" class="btn gold wide" ${tap('qzwFPersonAdd', self)}>Register and add to ${name}</button>`;

/** Whether somebody new was begun: the choices alone say nothing. */
const { role: _role, id_type: _id, ...TYPED } = PERSON;

/**
 * True lets the caller go on, also when there was nothing to register. Whatever is in the secret
 * of the memory counts as begun too, unless it is just spaces.
 */
export async function registerTyped(place: Place): Promise<boolean> {
  if (!isBegun(TYPED, place) && !memoryOf(place).secret?.trim()) return true;
  const button = $<HTMLButtonElement>('fpGo');
  if (button) return qzwFPersonAdd(button);
  // The papers of somebody else are open: this leads back to what was begun.
  redraw();
  return false;
}

/** Registers somebody with their papers and takes them on board. */
export async function qzwFPersonAdd(button: HTMLButtonElement): Promise<boolean> {
  // The role is split off because it belongs to the request that takes the person on board, not to
  // the person.
  const { role, ...typed } = typedInto(PERSON);
  if (!isWhole(PERSON, typed)) return false;
  // Nothing waits between this check and the next line, so a second tap cannot start a second
  // chain.
  if (button.disabled) return false;
  button.disabled = true;
  const place = here();
  // These fields and the files below are read before the first wait, since the form may have been
  // redrawn or left by the time they are sent.
  const [number, expires] = [said(PERSON.licence_no), said(PERSON.licence_expires)];
  const [face, id, licence] = [PERSON.face, PERSON.id_front, PERSON.licence].map(fileIn);
  try {
    // Gives the id that all later steps need. The kind of licence is filled in only when a licence
    // number was typed.
    const person_id = await made(place, { ...typed, licence_kind: number && 'Coxswain / master' }, face);
    if (id ?? licence) say(place, 'Sending the papers…');
    // The papers go one after the other. If one fails, the chain stops here, but the id stays in
    // memory, so the next try skips creating the person and sends the papers again.
    if (id) await sendFile(place, person_id, 'id_front', id);
    if (licence) await sendFile(place, person_id, 'licence', licence, number, expires);
    // Last in the chain: a person whose papers did not get through is registered but not yet on
    // board.
    await change('POST', `/boats/${place.boat}/crew`, { person_id, role, main: false }, {}, place.fleet);
    forget(PERSON, place);
    // Cleared only after every step has succeeded. Any earlier, a retry after a failed paper would
    // no longer know the id and would register the same person again.
    Object.assign(memoryOf(place), { secret: '', made: undefined });
    if (shows(place)) redraw();
    say(
      place,
      (id ?? licence)
        ? 'Registered ✓ — the team will check the papers'
        : 'Registered ✓ — now send their papers',
    );
    return true;
  } catch (error) {
    // Only a failure frees the button; after a success the redraw brings a new one.
    button.disabled = false;
    // A view that was left and a lost network come first, as neither says anything about the
    // fields. A 409 points at the phone only while no id is known, because then it was the
    // creation that was refused.
    if (!shows(place) || noNetwork(error)) sayWhy(error, place);
    // Whoever is registered by now was refused for another reason.
    else if (error instanceof RequestFailure && error.status === 409 && !memoryOf(place).made?.id)
      qzwFlag(PERSON.phone.id, 'This phone is already registered — search for them above');
    else tell(error, why => panelError(html`${why} — what you typed is kept, try again`));
    return false;
  }
}

const say = (place: Place, words: Word): void => {
  if (shows(place)) qzwStatus(words);
};

/** The number of the new person; one whom an earlier try has made is not made again. */
async function made(place: Place, typed: ReturnType<typeof typedInto>, face?: File): Promise<number> {
  const memory = memoryOf(place);
  // Name and phone decide whether it is the same person. With both unchanged, a retry uses what is
  // in memory; another phone starts over with a new key.
  const who = `${typed.name} ${typed.phone}`;
  if (memory.made?.who !== who) {
    if (face) say(place, 'Uploading the photo…');
    // The memory is written after the upload. A failed upload therefore leaves no half-made entry,
    // and a later retry finds the address of the photo in sent and does not upload it again.
    const photo = face && (await sendPhoto((await qzwShrink(face)).file)).url;
    // Key and body are kept together: while no answer is known, the next try repeats both
    // unchanged, even if another field was edited in between.
    memory.made = { who, key: newKey(), sent: { ...typed, photo } };
  }
  const { made } = memory;
  // An earlier try got as far as creating the person, so no request is needed.
  if (made.id) return made.id;
  try {
    const { id } = await change<FleetMade>('POST', '/people', made.sent, { key: made.key }, place.fleet);
    made.id = id;
    return id;
  } catch (error) {
    // What was refused is sent anew, as it is typed by then.
    if (isAnswer(error)) memory.made = undefined;
    // Thrown on so that the chain in qzwFPersonAdd stops and chooses the message. Without an
    // answer the entry stays, and the next try repeats it under the same key.
    throw error;
  }
}

async function sendFile(
  { fleet }: Place,
  person: number,
  kind: string,
  paper: File,
  no = '',
  expires = '',
): Promise<void> {
  const form = new FormData();
  // FormData would turn undefined into the word "undefined", so number and expiry default to empty
  // texts; for an ID both are sent empty.
  for (const [name, said] of Object.entries({ kind, number: no, expires })) form.append(name, said);
  // Images are made smaller before sending; a PDF goes as it is.
  form.append('file', paper.type.startsWith('image/') ? (await qzwShrink(paper)).file : paper);
  await change('POST', `/people/${person}/docs`, form, undefined, fleet);
}

// ---- the papers of a person ----

const PAPERS: Record<string, Word> = {
  id_front: 'ID (front)',
  id_back: 'ID (back)',
  licence: 'Captain licence',
};

/**
 * The crew of the open boat comes before the people of the whole fleet. If the id is in neither,
 * qzwFPerson draws nothing.
 */
const personWith = (id: number): FleetPerson | undefined =>
  openBoat()?.crew.find(person => person.id === id) ?? FL.d.people.find(person => person.id === id);

/**
 * Replaces the content of the tab, the registration form included. That is why registerTyped may
 * find no button and has to redraw first.
 */
export function qzwFPerson(id: number): void {
  const person = personWith(id);
  if (!person) return;
  qzwStatus();
  const { name, licensed, papers, papers_note, id_type = '', id_last4 } = person;
  draw(
    $('flt'),
    html`<h2>${name}</h2><p class="fl-p">${licensed ? tag(html`Licensed ✓`, 'good') : papersPill(papers)}${
      id_last4 && html`<span>${label(own(IDS, id_type) ?? 'ID')} …${id_last4}</span>`
    }</p>${papers_note && html`<p class="bad">${serverText(papers_note)}</p>`}${Object.entries(PAPERS).map(
      ([kind, title]) => paperOfPerson(person, kind, title),
    )}<button id="fqBack" class="btn wide" ${tap('qzwFDraw')}>Back to the crew</button>`,
  );
  // The panel would otherwise keep the position of the crew list and could open in the middle of
  // the papers.
  $('qzwB')!.scrollTop = 0;
}

function paperOfPerson(
  { id, docs, licence_no, licence_expires }: FleetPerson,
  kind: string,
  title: Word,
): Html {
  const formId = `fq_${kind}`;
  // Only the licence can have an expiry date and brings its known number and date into the form;
  // both sides of the ID are sent without them.
  const licence = kind === 'licence';
  return paperBox(
    formId,
    label(title),
    docs.find(doc => doc.kind === kind),
    {
      form: paperForm(formId, on('submit', 'qzwFPersonDoc', id, kind, self), {
        ends: licence ? 'may' : 'never',
        ...(licence && { number: licence_no, expires: licence_expires }),
      }),
    },
  );
}

export async function qzwFPersonDoc(id: number, kind: string, form: HTMLFormElement): Promise<void> {
  const place = here();
  const now = await sendPaper<FleetNow>(form, fleetPath(`/people/${id}/docs`), kind);
  if (!now) return;
  // Has to come before the redraw, which looks the person up again and should find the new paper.
  taken(now, place.fleet);
  // The place can be the same although the user has gone back to the crew. The form is no longer
  // in the page then, and drawing the person would pull them back.
  if (shows(place) && form.isConnected) {
    qzwFPerson(id);
    qzwStatus('Sent ✓ — the team will check it');
  }
}
