/*
 * Fills three placeholders of the open booking sheet once the server has answered: the day's news,
 * the options of a product, and gift wrap with a question form. Opening the sheet reads them all
 * together, while a new pick in the calendar reads the news alone. Answers come late, so the
 * readers remember the booking they began with and drop what arrives for another. A chosen option
 * or wrap is kept outside the markup and followed by `v42BRe`, which draws the sum again. A
 * question goes straight to the server and leaves the booking as it is.
 */
import { v30Item } from '../../places/catalogue/find';
import { LETTERS } from '../../places/limits';
import { lessOffer } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { momentOf, townDay } from '../../shell/calendar/dates';
import { hourThere } from '../../shell/calendar/deadline';
import { html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { typedAgain } from '../../shell/sheets/unsent';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { V42, V316, type Variant } from '../state';
import { optionFor } from './asked-of';
import { bookedDays, readFull, whyFull } from './booked';
import { chosenGift, wrapped } from './chosen-extras';

/** What the booking sheet offers beside day and number: an option, gift wrap, a question, and the news of the day. */

interface Today {
  sold_out?: boolean;
  live_sale?: { title: string; pct: number; ends: string } | null;
}
interface Details {
  gift_wrap_kes?: number | null;
  item?: { gift_wrap_kes?: number | null };
}

/**
 * A failed request counts as nothing known, so one lost answer does not reject the `Promise.all`
 * around it and the other blocks are still drawn.
 */
const read = <T>({ srvId }: CatalogueItem, path = ''): Promise<T | undefined> =>
  api<T>('GET', `items/${srvId}${path}`).catch(() => undefined);

/** Says what is new of the day that is chosen; of another one it would be wrong. */
export async function readNews(item: CatalogueItem): Promise<void> {
  const { bk } = V42;
  // Of several days only the first is asked about; with none chosen, the path carries no date.
  const [day = ''] = bookedDays();
  const [today] = await Promise.all([read<Today>(item, `/now${day && `?date=${day}`}`), readFull(item)]);
  // Whoever taps the 5th while the 3rd is being read starts another reading; the answer for the
  // 3rd must not be drawn over it.
  if (!bk || V42.bk !== bk || (bookedDays()[0] ?? '') !== day) return;
  // Why it cannot be had stands above the button, such as a wind that keeps its boat in.
  const isSaid = whyFull(item, bk.t) !== '';
  // `news` looks at `sold_out` first, so clearing it also lets a live sale show.
  draw($('k42n'), html`${news(isSaid ? { ...today, sold_out: false } : today, day)}`);
}

export async function readExtras(item: CatalogueItem): Promise<void> {
  const { bk } = V42;
  // Cleared before the wait, so that the option of the thing opened before is not counted for this
  // one.
  V316.var = null;
  const [product, details] = await Promise.all([
    item.cat === 'shop' ? read<{ variants?: Variant[] }>(item, '/product') : undefined,
    read<Details>(item),
    readNews(item),
  ]);
  if (V42.bk !== bk || !$('k42b')) return;
  const variants = product?.variants ?? [];
  if (variants.length) {
    // An option already picked in this booking goes before the one the sentence names, unless its
    // stock is 0. A stock that is not given counts as available.
    const before = variants.find(({ id, stock }) => id === bk?.option && stock !== 0);
    const first = before ?? optionFor(variants, CHOSEN.counted(item).typed);
    V316.var = first ? { ...first, item: item.id } : null;
  }
  // Drawn after `V316.var` is set, because the list marks its selected entry by that.
  draw($('k42o'), html`${variants.length > 0 && optionField(variants)}`);
  draw($('k42x'), html`${gift(details, item.id)}${question(item)}`);
  run(call('v42BRe'));
}

const news = ({ sold_out, live_sale }: Today = {}, day = '') =>
  sold_out
    ? html`<p class="x-aside bk-n bad">${
        day ? html`Sold out on this day` : html`Sold out`
      } — ${html`just checked. Try another day.`}</p>`
    : live_sale &&
      html`<p class="x-aside bk-n good">● Live sale: ${live_sale.title} — −${live_sale.pct}% until ${hourThere(momentOf(live_sale.ends))}</p>`;

/**
 * Nothing for a difference of 0; only the plus is added here, any minus is left to `money`.
 */
const change = (delta: number): string => (delta ? ` (${delta > 0 ? '+' : ''}${money(delta)})` : '');

/**
 * Each entry carries its whole variant as JSON, so `chooseVariant` can take it from the value
 * without another lookup.
 */
const optionField = (variants: Variant[]) =>
  html`<label class="field">Option<select name="option" ${on('change', 'chooseVariant', self)}>${variants.map(
    one =>
      html`<option value="${JSON.stringify(one)}" ${one.stock === 0 && 'disabled'} ${one.id === V316.var?.id && 'selected'}>${one.name}${change(
        lessOffer(one.price_delta, v30Item(V42.bk!.id)?.offer),
      )}${one.stock === 0 && ' — sold out'}</option>`,
  )}</select></label>`;

export function chooseVariant(list: HTMLSelectElement): void {
  V316.var = { ...(JSON.parse(list.value) as Variant), item: V42.bk!.id };
  V42.bk!.option = V316.var.id;
  run(call('v42BRe'));
}

/** The offer to wrap a thing, and the card that goes with it. */
export function gift(details: Details | undefined, id: string) {
  // The price inside `item` wins, even when it is 0; only where both are missing is no wrap
  // offered.
  const price = details?.item?.gift_wrap_kes ?? details?.gift_wrap_kes;
  const chosen = chosenGift({ id });
  return (
    price != null &&
    html`<form class="bk-g" data-keeps><label class="tick"><input type="checkbox" name="wrap" ${chosen && 'checked'} ${on(
      'change',
      'wrapAsGift',
      id,
      price,
      self,
    )}> Gift wrap and a handwritten card (+${money(price)})</label><input name="msg" ${!chosen && 'hidden'} value="${chosen?.msg}" aria-label="Your message for the card" placeholder="Your message for the card" maxlength="${LETTERS.gift}" ${on(
      'input',
      'wrapAsGift',
      id,
      price,
      self,
    )}></form>`
  );
}

export function wrapAsGift(item: string, wrap: number, { form }: HTMLInputElement): void {
  const { wrap: box, msg } = form!.elements as unknown as Record<'wrap' | 'msg', HTMLInputElement>;
  // Hiding keeps the text: whoever unticks the box and ticks it again has their message back.
  msg.hidden = !box.checked;
  if (box.checked) wrapped.set({ item, msg: msg.value, wrap, day: townDay() });
  else wrapped.remove();
  run(call('v42BRe'));
}

export const question = ({ cat, srvId }: CatalogueItem) => {
  const shop = cat === 'shop';
  return html`<details class="bk-q"><summary>${shop ? html`Ask the seller` : html`Ask before you book`}</summary><form novalidate ${on(
    'submit',
    'v317Ask',
    srvId!,
    self,
  )}><input name="q" aria-label="Your question" enterkeyhint="send" maxlength="500" placeholder="${
    shop ? html`What size is it? Can it be sent abroad?` : html`Is there shade? Can we bring a cake?`
  }"><button class="btn">Ask</button></form><p class="mut" role="status"></p></details>`;
};

export async function v317Ask(id: number, form: HTMLFormElement): Promise<void> {
  const field = form.elements.namedItem('q') as HTMLInputElement;
  if (!field.value.trim()) return field.focus();
  // The status line has to stay directly behind the form in `question`, for it is found by that
  // place alone.
  const answer = form.nextElementSibling!;
  try {
    const sent = await oneTap<{ message: string; reply_min?: number }>(`items/${id}/ask`, {
      q: field.value,
    });
    if (!sent) return;
    const { message, reply_min } = sent;
    draw(
      answer,
      html`${serverText(message)} ${reply_min != null && html`They usually answer in about ${reply_min} min.`}`,
    );
    // Emptied only after an answer, so a question that failed to go out can be sent again.
    field.value = '';
  } catch (error) {
    typedAgain(field);
    tell(error, why => draw(answer, why));
  }
}
