import { type Html, html } from '../../shell/markup';
import { V38_SK } from '../../shell/parts/skeleton';
import { V338, v338Restore } from '../../shell/sheets/sheet-stack';
import { closeSheet, isOpen, openSheet, panelOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { api } from './api';
import { noNetwork } from './failure';

/**
 * Opens a page that the server has: `asked` is its path, or the reads that it is made of. Without signal `kept` gives what the phone knows of it; a failure is told, and the
 * sheet from before is there again.
 */
export async function openPage<T>(
  asked: string | Promise<T>,
  draw: (page: T) => Html,
  kept?: () => T | undefined,
): Promise<void> {
  openSheet(V38_SK);
  const loading = panelOf('sheet')!.lastElementChild!;
  const before = V338.hold;
  const read = typeof asked === 'string' ? api<T>('GET', asked) : asked;
  const page = await read.catch((error: Error) => (noNetwork(error) && kept?.()) || error);
  // Whoever has closed the sheet or gone on does not get it back.
  if (!loading.isConnected || !isOpen('sheet')) return;
  if (!(page instanceof Error)) return openSheet(draw(page));
  toast(html`${page.message}`);
  if (before) v338Restore(before);
  else closeSheet();
}
