/** What greets who opens the app for the first time. */
export { offerApp, v34GetX } from './get-app';
export { greetAnew, k26Tour, k26TourMaybe } from './tour';
