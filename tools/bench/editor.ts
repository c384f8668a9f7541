/*
 * Draws a large picture in the page, puts it into the file field that shows after `fishPost`, and
 * drags to and fro under a trace once the canvas is there. `choosePhoto` is sent into the page as
 * text, so it can use nothing from this module.
 */
import type { Measure } from './bench';
import { press } from './finger';
import { percentile, workPerFrame } from './frames';
import { drag, type Point } from './map';

/** A photo of 12 megapixels, as a phone's camera gives it, chosen in the file field that shows. */
const choosePhoto = async (): Promise<void> => {
  const canvas = new OffscreenCanvas(4000, 3000);
  const g = canvas.getContext('2d')!;
  for (let at = 0; at < 400; at++) {
    g.fillStyle = `hsl(${at * 37} 60% ${30 + (at % 50)}%)`;
    // Twenty tiles across and twenty down, 200 by 150 each, fill 4000 by 3000: tile 21 lies at
    // 200, 150.
    g.fillRect((at % 20) * 200, Math.floor(at / 20) * 150, 200, 150);
  }
  const photo = await canvas.convertToBlob({ type: 'image/jpeg' });
  const files = new DataTransfer();
  files.items.add(new File([photo], 'photo.jpg', { type: 'image/jpeg' }));
  const field = document.querySelector<HTMLInputElement>('#sheetInner [type="file"]')!;
  field.files = files.files;
  // A field whose files are set by script fires no `change` of its own.
  field.dispatchEvent(new Event('change', { bubbles: true }));
};

/** A large photo that a finger moves to and fro, brighter than it was taken. */
export const editor: Measure = async ({ page, cdp, open }) => {
  await open();
  await page.waitForTimeout(8000);
  await press(page, 'fishPost');
  await page.waitForSelector('#sheetInner [type="file"]', { state: 'attached' });
  await page.evaluate(choosePhoto);
  await page.waitForSelector('#med canvas');
  await press(page, 'medSet', { zoom: 2, b: 1.2 });
  await page.waitForTimeout(2000);
  const left: Point = [120, 200];
  const right: Point = [270, 300];
  const { frames } = await workPerFrame(page, async () => {
    // Each round ends at the point where it began, so the rounds do not add up to a drift.
    for (let at = 0; at < 3; at++) {
      await drag(cdp, [left], [right], 30);
      await drag(cdp, [right], [left], 30);
    }
  });
  return [['work per frame while a photo is dragged, 95 of 100', `${percentile(frames, 95).toFixed(1)} ms`]];
};
