/*
 * Shows members of the delivery team what they carry and what is still open, and sends what they
 * report. Each opening or refresh reads work/deliveries and draws the whole panel from that
 * answer, so no list is kept here. The buttons on the cards lead through cyTake, cySay and cyDrop
 * to one function, send, which posts, reads the list again where needed and then gives the result.
 * Somebody outside the team gets an invitation to join instead.
 */
import './carry.css';
import { placeText } from '../../places/orders/where-text';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openTool } from '../../server/requests/open-tool';
import { tell } from '../../server/requests/send-form';
import { isAnswer } from '../../server/requests/sent-once';
import { SV } from '../../server/state';
import { dayWord } from '../../shell/calendar/day-text';
import { dotted, type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { panelError, qzwFlag, qzwStatus } from '../../shell/panel/panel';
import { sure } from '../../shell/parts/sure';
import { money } from '../../shell/text/money';
import { ungapped } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import { callTo } from './call-to';
import type { CarriedDelivery, CarryWork } from './types';

/** What the delivery team carries: the first who takes a delivery has it. */

/** What a carrier has to bring. */
export async function qzwCarry(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (needAccount(call('qzwCarry'))) await read();
}

const foot = (): Html =>
  html`<button class="btn" ${tap('qzwClose')}>Close</button><button class="btn" ${tap('qzwCarry')}>Refresh</button>`;

const read = (): Promise<CarryWork | undefined> =>
  openTool('Deliveries to carry', 'work/deliveries', page, foot());

/**
 * The lists are touched only for a member; for anybody else the answer counts for nothing beyond
 * that.
 */
const page = ({ member, done = 0, owed = 0, mine, open }: CarryWork): Html =>
  member
    ? html`<p>${html`${done} delivered`} · ${money(owed)} to be paid to you. The price already follows the distance, the boat and the tide.</p><h3>Yours</h3>${
        mine.length ? mine.map(own) : html`<p class="mut">None right now.</p>`
      }<h3>Open — the first to accept takes it</h3>${open.length ? open.map(free) : html`<p class="mut">Nothing waiting.</p>`}`
    : html`<h3>The delivery team</h3><p>Deliveries in Zandrel are carried by trained young people from the islands. To join: make a work profile with the role “Delivery team (runner)”, send your ID and certificate of good conduct, and the Marhalo Zandrel team trains and checks you.</p><div class="x-stack"><button class="btn gold" ${tap(
        'v328Work',
      )}>Make my work profile</button></div>`;

/**
 * The delivery's own fee goes before the quoted one, and a fee of 0 is kept. If `to` is 'Shela
 * jetty, Shela' and the drop text 'Shela jetty', the text is not repeated; a text that `to` lacks
 * is added after a comma.
 */
const facts = ({
  code,
  fee,
  cash,
  quote: { to = '', parts = [], ...quote },
  drop,
  when,
  stops,
}: CarriedDelivery): Html =>
  html`<p><b>${code}</b> · ${dotted(
    money(fee ?? quote.fee ?? 0),
    when && html`${dayWord(when.slice(0, 10))}, ${when.slice(11, 16)}`,
  )}</p>${Boolean(cash) && html`<p><b>${html`Collect ${money(cash!)} in cash`}</b></p>`}<p>To: ${to.includes(drop.text) ? to : `${to}, ${placeText(drop.text)}`} · ${stops} [pickup|pickups]</p>${
    parts.length > 0 && html`<p class="mut">${dotted(...parts.map(({ label }) => serverText(label)))}</p>`
  }`;

/** Where it is now: with its shops, with a colleague, or in the carrier's hands. */
const whereFrom = ({ has, held, items }: CarriedDelivery): Html =>
  has
    ? html`<p>${html`Take it from ${html`<b>${has.name}</b>`}`}</p>`
    : html`<ul>${items.map(({ title, from, pname, pickup_code, picked }) =>
        held
          ? html`<li>${title} ✓</li>`
          : html`<li>Collect ${title} from ${from || pname} — show the code <b>${pickup_code}</b>${picked && ' ✓'}</li>`,
      )}</ul>`;

/**
 * The buttons follow the state. 'I have it' needs `held` to be exactly false, so an unset value
 * shows no button. Once the guest was missed, both 'Nobody is there' and 'I can’t' disappear until
 * there is an answer, but the code field stays. Its id contains the delivery's code, which is how
 * cyDrop finds the right field among several cards.
 */
const own = (delivery: CarriedDelivery): Html => {
  const { code, client, has, held, missed } = delivery;
  return html`<article class="x-card cy">${facts(delivery)}${whereFrom(delivery)}${
    client && html`<p>For <b>${client.name}</b></p>`
  }${missed && html`<p><b>The guest is asked where it goes now. Wait for the answer.</b></p>`}<div class="x-buttons">${callTo(has)}${callTo(client)}${
    held === false && html`<button class="btn" ${tap('cySay', code, 'have it', self)}>I have it</button>`
  }${held && !missed && html`<button class="btn" ${tap('cySay', code, 'nobody there', self)}>Nobody is there</button>`}${
    !missed && html`<button class="btn" ${tap('cySay', code, 'cannot', self)}>I can’t</button>`
  }</div><div><input id="cy-${code}" data-kind="spoken" inputmode="numeric" maxlength="6" autocomplete="off" aria-label="The guest’s 4-digit code" placeholder="The guest’s code"><button class="btn" ${tap(
    'cyDrop',
    code,
    self,
  )}>Delivered</button></div></article>`;
};

/**
 * Three items from two shops name two places, as the set drops repeats.
 */
const free = (delivery: CarriedDelivery): Html =>
  html`<article class="x-card cy">${facts(delivery)}<p>From: ${[...new Set(delivery.items.map(({ from, pname }) => from || pname))].join(', ')}</p><button class="btn gold wide" ${tap('cyTake', delivery.code, self)}>I’ll take it</button></article>`;

/** Sends something, shows the list as it is then, and says how it went. */
async function send(button: HTMLButtonElement, path: string, body: object, done: Html): Promise<boolean> {
  if (button.disabled) return false;
  button.disabled = true;
  // The error becomes a plain value, so the button is freed and the result told on one path for
  // both outcomes.
  const failed = await api('POST', path, body).then(
    () => undefined,
    (error: unknown) => error,
  );
  // Freed before the list is read again, since after most failures this same card stays on the
  // screen. A take that the server answered with a refusal does renew the list, as the delivery
  // may have gone to somebody else.
  button.disabled = false;
  // Without an answer the button stays for the next tap.
  if (!failed || (path.endsWith('/take') && isAnswer(failed))) await read();
  // Told last, after the panel has been drawn anew with the fresh list.
  if (failed) tell(failed, panelError);
  else qzwStatus(done);
  return !failed;
}

export const cyTake = (code: string, button: HTMLButtonElement): Promise<boolean> =>
  send(button, `work/deliveries/${code}/take`, {}, html`It is yours ✓`);

/**
 * The keys are the very words sent to the server and also the ones used by the buttons, so a
 * changed key changes the request.
 */
const SAID = {
  'have it': (): Html => html`Collected ✓`,
  'nobody there': (): Html => html`The guest is asked where it goes now`,
  cannot: (): Html => html`Somebody else brings it. What you have in your hands you hand over.`,
};

/** How far it is, or that it goes no further like this. */
export async function cySay(code: string, said: keyof typeof SAID, button: HTMLButtonElement): Promise<void> {
  // Giving a delivery up takes two taps, because guests are told; the other two reports go out at
  // once.
  if (said === 'cannot' && !sure(button, 'Tap again: guests will be told')) return;
  await send(button, `work/deliveries/${code}/say`, { said }, SAID[said]());
}

export async function cyDrop(code: string, button: HTMLButtonElement): Promise<void> {
  // The field accepts six characters, which leaves room for gaps, but exactly four must remain.
  // After a refused code the list is not read again, so what was typed stays for correction.
  const typed = ungapped($<HTMLInputElement>(`cy-${code}`)!.value);
  if (typed.length !== 4) return qzwFlag(`cy-${code}`, 'Ask the guest for their 4-digit code');
  await send(button, `deliveries/${code}/drop`, { code: typed }, html`Delivered ✓`);
}
