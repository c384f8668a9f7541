import type { Page } from 'playwright';
import type { Measure } from './bench';
import { press } from './finger';
import { workPerFrame } from './frames';

const READY = 12_000;
const SHOWN = '#btGo';

/** Does what every button of the boat taxi does, and gives the work until its prices are painted. */
async function opens(page: Page): Promise<string> {
  const { longest } = await workPerFrame(page, async () => {
    await press(page, 'openBoat', 'shela', 'takwa');
    await page.locator(SHOWN).waitFor();
    await page.waitForTimeout(300);
  });
  return `${longest.toFixed(0)} ms`;
}

/** From the tap to the prices of the boat taxi, before the server has said anything. */
export const taxi: Measure = async ({ page, open }) => {
  await open();
  await page.waitForTimeout(READY);
  const first = await opens(page);
  await page.keyboard.press('Escape');
  await page.waitForTimeout(1000);
  return [
    ['prices, first time', first],
    ['prices, again', await opens(page)],
  ];
};
