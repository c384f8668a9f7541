import coastFile from '../data/coast.json?url';
import townFile from '../data/town.json?url';
import { webBase } from '../places/sharing/links';
import { call, fetchAhead, run } from '../shell/operations-table';
import { S } from '../shell/state';

/** Saves on the phone what the map is made of, so that it opens without signal. */

const PACK = 'qz-tiles-v1';
const AT_ONCE = 24;

const here = (path: string): string => new URL(path, document.baseURI).href;

/** The app's icons, as its manifest names them. */
async function icons(manifest: string): Promise<string[]> {
  const { icons = [] } = (await (await fetch(manifest)).json()) as { icons?: { src: string }[] };
  return icons.map(({ src }) => new URL(src, manifest).href);
}

/** Scripts and styles that the page has loaded so far. */
const loaded = (): string[] =>
  performance
    .getEntriesByType('resource')
    .map(({ name }) => name.split('#')[0]!)
    .filter(name => new URL(name).origin === location.origin && /\.(js|css)$/.test(new URL(name).pathname));

async function packFiles(): Promise<string[]> {
  // Screens that nobody has opened yet belong to it too.
  await fetchAhead();
  const manifest = here('manifest.webmanifest');
  const pictures = await icons(manifest).catch(() => []);
  return [...new Set([here('./'), manifest, ...pictures, here(townFile), here(coastFile), ...loaded()])];
}

const sheet = (text: string, percent: number, done: boolean): void =>
  void run(call('offSheet', text, percent, done));

/** Stores the files; gives how many the phone took. */
export async function storeFiles(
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

export async function offlinePack(): Promise<void> {
  sheet('Saving the map to this phone…', 0, false);
  const pack = await globalThis.caches?.open(PACK).catch(() => undefined);
  if (!pack)
    return sheet(
      `This browser keeps no offline copy here — install the app (Android) or open ${webBase()} to save the map.`,
      100,
      true,
    );
  const files = await packFiles();
  const stored = await storeFiles(pack, files, done =>
    run(
      call(
        'offProgress',
        `Saving the map… ${done} of ${files.length}`,
        Math.round((done / files.length) * 100),
      ),
    ),
  );
  S.offlineReady = stored === files.length;
  if (S.offlineReady)
    return sheet(
      `Saved on this phone (${stored} map pieces). Marhalo Zandrel now works without signal.`,
      100,
      true,
    );
  const kept = stored ? `Only ${stored} of ${files.length} map pieces were saved` : 'Nothing was saved';
  sheet(`${kept} — try again where the signal is better.`, Math.round((stored / files.length) * 100), true);
}
