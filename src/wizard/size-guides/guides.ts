/*
 * Edits the size charts of one business and lets a product in the wizard take one of them. Opening
 * the tool fills `open`, the list under edit, and `known`, the state a save starts from. Adding
 * and editing change `open` in place and hand both to the kept draft; saving sends the charts and
 * makes the answer the new `known`. A chart made on the way from a listing is remembered in
 * `made`, and the picker of the details step takes it up when that product shows again.
 */
import './guides.css';
import '../../shell/parts/steps.css';
import type { SizeGuide } from '../../places/types';
import { keptDraft } from '../../server/account/kept-draft';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { toolOf } from '../../server/account/own-business';
import { type Rows, saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openTool } from '../../server/requests/open-tool';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { empty, notLoaded } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { qzwQueue } from '../queue';
import { qzwSess, setSession } from '../state';
import type { OpenWizard } from '../wizard';
import type { SizeGuides } from './types';

/** The size charts of a shop: made once, and attached to any product. */

const DETAILS = 3;

/** The open charts, as they are being edited. */
let open: SizeGuides & { as: string; back?: OpenWizard } = { as: '', guides: [], templates: [], note: '' };

/** The same as the server had them last. */
let known: Charts = { guides: [] };
/**
 * The part of the answer that is edited and sent back; templates and the note to the reader stay
 * out of it.
 */
type Charts = Pick<SizeGuides, 'guides' | 'mark'>;

/**
 * The edits are kept together with the state they began from, so a draft taken up later is still
 * compared with its own beginning and not with a newer answer.
 */
const phone = keptDraft<{ known: Charts; guides: SizeGuide[] }>('qz-guides');

/** The chart that somebody left a product to make: it is chosen there once they are back. */
let made: { product: number; chart: string } | undefined;

const path = (as: string): string => ofBusiness(as, 'provider/size-guides');

/** `back` is the listing whose details were left for the charts. */
export async function qzwGuides(as = workedOn(), back?: OpenWizard): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwGuides', as))) return;
  // The wizard's session ends here, so a picker still waiting for its answer finds another session
  // and draws nothing. The way back therefore needs `back`, which holds all that opens the listing
  // again.
  setSession(null);
  const leave = back
    ? html`<button class="btn" ${tap('qzwOpen', back)}>‹ Back to the listing</button>`
    : html`<button class="btn" ${tap('qzwClose')}>Close</button>`;
  const left = phone.begin(as);
  const take = (answer: SizeGuides): Html => {
    // Charts left from an earlier visit win over those of the answer, while the templates and the
    // note are taken from the server either way.
    open = { ...answer, ...(left && { guides: left.guides }), as, back };
    // The clone is needed because `open.guides` is the very array of the answer, and edits write
    // into its charts. Without it `known` would change along with them and no difference would be
    // left to see.
    known = left?.known ?? structuredClone(answer);
    return html`<h2>Size guides</h2><p class="mut">Make a chart once and attach it to any product (step 3). Buyers see Size guide on the product. ${serverText(
      answer.note,
    )}</p>${editor()}`;
  };
  const answer = await openTool(toolOf('Size guides', as), path(as), take, leave);
  // What could not be read cannot be saved over.
  if (!answer) return;
  draw($('qzwF'), html`${leave}<button class="btn" ${tap('sgSave', self)}>Save</button>`);
  phone.drawn({ known, guides: open.guides });
}

/**
 * All of it stands in `sgE`, the element that is drawn again after a chart, row or column comes or
 * goes. The last button sends -1, a place no template has, which gives the chart of one's own.
 */
const editor = (): Html =>
  html`<div id="sgE">${phone.line()}<div class="chooser">${open.templates.map(
    ({ name }, i) => html`<button ${tap('sgAdd', i)}>＋ ${serverText(name)}</button>`,
  )}<button ${tap('sgAdd', -1)}>＋ My own</button></div>${
    open.guides.length ? open.guides.map(chart) : empty(html`No size guides yet.`, false)
  }</div>`;

type Edit = 'del' | 'name' | 'note' | 'row' | 'col' | 'delrow' | 'cell';

/** A cell; the headings are row 0. */
const cell = (guide: number, row: number, column: number, text: string, heading: Html): Html =>
  html`<input aria-label="${heading}" maxlength="60" value="${text}" ${on('input', 'sgEdit', guide, 'cell', value, row, column)}>`;

