import { readFileSync } from 'node:fs';
import { type ESTree, parseSync, Visitor } from 'vite';
import { eachText } from '../../src/shell/text/template-texts';
import { hole } from '../../src/shell/text/words';

/** A text of the app in its source; values are holes, as the lookup writes them. */
export interface Text {
  text: string;
  line: number;
  /** It stands in a template: no table of words answers for it. */
  template: boolean;
  /** It is made while its module loads, and would keep the language of that moment. */
  early: boolean;
  /** Why the server refuses something, or what it tells those concerned by a booking: people read it as it is. */
  said: boolean;
}

/** Functions of the server that say something to people, and which argument holds it. */
const SAYS: Partial<Record<string, number>> = { refuse: 1, happened: 3 };

type Quasis = { quasis: { value: { cooked: string | null } }[] };

const joined = ({ quasis }: Quasis): string =>
  quasis.map(({ value }, i) => (i ? hole(i - 1) : '') + value.cooked).join('');

/** The texts that a table or a condition holds. */
function textsIn(node: ESTree.Node | null | undefined): ESTree.Node[] {
  if (node?.type === 'ConditionalExpression') return [node.consequent, node.alternate].flatMap(textsIn);
  if (node?.type === 'ArrayExpression') return node.elements.flatMap(textsIn);
  if (node?.type === 'ObjectExpression')
    return node.properties.flatMap(one => (one.type === 'Property' ? textsIn(one.value) : []));
  return node ? [node] : [];
}

/** Reads the templates and the text literals of a module. */
export function sourceTexts(file: string): Text[] {
  const code = readFileSync(file, 'utf8');
  const { program } = parseSync(file, code);
  const texts: Text[] = [];
  let depth = 0;
  const inside = () => void depth++;
  const outside = () => void depth--;
  const add = (text: string, start: number, template: boolean, isSaid = false): void => {
    const line = code.slice(0, start).split('\n').length;
    texts.push({ text, line, template, early: template && depth === 0, said: isSaid });
  };
  const tagged = new Set<unknown>();
  const said = new Set<unknown>();
  new Visitor({
    CallExpression({ callee, arguments: all }) {
      const at = callee.type === 'Identifier' ? SAYS[callee.name] : undefined;
      if (at) for (const one of textsIn(all[at])) said.add(one);
    },
    TSSatisfiesExpression({ expression, typeAnnotation: type }) {
      if (type.type !== 'TSTypeReference' || type.typeName.type !== 'Identifier') return;
      if (type.typeName.name === 'Refusals') for (const one of textsIn(expression)) said.add(one);
    },
    FunctionDeclaration: inside,
    'FunctionDeclaration:exit': outside,
    FunctionExpression: inside,
    'FunctionExpression:exit': outside,
    ArrowFunctionExpression: inside,
    'ArrowFunctionExpression:exit': outside,
    TaggedTemplateExpression({ tag, quasi, start }) {
      tagged.add(quasi);
      if (tag.type !== 'Identifier' || tag.name !== 'html') return;
      eachText(joined(quasi as Quasis), text => {
        add(text, start, true);
        return undefined;
      });
    },
    TemplateLiteral(node) {
      if (!tagged.has(node)) add(joined(node as Quasis), node.start, false, said.has(node));
    },
    Literal(node) {
      if (typeof node.value === 'string') add(node.value, node.start, false, said.has(node));
    },
    // A row that has the name of its text needs no quotes.
    Property({ key, start }) {
      if (key.type === 'Identifier') add(key.name, start, false);
    },
  }).visit(program);
  return texts;
}
