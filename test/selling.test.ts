/*
 * Follows a listing from the captain who makes it, through the team that approves it and the guest
 * who pays, back to the captain who confirms. One app plays all the roles, signing in anew for
 * each, so the steps have to keep their order. Some answers go straight to the server or into
 * fields by script, and the rest is tapped as a person would. The season's price is the thread: it
 * is entered by the captain, paid by the guest and read from the order at the end.
 */
import { expect, test } from 'vitest';
import { nice, townDay } from '../src/shell/calendar/dates';
import { type App, ask, openApp, signIn } from './journey';

/**
 * Fixed once for the file, so that the season and the guest's booking mean the same day.
 */
const day = townDay(5);

/** The answers that a sail needs beside its name and price; the wizard's own tests give them by hand. */
const WHOLE = {
  description: 'Out behind Manda, with chai and fruit on board.',
  area: 'Shela',
  lat: -2.2945,
  lng: 40.9163,
  unit: 'per person',
  times: '16:30',
  attrs: { capacity: 12, duration: 120, jetty: 'Shela', pol_cancel: 'Half is paid back' },
};

/** Sends them, with a photo that is painted here. */
const complete = (app: App, id: number) =>
  app.run(`(async () => {
    const canvas = document.createElement('canvas');
    canvas.getContext('2d').fillRect(0, 0, 9, 9);
    const photo = new FormData();
    photo.append('photo', await new Promise(done => canvas.toBlob(done, 'image/jpeg')), 'sail.jpg');
    const headers = { 'X-QZ-Token': localStorage.getItem('qz-token') };
    const uploaded = await fetch('${app.server}/api/upload', { method: 'POST', headers, body: photo });
    const body = JSON.stringify({ ...${JSON.stringify(WHOLE)}, photos: [(await uploaded.json()).url] });
    await fetch('${app.server}/api/wiz/items/${id}', { method: 'PATCH', headers, body });
  })()`);

/** Types into the fields of the first season. */
const season = (app: App, ...values: string[]) =>
  app.run(`${JSON.stringify(values)}.forEach((value, i) => {
    const input = document.querySelectorAll('.qzw-sea input')[i];
    input.value = value;
    input.dispatchEvent(new Event('input', { bubbles: true }));
  })`);

/** The card of something stays when it is approved, and takes no more taps. */
const approve = (app: App, name: string) =>
  app.run(`(async () => {
    const card = [...document.querySelectorAll('.ap-c')].find(one => one.textContent.includes('${name}'));
    card.querySelector('button').click();
    while (!card.matches('.done')) await new Promise(done => setTimeout(done, 100));
  })()`);

test('a captain lists a sail, the team approves it, a guest pays the high-season price, the captain confirms', async () => {
  const app = await openApp();
  await ask(app, 'test/town', { playing: { host: 'silent', beat: 500 } });
  await signIn(app, 'salama@zandrel.example');
  await app.open('v322Add');
  await app.fill('Your business name', 'Salama Sails');
  await app.tap('Boat trips & things to do');
  await app.fill('Phone', '0712 000 111');
  await app.tap('Next: add my listing');
  await app.see('What are you listing?');
  await app.tap('Sunset sail');
  await app.fill('What is the trip called?', 'Moonrise sail');
  await app.see('Saved ✓');
  // Asked for only after "Saved ✓", when the server has the draft. Its id is needed to send the
  // other answers and to open the wizard again.
  const [{ id }] = await ask<[{ id: number }]>(app, 'api/wiz/drafts');
  // This changes the draft on the server behind the page's back. The reload after it makes the
  // page start from the completed draft and not from what it still held.
  await complete(app, id);
  await app.reload();
  await app.open('qzwOpen', { id, step: 7 });
  await app.fill('Price (KES)', '3500');
  // Fills the first three fields in order: first day, last day and 20 percent. The guest's day is
  // the first of the season, so 3,500 becomes 3,500 × 1.2 = 4,200.
  await season(app, day, townDay(6), '20');
  await app.see('Saved ✓');
  await app.open('qzwGo', 9);
  await app.tap('Publish');
  await app.see('Sent for approval ✓');

  await signIn(app, 'agent@zandrel.example');
  for (const way of ['Me', 'Business', 'Approve']) await app.tap(way);
  await app.see('Moonrise sail');
  // The business and its sail are two cards, and each is approved by itself. The script goes on
  // only when the card is marked as done.
  await approve(app, 'Salama Sails');
  await approve(app, 'Moonrise sail');

  await signIn(app, 'guest@zandrel.example');
  await app.tap('Search Zandrel');
  await app.fill('Search everything in Zandrel', 'moonrise');
  await app.tap('Moonrise sail');
  // The button still names the plain price, as no day has been chosen yet. The higher one shows
  // after the day is tapped.
  await app.tap('Book · KES 3,500 per person · Moonrise sail');
  await app.tap(nice(day));
  await app.see('KES 4,200');
  await app.tap('Book');
  await app.see('Cancellation: Half is paid back');
  // The box is ticked between the two taps on Book, once the captain's own cancellation terms have
  // been seen.
  await app.run(`document.querySelector('#sheet2 [type=checkbox]').click()`);
  await app.tap('Book');
  await app.fill('Phone for M-Pesa and WhatsApp', '0712 345 678');
  await app.tap('Pay with M-Pesa KES 4,200');
  await app.see('Your Zandrel trip is booked');

  await signIn(app, 'salama@zandrel.example');
  for (const way of ['Me', 'Business', 'Bookings']) await app.tap(way);
  await app.see('KES 4,200');
  await app.tap('Confirm');
  await app.see('Updated');
  const [order] = await ask<[{ status: string; amount: number }]>(app, 'api/provider/orders');
  // The server keeps the amount as a number, so this checks the price itself and not only how it
  // is written on the screen.
  expect(order).toMatchObject({ status: 'confirmed', amount: 4200 });
  await app.close();
});
