/*
 * Shows the town's essentials as folding sections and lets the team rewrite them as plain text.
 * Reading goes through the shared essentials source. Editing asks the server again, keeps that
 * answer in `known` and turns its sections into text with `asText`. Saving parses the text back
 * with `fromText` and hands it to `saveRows` together with `known`, so the form has to be opened
 * before anything can be saved.
 */
import './guides.css';
import { essentials, written } from '../../places/essentials';
import { modAdmin } from '../../server/account/rights';
import { type Rows, saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Essentials } from './types';

/** What visitors should know before they set out. */

type Section = Essentials['sections'][number];

/**
 * With `open` false no attribute is written and the browser shows the section folded.
 */
const fold = (title: Html | string, inside: Html, open = false): Html =>
  html`<details class="gd-fold" ${open && 'open'}><summary><b>${title}</b></summary>${inside}</details>`;

/**
 * Only the section at index 0 starts unfolded.
 */
const section = ({ title, lines }: Section, at: number): Html =>
  fold(serverText(title), html`${lines.map(line => html`<p>${serverText(line)}</p>`)}`, at === 0);

/** What everybody in town should know. */
export const v3Ess = (): Promise<void> =>
  openPage(
    essentials,
    all =>
      html`${sheetHead(html`📖 Zandrel essentials`)}<div class="x-card">${all.map(section)}</div><p class="mut gd-end">Kept by the Marhalo Zandrel team · works offline after one visit.</p>${
        modAdmin() && html`<button class="btn wide" ${tap('v3EssEdit')}>✎ Edit</button>`
      }`,
  );

// ---- the team's text ----

export const asText = (all: readonly Section[]): string =>
  all.map(({ title, lines }) => [`# ${title}`, ...lines].join('\n')).join('\n\n');

/** A line with "#" before it begins a section; what stands over the first one belongs to none. */
export function fromText(text: string): Section[] {
  // The latest section in this list is the one still being filled, so no separate variable tracks
  // it.
  const all: Section[] = [];
  for (const line of text.split('\n').map(one => one.trim())) {
    // Any number of "#" and the spaces after them are cut off: "##  Money" becomes the title
    // "Money".
    if (line.startsWith('#')) all.push({ title: line.replace(/^#+\s*/, ''), lines: [] });
    else if (line) all.at(-1)?.lines.push(line);
  }
  return all;
}

/** The text that is being changed. What could not be read is not edited: saving would delete it. */
let known: Essentials;

/** The team's form for the essentials. */
export const v3EssEdit = (): Promise<void> =>
  openPage<Essentials>('essentials', answer => {
    // Set on each opening, before the textarea is drawn, so a later save starts from the same
    // sections the form was filled with.
    known = { ...answer, sections: written(answer) };
    return html`${sheetHead(html`✎ Edit essentials`, {
      sub: html`A line starting with # is a heading; every other line is a point under it.`,
    })}<form novalidate ${on('submit', 'v3EssSave', self)}><div class="field"><textarea name="text" rows="16" aria-label="Essentials">${asText(
      known.sections,
    )}</textarea></div><button class="btn gold wide">Save</button></form>`;
  });

/**
 * The title is the key of a row. Two sections with one title end up as a single row, the later
 * one, and a renamed section counts as a different row.
 */
const byTitle = ({ sections }: Essentials): Rows<Section> =>
  Object.fromEntries(sections.map(one => [one.title, one]));

export const v3EssSave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'text', async () => {
    const sections = fromText(typed(form, 'text'));
    // The same `byTitle` shapes both the new sections and those in `known`, so the two sides can
    // be compared title by title.
    const saved = await saveRows(
      known,
      byTitle({ sections }),
      byTitle,
      title => [html`${title}`, one => one?.lines.join(' · ')],
      async (all, mark) => {
        // The rows go back to a plain list, because the server takes the sections without their
        // keys; `mark` is passed on just as `saveRows` gives it.
        await api('PUT', 'team/essentials', { sections: Object.values(all), mark });
        return true;
      },
    );
    // Without a saved result there is no toast and the reader's page does not replace the form, so
    // the typed text is not lost here.
    if (!saved) return;
    toast(html`Saved`);
    await v3Ess();
  });
