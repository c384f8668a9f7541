/*
 * Draws the dialog of notes from the shared V38 and turns taps on it into changes there. Opening
 * starts v38Load, puts the markup in the page and sets V38.redraw to v38Draw; count() in notes.ts
 * calls that through v38Paint, so an answer of the server, a mark or a removed note comes back as
 * a new drawing. Closing puts an empty function in its place before the elements go. Handlers get
 * ids and look the note up themselves, since V38.notes is built anew at each count.
 */
import './notes.css';
import { DB } from '../../places/catalogue/db';
import { v38Go } from '../../places/sharing/start-links';
import { img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { cover, uncover } from '../../shell/back/cover';
import { syncHistory } from '../../shell/back/history';
import { listLeft } from '../../shell/back/list-left';
import { dayIn, inShort, townDay } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw, insert, redraw } from '../../shell/page';
import { upTo99 } from '../../shell/parts/count-badge';
import { drawnOf, goesOn, TEXTS } from '../../shell/parts/long-list';
import { S } from '../../shell/state';
import { joined } from '../../shell/text/text';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { drop, readOlder, v38Load, v38Mark } from './notes';
import { type AlertNote, V38 } from './state';
import { cannotCome } from './urgent';

/** The panel under the bell: bookings, messages, news for a business and news of the town. */

const V38_G: [group: string, name: Word][] = [
  ['all', 'All'],
  ['bookings', 'Bookings'],
  ['messages', 'Messages'],
  ['business', 'Your business'],
  ['zandrel', 'Zandrel'],
];

const V38_IC: Record<string, string> = {
  bookings: 'plan',
  messages: 'chat',
  business: 'shop',
  zandrel: 'bell',
};

/**
 * The element itself is the record of being open; no flag has to be kept in step with the page.
 */
const open = (): boolean => $('v38N') !== null;

const shown = (): AlertNote[] => V38.notes.filter(({ grp }) => V38.grp === 'all' || grp === V38.grp);

/**
 * English takes the first letter of the unit, so 3 and 'hour' give "3 h"; other languages leave it
 * to inShort.
 */
const many = (count: number, unit: 'hour' | 'day'): Html =>
  html`${S.lang === 'en' ? `${count} ${unit[0]}` : inShort(count, unit)}`;

/** How old a note is. */
function v38Ago(at: number): Html {
  // At least 1, so a note stamped ahead of this phone's clock reads "now" and not a negative age.
  // An age of 5400 s passes the first two limits and gives Math.round(1.5), 2 hours.
  const seconds = Math.max(1, Math.round((now() - at) / 1000));
  if (seconds < 60) return html`now`;
  if (seconds < 3600) return html`${Math.round(seconds / 60)} min`;
  if (seconds < 86_400) return many(Math.round(seconds / 3600), 'hour');
  if (seconds < 604_800) return many(Math.round(seconds / 86_400), 'day');
  return html`${dayIn(townDay(0, at), 'brief')}`;
}

// ---- what it shows ----

function tab([group, name]: (typeof V38_G)[number]): Html {
  const unread = group === 'all' ? V38.total : (V38.unread[group] ?? 0);
  // A group without notes has no tab; one whose notes are all read keeps its tab, without a
  // number. "All" stays even over an empty list.
  if (group !== 'all' && !V38.notes.some(({ grp }) => grp === group)) return nothing;
  return html`<button class="xc ${group === V38.grp && 'on'}" aria-pressed="${String(group === V38.grp)}" ${tap(
    'chooseNotesTab',
    group,
  )}>${label(name)}${unread > 0 && html`<b>${upTo99(unread)}</b>`}</button>`;
}

const BETWEEN = ' · ';

/** What a note says. The name of a listing, which it begins with, is no sentence: "Airport boat to Shela". */
function told(body: string): string {
  // With a listing of that name, "Airport boat to Shela · 2 seats" keeps its first part as it is
  // and gives only "2 seats" to mixedText. The part has to equal the name exactly, otherwise the
  // whole body goes through mixedText.
  const [first, ...more] = body.split(BETWEEN);
  return DB.items.some(({ name }) => name === first)
    ? joined(first, mixedText(more.join(BETWEEN)))
    : mixedText(body);
}

