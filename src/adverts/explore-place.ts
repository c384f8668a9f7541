import { XS } from '../shell/explore/explore-state';
import { after } from '../shell/hooks';
import { html } from '../shell/markup';
import { $, insert } from '../shell/page';
import { swipeAreas } from '../shell/touch/swipe';

/** The banner is the last thing on Explore. Until somebody comes so far there is nothing but its empty place. */

const banner = () => import('./explore-banner');

const watch = new IntersectionObserver(async moments => {
  const { play, rest } = await banner();
  const { target, isIntersecting } = moments.at(-1)!;
  if (isIntersecting) play(target as HTMLElement);
  else rest();
});

function put(): void {
  watch.disconnect();
  const body = $('xsBody');
  if (body && XS.mode === 'home') watch.observe(insert(body, 'append', html`<div class="ad-top"></div>`));
}

export function placeBanner(): void {
  after('xsRender', 'advert banner', put);
  put();
  swipeAreas.unshift({
    holds: target => target.closest('.ad-top') !== null,
    next: dir => ({ byItself: true, show: () => void banner().then(({ step }) => step(dir)) }),
  });
}
