import { expect, test } from 'vitest';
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