/** Of what is over it says only what it was about: nobody calls an old number, or pays again. */
const whatWas = (body: string): string => told(body.split(/ · |\n/, 1)[0]!);

const said = ({ grp, body, link, since }: AlertNote): Html =>
  since
    ? html`<span class="n-body">${whatWas(body)}</span><span class="n-body n-now">${html`Since then: ${mixedText(since)}`}</span>`
    : html`${body && html`<span class="n-body ${grp === 'messages' && link && 'cut'}">${grp === 'messages' ? body : told(body)}</span>`}`;

/**
 * Ignore and cannotCome stand beside the row's button, not in it, because HTML allows no button
 * inside another. By data-id v38Ignore finds the row again.
 */
const row = (note: AlertNote): Html => {
  const { id, grp, title, link, image, is_read, created_at, since } = note;
  return html`<li data-id="${id}" class="${!is_read && 'new'} ${since && 'past'}"><button class="n-row" ${tap('v38Pick', id)}><i>${ki(
    V38_IC[grp] ?? 'bell',
  )}</i><span><b>${mixedText(title)}</b>${said(note)}${
    image && html`<img src="${img(image)}" alt="" loading="lazy" data-lost="remove">`
  }<small>${v38Ago(
    created_at,
  )}${link && html` · Open ›`}</small></span></button><button class="x-ib n-off" aria-label="Ignore" ${tap('v38Ignore', id)}>${ki(
    'close',
  )}</button>${cannotCome(note)}</li>`;
};

const none = (): Html =>
  html`<div class="xt-empty"><i>${ki('bell')}</i><h3>You are all caught up</h3><p>Bookings, messages and news about Zandrel show up here.</p><button class="btn" ${tap(
    call('v38Close'),
    call('v30Discover'),
  )}>See what is new in Zandrel</button></div>`;

/** Only an answer can say that there is nothing. */
function withoutNotes(): Html {
  if (SV.on && !SV.user && !SV.reading)
    return html`<div class="xt-empty"><i>${ki('bell')}</i><p>Bookings, messages and news about Zandrel show up here.</p><button class="btn" ${tap(
      call('v38Close'),
      call('openAccount', 'in'),
    )}>Sign in</button></div>`;
  // Without a token there is no answer to wait for. An earlier answer counts too: v38Load leaves
  // answered as it is while it asks the same person's notes again, so a reload does not bring the
  // placeholder back.
  if (!SV.token || V38.answered) return none();
  if (V38.asking || SV.reading)
    return html`<div class="v38-sk" role="status" aria-busy="true"><i class="v38-line"></i><i class="v38-line"></i></div>`;
  // What is left has a token, but neither an answer nor one on its way.
  return html`<div class="xt-empty"><i>${ki('wifiOff')}</i><p role="status">No signal — try again in a moment</p></div>`;
}

const LIST = 'v38L';

/**
 * Rows go in as functions, so none becomes markup before it is called for. Only v38Open leads to
 * anew being true; redraws and the way back pass false.
 */
const content = (anew = false): Html =>
  html`<div class="n-in"><header><h2>Notifications</h2>${
    V38.total > 0 && html`<button class="link" ${tap('v38ReadAll')}>Mark all as read</button>`
  }<button class="x-ib" aria-label="Close" ${tap('v38Close')}>${ki('close')}</button></header><div class="n-tabs chips hscroll">${V38_G.map(
    tab,
  )}</div>${drawnOf(
    LIST,
    shown().map(note => () => row(note)),
    anew,
    { look: 'n-list', part: TEXTS, items: true },
  )}${!shown().length && withoutNotes()}</div>`;

/**
 * Belongs after each drawing: it looks the list up in the page, and V38.more may have changed with
 * the last answer.
 */
const readsOn = (): void => goesOn(LIST, $(LIST), V38.more ? readOlder : undefined);

