/** What people do with the account they have. */
export { careDelete, careDeleteGo, signOut } from '../settings/leave';
export { careExport, carePrivacy } from '../settings/privacy';
export { carePhone, carePhoneGo } from '../sign-in/phone-number';
export { careTsGo, careTsSend, careTwoStep } from '../sign-in/two-step';
