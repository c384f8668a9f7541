import { playwright } from '@vitest/browser-playwright';
import { configDefaults, defineConfig } from 'vitest/config';
import { journeyCommands } from './test/journey-steps.ts';
import { townBeside } from './test/town-beside.ts';
import { moveClock, untilTownHour } from './test/town-hour.mjs';
import { webKitCommands } from './test/webkit-steps.ts';
import { findChromium } from './tools/chromium.mjs';
import { ClosingLine } from './tools/closing-line.ts';
import { LongestFirst } from './tools/longest-first.ts';
import { SilentPages } from './tools/silent-pages.ts';
import { wholeApp } from './tools/whole-app.ts';
import { words } from './tools/words/plugin.ts';

moveClock(untilTownHour());

/** Tests of the server that need a page as well, for pictures or for what the app makes of an answer. */
const IN_A_PAGE = 'local-server/**/*.page.test.ts';

/** Tests of the app that need none: rules, ways, hours. */
const PLAIN = 'src/**/*.plain.test.ts';

export default defineConfig({
  define: { 'import.meta.env.VITE_DOMAIN': JSON.stringify('localhost') },
  test: {
    // A whole app in a real browser: what a busy machine has broken off is tried once more, and named at the end.
    retry: 1,
    // Limits are for what hangs, not for what is slow.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    browser: { connectTimeout: 600_000 },
    sequence: { sequencer: LongestFirst },
    reporters: ['default', new SilentPages(), new ClosingLine()],
    expect: { poll: { timeout: 60_000 } },
    projects: [
      {
        extends: true,
        plugins: [words()],
        test: {
          name: 'server',
          include: ['local-server/**/*.test.ts'],
          exclude: [...configDefaults.exclude, IN_A_PAGE],
          pool: 'threads',
          // Each has towns of its own.
          isolate: false,
          setupFiles: ['local-server/testing/served.ts'],
        },
      },
      {
        extends: true,
        plugins: [words()],
        test: {
          name: 'plain',
          include: [PLAIN],
          pool: 'threads',
          setupFiles: ['test/without-page.ts'],
        },
      },
      {
        extends: true,
        // For a single file the modules are there sooner one by one, and a fault in them shows its line.
        plugins: [words(), townBeside(), process.env.WHOLE_APP ? wholeApp() : null],
        test: {
          name: 'app',
          include: ['{src,test,tools}/**/*.test.ts', IN_A_PAGE],
          exclude: [...configDefaults.exclude, PLAIN],
          setupFiles: ['test/setup.ts'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              // A field that has gone meanwhile would be waited for without end.
              actionTimeout: 60_000,
              launchOptions: {
                executablePath: findChromium(),
                // No page lives so long that its code is worth the last optimising: that takes a tenth of the time.
                args: ['--js-flags=--no-turbofan'],
              },
              // A phone on the time of another country: days and hours are the town's.
              contextOptions: { hasTouch: true, timezoneId: 'Europe/Rome' },
            }),
            commands: { ...journeyCommands, ...webKitCommands },
            viewport: { width: 390, height: 844 },
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
});
