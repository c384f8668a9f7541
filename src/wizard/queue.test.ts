/*
 * Checks the save queue of the wizard against a sample town that can drop, delay, hold or refuse
 * requests. Each test begins with a new draft, changes it through the queue and looks at the
 * outcome in the draft, the news, localStorage or on the server. qzwSaved tells whether what could
 * be sent was saved; what is merely held does not count against it. A reload or a second tab is
 * played by importing the queue module under another query string.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { freshTown } from '../../test/town';
import { goesOnWriting } from '../server/account/person';
import { api } from '../server/requests/api';
import { notTaken } from '../server/requests/outbox';
import { SV } from '../server/state';
import { html, join } from '../shell/markup';
import { draw } from '../shell/page';
import {
  forgetDraft,
  heldOf,
  holdTyped,
  keepDraft,
  onSaveNews,
  qzwFlushAll,
  qzwHold,
  qzwQueue,
  qzwSaved,
  readDraft,
  refusals,
  type SaveNews,
} from './queue';
import { setSession, type WizardSession } from './state';
import type { ListingDraft } from './types';
import { withUnsent } from './unsent';

let town: ReturnType<typeof freshTown>;
let draft: ListingDraft;
let news: SaveNews[];

beforeEach(async () => {
  draw(document.body, html`<div id="frame"></div>`);
  town = freshTown();
  SV.token = (await town.as('captain@zandrel.example')).token;
  draft = keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'boats.sunset' }));
  news = [];
  onSaveNews((_, one) => news.push(one));
});

// Each town counts its listings anew.
afterEach(() => forgetDraft(draft));

/**
 * Only the PATCH requests, each with its body spread beside the status, so that a test sees what
 * was sent and how often.
 */
const saves = async () =>
  (await town.received())
    .filter(({ method }) => method === 'PATCH')
    .map(({ body, status }) => ({ status, ...JSON.parse(body!) }));
const onServer = (): Promise<ListingDraft> => api('GET', `wiz/items/${draft.id}`);
const onPhone = () => JSON.parse(localStorage.getItem(`qzw-pending-${draft.id}`) ?? 'null');

test('what is typed and ticked goes out once, after the last key', async () => {
  // Five changes follow each other without a wait. The later title and the later list replace the
  // earlier ones, and both fields share one request.
  for (const title of ['M', 'Mo', 'Moon']) qzwQueue({ title }, draft);
  for (const languages of [['English'], ['English', 'German']]) qzwQueue({ attrs: { languages } }, draft);
  await vi.waitFor(() => expect(news.at(-1)).toBe('saved'));
  expect(await saves()).toEqual([
    { status: 200, mark: expect.any(String), title: 'Moon', attrs: { languages: ['English', 'German'] } },
  ]);
});

test('changes made before and during a request that finds no signal are kept, and sent with the next', async () => {
  // The request is lost on its way after 200 ms, which leaves time to change the capacity while it
  // is still out.
  await town.fail({ drop: 'before', delay: 200 });
  qzwQueue({ title: 'Moonrise sail', attrs: { capacity: 8, jetty: 'Shela' } }, draft);
  const saved = qzwSaved(draft);
  qzwQueue({ attrs: { capacity: 12 } }, draft);
  expect(await saved).toBe(false);
  expect(news.at(-1)).toBe('no signal');
  // attrs are merged key by key: capacity went from 8 to 12, and the jetty of the first change is
  // still there.
  expect(onPhone()).toEqual({ title: 'Moonrise sail', attrs: { capacity: 12, jetty: 'Shela' } });

  await town.mend();
  qzwFlushAll();
  expect(await qzwSaved(draft)).toBe(true);
  expect(onPhone()).toBeNull();
  expect(await onServer()).toMatchObject({ title: 'Moonrise sail', attrs: { capacity: 12, jetty: 'Shela' } });
});

