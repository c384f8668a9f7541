/*
 * Draws the units of a listing as rows that open the unit when tapped, below a message on what was
 * just done, if there is one; the units must have been read before.
 */
import { pictureRow } from '../../places/card/row';
import { unitText } from '../../places/catalogue/buying';
import { type Html, html, join } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { thumb } from '../media/thumb';
import { qzwSess } from '../state';
import type { Units } from './state';
import type { Unit } from './types';

/** The units that a listing has. */
export const unitList = ({ answer, says }: Units): Html =>
  html`${says && html`<p class="good" role="status">${says}</p>`}${
    answer!.units.length
      ? html`<div class="x-card">${join(answer!.units.map(row))}</div>`
      : html`<p>None yet.</p>`
  }`;

/**
 * The first photo stands for the unit. The category comes from the listing that is open, since a
 * unit carries none itself.
 */
const row = ({ id, title, photos, price, unit, status }: Unit): Html =>
  pictureRow(call('unEdit', id), {
    picture: photos[0] && thumb(photos[0]),
    cat: qzwSess!.it!.cat,
    name: title,
    line: html`${money0(price)} ${unitText(unit)} · ${serverText(status)}`,
  });
