/*
 * Draws the small sheets that an owner opens one at a time, from landed catches to busy dates.
 * Each opener gives ownerTool an action that names the sheet itself, what to fetch, and how to
 * draw the answer. catchLanded, catchLater and saveCancelPolicy write to the server inside
 * sendOnce and then open their sheet again, so what it shows comes from a fresh answer. The one
 * piece of shared state written here is V5.cancel, after a new rule is saved.
 */
import type { SeaInfo } from '../../conditions/culture/types';
import { whenLanded } from '../../market/fish/catches';
import type { Catch } from '../../market/fish/types';
import { V5 } from '../../market/offers/state';
import type { CancelRules } from '../../market/offers/types';
import { USUAL_RULE } from '../../places/orders/gives-back';
import { daySheet, promisedList } from '../../places/orders/promised';
import { qzAppUrl } from '../../places/sharing/links';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { moment, nice, townDay } from '../../shell/calendar/dates';
import { dotted, emblem, type Html, html } from '../../shell/markup';
import { call, on, run, self, tap, value } from '../../shell/operations-table';
import { figure, figures } from '../../shell/parts/figures';
import { empty } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { asWritten } from '../../shell/text/text';
import { k29T, serverText, wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { ownerTool, toolHead } from './tool';
import type { DaySheet, Referrals } from './types';

/** The smaller tools of an owner: one sheet each. */

// ---- fish that has come ashore ----

export const v3Landed = (of = workedOn()): Promise<void> | void =>
  ownerTool<Catch[]>(call('v3Landed'), 'catches', all => {
    // This request names no business, so the answer is narrowed down here by its mine flag; the
    // business in of serves only the head of the sheet.
    const own = all.filter(({ mine }) => mine);
    return html`${toolHead(of, '🐟', 'Your catches')}${
      own.length
        ? html`<ul class="bt-l">${own.map(landing)}</ul>`
        : empty(html`Post a catch from Fresh fish first.`, false)
    }`;
  });

/**
 * A weight of 0 is still shown as a weight, because only null and undefined count as unknown. A
 * catch that has landed stays in the list but loses its buttons.
 */
const landing = (one: Catch): Html => {
  // Within this function landing is the text of the catch and hides the function's own name.
  const { species, left_kg, landing, ready_at, landed } = one;
  return html`<li><div><b>${dotted(species, left_kg != null && `${asWritten(left_kg)} kg`)}</b><small>${wholeText(landing)} · ${moment(
    ready_at,
  )}</small></div>${!landed && html`<span class="x-buttons">${whenLanded(one)}</span>`}</li>`;
};

/**
 * A failed request leaves the callback at once, so neither the toast nor the new list appears and
 * sendOnce gets the error. The list is awaited too, so the sending ends only when the sheet has
 * been opened again.
 */
export async function catchLanded(id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const { told } = await api<{ told: number }>('POST', `catches/${id}/landed`);
    toast(html`Landed — ${told} [buyer|buyers] told to pay`, 3500);
    await v3Landed();
  });
}

/** The boat is still at sea. */
export async function catchLater(id: number, button: HTMLButtonElement, mark?: string): Promise<void> {
  await sendOnce(button, async () => {
    // The handler hangs on this request alone: changedMeanwhile gets its failure together with a
    // way to open the list again. An error while the list is redrawn further down does not pass
    // through it.
    const { ready_at, told } = await api<{ ready_at: string; told: number }>('POST', `catches/${id}/later`, {
      mark,
    }).catch(changedMeanwhile(() => v3Landed()));
    // The time comes from the server's answer; nothing is worked out here.
    toast(html`Expected ${moment(ready_at)} — ${told} [buyer|buyers] told`, 3500);
    await v3Landed();
  });
}

// ---- what a day brings ----

export const v5Today = (date = townDay(), of = workedOn()): Promise<void> | void =>
  ownerTool<DaySheet>(
    call('v5Today', date),
    daySheet(of, date),
    ({ date, list }) =>
      html`${toolHead(of, '📋', 'Day sheet')}<label class="field">Day<input type="date" value="${date}" ${on(
        'change',
        'v5Today',
        value,
        of,
      )}></label>${list.length ? promisedList(list, of) : empty(html`Nothing booked for this day.`, false)}`,
  );

// ---- links ----

