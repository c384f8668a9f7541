/*
 * Walks through the listing wizard in a browser page, from choosing a kind to changing the price
 * of a live listing, and compares what the page shows with what the server has. openWizard gives
 * each case a fresh town and a signed-in captain; openPrice builds on it and opens a live listing
 * at its price. The helpers `field` and `type` find and fill controls by their visible label, as a
 * person would. Reading through `saved` first waits for the queue to be sent, so a value seen
 * there has really arrived.
 */
import { expect, test, vi } from 'vitest';
import { decide, openWith, press } from '../../test/frame';
import { freshTown } from '../../test/town';
import { DB } from '../places/catalogue/db';
import { installPlaces } from '../places/install';
import { leaveAll } from '../server/account/session-over';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { SV } from '../server/state';
import { call, prepare, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { installWizard } from './install';
import { type KindSpec, kindSpec } from './kind-spec';
import { lineOf } from './media/waiting';
import { holdTyped, qzwQueue, qzwSaved } from './queue';
import { qzwSess } from './state';
import type { ListingDraft, WizardCatalog } from './types';

// The screens are loaded while they are used: that takes time on a busy machine.
openWith(installServer, installPlaces, installWizard);

/**
 * The label is the key unless another is given, which lets the cases compare labels.
 */
const text = (k: string, l = k) => ({ k, l, t: 'text' as const });
/**
 * A section with two types: `sail` adds nothing of its own, while `cargo` brings its own fields,
 * amenities and policies and drops a field of the section.
 */
const CATALOG: WizardCatalog = {
  policies: [text('cancel')],
  sections: [
    {
      key: 'boats',
      label: 'Boats',
      fields: [text('jetty'), text('seats')],
      amen: { Safety: ['Radio'] },
      types: [
        { key: 'sail', label: 'Sail' },
        {
          key: 'cargo',
          label: 'Cargo',
          cat: 'shop',
          fields: [text('load'), text('jetty', 'Jetties')],
          drop: ['seats'],
          amen: { Safety: ['Radio', 'Ropes'], Loading: ['Crane'] },
          pol: [text('damage')],
        },
      ],
    },
  ],
};

// The sail has what the section has. For the cargo, `jetty` keeps its place but takes the type's
// label, `load` comes after it, `seats` is dropped and the type's own policy stands instead of the
// general one. The extra part in `boats.cargo.old` changes nothing. An unknown or empty kind has
// no specification.
test.each([
  ['boats.sail', { fields: ['jetty', 'seats'], amen: { Safety: ['Radio'] }, pol: ['cancel'], shop: false }],
  [
    'boats.cargo.old',
    {
      fields: ['Jetties', 'load'],
      amen: { Safety: ['Radio', 'Ropes'], Loading: ['Crane'] },
      pol: ['damage'],
      shop: true,
    },
  ],
  ['boats.gone', undefined],
  ['', undefined],
])('what a listing of the kind "%s" is asked', (kind, expected) => {
  const words = (spec: KindSpec) => ({
    fields: spec.fields.map(({ l }) => l),
    amen: spec.amen,
    pol: spec.pol.map(({ l }) => l),
    shop: spec.shop,
  });
  const spec = kindSpec(CATALOG, kind);
  expect(spec && words(spec)).toEqual(expected);
});

/** The captain's wizard, in a town of its own. */
async function openWizard() {
  const town = freshTown();
  const who = await town.as('captain@zandrel.example');
  SV.token = who.token;
  await svInit();
  await run(call('qzwOpen', {}));
  await vi.waitFor(() => expect($('qzwB')).toHaveTextContent('What are you listing?'));
  // Asks the server after the queue has been sent, so the result does not depend on what the page
  // believes.
  const saved = async (): Promise<ListingDraft> => {
    expect(await qzwSaved()).toBe(true);
    return (await who.ask('GET', `wiz/items/${qzwSess!.it!.id}`)) as ListingDraft;
  };
  // The sample captain has begun one before.
  const drafts = () => who.ask('GET', 'wiz/drafts');
  return { town, saved, drafts };
}

/**
 * Takes the first control whose label or fieldset begins with the given words. It gives undefined
 * when there is none, despite its type, and that is why the cases wait for toBeDefined after a
 * change of step.
 */
const field = (name: string): HTMLInputElement =>
  [...document.querySelectorAll<HTMLInputElement>('#qzwB :is(input, select, textarea)')].find(one =>
    one.closest('label, fieldset')?.textContent.startsWith(name),
  )!;
/**
 * Setting a value from code fires no event, so the one that typing would cause is sent by hand. It
 * has to bubble to reach listeners further up.
 */
function type(name: string, text: string): void {
  field(name).value = text;
  field(name).dispatchEvent(new Event('input', { bubbles: true }));
}
/**
 * Class and text together, so that a step that merely looks done or merely says so is noticed.
 */
const marks = (): string[] =>
  [...document.querySelectorAll('#qzwTabs button')].map(tab => `${tab.className} ${tab.textContent}`);

test('a kind is found under what people call its things, as in the search', async () => {
  await openWizard();
  // The names are joined with commas, so a second match would show up and fail the comparison.
  const found = async (typed: string): Promise<string> => {
    await run(call('qzwFind', typed));
    return [...document.querySelectorAll('#qzwKinds b')].map(({ textContent }) => textContent).join();
  };
  for (const word of ['cake', 'bread', 'mahamri', 'mandazi', 'Brot'])
    expect(await found(word)).toBe('Bread & cakes');
  expect(await found('sunset sail')).toBe('Sunset sail');
});

test('every kind of question is answered, changed and taken back, and each answer is saved as what it is', async () => {
  const { saved } = await openWizard();
  await press('Fishing trip');
  await vi.waitFor(() => expect(field('What is the trip')).toBeDefined());
  type('What is the trip', 'Night lines');
  await vi.waitFor(() => expect($('qzwT')).toHaveTextContent('Night lines'));
  await press('Next');
  await vi.waitFor(() => expect(field('The whole boat').checked).toBe(false));
  field('The whole boat').click();
  type('How many guests', '6');
  // The second duration takes the place of the first, while both languages stay. Pressed in the
  // end are 1½ hours, Shela, German, Kiswahili and Shared: five.
  for (const choice of ['1 hour', '1½ hours', 'Shela', 'German', 'Kiswahili', 'Shared']) await press(choice);
  await vi.waitFor(() => expect($('qzwB')!.querySelectorAll('[aria-pressed=true]')).toHaveLength(5));
  // A second tap takes the answer back, and nothing of it is found among the saved answers.
  await press('Shared');
  expect(field('Languages').checkVisibility({ opacityProperty: true })).toBe(true);
  type('Languages', 'Giriama, which my grandmother spoke in Malindi then');
  await press('Add');
  // Each answer has its own type: numbers, a text, a yes and a list. One and a half hours are
  // saved as 90. The typed language is cut after 40 characters, and Kiswahili comes before German
  // although German was tapped first.
  expect((await saved()).attrs).toEqual({
    capacity: 6,
    duration: 90,
    jetty: 'Shela',
    private: true,
    languages: ['Kiswahili', 'German', 'Giriama, which my grandmother spoke in M'],
  });
  // An emptied number is taken out of the answers and not saved as zero, and pressing the typed
  // language again removes it from the list.
  type('How many guests', '');
  await press('Giriama');
  expect((await saved()).attrs).toMatchObject({ languages: ['Kiswahili', 'German'] });
  expect((await saved()).attrs.capacity).toBeUndefined();
});

test('the steps show what is missing, and a draft goes on where it was left', async () => {
  const { saved, drafts } = await openWizard();
  // Two taps at once must begin one draft. The count further down proves it: the one from before
  // and this one make two.
  await Promise.all([press('Tailor'), press('Tailor')]);
  await vi.waitFor(() => expect(field('Name')).toBeDefined());
  // Details count as done although nothing was answered there, while the missing name and
  // description mark the second step.
  expect(marks().slice(0, 3)).toEqual([
    'ok ✓ 1. What is it',
    'miss 2. Name & description',
    'ok ✓ 3. Details',
  ]);
  type('Name', 'Kanzu by Hassan');
  type('Description', 'Cut and sewn within two days, also for children.');
  await vi.waitFor(() => expect(marks()[1]).toBe('ok ✓ 2. Name & description'));
  await press('4. Amenities');
  await vi.waitFor(() => expect(qzwSess!.step).toBe(4));
  // Text beside a button counts as unsaved while there is some, and the notice goes once the text
  // is empty.
  const says = ['Roof', ''].map(amenity => {
    holdTyped({ amenity });
    return $('qzwSt')!.innerText;
  });
  expect(says).toEqual(['Not saved yet', '']);
  // What is suggested is ticked in the list below, too.
  await vi.waitFor(() => expect($('qzwSug')!.children).toHaveLength(1));
  const suggested = document.querySelector<HTMLElement>('#qzwSug button')!;
  // The value of the suggestion is noted before the click, as it is needed to find the same
  // amenity in the list.
  const { v: name } = suggested.dataset;
  suggested.click();
  await vi.waitFor(() =>
    expect(document.querySelector(`#qzwSug ~ .chooser [data-v="${name}"]`)).toHaveAttribute(
      'aria-pressed',
      'true',
    ),
  );
  await press('2. Name');
  // Going back to step 2 does not lower the step that is kept: it stays at 4, and opening the
  // draft again leads to the amenities.
  const { id, draft_step } = await saved();
  expect(await drafts()).toHaveLength(2);
  expect(draft_step).toBe(4);
  await press('Close');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('Saved as a draft'));
  await run(call('qzwOpen', { id }));
  await vi.waitFor(() => expect($('qzwB')).toHaveTextContent('Amenities and what’s included'));
});

