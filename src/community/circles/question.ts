import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import type { Word } from '../../words';
import type { Question } from '../types';

/** The question that a new post asks, with two to four answers. */

const MOST = 4;
const NAMES: Word[] = ['First answer', 'Second answer'];

const field = (text: string, at: number): Html => {
  const name = label(NAMES[at] ?? 'Another answer');
  return html`<input maxlength="60" dir="auto" autocomplete="off" enterkeyhint="next" aria-label="${name}" placeholder="${name}" value="${text}">`;
};

/** The button that opens the box and puts it away. */
export const questionButton = (asked?: Question): Html =>
  html`<button id="k27qt" class="btn" aria-pressed="${String(asked !== undefined)}" aria-label="Ask a question" ${tap(
    'k27PollUI',
  )}>${ki('help')}<span>Question</span></button>`;

export const questionBox = (asked?: Question): Html | false =>
  asked !== undefined &&
  html`<div class="k27qb" role="group" aria-label="Ask a question"><input id="k27q" maxlength="140" dir="auto" autocomplete="off" enterkeyhint="next" aria-label="Your question" placeholder="Your question" value="${asked.q}"><div id="k27qo">${asked.opts.map(
    field,
  )}</div>${
    asked.opts.length < MOST && html`<button class="link" ${tap('k27PollMore', self)}>Add an answer</button>`
  }</div>`;

const answers = (): HTMLInputElement[] => [...($('k27qo')?.querySelectorAll('input') ?? [])];

/** What the open box holds. */
export const typedQuestion = (): Question | undefined =>
  $('k27q')
    ? { q: $<HTMLInputElement>('k27q')!.value, opts: answers().map(({ value }) => value) }
    : undefined;

/** Opens the box, or puts it away with all that stands in it. */
export function k27PollUI(): void {
  const fresh = $('k27q') ? undefined : { q: '', opts: ['', ''] };
  draw($('k27qw'), html`${questionBox(fresh)}`);
  $('k27qt')!.ariaPressed = String(fresh !== undefined);
  $('k27q')?.focus();
  run(call('keepPost'));
}

export function k27PollMore(button: HTMLElement): void {
  const many = answers().length;
  if (many >= MOST) return;
  insert($('k27qo')!, 'append', field('', many)).focus();
  if (many + 1 === MOST) button.remove();
  run(call('keepPost'));
}

/** As it is sent: without blanks. A box that was left empty asks nothing; one that lacks something is no question yet. */
export function questionOf(typed?: Question): Question | 'unfinished' | undefined {
  const q = typed?.q.trim() ?? '';
  const opts = typed?.opts.map(opt => opt.trim()).filter(Boolean) ?? [];
  if (!q && !opts.length) return undefined;
  return q && opts.length > 1 ? { q, opts } : 'unfinished';
}
