import { provider } from './hooks';

/** The address of what shows in the place of a lost picture of the thing with this id. */
export const pictureInstead = provider((_id: string): string | undefined => undefined);

/** A picture or film that cannot be loaded takes itself, or what stands around it, out of the screen. */
export function dropLostPicture({ target }: Event): void {
  if (!(target instanceof HTMLElement) || !target.dataset.lost) return;
  const { lost, of } = target.dataset;
  const instead = of && pictureInstead(of);
  // Some photos have no small copy.
  if (lost === 'full' && target instanceof HTMLImageElement) {
    target.dataset.lost = 'remove';
    target.src = target.src.replace('_t.jpg', '.jpg');
  } else if (instead && target instanceof HTMLImageElement) {
    delete target.dataset.of;
    target.src = instead;
  } else (lost === 'parent' ? target.parentElement : target)?.remove();
}
