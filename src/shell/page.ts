import { keepPlace } from './back/keyboard';
import { type Html, nothing } from './markup';
import { saying, sayPart, silence } from './screen-reader';

/** The element with an id. */
export const $ = <E extends HTMLElement = HTMLElement>(id: string): E | null =>
  document.getElementById(id) as E | null;

interface Policy {
  createHTML(text: string): string;
  createScriptURL(url: string): string;
}

const sameOrigin = (url: string): string => {
  if (new URL(url, location.href).origin !== location.origin)
    throw new TypeError(`Not our own script: ${url}`);
  return url;
};

const rules: Policy = { createHTML: text => text, createScriptURL: sameOrigin };

/** The page's policy lets nothing but this write markup or name a script. */
const policy: Policy =
  (
    globalThis as { trustedTypes?: { createPolicy(name: string, rules: Policy): Policy } }
  ).trustedTypes?.createPolicy('qz', rules) ?? rules;

/** Groups that stood open when they were drawn. */
const drawnOpen = new WeakSet<Node>();

function parse(markup: Html): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = policy.createHTML(markup.text);
  if (markup.text.includes('role="status"')) silence(template.content);
  if (markup.text.includes('<details'))
    for (const group of template.content.querySelectorAll('details[open]')) drawnOpen.add(group);
  return template.content;
}

/** Writes markup into an element in place of what it holds. The keyboard stays where it was, and news are said. */
export function draw(el: Element | null, markup: Html): void {
  if (!el) return;
  keepPlace(el);
  saying(el, markup, () => el.replaceChildren(parse(markup)));
}

/** The same under somebody's fingers: the field in which they type stays, with its words, cursor and keyboard. */
export function drawAround(el: Element | null, markup: Html): void {
  const field = document.activeElement;
  const name = el?.contains(field) && field!.matches('input, textarea') && field!.getAttribute('name');
  draw(el, markup);
  const fresh = name && el!.querySelector(`[name="${CSS.escape(name)}"]`);
  if (!fresh) return;
  fresh.replaceWith(field!);
  (field as HTMLElement).focus({ preventScroll: true });
}

/** Has screen readers speak a short text, wherever the keyboard is. */
export const say = (message: Html): void => sayPart(parse(message));

/** The elements of a markup, not in the page yet. */
export const elementsOf = (markup: Html): HTMLElement[] => [...parse(markup).children] as HTMLElement[];

/** Puts markup beside or into an element and gives the first new element. */
export function insert(
  el: Element,
  where: 'before' | 'prepend' | 'append' | 'after',
  markup: Html,
): HTMLElement {
  const content = parse(markup);
  const first = content.firstElementChild as HTMLElement;
  saying(el, markup, () => el[where](content));
  return first;
}

/** Draws an element anew from its whole markup. What is the same stays, so that no picture flickers. */
export function redraw(el: Element | null, markup: Html): void {
  if (!el) return;
  keepPlace(el);
  const around = el.parentElement ?? el;
  saying(around, markup, () => renew(el, parse(markup).firstChild!));
}

/** The same picture, though one of them was asked for before it was seen. */
const samePicture = (old: ChildNode, fresh: ChildNode): boolean =>
  old instanceof HTMLImageElement && fresh instanceof HTMLImageElement && old.src === fresh.src;

/** A button that asks whether it is meant (`sure`) goes on asking. */
const stillAsks = (old: ChildNode, fresh: ChildNode): boolean =>
  old instanceof HTMLElement &&
  fresh instanceof HTMLElement &&
  Boolean(old.dataset.sure && old.dataset.tap) &&
  old.dataset.tap === fresh.dataset.tap;

/** Somebody has opened or closed a group: so it stays, unless it is now drawn the other way. */
function staysOpen(old: ChildNode, fresh: ChildNode): void {
  if (old instanceof HTMLDetailsElement && fresh instanceof HTMLDetailsElement)
    if (drawnOpen.has(old) === drawnOpen.has(fresh)) fresh.open = old.open;
}

function renew(old: ChildNode, fresh: ChildNode): void {
  staysOpen(old, fresh);
  if (old.isEqualNode(fresh) || samePicture(old, fresh) || stillAsks(old, fresh)) return;
  const sameFrame = old.hasChildNodes() && old.cloneNode().isEqualNode(fresh.cloneNode());
  if (!sameFrame) return old.replaceWith(fresh);
  // A list whose chosen option is taken out chooses the next one, which then comes here as the chosen one.
  const chosen =
    old instanceof HTMLSelectElement && fresh instanceof HTMLSelectElement && stillChosen(old, fresh);
  renewAll(old, [...fresh.childNodes]);
  if (chosen !== false) (old as HTMLSelectElement).value = chosen;
}

/** What a row is about: it stays the same row when others come before it or go. */
const rowOf = (node?: ChildNode): string => (node instanceof HTMLElement && node.dataset.code) || '';

function renewAll(old: ChildNode, are: ChildNode[]): void {
  const rows = new Set(are.map(rowOf));
  const known = new Map<string, ChildNode>();
  for (const child of [...old.childNodes]) {
    const row = rowOf(child);
    if (!row || known.has(row)) continue;
    if (rows.has(row)) known.set(row, child);
    else child.remove();
  }
  for (const [at, child] of are.entries()) {
    const there = old.childNodes[at];
    const row = rowOf(child);
    // A row that is still to come keeps its place for itself.
    const same = known.get(row) ?? (known.has(rowOf(there)) ? undefined : there);
    known.delete(row);
    if (same !== there || !there) old.insertBefore(same ?? child, there ?? null);
    if (same) renew(same, child);
  }
  while (old.childNodes.length > are.length) old.lastChild!.remove();
}

/** What a list of choices begins with. */
export const firstChoice = ({ options }: HTMLSelectElement): string =>
  ([...options].find(option => option.defaultSelected) ?? options[0])?.value ?? '';

/** Somebody has chosen, and has not said so by a button yet: that stays, unless it is offered no more or was changed. */
function stillChosen(old: HTMLSelectElement, fresh: HTMLSelectElement): string {
  const stays =
    !fresh.dataset.onChange &&
    firstChoice(old) === fresh.value &&
    [...fresh.options].some(({ value, disabled }) => value === old.value && !disabled);
  return stays ? old.value : fresh.value;
}

export const clear = (el: Element | null): void => draw(el, nothing);

/** The address of one of the app's own worker files, in the form that the page's policy takes. */
export const ownScript = (url: string): string => policy.createScriptURL(url);
