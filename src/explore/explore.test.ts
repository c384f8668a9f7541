import { expect, test, vi } from 'vitest';
import { press, readPage } from '../../test/frame';
import { freshTown } from '../../test/town';
import { installMarket } from '../market/install';
import { installPlaces, startPlacesLater } from '../places/install';
import { installServer } from '../server/install';
import { svInit } from '../server/start';
import { XS } from '../shell/explore-state';
import { installShell, startShell } from '../shell/install';
import { rerender } from '../shell/views';
import { installExplore, startExplore } from './install';

freshTown();
readPage();
installShell();
installServer();
installPlaces();
installMarket();
installExplore();
startShell();
startExplore();
await startPlacesLater();
await svInit();

const section = (key: string): HTMLElement => document.getElementById(`v45-${key}`)!;
const cards = (key: string): string[] =>
  [...section(key).querySelectorAll('.v39-tx b')].map(title => title.textContent);
const selected = (): string | null | undefined =>
  document.querySelector('.v39-tabs [aria-selected="true"]')?.textContent;

test('a tab opens the sheet at its section, a group shows all that it has, and nothing is written twice', async () => {
  await vi.waitFor(() => expect(cards('svc').length).toBeGreaterThan(3));
  await press('To do');
  expect(XS.state).toBe('full');
  expect(selected()).toBe('To do');
  const under = (): number =>
    section('exp').getBoundingClientRect().top -
    document.querySelector('.v45-stick')!.getBoundingClientRect().bottom;
  await vi.waitFor(() => expect(Math.abs(under())).toBeLessThan(2), 3000);

  const few = cards('exp');
  const heading = (): string => section('exp').querySelector('h3')!.innerText;
  await press('Snorkel & islands');
  await vi.waitFor(() => expect(heading()).toContain('To do · Snorkel & islands'));
  expect(cards('exp')).not.toContain('Sunset sail');
  await press('Snorkel & islands');
  expect(cards('exp')).toEqual(few);

  const card = section('stay').querySelector('.v39c');
  rerender();
  await new Promise(done => setTimeout(done, 300));
  expect(section('stay').querySelector('.v39c')).toBe(card);
  expect(selected()).toBe('To do');
});

test('one sunset sail of several boats leads to their comparison, and from there to a booking', async () => {
  const sail = await vi.waitFor(() => {
    const found = [...section('exp').querySelectorAll('button')].find(
      ({ ariaLabel }) => ariaLabel === 'Sunset sail',
    );
    expect(found).toBeDefined();
    return found!;
  });
  sail.click();
  const sheet = document.getElementById('sheetInner')!;
  await vi.waitFor(() => expect(sheet.innerText).toContain('choose a boat and captain'));
  expect(sheet.innerText).toContain('Capt. Mwanaidi Ali · ★ 4.9');
  await press('Any boat — the best for me');
  await vi.waitFor(() => expect(sheet.innerText).toContain('Sunset and cardamom cake'));
});
