/*
 * Puts a row of boat cards at the top of the discovery grid while boats are being shown.
 * `withBoats` wraps the drawing of the grid: it starts that drawing, adds the row from the shared
 * V327.fleet, and if the list is still empty reads it and tries again.
 */
import type { FleetBoat } from './types';
import './discover-row.css';
import { V40 } from '../../discover/state';
import { V30 } from '../../places/state';
import { img } from '../../server/requests/api';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { firstPhoto, V327, v327Fleet } from './fleet';
import { firstName, v327Av, withStars } from './people';

/** The boats themselves, in a row over what they sell. */

function boatCard({ id, name, kind_label, photos, captain, from }: FleetBoat): Html {
  const picture = firstPhoto(photos);
  return html`<button class="dc bp-boat" ${tap('v327Boat', id)}><span class="dc-m">${
    picture && html`<img src="${smallPhoto(img(picture))}" alt="" loading="lazy" data-lost="remove">`
  }${captain && v327Av(captain, 34)}</span><span class="dc-t"><b>${name}</b><span>${dotted(
    serverText(kind_label),
    captain && withStars(firstName(captain.name), captain.rating),
  )}</span>${from && html`<span class="dc-kes">from ${money0(from)}</span>`}</span></button>`;
}

const showsBoats = (): boolean => V30.tag === 'boats' || V40.dtab === 'boats';

function drawRow(): void {
  const grid = $('v30G');
  // Checked anew on each call, because the visitor may have left the boats while the list was
  // being read. Looking for v327Row keeps a second call from adding a second row.
  if (!grid || !showsBoats() || $('v327Row') || !V327.fleet.length) return;
  insert(
    grid,
    'prepend',
    html`<section class="dg-row" id="v327Row"><h2 class="dg-h">Boats</h2><div class="hscroll">${V327.fleet.map(boatCard)}</div></section>`,
  );
}

/** Puts the row over the grid, or as soon as the boats are known. */
export function withBoats(next: () => Promise<void>): Promise<void> {
  // Started but not awaited, so the row goes in right after the part of `next` that runs at once;
  // the caller still receives its promise.
  const drawing = next();
  drawRow();
  if (!V327.fleet.length && showsBoats()) void v327Fleet().then(drawRow);
  return drawing;
}
