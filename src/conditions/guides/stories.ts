/*
 * Shows the stories people tell about the town, lets the reader narrow them by kind, and takes in
 * new ones. Opening the page fetches the whole list and keeps it in a module variable; a tap on a
 * kind then redraws only the list from that variable, without asking the server again. Telling a
 * story runs from the account check to the form sheet and on to the sending, which ends by opening
 * the page anew, so the list is fetched afresh.
 */
import './guides.css';
import { LETTERS } from '../../places/limits';
import { needAccount } from '../../server/account/need-account';
import { img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { emblem, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { v3Loc, v3Need } from './need';
import { photoField, sentPhoto, withoutPhoto } from './photo';
import type { HeritageStory, StoryKind } from './types';

/** What people of the town tell of its doors, dhows and houses. */

const V3_HK: [kind: StoryKind, emoji: string, name: Word][] = [
  ['door', '🚪', 'Doors'],
  ['dhow', '⛵', 'Dhows'],
  ['house', '🏠', 'Houses'],
  ['street', '🧭', 'Streets'],
  ['family', '👪', 'Family memories'],
  ['craft', '🪵', 'Makers'],
];

/**
 * A kind that is not in the table gets no name, because the empty array stands in for the missing
 * row; its raw text is then shown without an emblem. So a story whose kind the server has added
 * later still gets a caption.
 */
function kindName(kind: string): Html {
  const [, emoji, name] = V3_HK.find(([key]) => key === kind) ?? [];
  return name ? html`${emblem(emoji)} ${label(name)}` : html`${mixedText(kind)}`;
}

/**
 * Replaced whole each time the page is loaded. The filter reads it and never changes it, so going
 * back to "All" brings every story back.
 */
let stories: HeritageStory[] = [];

/**
 * The optional parts appear only when their value is there. The map button needs both coordinates,
 * and closes the sheet before it flies to the spot, since the map would otherwise stay covered.
 */
const story = ({ id, title, kind, maker, body, photo, audio, lat, lng, waits }: HeritageStory): Html =>
  html`<details class="x-box gd-story" data-code="${id}"><summary>${photo && html`<img src="${img(photo)}" alt="" loading="lazy" data-lost="remove">`}<span><b>${title}</b><small>${kindName(
    kind,
  )}${maker && html` · ${mixedText(maker)}`}</small>${waits && html`<em>The team is reading it</em>`}</span></summary><p class="x-text">${body}</p>${
    audio && html`<audio controls preload="none" src="${img(audio)}"></audio>`
  }<div class="x-buttons"><button class="btn" ${tap('xSpeak', `${title}. ${body}`)}>🔊 Listen</button>${
    lat &&
    lng &&
    html`<button class="btn" ${tap(call('closeSheet'), call('v8Fly', lat, lng))}>📍 On the map</button>`
  }</div></details>`;

const chip = (kind: string, name: Html, chosen: string): Html =>
  html`<button aria-pressed="${String(kind === chosen)}" ${tap('storyKind', kind)}>${name}</button>`;

/**
 * An empty choice means all kinds, which is why the first chip carries ''. With 'door' chosen,
 * only stories whose kind is exactly 'door' stay, and that chip alone is pressed. The outer id
 * must stay: the redraw after a tap finds the list by it.
 */
function list(chosen: string): Html {
  const own = stories.filter(({ kind }) => !chosen || kind === chosen);
  return html`<div id="gdStories"><div class="chip-row hscroll">${chip('', html`All`, chosen)}${V3_HK.map(
    ([kind]) => chip(kind, kindName(kind), chosen),
  )}</div>${own.length ? own.map(story) : empty(html`No stories here yet — be the first.`, false)}</div>`;
}

/** Opens the stories, all of them or those of one kind. */
export function v3Stories(kind = ''): Promise<void> | void {
  if (!v3Need()) return;
  return openPage<HeritageStory[]>('heritage', all => {
    stories = all;
    return html`${sheetHead(html`📜 Zandrel stories`)}${list(kind)}<button class="btn gold wide gd-end" ${tap('v3StoryAdd')}>+ Tell a story</button>`;
  });
}

export const storyKind = (kind: string): void => redraw($('gdStories'), list(kind));

// ---- telling one ----

export function v3StoryAdd(): void {
  if (!needAccount(call('v3StoryAdd'))) return;
  openSheet(
    html`${sheetHead(html`📜 Tell a Zandrel story`, {
      sub: html`A door your grandfather carved, a dhow and its captains, a house and its family. The team reads every story before it goes on the map.`,
    })}<form novalidate ${on('submit', 'v3StoryGo', self)}><label class="field">${label('About|topic')}<select name="kind">${V3_HK.map(
      ([kind, , name]) => html`<option value="${kind}">${label(name)}</option>`,
    )}</select></label><label class="field">Title<input name="title" maxlength="120" autocomplete="off" enterkeyhint="next" placeholder="The door of Nyumba ya…"></label><label class="field">The story<textarea name="body" rows="6" maxlength="${LETTERS.story}"></textarea></label><label class="field">Who made it / whose family (optional)<input name="maker" maxlength="80" autocomplete="off"></label>${photoField()}<label class="check"><input type="checkbox" name="here">Add where I am now</label><button class="btn gold wide">Send to the team</button></form>`,
  );
}

/**
 * These names must match the name attributes in the form above, since they serve both to read the
 * fields and as the keys that are sent. The checkbox and the photo are handled apart.
 */
const FIELDS = ['kind', 'title', 'body', 'maker'];

export const v3StoryGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(
    form,
    () => (typed(form, 'title') ? 'body' : 'title'),
    async () => {
      // The texts are read before the first wait, so what is sent is what stood in the form at the
      // moment of sending. The photo goes next, because its result travels along with the story,
      // and the position is asked for only when the box is ticked.
      const told = Object.fromEntries(FIELDS.map(name => [name, typed(form, name)]));
      const { photo, lost } = await sentPhoto(form);
      const place = input(form, 'here').checked ? await v3Loc() : undefined;
      const sent = await oneTap<{ message: string }>('heritage', told, { along: { photo, ...place } });
      if (!sent) return;
      toast(html`${sent.message}.${withoutPhoto(lost)}`, 4000);
      await v3Stories();
    },
  );
