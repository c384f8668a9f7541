import { android } from '../../shell/android';
import { now } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { fact, facts, sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { newestBuild, ownBuild } from '../../shell/storage/builds';
import { meIsTeam } from '../account/rights';
import { api } from '../requests/api';
import type { Health } from '../types';
import { settings } from './settings';

/** Below 0 when the first version is older, above 0 when it is newer; a part that is no number counts as 0. */
export function compareVersions(one: string, other: string): number {
  const [first, second] = [one, other].map(version => version.split('.').map(part => Number(part) || 0));
  for (let i = 0; i < Math.max(first!.length, second!.length); i++) {
    const difference = (first![i] ?? 0) - (second![i] ?? 0);
    if (difference) return difference;
  }
  return 0;
}

/** `newer`: a newer build of the same version stands at the app's address. */
function verdict(server: string | undefined, newer: boolean): Html {
  if (!server) return html`The server did not answer. Check your connection and try again.`;
  const order = compareVersions(settings.version, server);
  if (!order && !newer) return html`Both are the same. Every update is in.`;
  if (order > 0)
    return meIsTeam()
      ? html`The app is newer than the server. Upload the newest UPDATE zip to the server and open /api/health once.`
      : html`Your app is newer than the server. Nothing is missing here.`;
  return android()
    ? html`The server is newer. Install the newest Android app to see everything.`
    : html`The server is newer. Close this page and open it again to load the newest app.`;
}

/** The version of the app beside that of the server. */
export async function v343About(): Promise<void> {
  const head = sheetHead(html`Is my app up to date?`);
  const waiting = openWaiting(html`${head}<p>Asking the server…</p>`);
  // Not an answer that was kept a moment ago.
  const fresh = { headers: { 'Cache-Control': 'no-cache' } };
  const [health, newest] = await Promise.all([
    api<Health>('GET', `health?t=${now()}`, undefined, fresh).catch(() => undefined),
    newestBuild(),
  ]);
  if (!stillOpen(waiting)) return;
  openSheet(
    html`${head}${facts(
      fact('This app', dotted(settings.version, ownBuild())),
      fact('The server', health?.version ? dotted(health.version, newest) : html`not reached`),
    )}<p class="x-text">${verdict(health?.version, newest !== '' && newest !== ownBuild())}</p>`,
  );
}
