/*
 * Walks through the built app screen by screen and checks that the words on it belong to the
 * language that is chosen. Three walks use the helpers from inBrackets and end by expecting an
 * empty list from untranslated(). Another plants words of the app as names and messages in the
 * town, then reads the town's log to see which texts were sent off for translation. The last one
 * switches between three languages and looks for words left over from the one before, using the
 * columns of ROWS. The tests run concurrently, so each works on the app it opened and closes it at
 * the end.
 */
import { expect, test } from 'vitest';
import { add, nice, townDay } from '../src/shell/calendar/dates';
import { V37_LANGS } from '../src/shell/text/languages';
import { inBrackets, plain, ROWS, texts } from './brackets';
import { type App, ask, MAP_PART, openApp } from './journey';

// No address is passed to inBrackets here, unlike in the walks below. Steps made with app.tap or
// app.fill are followed by a look of their own wherever the screen they lead to is to be checked,
// and closing goes through app.open.
test.concurrent('a stranger reads the words of the chosen language and no others', async () => {
  const { app, look, open, untranslated } = await inBrackets();
  await look('start');
  for (const category of ['food', 'stay', 'open', 'event']) await open('xCat', category);
  await open('xExplore');
  await open('v331Exp', 'sunset');
  await open('xPlace', 'item', 'hist-fort');
  await open('xPlace', 'item', 'stay-zandrel-house');
  await open('xPlace', 'sm', 'sh-014');
  await open('xPlace', 'her', 'Zandrel Fort');
  await open('xPlace', 'plc', 'qz-town-market');
  await open('openDetail', 'sail-manda');
  await open('openGallery', 'stay-zandrel-house');
  await app.open('galClose');
  await open('openShop', 'salim-and-brothers');
  await open('openShelaPlace', 'sh-009');
  await open('openShelaDirectory');
  await app.open('closeSheet');
  await open('k30Pop', 'item', 'stay-fort-house');
  await open('k36More');
  await app.open('v30RClose');
  await open('k30V9Pop', 'zandrel');
  await app.open('k30PopClose');
  await open('buildingCard', 'S506');
  await open('streetCard', 'S-1');
  await open('openMapSearch');
  await app.open('closeSheet');
  await open('xDir');
  await app.open('closeSheet');
  await open('v344W');
  // The result can be tapped only after the search has been filled in, and the walk that opens
  // from it gets its look by hand.
  await app.fill('Where to?', 'siwa');
  await app.tap('Siwa Guesthouse');
  await look('walk to');
  await app.open('v344WClose');
  await open('planTrail');
  await app.open('endTrail');
  await open('startFindIt');
  await app.open('findItEnd');
  await open('v331Filter');
  await app.run(`document.querySelector('[name="area"][value="Shela"]').click()`);
  await app.tap('Show results');
  await look('filtered');
  await app.open('qzfReset');
  await open('v30Discover');
  await open('v40DTab', 'stay');
  await open('v31ReelsTab');
  await open('v339Open');
  await app.open('v30RClose');
  await open('shareThing', 'place', 'sail-sunset', 'x');
  await app.open('closeSheet');
  await open('v30Saved');
  await open('v30Cart');
  await open('go', 'gundua');
  await open('lsFilters');
  await open('v4Bucket');
  await app.open('closeSheet');
  await open('go', 'jamii');
  await open('go', 'mimi');
  await open('v322MoreOpen');
  await open('allQuickLinks');
  await open('v35QEdit');
  await app.open('closeSheet');
  await open('k26Tour', 1);
  await app.open('k26Tour');
  for (const sheet of [
    'xContacts',
    'openSadaka',
    'xUssdInfo',
    'xCredits',
    'openSettings',
    'v37Settings',
    'langPick',
    'goOffline',
  ])
    await open(sheet);
  await open('v42Settings');
  await open('openAccount', 'in');
  await app.tap('Use my password');
  await look('password');
  await open('openAccount', 'new');
  await open('claimSheet');
  await open('openAccount', 'in');
  // The same form is tried twice: "nobody" is no email address and leads to the refusal, then an
  // address of the sample town leads to the code. Both outcomes have words of their own, so each
  // gets a look.
  await app.tap('Continue with email');
  await app.fill('Your email', 'nobody');
  await app.tap('Email me a code');
  await look('refused code');
  await app.fill('Your email', 'guest@zandrel.example');
  await app.tap('Email me a code');
  await app.see('Code sent to');
  await look('code');

  // The verdict on the whole walk falls here. A new screen is covered by adding its step above
  // this line.
  expect(await untranslated()).toEqual([]);
  await app.close();
});

