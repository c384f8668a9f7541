/*
 * Turns menu groups into markup: drawGroups adds up what waits behind each row, draws the rows
 * that exist and drops groups left empty, and card wraps one such group for the page. A group with
 * a count of 2 and rows with 3 and 0 waiting gets 5.
 */
import { waitsBehind } from '../../server/account/team-waits';
import { kq } from '../../shell/icons/icons';
import { dotted, type Html, html, isEmpty, label } from '../../shell/markup';
import { xRow } from '../../shell/parts/rows';
import type { MeGroup, MeRow } from '../types';

export interface DrawnGroup extends Omit<MeGroup, 'rows'> {
  rows: Html[];
}

/**
 * Puts the number in front of the sub text when something waits; at zero the sub passes through
 * untouched, even when undefined.
 */
function withNumber(action: MeRow['action'], sub: MeRow['sub']): MeRow['sub'] {
  const waits = waitsBehind(action);
  return waits ? dotted(html`<b>${waits} waiting</b>`, sub && label(sub)) : sub;
}

/** The groups with the rows that can be opened today; a group without any is left out. */
export const drawGroups = (groups: readonly MeGroup[]): DrawnGroup[] =>
  groups
    .map(({ rows, ...group }) => ({
      ...group,
      count: rows.reduce((sum, row) => sum + (row ? waitsBehind(row.action) : 0), group.count ?? 0),
      rows: rows
        .filter(row => !!row)
        .map(({ icon, title, action, sub }) => xRow(kq(icon, icon), title, action, withNumber(action, sub)))
        .filter(row => !isEmpty(row)),
    }))
    .filter(({ rows }) => rows.length);

export const card = ({ title, rows }: DrawnGroup): Html =>
  html`<section class="x-group"><h3>${label(title)}</h3><div class="x-card">${rows}</div></section>`;
