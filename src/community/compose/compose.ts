/*
 * Builds the sheet in which a community post is written, keeps its draft while it is edited, and
 * sends it. k30Compose gets the draft for the way it was begun and shares its media and tag arrays
 * with K30, so the tile row and the tag search work on the same lists. Input runs keepPost, which
 * copies the fields into the draft and stores it. k30Post checks the post and send gives it an
 * idempotency key; a reply leads to posted, a failure to notPosted. A request holds on to its own
 * draft, since another one may be opened meanwhile.
 */
import { LETTERS } from '../../places/limits';
import { isSure } from '../../shell/parts/ask';
import { searchField } from '../../shell/parts/search-field';
import './compose.css';
import { QZ_AREAS } from '../../places/catalogue/area-names';
import { needAccount, needName } from '../../server/account/need-account';
import { isRefused } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { newKey } from '../../server/requests/outbox';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, on, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { noNumber } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { typedNumber } from '../../shell/text/text';
import { toast, xOffline } from '../../shell/toast';
import { toChosen } from '../../shell/touch/to-chosen';
import { go } from '../../shell/views/views';
import { circleOptions, circleWith, k27Cir } from '../circles/load';
import { questionBox, questionButton, questionOf, typedQuestion } from '../circles/question';
import { K27 } from '../circles/state';
import { loadPosts } from '../feed/load';
import { SECTIONS, type Section } from '../kinds';
import { K30_SECS } from '../sections';
import { K30 } from '../state';
import type { NewPost, PostDraft, Posted, Question } from '../types';
import { type Draft, draftFor, findFiles, forgetDraft, isBlank, keepDrafts } from './draft';
import { cmAgain, cmPickers, cmRow, drawRow } from './media-row';
import { asked } from './share-booking';
import { k30TagDraw } from './tags';
import { sentMedia, takeOut, uploading } from './uploads';

/** Writing a post for the town's page. */

/** The post of the open sheet, and how that was opened. */
let draft: Draft;
/**
 * Kept so that beginPostAnew, and the account check in k30Post, can open the sheet with the same
 * start again.
 */
let begun: NewPost = {};

/** Opens the sheet; an unfinished post is there again as it was left. */
export function k30Compose(start: NewPost = {}): void {
  if (!needName(call('k30Compose', start))) return;
  begun = start;
  draft = draftFor(start);
  // These are the draft's own arrays, not copies: a tag pushed to K30.tags is in the draft when
  // keepDrafts stores it. This must come before sheet, whose tile row reads K30.media. An oid of 0
  // means no booking.
  Object.assign(K30, { media: draft.media, tags: draft.tags, oid: start.order_id ?? 0 });
  openSheet(sheet(start));
  toChosen(document.querySelector('.k30sec')!);
  k30TagDraw();
  showState();
  // The sheet does not wait for the circles. Their options are drawn again when they have come,
  // with the choice that the draft holds by then.
  void k27Cir().then(() => draw($('k30ci'), circleOptions(draft.circle)));
  // Files picked before a reload must be back from the phone's database before their upload can go
  // on.
  void findFiles(draft).then(() => cmAgain('cmMedia'));
}

function sheet({ title, order_id }: NewPost): Html {
  const { sec, body, area, fish, kg, circle, question } = draft;
  // Tags, area and circle do not count for isBlank, so a draft with only those offers no fresh
  // start.
  const tools = !isBlank(draft) && html`<button class="link" ${tap('beginPostAnew')}>Start anew</button>`;
  const sections = SECTIONS.filter(one => one !== 'teams' || K30.team);
  return html`${sheetHead(html`<span class="cm-title">${title ?? html`Share with Zandrel`}</span>`, { tools })}<div id="k30w" ${on(
    'input',
    'keepPost',
  )}><div class="k30sec chip-row hscroll" role="group" aria-label="Section">${sections.map(one =>
    section(one, one === sec),
  )}</div><textarea id="k30cb" rows="4" maxlength="${LETTERS.post}" dir="auto" aria-label="Your words" placeholder="What happened? A moment, a thank you, a question…">${body}</textarea>${cmRow(
    'cmMedia',
  )}<div class="k30bar">${cmPickers('cmMedia')}${questionButton(question)}</div><div class="k30bar"><select id="k30car" aria-label="Where"><option value="">Where?</option>${QZ_AREAS.map(
    (name: string) => html`<option ${name === area && 'selected'}>${name}</option>`,
  )}</select><select id="k30ci" aria-label="Post in">${circleOptions(circle)}</select></div><div id="k27qw">${questionBox(question)}</div><div class="field k30tq">Tag a place or business${searchField(
    'Tag a place or business',
    on('input', 'k30TagFind'),
    { id: 'k30tq', placeholder: 'Type part of its name' },
  )}</div><div id="k30tr"></div><div id="k30tgl"></div>${sells() && dayCatch(fish, kg)}${
    order_id &&
    html`<p class="k30bk">${ki('check')} Your post will carry "Booked through Marhalo Zandrel".</p>`
  }</div><button class="btn gold wide" id="k30go" ${tap('k30Post')}>Post</button><p id="k30st" role="status"></p><p class="k30nt mut">Be kind. Your first post is read by the team before it shows.</p>`;
}

