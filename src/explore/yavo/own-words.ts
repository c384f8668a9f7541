import { takeSaid } from '../../market/booking/day-out';
import { smaller } from '../../media/upload';
import { askKitchen } from '../../places/card/ask-kitchen';
import { pictureRow } from '../../places/card/row';
import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { dangerIn } from '../../places/danger/danger';
import { listingPicture } from '../../places/listing-art/listing-art';
import { sumLine } from '../../places/prices/first-sum';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { input, typed } from '../../shell/parts/form';
import { empty, notLoaded, peopleText, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { help } from '../help';
import type { PhotoRead, Understood } from './types';

/** A wish in one's own words, or a photo: the town reads it and shows the listings that fit. */

/** Asks Yavo in one's own words, or with a photo. */
export function v316Ask(): void {
  openSheet(
    html`${sheetHead(html`Ask in your own words`, {
      sub: html`e.g. “sunset sail for 4 tomorrow”, “halal lunch in Shela under 2,000”`,
    })}<form id="v316a" novalidate ${on('submit', 'v316Go', '')}><div class="field"><input type="search" name="q" maxlength="300" dir="auto" autocomplete="off" enterkeyhint="search" aria-label="Your wish"></div><div class="x-stack"><button class="btn gold wide">Search</button>${filePicker(
      'image',
      html`📷 Search with a photo`,
      on('change', 'askPhoto', self),
      { look: 'btn wide' },
    )}</div></form><div id="v316r" role="status"></div>`,
  );
  setTimeout(() => wish()?.focus(), FOCUS);
}

/** The sheet has come up, ms. */
const FOCUS = 200;

const form = (): HTMLFormElement | null => $<HTMLFormElement>('v316a');
const wish = (): HTMLInputElement | null => form() && input(form()!, 'q');

/** What was understood, in a line. */
function reading({ tab, area, people, max_price, date, words = [] }: Understood['filters']): Html {
  return html`<p class="mut">${dotted(
    tab && serverText(tab),
    area,
    people && peopleText(people),
    max_price && html`under ${money(max_price)}`,
    date && nice(date),
    ...words,
  )}</p>`;
}

function row({ id, title, provider, area, price, unit }: Understood['items'][number]): Html {
  const item = v30Item(id);
  return pictureRow(item ? call('v42Open', item.id) : call('yavoOpenItem', String(id)), {
    picture: listingPicture(item ?? { id: String(id), name: title, cat: 'experience' }),
    cat: item?.cat ?? 'experience',
    name: title,
    line: dotted(
      provider.name,
      area,
      item?.price ? sumLine(item) : price > 0 && html`${money(price)} ${unitText(unit)}`,
    ),
  });
}

/** The bookings that are opened next begin with the day and the people that were named. */
function takeOver({ filters: { date, until, people }, items: [first] }: Understood): void {
  const isStay = first !== undefined && v30Item(first.id)?.cat === 'stay';
  takeSaid({ from: date, to: until, people }, isStay);
}

/** What was asked last: an older answer takes nobody's place. */
let asked = '';

/** Looks for a text, else for what stands in the field. */
export async function v316Go(text: string): Promise<void> {
  const q = text || (form() ? typed(form()!, 'q') : '');
  if (!q) return;
  asked = q;
  const danger = dangerIn(q);
  const show = (answer: Html | false): void => {
    if (asked === q) draw($('v316r'), html`${danger && help()}${answer}`);
  };
  // A cry waits for no answer.
  if (danger === 'cry') return show(false);
  show(html`<p class="mut">Looking…</p>`);
  try {
    const read = await api<Understood>('POST', 'search/understand', { q });
    const { filters, items } = read;
    takeOver(read);
    show(
      html`${reading(filters)}${
        items.length
          ? html`${askKitchen(
              q,
              items.flatMap(({ id }) => v30Item(id) ?? []),
            )}<div class="x-card">${items.map(row)}</div>`
          : empty(html`Nothing matched — try fewer words.`, false)
      }`,
    );
  } catch (error) {
    show(notLoaded(error));
  }
}

/** Looks for what a photo shows. */
export async function askPhoto(field: HTMLInputElement): Promise<void> {
  const [photo] = field.files ?? [];
  if (!photo || !needAccount(call('v316Ask'))) return;
  draw($('v316r'), html`<p class="mut">Looking at your photo…</p>`);
  const sent = new FormData();
  // The same photo can be chosen again.
  field.value = '';
  try {
    sent.append('photo', await smaller(photo));
    const { q, what } = await api<PhotoRead>('POST', 'search/photo', sent);
    if (wish()) wish()!.value = q;
    await v316Go(q);
    const results = $('v316r');
    if (results) insert(results, 'prepend', html`<p>It looks like: <b>${what}</b></p>`);
  } catch (error) {
    draw($('v316r'), notLoaded(error));
  }
}