/**
 * Each handler carries the position `at` of its chart, and of its row where it has one, as it was
 * when drawn. Rows are counted from 1 here, since 0 means the headings: the first row of the body
 * sends 1.
 */
function chart({ name, cols, rows, note }: SizeGuide, at: number): Html {
  const edit = (what: Edit, words: Html): Html =>
    html`<button class="btn" ${tap('sgEdit', at, what)}>${words}</button>`;
  return html`<section class="x-box sg"><p class="sg-n"><input aria-label="Name of the chart" maxlength="80" value="${name}" ${on(
    'input',
    'sgEdit',
    at,
    'name',
    value,
  )}><button class="x-ib" aria-label="Delete this chart" ${tap('sgEdit', at, 'del')}>✕</button></p><div class="sg-t hscroll"><table><thead><tr>${cols.map(
    (heading, column) => html`<th>${cell(at, 0, column, heading, html`Heading ${column + 1}`)}</th>`,
  )}<td></td></tr></thead><tbody>${rows.map(
    (texts, row) =>
      html`<tr>${texts.map((text, column) => html`<td>${cell(at, row + 1, column, text, html`${cols[column]}`)}</td>`)}<td><button class="x-ib" aria-label="Delete this row" ${tap(
        'sgEdit',
        at,
        'delrow',
        '',
        row + 1,
      )}>−</button></td></tr>`,
  )}</tbody></table></div><div class="x-buttons">${edit('row', html`＋ Row`)}${edit('col', html`＋ Column`)}</div><input class="sg-w" aria-label="A note" maxlength="300" value="${note}" placeholder="A note, e.g. Measure a shirt that fits you, flat" ${on(
    'input',
    'sgEdit',
    at,
    'note',
    value,
  )}></section>`;
}

/** Adds a ready chart, or an empty one of one's own. */
export function sgAdd(template: number): void {
  // With two templates, 0 and 1 find one, while -1 finds nothing and falls to the chart with two
  // headings and one blank row.
  const { name, cols, rows } = open.templates[template] ?? {
    name: 'My size guide',
    cols: ['Size', 'Measurement (cm)'],
    rows: [['', '']],
  };
  // The headings and each row are copied, because edits write into them in place; otherwise a
  // second chart from the same template would begin with what was typed in the first.
  open.guides.push({ name, cols: [...cols], rows: rows.map(row => [...row]), note: '' });
  redraw($('sgE'), editor());
  changed();
  // Works only after the redraw: the new chart was pushed last, so its section is the last element
  // of `sgE`.
  $('sgE')!.lastElementChild!.scrollIntoView({ block: 'nearest' });
}

/**
 * Each edit changes the chart itself, not a copy, since saving later tells charts apart by
 * identity. Every entry takes the same arguments and ignores those it has no use for.
 */
const EDITS: Record<Edit, (guide: SizeGuide, text: string, row: number, column: number) => void> = {
  del: guide => open.guides.splice(open.guides.indexOf(guide), 1),
  name: (guide, text) => {
    guide.name = text;
  },
  note: (guide, text) => {
    guide.note = text;
  },
  // A new row gets one blank for each heading, so that it is as wide as the table.
  row: ({ rows, cols }) => rows.push(cols.map(() => '')),
  // The heading and a blank in every row are added together; a row left shorter would have no
  // field under the new heading.
  col: ({ rows, cols }) => {
    cols.push('New');
    for (const row of rows) row.push('');
  },
  delrow: ({ rows }, _, row) => rows.splice(row - 1, 1),
  // Row 0 writes to the headings, and others are one less in the array: row 2, column 1 writes
  // `rows[1][1]`.
  cell: ({ rows, cols }, text, row, column) => {
    (row ? rows[row - 1]! : cols)[column] = text;
  },
};

const changed = (): void => phone.keep({ known, guides: open.guides });

/** What is typed stays as it is; only what comes or goes draws the charts again. */
export function sgEdit(at: number, edit: Edit, text = '', row = 0, column = 0): void {
  EDITS[edit](open.guides[at]!, text, row, column);
  // The redraw also renews the positions in the handlers. When the first of three rows goes, the
  // former second must answer to 1, or its delete button would take the wrong one.
  if (!['name', 'note', 'cell'].includes(edit)) redraw($('sgE'), editor());
  changed();
}

