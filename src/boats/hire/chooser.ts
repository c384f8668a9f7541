/*
 * Opens a sheet with the ways to get on the water, one row for each. A row holds no logic of its
 * own: it names a registered call, sometimes with search words, and that call does the rest.
 */
import { html } from '../../shell/markup';
import { type Action, call } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';

/** The door to everything on the water. */

const TRIPS = 'tour|day trip|takwa|kiwayu|manda toto|mangrove|snorkel|island';

/**
 * The calls are built anew each time the sheet opens.
 */
const ways = (): [icon: string, title: Word, line: Word, action: Action][] => [
  ['🚤', 'Boat taxi', 'A boat from any jetty, now', call('openBoat')],
  ['🌅', 'Sunset sail', 'A dhow at golden hour — shared or your own', call('v4Find', 'sunset')],
  ['⛵', 'Open sail', 'Join a shared dhow sail and split the cost', call('openOpenSail')],
  ['🎣', 'Fishing', 'Sport fishing and reef trips — open or private', call('openOpenFish')],
  ['🏝', 'Boat tours & day trips', 'Takwa, Manda Toto, Kiwayu, the mangroves', call('v4Find', TRIPS)],
  ['🛥', 'Hire a boat', 'Private dhow or speedboat by the trip, hour or day', call('xBoatHire')],
  ['✈', 'Airport boat', 'Met at Manda airport, taken to your door', call('airportOpen')],
];

/**
 * `closeSheet` stands before the row's own action, so this sheet is gone before the next thing
 * opens; the other way round, the close could hit what was just opened.
 */
export const xBoats = (): void =>
  openSheet(
    html`${sheetHead(html`⛵ Boats`, {
      sub: html`Getting across, and everything you can do on the water.`,
    })}<div class="x-card">${ways().map(([icon, title, line, action]) =>
      xRow(icon, title, [call('closeSheet'), action], line),
    )}</div>`,
  );