/**
 * The stay begins five days after the town's today and ends two days later: with today the 10th,
 * the taps below choose the 15th and the 17th.
 */
const day = add(townDay(), 5);

/**
 * The app knows a listing of the server by "srv-" and its number, so a record with id 42 becomes
 * srv-42. The number is looked up by title in the town's records; with two of the same title the
 * first one counts, and a title that is not there makes the test fail at this point.
 */
const idOf = async (app: App, name: string): Promise<string> => {
  const { items } = await ask<{ items: { id: number; title: string }[] }>(app, 'test/town');
  return `srv-${items.find(({ title }) => title === name)!.id}`;
};

test.concurrent('so does a guest who books, pays, writes and loses the signal', async () => {
  const { app, look, open, tap, untranslated } = await inBrackets('guest@zandrel.example');
  await look('start');

  // A house, and money that does not come at first.
  await open('v42Book', 'stay-fort-house');
  await tap(nice(day));
  await tap(nice(add(day, 2)));
  await tap('Book');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  // The town has to be told before the tap on Pay that this payment fails. Further down, playing
  // is sent without prompt, and the second try is expected to end in a booking.
  await ask(app, 'test/town', { playing: { prompt: 'failed', beat: 1000 } });
  await tap('Pay with M-Pesa');
  await app.see('The payment did not go through');
  await look('refused payment');
  await ask(app, 'test/town', { playing: { beat: 1000 } });
  await tap('Try paying again');
  await app.see('Your Zandrel trip is booked');
  await look('paid');

  // A sail and a kikoi in one cart, brought to a door.
  await open('v42Book', 'sail-sunset');
  await app.see('16:30');
  await tap('Book');
  // The kikoi is opened by its looked-up number, while the sail above has a fixed name. Both then
  // lie in the cart that is checked out below.
  await open('xPlace', 'item', await idOf(app, 'Striped kikoi'));
  await tap('Add to cart');
  await app.open('closeSheet');
  await open('v30Cart');
  await tap('Check out: dates, where it goes, pay');
  await tap('Next: where it goes');
  await app.fill('The place', 'The blue door');
  await tap('Zandrel Town');
  await tap('Next: pay');
  await tap('Pay');
  await app.see('Your shopping is paid for');
  await look('paid');

  // What came of it.
  await open('v42Trips');
  await open('k27Orders');
  await tap('Open order');
  await tap('Receipt');
  await app.open('closeSheet');
  await open('openBookings');
  await open('go', 'mimi');
  await open('carePrivacy');
  await open('v37Weekly');
  await open('v37Follow');

  // The town's page.
  await open('go', 'jamii');
  await open('k30Compose');
  await tap('Post');
  await app.fill('Your words', 'From the roof of the fort');
  await app.tap('Post');
  await app.see('Posted');
  await look('Post');
  // The list is read after "Posted" is on the screen, so that it holds the guest's new post. That
  // one is found by its mine flag, because its menu is expected to offer Edit.
  const { posts } = await ask<{ posts: { id: number; mine: boolean }[] }>(app, 'api/community');
  await open('cmMenu', posts.find(({ mine }) => mine)!.id);
  await tap('Edit');
  await tap('Save');
  await open('k30Replies', posts.at(-1)!.id);
  await app.fill('Write a reply', 'Karibu');
  await tap('Send');
  await app.open('closeSheet');

  // Without signal.
  await app.offline(true);
  for (const tab of ['mimi', 'jamii']) await open('go', tab);
  await open('v42Trips');
  await open('v30Discover');
  await open('v42Book', 'sail-manda');
  // The number comes from the list that was read before the signal went.
  await open('k30Replies', posts[0]!.id);
  await app.offline(false);
  await app.wait(1000);

  expect(await untranslated()).toEqual([]);
  await app.close();
});

