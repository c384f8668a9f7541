import './on-map.css';
import { townClock } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { S } from '../../shell/state';
import { qzNow } from './model/schedule';

/** Small buttons that stand on the map while something lasts that must not be forgotten. */

interface OnMapButton {
  text: Html;
  action: Action;
}

/** The hour that the map shows, as the town's clocks write it. */
const clockLabel = (): string => townClock(qzNow());

/** What lasts now. Features add theirs by a step and call `drawOnMap` when it begins and ends. */
export const onMapButtons = hookPoint(
  'onMapButtons',
  (): OnMapButton[] =>
    S.clock === null ? [] : [{ text: html`🕓 <span>${clockLabel()}</span>`, action: call('openClock') }],
  ['live'],
);

const button = ({ text, action }: OnMapButton): Html =>
  html`<button class="xc on" ${tap(action)}>${text}</button>`;

export function drawOnMap(): void {
  const row = $('onMap') ?? insert($('xTop')!, 'append', html`<div id="onMap"></div>`);
  draw(row, html`${onMapButtons().map(button)}`);
}
