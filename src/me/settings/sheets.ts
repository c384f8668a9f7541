/** The smaller sheets behind the settings and the menus. */
export { exportPositions } from './export-positions';
export { openFollow, v37Follow } from './follow';
export { openSadaka, xContacts, xUssdInfo } from './info-sheets';
export { v37Settings } from './more-settings';
export { flipFlag, openSettings } from './shortcut-settings';
export { saveWeekly, v37Weekly } from './weekly';
