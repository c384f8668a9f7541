/*
 * Takes the choice in `K25.cur` into the cart or sends it to the server as a request; a line of
 * the cart can also be sent by its index. After the open package is dealt with, `k25After` may
 * offer one extra in a second sheet, and `leave` closes what is open. Taking the offer puts the
 * extra into the same choice and opens the package again, so the guest has to add or send once
 * more. Lines are taken out of the cart by slug and day, which is why a choice whose day was
 * changed carries the old day in `lies`.
 */
import './packages.css';
import { packageCart, setPackageCart, withLine, withoutLine } from '../../places/package-cart';
import { needName } from '../../server/account/need-account';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { nice, townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { k25Keep } from './package-cart';
import { changed, k25Open } from './package-sheet';
import { K25, packageWith } from './state';
import { k25Total } from './total';
import type { Package, PackageChoice, PackageExtra } from './types';

/** Into the cart or to the team, and the one more thing that is offered then. */

type Done = 'cart' | 'sent';

export function k25Add(): void {
  const one = packageWith(K25.cur?.slug ?? '');
  if (!one || !K25.cur) return;
  // `lies` is split off here, so neither the open choice nor the new line carries it on.
  const { lies, ...cur } = K25.cur;
  if (townMoment(cur.day, cur.time) < clock.now()) return toast(html`That time is over. Choose a later one.`);
  // A line that lay under the 3rd and was moved to the 5th is first taken out under the 3rd.
  // Without this the cart would hold the package on both days.
  if (lies) setPackageCart(withoutLine({ ...cur, day: lies }));
  K25.cur = cur;
  // The copy keeps later changes of the open choice, such as the extra that `k25Offer` pushes, out
  // of the stored line.
  k25Keep(withLine({ ...structuredClone(cur), title: one.title, total: k25Total(cur, one) }));
  toast(html`In your cart`);
  k25After(one, 'cart');
}

/** Sends the open package, or one that lies in the cart. Nothing is paid yet. */
export async function k25Send(at?: number): Promise<void> {
  // Compared with `undefined`, because 0 is the index of the first line.
  const choice: PackageChoice | undefined = at === undefined ? K25.cur : packageCart()[at];
  if (!choice) return;
  const { slug, day, time, jetty, people, servings, menu, extras, lies = day } = choice;
  if (!needName(at === undefined ? call('k25Open', slug, true) : call('k25Send', at))) return;
  try {
    const wish = { day, time, jetty, people, servings, menu, extras };
    const one = packageWith(slug);
    const answer = await oneTap<{ total: number }>(`packages/${slug}/request`, wish, {
      what: dotted(one?.title, nice(day)),
      says: true,
    });
    // Without an answer the line stays in the cart and no use is counted.
    if (!answer) return;
    k25Keep(withoutLine({ slug, day: lies }));
    if (one) one.uses = (one.uses ?? 0) + 1;
    if (at === undefined) changed(true);
    toast(html`Request sent · ${money(answer.total)}`, 3500);
    if (one && at === undefined) k25After(one, 'sent');
    else leave('sent');
  } catch (error) {
    tell(error);
  }
}

/**
 * After sending, the list of the guest's requests follows; after the cart, the package's own sheet
 * closes too.
 */
function leave(done: Done): void {
  closeSheet('sheet2');
  if (done === 'sent') void run(call('k25Mine'));
  else closeSheet();
}

// ---- one more thing ----

/** Each package offers it once a day. */
const asked = storedJson<Record<string, 1>>('qz25-asked', {});

/** The name inside a sentence: "sunset sail" of "Sunset sail with dinner, cooked on board". */
const shortName = (title: string): string => title.split(' with ')[0]!.split(',')[0]!.toLowerCase();

function question({ n }: PackageExtra, { title }: Package): Html {
  const [extra, plan] = [n.toLowerCase(), shortName(title)];
  return /^[aeiou]/.test(extra)
    ? html`Would you like an ${extra} for your ${plan}?`
    : html`Would you like a ${extra} for your ${plan}?`;
}

const about = ({ line, price }: PackageExtra): Html | false =>
  line !== undefined && html`<p>${line}${Boolean(price) && html` · ${money(price!)}`}</p>`;

/**
 * Offers only an extra that the package names in `offer` and really has, that is not chosen yet,
 * and that was not offered today for this slug. The day is noted before the sheet opens, so a "No"
 * counts as asked too.
 */
function k25After(one: Package, done: Done): void {
  const extra = one.extras?.find(({ k }) => k === one.offer);
  const once = `${one.slug}:${townDay()}`;
  if (!extra || K25.cur?.extras.includes(extra.k) || asked.get()[once]) return leave(done);
  asked.set({ ...asked.get(), [once]: 1 });
  openSheet(
    html`${sheetHead(html`One more thing`)}<p><b>${question(extra, one)}</b></p>${about(extra)}<div class="x-two pg-o"><button class="btn" ${tap(
      'stopPackageOffer',
      done,
    )}>No</button><button class="btn" ${tap('k25Offer', one.slug, extra.k, done)}>Show me</button></div>`,
    'sheet2',
  );
}

export const stopPackageOffer = leave;

/** Shows the package again with what was offered. */
export function k25Offer(slug: string, extra: string, done: Done): void {
  closeSheet('sheet2');
  // If another package has become the open one in the meantime, the extra must not land in that
  // choice.
  if (!packageWith(slug) || K25.cur?.slug !== slug) return closeSheet();
  // The line went into the cart without the extra, so it is taken out until the guest adds the
  // package again.
  if (done === 'cart') k25Keep(withoutLine(K25.cur));
  if (!K25.cur.extras.includes(extra)) K25.cur.extras.push(extra);
  // What was sent lacked this extra, so the choice no longer counts as sent.
  K25.cur.sent = undefined;
  k25Open(slug, true);
  $('k25s')?.querySelector(`[data-extra="${extra}"]`)?.scrollIntoView({ block: 'center' });
  if (done === 'sent') toast(html`Added here. Send again to include it.`, 3500);
  else toast(html`Added. Check the total, then add to cart.`, 3500);
}
