import { provider } from './hooks';
import { noLightFilm, wholePhoto } from './storage/light-copies';

/** The address of a drawing in the place of a lost picture: of a listing, by its id, or of anything else, by its name. */
export const pictureInstead = provider((_of: string): string | undefined => undefined);

/** A film without a light copy plays whole. */
function playWhole(film: HTMLVideoElement): void {
  const playing = film.autoplay || !film.paused;
  film.src = noLightFilm(film.src);
  if (playing) film.play().catch(() => {});
}

/** A picture or film that cannot be loaded takes itself, or what stands around it, out of the screen. */
export function dropLostPicture({ target }: Event): void {
  if (target instanceof HTMLVideoElement && /\/uploads\/.*_l\.mp4$/i.test(target.src))
    return playWhole(target);
  if (!(target instanceof HTMLElement) || !target.dataset.lost) return;
  const { lost, of } = target.dataset;
  const instead = of && pictureInstead(of);
  const whole = target instanceof HTMLImageElement && wholePhoto(target.src);
  if (whole && whole !== target.src && target.dataset.whole === undefined) {
    // Some photos have no small copy.
    target.dataset.whole = '';
    target.src = whole;
  } else if (instead && target instanceof HTMLImageElement) {
    delete target.dataset.of;
    target.src = instead;
  } else (lost === 'parent' ? target.parentElement : target)?.remove();
}
