import { k22Calm } from '../motion';
import { $ } from '../page';
import { shownView } from '../views/views';

/** A tap on the tab that shows already brings its screen back to the top. */

const BODIES = '.pad, .v30-pad';

function toTop(): void {
  const view = shownView();
  for (const scrolled of [$('xsBody'), view, ...(view?.querySelectorAll(BODIES) ?? [])])
    if (scrolled?.scrollTop) scrolled.scrollTo({ top: 0, behavior: k22Calm() ? 'instant' : 'smooth' });
}

export const startTabAgain = (): void =>
  document.addEventListener(
    'click',
    ({ target }) => {
      // The tap itself may draw the screen anew.
      if ((target as Element).closest('#nav .on')) setTimeout(toTop);
    },
    true,
  );
