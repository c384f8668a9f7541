/*
 * Fills the named fields of each form as full as the page allows, sends the form to the town and
 * expects a 200. A limit on the page that is wider than the town's fails here. No answer is faked,
 * unlike in `writes`, and the town's own list of received requests shows how it went.
 */
import { test } from 'vitest';
import { type Action, run } from '../../src/shell/operations-table';
import { leaveAll } from './each-bad-answer';
import { as, mechanics, type Opening, town } from './people';
import { fillIn, shown, soon, use } from './screen';

async function adrift(): Promise<Action> {
  await mechanics();
  return ['v315Mech'];
}

async function openTrip(): Promise<void> {
  await run(['v30Trip', 'festival-from-nairobi']);
  use(await shown('v30TripEdit', 'v30Trip'));
}

/** Forms in which people write more than a word or two, and their fields. */
const FORMS: [sends: string, person: string, opens: Opening, ...fields: string[]][] = [
  ['v315MGo', 'guest', adrift, 'engine', 'problem', 'place'],
  ['lookSave', 'super', ['lookEdit', 'the-fort'], 'name', 'desc'],
  ['k36PhotoGo', 'super', ['k36Photo', 'fort'], 'caption', 'by'],
  ['k30AirSave', 'super', ['k30AirTeam'], 'name', 'about', 'to'],
  ['v30TripSave', 'super', openTrip, 'title', 'line', 'from_city', 'includes', 'sponsor_name'],
];

test.each(FORMS)('%s: the town takes all that the fields take', async (sends, person, opens, ...fields) => {
  await as(person);
  leaveAll();
  const action = typeof opens === 'function' ? await opens() : opens;
  if (action) await run(action);
  const form = await shown(sends, person);
  fillIn(form);
  for (const name of fields) {
    const field = form.querySelector<HTMLInputElement>(`[name="${name}"]`)!;
    // A field without a `maxlength` gives -1, on which `repeat` throws, so each name in `FORMS`
    // must belong to a limited field.
    field.value = 'x'.repeat(field.maxLength);
  }
  // Counted before the tap, so that an earlier write is not taken for this one.
  const before = (await town.received()).length;
  use(form);
  const sent = async () => (await town.received()).slice(before).find(({ method }) => method !== 'GET');
  await soon(async () => (await sent())?.status).toBe(200);
});
