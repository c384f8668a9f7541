/*
 * Lists the promotions in a sheet, edits one and hides or shows it. promoTeam reads the list into
 * `all`, and promoEdit finds its promotion there, so the list has to be read before an existing
 * one can be opened. The form borrows its state, picture slot and saving from the advert editor.
 * After a save or a change of status, again refreshes this phone's banners and returns to the list
 * if the sheet is still open.
 */
import './adverts.css';
import { xTeamOnly } from '../../server/account/team-only';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { COLOUR } from '../kinds';
import { promoLoad, SCREEN_NAMES } from '../promos';
import type { TeamPromotion } from '../types';
import { tapsText } from './adverts';
import { begins, dayField, edit, edited, savePromo, slot, text, wrongField } from './editor';

/** The short list of promotions for field agents too: their looks, their order, and what they open. */

let all: TeamPromotion[] = [];

/**
 * Serves twice: as the start of a new promotion, and as the source of colours when a stored one
 * does not fit.
 */
const NEW: Partial<TeamPromotion> = { color1: '#173a63', color2: '#2b5da0', action: 'app:shopZandrel' };

const colourOf = (text: string, other: string): string => (COLOUR.test(text) ? text : other);

/**
 * False when both ends are open, so the row gets no dates. With just a last day the text is "… → "
 * and that day.
 */
const days = ({ starts, ends }: TeamPromotion): string | false =>
  (starts || ends) !== '' && `${nice(starts) || '…'} → ${nice(ends) || '…'}`;

function row(one: TeamPromotion): Html {
  // The second colour falls back to the first, so a promotion with one usable colour gets an even
  // background instead of a mix with a default.
  const colour = colourOf(one.color1, NEW.color1!);
  return html`<button class="x-row" ${tap('promoEdit', one.id)}><span class="ad-q" style="background:linear-gradient(120deg,${colour},${colourOf(
    one.color2,
    colour,
  )})">${one.image ? html`🖼` : one.emoji || html`✨`}</span><span class="x-row-t"><b>${one.title}</b><small>${dotted(
    one.status === 'hidden' && html`Hidden`,
    one.pinned && '📌',
    days(one),
    tapsText(one.clicks),
  )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;
}

export async function promoTeam(): Promise<void> {
  // Asked before the request, so that nobody else causes a reading of the team's list.
  if (!xTeamOnly()) return;
  await openPage<TeamPromotion[]>('team/promos', list => {
    // Kept before the rows are built, since a tap on a row brings nothing but an id.
    all = list;
    return html`${sheetHead(html`📣 Promotions on Explore`, {
      sub: html`The moving banner at the end of Explore. Pinned ones come first; the rest follow the order number. Festivals, donations, partners and paid adverts.`,
    })}<div class="x-card">${list.map(
      row,
    )}</div><button class="btn gold wide ad-add" ${tap('promoEdit')}>＋ New promotion</button>`;
  });
}

/**
 * A colour input turns a value that it cannot read into black, so an unfit one is replaced before
 * it gets there.
 */
const colourField = (name: 'color1' | 'color2', title: Word, one: Partial<TeamPromotion>): Html =>
  html`<label class="field">${label(title)}<input type="color" name="${name}" value="${colourOf(one[name] ?? '', NEW[name]!)}"></label>`;

export function promoEdit(id?: number): void {
  const one = all.find(promo => promo.id === id) ?? NEW;
  // The same colours go into the starting copy as into the fields. If color1 is stored empty, both
  // hold #173a63, and saving without touching it does not pass for a change of colour.
  const [color1, color2] = [colourOf(one.color1 ?? '', NEW.color1!), colourOf(one.color2 ?? '', NEW.color2!)];
  edit({ ...one, color1, color2 });
  openSheet(
    html`${sheetHead(id ? html`Edit promotion` : html`New promotion`, {
      back: tap('promoTeam'),
    })}<form novalidate ${begins()} ${on('submit', 'promoSave', self, id ?? 0)}>${text('title', 'Title', 80, one.title)}${text(
      'line',
      'One line',
      140,
      one.line,
    )}<div class="ad-two">${text('tag', 'Label', 30, one.tag, 'Festival, Donate, Offer…')}${text(
      'emoji',
      'Emoji (no picture)',
      8,
      one.emoji,
    )}</div>${slot('image')}<div class="ad-two">${colourField('color1', 'Colour 1', one)}${colourField('color2', 'Colour 2', one)}</div>${text(
      'action',
      'Opens',
      300,
      one.action,
    )}<p class="mut">event:id, item:id, shop:name, url:https://…, or app: with one of these: <span class="ad-k">${SCREEN_NAMES.join(
      ', ',
    )}</span></p><div class="ad-two">${dayField('starts', 'From', one.starts)}${dayField('ends', 'Until', one.ends)}</div>${field(
      'whole',
      'sort',
      'Order|place',
      { value: String(one.sort ?? 0), more: html`min="-9999" max="9999"` },
    )}<label class="check"><input type="checkbox" name="pinned" ${one.pinned && 'checked'}> 📌 Pin first</label><div class="x-stack"><button class="btn gold wide">Save</button>${
      id &&
      html`<button type="button" class="btn wide" ${tap('promoHide', id, one.status === 'hidden' ? 'live' : 'hidden', self)}>${
        one.status === 'hidden' ? html`Show again` : label('Hide|event')
      }</button>`
    }</div></form>`,
  );
}

/** What was changed shows on this phone at once. */
async function again(from: HTMLElement): Promise<void> {
  // Not waited for: the banners may follow later, and the list below does its own reading.
  void promoLoad(true);
  // Whoever has closed the sheet meanwhile is not pulled back to the list.
  if (stillOpen(from)) await promoTeam();
}

export function promoSave(form: HTMLFormElement, id: number): Promise<void> {
  const one = (name: string): string => typed(form, name);
  // Holds just what this form shows. The team's name, the advertiser and the places have no field
  // here and are left out. An empty order number becomes 0, since Number('') is 0.
  const body = {
    title: one('title'),
    line: one('line'),
    tag: one('tag'),
    emoji: one('emoji'),
    color1: one('color1'),
    color2: one('color2'),
    action: one('action'),
    starts: one('starts'),
    ends: one('ends'),
    sort: Number(one('sort')),
    pinned: input(form, 'pinned').checked,
    image: edited.image,
  };
  return sendForm(form, wrongField, async () => {
    // A false result leaves the form as it is, without the message or the way back to the list.
    if (!(await savePromo(form, id, body))) return;
    toast(html`Saved`);
    await again(form);
  });
}

export const promoHide = async (
  id: number,
  status: TeamPromotion['status'],
  button: HTMLButtonElement,
): Promise<void> => {
  // Sends the status and the mark alone; words typed into the open form and not yet saved do not
  // go along.
  await sendOnce(button, async () => {
    // The mark comes from the list as it was read last; without a match it is undefined, and JSON
    // leaves it out.
    const mark = all.find(promo => promo.id === id)?.mark;
    await api('PATCH', `team/promos/${id}`, { status, mark }).catch(changedMeanwhile(promoTeam));
    await again(button);
  });
};
