import coastFile from '../data/coast.json?url';
import townFile from '../data/town.json?url';
import { webBase } from '../places/sharing/links';
import { IN_APP } from '../server/link/base';
import { type Html, html } from '../shell/markup';
import { S } from '../shell/state';
import { keepMore } from '../shell/storage/offline';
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

type Progress = (done: number, all: number) => void;

/** Keeps the screens, without which no map opens; gives how many parts of them there were, and how many are missing. */
async function keepScreens(progress: Progress): Promise<{ all: number; missing: number } | undefined> {
  for (let all = 0, missing = 0; ; progress(all - missing, all)) {
    const left = await keepMore();
    if (left === 'never') return undefined;
    if (left === 'later') return { all: all || 1, missing: missing || 1 };
    all ||= left;
    missing = left;
    if (!left) return { all, missing };
  }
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
  const progress: Progress = (done, all) =>
    offProgress(html`Saving the map… ${done} of ${all}`, Math.round((done / all) * 100));
  const pack = await globalThis.caches?.open(PACK).catch(() => undefined);
  const screens = pack && (await keepScreens(progress));
  if (!screens)
    return ended(
      html`This browser keeps no offline copy here — install the app (Android) or open ${webBase()} to save the map.`,
      0,
    );
  const files = await packFiles();
  const all = screens.all + files.length;
  const kept = screens.all - screens.missing;
  const stored = screens.missing ? 0 : await storeFiles(pack, files, done => progress(kept + done, all));
  S.offlineReady = kept + stored === all;
  ended(whatWasSaved(kept + stored, all), Math.round(((kept + stored) / all) * 100));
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