// Each row has a step, what is typed there, the operation behind the button and what must be
// saved. A latitude of -22.7 is not taken and both numbers stay empty; -2.27 is taken and brings
// the name of the area with it.
test.each([
  [4, { qzwAmT: 'Rooftop yoga deck' }, 'qzwAmAdd', { amenities: ['Rooftop yoga deck'] }],
  [6, { qzwLng: '40.9', qzwLat: '-22.7' }, 'qzwSetLL', { lat: null, lng: null }],
  [6, { qzwLng: '40.9', qzwLat: '-2.27' }, 'qzwSetLL', { lat: -2.27, lng: 40.9, area: 'Zandrel Town' }],
] as const)(
  'step %i: what is typed beside a button stands there until that takes it: %j',
  async (step, typed, button, taken) => {
    const { saved } = await openWizard();
    await press('Tailor');
    await vi.waitFor(() => expect(qzwSess!.step).toBe(2));
    await run(call('qzwGo', step));
    await prepare([call('qzwTypeLL'), call('qzwType', '', '')]);
    const fields = Object.entries(typed).map(([id, text]) => [$<HTMLInputElement>(id)!, text] as const);
    for (const [one, text] of fields) {
      one.value = text;
      one.dispatchEvent(new Event('input', { bubbles: true }));
    }
    // Leaving for the next step and coming back draws the fields anew, so the text has to come
    // from what was kept. That is also why they are looked up again afterwards.
    for (const at of [step + 1, step]) await run(call('qzwGo', at));
    for (const [id, text] of Object.entries(typed)) expect($<HTMLInputElement>(id)!.value).toBe(text);
    await run(call(button));
    expect(await saved()).toMatchObject(taken);
  },
);

