/*
 * Builds the tools as markup from the state in MED.now and writes what they choose back to it.
 * Buttons and ticks carry their finished changes and go through medSet, which changes the edit and
 * redraws the tools; sliders go through medSlide, which leaves the tools alone. medUI draws the
 * panel of the open tab, then repairs what markup alone cannot set: field values, small canvases
 * and the done button. Nothing is kept here between two calls.
 */
import { Crop, Film, Palette, Share2, Sun, Timer } from 'lucide';
import { line } from '../../shell/icons/line-drawing';
import { type Html, html, label, ownMarkup } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { tenths } from '../../shell/text/text';
import type { Word } from '../../words';
import { MED_FILTER_OK, medDraw } from './draw';
import {
  type Edit,
  type Filter,
  MED_FILTERS,
  MED_RATIOS,
  type Motion,
  medFilterCss,
  PLACED,
  PLAIN,
  type Ratio,
} from './edit';
import { lengthOf } from './source';
import { medChange, medRender } from './stage';
import { MED, type OpenEditor, type Tab } from './state';

/** The tools under the picture. */

const TABS: Record<Tab, [icon: string, name: Word]> = {
  crop: [line(Crop), 'Crop'],
  filters: [line(Palette), 'Filters'],
  light: [line(Sun), 'Light|photo'],
  trim: [line(Timer), 'Trim'],
  loop: [line(Film), 'Loop'],
  social: [line(Share2), 'Social'],
};

const drawing = (icon: string): Html =>
  ownMarkup(`<svg class="ki" viewBox="0 0 24 24" aria-hidden="true">${icon}</svg>`);

const tabsOf = ({ kind }: OpenEditor): Tab[] => [
  'crop',
  'filters',
  'light',
  kind === 'video' ? 'trim' : 'loop',
  'social',
];

/** Draws the tabs, the open one's tools and the done button. */
export function medUI(): void {
  const { now } = MED;
  if (!now) return;
  const tab = (name: Tab): Html => {
    const [icon, text] = TABS[name];
    return html`<button aria-pressed="${String(name === now.tab)}" ${tap('medTab', name)}>${drawing(icon)}${label(text)}</button>`;
  };
  redraw($('medT'), html`<div class="med-t" id="medT">${tabsOf(now).map(tab)}</div>`);
  const panel = $('medP')!;
  redraw(panel, html`<div class="med-p" id="medP">${PANELS[now.tab](now)}</div>`);
  // Blocks taps and focus in the tools while the result is made. The done button lies outside the
  // panel and is disabled on its own below.
  panel.inert = now.busy;
  // Only panels built with choices have such a button. 'nearest' leaves the scrolling alone when
  // it is already in view.
  panel.querySelector('.med-c [aria-pressed=true]')?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  // Fields that were touched keep what the finger set.
  for (const field of panel.querySelectorAll('input')) {
    // Once touched, a field no longer follows its value attribute: after a reset the markup would
    // say 1 while the knob still stood at 3.
    field.value = field.defaultValue;
    field.checked = field.defaultChecked;
  }
  // Only the filters panel has canvases. Each shows the current crop with the light settings of
  // PLAIN and its own filter; filter comes last in the object so that nothing overrides it.
  for (const small of panel.querySelectorAll<HTMLCanvasElement>('canvas'))
    medDraw(small, now, now.copy ?? now.el, {
      filter: medFilterCss({ ...now, ...PLAIN, filter: small.dataset.filter as Filter }),
    });
  const go = $('medGo') as HTMLButtonElement;
  go.disabled = now.busy;
  draw(go, now.busy ? html`Working…` : now.kind === 'video' || now.loop ? html`Make clip ✓` : html`Use ✓`);
}

export function medTab(tab: Tab): void {
  if (!MED.now) return;
  MED.now.tab = tab;
  $('medP')!.scrollTop = 0;
  medUI();
  // The picture moves only while the loop tab is open, so a change of tab has to start or stop
  // that.
  medRender();
}

/** Changes the edit by a button. */
export function medSet(changes: Partial<Edit>): void {
  // Changes first, tools after: pressed states and the next change of each toggle are worked out
  // from the new edit.
  medChange(changes);
  medUI();
}

/** Changes it by a slider, which stays under the finger. */
export function medSlide(what: 'zoom' | 'str' | 'b' | 'c' | 's' | 'warm' | 'start', to: string): void {
  medChange({ [what]: Number(to) });
  const { now } = MED;
  // Only the start of a film needs more: the film jumps there to show the picture, and the line
  // with the times is redrawn alone, which leaves the slider untouched.
  if (what !== 'start' || !(now?.el instanceof HTMLVideoElement)) return;
  now.el.currentTime = now.start;
  redraw($('medPart'), part(now));
}

// ---- pieces ----

const choice = (chosen: boolean, text: Html, changes: Partial<Edit>): Html =>
  html`<button aria-pressed="${String(chosen)}" ${tap('medSet', changes)}>${text}</button>`;

/**
 * medUI looks for this class to scroll the chosen button into view.
 */
const choices = (all: Html[]): Html => html`<div class="med-c">${all}</div>`;

const slider = (
  now: Edit,
  what: Parameters<typeof medSlide>[0],
  name: Word,
  from: number,
  to: number,
  step = 0.01,
): Html =>
  html`<label class="med-r"><span>${label(name)}</span><input type="range" min="${from}" max="${to}" step="${step}" value="${now[what]}" ${on(
    'input',
    'medSlide',
    what,
    value,
  )}></label>`;

/**
 * The change is fixed when the tick is drawn, as the opposite of the present state, so it holds
 * for one tap; medSet redraws it for the next.
 */
