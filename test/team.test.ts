/*
 * Lets four people of the team work on the same things at once, each in an app of their own on the
 * same town. Each part follows one pattern: both open the thing before either changes it, so the
 * second one acts on an old picture. The parts differ in what must follow: a second refund or
 * verdict is turned away, changes to different fields are both kept, and for the same field the
 * second person chooses.
 */
import { expect, test } from 'vitest';
import { type App, ask, openApp, signIn } from './journey';

/**
 * Tapped one after the other: the button, and then the question it asks.
 */
const REFUND = ['Record refund', 'back to the guest?'];

/** Four people of the team at the same things, each on their own phone. */

test('what two of the team change at once is done once, and nothing of either is lost', async () => {
  const first = await openApp('', 'past');
  const others = [1, 2, 3].map(() => openApp('', 'past', first));
  // The names below stand in the same order, so each app is signed in as the person it is called
  // after.
  const [admin, second, agent, field] = [first, ...(await Promise.all(others))] as [App, App, App, App];
  const names = ['admin', 'super', 'agent', 'field'];
  await Promise.all(
    [admin, second, agent, field].map((app, i) => signIn(app, `${names[i]}@zandrel.example`)),
  );
  // Opens the same thing in several apps at once and waits for all of them.
  const open = (apps: App[], ...action: unknown[]) => Promise.all(apps.map(app => app.open(...action)));

  // Both give half of a booking back.
  const { held } = await ask<{ held: [{ code: string }] }>(admin, 'api/team/today');
  const { code } = held[0];
  await open([admin, second], 'v3Case', code);
  for (const app of [admin, second]) {
    await app.fill('Amount, at most', '8,500');
    await app.fill('Reason', 'Half of the trip was missing');
  }
  for (const way of REFUND) await admin.tap(way);
  // Also makes sure that the first refund is through before the second is tried.
  await admin.see('Amount, at most KES 8,500');
  for (const way of REFUND) await second.tap(way);
  await second.see('This has been changed meanwhile');
  // Half was given back, so 8,500 is left. Had the second refund gone through as well, nothing
  // would be.
  await second.see('Amount, at most KES 8,500');
  // Being turned away must not cost the second person the words they typed.
  expect(await second.run(`document.querySelector('[name="reason"]').value`)).toContain('Half of the trip');
  const { refunds } = await ask<{ refunds: object[] }>(admin, `api/team/orders/${code}/case`);
  expect(refunds).toHaveLength(1);

  // One approves what the other refuses.
  await open([agent, field], 'xTeam');
  await field.tap('Approve Halwa ya Hadija');
  await field.see('Live now');
  for (const way of ['Refuse Halwa ya Hadija', 'Refuse it?']) await agent.tap(way);
  await agent.see('Somebody of the team has answered this one');
  // The button has to go as well, so that the verdict can't be tried again.
  expect(await agent.run(`document.querySelector('[aria-label="Refuse Halwa ya Hadija"]')`)).toBeNull();

  // The hour of an event, and its place.
  await open([admin, agent], 'openEvents');
  for (const app of [admin, agent]) for (const way of ['Evening market', 'Edit event']) await app.tap(way);
  await admin.fill('Time', 'From 18:30');
  await agent.fill('Where', 'The new square');
  // Saved one after the other from forms that were opened on the same event. The agent's form
  // still holds the old hour, which must not undo the new one.
  for (const app of [admin, agent]) {
    await app.tap('Save');
    await app.see('Add an event');
  }
  const events = await ask<{ title: string; time: string; venue: string }[]>(admin, 'api/events');
  expect(events.find(({ title }) => title.startsWith('Evening market'))).toMatchObject({
    time: 'From 18:30',
    venue: 'The new square',
  });

  // A new airline, and the words of another one.
  await open([second, field], 'k30AirTeam');
  await second.fill('One line about it', 'Flies on Fridays');
  await second.fill('Airline name', 'Friday Air');
  await field.run(`document.querySelector('#sheetInner [name="about"]').value = 'Twice a day'`);
  for (const app of [second, field]) {
    await app.tap('Save');
    await app.see('Saved');
  }
  const { airlines } = await ask<{ airlines: { about: string }[] }>(admin, 'api/airlines');
  // The new airline stands last, so the first is still the one whose words were changed.
  expect([airlines[0]!.about, airlines.at(-1)!.about]).toEqual(['Twice a day', 'Flies on Fridays']);

  // The same headline of an advert: whoever comes second sees both.
  await open([admin, agent], 'v345Open', 'ads');
  for (const [app, title] of [
    [admin, 'Crabs on Fridays'],
    [agent, 'Crabs on Saturdays'],
  ] as const) {
    await app.see('Crab night on the seafront');
    await app.run(
      `[...document.querySelectorAll('.ad-c')].find(card => card.textContent.includes('Crab night')).querySelector('button').click()`,
    );
    await app.fill('Headline', title);
  }
  await admin.tap('Save');
  await admin.see('Crabs on Fridays');
  await agent.tap('Save');
  await agent.see('This has been changed meanwhile');
  // After the warning the agent chooses the own headline and has to save again; the first save has
  // not replaced the other's words.
  await agent.run(`document.querySelector('#qzchg [value="own"]').click()`);
  await agent.tap('Save');
  await agent.see('Crabs on Saturdays');

  await Promise.all([admin, second, agent, field].map(app => app.close()));
});