test('what is refused is named with its step, also while it is tried again, and Publish leads there', async () => {
  const { town } = await openWizard();
  await press('Sunset sail');
  await vi.waitFor(() => expect(qzwSess!.step).toBe(2));
  const draft = qzwSess!.it!;
  // A time that cannot be read: the server refuses it, and the refusal has to be remembered for
  // the last step.
  qzwQueue({ times: 'Sunset' });
  await qzwSaved(draft);
  // The delay keeps the next try under way while step 9 is drawn, so the reason must be shown
  // before a new answer is there.
  await town.fail({ path: `wiz/items/${draft.id}`, delay: 1000 });
  await run(call('qzwGo', 9));
  const named = 'Start times: Write times like 09:00 or 4:30 pm — fix in step 7';
  expect($('qzwB')).toHaveTextContent(named);
  // Puts a photo straight into the line of waiting ones, without choosing or sending any.
  lineOf(draft).list.push({ file: new File([], 'a.jpg'), name: 'a.jpg' });
  await town.mend();
  await run(call('qzwGo', 9));
  expect($('qzwB')).toHaveTextContent('A photo — on its way');
  // The refused step must not carry the tick of a finished one.
  expect($('qzwTabs')).not.toHaveTextContent('✓ 7.');
  await press('Publish');
  await vi.waitFor(() =>
    expect(document.querySelector('#qzwB [name="times"]')).toHaveAttribute('aria-invalid'),
  );
});

/** The price of a live listing, as it is typed and as guests have it. */
async function openPrice() {
  // The same live listing that the sample town holds, opened at the step with its price. `open` is
  // handed out so that a case can come back to it after closing, and `inForce` reads the price
  // from the server.
  const { saved } = await openWizard();
  const { srvId } = DB.items.find(({ name }) => name === 'Evening dhow from the town steps')!;
  const open = async (): Promise<void> => {
    await run(call('qzwOpen', { id: srvId, step: 7 }));
    await vi.waitFor(() => expect(field('Price')).toBeDefined());
  };
  await open();
  return { open, inForce: async () => (await saved()).price };
}

