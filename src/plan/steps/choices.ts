/*
 * Small builders for the steps' answers: pressable chips, a titled group of them, and tick boxes.
 * They keep no state; the caller passes what is chosen and the attributes that handle a tap.
 */
import { emblem, type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';

/** One of several answers, as a chip. */
export const chip = (name: Word | Html, chosen: boolean, pick: Html): Html =>
  html`<button type="button" aria-pressed="${String(chosen)}" ${pick}>${label(name)}</button>`;

export const chips = (title: Word, all: Html[]): Html =>
  html`<fieldset class="chooser"><legend>${label(title)}</legend>${all}</fieldset>`;

/**
 * The label wraps box and name, so a tap on the name ticks it too.
 */
export const tick = (name: Word | Html, ticked: boolean, change: Html): Html =>
  html`<label class="check"><input type="checkbox" ${ticked && 'checked'} ${change}><span>${label(name)}</span></label>`;

/** A name behind its sign. */
export const signed = ([sign, name]: [sign: string, name: Word]): Html =>
  html`${emblem(sign)} ${label(name)}`;
