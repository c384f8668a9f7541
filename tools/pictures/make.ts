/*
 * Turns the SVG drawings into the app's image files, with a browser as the painter. One page
 * serves the whole table: each row is drawn on a canvas there, comes back as base64 text and is
 * written below the project folder. The rows run one after another.
 */
import { writeFileSync } from 'node:fs';
import { chromium, type Page } from 'playwright';
import { colours, icon, logo, maskableIcon, sky } from './drawings';

type Picture = { file: string; drawing: string; size: number };

const PICTURES: Picture[] = [
  { file: 'public/icons/icon-192.png', drawing: icon, size: 192 },
  { file: 'public/icons/icon-512.png', drawing: icon, size: 512 },
  { file: 'public/icons/icon-maskable-512.png', drawing: maskableIcon, size: 512 },
  { file: 'src/data/pictures/logo.webp', drawing: logo, size: 160 },
  { file: 'src/data/pictures/sky.webp', drawing: sky, size: 160 },
  { file: 'src/data/pictures/col.webp', drawing: colours, size: 160 },
];

const WEBP_QUALITY = 0.88;

/** The drawing as a PNG or WebP file, by the name's ending. */
async function paint(page: Page, { file, drawing, size }: Picture): Promise<Buffer> {
  const type = file.endsWith('.png') ? 'image/png' : 'image/webp';
  const address = await page.evaluate(
    async ({ drawing, size, type, quality }) => {
      const picture = new Image();
      // A raw `#` in the SVG, as in a colour, would end the address early, so the text is encoded.
      picture.src = `data:image/svg+xml,${encodeURIComponent(drawing)}`;
      // Before the picture is decoded, `drawImage` could leave the canvas empty.
      await picture.decode();
      const canvas = document.createElement('canvas');
      canvas.width = canvas.height = size;
      canvas.getContext('2d')!.drawImage(picture, 0, 0, size, size);
      // The quality counts for WebP only; PNG ignores it.
      return canvas.toDataURL(type, quality);
    },
    { drawing, size, type, quality: WEBP_QUALITY },
  );
  // Of `data:image/png;base64,…` only what follows the comma is the file.
  return Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
}

/** Draws every picture that the app ships into the project folder. */
export async function makePictures(root: string, executablePath: string): Promise<void> {
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage();
  for (const picture of PICTURES) {
    const bytes = await paint(page, picture);
    writeFileSync(`${root}/${picture.file}`, bytes);
    console.log(`${picture.file} ${bytes.length}`);
  }
  await browser.close();
}
