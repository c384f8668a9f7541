/*
 * Checks that text typed into the team's forms outlives an interruption. One test hands the table
 * of openings to calledAway under the admin account and expects an empty list back, so a failure
 * prints the entries it returned. The other goes through a single form by hand, because there the
 * stored text has to change between typing and coming back.
 */
import { expect, test } from 'vitest';
import { openApp, signIn } from './journey';
import { calledAway, LANGUAGE, type Opening, ORDER, POST, TRIP } from './leaving-steps';

/** Screens of the town's team with a form to write in, by the operation that opens each. */
const FORMS: Opening[] = [
  ['v3StoryAdd'],
  ['v3EssEdit'],
  ['v3YardAdd'],
  ['funRecipeAdd'],
  ['funDonkeyAdd'],
  ['v5Ask'],
  ['v315Mech'],
  ['agentNew'],
  ['v34BizNew'],
  ['k32TeamFlight'],
  ['k33Skills'],
  ['v9Yavo'],
  ['xTeamAlert'],
  ['k29Send'],
  ['promoEdit'],
  ['k30AirTeam'],
  ['k25LicEdit'],
  ['k32EvEdit', 0],
  ['v35Feedback', 'problem'],
  ['v34BizEdit', 'salim-and-brothers'],
  ['xTeamPlace', { id: 7, name: 'The old well' }],
  ['k36Photo', 'the-fort'],
  ['k33Catch'],
  ['k33Care'],
  ['promoNo', 1, 'Sunset sails'],
  ['v322Call', 1, 'Salim & Brothers'],
  ['v34Levels'],
  ['hireReg'],
  ['hireTeam', 'rates'],
  ['k27ColTeam'],
  ['k30TilesTeam'],
  ['v345Edit', 0],
  ['v5PackNew'],
  ['evEdit', 1],
  ['k21Edit', 0],
  ['actorNew'],
  // The trip that was looked at is edited.
  ['v30Trip', 'festival-from-nairobi'],
  ['v30TripEdit', TRIP],
  ['v30CalEdit', 0],
  [['v334History'], ['k36Edit', 'letters-and-flags']],
  ['lookEdit', 'the-fort'],
  ['v346Team', 'phones'],
  ['v322Add'],
  ['v3Case', ORDER],
  ['k26Asks'],
  ['shopTeam'],
  [['v35Problems'], ['v37Miss', LANGUAGE, { $: 'self' }]],
  [
    ['go', 'jamii'],
    ['k30Edit', POST],
  ],
];

test("whoever is called away in the middle of a form of the town's team loses no word", async () => {
  expect(await calledAway('admin@zandrel.example', FORMS)).toEqual([]);
});

test('words of a closed page come back though a colleague has changed the same text, and do not write over it', async () => {
  const app = await openApp();
  await signIn(app, 'admin@zandrel.example');
  const edit = () => app.open('v34BizEdit', 'salim-and-brothers');
  await edit();
  await app.fill('One line', 'Sails at sunset');
  // Save has not been tapped, so the typed line can only come back from what the app kept by
  // itself.
  await app.reload();
  const [method, body] = ['PATCH', JSON.stringify({ tagline: 'Old wood, new sails' })];
  // The colleague is played by a direct request with the admin's own token, so the form takes no
  // part in it. Reading the answer to its end makes the run wait for it.
  await app.run(`fetch('${app.server}/api/admin/biz/salim-and-brothers', {
    method: '${method}', body: '${body}', headers: { 'X-QZ-Token': localStorage.getItem('qz-token') },
  }).then(answer => answer.text())`);
  await edit();
  await app.see('Not saved yet');
  await app.tap('Save');
  // Had Save simply replaced the colleague's line, the first of these texts would be gone.
  for (const text of ['Old wood, new sails', 'Sails at sunset']) await app.see(text);
  await app.close();
});