const tick = (ticked: boolean, text: Html, changes: Partial<Edit>): Html =>
  html`<label class="check"><input type="checkbox" ${ticked && 'checked'} ${on('change', 'medSet', changes)}>${text}</label>`;

// ---- the panels ----

const crop = (now: OpenEditor): Html => {
  const ratio = ([key, [name]]: [string, [Word, number]]): Html =>
    choice(key === now.ratio, html`${label(name)}${key !== 'orig' && html`<small>${key}</small>`}`, {
      ratio: key as Ratio,
      px: 0,
      py: 0,
    });
  const shapes = Object.entries(MED_RATIOS as Record<string, [Word, number]>).map(ratio);
  // Quarter turns that wrap round: 270 + 90 gives 0.
  const turned = (now.rot + 90) % 360;
  // Zoom has the same limits, 1 to 5, as the fingers and the wheel in zoomBy; change them
  // together, or a pinch could go where the slider cannot.
  return html`${choices(shapes)}${slider(now, 'zoom', 'Zoom', 1, 5)}${slider(now, 'str', 'Straighten', -15, 15, 0.5)}<div class="med-b"><button ${tap(
    'medSet',
    { rot: turned },
  )}>⟳ Rotate</button><button aria-pressed="${String(now.flip)}" ${tap('medSet', { flip: !now.flip })}>⇋ Flip</button><button ${tap(
    'medSet',
    PLACED,
  )}>↺ Reset</button></div><p>Drag the picture to move it · pinch to zoom</p>`;
};

const filters = (now: OpenEditor): Html =>
  MED_FILTER_OK
    ? choices(
        (Object.keys(MED_FILTERS) as Filter[]).map(name =>
          choice(
            name === now.filter,
            html`<canvas width="72" height="90" data-filter="${String(name)}"></canvas>${label(name as Word)}`,
            { filter: name },
          ),
        ),
      )
    : html`<p>Filters need a newer phone browser — the crop still works.</p>`;

const light = (now: OpenEditor): Html =>
  html`${slider(now, 'b', 'Brightness', 0.6, 1.5)}${slider(now, 'c', 'Contrast', 0.6, 1.6)}${slider(now, 's', 'Colour', 0, 2)}${slider(now, 'warm', 'Warmth', -1, 1, 0.02)}<div class="med-b"><button ${tap('medSet', PLAIN)}>↺ Reset light</button></div>`;

const LENGTHS = [3, 6, 10, 15];

const trim = (now: OpenEditor): Html => {
  const length = lengthOf(now);
  // The latest start that leaves room for so many seconds: 7 for 5 s of a 12 s film, 0 when the
  // film is shorter or its length unknown.
  const last = (seconds: number): number => Math.max(0, length - seconds);
  // 3 s is offered for every film, and all lengths when the film doesn't tell its own. Half a
  // second may be lacking: 9.6 s still offers 10, 9.4 s stops at 6.
  const fits = LENGTHS.filter(seconds => seconds === 3 || !length || seconds <= length + 0.5);
  // A longer part pulls the start back: in a 12 s film that starts at 8, choosing 6 s moves it to
  // 6. The start slider appears only when there is room to move.
  return html`${choices(
    fits.map(len => choice(len === now.len, html`${len} s`, { len, start: Math.min(now.start, last(len)) })),
  )}${last(now.len) > 0 && slider(now, 'start', 'Start|film', 0, last(now.len), 0.05)}${tick(
    !now.mute,
    html`Keep the sound`,
    { mute: !now.mute },
  )}${part(now)}`;
};

const part = (now: OpenEditor): Html => {
  // Stops at the end of the film, so 3 s of a 2.5 s film ends at 2.5. A length of 0 means unknown
  // and must not count as the end, hence the infinity.
  const end = Math.min(now.start + now.len, lengthOf(now) || Number.POSITIVE_INFINITY);
  return html`<p id="medPart">Short loops (3–6 s) play best on Explore. Clip ${tenths(now.start)}–${tenths(end)} s of ${tenths(lengthOf(now))} s.</p>`;
};

const MOTIONS: Record<Motion, Word> = {
  in: 'Slow zoom in',
  out: 'Zoom out',
  pan: 'Pan across',
  up: 'Rise up',
};

/**
 * Choosing a motion also switches the loop on, and none is shown as chosen while it is off. The
 * tick changes only the switch and keeps the motion.
 */
const loop = (now: OpenEditor): Html =>
  html`<p>Turn this photo into a 3-second moving loop — it plays on Explore like a reel.</p>${choices(
    (Object.keys(MOTIONS) as Motion[]).map(motion =>
      choice(now.loop && motion === now.motion, label(MOTIONS[motion]), { loop: true, motion }),
    ),
  )}${tick(now.loop, html`Save as a 3-second loop (instead of a photo)`, { loop: !now.loop })}`;

const social = ({ kind }: OpenEditor): Html =>
  html`<p>${
    kind === 'video'
      ? html`The same clip in the sizes Instagram, TikTok, Facebook and WhatsApp use — share or save them.`
      : html`The same picture in the sizes Instagram, TikTok, Facebook and WhatsApp use — share or save them.`
  }</p><div class="med-b"><button ${tap('medSocial')}>📲 Make 1:1 · 4:5 · 9:16</button></div><div id="medSoc" role="status"></div>`;

/**
 * The type asks for a panel for each Tab, so a new tab does not compile without one.
 */
const PANELS: Record<Tab, (now: OpenEditor) => Html> = { crop, filters, light, trim, loop, social };
