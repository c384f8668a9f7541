import { type Html, html, isEmpty, label } from '../../shell/markup';
import { xRow } from '../../shell/parts/rows';
import type { MeGroup, MeRow } from '../types';

export interface DrawnGroup extends Omit<MeGroup, 'rows'> {
  rows: (Pick<MeRow, 'title'> & { markup: Html })[];
}

/** A group with the rows that exist today. */
export const drawRows = ({ rows, ...group }: MeGroup): DrawnGroup => ({
  ...group,
  rows: rows
    .filter(row => !!row)
    .map(({ icon, title, action, sub }) => ({ title, markup: xRow(icon, title, action, sub) }))
    .filter(({ markup }) => !isEmpty(markup)),
});

const key = (title: MeRow['title']): string => String(title).trim().toLowerCase();

/** The groups that stand on the page, and the others without the rows that the page has already. */
export function shareOut(groups: readonly MeGroup[]): { main: DrawnGroup[]; others: DrawnGroup[] } {
  const drawn = groups.map(drawRows);
  const main = drawn.filter(group => group.main && group.rows.length);
  const there = new Set(main.flatMap(({ rows }) => rows.map(({ title }) => key(title))));
  const others = drawn
    .filter(group => !group.main)
    .map(group => ({ ...group, rows: group.rows.filter(({ title }) => !there.has(key(title))) }))
    .filter(({ rows }) => rows.length);
  return { main, others };
}

export const card = ({ title, rows }: DrawnGroup): Html =>
  html`<section class="x-group"><h3>${label(title)}</h3><div class="x-card">${rows.map(({ markup }) => markup)}</div></section>`;