const section = (sec: Section, chosen: boolean): Html =>
  html`<button class="${chosen && 'on'}" aria-pressed="${String(chosen)}" data-sec="${sec}" ${tap('k30Sec', sec)}>${label(K30_SECS[sec])}</button>`;

const sells = (): boolean => SV.user?.role === 'provider' || SV.shop !== null || K30.team;

const dayCatch = (fish: string, kg: string): Html =>
  html`<details class="k30fish" ${fish && 'open'}><summary>${ki('fish')} Catch of the day (sellers)</summary><div><input id="k30cf" maxlength="40" aria-label="Fish" placeholder="Fish, e.g. Red snapper" value="${fish}"><input id="k30ck" inputmode="decimal" maxlength="7" aria-label="kg" placeholder="kg" value="${kg}"></div><p class="mut">Tag your fish listing above so people can reserve some.</p></details>`;

// ---- what is written and chosen ----

export function k30Sec(sec: Section): void {
  // The buttons are changed in place, without redrawing the sheet. asSent later reads the section
  // from the button that has the class "on".
  for (const button of document.querySelectorAll<HTMLElement>('.k30sec > button')) {
    const chosen = button.dataset.sec === sec;
    button.classList.toggle('on', chosen);
    button.ariaPressed = String(chosen);
  }
  draft.sec = sec;
  keepDrafts();
}

const FIELDS = { body: 'k30cb', area: 'k30car', fish: 'k30cf', kg: 'k30ck' } as const;

/** Takes over what the fields hold. */
export function keepPost(): void {
  for (const [name, id] of Object.entries(FIELDS)) {
    const field = $<HTMLInputElement>(id);
    // The catch fields are not in the sheet of people who do not sell; the draft then keeps the
    // values it had.
    if (field) draft[name as keyof typeof FIELDS] = field.value;
  }
  draft.circle = Number($<HTMLSelectElement>('k30ci')?.value);
  draft.question = typedQuestion();
  keepDrafts();
}

/**
 * The tile row runs this by its name in ROWS of media-row.ts whenever it needs redrawing, so
 * progress with the files is stored along with it.
 */
export function k30Pre(): void {
  drawRow('cmMedia');
  keepDrafts();
}

export function k30Rm(at: number): void {
  takeOut(K30.media, K30.media[at]);
  k30Pre();
}

export async function beginPostAnew(): Promise<void> {
  if (!(await isSure(html`Throw away what you wrote and picked here?`, { yes: html`Throw it away` }))) return;
  // This has to come first: draftFor finds a draft by how it was begun, and the same start would
  // bring the old one back.
  forgetDraft(draft);
  k30Compose(begun);
}

// ---- sending ----

/** Posts that are on their way. */
const sending = new Set<Draft>();

/** Says how far the post is. Until it is known whether it arrived, nothing of it can change. */
function showState(): void {
  const onItsWay = sending.has(draft);
  // send sets unclear before the request, so the fields are locked while it runs and stay locked
  // if no answer comes. The Post button lies outside k30w and can still be tapped for another try.
  $('k30w')?.toggleAttribute('inert', draft.unclear === true);
  $('k30go')?.toggleAttribute('disabled', onItsWay);
  const waits = draft.unclear ? html`No answer came. Tap “Post” again: it will show only once.` : nothing;
  draw($('k30st'), onItsWay ? html`Posting…` : waits);
}

