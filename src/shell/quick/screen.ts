/** The Quick screen with the sheet in which its tiles are chosen. */
export { resetQuick, saveQuick, v35QEdit, v35QTick } from './customise';
export { quickOpen, quickUsed, v35QAll } from './quick';
export { v33QClose } from './slide';
