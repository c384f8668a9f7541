import { keptKeys } from '../server/account/kept';
import { SV } from '../server/state';
import { after, late } from '../shell/hooks';
import { operationsFollow } from '../shell/operations-table';

export function installWizard(): void {
  operationsFollow(() => import('./operations'));
  after('sendWaiting', 'listings', () => {
    const waits = ['qzw-pending-', 'qzw-captions', 'qzw-media-', 'qzw-options'].some(
      key => keptKeys(key).length > 0,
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
