/*
 * Opens pages in the sheet with openPage and reads them anew, by pageAgain or by opening them once
 * more. Checked is what has to outlast that: rows not drawn yet, the note on a copy's age, a
 * choice of photos and the scrolled position.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openSamples } from '../../../test/frame';
import { clock } from '../../shell/clock';
import { html } from '../../shell/markup';
import { drawnOf, goesOn } from '../../shell/parts/long-list';
import { closeSheet, panelOf } from '../../shell/sheets/sheets';
import { k37Offline, online } from '../link/offline-banner';
import { openPage, pageAgain } from './open-page';

openSamples();
afterEach(() => closeSheet());

test('a long list goes on when its page has been read again', async () => {
  const rows = Array.from({ length: 60 }, (_, at) => () => html`<p style="height: 200px">Row ${at}</p>`);
  await openPage(
    async () => rows,
    all => drawnOf('rows', all, true),
  );
  const panel = panelOf('sheet')!;
  goesOn('rows', panel);
  await pageAgain();
  await vi.waitFor(() => {
    // Scrolled anew at every try, because the panel grows as further rows are drawn.
    panel.scrollTop = panel.scrollHeight;
    expect(panel.textContent).toContain('Row 59');
  });
});

test('a page that the phone had kept says from when it is', async () => {
  vi.spyOn(clock, 'now').mockReturnValue(Date.parse('2026-12-29T18:00:00+03:00'));
  const read = Date.parse('2026-12-28T14:05:00+03:00');
  await openPage(
    async () => k37Offline(read),
    () => html`<p>Tides</p>`,
  );
  // The first round sees the page as opened, the second as pageAgain has drawn it; both must carry
  // the note.
  for (let times = 0; times < 2; times++) {
    expect(panelOf('sheet')!.textContent).toContain('As of Mon 28 Dec, 14:05');
    await pageAgain();
  }
  online();
  await openPage(
    async () => {},
    () => html`<p>Tides</p>`,
  );
  expect(panelOf('sheet')!.textContent).toBe('Tides');
  vi.mocked(clock.now).mockRestore();
});

test('photos that somebody is sorting are not read again under their hands', async () => {
  let read = 0;
  await openPage(
    async () => ++read,
    () => html`<div><button>★</button><label>＋<input type="file"></label></div>`,
  );
  // The file input makes pageAgain return before it reads, so the count stays at 1.
  await pageAgain();
  expect(read).toBe(1);
});

test('a list in which one thing was dealt with is read anew where somebody stands', async () => {
  const list = () =>
    openPage(
      async () => {},
      () => html`<h2>Payouts</h2><div style="height: 3000px">…</div>`,
    );
  await list();
  panelOf('sheet')!.scrollTop = 700;
  // The title is the same as before, so openPage puts the panel back to 700.
  await list();
  expect(panelOf('sheet')!.scrollTop).toBe(700);
});
