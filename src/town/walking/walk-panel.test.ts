import { beforeAll, expect, test, vi } from 'vitest';
import { press, readPage } from '../../../test/frame';
import town from '../../data/town.json';
import { xyLL } from '../../map/units';
import { mk, setBox, vb } from '../../map/view';
import { installShell, startShell } from '../../shell/install';
import { addOperations } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import * as operations from '../operations';
import { FILES } from '../state';
import { walkFromPoint } from '../streets/distance';
import { stInit, stReset } from '../streets/model';
import type { StreetFile } from '../types';
import { walkPinAt } from './walk';
import { v344W } from './walk-panel';
import { walkStart } from './walk-start';

let found: PositionCallback;

beforeAll(() => {
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(ok => {
    found = ok;
    return 1;
  });
  readPage();
  installShell();
  addOperations(operations);
  startShell();
  walkFromPoint.give(walkStart);
  FILES.QZ_STREET = town.street as StreetFile;
  stReset();
  stInit();
});

const soon = (check: () => void) => vi.waitFor(check, 5000);
const minutes = (): number =>
  Number($('k15Res')!.innerText.match(/Friday Mosque[\s\S]*On foot · (\d+) min/)?.[1]);

test('A chosen place stays chosen, and its way is told anew, whenever more is known of where it begins', async () => {
  setBox(vb, mk(908, 979, 16));
  v344W('', { n: 'Friday Mosque', s: '', x: 915, y: 987, e: '🕌' });
  const fromMiddle = minutes();

  await press('From');
  await press('Tap the map where I am');
  await soon(() => expect($('walkBar')!.innerText).toContain('Tap the map where you are'));
  walkPinAt([912, 983]);
  await soon(() => expect(minutes()).toBeLessThan(fromMiddle));
  const fromPin = minutes();

  const [latitude, longitude] = xyLL([914.6, 986.6]);
  found({ coords: { latitude, longitude, accuracy: 9 } } as GeolocationPosition);
  await soon(() => expect(minutes()).toBeLessThan(fromPin));
});
