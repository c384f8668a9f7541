/*
 * Lists the listings that the server finds contradictory or incomplete, each with its reasons.
 * openPage reads admin/datacheck, and the page sets the server's count above the boxes, which are
 * drawn in the order received.
 */
import './upkeep.css';
import { categoryName } from '../../places/categories/business-categories';
import { openPage } from '../../server/requests/open-page';
import { dotted, type Html, html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { DataCheck } from './types';

/**
 * Limits the boxes, not the count: if the server reports 300 and sends as many, the page says 300
 * and draws the first 120.
 */
const MOST = 120;

/**
 * Every reason gets a line of its own, and an empty area is spelled out as missing.
 */
const item = ({ title, business, cat, area, why }: DataCheck['items'][number]): Html =>
  html`<li class="x-box"><b>${title}</b><small class="mut">${dotted(business, categoryName(cat), area || html`no area`)}</small>${why.map(
    one => html`<small class="uk-w">⚠ ${serverText(one)}</small>`,
  )}</li>`;

const found = (count: number): Html => html`${count} [listing|listings] to look at.`;

/** The listings whose details do not match. */
export const k25Check = (): Promise<void> =>
  openPage<DataCheck>(
    'admin/datacheck',
    ({ count, items }) =>
      html`${sheetHead(html`Data check`, {
        sub: html`Listings whose details contradict each other or are missing. Fix them so search and suggestions stay true.`,
      })}<p><b>${found(count)}</b></p><ul class="uk-l">${items.slice(0, MOST).map(item)}</ul>`,
  );