// One account plays both sides: it books a seat on a sail and then calls that sail off as the
// team, which brings up the screens for choosing another sail and for getting the money back.
test.concurrent('so does a guest who sails, and the team that takes the sail off', async () => {
  const { app, look, open, tap, untranslated } = await inBrackets('agent@zandrel.example');
  await ask(app, 'test/town', { playing: { beat: 1000 } });
  // The order matters at the end of the list: sunset is opened last, and the taps that follow go
  // on from that sail.
  for (const kind of ['snorkel', 'fishing', 'lunch', 'day', 'sunset'])
    await open('k23Sail', kind, townDay(1));
  await tap('Private');
  await tap('Start a private');
  await tap('Start it');
  await tap('Open to others');
  await tap('Send to friends');
  await tap('Back to the sail');
  await tap('Save');
  await open('closeSheet', 'sheet2');
  await open('v341Home', 'boats');
  for (const sheet of ['k23Today', 'k23Saved', 'k23Voy', 'k25Capt']) await open(sheet);
  await tap('Take it');
  await app.open('k23Sail', 'sunset', townDay(1), 'shared');
  await tap('Sandbank Sails');
  await tap('Book a seat ·');
  await tap('Go to cart');
  await tap('Pay');
  await app.see('Your sail is going ahead');
  await look('my seats');
  await tap('Sunset sail');
  await tap('Not going: weather');
  // Calling the sail off takes two taps, and the button asks for the second one in words that need
  // a translation too. The money back below works the same way.
  await tap('Tap again');
  await open('k26Mine');
  await tap('Choose another sail');
  await tap('Money back');
  await tap('Tap again to get your money back');
  await open('k26Refunds');

  expect(await untranslated()).toEqual([]);
  await app.close();
});

// The expect comes from the test's own context, because polled checks in concurrent tests must be
// tied to the test that runs them.
test.concurrent('what people wrote and their names are never taken for words of the app', async ({
  expect,
}) => {
  const { app } = await inBrackets('guest@zandrel.example');
  await app.open('go', 'jamii');
  await app.see('Share a moment');
  const { people, businesses, posts } = await ask<Named>(app, 'test/town');
  // "Done" and "Save" are also words of the app, so an app that looked up every text on the screen
  // would take these names for its own. The lists are changed in place and sent back whole.
  people[0]!.name = 'Done';
  businesses[0]!.name = 'Save';
  const written = { id: 1, person: 0, body: 'Message me tomorrow', made: Date.now(), held: 0 };
  posts.push({ ...posts.at(-1)!, ...written });
  await ask(app, 'test/town', { people, businesses, posts });
  // The app may still show what it read before the records changed; after a reload it has to read
  // them anew.
  await app.reload();
  await app.open('go', 'jamii');
  await expect.poll(() => texts(app)).toContain('Message me tomorrow');
  await app.open('go', 'mimi');
  await expect.poll(() => texts(app)).toContain('Done');
  await app.open('openShop', 'salim-and-brothers');
  await expect.poll(() => texts(app)).toContain('Save');

  const received = await ask<{ path: string; body?: string }[]>(app, 'test/log');
  const forWords = received.filter(({ path }) => path.startsWith('i18n'));
  // Without this the loop below would pass on an empty list and prove nothing.
  expect(forWords.length).toBeGreaterThan(0);
  for (const { path, body = '' } of forWords) {
    expect(path).toMatch(/^i18n\/(qx\/team\?t=\d+|missing)$/);
    // The quotes tie the match to a whole text: a body with "Done" in it fails, one with "Done for
    // today" does not. Message me is refused wherever it stands.
    expect(body).not.toMatch(/Message me|"(Done|Save)"/);
  }
  await app.close();
});