// 500 and 429 pass by themselves: the title is kept and goes along with the next change. 400 is a
// refusal: the title stays out of later saves, so the server still says 'Untitled' until qzwSaved
// asks for it again.
test.each([
  { status: 500, told: 'no answer', kept: true },
  { status: 429, told: 'no answer', kept: true },
  { status: 400, told: { refused: 'Out of order', fields: ['title'] }, kept: false },
])('a save that is answered $status', async ({ status, told, kept }) => {
  await town.fail({ status, path: `wiz/items/${draft.id}` });
  qzwQueue({ title: 'Moonrise sail' }, draft);
  expect(await qzwSaved(draft)).toBe(false);
  expect(news.find(one => one !== 'saving')).toEqual(told);
  // A later change does not bring the refused one along; publishing asks for it once more.
  await town.mend();
  qzwQueue({ description: 'Under the first stars' }, draft);
  await vi.waitFor(async () => expect((await onServer()).description).toBe('Under the first stars'));
  expect((await onServer()).title).toBe(kept ? 'Moonrise sail' : 'Untitled');
  expect(draft.title).toBe('Moonrise sail');
  expect(await qzwSaved(draft)).toBe(true);
  expect((await onServer()).title).toBe('Moonrise sail');
});

test.each([
  ['a town that names the field', undefined],
  ['a town that names none', { path: 'wiz/items', status: 400, error: 'Not like this', times: 1 }],
])('what is refused holds back itself alone, and stays on the phone: %s', async (_, fault) => {
  // In the second case the town first answers 400 once without naming a field. Only a further
  // request meets its own check, which names the times.
  if (fault) await town.fail({ ...fault, path: `wiz/items/${draft.id}` });
  const typed = { title: 'Moonrise sail', price: 2500, times: 'Sunset', attrs: { capacity: 8 } };
  qzwQueue(typed, draft);
  expect(await qzwSaved(draft)).toBe(false);
  expect(news.at(-1)).toEqual({ refused: 'Write times like 09:00 or 4:30 pm', fields: ['times'] });
  expect(await onServer()).toMatchObject({ ...typed, times: [] });
  // Another query string makes the browser load a fresh copy of the module with nothing in memory,
  // as after a reload. The flag keeps the two cases from sharing one copy.
  const reloaded = `/src/wizard/queue.ts?refused${Boolean(fault)}`;
  const { readDraft, saveHeld } = (await import(/* @vite-ignore */ reloaded)) as typeof import('./queue');
  const again = await readDraft(draft.id);
  // The refused times come back from the phone with the draft, and saving them fails again, as
  // 'Sunset' is still no time.
  expect([again.times, await saveHeld(again)]).toEqual(['Sunset', false]);
});

test('what guests see changes as a whole or not at all, and a later refusal is told with its words', async () => {
  // A listener that returns false has not shown the news, so the refusal has to turn up in
  // notTaken, together with the words that were typed.
  onSaveNews(() => false);
  const live = keepDraft({ ...(await onServer()), status: 'live' });
  await town.fail({ path: `wiz/items/${draft.id}`, method: 'PATCH', status: 400, error: 'No', times: 1 });
  qzwQueue({ price: 4000, title: 'Moonrise sail' }, live, true);
  expect(await qzwSaved(live)).toBe(false);
  // A draft would try again with the rest. Here one request is the limit, since a second one could
  // show guests half of the change.
  expect(await saves()).toHaveLength(1);
  await vi.waitFor(() =>
    expect(notTaken()).toMatchObject([{ why: 'No', d: { text: '4000\nMoonrise sail' } }]),
  );
});

test('what is chosen back in a live listing waits for no button, and half of a place goes with the other', async () => {
  const live = keepDraft({ ...(await onServer()), status: 'live', price: 2500, lat: -2.28, lng: 40.9 });
  qzwQueue({ price: 4000, attrs: { jetty: 'Shela' } }, live);
  qzwQueue({ price: 2500 }, live);
  // The price is back at the 2500 that the live listing has, so only the jetty still waits.
  expect(heldOf(live)?.held).toEqual({ attrs: { jetty: 'Shela' } });
  qzwQueue({ attrs: { jetty: '' } }, live);
  // An empty jetty is the same as none. Nothing differs any more, and the held entry leaves both
  // the memory and the phone.
  expect([heldOf(live), localStorage.getItem(`qzw-held-${draft.id}`)]).toEqual([undefined, null]);
  qzwQueue({ lat: -2.28, lng: 40.91 }, live);
  // Only lng differs from the live listing, yet lat is held with it, because one coordinate alone
  // is no place.
  expect(heldOf(live)?.held).toEqual({ lat: -2.28, lng: 40.91 });
});

