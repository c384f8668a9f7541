import { DB } from '../../places/catalogue/db';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';

const FILE = 'marhalo_positions.json';

/** Saves where every listing stands on the map, after the team has moved pins. */
export function exportPositions(): void {
  const positions = DB.items.map(({ id, name, cat, x, y, lat, lng }) => ({ id, name, cat, x, y, lat, lng }));
  const file = new Blob([JSON.stringify(positions, null, 1)], { type: 'application/json' });
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = FILE;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href));
  toast(
    html`⬇ ${FILE} saved — pass it on to whoever builds the app, so that the next one has the new positions`,
    5000,
  );
}
