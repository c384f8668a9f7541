import './look.css';
import { type Html, html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { S } from '../../shell/state';
import { MC } from '../mc';
import { refreshFigures } from '../moving/figures';
import { mcInvalidate } from '../tiles/tile-cache';
import { lookNow, overlayOn } from './looks';

/** Gives the map frame and the canvas the current look: a temporary one, else the chosen one. */
export function applyLook(): void {
  const frame = $('mapwrap');
  if (!frame) return;
  const look = S.lookTemp ?? lookNow();
  frame.classList.remove(...[...frame.classList].filter(name => name.startsWith('look-')));
  // A stored look may be any text; as a class name it has to be one word.
  frame.classList.add(`look-${look.replace(/\s/g, '-')}`);
  frame.classList.toggle('no-activity', !overlayOn('activity'));
  refreshFigures();
  if (look === 'old' && !$('oldDeco')) insert(frame, 'append', oldDeco());
  if (!MC.on || MC.look === look) return;
  MC.look = look;
  MC.sprites.clear();
  mcInvalidate();
}

const point = (turn: number): Html =>
  html`<g transform="rotate(${turn})"><path d="M0 0V-40L-7-7Z" /><path class="dark" d="M0 0V-40L7-7Z" /></g>`;

const halfPoint = (turn: number): Html =>
  html`<path class="dark" d="M0 0 5 5 0 30-5 5Z" transform="rotate(${turn})" />`;

const compass = (): Html => html`<svg viewBox="-50 -60 100 110">
  <circle r="40" /><circle r="36" />${[45, 135, 225, 315].map(halfPoint)}${[0, 90, 180, 270].map(point)}
  <path class="north" d="M0-8V-40L-7-7Z" /><text class="letter" y="-45">N</text></svg>`;

/** What makes the old look a sea chart: the chart's title and a compass rose. */
const TITLE: string = 'Zandrel · Shela';

const oldDeco = (): Html => html`<div id="oldDeco" aria-hidden="true">
  <p><b>${TITLE}</b><small>${html`Marhalo Zandrel · drawn from the lanes themselves`}</small></p>${compass()}</div>`;
