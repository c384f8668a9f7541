/*
 * Shows a sheet with a fixed list of places for watching the sunset, under the day's sunset and
 * the start of the golden light. The list is plain data: a title, a text and an optional mark, and
 * spot turns one entry into a card. Nothing is stored, so opening the sheet again works the times
 * out afresh.
 */
import '../phrases/phrases.css';
import { type Html, html, label } from '../../shell/markup';
import { call, tap, tellsDay } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { hhmm } from '../../shell/text/text';
import { funSunTimes } from '../../town/conditions/sun';
import type { Word } from '../../words';

/** Where to be when the light goes. */
const V330_SUN: [title: Word, text: Word, sails?: true][] = [
  [
    'On a dhow in the channel',
    'The classic: sail out an hour before sunset — book a sunset sail in Experiences.',
    true,
  ],
  [
    'Top of the Shela sand dunes',
    'Walk up behind Shela village; wide views over the dunes and the sea. Bring water and go with others.',
  ],
  [
    'A rooftop terrace in Zandrel Old Town',
    'Many guest houses and cafés have rooftops looking over the town; ask at yours.',
  ],
  [
    'The Zandrel seafront by the jetty',
    'Dhows come in as the light goes; the call to prayer starts at sunset.',
  ],
];

/**
 * The third member is set for the dhow alone; elsewhere it is undefined and the card gets no
 * button. The button closes this sheet first and then opens the search for "sunset".
 */
const spot = ([title, text, sails]: (typeof V330_SUN)[number]): Html =>
  html`<article class="x-card tip"><b>${label(title)}</b><p>${label(text)}</p>${
    sails &&
    html`<button class="btn" ${tap(call('closeSheet'), call('xSearchOpen', 'sunset'))}>See sunset sails</button>`
  }</article>`;

/** Where to see the sun go down. */
export function v330Sunset(): void {
  // Both are hours of the town's day as decimal numbers, which hhmm turns into clock text: 18.25
  // reads 18:15.
  const { sunset, golden } = funSunTimes();
  openSheet(
    html`${sheetHead(html`🌅 Sunset spots`, {
      sub: html`Sunset today ${hhmm(sunset)} · golden light from ${hhmm(golden)}`,
    })}${V330_SUN.map(spot)}<p class="mut" ${tellsDay('v330Sunset')}>Be respectful when photographing people — ask first.</p>`,
  );
}