/**
 * The fields of the town's records that these tests read or change. Whatever else a record carries
 * goes back with it, because the same objects are sent again.
 */
interface Named {
  people: { name: string }[];
  businesses: { name: string }[];
  posts: { id: number; person: number; body: string; made: number }[];
}

type Code = 'sw' | 'it' | 'en';

/** What only this language calls something, and not the one that is spoken now. */
function leftOf(last: Code, now: Code): Set<string> {
  // ROWS has the English words as keys, with Italian first and Swahili fourth in each row; the two
  // between are skipped.
  const said = (code: Code): string[] =>
    Object.entries(ROWS).map(([english, [it, , , sw]]) => plain({ en: english, it: it!, sw: sw! }[code]));
  // A language is called what its speakers call it, whatever is spoken now.
  const fine = new Set([...said(now), ...V37_LANGS.map(([, name]) => name)]);
  // A word that is spelled alike in both languages is no leftover. Asked with the same language
  // twice, this gives an empty set.
  return new Set(said(last).filter(text => !fine.has(text)));
}

test.concurrent('another language takes the place of the last one everywhere and moves nothing', async ({
  expect,
}) => {
  const app = await openApp();
  await app.keepApp();
  // The cart and the filter are filled first, so that there is something a change of language
  // could lose.
  await app.open('v30Add', 'sail-sunset');
  await app.open('v331Filter');
  await app.run(`document.querySelector('[name="area"][value="Shela"]').click()`);
  await app.tap('Show results');
  const map = (): Promise<unknown> => app.run(MAP_PART);
  const kept = (): Promise<unknown> => app.run(`[localStorage.qz331f, localStorage['qz30-cart']]`);
  const asBefore = await kept();

  let last: Code = 'en';
  // A circle of stories shows the first word of a business's name, whatever it means.
  const { businesses } = await ask<Named>(app, 'test/town');
  // A business called Kikoi Kona adds Kikoi.
  const names = new Set(businesses.map(({ name }) => name.split(' ')[0]!));
  const look = async (now: Code, tab: string): Promise<void> => {
    const strange = new Set([...leftOf(last, now)].filter(text => !names.has(text)));
    // What a server says has its words a moment later.
    const left = async () => (await texts(app)).filter(text => strange.has(text));
    await expect.poll(left, { message: `${now} ${tab}` }).toEqual([]);
    // Moves on only after the check has passed, so the next look searches for words of this
    // language.
    last = now;
  };
  const inTurn = async (...tab: string[]): Promise<void> => {
    await app.open(...tab);
    await texts(app);
    const view = await map();
    // English comes last, so every round starts with last at "en" and the first switch to Swahili
    // is a real change.
    for (const code of ['sw', 'it', 'en'] as const) {
      await app.open('qzSetLang', code);
      await expect.poll(() => app.run(`localStorage['qz-lang']`)).toBe(code);
      await look(code, tab.join(' '));
      // The map is compared with its place on this screen, the cart and the filter with what they
      // were before the first switch.
      expect([await map(), await kept()]).toEqual([view, asBefore]);
    }
  };
  for (const tab of ['ramani', 'jamii', 'mimi']) await inTurn('go', tab);
  for (const tab of ['v30Discover', 'v30Saved', 'v30Cart', 'v42Settings']) await inTurn(tab);

  await app.offline(true);
  await inTurn('go', 'ramani');
  await app.open('qzSetLang', 'it');
  await app.see('Esplora');
  await app.reload();
  await app.see('Esplora');
  // The last round ended in English and nothing has called look since, so this searches for
  // English words on the Italian screen.
  await look('it', 'after a restart');
  expect(await kept()).toEqual(asBefore);
  await app.close();
});