/**
 * Turns the draft into the request body. Booking and circle are left out when they are 0. With the
 * fish "Red snapper", an empty weight that gives no number, and the tags 12 and 30, catch holds
 * that fish, kg 0 and item_id 12; without a fish it is null.
 */
function asSent({ body, media, tags, fish, kg, area, circle }: Draft, poll?: Question): PostDraft {
  const sec = document.querySelector<HTMLElement>('.k30sec > .on')?.dataset.sec as Section | undefined;
  return {
    body: body.trim(),
    media: sentMedia(media),
    sec: sec ?? 'moments',
    area,
    tags,
    ...(K30.oid && { order_id: K30.oid }),
    ...(circle && { circle }),
    poll,
    catch: fish.trim() ? { fish, kg: typedNumber(kg) ?? 0, item_id: tags[0] ?? 0 } : null,
  };
}

export async function k30Post(): Promise<void> {
  if (sending.has(draft) || !needAccount(call('k30Compose', begun))) return;
  if (!navigator.onLine) return void xOffline();
  // An interrupted upload is taken up again here, so a later tap can find it finished.
  if (uploading(K30.media)) {
    void cmAgain('cmMedia');
    return toast(html`Wait, still uploading…`);
  }
  const weight = $<HTMLInputElement>('k30ck');
  if (weight && noNumber(weight)) return weight.focus();
  keepPost();
  const question = questionOf(draft.question);
  if (question === 'unfinished') return toast(html`Write the question and at least two answers`);
  // After a lost answer the stored text is sent again instead of being built anew. send then sees
  // the same text and reuses its key, which is what keeps a repeat from becoming a second post.
  const post: PostDraft = draft.unclear ? JSON.parse(draft.sent!.text) : asSent(draft, question);
  // The body is trimmed already, so spaces alone do not count. A tag or a catch alone is not
  // enough either.
  if (!post.body && !post.media.length && !question) return toast(html`Write something or add a photo`);
  await send(draft, post);
}

async function send(from: Draft, post: PostDraft): Promise<void> {
  const text = JSON.stringify(post);
  // A key belongs to one exact text. Sending an unchanged post again keeps the key; changing a
  // single letter makes a new one.
  if (from.sent?.text !== text) from.sent = { text, key: newKey() };
  // The outcome counts as unknown until a reply or an error settles it. keepDrafts stores this
  // with the text and key before the request starts, so a reload in the middle still leads to a
  // repeat of the same post.
  from.unclear = true;
  sending.add(from);
  keepDrafts();
  showState();
  const answer = await api<Posted>('POST', 'community', post, { key: from.sent.key }).catch(error =>
    notPosted(from, error),
  );
  // This must come before showState, which would otherwise still say "Posting…" and leave the
  // button disabled.
  sending.delete(from);
  if (answer) return posted(from, post, answer);
  keepDrafts();
  showState();
}

function notPosted(from: Draft, error: unknown): void {
  // Only a network failure leaves open whether the post arrived. After other errors the fields are
  // unlocked and the person is told.
  from.unclear = noNetwork(error);
  // A refusal drops the text with its key, so even the same words go out under a new key next
  // time.
  if (isRefused(error)) from.sent = undefined;
  if (!from.unclear) tell(error);
}

function posted(from: Draft, { order_id, circle = 0 }: PostDraft, { held }: Posted): void {
  forgetDraft(from);
  K27.cirAt = Number.NEGATIVE_INFINITY;
  // The booking has its post now, so the question above the feed passes it over.
  if (order_id) asked(order_id);
  if (held && circleWith(circle)?.first)
    toast(html`Thank you. The team reads each post of this circle before it shows.`, 5000);
  else if (held) toast(html`Thank you. The team reads a first post before it shows.`, 5000);
  else toast(html`Posted`);
  // Whoever has closed the sheet meanwhile stays where they are.
  if (from !== draft || !isOpen('sheet') || !$('k30w')) return loadPosts();
  closeSheet();
  // Changed only where one is set already: it then follows the circle of the post, 0 for none.
  if (K27.cf) K27.cf = circle;
  go('jamii');
}
