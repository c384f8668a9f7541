import { mcHash } from '../../shell/hash';
import { after, before } from '../../shell/hooks';
import { dotted, html } from '../../shell/markup';
import { insert } from '../../shell/page';
import { isChosen, type Typed, typeAgain, typedIn, WORDS } from '../../shell/sheets/unsent';
import { kept } from './kept';
import { NOBODY, whose, writer } from './person';

/** What somebody writes into a form stays on the phone until it is sent or left: a call or the camera may end the page. */

const join = (own: Written, before: Written): Written => ({ ...own, ...before });
const words = kept<Written>('qz-typed', {}, join, undefined, writer);
type Written = Record<string, Typed>;

/** Never written down. */
const SECRET = '[type="password"], [data-kind="code"], [data-secret]';

type Field = HTMLInputElement;

/** The form by what it calls and what stood in it: another order's or event's is another one. */
const keyOf = (form: HTMLFormElement): string =>
  String(
    mcHash(
      JSON.stringify([
        form.dataset.onSubmit,
        ...[...form.querySelectorAll<Field>(`${WORDS}:not([data-keeps], [data-keeps] *)`)].map(
          ({ dataset, defaultValue }) => dataset.was ?? defaultValue,
        ),
      ]),
    ),
  );

function put(form: HTMLFormElement, typed: Typed): void {
  const { [keyOf(form)]: before, ...others } = words.get();
  const secret = new Set([...form.querySelectorAll<Field>(SECRET)].map(({ name }) => name));
  const written = Object.entries(typed).filter(([name]) => !secret.has(name));
  if (written.length) words.set({ ...others, [keyOf(form)]: Object.fromEntries(written) });
  else if (before) words.set(others);
}

/** No field is called so: a photo or paper was chosen, which the phone does not keep. */
const CHOSEN = ' chosen';

/** Nor so: the form was on its way, and may have arrived. */
const SENT = ' sent';

function keep(form: HTMLFormElement, sends = false): void {
  const lacks = isChosen(form) || CHOSEN in (words.get()[keyOf(form)] ?? {});
  const typed = { ...typedIn(form), ...(lacks && { [CHOSEN]: '' }) };
  put(form, sends && Object.keys(typed).length ? { ...typed, [SENT]: '' } : typed);
}
const forget = (form: HTMLFormElement): void => put(form, {});

function typed({ target }: Event): void {
  const form = (target as Element).closest<HTMLFormElement>('form[data-on-submit]');
  if (form && !(target as Element).closest('[data-keeps]')) keep(form);
}

/** Forms in which somebody was writing when an earlier page, or their sign-in, has ended. */
const left = new Set<string>();

/** After something was drawn, ms. */
const SOON = 150;
let looks = false;

/** Such a form has its words again once it is drawn, and says what they are. */
function fill(): void {
  looks = false;
  for (const form of document.querySelectorAll<HTMLFormElement>('form[data-on-submit]:not([data-unsent])')) {
    const key = keyOf(form);
    const written = words.get()[key];
    if (!left.delete(key) || !written) continue;
    typeAgain(form, written);
    // Some say so by themselves.
    const says =
      SENT in written
        ? html`Perhaps this was sent already`
        : form.querySelector('.unsent') === null && html`Not saved yet`;
    const lacks = CHOSEN in written && html`<b>Choose the photo or file again</b>`;
    if (says || lacks) insert(form, 'prepend', html`<p class="mut" role="status">${dotted(says, lacks)}</p>`);
  }
  if (!left.size) drawn.disconnect();
}

const drawn = new MutationObserver(() => {
  if (!looks) setTimeout(fill, SOON);
  looks = true;
});

function lookOut(): void {
  left.clear();
  // Whose sign-in has ended finds them once they are back; a guest doesn't.
  if (whose() === NOBODY && writer()) return;
  for (const key of Object.keys(words.get())) left.add(key);
  if (left.size) drawn.observe(document.body, { childList: true, subtree: true });
}

export function keepWords(): void {
  addEventListener('input', typed);
  // Forms that are sent in a way of their own never come back here.
  addEventListener('submit', ({ target }) => forget(target as HTMLFormElement), true);
  after('formSends', 'kept words', (_, form) => keep(form, true));
  // Afterwards its fields count as they were drawn.
  before('formSent', 'kept words', forget);
  lookOut();
  after('otherPerson', 'kept words', lookOut);
}
