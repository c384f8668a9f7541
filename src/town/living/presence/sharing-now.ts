import { townClock } from '../../../shell/calendar/dates';
import { type Html, html, label } from '../../../shell/markup';
import { call, tap } from '../../../shell/operations-table';
import { $, draw } from '../../../shell/page';
import { drawAgain } from '../../../shell/views/draw-again';
import type { Word } from '../../../words';
import { drawOnMap } from '../on-map';
import { QZV } from '../state';
import type { Visibility } from './types';

/** Whether the person can be seen: said on the map, in the Me tab and on the live sheet. */

/** Another phone of theirs may share too, or this one before it was started anew. */
export const isSeen = (): boolean => QZV.me !== null || QZV.live.some(({ role }) => role === 'me');

const WHO: Record<Visibility, Word> = {
  friends: 'Your friends can see you',
  public: 'Everyone can see your shop',
};

const going = (vis: Visibility, text: Word, look: string): Html =>
  html`<button class="btn wide ${look}" ${tap('goLive', vis)}>${label(text)}</button>`;

/** What stands on the live sheet: going live, or ending it. */
export function sharingNow(): Html {
  if (!isSeen())
    return html`<div class="x-stack">${going('friends', 'Go live for my friends & family', 'gold')}${
      QZV.liveMe?.can_be_public && going('public', 'Show my shop on duty to everyone', '')
    }</div>`;
  const { me } = QZV;
  return html`<div class="live-on"><p><b>${
    me && !me.seen ? html`Looking for your position…` : label(me ? WHO[me.vis] : 'You — live on the map')
  }</b>${me && html`<small>Stops by itself at ${townClock(me.until)}</small>`}</p><button class="btn" ${tap(
    'stopLive',
  )}>Stop</button></div>`;
}

const state = (): string => [isSeen(), QZV.me?.vis, QZV.me?.seen].join();
let drawn = state();

/** Draws it anew where it has changed. */
export function sharingChanged(): void {
  if (state() === drawn) return;
  drawn = state();
  drawOnMap();
  const now = $('liveNow');
  if (now) draw(now, sharingNow());
  drawAgain('mimi', call('renderMimi'));
}
