import { addLinks } from '../../places/sharing/link-table';
import { SV } from '../../server/state';
import { after, late } from '../../shell/hooks';

/** What the guides for visitors add to other screens. */

const festival = () => import('./festival-today');
const FESTIVAL_AFTER = 2500;

export function installGuides(): void {
  addLinks(() => import('./links'));
  after('quickSections', 'festival', late(festival, 'withFestival'));
  after(
    'svInit',
    'festival',
    () => void import('../culture/festival').then(({ funFestCheck }) => funFestCheck()),
  );
  after(
    'v322MeGuest',
    'guides',
    late(() => import('./me-rows'), 'withGuideRows'),
  );
  // The quick screen shows it as soon as it opens.
  after('svInit', 'festival', () => {
    if (SV.on) setTimeout(() => void festival().then(({ festivalToday }) => festivalToday()), FESTIVAL_AFTER);
  });
}
