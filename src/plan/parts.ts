import './parts.css';
import { type Listing, listingPicture } from '../places/listing-art/listing-art';
import { dayIn, nice } from '../shell/calendar/dates';
import { ki } from '../shell/icons/icons';
import { type Data, type Html, html, label, type Part } from '../shell/markup';
import { redraw } from '../shell/page';
import { money0 } from '../shell/text/money';
import type { Word } from '../words';

/** The pieces of which every planner is made: a day, the lines of its slots, and the foot with the total. */

interface DayMore {
  /** What the town celebrates, the sea, the sun: one line under the date. */
  about?: Part;
  /** A button beside the date. */
  tool?: Html | false;
}

/** One day of a plan with its lines. */
export const planDay = (date: string, lines: Part, { about, tool }: DayMore = {}): Html =>
  html`<section class="pn-d"><header><h3>${dayIn(date, 'full')}</h3>${tool}${about && html`<p>${about}</p>`}</header
  ><ol>${lines}</ol></section>`;

export interface SlotLine {
  /** A clock time, the part of the day, or both. */
  when: Part;
  /** The listing, whose picture is shown; without one an icon or an emoji may stand there. */
  item?: Listing;
  icon?: Part;
  /** Words only: the buttons beside it name it too. */
  title: Part;
  /** A short line under the title. */
  about?: Part;
  /** Shillings, of which 0 and none show nothing, or words. */
  price?: number | Html;
  /** What taps do: on the line itself, on ⇄ and on ✕. Those that are not given have no button. */
  open?: Html | false;
  change?: Html | false;
  remove?: Html | false;
  /** A button of its own beside those two. */
  tool?: Html | false;
}

/** What is planned for one part of a day. */
export function slotLine(line: SlotLine): Html {
  const { when, item, icon, about, price, open, change, remove, tool } = line;
  const title = line.title as Html;
  const text = html`<span class="pn-p">${item ? listingPicture(item) : icon}</span><span class="pn-n"><small>${
    when as Html
  }</small><b>${title}</b>${about && html`<small>${about}</small>`}${
    Boolean(price) && html`<span class="pn-a">${typeof price === 'number' ? money0(price) : price}</span>`
  }</span>`;
  return html`<li class="pn-s">${
    open ? html`<button class="pn-o" ${open}>${text}</button>` : html`<div class="pn-o">${text}</div>`
  }${tool}${change && html`<button class="pn-b" aria-label="Change ${title}" ${change}>${ki('swap')}</button>`}${
    remove && html`<button class="pn-b" aria-label="Remove ${title}" ${remove}>✕</button>`
  }</li>`;
}

/** A part of a day that is still free, as a button that fills it. */
export const freeSlot = <const T extends Part>(when: T & Data<T>, text: Word | Html, fill: Html): Html =>
  html`<li class="pn-s"><button class="pn-o free" ${fill}><span class="pn-p">${ki('plus')}</span><span class="pn-n"><small>${
    when as Part
  }</small><b>${label(text)}</b></span></button></li>`;

/** What stands on the left of a foot: how much there is, what it comes to, and what the boats between cost besides. */
export const planSum = (count: Html, total: Html | number, boats = 0): Html =>
  html`<p class="pn-t"><small>${count}</small><b>${typeof total === 'number' ? money0(total) : total}</b>${
    boats > 0 && html`<small>and boats about ${money0(boats)}</small>`
  }</p>`;

/** The foot of a planner, always under the thumb: the total or the way back, the main button, a note below. */
export const planFoot = (before: Html | false, main: Html, note?: Part): Html =>
  html`<footer class="ct-f pn-f"><div>${before}${main}</div>${note && html`<p class="mut">${note}</p>`}</footer>`;

/** A day that is chosen with the phone's own calendar and shown as people say it. `change` is what a choice does. */
export const dayField = (name: Word, day: string, change: Html, min: string): Html =>
  html`<label class="pn-c day-in"><small>${label(name)}</small><b>${nice(day) || html`Pick a date`}</b>${ki('calendar')}<input type="date" value="${day}" min="${min}" ${change}></label>`;

/** Draws a planner again without moving it, and without taking the keyboard from the button that was just used. */
export const repaint = (body: HTMLElement, content: Html): void =>
  redraw(body, html`<div class="${body.className}" id="${body.id}">${content}</div>`);
