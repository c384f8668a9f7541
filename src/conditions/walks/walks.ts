/*
 * Lists the audio walks and opens one of them with its stops. `v3Walks` fills `V3W.list`, from
 * which `v3Walk` takes the chosen walk, adds the recordings that guides made and puts it into
 * `V3W.w`, where playing and following find it. The buttons of the sheet lead to operations for
 * playing, starting and stopping. A walk that is being followed keeps its progress when its sheet
 * is opened again.
 */
import './walks.css';
import { v3Need } from '../../server/link/base';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { staying } from '../../shell/views/staying';
import { markRow, startWord, textOf } from './following';
import { V3W } from './state';
import type { AudioWalk, StopRecording, WalkStop } from './types';

/** Walks through the town that tell something at each of their stops. */

const titleOf = ({ title, title_sw }: AudioWalk): string => (S.lang === 'sw' && title_sw) || title;

const row = (walk: AudioWalk): Html =>
  html`<button class="x-row" ${tap('v3Walk', walk.id)}><span class="x-row-i">${ki('walk')}</span><span class="x-row-t"><b>${titleOf(
    walk,
  )}${walk.status === 'hidden' && html` · ${html`hidden`}`}</b><small>${walk.area} · ${html`${walk.stops.length} stops`} · ${html`about ${walk.minutes} min`}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;

/** The audio walks. */
export async function v3Walks(): Promise<void> {
  if (!v3Need()) return;
  // Taken before the request. If the person has moved on by the time the answer comes, the list is
  // kept but no sheet opens over what they are doing now.
  const still = staying();
  try {
    V3W.list = await api<AudioWalk[]>('GET', 'walks');
  } catch (error) {
    return tell(error);
  }
  if (!still()) return;
  openSheet(
    html`${sheetHead(html`🎧 Audio walks`, {
      sub: html`Walk at your own pace — the next stop plays when you reach it. Headphones on.`,
    })}${V3W.list.length ? html`<div class="x-card">${V3W.list.map(row)}</div>` : empty(html`Coming soon.`, false)}`,
  );
}

/** Walks whose recordings are known. */
const recorded = new WeakSet<AudioWalk>();

/**
 * Writes the recordings into the stops of the walk itself, so playing needs no second lookup.
 * Walks are remembered by object: a newly fetched list is read again.
 */
async function readRecordings(walk: AudioWalk): Promise<void> {
  if (!SV.on || recorded.has(walk)) return;
  const list = await api<StopRecording[]>('GET', `walks/${walk.id}/audio?lang=${S.lang || 'en'}`);
  // Numbers without a stop in this walk are passed over, and of several recordings for one stop
  // the last in the list wins.
  for (const { stop, url, id, guide } of list)
    if (walk.stops[stop]) Object.assign(walk.stops[stop], { audio: url, audioId: id, guide });
  // Marked only after everything went well, so a failed reading is tried again at the next
  // opening.
  recorded.add(walk);
}

/**
 * `data-stop` is what `markRow` looks for, so it must be the same index that `v3WalkPlay` gets.
 */
const stopRow = (stop: WalkStop, at: number): Html =>
  html`<li data-stop="${at}"><div><b>${stop.name}</b><p>${textOf(stop)}</p>${
    stop.guide && html`<small>${html`Spoken by ${stop.guide}`}</small>`
  }</div><button class="x-ib" aria-label="${html`Play ${stop.name}`}" ${tap('v3WalkPlay', at)}>${ki('play')}</button></li>`;

/**
 * The id `v3wGo` lets starting and stopping redraw the button's word while the sheet stays open.
 */
const walkSheet = (walk: AudioWalk): Html =>
  html`${sheetHead(html`🎧 ${titleOf(walk)}`)}<div class="x-two wk-do"><button class="btn gold" id="v3wGo" ${tap('v3WalkGo')}>${startWord()}</button><button class="btn" ${tap(
    'v3WalkStop',
  )}>■ Stop</button></div><ol class="wk">${walk.stops.map(stopRow)}</ol><p class="mut">Recorded voices replace the phone's voice as the team adds them.</p>`;

/** Opens a walk. The one that somebody is on goes on from where it is. */
export async function v3Walk(id: number): Promise<void> {
  const walk = V3W.list.find(one => one.id === id);
  if (!walk) return;
  // Without recordings the phone reads the stops itself.
  await readRecordings(walk).catch(() => {});
  // Must come before `V3W.w` is replaced, as it compares with the walk open until now. Being
  // followed on walk 1 and opening 1 again keeps what was heard; opening 2, or opening 1 with no
  // watch running, starts from none.
  if (V3W.watch === undefined || V3W.w?.id !== id) V3W.played.clear();
  V3W.w = walk;
  openSheet(walkSheet(walk));
  // The set keeps the latest stop last, because playing one removes it and adds it again. With
  // nothing heard, -1 fits no row and no mark is set.
  markRow([...V3W.played].at(-1) ?? -1);
}
