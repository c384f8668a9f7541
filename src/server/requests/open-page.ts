import { hourOf } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { notOpened } from '../../shell/sheets/not-opened';
import { openWaiting, sheetAgain, V338, v338Restore, v338Title } from '../../shell/sheets/sheet-stack';
import { closeSheet, openSheet, panelOf, stillOpen } from '../../shell/sheets/sheets';
import { copiesSince } from '../link/offline-banner';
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
  let began = 0;
  const read = (): Promise<T> => {
    began = performance.now();
    return typeof path === 'string' ? api<T>('GET', path) : path();
  };
  const shown = (page: T): Html => {
    const old = copiesSince(began);
    return html`${old && html`<p class="as-of" role="status">As of ${hourOf(old)}</p>`}${draw(page)}`;
  };
  const page = await read().catch((error: Error) => (noNetwork(error) && kept?.()) || error);
  // Whoever has closed the sheet or gone on does not get it back.
  if (!stillOpen(loading)) return;
  if (!(page instanceof Error)) {
    openSheet(shown(page));
    opened = { stands: standing(), again: async () => shown(await read()) };
    // A list in which somebody has dealt with one thing is read anew where they are.
    const panel = panelOf('sheet')!;
    if (before?.t === v338Title(panel)) panel.scrollTop = before.y;
    return;
  }
  if (before && !before.sent) v338Restore(before);
  else closeSheet();
  notOpened(html`${page.message}`);
}

const standing = (): Element | null => panelOf('sheet')!.lastElementChild;

/** The page that was opened last, and how it is read again. */
let opened: { stands: Element | null; again: () => Promise<Html> } | undefined;

/** Reads the open page again. Without an answer it stays as it is, and so does one on which somebody chooses or writes. */
export async function pageAgain(): Promise<void> {
  const page = opened;
  if (panelOf('sheet')!.querySelector('form, input')) return;
  const fresh = page?.stands === standing() && (await page.again().catch(() => undefined));
  if (!page || !fresh || page.stands !== standing() || !stillOpen(page.stands!)) return;
  const { scrollTop } = panelOf('sheet')!;
  sheetAgain(fresh);
  panelOf('sheet')!.scrollTop = scrollTop;
  page.stands = standing();
  void run(call('listsAgain'));
}
