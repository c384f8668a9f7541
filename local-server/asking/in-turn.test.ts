/*
 * Sends a fresh town some of the largest requests that it takes, and a few just beyond, and checks
 * the status of each. `much` sends one request; `meanwhile` sends health checks beside it, so that
 * long work which holds up the others shows. The steps build on each other: the uploaded sheet
 * gives the drafts that are then repriced and published, and a calendar's text is laid in before
 * its import is asked for.
 */
import { expect, test } from 'vitest';
import { CALENDAR, LETTERS, MOST_ASKED, SHEET } from '../../src/places/limits';
import type { ServerItem } from '../../src/places/types';
import { from, townDay } from '../../src/shell/calendar/dates';
import type { BulkRow } from '../../src/wizard/bulk/types';
import type { OutsideCalendar } from '../../src/wizard/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

/** Nobody notices that they wait so long, ms. */
const BRIEF = 100;

const LINK = 'https://calendar.example/all.ics';

/**
 * `filled('abc', 7)` repeats the text three times and cuts the nine letters to seven: "abcabca".
 */
const filled = (text: string, letters: number): string =>
  text.repeat(Math.ceil(letters / text.length)).slice(0, letters);
const each = <T>(many: number, make: (at: number) => T): T[] =>
  Array.from({ length: many }, (_, at) => make(at));

const daily = (rule: string): string =>
  `BEGIN:VEVENT\nDTSTART;VALUE=DATE:00010101\nRRULE:FREQ=${rule}\nEND:VEVENT\n`;
const once = (at: number): string =>
  `BEGIN:VEVENT\nUID:${at}\nDTSTART;VALUE=DATE:20270101\nDTEND;VALUE=DATE:99990101\nEND:VEVENT\n`;

function sheet(rows: number): FormData {
  const form = new FormData();
  const lines = each(rows, at => `Soap ${at},100,5,Red: 3;Blue: 4`);
  form.append('file', new File([['name,price,stock,options', ...lines].join('\n')], 'shop.csv'));
  return form;
}

test('while the town has the most to do that anybody may ask for, others have their answers', async () => {
  const { ask, signIn } = freshTown('shop');
  await ask('POST test/town', { health: { yavo: true } });
  const [shop, admin] = [await signIn('shop@zandrel.example'), await signIn('super@zandrel.example')];
  const listings = (await ask<ServerItem[]>('GET api/items?limit=500')).body.map(({ id }) => id);
  const ids = listings.slice(0, 400);
  // The more listings are asked about, the fewer days fit into MOST_ASKED, hence the division by
  // 400. The same days sent twice are refused further down.
  const days = from(townDay(1), MOST_ASKED / 400 - 1);
  const { items, businesses } = (await ask<Town>('GET test/town?items&businesses')).body;
  const stay = items.find(({ cat, status }) => cat === 'stay' && status === 'live')!;
  const host = { ...admin, 'X-QZ-As': businesses.find(({ id }) => id === stay.business)!.slug };

  async function much<T>(road: string, body?: object, who = {}, status = 200): Promise<T> {
    const answer = await ask<T>(road, body, who);
    expect(answer.status, `${road}: ${answer.body.error}`).toBe(status);
    return answer.body;
  }

  /** Asks for much, and for little as long as that takes. */
  async function meanwhile<T>(road: string, body?: object, who = {}): Promise<T> {
    const began = performance.now();
    let answered = 0;
    let works = true;
    // Not awaited here, or the health checks would start only after the answer. `finally` ends the
    // loop below when the request fails, too.
    const answer = much<T>(road, body, who).finally(() => {
      works = false;
    });
    while (works) {
      await ask('GET api/health');
      // Looked at again because the large answer may have come during this health check, which
      // then proves nothing.
      if (works) answered++;
    }
    // What is done so soon holds nobody up, and the first may have come before it.
    if (performance.now() - began > BRIEF) expect(answered, road).toBeGreaterThan(1);
    return answer;
  }

  for (const words of ['kids 3 and 4 ', 'from to ', '1,2,3 ']) {
    const question = filled(words, LETTERS.question);
    await much('POST api/yavo', { messages: [{ content: question }] });
    await much('POST api/yavo/plan', { text: question });
    // The blank at the end makes the text one letter longer than LETTERS.question.
    await much('POST api/yavo/plan', { text: `${question} ` }, {}, 400);
  }
  await meanwhile('POST api/basket/parse', { text: filled('fish, ', LETTERS.shoppingList) });
  // Arrays in a template are joined with commas: [3, 7] becomes "3,7".
  await meanwhile(`GET api/taken?wishes=1*${ids}*${days}`);
  await much(`GET api/taken?wishes=1*${ids}*${days},${days}`, undefined, {}, 400);
  await much(`GET api/prices?items=${ids}&date=${days[0]}&out=${days.at(-1)}`);
  await meanwhile(`GET api/item-records?items=${listings}`);

  await much('POST api/wiz/bulk/csv', sheet(SHEET.rows), shop);
  for (const rows of [SHEET.rows + 1, 60_000]) await much('POST api/wiz/bulk/csv', sheet(rows), shop, 413);
  const drafts = await much<BulkRow[]>('GET api/wiz/bulk', undefined, shop);
  await meanwhile('PATCH api/wiz/bulk', { rows: drafts.map(({ id }) => ({ id, price: 200 })) }, shop);
  await much('POST api/wiz/bulk/publish', { ids: drafts.map(({ id }) => id) }, shop);

  const read = async (events: string) => {
    await ask('POST test/town', { calendars: { [LINK]: `BEGIN:VCALENDAR\n${events}END:VCALENDAR\n` } });
    return [`POST api/provider/items/${stay.id}/calendar`, { import_url: LINK }, host] as const;
  };
  // 99,999 weeks are about 1,916 years, so a series that starts in the year 1 ends around 1917,
  // long before the days that matter to a guest.
  await meanwhile(...(await read(daily('WEEKLY;COUNT=99999').repeat(CALENDAR.repeated))));
  // Without a COUNT these five series never end, yet what comes back must stay short.
  const { busy } = await much<OutsideCalendar>(...(await read(daily('DAILY').repeat(5))));
  expect(busy.length).toBeLessThan(500);
  await much(...(await read(each(CALENDAR.events, once).join(''))));
  // The line has 13 letters with its break, so this opens 146,153 events and closes none; the last
  // 11 letters are a line cut short.
  await much(...(await read(filled('BEGIN:VEVENT\n', 1_900_000))));
});
