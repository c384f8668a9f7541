/*
 * Shows the recorded survey as a sheet, and hands it out as a download or as plain text. A row
 * leads through svyGoTo, which moves the map to the record, to svyEdit, which opens its form.
 * Everything reads the shared SVY.list, and rows pass on only an id as text, so the record is
 * looked up afresh at each step.
 */
import { animateVB } from '../../map/moving/transitions';
import { llXY, M_PER_UNIT } from '../../map/units';
import { mk, vb } from '../../map/view';
import { openExt } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { emblem, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { kindOf, V347_ST } from './fields';
import { pointOf, svyForm } from './form';
import { SURVEY_KINDS } from './kinds';
import { svyLoad } from './queue';
import { SVY } from './state';
import type { SurveyRecord } from './types';

/** All that was recorded. */

const MOST = 150;

/** What was read before shows at once. */
export const svyList = async (): Promise<void> =>
  SVY.list.length ? openSheet(list()) : openPage(svyLoad, list);

function list(): Html {
  // Kinds without a record drop out, so an empty list leaves no counts and the sheet says "Nothing
  // yet".
  const counts = SURVEY_KINDS.map(key => [key, SVY.list.filter(({ kind }) => kind === key).length] as const)
    .filter(([, count]) => count)
    .map(([key, count]) => `${kindOf(key)[0]} ${count}`);
  // The heading and the counts cover all records, but only the first 150 become rows: with 200
  // records the heading says 200 and the last 50 have no row.
  return html`${sheetHead(html`📋 Survey · ${SVY.list.length}`)}<p class="mut">${counts.length ? emblem(counts.join(' · ')) : html`Nothing yet`}${
    SVY.pend > 0 && html` · ⏳ ${SVY.pend} waiting to upload`
  }</p><div class="x-buttons"><button class="btn" ${tap('v347Copy')}>Copy as text</button><button class="btn" ${tap('svyExport')}>⬇ Export</button></div><div class="x-card">${SVY.list.slice(0, MOST).map(row)}</div>`;
}

function row({ id, kind, name, ref, ring, acc_m, photos, by }: SurveyRecord): Html {
  const [icon, kindName] = kindOf(kind);
  // A ring goes before accuracy. Without either the place reads "pin"; an accuracy of 0 still
  // shows as ±0 m, because only null and undefined count as missing.
  const where = ring ? html`${ring.length} corners` : acc_m == null ? html`pin` : html`±${acc_m} m`;
  return html`<button class="x-row" ${tap('svyGoTo', String(id))}><span class="x-row-i">${emblem(icon)}</span><span class="x-row-t"><b class="no-sw">${
    name || ref || label(kindName)
  }</b><small>${ref && `${ref} · `}${where}${photos.length > 0 && ` · 📷 ${photos.length}`}${by && ` · ${by}`}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;
}

/**
 * Ids arrive from the buttons as text while those from the server are numbers, so both sides are
 * compared as text.
 */
const withId = (id: string): SurveyRecord | undefined => SVY.list.find(record => String(record.id) === id);

export function svyEdit(id: string): void {
  const record = withId(id);
  // A numeric id is the sign that the server has the record. One that still waits on the phone
  // can't be edited yet.
  if (typeof record?.id === 'number') svyForm(record);
  else toast(html`Still uploading — try again in a moment`);
}

/** Near enough to see a house, in metres. */
const NEAR = 70;

export function svyGoTo(id: string): void {
  const record = withId(id);
  const at = record && pointOf(record);
  // Without a record or a place the sheet stays open and the map stays where it is.
  if (!at) return;
  closeSheet();
  // The smaller value wins, so a view that is already closer than 70 metres is not widened.
  animateVB(mk(...llXY(...at), Math.min(vb[2], NEAR / M_PER_UNIT)), 500);
  // The form waits 50 ms longer than the 500 given to the movement, so that it doesn't cover the
  // map on its way.
  setTimeout(() => svyEdit(id), 550);
}

export async function svyExport(): Promise<void> {
  const link = await api<{ zip: string }>('POST', 'survey/export-link').catch(tell);
  // A failed request has already been handed to tell; without a link nothing opens and no toast
  // promises a download.
  if (!link) return;
  openExt(link.zip);
  toast(html`Downloading the survey (GeoJSON + photos)…`, 3500);
}

/**
 * Empty and false parts fall out before joining, so a missing note leaves no dash behind.
 */
const dashed = (...parts: (string | false)[]): string => parts.filter(Boolean).join(' — ');

function line({ kind, name, ref, note, props, ring, lat, lng, photos }: SurveyRecord): string {
  const [, kindName] = kindOf(kind);
  const state = V347_ST[(props.state ?? '') as keyof typeof V347_ST];
  // All three wordings are built and one is picked below; each kind besides building and street
  // uses the last.
  const about = {
    building: `${ref || 'building'} = ${name || '(no name yet)'}`,
    street: [
      `${ref || 'new lane'} (street)${name && ` “${name}”`}${state ? `: ${state}` : ''}`,
      props.width_m && `${props.width_m} m wide`,
      props.surface,
      ring && `line of ${ring.length} points`,
    ]
      .filter(Boolean)
      .join(', '),
    other: `${kindName}${ref && ` at ${ref}`}${name && `: ${name}`}`,
  };
  // A building S7 called Baraka House, with the note "Blue door" and two photos, gives "• S7 =
  // Baraka House — Blue door — 2 photos". Coordinates are added only for other kinds, and only
  // when both are known.
  return `• ${dashed(
    kind === 'building' || kind === 'street' ? about[kind] : about.other,
    note,
    photos.length > 0 && (photos.length === 1 ? '1 photo' : `${photos.length} photos`),
    kind !== 'building' && lat != null && lng != null && `${lat.toFixed(6)}, ${lng.toFixed(6)}`,
  )}`;
}

/** The records as text, for whoever draws the map. */
const v347Text = (): string =>
  [`Marhalo Zandrel map survey · ${SVY.list.length} records`, ...SVY.list.map(line)].join('\n');

export async function v347Copy(): Promise<void> {
  // The browser may refuse the clipboard or not offer it at all. Both end in the catch, where the
  // text is shown for copying by hand.
  try {
    await navigator.clipboard.writeText(v347Text());
    toast(html`Copied. Paste it anywhere.`);
  } catch {
    // The first line break after the tag is not part of the text.
    openSheet(
      html`${sheetHead(html`Copy this text`)}<div class="field"><textarea rows="14" readonly aria-label="Copy this text">\n${v347Text()}</textarea></div>`,
    );
  }
}
