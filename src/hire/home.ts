/*
 * Shows everything people can be hired for as tiles, with urgent help above them and the office
 * below. hireOpen is the way in: it goes straight to one service if it is given one, returns to
 * the overview if that lies behind the open sheet, and otherwise has lcServices read the services
 * and home draw them. A tile leads on to its service through the operations table, so the page of
 * a service is not imported here.
 */
import './hire.css';
import { openPage } from '../server/requests/open-page';
import { SV } from '../server/state';
import { hookPoint } from '../shell/hooks';
import { emblem, type Html, html } from '../shell/markup';
import { call, run, tap } from '../shell/operations-table';
import { sheetHead } from '../shell/parts/parts';
import { xRow } from '../shell/parts/rows';
import { xTile } from '../shell/parts/tiles';
import { backToSheet } from '../shell/sheets/sheet-stack';
import { isOpen } from '../shell/sheets/sheets';
import { money } from '../shell/text/money';
import { lcServices, nameOf } from './services';
import type { HireService, HireServices } from './types';

/** All that local people can be hired for. */

const tile = (service: HireService): Html => {
  // A service for which nobody is registered keeps its tile and says "Ask HQ" in place of the
  // number. The price is that of the first rate, and without rates it is left out.
  const { id, emoji, people, rates } = service;
  const from = rates[0] && html` · from ${money(rates[0].price)}`;
  return xTile(
    emblem(emoji),
    html`${nameOf(service)}`,
    tap('hireService', id),
    html`${people ? html`${people} registered` : html`Ask HQ`}${from}`,
  );
};

/** For what cannot wait until somebody has answered. */
const atOnce = (): Html =>
  html`<div class="x-card">${xRow('⚡', 'Help now', call('v329Callout'), 'A plumber, electrician, babysitter… someone free right now')}</div>`;

/**
 * The button is shown only with a phone, because the number is part of the address it opens.
 */
const office = ({ phone }: HireServices['hq']): Html =>
  html`<div class="x-rx"><p>🏢 Work in Zandrel? Come to the Marhalo Zandrel office with your ID, a photo and two references to be listed — it is free.</p>${
    phone && html`<button class="btn" ${tap('openExt', `https://wa.me/${phone}`)}>WhatsApp HQ</button>`
  }</div>`;

const home = ({ services, hq }: HireServices): Html =>
  html`<div id="hireHome">${sheetHead(html`🧑‍🍳 Hire local help`, {
    sub: html`Babysitters, cooks, captains, guides and more — real Zandrel people, each registered in person at the Marhalo Zandrel office (ID, references, and a police certificate for anyone caring for children). Free: you pay them directly at HQ's standard rates; Marhalo Zandrel takes nothing.`,
  })}${
    SV.user && html`<button class="btn wide" ${tap('hireMine')}>My requests ›</button>`
  }${atOnce()}<div class="x-tiles">${services.map(tile)}</div>${office(hq)}</div>`;

/** Opens all services, as they were left when they lie behind the open sheet, or one of them. */
export const hireOpen = hookPoint('hireOpen', async (service?: string): Promise<void> => {
  if (service) return void run(call('hireService', service));
  // backToSheet does the going back and also tells whether it worked, so the page is read anew
  // only when there was nothing to return to.
  if (!isOpen('sheet') || !backToSheet('hireHome')) await openPage(lcServices, home);
});
