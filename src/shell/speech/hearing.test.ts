import { afterEach, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { html } from '../markup';
import { $, insert } from '../page';
import { k35Box, k35Mic } from '../parts/spoken-box';
import { S } from '../state';

afterEach(() => {
  S.lang = 'en';
  delete window.QZNative;
});

test('the Android app hears in the language of the app, and what it hears follows what was written', async () => {
  openWith();
  const listen = vi.fn((_language: string) => window.qzVoice?.('two coffees'));
  window.QZNative = { listen };
  S.lang = 'de';
  insert($('frame')!, 'append', html`<div id="box">${k35Box(html`<textarea>Samosas,</textarea>`)}</div>`);
  const button = $('box')!.querySelector('button')!;
  await k35Mic(button);
  // Null means nothing was caught: hear then resolves with an empty text, and the words already in
  // the box must stay as they are.
  listen.mockImplementation(() => window.qzVoice?.(null));
  await k35Mic(button);
  expect($('box')!.querySelector('textarea')!.value).toBe('Samosas, two coffees');
  expect(listen).toHaveBeenCalledWith('de-DE');
  expect(document.documentElement.classList).not.toContain('hears');
});
