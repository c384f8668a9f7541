import './first-use.css';
import type { Word } from '../../words';
import { html, label } from '../markup';
import { tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { storedJson } from '../storage/stored';
import { offerApp } from './get-app';
import { mayHint } from './hints';

/** A short tour for who opens the app for the first time. */

interface Step {
  title: Word;
  text: Word;
  /** What the styles point out meanwhile. */
  shows: string;
}

const steps: Step[] = [
  {
    title: 'Swipe sideways',
    text: 'Move between Boats, Stays, Shop Zandrel and the rest by swiping left or right. Pull a page down to close it.',
    shows: 'tabs',
  },
  {
    title: 'Quick',
    text: 'The middle button holds what people do most: a boat taxi, a sail, food, help.',
    shows: 'quick',
  },
  {
    title: 'Today in Shela',
    text: 'Tap it and pick what you feel like. Explore then leads with it for the day.',
    shows: 'today',
  },
];

/** 1 once it was finished or skipped. */
const seen = storedJson('qz26-tour', 0);
/** Browsers that are driven by a program see it only when they ask for it. */
const asked = storedJson<unknown>('qz26-tour-test', null);

/** The step that shows, from 1. */
let current: number | undefined;

/** Shows a step; without one, or past the last, the tour is over. */
export function k26Tour(at?: number): void {
  current = at;
  const step = at === undefined ? undefined : steps[at - 1];
  $('frame')!.dataset.tour = step?.shows ?? '';
  if (!step) {
    $('k26tr0')?.remove();
    seen.set(1);
    return offerApp();
  }
  $('v34Get')?.remove();
  const card =
    $('k26tr0') ??
    insert(
      $('frame')!,
      'append',
      html`<section id="k26tr0" role="dialog" aria-label="Getting started"></section>`,
    );
  draw(
    card,
    html`<small>${at} of ${steps.length}</small><div aria-live="polite"><h2>${label(step.title)}</h2><p>${label(step.text)}</p></div><footer><button class="btn" ${tap(
      'k26Tour',
    )}>Skip</button><button class="btn" ${tap('k26Tour', at! + 1)}>${at === steps.length ? html`Got it` : html`Next`}</button></footer>`,
  );
}

/** Only who looks at the plain map, and came for nothing else, is shown around. */
export function k26TourMaybe(): void {
  const driven = navigator.webdriver && asked.get() === null;
  if (seen.get() || driven || !mayHint() || location.search) return;
  k26Tour(1);
}

/** Greets in the language that was just chosen. */
export function greetAnew(): void {
  if ($('k26tr0')) k26Tour(current);
  if (!$('v34Get')) return;
  $('v34Get')!.remove();
  offerApp();
}
