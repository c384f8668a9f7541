import coastFile from '../data/coast.json?url';
import townFile from '../data/town.json?url';
import { webBase } from '../places/sharing/links';
import { IN_APP } from '../server/link/base';
import { type Html, html } from '../shell/markup';
import { S } from '../shell/state';
import { toast } from '../shell/toast';
import { offProgress, offSheet, offShown } from './offline-sheet';

/** Saves on the phone what the map is made of, so that it opens without signal. */

const PACK = 'qz-tiles-v1';
const AT_ONCE = 24;

const here = (path: string): string => new URL(path, document.baseURI).href;

/** The app's icons, as its manifest names them. */
async function icons(manifest: string): Promise<string[]> {
  const { icons = [] } = (await (await fetch(manifest)).json()) as { icons?: { src: string }[] };
  return icons.map(({ src }) => new URL(src, manifest).href);
}

async function packFiles(): Promise<string[]> {
  const manifest = here('manifest.webmanifest');
  const pictures = await icons(manifest).catch(() => []);
  return [...new Set([here('./'), manifest, ...pictures, here(townFile), here(coastFile)])];
}

/** The worker beside the page keeps the screens; says whether it could. */
async function screensKept(): Promise<boolean> {
  const worker = (await navigator.serviceWorker?.getRegistration())?.installing;
  while (worker?.state === 'installing')
    await new Promise(changes => worker.addEventListener('statechange', changes, { once: true }));
  return worker?.state !== 'redundant';
}

/** Stores the files; gives how many the phone took. */
async function storeFiles(
  pack: Pick<Cache, 'add'>,
  files: readonly string[],
  progress: (done: number) => void,
): Promise<number> {
  let stored = 0;
  for (let i = 0; i < files.length; i += AT_ONCE) {
    const answers = await Promise.allSettled(files.slice(i, i + AT_ONCE).map(file => pack.add(file)));
    stored += answers.filter(({ status }) => status === 'fulfilled').length;
    progress(Math.min(files.length, i + AT_ONCE));
  }
  return stored;
}

let saving = false;

async function offlinePack(): Promise<void> {
  offSheet(html`Saving the map to this phone…`, 0, false);
  // Who comes back to it sees the saving that goes on.
  if (saving) return;
  saving = true;
  await save().finally(() => {
    saving = false;
  });
}

/** Tells how it ended; who has gone on to something else is not interrupted. */
const ended = (message: Html, percent: number): void =>
  offShown() ? offSheet(message, percent, true) : toast(message, 5000);

async function save(): Promise<void> {
  const pack = await globalThis.caches?.open(PACK).catch(() => undefined);
  if (!pack)
    return ended(
      html`This browser keeps no offline copy here — install the app (Android) or open ${webBase()} to save the map.`,
      0,
    );
  const files = await packFiles();
  const progress = (done: number): void =>
    offProgress(html`Saving the map… ${done} of ${files.length}`, Math.round((done / files.length) * 100));
  const stored = (await screensKept()) ? await storeFiles(pack, files, progress) : 0;
  S.offlineReady = stored === files.length;
  ended(whatWasSaved(stored, files.length), Math.round((stored / files.length) * 100));
}

function whatWasSaved(stored: number, all: number): Html {
  if (stored === all)
    return html`Saved on this phone (${stored} map pieces). Marhalo Zandrel now works without signal.`;
  return stored
    ? html`Only ${stored} of ${all} map pieces were saved — try again where the signal is better.`
    : html`Nothing was saved — try again where the signal is better.`;
}

/** Saves the map for use without signal, or says that it is saved. */
export function goOffline(): void | Promise<void> {
  if (S.offlineReady)
    return offSheet(html`Already saved — the map, places and directory work without signal.`, 100, true);
  if (!IN_APP) return offlinePack();
  S.offlineReady = true;
  offSheet(html`The whole map is already inside this app — it works without signal.`, 100, true);
}
