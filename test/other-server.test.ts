/*
 * Opens the main screens for three roles against a server that leaves empty values out or sends
 * null for them. Each role is one test, which runs both ways side by side in separate apps and
 * goes through its screens in the order listed.
 */
import { test } from 'vitest';
import { openApp, signIn } from './journey';

/**
 * The first entry is the awaited text, the rest goes to app.open: ['Owed to you', 'btTab',
 * 'captain'] opens btTab with 'captain' and then waits for "Owed to you".
 */
type Screen = [shows: string, ...action: unknown[]];

/** Main screens, each with a text that stands on it once its answer has been read. */
const SCREENS: Record<string, Screen[]> = {
  guest: [
    ['See all', 'v30Discover'],
    ['ago', 'go', 'jamii'],
    ['Mark all as read', 'openAlerts'],
    ['Red snapper', 'fishOpen'],
    ['Babysitter', 'hireOpen'],
    ['Sunrise yoga', 'openEvents'],
    ['online', 'openBoat'],
  ],
  captain: [
    ['Mark all as read', 'openAlerts'],
    ['Owed to you', 'btTab', 'captain'],
    ['Your boats', 'qzwFleet'],
    ['Evening dhow', 'v322Listings'],
    ['What my trade needs', 'k25Lic'],
    ['Safety', 'qzwPapers'],
  ],
  agent: [
    ['Mark all as read', 'openAlerts'],
    ['Approve', 'xTeam'],
    ['Babysitter', 'hireTeam'],
    ['Licence help so far', 'k26Report'],
    ['New promotion', 'promoTeam'],
    ['Bakari Shee', 'k25LicTeam'],
  ],
};

test.each(Object.entries(SCREENS))(
  'what is empty may come as null or not at all: the main screens open, for the %s',
  async (person, screens) => {
    await Promise.all(
      (['with null', 'not at all'] as const).map(async way => {
        const app = await openApp();
        // Set before signing in, so that the answers to the sign-in are covered too.
        await app.saysNothing(way);
        await signIn(app, `${person}@zandrel.example`);
        for (const [shows, ...action] of screens) {
          await app.open(...action);
          await app.see(shows);
        }
        await app.close();
      }),
    );
  },
);
