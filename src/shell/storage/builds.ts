/** Each build of the app has a name of its own, made from all that is in it; while the app is worked on it has none. */
export const ownBuild = (): string => document.documentElement.dataset.build ?? '';

/** Nobody waits longer to hear it, ms. */
const PATIENCE = 4000;

/** A hotel's Wi-Fi answers with a page of its own. */
const NAME = /^[\da-f]{8}$/;

async function nameIn(cache: RequestCache): Promise<string> {
  if (!ownBuild()) return '';
  const asked = { cache, signal: AbortSignal.timeout(PATIENCE) };
  const name = await fetch('build.txt', asked).then(
    answer => answer.text(),
    () => '',
  );
  return NAME.test(name) ? name : '';
}

/** The build that stands at the app's address by now; empty where nobody answers. */
export const newestBuild = (): Promise<string> => nameIn('no-store');

/** The build that the phone has kept, with which the app opens next. */
export const keptBuild = (): Promise<string> => nameIn('default');

export const openAppAgain = (): void => location.reload();