test('an answer never takes away what was changed meanwhile, nor what cannot be sent yet', async () => {
  qzwQueue({ amenities: ['Shade'] }, draft);
  let saved: Promise<boolean> | undefined;
  const save = (): void => {
    saved = qzwSaved(draft);
    qzwHold({ seasons: { high: { pct: 20 } } }, draft);
  };
  // The answer to the first save knows only 'Shade'. 'Water' is added before that answer arrives
  // and must outlive it, just like the seasons held in save.
  await town.late(`wiz/items/${draft.id}`, save, () =>
    qzwQueue({ amenities: [...draft.amenities, 'Water'] }, draft),
  );
  await vi.waitFor(() => expect(news).toContain('saved'));
  expect(draft).toMatchObject({ amenities: ['Shade', 'Water'], seasons: { high: { pct: 20 } } });
  expect(await saved).toBe(true);
  expect(await onServer()).toMatchObject({ amenities: ['Shade', 'Water'], seasons: {} });
});

test('two people change one listing, one of them without signal: neither loses a change without knowing', async () => {
  // A second sign-in of the same account plays the other person. Its price clashes with the one
  // typed here; its description does not, and has to survive.
  const other = await town.as('captain@zandrel.example');
  const change = (body: object) => other.ask('PATCH', `wiz/items/${draft.id}`, body);
  setSession({ it: draft } as WizardSession);
  await town.fail({ drop: 'before' });
  qzwQueue({ price: 4000, attrs: { capacity: 8 } }, draft);
  qzwHold({ seasons: { high: { pct: 20 } } }, draft);
  holdTyped({ amenity: 'Roof' }, draft);
  expect(await qzwSaved(draft)).toBe(false);
  await town.mend();
  await change({ price: 5000, description: 'Under the first stars' });
  // The app was closed meanwhile: only what the phone keeps is left.
  const reloaded = '/src/wizard/queue.ts?reloaded';
  const {
    readDraft,
    typedOf,
    qzwSaved: saved,
  } = (await import(/* @vite-ignore */ reloaded)) as typeof import('./queue');
  const again = await readDraft(draft.id);
  expect(again.seasons).toEqual({ high: { pct: 20 } });
  expect(typedOf(again)).toEqual({ amenity: 'Roof' });
  // The question is asked only for the listing that is open, so the session needs the reloaded
  // draft before anything can be chosen.
  setSession({ it: again } as WizardSession);
  await vi.waitFor(() => expect(document.querySelector('#qzchg')).toHaveTextContent('KES 5,000'));
  expect(await onServer()).toMatchObject({ price: 5000 });
  // 'own' keeps the price typed here, and the button after it confirms the choice; until then the
  // server stays at 5000.
  document.querySelector<HTMLElement>('#qzchg [value="own"]')!.click();
  document.querySelector<HTMLElement>('#qzchg .btn')!.click();
  expect(await saved(again)).toBe(true);
  setSession(null);
  expect(await onServer()).toMatchObject({
    price: 4000,
    description: 'Under the first stars',
    attrs: { capacity: 8 },
  });
});

test('a change that waits for a choice is not told as one that is on its way', async () => {
  const other = await town.as('captain@zandrel.example');
  await other.ask('PATCH', `wiz/items/${draft.id}`, { price: 5000 });
  qzwQueue({ price: 4000 }, draft);
  // No session has the listing open, so nobody can be asked: the save ends with false, and the
  // change is told as one that waits for a choice.
  expect(await qzwSaved(draft)).toBe(false);
  expect(join(withUnsent([])).text).toContain('choose what stays');
  setSession({ it: draft } as WizardSession);
  // Not awaited here, because the save ends only after the question below is answered.
  const saved = qzwSaved(draft);
  await vi.waitFor(() => document.querySelector<HTMLElement>('#qzchg [value="own"]')!.click());
  document.querySelector<HTMLElement>('#qzchg .btn')!.click();
  expect([await saved, withUnsent([])]).toEqual([true, []]);
  setSession(null);
});

