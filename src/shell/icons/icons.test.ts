/*
 * Puts each drawing on a real page to measure it, then checks that the chip and menu tables name
 * existing icons and that unknown names fall back.
 */
import './icons.css';
import { expect, test } from 'vitest';
import { insert } from '../page';
import { KI, KI_CHIP, KI_ROW, ki, kq } from './icons';

/** What is wrong with a drawing once the page shows it. */
function faults(name: string): string[] {
  if (!KI[name]) return [`${name}: empty`];
  const svg = insert(document.body, 'append', ki(name));
  const found = [...svg.querySelectorAll<SVGGraphicsElement>('*')].flatMap(shape => {
    const path = shape.getAttribute('d');
    if (path && !CSS.supports('d', `path("${path}")`)) return [`${name}: broken path ${path}`];
    const look = getComputedStyle(shape);
    // `getBBox` leaves the stroke out, and half its width lies beyond the shape. With a stroke of
    // 2, a shape starting at x = 1 just fits: 1 - 1 = 0.
    const line = look.stroke === 'none' ? 0 : Number.parseFloat(look.strokeWidth) / 2;
    const { x, y, width, height } = shape.getBBox();
    const edges = [x - line, y - line, 24 - x - width - line, 24 - y - height - line];
    return edges.some(room => room < 0) ? [`${name}: outside its box by ${Math.min(...edges)}`] : [];
  });
  svg.remove();
  return found;
}

test('every drawing is whole and stays inside its box', () => {
  expect(Object.keys(KI).flatMap(faults)).toEqual([]);
});

test('every chip and menu row names an icon that exists', () => {
  const names = [...Object.values(KI_CHIP), ...Object.values(KI_ROW)];
  expect(names.filter(name => !KI[name])).toEqual([]);
});

// Plain objects inherit `constructor`, so a lookup that did not ask for own keys would find it.
test.each(['nothing-like-it', 'constructor'])('%s is no icon', name => {
  expect(ki(name).text).toBe('');
  expect(kq(name, '⛵')).toBe('⛵');
});
