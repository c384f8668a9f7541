/*
 * Shows one photo or film in a modal dialog and wraps that in a promise. mediaEdit loads the
 * source, then open builds the state, stores it in MED.now and puts the dialog on the page; medUI
 * and medRender read everything from there. medClose takes it all down again and resolves the
 * promise, with undefined when no result was given.
 */
import './editor.css';
import { cover, uncover } from '../../shell/back/cover';
import { hideOverlay, overlayCloser, showOverlay } from '../../shell/back/overlays';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { newEdit } from './edit';
import { medStageInit } from './fingers';
import { medUI } from './panel';
import { lengthOf, medLoad, unload } from './source';
import { medRender } from './stage';
import { type EditedMedia, type EditorOptions, type Loaded, MED, type OpenEditor } from './state';

/** Photos and short films are cropped, straightened and brightened here before anybody sees them. */

/** Gives the edited photo or film; nothing when the person closes the editor. Fails when the source cannot be opened. */
export async function mediaEdit(
  source: Blob | string,
  opt: EditorOptions = {},
): Promise<EditedMedia | undefined> {
  // Loading comes before closing: when the source cannot be opened, an editor that is already open
  // stays as it is.
  const loaded = await medLoad(source);
  medClose();
  return new Promise(resolve => open(loaded, opt, resolve));
}

function open(loaded: Loaded, opt: EditorOptions, resolve: OpenEditor['resolve']): void {
  const loop = opt.loop === true && loaded.kind === 'image';
  // Later entries win over the defaults of newEdit. len is whole seconds from 3 to 6: a film of
  // 4.7 s starts with 4, one of 20 s with 6, one of 2 s with 3, and a photo, whose length counts
  // as 0, with 6.
  const now: OpenEditor = {
    ...newEdit(opt.ratio),
    ...loaded,
    opt,
    resolve,
    loop,
    tab: opt.tab ?? (loop ? 'loop' : 'crop'),
    raf: 0,
    held: false,
    busy: false,
    closed: new AbortController(),
    len: firstLength(lengthOf(loaded)),
  };
  // Must be set before medUI and medRender run, as both return at once while it is null.
  MED.now = now;
  const layer = insert(document.body, 'append', frame(now));
  overlayCloser('med', medClose);
  cover(layer);
  showOverlay('med');
  layer.focus({ preventScroll: true });
  medStageInit(layer.querySelector('canvas')!);
  if (loaded.el instanceof HTMLVideoElement) void loaded.el.play().catch(() => {});
  medUI();
  medRender();
  addEventListener('resize', medRender, { signal: now.closed.signal });
}

/** Seconds that are kept of a film at first. */
export const firstLength = (seconds: number): number =>
  seconds ? Math.min(6, Math.max(3, Math.floor(seconds))) : 6;

/**
 * The tabs, the panel and the done button start empty; medUI finds them by their ids and fills
 * them.
 */
const frame = ({ opt, kind }: OpenEditor): Html => {
  const own = typeof opt.title === 'string' ? label(opt.title) : opt.title;
  const title = own ?? (kind === 'video' ? html`Edit clip` : html`Edit photo`);
  return html`<div id="med" role="dialog" aria-modal="true" aria-labelledby="medH" tabindex="-1" data-free><header><button class="x-ib" aria-label="Close" ${tap(
    'medClose',
  )}>${ki('close')}</button><h2 id="medH">${title}</h2>${opt.all && html`<button class="btn" ${tap('medAll')}>Use all</button>`}<button class="btn gold" id="medGo" ${tap(
    'medDone',
  )}></button></header><div class="med-s"><canvas></canvas></div><div class="med-t" id="medT"></div><div class="med-p" id="medP"></div></div>`;
};

export function medClose(result?: EditedMedia): void {
  const { now } = MED;
  if (!now) return;
  // Cleared first, so a second call, even one made during the steps below, returns at the check
  // above and the promise is resolved once.
  MED.now = null;
  cancelAnimationFrame(now.raf);
  // Takes off the resize listener and gives back the picture addresses that medSocial made.
  now.closed.abort();
  unload(now);
  const layer = $('med')!;
  hideOverlay('med');
  uncover(layer);
  layer.remove();
  now.resolve(result);
}
