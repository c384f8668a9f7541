/*
 * Drives the office sheet against a test town and checks both what the screen says and what the
 * server has kept. Each test begins with atWork, which makes a new town and signs somebody in, and
 * then opens a tab through the same operation that the buttons use. The sheet and the toasts
 * change after a request has been answered, so a step waits for its words before the next one
 * touches the page.
 */
import { expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { installHire } from '../install';
import type { HireServices, OfficeWorker } from '../types';
import type { OfficeHire } from './state';

openWith(installServer, installPlaces, installHire);

const sheet = (): HTMLElement => document.querySelector('#sheetInner')!;
/**
 * The check is repeated until it passes or ten seconds are over, because the sheet is drawn after
 * the server's answer.
 */
const reads = (text: string) => vi.waitFor(() => expect(sheet().innerText).toContain(text), 10_000);
const toasts = (text: string) =>
  vi.waitFor(() => expect(document.querySelector('#toast')!.textContent).toContain(text), 10_000);
/**
 * Looks the fields up anew at each call, as a redrawn sheet may hold other elements.
 */
const inputs = (): HTMLInputElement[] => [...sheet().querySelectorAll('input')];

async function atWork(email: string) {
  const town = freshTown();
  await town.set({ playing: { host: 'silent' } });
  const who = await town.as(email);
  SV.token = who.token;
  await svInit();
  return { town, who };
}

test('an admin changes one rate, an empty price or half of one is not taken, and an agent changes none', async () => {
  const { town, who } = await atWork('admin@zandrel.example');
  const before = (await who.ask('GET', 'hire/services')) as HireServices;
  await run(call('hireTeam', 'rates'));
  await reads('Save rates');
  const [first, second] = inputs();
  first!.value = '';
  await press('Save rates');
  await reads('Type the price in whole shillings');
  // Half a price is asked about.
  first!.value = '13';
  await press('Save rates');
  first!.value = '1300';
  // The button still asks about 13 although the field now holds 1300. The check below expects
  // 1300, so what counts is the field at the second tap.
  await press('Tap again: KES 13');
  await toasts('Rates saved');
  const after = (await who.ask('GET', 'hire/services')) as HireServices;
  const [old, now] = [before, after].map(({ services }) => services[0]!.rates);
  // One price differs and the other rates of this service must come back exactly as they were.
  expect(now).toEqual([{ ...old![0], price: 1300 }, ...old!.slice(1)]);
  expect(second!.value).toBe(String(old![1]!.price));

  const agent = await town.as('agent@zandrel.example');
  // The server has to refuse an agent by itself, as the disabled fields below exist on the screen
  // alone.
  expect(await agent.ask('PUT', 'team/rates', { rates: [] })).toHaveProperty('error');
  signedIn(agent);
  await run(call('hireTeam', 'rates'));
  await reads('Only admins change the rates.');
  expect(inputs().every(({ disabled }) => disabled)).toBe(true);
});

test('a request is confirmed with a chosen person only, and both get a note', async () => {
  const { town, who } = await atWork('agent@zandrel.example');
  const guest = await town.as('new@zandrel.example');
  const wish = { service: 'tutor', date_from: '2099-01-01', days: 1, phone: '0700000009' };
  const { code } = (await guest.ask('POST', 'hire', wish)) as { code: string };
  // Confirming without a worker is refused by the server too, apart from the check on the card.
  expect(await who.ask('PATCH', `team/hire/${code}`, { status: 'confirmed' })).toHaveProperty('error');
  await run(call('hireTeam', 'hires'));
  await reads(code);
  const card = sheet().querySelector(`[data-code="${code}"]`)!;
  // The first button of a new request is Confirm, because its steps begin with confirmed.
  card.querySelector('button')!.click();
  await toasts('Pick a person first');
  const choice = card.querySelector('select')!;
  choice.value = [...choice.options].find(({ text }) => text.startsWith('Grace'))!.value;
  // The same card can be used again: without a chosen person hireTeamSet returns before it sends
  // or redraws anything.
  card.querySelector('button')!.click();
  await toasts('SMS sent to both');
  const { hires } = (await who.ask('GET', 'team/hire')) as OfficeHire;
  expect(hires.find(hire => hire.code === code)).toMatchObject({
    status: 'confirmed',
    worker: { name: 'Grace Achieng' },
  });
  const { notes } = (await guest.ask('GET', 'me/notes')) as { notes: object[] };
  expect(notes).toHaveLength(1);
});

test('a foreign number stays whole when somebody is saved, and so does the photo', async () => {
  const { town, who } = await atWork('agent@zandrel.example');
  const { workers } = (await who.ask('GET', 'team/hire')) as OfficeHire;
  // This has to be Omar Kassim, since open finds him by name and saved by this id.
  const { id, photo } = workers[1]!;
  const open = async () => {
    await run(call('hireTeam', 'people'));
    await reads('Omar Kassim');
    await press('Omar Kassim');
    await reads('Edit Omar Kassim');
  };
  const saved = async (): Promise<OfficeWorker> =>
    ((await who.ask('GET', 'team/hire')) as OfficeHire).workers.find(one => one.id === id)!;
  await open();
  inputs().find(({ name }) => name === 'phone')!.value = '+49 170 1234567';
  await press('Save');
  await toasts('Saved');
  // The old form also contains his name, so without this wait the next open could take it for the
  // list.
  await vi.waitFor(() => expect(sheet().innerText).not.toContain('Edit Omar Kassim'));
  await open();
  // A colleague writes where he lives meanwhile.
  const { hire_workers: all } = (await town.records()) as { hire_workers: OfficeWorker[] };
  // The open form still holds the old area. Saving the languages from it must not write that old
  // area over Pate.
  await town.set({ hire_workers: all.map(one => (one.id === id ? { ...one, area: 'Pate' } : one)) });
  inputs().find(({ name }) => name === 'languages')!.value = 'Kiswahili';
  await press('Save');
  await vi.waitFor(async () =>
    expect(await saved()).toMatchObject({
      phone: '491701234567',
      photo,
      area: 'Pate',
      languages: 'Kiswahili',
    }),
  );
});
