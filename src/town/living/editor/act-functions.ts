import { type Action, call } from '../../../shell/action';

/** What the button of a figure may open, by the names that figures keep. Nothing else is ever run. */
export const ACT_FN_OK: ReadonlyMap<string, Action> = new Map([
  ['openOpenFish', call('openOpenFish')],
  ['openTransport', call('openBoat')],
  ['openPrayer', call('openPrayer')],
  ['openEvents', call('openEvents')],
  ['openRace', call('openEvents')],
  ['openDuka', call('openDuka')],
  ['openTide', call('openTide')],
  ['openOpenSail', call('openOpenSail')],
  ['openSOS', call('openSOS')],
  ['openShelaDirectory', call('openShelaDirectory')],
  ['hireOpen', call('hireOpen')],
  ['shopZandrel', call('shopZandrel')],
  ['fishOpen', call('fishOpen')],
  ['openBoat', call('openBoat')],
  ['v3Yard', call('v3Yard')],
  ['funHub', call('funHub')],
  ['v8HireGuide', call('hireService', 'guide')],
  ['v8HireHenna', call('hireService', 'henna')],
  ['v8HireCook', call('hireService', 'cookclass')],
  ['v8ShopDoors', call('shopZandrel', 'Zandrel doors & carving')],
  ['v8ShopBaskets', call('shopZandrel', 'Baskets & mats (vikapu, mikeka)')],
]);