const sharing = (link: string, title: string): Html =>
  html`<p class="x-aside bt-m">${link}</p><div class="x-buttons"><button class="btn" ${tap(
    'openExt',
    `https://wa.me/?text=${encodeURIComponent(k29T('Book with us on Marhalo Zandrel: {1}', link))}`,
  )}>Share on WhatsApp</button><button class="btn" ${tap('v3Share', link, title)}>Other apps</button></div>`;

/**
 * The slug is taken from the fetched profile and stands in the link twice: a slug of dhow ends it
 * with ?ref=dhow#shop=dhow. The query part travels to the server with the request, while the part
 * after # stays in the browser, where the app can read it.
 */
export const v5Link = (of = workedOn()): Promise<void> | void =>
  ownerTool<{ slug: string; name: string }>(
    call('v5Link'),
    ofBusiness(of, 'provider'),
    ({ slug, name }) =>
      html`${toolHead(
        of,
        '🔗',
        'Your booking link',
        'Put it in your WhatsApp status, Instagram bio and replies. It opens your page in Marhalo Zandrel, ready to book and pay.',
      )}${sharing(`${qzAppUrl()}?ref=${slug}#shop=${slug}`, name)}`,
  );

/**
 * Unlike the booking link, this one arrives complete from the server and is shown and shared as it
 * is.
 */
export const v5Refs = (of = workedOn()): Promise<void> | void =>
  ownerTool<Referrals>(
    call('v5Refs'),
    ofBusiness(of, 'provider/referrals'),
    ({ pct, bookings, earned, link }) =>
      html`${toolHead(
        of,
        '🏨',
        'Send guests, earn a share',
        html`Villas, hotels and guides: when your guests book boats, sails, chefs or crafts through your link, you earn ${pct}% of Marhalo Zandrel’s commission.`,
      )}${figures(
        figure('Bookings sent', bookings),
        figure('You earned', money0(earned), html`paid with your payouts`),
      )}<p class="x-aside bt-m">${link}</p><button class="btn gold wide" ${tap(
        'v3Share',
        link,
        k29T('Book your Zandrel trip'),
      )}>Share</button>`,
  );

// ---- what guests get back ----

export const v5Pol = (of = workedOn()): Promise<void> | void =>
  ownerTool<CancelRules>(call('v5Pol'), 'cancel-rules', ({ texts, shops }) => {
    // A business that has no entry in shops falls under USUAL_RULE, so the usual rule is marked as
    // its own before it has chosen any.
    const own = shops[of] ?? USUAL_RULE;
    // Each key of texts becomes a button and is what saveCancelPolicy sends as the policy. String
    // turns the comparison into a word, because aria-pressed has to say "false" on the other
    // buttons, whereas a bare false in this markup stands for nothing.
    return html`${toolHead(of, '↩', 'Your cancellation rule', 'Guests see it before they pay.')}${Object.entries(
      texts,
    ).map(
      ([key, text]) =>
        html`<button class="pick-b" aria-pressed="${String(key === own)}" ${tap('saveCancelPolicy', of, key, self)}><b>${serverText(text)}</b></button>`,
    )}<p class="mut">Bookings that were made before keep the rule that their guests read.</p>`;
  });

export async function saveCancelPolicy(of: string, policy: string, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const { shops } = await api<Pick<CancelRules, 'shops'>>(
      'POST',
      ofBusiness(of, 'provider/cancel-policy'),
      { policy },
    );
    // Offers may not have loaded their rules yet, and then there is no copy to bring up to date.
    // Where there is one, only shops is replaced and its texts stay.
    if (V5.cancel) V5.cancel.shops = shops;
    toast(html`Saved`);
    // This reload is started by name and not waited for, so the sheet below opens without
    // depending on it. It comes after the change to V5.cancel, so it already starts with the new
    // rules in place.
    void run(call('v3Load'));
    await v5Pol(of);
  });
}

// ---- busy dates ----

export const v5Season = (of = workedOn()): Promise<void> | void =>
  ownerTool<SeaInfo>(call('v5Season'), 'sea', ({ festivals }) => {
    // Keeps what overlaps the span from today to 120 days ahead, both ends included. A festival
    // that began two days ago and ends tomorrow stays, one that ended yesterday goes, and one that
    // begins on day 121 is not shown yet. The days are compared as text, which works because the
    // year comes first, then month and day.
    const coming = festivals.filter(({ from, to }) => to >= townDay() && from <= townDay(120));
    // The button hands the festival's name, in the reader's language, and both of its days to
    // v3Prices, so the name has to go through serverText here as well as in the row.
    return html`${toolHead(
      of,
      '📅',
      'Season planner',
      'Busy dates in the next 4 months. Raise prices, add boats and staff, and tell your regulars early.',
    )}${
      coming.length
        ? html`<ul class="bt-l">${coming.map(
            ({ emoji, name, from, to }) =>
              html`<li><div><b>${emblem(emoji || '🎉')} ${serverText(name)}</b><small>${nice(from)} → ${nice(to)}</small></div><button class="btn" ${tap(
                'v3Prices',
                { name: serverText(name), from, to },
                of,
              )}>Set price</button></li>`,
          )}</ul>`
        : empty(html`No festivals listed yet — the team adds them in Admin → Settings → festivals.`, false)
    }`;
  });
