/*
 * A guest sends in a new beach and a corrected name, an agent approves both, and a stranger's app
 * shows what others get. The stranger looks before and after the approval, so this order is what
 * is tested. Both later apps are opened with the guest's, and work on the same proposals.
 */
import { expect, test } from 'vitest';
import { MAP_PART, openApp, signIn } from './journey';

test('a guest adds a beach and reports a wrong name; once the team agrees, others see both', async () => {
  const guest = await openApp();
  await signIn(guest, 'guest@zandrel.example');
  await guest.see('Walk me there');
  await guest.open('v8Fly', -2.2938, 40.9158);

  await guest.open('meAdd', { cat: 'beach' });
  await guest.fill('Name', 'Kibandani Cove');
  await guest.tap('Tap on the map');
  await guest.see('Tap the exact spot');
  // The touch goes to a fixed point of the screen, so the map must stand still first.
  await guest.rests(MAP_PART);
  await guest.touch(195, 300);
  await guest.tap('Send to the team');
  await guest.see('The team checks it');

  await guest.open('openShelaPlace', 'sh-022');
  await guest.tap('Something wrong here? Suggest a fix');
  await guest.fill('The right name', 'Zafarani Rooms');
  await guest.tap('Send');
  await guest.see('The team will check it');

  const stranger = await openApp('', 'journey', guest);
  await stranger.see('Walk me there');
  // With nothing stored this gives "[]", so polling can go on.
  const knows = (): Promise<unknown> =>
    stranger.run(`JSON.stringify(JSON.parse(localStorage.getItem('qz-places') ?? '{}').l ?? [])`);
  // Waiting for a known place first keeps the next check from passing on a list that is still
  // empty.
  await expect.poll(knows).toContain('Seafront Pharmacy');
  expect(await knows()).not.toMatch(/Kibandani|Zafarani Rooms/);

  const agent = await openApp('', 'journey', guest);
  await signIn(agent, 'agent@zandrel.example');
  await agent.see('Walk me there');
  await agent.open('meStart');
  await agent.tap('Inbox');
  await agent.tap('See Kibandani Cove on the map');
  await agent.see('Here — tap');
  await agent.tap('Inbox');
  await agent.tap('Approve Kibandani Cove');
  await agent.see('On the map');
  await agent.tap('Apply to Zafarani House');
  await agent.see('Fixed for everyone');

  // It would come by itself within two minutes; opened again, the app asks at once.
  await stranger.reload();
  await expect.poll(knows).toContain('Kibandani Cove');
  await stranger.open('xPlace', 'sm', 'sh-022');
  await stranger.see('Zafarani Rooms');
  for (const app of [guest, stranger, agent]) await app.close();
});
