import { vi } from 'vitest';
import page from '../index.html?raw';
import '../src/shell/shell.css';
import { installShell, startFirstScreen, startShell } from '../src/shell/install';
import { ownMarkup } from '../src/shell/markup';
import { draw } from '../src/shell/page';
import { installSamples } from './samples';

/** Puts the page's frame into the test's page, as a browser would read it. */
export function readPage(): void {
  draw(document.body, ownMarkup(page.slice(page.indexOf('<body>') + 6, page.indexOf('</body>'))));
}

/**
 * Opens the app with what these folders add to it: `openWith(installServer, installPlaces)`. Once for each file. Whoever
 * clears the page waits until the first screen stands.
 */
export function openWith(...installs: (() => unknown)[]): Promise<void> {
  readPage();
  installShell();
  for (const install of installs) install();
  startShell();
  const stands = startFirstScreen();
  // Who does not wait for it may have cleared the page meanwhile.
  stands.catch(() => {});
  return stands;
}

/** The frame with the sample screens, as `npm run dev` shows it. */
export const openSamples = (): Promise<void> => openWith(installSamples);

const named = (button: HTMLElement): string => button.ariaLabel || button.title || button.innerText;
const reachable = (button: HTMLElement): boolean =>
  button.checkVisibility({ visibilityProperty: true }) &&
  !button.closest(':disabled, [inert], [aria-busy="true"]');

/** Taps the button that says so, the topmost one, as soon as it is there and takes a tap. */
export async function press(text: string): Promise<void> {
  const button = await vi.waitFor(() => {
    const buttons = [...document.querySelectorAll<HTMLElement>('button, .chooser label')].filter(reachable);
    const found = buttons.findLast(candidate => named(candidate).includes(text));
    if (!found) throw new Error(`No button "${text}" among: ${buttons.map(named).join(' | ')}`);
    return found;
  });
  button.click();
}

/** Says what becomes of everybody who counts on what is taken away, as far as there is a choice. */
export async function decide(...ways: string[]): Promise<void> {
  const asked = await vi.waitFor(
    () => document.querySelector<HTMLElement>('#qzgone form')!.closest('dialog')!,
  );
  for (const select of asked.querySelectorAll<HTMLSelectElement>('li select')) {
    select.value = ways.find(way => [...select.options].some(({ value }) => value === way))!;
    select.dispatchEvent(new Event('change', { bubbles: true }));
  }
  asked.querySelector<HTMLElement>('.btn')!.click();
}

const { showModal } = HTMLDialogElement.prototype;

/** Whoever is asked before something is done says yes, or no, from now on; gives what they were asked, line by line. */
export function answering(yes: boolean): string[] {
  const asked: string[] = [];
  vi.spyOn(HTMLDialogElement.prototype, 'showModal').mockImplementation(function (this: HTMLDialogElement) {
    showModal.call(this);
    if (this.id !== 'qzask') return;
    asked.push([...this.querySelectorAll('h2, p')].map(({ textContent }) => textContent).join('\n'));
    const [does, keeps] = this.querySelectorAll('button');
    queueMicrotask(() => (yes ? does : keeps)!.click());
  });
  return asked;
}

const { setTimeout: later, setInterval: every } = window;

/** The pauses of the app are a tenth as long. What hangs is given as long as ever: the machine may be busy. */
export function shortPauses(): void {
  vi.stubGlobal('setTimeout', (work: () => void, ms = 0) => later(work, ms < 30_000 ? ms / 10 : ms));
  vi.stubGlobal('setInterval', (work: () => void, ms = 0) => every(work, ms / 10));
}
