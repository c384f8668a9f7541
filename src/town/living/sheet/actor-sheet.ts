import './actor-sheet.css';
import { k22Above } from '../../../map/moving/framing';
import { v30Item } from '../../../places/catalogue/find';
import { providerOf } from '../../../places/catalogue/providers';
import { fullPage } from '../../../places/page/full-page';
import { smById } from '../../../places/village/printed-map';
import { ki } from '../../../shell/icons/icons';
import { emblem, type Html, html, label } from '../../../shell/markup';
import { type Action, call, tap } from '../../../shell/operations-table';
import { fact, facts, sheetHead } from '../../../shell/parts/parts';
import { openSheet } from '../../../shell/sheets/sheets';
import { wholeText } from '../../../shell/text/words';
import type { Word } from '../../../words';
import { ACT_FN_OK } from '../editor/act-functions';
import { canEdit } from '../editor/rights';
import { kindOf } from '../kinds';
import { actorById } from '../model/actors';
import { windowText } from '../model/schedule';
import type { Actor, ActorAction, ActorBag } from '../types';
import { emojiOf, isOut, plainName, shareActor, subOf } from './about';
import { actorHold, poseNow } from './hold';
import { hideTip } from './hover-tip';

/** Who somebody on the map is, when they are out, and what they lead to. */

interface Offer {
  /** What the button says when the figure has no words of its own. */
  word: Word | Html;
  action: Action;
  /** The sheet stays open under what it opens. */
  stays?: true;
}

/** What the button of a figure opens; nothing when that does not exist. */
const OFFERS: Record<ActorAction['t'], (act: ActorAction, actor: Actor) => Offer | false | undefined> = {
  item({ ref }) {
    const item = v30Item(ref);
    return item && { word: 'Book', action: call('openDetail', item.id) };
  },
  sm: ({ ref }) => smById(ref) && { word: 'Open', action: call('openShelaPlace', ref) },
  shop: ({ ref }) => ref !== '' && { word: 'Open the shop', action: fullPage('shop', ref) },
  wa: ({ ref, msg }, actor) =>
    /\d/.test(ref) && {
      word: html`💬 WhatsApp`,
      // Whoever reads it may not know the guest's language.
      action: call('waTo', ref, msg || `Hello, I saw ${plainName(actor)} on Marhalo Zandrel.`),
      stays: true,
    },
  fn({ ref }) {
    const action = ACT_FN_OK.get(ref);
    return action && { word: 'Open', action };
  },
};

function offer(actor: Actor): Html | false | undefined {
  const { act } = actor;
  const found = act && OFFERS[act.t]?.(act, actor);
  if (!found) return found;
  const { word, action, stays } = found;
  const text = act.label ? html`${act.t === 'wa' && html`💬 `}${wholeText(act.label)}` : label(word);
  return html`<button class="btn gold wide" ${stays ? tap(action) : tap(call('closeSheet'), action)}>${text}</button>`;
}

/** What somebody carries home, and the way to where it was bought. */
function bagCard({ label: bought, sm, shop }: ActorBag): Html {
  const place = sm ? smById(sm) : undefined;
  const business = shop ? providerOf(shop) : undefined;
  const seller = place?.name ?? business?.name ?? shop;
  const there = place ? call('openShelaPlace', place.id) : business && fullPage('shop', business.slug);
  return html`<div class="x-card"><article class="x-row"><span class="x-row-i">${'🎈'}</span><span class="x-row-t"><b>${
    bought ? wholeText(bought) : html`Shopping`
  }</b><small>${seller ? html`Bought at ${seller}` : html`Bought at a Shela shop`}</small></span>${
    there && html`<button class="btn gold" ${tap(call('closeSheet'), there)}>Shop there</button>`
  }</article></div>`;
}

function nowText(actor: Actor): Html {
  if (actor.live) return html`Live — their real position`;
  return isOut(actor) ? html`Happening now` : html`Not now — tap “Run it now” to watch`;
}

/** Who has a place on the map can be set going, and followed while they are out; what always stands there needs neither. */
function watching(actor: Actor): Html | false {
  const { id, live } = actor;
  if (kindOf(actor).fixed || !poseNow(actor)) return false;
  return html`${!live && html`<button class="btn" ${tap('actorSim', id)}>▶ Run it now</button>`}${
    isOut(actor) && html`<button class="btn" ${tap('actorFollow', id)}>⌖ Follow</button>`
  }`;
}

function shareButton(actor: Actor): Html | undefined {
  const share = shareActor(actor);
  return share && html`<button class="btn" ${tap(share)}>${ki('share')} Share</button>`;
}

const sheet = (actor: Actor): Html =>
  html`<div id="actorSheet" data-id="${actor.id}">${sheetHead(wholeText(actor.name), {
    picture: html`<span class="x-square ac-face">${emblem(emojiOf(actor))}</span>`,
    sub: subOf(actor),
  })}${facts(!actor.live && fact('When', windowText(actor)), fact('Now', nowText(actor)))}${
    actor.note && html`<p class="x-text">${wholeText(actor.note)}</p>`
  }${actor.bag && bagCard(actor.bag)}<div class="x-stack">${offer(actor)}</div><div class="x-buttons">${watching(actor)}${shareButton(actor)}${
    canEdit(actor) && html`<button class="btn" ${tap('actorEdit', actor.id)}>✎ Edit</button>`
  }</div></div>`;

/** The sheet of a figure; it stands still as long as that is open. */
export function actorCard(id: string): void {
  const actor = actorById(id);
  if (!actor) return;
  hideTip();
  openSheet(sheet(actor));
  actorHold(actor);
  if (actor._held) k22Above(...actor._held.p);
}
