import { SELLER_TXT } from '../../places/orders/order-words';
import { own } from '../../shell/own';
import { k29T, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';

/** The columns in which the town writes words of its own; every other cell is somebody's, or a number. */
const WORDED = ['Status', 'Kind', 'What'];

function inWords(cell: string): string {
  const state = own<Word>(SELLER_TXT, cell);
  return state ? k29T(state) : cell.split(' · ').map(wholeText).join(' · ');
}

/** A table of the town in the reader's language: its head, and how things stand. */
export function tableInWords(table: string, between: string): string {
  const cells = new RegExp(`("(?:[^"]|"")*"|[^"${between}\r\n]*)(${between}|\r\n|$)`, 'g');
  const worded = new Set<number>();
  let [row, column] = [0, 0];
  return table.replace(cells, (_, cell: string, end: string) => {
    const isHead = row === 0;
    if (isHead && WORDED.includes(cell)) worded.add(column);
    const said = isHead ? wholeText(cell) : worded.has(column) ? inWords(cell) : cell;
    if (end === between) column++;
    else [row, column] = [row + 1, 0];
    return said + end;
  });
}