test('what somebody else has changed beside it holds up no change of a listing that is closed', async () => {
  const other = await town.as('captain@zandrel.example');
  await other.ask('PATCH', `wiz/items/${draft.id}`, { price: 5000 });
  qzwQueue({ title: 'Moonrise sail' }, draft);
  // Clashes are counted by field: the price changed there and the title here, so the save needs no
  // question.
  expect([await qzwSaved(draft), withUnsent([])]).toEqual([true, []]);
  expect(await onServer()).toMatchObject({ title: 'Moonrise sail', price: 5000 });
});

test('what a colleague has written stays until it is said otherwise', async () => {
  const other = await town.as('captain@zandrel.example');
  await other.ask('PATCH', `wiz/items/${draft.id}`, { title: 'Sunrise sail' });
  setSession({ it: draft } as WizardSession);
  qzwQueue({ title: 'Moonrise sail', times: 'Sunset' }, draft);
  const answer = async (tap: string): Promise<void> => {
    // Keeps the parent of the form and looks up each tap inside it anew, so that 'a then b' still
    // works when the first tap redraws the form.
    const question = await vi.waitFor(() => document.querySelector('#qzchg form')!.parentElement!);
    for (const one of tap.split(' then ')) question.querySelector<HTMLElement>(one)!.click();
  };
  const first = qzwSaved(draft);
  // This button puts the choice off: the save ends with false and the clash remains.
  await answer('[type="button"]');
  expect(await first).toBe(false);
  // Read anew, it is asked again; then another field is refused, and the rest goes once more.
  await readDraft(draft.id);
  const second = qzwSaved(draft);
  // 'there' takes the title of the colleague. The save is still false, because 'Sunset' is refused
  // as a time and the server keeps an empty list.
  await answer('[value="there"] then .btn');
  expect(await second).toBe(false);
  expect(await onServer()).toMatchObject({ title: 'Sunrise sail', times: [] });
  setSession(null);
});

test('what was typed without signal in two tabs goes out whole, though the phone has ended both', async () => {
  const load = (tab: string) =>
    import(/* @vite-ignore */ `/src/wizard/queue.ts?${tab}`) as Promise<typeof import('./queue')>;
  // Each copy of the module has its own memory, as a tab has; the two share only what lies in
  // localStorage.
  const [first, second] = [await load('first'), await load('second')];
  const answer = await onServer();
  const [here, there] = [first.keepDraft(answer), second.keepDraft(answer)];
  await town.fail({ drop: 'before' });
  first.qzwQueue({ title: 'Moon' }, here);
  // The second tab takes in the answer of the server between two changes of the first, which must
  // not wipe what the first has left on the phone.
  second.keepDraft(answer);
  first.qzwQueue({ title: 'Moonrise sail' }, here);
  second.qzwQueue({ price: 4000 }, there);
  for (const saved of [first.qzwSaved(here), second.qzwSaved(there)]) expect(await saved).toBe(false);
  expect(onPhone()).toEqual({ title: 'Moonrise sail', price: 4000 });
  await town.mend();
  // This copy starts with nothing in memory, so what it sends can only come from the phone.
  const third = await load('third');
  expect(await third.qzwSaved(await third.readDraft(draft.id))).toBe(true);
  expect(await onServer()).toMatchObject({ title: 'Moonrise sail', price: 4000 });
});

