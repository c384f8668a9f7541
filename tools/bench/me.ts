/*
 * Signs in an admin, gives them a business through the API and then times eight taps on the Me
 * tab, with a visit to Community after each. The first tap is reported alone, the other seven by
 * their median.
 */
import type { Measure } from './bench';
import { percentile, workPerFrame } from './frames';
import { signIn } from './sign-in';

const TIMES = 8;

/** The Me tab of an admin who has a business: the page's work from the tap until it stands, with all groups folded. */
export const me: Measure = async ({ page, open }) => {
  await open();
  await signIn(page, 'admin@zandrel.example');
  await page.evaluate(async () => {
    localStorage.setItem('qz-mode', 'biz');
    localStorage.setItem('qz322-all', '1');
    await fetch('/api/quick-business', {
      method: 'POST',
      headers: { 'X-QZ-Token': localStorage.getItem('qz-token')! },
      body: JSON.stringify({ name: 'Bench', category: 'food' }),
    });
  });
  // The settings and the business are stored before the app is opened again, so the measured page
  // starts with them.
  await open();
  await page.waitForTimeout(12_000);
  const tap = (tab: string): Promise<void> =>
    page.evaluate(name => document.querySelector<HTMLElement>(`.kn-${name}`)!.click(), tab);
  const times: number[] = [];
  for (let time = 0; time < TIMES; time++) {
    const { tapped } = await workPerFrame(page, async () => {
      await tap('me');
      await page.locator('#k322all .me-fold').first().waitFor();
      await page.waitForTimeout(800);
    });
    times.push(tapped[0]!);
    // Leaves Me, so that the next tap has to bring it up anew.
    await tap('community');
    await page.waitForTimeout(1000);
  }
  return [
    ['from the first tap on Me to the page of an admin with a business', `${times[0]!.toFixed(1)} ms`],
    ['from a later tap', `${percentile(times.slice(1), 50).toFixed(1)} ms`],
  ];
};
