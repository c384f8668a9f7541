import { DB } from '../../places/catalogue/db';
import { saveFile } from '../../shell/calendar/calendar-file';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';

const FILE = 'marhalo_positions.json';

/** Saves where every listing stands on the map, after the team has moved pins. */
export function exportPositions(): void {
  const positions = DB.items.map(({ id, name, cat, x, y, lat, lng }) => ({ id, name, cat, x, y, lat, lng }));
  saveFile(new File([JSON.stringify(positions, null, 1)], FILE, { type: 'application/json' }));
  toast(
    html`⬇ ${FILE} saved — pass it on to whoever builds the app, so that the next one has the new positions`,
    5000,
  );
}
