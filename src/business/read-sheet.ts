import { type Html, html } from '../shell/markup';
import { notLoaded } from '../shell/parts/parts';
import { openWaiting } from '../shell/sheets/sheet-stack';
import { openSheet, stillOpen } from '../shell/sheets/sheets';

/** Opens a sheet with this head over what the server answers. What could not be read is said there, so the head's tabs still work. */
export async function readSheet<T>(head: Html, asked: Promise<T>, page: (answer: T) => Html): Promise<void> {
  const waiting = openWaiting();
  const shown = await asked.then(page, notLoaded);
  if (stillOpen(waiting)) openSheet(html`${head}${shown}`);
}
