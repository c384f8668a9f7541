/** What people do with the account they have. */
export { careDelete, careDeleteGo, signOut } from './leave';
export { carePhone, carePhoneGo } from './phone-number';
export { careExport, carePrivacy } from './privacy';
export { careTsGo, careTsSend, careTwoStep } from './two-step';
