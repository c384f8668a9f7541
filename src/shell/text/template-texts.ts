/** Finds the texts in the source of a template, where each value is one character of its own (see words.ts). */

type Where = 'text' | 'plain' | 'attribute';

/** Gives the markup to put in the place of a text, which stands there as `markup`; none leaves it as it is. */
type Work = (text: string, where: Where, markup: string) => string | undefined;

/** Elements that show text only. */
const PLAIN = /^<(text|tspan|title|option)\b/;

/** What stands in it is somebody's own, and may be sent again. */
const TYPED = /^<textarea\b/;

/** A template may be made of attributes alone. */
const ATTRIBUTES =
  /^\s*([a-z][\w-]*=["'\uE000-\uF8FF]|(open|hidden|checked|selected|disabled|inert|data-[\w-]+)\b)/;

/** The attributes that people read or hear. */
const READ = /(?<![\w-])(placeholder|title|aria-label|alt)="([^"]*)"/g;

const CHARS: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'", nbsp: '\u00A0' };
const asText = (markup: string): string =>
  markup.replace(/&(amp|lt|gt|quot|#39|nbsp);/g, (_, name) => CHARS[name]!).replace(/[ \t\r\n]+/g, ' ');

const inTag = (tag: string, work: Work): string =>
  tag.replace(READ, (whole, name, text) => {
    const other = work(asText(text), 'attribute', text);
    return other === undefined ? whole : `${name}="${other}"`;
  });

export function eachText(source: string, work: Work): string {
  if (!source.includes('<') && ATTRIBUTES.test(source)) return inTag(source, work);
  let [plain, typed] = [false, false];
  return source.replace(/<[^<>]*>|[^<>]+/g, piece => {
    if (piece[0] !== '<')
      return typed ? piece : (work(asText(piece), plain ? 'plain' : 'text', piece) ?? piece);
    [plain, typed] = [PLAIN.test(piece), TYPED.test(piece)];
    return inTag(piece, work);
  });
}
