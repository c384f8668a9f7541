import { withIcons } from './icons/drawings';

/**
 * Screens are markup text, and text from people and servers ends up in it. `html` escapes what is put into it,
 * except what is markup already, so a screen cannot forget to.
 */
export class Html {
  constructor(readonly text: string) {}
  toString(): string {
    return this.text;
  }
}

/** What a place in a template may hold: lists are joined; false, null and undefined give nothing. */
export type Part = Html | string | number | false | null | undefined | readonly Part[];

export const nothing = new Html('');

const ENTITY: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Any value as text that is safe inside markup; none gives the empty text. */
export const esc = (value: unknown): string =>
  value == null ? '' : String(value).replace(/[&<>"']/g, char => ENTITY[char]!);

/** Emoji in the template itself become icons; those that people write stay. */
export function html(template: TemplateStringsArray, ...parts: Part[]): Html {
  const strings = ownStrings(template);
  let text = strings[0]!;
  for (let i = 0; i < parts.length; i++) text += partText(parts[i]) + strings[i + 1]!;
  return new Html(text);
}

const known = new WeakMap<TemplateStringsArray, readonly string[]>();

/** Elements that show text only. */
const PLAIN = /^(text|tspan|title|option)\b/;

function ownStrings(template: TemplateStringsArray): readonly string[] {
  let strings = known.get(template);
  if (!strings) {
    let [inTag, plain] = [false, false];
    strings = template.map(string =>
      string.replace(/<[^<>\s]*|>|[^<>]+/g, piece => {
        if (piece[0] === '<') [inTag, plain] = [true, PLAIN.test(piece.slice(1))];
        else if (piece === '>') inTag = false;
        return inTag || plain ? piece : withIcons(piece);
      }),
    );
    known.set(template, strings);
  }
  return strings;
}

/** A text that a feature of the app gives to a piece of a screen: its emoji become icons too. */
export const label = (part: Part): Part => (typeof part === 'string' ? new Html(withIcons(esc(part))) : part);

function partText(part: Part): string {
  if (part instanceof Html) return part.text;
  if (part === false || part == null) return '';
  if (typeof part === 'object') return part.map(partText).join('');
  return esc(part);
}

/** Markup out of parts, without anything around them. */
export const join = (parts: readonly Part[]): Html => new Html(partText(parts));

export const isEmpty = (markup: Html): boolean => markup.text.trim() === '';

/** Markup that this app wrote before: a drawing of its own tables, or a screen read back from the page. */
export const ownMarkup = (text: string): Html => new Html(text);