test('a draft opens while a change of it hangs, and no older answer takes the place of what was saved', async () => {
  // The PATCH gets no answer until mend is called, so the save hangs while the draft is read.
  await town.fail({ path: `wiz/items/${draft.id}`, method: 'PATCH', held: true, times: 1 });
  qzwQueue({ title: 'Moonrise sail' }, draft);
  const saved = qzwSaved(draft);
  await vi.waitFor(async () => expect(await town.hasHeard(`wiz/items/${draft.id}`)).toBe(true));
  expect((await readDraft(draft.id)).title).toBe('Moonrise sail');
  const { fetch } = window;
  // Puts the answers in the awkward order: the listing is fetched while the title is not saved
  // yet, then the PATCH is let through and awaited, and only then is the older answer handed over.
  // It must not bring the old title back.
  vi.spyOn(window, 'fetch').mockImplementationOnce(async (...asked) => {
    const answer = await fetch(...asked);
    await town.mend();
    await saved;
    return answer;
  });
  expect((await readDraft(draft.id)).title).toBe('Moonrise sail');
  expect((await onServer()).title).toBe('Moonrise sail');
});

test('a place that was refused is one thing to mend', async () => {
  await town.fail({ path: `wiz/items/${draft.id}`, status: 400, error: 'Not there', times: 1 });
  qzwQueue({ lat: -2.27, lng: 40.9 }, draft);
  await qzwSaved(draft);
  // Both coordinates were sent and refused, but they are told once, under lat.
  expect(refusals(draft)).toEqual([['lat', 'Not there']]);
});

test('what somebody typed without signal is not sent by the next one on this phone', async () => {
  const captain = await town.as('captain@zandrel.example');
  const guest = await town.as('guest@zandrel.example');
  const enter = ({ token, user }: typeof guest) => Object.assign(SV, { token, user });
  enter(captain);
  const own = keepDraft(await api<ListingDraft>('GET', `wiz/items/${draft.id}`));
  await town.fail({ drop: 'before' });
  qzwQueue({ title: 'Moonrise sail' }, own);
  expect(await qzwSaved(own)).toBe(false);
  await town.mend();
  enter(guest);
  qzwFlushAll();
  // own is still in memory, as the page was not loaded anew. Neither the flush nor this save may
  // send it in the name of the guest.
  expect(await qzwSaved(own)).toBe(false);
  expect((await saves()).filter(({ title }) => title)).toEqual([]);
  enter(captain);
  expect(await qzwSaved(own)).toBe(true);
  expect((await onServer()).title).toBe('Moonrise sail');
  // Who goes on writing and who is signed in outlast a test, so both are reset for the next one.
  goesOnWriting();
  SV.user = null;
});

test('whoever goes on typing after the server has ended their sign-in loses nothing', async () => {
  const captain = await town.as('captain@zandrel.example');
  const enter = ({ token, user }: typeof captain) => Object.assign(SV, { token, user });
  enter(captain);
  const own = keepDraft(await api<ListingDraft>('GET', `wiz/items/${draft.id}`));
  // Has to name the captain before the sign-in is emptied, so that the change typed afterwards
  // still belongs to somebody.
  goesOnWriting(captain.user.id);
  Object.assign(SV, { token: '', user: null });
  qzwQueue({ title: 'Moonrise sail' }, own);
  expect(await qzwSaved(own)).toBe(false);
  // The title lives on in the draft, while onPhone finds nothing under its key and no PATCH goes
  // out. It is sent once the captain is signed in again.
  expect([own.title, news.at(-1), onPhone()]).toEqual(['Moonrise sail', 'no answer', null]);
  expect(await saves()).toEqual([]);
  enter(captain);
  expect(await qzwSaved(own)).toBe(true);
  expect((await onServer()).title).toBe('Moonrise sail');
  SV.user = null;
});

test('a change whose answer was lost is no colleague’s', async () => {
  setSession({ it: draft } as WizardSession);
  // The town saves the 4000 and only its answer is lost. Its price then differs from the last one
  // this phone was told, though the phone itself has changed it.
  await town.fail({ path: `wiz/items/${draft.id}`, drop: 'after', times: 1 });
  qzwQueue({ price: 4000 }, draft);
  expect(await qzwSaved(draft)).toBe(false);
  qzwQueue({ price: 4500 }, draft);
  expect(await qzwSaved(draft)).toBe(true);
  // No question was drawn: the 4000 counts as the phone's own, and 4500 simply follows it.
  expect([(await onServer()).price, document.querySelector('#qzchg')]).toEqual([4500, null]);
  setSession(null);
});
