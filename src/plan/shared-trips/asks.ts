/*
 * Shows a business the shared trips that ask it for a part, and sends its answers back. v336Mine
 * fetches the trips and draws them; every button under a part carries the business, the trip id
 * and the part's `i` to v336Agree. That one posts the answer and runs v336Mine again, so what is
 * drawn comes from the server and not from a local change. No state is kept here: the business
 * travels through the calls as `of`.
 */
import '../group-trips/group-trips.css';
import './shared-trips.css';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, peopleText, sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import type { AskedPart, TripAsks } from './types';

/**
 * `going` is optional on a trip, so the type drops undefined; the list checks for it before it
 * calls the function below.
 */
type Going = NonNullable<TripAsks['list'][number]['going']>;

/** The shared trips that ask a business for a part, and its answers. */

const buttons = (of: string, trip: number, { i, agreed, give }: AskedPart, percent: number): Html =>
  agreed
    ? html`<p class="good"><b>✓ You agreed</b>${give && html` · ${html`giving ${percent}% to the community`}`}</p><button class="btn" ${tap(
        'v336Agree',
        of,
        trip,
        i,
        false,
        self,
      )}>Withdraw</button>`
    : html`<label class="gt-p"><input type="checkbox" ${give && 'checked'}><span>Also give ${percent}% of this to community work in Zandrel</span></label><div class="x-two"><button class="btn" ${tap(
        'v336Agree',
        of,
        trip,
        i,
        false,
        self,
      )}>No</button><button class="btn" ${tap('v336Agree', of, trip, i, true, self)}>Yes, I agree</button></div>`;

/**
 * The `data-part` mark is what v336Agree climbs to from a pressed button, so the tick box must
 * stay inside this item. Day and place show only with a time. `gets` is compared with undefined,
 * so a part that brings 0 still says so.
 */
const part = (of: string, trip: number, one: AskedPart, percent: number): Html =>
  html`<li data-part><b>${one.what}</b>${one.time && html`<p>${dotted(one.day && nice(one.day), one.time, one.where)}</p>`}<p>${html`Your standard price ${money(one.normal)} · partner price ${money(
    one.partner,
  )} a person (${one.off}% less)`}${one.gets !== undefined && html`<br>${html`You get ${money(one.gets)} a guest, after the trip.`}`}</p>${buttons(of, trip, one, percent)}</li>`;

/** Who comes, and the number to call them. */
const going = ({ people, guests }: Going): Html =>
  html`<p class="good"><b>${html`Going ahead with ${peopleText(people)}`}</b></p><ul class="gt-l">${guests.map(
    one =>
      html`<li>${dotted(one.name, peopleText(one.people), one.phone && html`<a href="tel:+${one.phone}">+${one.phone}</a>`)}</li>`,
  )}</ul>`;

const list = (of: string, { give_pct, list: trips }: TripAsks): Html =>
  trips.length
    ? html`${trips.map(
        ({ id, title, start, min, max, with: others, mine, going: goes }) =>
          html`<section class="shr-a"><h3>${title}</h3><p class="mut">${nice(start)} · ${html`${min}–${max} people`}${
            others.length > 0 && html` · ${html`with ${others.join(', ')}`}`
          }</p>${goes && going(goes)}<ul class="gt-l">${mine.map(one => part(of, id, one, give_pct))}</ul></section>`,
      )}`
    : empty(html`No shared trip is asking for you right now.`, false);

/** Shared trips that want a business to take part. */
export async function v336Mine(of = workedOn()): Promise<void> {
  try {
    const asks = await api<TripAsks>('GET', ofBusiness(of, 'provider/shared-trips'));
    // A sheet may be open with something else in it, so the box is looked for as well. When both
    // are there, as after an answer, only the list is replaced and the head stays.
    if (isOpen('sheet') && $('v336m')) return draw($('v336m'), list(of, asks));
    openSheet(
      html`${sheetHead(html`Shared trips that ask for you`, {
        sub: dotted(
          whichBusiness(of),
          html`Marhalo Zandrel joins several providers into one trip at a partner price, to fill quiet days. Nothing goes live until every provider says yes.`,
        ),
      })}<div id="v336m">${list(of, asks)}</div>`,
    );
  } catch (error) {
    tell(error);
  }
}

/**
 * Yes sends `ok` true; No and Withdraw both send false.
 */
export async function v336Agree(
  of: string,
  trip: number,
  i: number,
  ok: boolean,
  button: HTMLElement,
): Promise<void> {
  // The tick is read from the item around the button, so the boxes of other parts do not count. A
  // part already agreed to has no box: Withdraw finds no input and sends `give` as false.
  const give = button.closest('[data-part]')?.querySelector('input')?.checked ?? false;
  try {
    await api('POST', ofBusiness(of, `provider/shared-trips/${trip}`), { i, ok, give });
    toast(ok ? html`Agreed ✓` : html`Noted`);
    await v336Mine(of);
  } catch (error) {
    tell(error);
  }
}
