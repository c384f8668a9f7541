/*
 * Builds the markup of one review and the short age that stands beside it. The row joins a face,
 * the writer's first name, the age and the text with either the answer or a form to give one. No
 * state is kept here: the caller hands in the id prefix and the delete action, so it can find the
 * same row again to replace or remove it.
 */
import './said.css';
import { givenStars } from '../../places/card/given-stars';
import { LETTERS } from '../../places/limits';
import { v9Team } from '../../server/account/rights';
import { img } from '../../server/requests/api';
import { inShort, momentOf } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { type Action, on, self, tap } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';
import type { Review } from '../types';

/** How what people say is shown. */

const STEPS = [
  [604_800, 'week'],
  [86_400, 'day'],
  [3600, 'hour'],
  [60, 'minute'],
] as const;

/** How long ago a moment of town time was: "5m", "3h", "2d". */
export function v31Ago(time: string): string {
  // A moment ahead of the clock gives a negative number, which fits no step and reads as "now",
  // like anything under a minute.
  const seconds = (now() - momentOf(time)) / 1000;
  // The steps run from longest to shortest, so the first that fits is the largest. Ninety minutes
  // are 5400 seconds: too few for week and day, enough for 3600, and the floor of 1.5 gives "1h".
  const step = STEPS.find(([least]) => seconds >= least);
  return step ? inShort(Math.floor(seconds / step[0]), step[1]) : k29T('now');
}

/**
 * A name of nothing but spaces is empty once trimmed and shows "?".
 */
const face = ({ avatar, name }: Review): Html =>
  avatar
    ? html`<img class="sd-f" src="${img(avatar)}" alt="" loading="lazy">`
    : html`<i class="sd-f" aria-hidden="true">${name.trim().charAt(0) || '?'}</i>`;

/** Whom it is about answers where everybody reads it. */
const answerForm = ({ id }: Review): Html =>
  html`<details><summary>Answer</summary><form novalidate ${on('submit', 'answerReview', id, self)}><label class="field">Your answer<textarea name="body" rows="3" maxlength="${LETTERS.review}" dir="auto"></textarea></label><button class="btn gold wide">Send</button></form></details>`;

/** One review. Its writer and the team may delete it, everybody else report it. */
export function saidRow(said: Review, prefix: string, remove: Action): Html {
  const own = said.mine || v9Team();
  // An answer takes the place of the form, so a review that has one cannot be answered again from
  // its row.
  return html`<article class="sd" id="${prefix}${said.id}">${face(said)}<div><p class="sd-w"><b>${
    said.name.trim().split(/\s+/)[0] || html`Guest`
  }</b>${Boolean(said.stars) && givenStars(said.stars!)}${said.booked && html`<em>Booked</em>`}<small>${v31Ago(said.created_at)}</small></p>${
    said.body && html`<p>${said.body}</p>`
  }${said.photo && html`<img class="sd-p" src="${img(said.photo)}" alt="" loading="lazy" data-lost="remove">`}${
    said.reply ? html`<p class="sd-a">Host: ${said.reply}</p>` : said.to_answer && answerForm(said)
  }</div>${
    own
      ? html`<button title="Delete" ${tap(remove)}>🗑</button>`
      : html`<button title="Report" ${tap('saidReport', said.id)}>⚑</button>`
  }</article>`;
}
