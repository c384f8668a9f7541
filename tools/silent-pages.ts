import type { PlaywrightBrowserProvider } from '@vitest/browser-playwright';
import type { Page } from 'playwright';
import type { Reporter, TestSpecification } from 'vitest/node';

/** A page that is blocked cannot say so: its own limits are blocked as well, minutes. */
const SILENT = 5;

/** Asks each page from outside, and closes one that answers nothing any more: the run then ends, and names its file. */
export class SilentPages implements Reporter {
  private readonly asked = new Set<Page>();

  onTestRunStart(files: ReadonlyArray<TestSpecification>): void {
    const projects = new Set(files.map(({ project }) => project));
    const askAll = (): void => {
      for (const { browser } of projects)
        for (const page of (browser?.provider as PlaywrightBrowserProvider | undefined)?.pages.values() ?? [])
          void this.ask(page);
    };
    setInterval(askAll, 20_000).unref();
  }

  private async ask(page: Page): Promise<void> {
    if (this.asked.has(page)) return;
    this.asked.add(page);
    const late = setTimeout(() => {
      process.stderr.write(`\nA page has answered nothing for ${SILENT} minutes, and is closed.\n`);
      void page.close();
    }, SILENT * 60_000);
    // One that is closed meanwhile has nothing more to say.
    await page.evaluate('0').catch(() => {});
    clearTimeout(late);
    this.asked.delete(page);
  }
}
