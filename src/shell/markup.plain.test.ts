/*
 * Checks the text that templates give: what is the app's own is translated and drawn with icons,
 * what is put in is only escaped. Language is shared state, so a test that changes it has to set
 * it back.
 */
import { expect, test } from 'vitest';
import type { Word } from '../words';
import { dotted, html, label } from './markup';
import { S } from './state';
import { setWords } from './text/words';

test('what somebody has said stands in the marks of the language', () => {
  // One template asked three times: its kept form must be dropped when the words change, or German
  // marks would stay. The cast gets a capitalised literal past the type `Data`.
  const said = (): string => html`<p>“${'Karibu' as string}”</p>`.text;
  try {
    for (const [lang, text] of [
      ['de', '<p>„Karibu“</p>'],
      ['fr', '<p>«\u00a0Karibu\u00a0»</p>'],
      ['sw', '<p>“Karibu”</p>'],
    ] as const) {
      S.lang = lang;
      setWords();
      expect(said()).toBe(text);
    }
  } finally {
    S.lang = 'en';
    setWords();
  }
});

test('emoji of the app’s own text become icons, those that people write and plain text stay', () => {
  const said = '🌴 <b>';
  const { text } = html`<p title="🧺 ${said}">🧺 ${said}</p><svg><text y="${1}">🏠</text></svg><i>👩🏾‍🍳</i>`;
  // The basket in the paragraph and the cook, joined out of several characters, make two; the
  // title and the SVG text get none.
  expect(text.match(/<svg class="ki e"/g)).toHaveLength(2);
  expect(text).toContain('title="🧺 🌴 &lt;b&gt;"');
  expect(text).toContain('</svg> 🌴 &lt;b&gt;</p>');
  expect(text).toContain('>🏠</text>');
});

test('an amount stands on one line, and what people type keeps its plain spaces', () => {
  const price = 'From KES 1,200' as string;
  expect(html`<b>${price}</b> ${dotted(price)}<textarea>${price}</textarea>`.text).toBe(
    '<b>From KES\u00A01,200</b> From KES\u00A01,200<textarea>From KES 1,200</textarea>',
  );
});

test('what a newer server names and no table knows has no word, and breaks no list', () => {
  const WORDS: Record<string, Word> = { paid: 'Paid' };
  expect(html`${['paid', 'thawing'].map(state => html`<li>${label(WORDS[state]!)}</li>`)}`.text).toBe(
    '<li>Paid</li><li></li>',
  );
});