/**
 * Names each chart by its id, or by its position while it has none: chart 7 followed by a new one
 * gives `chart 7` and `new 1`. Such keys keep the order in which they were put in.
 */
const rowsOf = ({ guides }: Charts): Rows<SizeGuide> =>
  Object.fromEntries(
    guides.map((guide, at) => [guide.id === undefined ? `new ${at}` : `chart ${guide.id}`, guide]),
  );

/**
 * A chart in lines, with cells joined as in `Size · Chest`; an empty name or note leaves no line.
 */
const chartText = (guide?: SizeGuide): Html =>
  html`${guide && [guide.name, guide.cols.join(' · '), ...guide.rows.map(row => row.join(' · ')), guide.note].filter(Boolean).map(line => html`${line}<br>`)}`;

export const sgSave = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // The list as it stands when the save begins, holding the same chart objects. Charts can be
    // added while the request runs, and this list tells the two apart afterwards.
    const own = [...open.guides];
    let sent: SizeGuide[] = [];
    const saved = await saveRows(
      known,
      rowsOf(open),
      rowsOf,
      () => ['Size guide', chartText],
      (rows, mark) => {
        // Remembered in the order it is sent, because the ids in the answer are matched to it by
        // position.
        sent = Object.values(rows);
        return api<Charts>('PUT', path(open.as), { guides: sent, mark });
      },
    );
    // Without a result `known` and the kept draft stay as they were, so nothing typed is dropped.
    if (!saved) return;
    known = structuredClone(saved);
    phone.done();
    // Has to be looked up before the ids are filled in below, after which no chart would count as
    // new. Of several new ones the first is chosen for the product.
    const anew = sent.findIndex(({ id }) => id === undefined);
    if (open.back?.id && anew >= 0) made = { product: open.back.id, chart: String(saved.guides[anew]!.id) };
    const isOwn = (guide: SizeGuide): boolean => own.includes(guide);
    // What is typed meanwhile is newer; what colleagues have written stands beside it.
    for (const [i, guide] of sent.entries()) guide.id = saved.guides[i]!.id;
    const later = open.guides.filter(guide => !isOwn(guide));
    // The list is put together again only if it differs from what was on the page: a sent chart
    // that is not one of `own`, or fewer sent than there were. Sent A and X with N added meanwhile
    // gives A, X, N. Otherwise the fields are left alone.
    if (!sent.every(isOwn) || sent.length < own.length) {
      open.guides = [...sent, ...later];
      redraw($('sgE'), editor());
    }
    toast(html`Size guides saved`);
  });

// ---- in the wizard ----

/** Lets the open product have one of the charts. */
export async function qzwSgPick(): Promise<void> {
  // Leaves at once when no listing is open or its step has no place for the choice.
  const { it: draft, as, onDone } = qzwSess ?? {};
  if (!draft || as === undefined || !$('qzwSg')) return;
  // A failure is turned into a value, so that the check for a changed session comes first and an
  // error is not drawn into another listing's step.
  const answer = await api<SizeGuides>('GET', path(as)).catch((error: Error) => error);
  if (qzwSess?.it !== draft) return;
  if (answer instanceof Error) return draw($('qzwSg'), notLoaded(answer, call('qzwSgPick')));
  const { guides } = answer;
  // A product that already has a chart keeps it. Below, `made` is cleared either way, so it is
  // offered to one drawing only.
  if (made?.product === draft.id && !draft.attrs.size_guide) qzwQueue({ attrs: { size_guide: made.chart } });
  made = undefined;
  // Ids are compared as text, since the value of an option is text.
  const chosen = String(draft.attrs.size_guide ?? '');
  const back: OpenWizard = { id: draft.id, step: DETAILS, as, onDone };
  draw(
    $('qzwSg'),
    html`<label class="field">Size guide<select ${on('change', 'qzwAnswer', 'size_guide', self)}><option value="">None</option>${guides.map(
      ({ id, name }) => html`<option value="${id}" ${String(id) === chosen && 'selected'}>${name}</option>`,
    )}</select></label><button class="btn" ${tap('qzwGuides', as, back)}>${
      guides.length ? html`Edit guides` : html`Make one`
    }</button>`,
  );
}
