/*
 * Shows one piece of text full of markup in four places, an area, a server's answer, a person and
 * a listing, and checks each time that it stays text.
 */
import { expect, test } from 'vitest';
import { openApp } from './journey';

const TEXT = `"><img src=x onerror=alert(1)>'`;

test('what people and the server write shows as text', async () => {
  const app = await openApp('', 'hostile');
  // Waits for the text first: counting images before it is drawn would give 0 whatever happens
  // later.
  const shows = async (): Promise<void> => {
    await app.see(TEXT);
    expect(await app.run(`document.querySelectorAll('img[src="x"]').length`)).toBe(0);
  };

  // A pilot area.
  await shows();
  // An answer of the server.
  await app.open('openAccount', 'in');
  await app.tap('Continue with email');
  await app.fill('Your email', 'nobody');
  await app.tap('Email me a code');
  await shows();
  // A person.
  await app.fill('Your email', 'guest@zandrel.example');
  await app.tap('Email me a code');
  await app.see('Code sent to');
  await app.run(`document.querySelector('#sheet2Inner form').requestSubmit()`);
  await app.see('Marhalo, ');
  await app.open('go', 'mimi');
  await shows();
  // A listing.
  await app.open('xPlace', 'item', 'port-zandrel');
  await shows();
  await app.close();
});
