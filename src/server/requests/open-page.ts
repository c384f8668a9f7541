import { type Html, html } from '../../shell/markup';
import { openWaiting, V338, v338Restore } from '../../shell/sheets/sheet-stack';
import { closeSheet, openSheet, stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { api } from './api';
import { noNetwork } from './failure';

/**
 * Opens a page that the server has: the answer of a path, or what several requests give. Without signal `kept` gives
 * what the phone knows of it; a failure is told, and the sheet from before is there again.
 */
export async function openPage<T>(
  path: string | (() => Promise<T>),
  draw: (page: T) => Html,
  kept?: () => T | undefined,
): Promise<void> {
  const loading = openWaiting();
  const before = V338.hold;
  const asked = typeof path === 'string' ? api<T>('GET', path) : path();
  const page = await asked.catch((error: Error) => (noNetwork(error) && kept?.()) || error);
  // Whoever has closed the sheet or gone on does not get it back.
  if (!stillOpen(loading)) return;
  if (!(page instanceof Error)) return openSheet(draw(page));
  toast(html`${page.message}`);
  if (before) v338Restore(before);
  else closeSheet();
}
