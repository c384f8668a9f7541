import { wait } from '../../shell/clock';
import { $ } from '../../shell/page';

/** Whoever looks through the sheet finds its pictures there: they come section by section, before each is scrolled to. */

/** A picture that is slow to come does not keep the next section waiting for longer, ms. */
const PATIENCE = 1500;

let fetching = false;

/** Somebody saves data: nothing is fetched that was not asked for. */
export const saving = (): boolean => document.documentElement.classList.contains('qz-saver');

export async function fetchPictures(): Promise<void> {
  if (fetching || saving()) return;
  fetching = true;
  for (let next = awaited(); next.length; next = awaited()) {
    for (const picture of next) picture.loading = 'eager';
    await Promise.race([Promise.all(next.map(arrived)), wait(PATIENCE)]);
  }
  fetching = false;
}

/** The pictures of the first section that has some to come; cards far along its row wait until they are scrolled to. */
function awaited(): HTMLImageElement[] {
  const first = $('v39')?.querySelector('.v39c:nth-child(-n + 4) img[loading="lazy"]')?.closest('.v45-sec');
  return [
    ...(first?.querySelectorAll<HTMLImageElement>('.v39c:nth-child(-n + 4) img[loading="lazy"]') ?? []),
  ];
}

const arrived = (picture: HTMLImageElement): Promise<unknown> =>
  picture.complete
    ? Promise.resolve()
    : new Promise(done => {
        picture.addEventListener('load', done, { once: true });
        picture.addEventListener('error', done, { once: true });
      });
