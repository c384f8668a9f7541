import { addLinks } from '../../places/sharing/link-table';
import { after, late } from '../../shell/hooks';

/** What the guides for visitors add to other screens. */

export function installGuides(): void {
  addLinks(() => import('./links'));
  after(
    'quickSections',
    'festival',
    late(() => import('./festival-today'), 'withFestival'),
  );
}
