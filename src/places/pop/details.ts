/*
 * Works what the server knows of a listing into the blocks of its small card. popDetails takes the
 * plain blocks and puts new ones beside those it knows by name, and swaps the main button for a
 * gate while rules are unread. The taps change the open card or note the rules as read, then call
 * popAgain so that the blocks are made afresh, and then set the focus again.
 */
import './details.css';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { headLine } from '../card/place-head';
import { forSale } from '../catalogue/buying';
import { hasRules, k31Know } from '../catalogue/good-to-know';
import { type ItemRecord, itsDay, knownRecord } from '../catalogue/item-record';
import { k31Ack, k31Acked } from '../catalogue/rules-read';
import { notForMe } from '../hidden/on-card';
import type { CatalogueItem } from '../types';
import { k31Ic } from './highlight-icons';
import { k31Highs, k31Icon } from './highlights';
import { checkBox } from './page-check';
import { K30, mainMarkup, type OpenCard, type PopBlock, popAgain } from './pop-card';

/** What the server tells of a listing, on its small card: what it has, and what to know before booking. */

const TILES = 5;

const tile = (label: string): Html => html`<li>${k31Ic(k31Icon(label))}<span>${mixedText(label)}</span></li>`;

/**
 * With seven labels, five stand as tiles and the button says +2; with all set it shows a minus and
 * the other two follow in a second list. Five labels or fewer get no button.
 */
function highlights(labels: readonly string[], all = false): Html {
  const rest = labels.slice(TILES);
  return html`<ul class="k31h">${labels.slice(0, TILES).map(tile)}${
    rest.length > 0 &&
    html`<li><button aria-label="Show all" aria-expanded="${String(all)}" ${tap('k31All')}><b>${all ? '−' : `+${rest.length}`}</b><span>more</span></button></li>`
  }</ul>${rest.length > 0 && all && html`<ul class="k31r">${rest.map(tile)}</ul>`}`;
}

/** Shows what did not fit into the row, or hides it again. */
export function k31All(): void {
  // The flag is kept on the open card and not in the markup, so popDetails finds it when it runs
  // again.
  K30.pop!.all = !K30.pop!.all;
  popAgain();
  document.querySelector<HTMLElement>('#k30pk .k31h button')?.focus({ preventScroll: true });
}

/** It has rules, and they were not read on this phone. */
const unread = (item: CatalogueItem, record: ItemRecord): boolean =>
  forSale(item) && hasRules(record) && !k31Acked(item.srvId!, record);

/**
 * The tick box comes with things for sale that have rules; other listings get the lines alone.
 * Rules already read set both the class and the tick.
 */
const know = (item: CatalogueItem, record: ItemRecord, lines: readonly string[]): Html =>
  html`<section class="x-aside k31w ${hasRules(record) && k31Acked(item.srvId!, record) && 'read'}"><h3>Good to know</h3><ul>${lines.map(
    line => html`<li>${line}</li>`,
  )}</ul>${
    forSale(item) &&
    hasRules(record) &&
    html`<label class="tick"><input type="checkbox" ${k31Acked(item.srvId!, record) && html`checked`} ${on('change', 'k31Tick', self)}> I've read this</label>`
  }</section>`;

export function popDetails(plain: PopBlock[], card: OpenCard): PopBlock[] {
  const blocks = notForMe(plain, card);
  const item = card.d.it;
  // Without a server id an empty record stands in, so such a listing gets past the next check by
  // its halal mark alone.
  const record = item?.srvId ? knownRecord(item) : {};
  // That a dish is halal is known before its record has been read.
  if (!item || !(record.attrs || item.halal)) return blocks;
  const labels = k31Highs(item, record);
  const lines = k31Know(record, forSale(item));
  // False unless rules are still unread. Otherwise it is the main button with k31Gate as its
  // action, which asks for the tick.
  const gate = unread(item, record) && mainMarkup(card, 'k31wait', call('k31Gate'));
  // A block called now that is already there goes before the starting times, so the card doesn't
  // tell both.
  const starts = !blocks.some(({ name }) => name === 'now') && record.times?.join(', ');
  const day = itsDay(item);
  // Blocks keep their order and unknown names pass through unchanged. Day, start and highlights go
  // before the actions, Good to know before the main button, the check behind more.
  return blocks.flatMap(block => {
    if (block.name === 'actions')
      return [
        ...(day ? [{ name: 'day', markup: headLine('now', nice(day)) }] : []),
        ...(starts ? [{ name: 'now', markup: headLine('now', html`Starts at ${starts}`) }] : []),
        ...(labels.length ? [{ name: 'highlights', markup: highlights(labels, card.all) }] : []),
        block,
      ];
    // The gate is put in just where the lines are shown, because the tick that lifts it stands
    // among them.
    if (block.name === 'main' && lines.length)
      return [
        { name: 'know', markup: know(item, record, lines) },
        gate ? { name: 'main', markup: gate } : block,
      ];
    if (block.name === 'more' && card.check)
      return [block, { name: 'check', markup: checkBox(card.check, item) }];
    return [block];
  });
}

/** The rules were read: from now on the button acts. */
export function k31Tick(box: HTMLInputElement): void {
  const item = K30.pop?.d.it;
  // Taking the tick away changes nothing here: what was read stays read.
  if (!box.checked || !item?.srvId) return;
  // This has to come before popAgain, or the gate would be built once more in place of the real
  // button.
  k31Ack(item.srvId, knownRecord(item));
  popAgain();
  document.querySelector<HTMLElement>('#k30pk .btn.wide')?.focus({ preventScroll: true });
}

/**
 * Milliseconds that the ring stays around the block.
 */
const RINGED = 900;

/** The button was tapped before the rules were read. */
export function k31Gate(): void {
  const box = document.querySelector('#k30pk .k31w');
  box?.classList.add('ring');
  box?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  setTimeout(() => box?.classList.remove('ring'), RINGED);
  toast(html`Please read Good to know and tick "I've read this" first`);
}