test('a price that is being typed is in force once its person says so, whoever calls or waits meanwhile', async () => {
  const { open, inForce } = await openPrice();
  const before = await inForce();
  // Neither going on nor a change of visibility may send this price. The server still has the old
  // one, while the page says that something is unsaved and shows what was typed.
  type('Price', '7');
  await press('Next');
  document.dispatchEvent(new Event('visibilitychange'));
  expect(await inForce()).toBe(before);
  expect($('qzwF')).toHaveTextContent('Not saved yet');
  expect($('qzwF')).toHaveTextContent('Price KES 7');
  await press('Change it for guests');
  // A price of 7 is asked about once more, here and at the publishing button. Further down, 7500
  // goes through at the first press.
  await vi.waitFor(() => expect($('qzwF')).toHaveTextContent('Tap again: KES 7'));
  await run(call('qzwGo', 9));
  const publish = $('qzwF')!.querySelector<HTMLElement>(':scope > .btn:last-child')!;
  publish.click();
  await vi.waitFor(() => expect(publish).toHaveTextContent('Tap again: KES 7'));

  // The first press warns that something is unsaved, and the second closes. The typed price is
  // then gone and the old one stands in the field.
  await press('Close');
  await vi.waitFor(() => expect($('toast')).toHaveTextContent('This is not saved yet'));
  await new Promise(done => setTimeout(done, 600));
  await press('Close');
  await open();
  expect(field('Price').value).toBe(String(before));

  type('Price', '7500');
  await press('Change it for guests');
  await vi.waitFor(async () => expect(await inForce()).toBe(7500));
  expect($('qzwF')).not.toHaveTextContent('Not saved yet');

  // A word that was left beside its button has nothing to do with what guests see.
  holdTyped({ amenity: 'Roof' });
  await run(call('qzwGo', 9));
  await press('Hide from guests');
  // Stepping back from the question leaves the listing as it was, which the page says in words.
  await press('Back, change nothing');
  await vi.waitFor(() => expect($('qzwSt')).toHaveTextContent('Nothing was changed'));
  await press('Hide from guests');
  await decide('keep');
  await vi.waitFor(() => expect($('qzwSt')).toHaveTextContent('Hidden from guests'));
});

test('only its person throws away what waits: not the end of their sign-in, and another tab follows', async () => {
  const { open, inForce } = await openPrice();
  const before = field('Price').value;
  type('Price', '7500');
  // Ending the sign-in must leave the typed price on the phone, and opening the listing again
  // brings it back as unsaved.
  leaveAll();
  await open();
  expect(field('Price').value).toBe('7500');
  expect($('qzwF')).toHaveTextContent('Not saved yet');

  // A different query makes the browser load the module a second time with its own state, so it
  // can play the part of another tab.
  const tab = '/src/wizard/queue.ts?tab';
  const other = (await import(/* @vite-ignore */ tab)) as typeof import('./queue');
  const there = await other.readDraft(qzwSess!.it!.id);
  // A storage event does not fire in the window that made the change, so the case sends one for
  // each of the two keys itself.
  const heard = (): void => {
    for (const name of ['from', 'held'])
      dispatchEvent(new StorageEvent('storage', { key: `qz-plan:${SV.user!.id}:qzw-${name}-${there.id}` }));
  };
  // With the focus here the other tab's change takes away the notice but not the text being
  // written. Once the focus is gone, the field follows the other tab.
  const focus = vi.spyOn(document, 'hasFocus').mockReturnValue(true);
  other.dropHeld(there);
  heard();
  await vi.waitFor(() => expect($('qzwF')).not.toHaveTextContent('Not saved yet'));
  // Whoever is writing here goes on.
  expect(field('Price').value).toBe('7500');
  focus.mockReturnValue(false);
  heard();
  await vi.waitFor(() => expect(field('Price').value).toBe(before));
  // The other tab now saves a price of its own, which has to appear here as well as on the server.
  other.qzwQueue({ price: 8000 }, there, true);
  expect(await other.qzwSaved(there)).toBe(true);
  heard();
  await vi.waitFor(() => expect(field('Price').value).toBe('8000'));
  expect(await inForce()).toBe(8000);
});

test('what guests need of a live listing is asked for at the field that was emptied', async () => {
  await openPrice();
  const price = field('Price').value;
  type('Price', '');
  await press('Change it for guests');
  // Looked up at each use, because the note beside the field comes and goes.
  const note = () => field('Price').closest('.field')!.nextElementSibling;
  await vi.waitFor(() => expect(note()).toHaveTextContent('Guests need this: The price'));
  // Filling the field again takes the note away without another press.
  type('Price', price);
  expect(note()).not.toHaveTextContent('Guests need this');
});

test('a price is taken as people write it', async () => {
  const { inForce } = await openPrice();
  // Currency, comma and the closing stroke are ignored, which leaves 5200. The owner gets 4,680 of
  // it, which is 520 or a tenth less.
  type('Price', 'KES 5,200/-');
  expect($('qzwGets')).toHaveTextContent('You get KES 4,680');
  await press('Change it for guests');
  await vi.waitFor(async () => expect(await inForce()).toBe(5200));
  // Nobody pays for it here any more.
  field('How guests book').value = 'info';
  // Choosing from code fires no event either, so the change is announced by hand.
  field('How guests book').dispatchEvent(new Event('change', { bubbles: true }));
  expect($('qzwGets')).toHaveTextContent('');
});
