import { keptKeys } from '../server/account/kept';
import { SV } from '../server/state';
import { after, late } from '../shell/hooks';
import { operationsFollow } from '../shell/operations-table';
import { storedKeys } from '../shell/storage/stored';

export function installWizard(): void {
  operationsFollow(() => import('./operations'));
  after('sendWaiting', 'listings', () => {
    const waits = [keptKeys('qzw-pending-'), keptKeys('qzw-captions'), storedKeys('qzw-media-')].some(
      ({ length }) => length > 0,
    );
    if (SV.on && SV.user && waits)
      void import('./left-behind').then(({ sendLeftBehind }) => sendLeftBehind());
  });
  after(
    'unsentDrafts',
    'listings',
    late(
      () => import('./unsent'),
      'withUnsent',
      () => keptKeys('qzw-').length > 0,
    ),
  );
}
