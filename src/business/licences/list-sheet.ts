import { type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { notLoaded, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { isOpen, openSheet } from '../../shell/sheets/sheets';

/** Shows what the server answers in a sheet of its own; one that lies open already stays where it was scrolled to. */
export async function listSheet<T>(
  id: string,
  title: Html,
  asked: Promise<T>,
  page: (answer: T) => Html,
  sub?: Html,
): Promise<void> {
  if (!isOpen('sheet') || !$(id))
    openSheet(html`${sheetHead(title, { sub })}<div id="${id}">${greyLines()}</div>`);
  const shown = await asked.then(page, notLoaded);
  draw($(id), shown);
}
