import { moveClock, untilTownHour } from './town-hour.mjs';

moveClock(untilTownHour());

// What the app's own modules ask of a browser when they are loaded.
Object.assign(globalThis, { location: new URL('http://localhost/'), navigator: {} });
