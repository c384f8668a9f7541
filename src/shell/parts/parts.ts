import type { Word } from '../../words';
import { ki } from '../icons/icons';
import { type Data, Html, html, label, ownMarkup, type Part } from '../markup';
import { type Action, call, tap } from '../operations-table';

/** The pieces that every sheet and page is made of. */

const ICONS_FIRST = /^(?:\s*<svg.*?<\/svg>|\s*\p{Extended_Pictographic}\S*(?=\s))+\s*/su;

/** A title is words alone in every sheet, also where its text begins with an emoji for other places. */
const inWords = (title: Part): Part =>
  title instanceof Html ? ownMarkup(title.text.replace(ICONS_FIRST, '')) : title;

/** The head of a sheet: what it is, a line under it, a picture of the thing itself before and buttons behind it. */
export function sheetHead<const T extends Part>(
  title: T & Data<T>,
  { sub, picture, tools, back }: { sub?: Part; picture?: Part; tools?: Part; back?: Html | false } = {},
): Html {
  const line = sub && html`<p class="mut">${sub}</p>`;
  return html`<header class="sheet-h">${picture}<div class="sheet-t"><h2>${inWords(title as Part)}</h2>${
    !back && line
  }</div>${tools}${back && html`<button class="link" ${back}>‹ Back</button>${line}`}</header>`;
}

/** One thing that is known about something. */
export const fact = (name: Word | Html, value: Part): Html =>
  html`<div class="x-fact"><dt>${label(name)}</dt><dd>${value}</dd></div>`;

export const facts = (...rows: Part[]): Html => html`<dl class="x-facts">${rows}</dl>`;

export const tag = <const T extends Part>(text: T & Data<T>, look: 'good' | 'bad' | 'gold' | '' = ''): Html =>
  html`<span class="x-tag ${look}">${text as Part}</span>`;

/** What only shows how something will be says so wherever its name stands. */
export const sampleMark = (sample?: boolean): Html | false =>
  sample === true && html` ${tag(html`SAMPLE`, 'gold')}`;

/** Whoever writes for the town carries it beside their name; nobody can type it. */
export const officeMark = (official?: boolean): Html | false =>
  official === true && html` ${tag(html`✓ Town office`, 'good')}`;

export const tags = (...all: Part[]): Html => html`<p class="x-tags">${all}</p>`;

/** A link that dials a number. `whose` is said where the number alone would be; `also` is what else a tap on it does. */
export const dial = (phone: string, text: Part = phone, whose?: string | Html, also?: Html): Html =>
  html`<a href="tel:${phone.replace(/[^+\d]/g, '')}" ${whose && html`aria-label="${whose}: ${phone}"`} ${also}>${text}</a>`;

/** The button that calls somebody; `text` says whom, where that is not clear already. */
export const callButton = (phone: string, text: Part = html`Call`, look = ''): Html =>
  html`<a class="btn ${look}" href="tel:${phone.replace(/[^+\d]/g, '')}">${ki('call')}${text}</a>`;

const whatIsNew = (): Html =>
  html`<button class="btn gold" ${tap(call('closeSheet'), call('v30Discover'))}>See what is new in Zandrel</button>`;

/** A screen without content says why, and leads on. What was searched for, or failed to come, leads nowhere: false. */
export const empty = <const T extends Part>(text: T & Data<T>, lead: Html | false = whatIsNew()): Html =>
  html`<div class="xt-empty">${lead ? html`<div>${text as Part}</div>${lead}` : (text as Part)}</div>`;

/** Stands where something would be that could not be read, and says why; `again` reads it once more. */
export const notLoaded = (why: unknown, again?: Action): Html =>
  empty(
    why instanceof Html ? why : html`${(why as Error).message || html`Could not load`}`,
    again !== undefined && html`<button class="btn" ${tap(again)}>Try again</button>`,
  );

export const resultsText = (count: number): Html => html`${count} [result|results]`;
export const nightsText = (count: number): Html => html`${count} [night|nights]`;
export const peopleText = (count: number): Html => html`${count} [person|people]`;
