import { type Html, html } from '../../../shell/markup';
import { insert } from '../../../shell/page';
import { wholeText } from '../../../shell/text/words';
import { actorArt, actorArtAnim } from '../art/actor-art';
import POSES from '../art/scenes/poses.css?inline';
import { countOf, kindOf } from '../kinds';
import { QZV } from '../state';
import type { Actor } from '../types';
import type { Size } from './size';

/** From this true height on those who come alive have their names, px. */
const NAMED_PX = 60;

/** What somebody has bought floats beside them: from afar as a balloon alone. */
const [BALLOON, BAG] = ['🎈', '🛍️'];

const balloon = (): Html =>
  html`<g transform="translate(35 -125)"><path d="M0 50V22" stroke="#999" stroke-width="1.4" /><circle r="22" fill="#c1272d" /><text y="8">${BAG}</text></g>`;

const extras = (actor: Actor, { mode, real }: Size): Html => {
  const count = countOf(actor);
  const marker = mode === 'marker';
  // A friend among the people of the town is known by their name alone.
  const named = actor.live || (!marker && QZV.hold === actor.id) || (mode === 'detailed' && real > NAMED_PX);
  return html`${named && html`<b class="name">${wholeText(actor.name)}</b>`}${
    marker && count > 1 && html`<b class="count">×${count}</b>`
  }${marker && actor.bag && html`<i>${BALLOON}</i>`}`;
};

/** In the middle of a group nobody stands. */
const shade = (actor: Actor): Html | false =>
  countOf(actor) === 1 && html`<ellipse rx="22" ry="6" opacity="0.17" />`;

/** From afar a drawing is one picture file: its many shapes would be styled anew whenever somebody comes or goes. */
const picture = (art: Html): Html =>
  html`<img class="flip" alt="" decoding="sync" src="data:image/svg+xml,${encodeURIComponent(
    html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="-200 -170 400 220"><style>${POSES}</style>${art}</svg>`
      .text,
  )}">`;

/** A figure as a small picture of its own; all in it is measured by its height. */
const figure = (actor: Actor, size: Size): Html => {
  const { mode } = size;
  const art = mode === 'detailed' ? actorArtAnim(actor) : actorArt(actor, false);
  const drawing =
    mode === 'marker'
      ? picture(html`${shade(actor)}${art}`)
      : html`<svg viewBox="-50 -100 100 100">${shade(actor)}<g class="flip">${art}</g>${
          actor.bag && balloon()
        }</svg>`;
  return html`<div class="actor ${mode} ${kindOf(actor).fixed && 'fixed'}" data-actor="${actor.id}">${drawing}${extras(
    actor,
    size,
  )}</div>`;
};

export const makeFigure = (layer: HTMLElement, actor: Actor, size: Size): HTMLElement =>
  insert(layer, 'append', figure(actor, size));

/** What makes a new drawing of a figure necessary. */
export const drawnAs = (actor: Actor, size: Size): string =>
  [
    size.mode,
    size.mode !== 'marker' && (QZV.hold === actor.id || size.real > NAMED_PX),
    actor.kind,
    countOf(actor),
    actor.name,
    actor.bag?.label,
    JSON.stringify(actor.avatar),
  ].join('|');
