/*
 * Hooks the wizard into the shell while its larger modules load only when needed.
 */
import { keptKeys } from '../server/account/kept';
import { SV } from '../server/state';
import { after, late } from '../shell/hooks';
import { operationsFollow } from '../shell/operations-table';

export function installWizard(): void {
  operationsFollow(() => import('./operations'));
  // Sending needs signal, a signed-in user and something kept under qzw-; the drafts below need
  // only the last.
  after('sendWaiting', 'listings', () => {
    if (SV.on && SV.user && keptKeys('qzw-').length > 0)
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