/** Draws the notes as they are now; what has not changed stays. */
function v38Draw(): void {
  // Needs the panel in the page. Only its inner part is redrawn, so the dialog element keeps its
  // position and the focus that show() gave it.
  redraw($('v38N')!.firstElementChild, content());
  readsOn();
}

// ---- opening and closing ----

const GAP = 6;
/** Where it begins without a button above it. */
const TOP = 62;

/** Opens the notifications below the bell that was tapped, or closes them. */
export function v38Open(bell?: HTMLElement): void {
  if (open()) return v38Close();
  V38.grp = 'all';
  const under = bell?.getBoundingClientRect().bottom;
  // A bell ending at 80 in a frame that starts at 20 puts the panel at 80 - 20 + 6 = 66. No bell,
  // or one whose bottom is 0, gives TOP.
  show(under ? under - $('frame')!.getBoundingClientRect().top + GAP : TOP, true);
}

function show(top: number, anew: boolean): void {
  // First, so that the panel knows that they are asked for.
  void v38Load(true);
  const back = insert($('frame')!, 'append', html`<div id="v38Back"></div>`);
  draw(
    back,
    html`<div id="v38N" class="on" role="dialog" aria-modal="true" aria-label="Notifications" tabindex="-1" style="top:${top}px">${content(anew)}</div>`,
  );
  // Clicks inside the panel bubble up to here as well; only one on the backdrop itself closes.
  back.addEventListener('click', ({ target }) => {
    if (target === back) v38Close();
  });
  readsOn();
  cover(back);
  $('v38N')!.focus({ preventScroll: true });
  syncHistory();
  // Last, because v38Load runs on to count() at once when it has nobody to ask for, and v38Draw
  // would then look for a panel that is not in the page yet.
  V38.redraw = v38Draw;
}

export const openAlerts = (): void => v38Open();

/** Closes the notifications. */
export function v38Close(): void {
  const back = $('v38Back');
  if (!back) return;
  // The empty function comes before the removal, as a later count() would otherwise draw into a
  // missing panel. Changing limit also makes a request under way ask once more, for the server's
  // usual number.
  Object.assign(V38, { redraw: () => {}, limit: 0 });
  uncover(back);
  back.remove();
  syncHistory();
}

// ---- taps ----

const noteOf = (id: string): AlertNote | undefined => V38.notes.find(note => note.id === id);

/** Back from what a note tells of leads to the notes as they were. */
function backHere(): void {
  // All four are read now, while the panel still stands. On return limit is set before show()
  // loads, so that older notes are asked for again and the scroll position still has rows to point
  // at.
  const { grp, limit } = V38;
  const top = $('v38N')!.offsetTop;
  const { scrollTop } = $(LIST)!;
  listLeft(() => {
    Object.assign(V38, { grp, limit });
    show(top, false);
    $(LIST)!.scrollTop = scrollTop;
  });
}

/** Opens what a note tells of. */
export async function v38Pick(id: string): Promise<void> {
  const note = noteOf(id);
  if (!note) return;
  v38Mark([note]);
  if (note.waits) void run(call('beginWait', note.waits.desk, note.waits.code));
  // Before v38Go, which may leave this screen, because backHere measures the open panel.
  if (note.link) backHere();
  if (note.link && (await v38Go(note.link))) return;
  v38Close();
  if (!note.link) toast(html`${mixedText(note.title)}`);
}

const SLIDE = 180;

export async function v38Ignore(id: string): Promise<void> {
  document.querySelector(`#v38N [data-id="${id}"]`)?.classList.add('off');
  await wait(SLIDE);
  // Looked up only after the wait: a reload in between may have replaced the notes or taken this
  // one away.
  const note = noteOf(id);
  if (note) drop(note);
}

export function chooseNotesTab(group: string): void {
  V38.grp = group;
  v38Draw();
}

/**
 * Marks what the chosen tab shows, not the whole list: with 3 of 5 unread notes under Bookings, 2
 * stay unread.
 */
export const v38ReadAll = (): void => v38Mark(shown());
