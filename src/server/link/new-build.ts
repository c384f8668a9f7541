import { footHint, onPlainMap } from '../../shell/first-use/hints';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { keptBuild, ownBuild } from '../../shell/storage/builds';
import { openPrompts } from '../requests/prompts';

/** The app is never loaded anew under somebody's hands: once the phone has kept a newer build, the open page offers it. */

/** An app that stays open asks so often whether there is a newer one, ms. */
const HOUR = 3_600_000;
const SOON = 5000;

let asked = performance.now();
let offers = false;

export function watchBuilds(): void {
  const { serviceWorker } = navigator;
  if (!ownBuild() || !serviceWorker) return;
  const ask = async (): Promise<void> => {
    if (document.hidden || performance.now() - asked < HOUR) return;
    asked = performance.now();
    await (await serviceWorker.getRegistration())?.update().catch(() => {});
  };
  document.addEventListener('visibilitychange', ask);
  setInterval(ask, HOUR);
  serviceWorker.addEventListener('controllerchange', look);
  void look();
}

async function look(): Promise<void> {
  const kept = navigator.serviceWorker.controller && !offers && (await keptBuild());
  if (!kept || kept === ownBuild()) return;
  offers = true;
  offerQuietly();
}

/** Nobody walks, rides, pays or writes, and nothing lies over the plain map. */
const isQuiet = (): boolean =>
  onPlainMap() &&
  !$('k26tr0') &&
  !$('btCard') &&
  !document.querySelector('#views[data-walk], #views [data-unsent]') &&
  !openPrompts().length;

function offerQuietly(): void {
  if (!isQuiet()) return void setTimeout(offerQuietly, SOON);
  // What somebody leaves unanswered comes again at another start.
  for (const id of ['v34Get', 'k37left']) $(id)?.remove();
  footHint(
    'newBuild',
    'refresh',
    html`<div><b>A new version is here</b><small>What you have stays</small></div><button class="btn gold" ${tap('openAppAgain')}>Open it</button>`,
    tap('leaveBuild'),
  );
}

export const leaveBuild = (): void => $('newBuild')?.remove();
