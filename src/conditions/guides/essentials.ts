import './guides.css';
import { essentials } from '../../places/essentials';
import { modAdmin } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Essentials } from './types';

/** What visitors should know before they set out. */

type Section = Essentials['sections'][number];

const fold = (title: Html | string, inside: Html, open = false): Html =>
  html`<details class="gd-fold" ${open && 'open'}><summary><b>${title}</b></summary>${inside}</details>`;

const section = ({ title, lines }: Section, at: number): Html =>
  fold(serverText(title), html`${lines.map(line => html`<p>${serverText(line)}</p>`)}`, at === 0);

export const v3Ess = (): Promise<void> =>
  openPage(
    essentials,
    all =>
      html`${sheetHead(html`📖 Zandrel essentials`)}<div class="x-card">${all.map(section)}</div><p class="mut gd-end">Kept by the Marhalo Zandrel team · works offline after one visit.</p>${
        modAdmin() && html`<button class="btn plain wide" ${tap('v3EssEdit')}>✎ Edit</button>`
      }`,
  );

// ---- the team's text ----

export const asText = (all: readonly Section[]): string =>
  all.map(({ title, lines }) => [`# ${title}`, ...lines].join('\n')).join('\n\n');

/** A line with "#" before it begins a section; what stands over the first one belongs to none. */
export function fromText(text: string): Section[] {
  const all: Section[] = [];
  for (const line of text.split('\n').map(one => one.trim())) {
    if (line.startsWith('#')) all.push({ title: line.replace(/^#+\s*/, ''), lines: [] });
    else if (line) all.at(-1)?.lines.push(line);
  }
  return all;
}

export async function v3EssEdit(): Promise<void> {
  const all = await essentials();
  openSheet(
    html`${sheetHead(html`✎ Edit essentials`, {
      sub: html`A line starting with # is a heading; every other line is a point under it.`,
    })}<form novalidate ${on('submit', 'v3EssSave', self)}><div class="field"><textarea name="text" rows="16" aria-label="Essentials">${asText(
      all,
    )}</textarea></div><button class="btn gold wide">Save</button></form>`,
  );
}

export const v3EssSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'text', async () => {
    await api('PUT', 'team/essentials', { sections: fromText(typed(form, 'text')) });
    toast(html`Saved`);
    await v3Ess();
  });
