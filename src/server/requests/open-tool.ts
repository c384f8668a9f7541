import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwPanel, removePanel } from '../../shell/panel/panel';
import { notLoaded } from '../../shell/parts/parts';
import { typedForms, typeFormsAgain } from '../../shell/sheets/unsent';
import type { Word } from '../../words';
import { api } from './api';

const close = (): Html => html`<button class="btn" ${tap('qzwClose')}>Close</button>`;

/**
 * Opens a tool in the full-screen panel, out of what the server answers. Gives that answer, or nothing when it could not be
 * had: then the panel says why. What comes after the panel was closed is drawn nowhere.
 */
export async function openTool<T>(
  title: Word | Html,
  path: string,
  page: (answer: T) => Html,
  foot = close(),
): Promise<T | undefined> {
  // The same tool may be read anew.
  const before = typedForms($('qzwB'));
  const body = qzwPanel(title, foot, removePanel);
  draw(body, html`<p class="mut" role="status">Opening…</p>`);
  try {
    const answer = await api<T>('GET', path);
    if (!body.isConnected) return undefined;
    draw(body, page(answer));
    typeFormsAgain(body, before);
    return answer;
  } catch (error) {
    if (body.isConnected) draw(body, notLoaded(error));
    return undefined;
  }
}
