/*
 * Drives the chat as its guest would, on the page, against a test town whose line can be broken
 * with fail and repaired with mend. Most tests start from longChat, where the captain writes
 * straight to the server, and compare the rows on the page with what the server holds. A message
 * that could not go out waits until v310Flush sends it again, so mend has to come before the
 * flush.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { press, shortPauses } from '../../../test/frame';
import { installMe } from '../../me/install';
import { v34Done } from '../../me/sign-in/signed-in';
import { keepWords } from '../../server/account/kept-words';
import { ntDrop } from '../../server/requests/not-taken';
import { notTaken } from '../../server/requests/outbox';
import { v310Flush } from '../../server/requests/resend';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import type { Chat, ChatThread } from '../types';

beforeAll(() => {
  shortPauses();
  openCommunity();
  installMe();
  keepWords();
});
// An open chat keeps asking for news; closing its sheet stops that before the next test.
afterEach(() => closeSheet());

const box = (): HTMLElement => $('chMsgs')!;
/**
 * Reads the page anew at each call, so that inside waitFor it sees rows drawn in the meantime.
 */
const rows = (text = ''): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>('#chMsgs li')].filter(row => row.textContent.includes(text));

/** A chat with 200 messages, as the guest and as the captain see it. */
async function longChat() {
  const { town, who } = await member();
  const captain = await town.as('captain@zandrel.example');
  const { id } = ((await captain.ask('GET', 'chats')) as ChatThread[])[0]!;
  const path = `chats/${id}`;
  await run(call('chatOpen', id));
  // Of the 200 messages only the latest 50 are drawn at first; waiting for them makes sure that
  // the chat is open.
  await vi.waitFor(() => expect(rows()).toHaveLength(50));
  // Goes past the page, so the guest sees it only with the next refresh.
  const write = (body: string): Promise<unknown> => captain.ask('POST', path, { body });
  // Skips the 200 messages that were there from the start and leaves what the test has added, in
  // its order.
  const written = async (): Promise<string[]> =>
    ((await who.ask('GET', path)) as Chat).messages.slice(200).map(({ body }) => body);
  return { town, path, write, written };
}

async function send(text: string): Promise<void> {
  // Setting the value raises no input event; a test that needs one fires it itself.
  $<HTMLInputElement>('chTxt')!.value = text;
  await press('Send');
}

test.each(['before', 'after'])(
  'a message whose line breaks %s it has arrived stands there once',
  async drop => {
    const { town, path, written } = await longChat();
    // With 'before' the request is lost on its way; with 'after' the server already has the
    // message and only its answer is lost, so sending it again must not store it twice.
    await town.fail({ path, drop });
    await send('Two of us eat no fish');
    await vi.waitFor(() => expect(rows('Two of us')[0]).toHaveTextContent('Waits for signal'), 10_000);
    await town.mend();
    await v310Flush();
    await vi.waitFor(() => expect(rows('Two of us')[0]).not.toHaveTextContent('Waits'), 10_000);
    expect(rows('Two of us')).toHaveLength(1);
    expect(await written()).toEqual(['Two of us eat no fish']);
  },
);

test('a message that is refused later says so, until its person has read why', async () => {
  const { town, path } = await longChat();
  await town.fail({ path, drop: 'before' });
  await send('Moonrise at nine?');
  await vi.waitFor(() => expect(rows('Moonrise')[0]).toHaveTextContent('Waits for signal'), 10_000);
  await town.mend();
  // Set only once the message waits, so that the refusal meets the second sending and not the
  // first; times: 1 lets later requests through.
  await town.fail({ path, method: 'POST', status: 403, error: 'This chat is closed', times: 1 });
  await v310Flush();
  await vi.waitFor(() => expect(rows('Moonrise')[0]).toHaveTextContent('This chat is closed'), 10_000);
  // Stands for the person having read the refusal; only then may the row go.
  for (const one of notTaken()) ntDrop(one.key);
  await vi.waitFor(() => expect(rows('Moonrise')).toEqual([]), 10_000);
});

test('what is written after a sign-in has ended goes out once its person is back', async () => {
  const { town, path } = await longChat();
  // Ends the sign-in on the server alone: SV still holds the old token, so the app has not been
  // told of it.
  await fetch(`${SV.base}/api/auth/logout`, { method: 'POST', headers: { 'X-QZ-Token': SV.token } });
  await send('Two of us eat no fish');
  // Sent while the first one still waits, to show that both go out in the order in which they were
  // written.
  await send('And one no nuts');
  await vi.waitFor(() => expect($('sheet2')).toHaveTextContent('Sign in'));
  const back = await town.as('guest@zandrel.example');
  await v34Done(back);
  await v310Flush();
  const { messages } = (await back.ask('GET', path)) as Chat;
  expect(messages.slice(200).map(({ body }) => body)).toEqual(['Two of us eat no fish', 'And one no nuts']);
  // The id is taken back out of the path: 'chats/12' would give 12.
  await run(call('chatOpen', Number(path.split('/')[1])));
  await vi.waitFor(() => expect(rows('And one no nuts')).toHaveLength(1));
});

test('a message that was sent without signal is not in the field when its chat is opened again', async () => {
  const { town, path, written } = await longChat();
  const offline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  await town.fail({ path, drop: 'before' });
  $<HTMLInputElement>('chTxt')!.focus();
  $<HTMLInputElement>('chTxt')!.value = 'Do you have hats?';
  // Fired by hand to stand for real typing, so that whatever keeps unsent words has had its chance
  // to keep these.
  $('chTxt')!.dispatchEvent(new Event('input', { bubbles: true }));
  await press('Send');
  await vi.waitFor(() => expect(rows('hats')[0]).toHaveTextContent('Waits for signal'), 10_000);
  closeSheet();
  offline.mockRestore();
  await town.mend();
  await v310Flush();
  await run(call('chatOpen', Number(path.split('/')[1])));
  await vi.waitFor(() => expect(rows('hats')).toHaveLength(1));
  // What was left there would be back by then.
  await new Promise(done => setTimeout(done, 4000));
  expect($('sheet')).not.toHaveTextContent('Not saved yet');
  expect($<HTMLInputElement>('chTxt')!.value).toBe('');
  expect(await written()).toEqual(['Do you have hats?']);
});

test('a long chat opens with its latest messages, asks only for what is new, and goes on upwards', async () => {
  const { town, path, write } = await longChat();
  const last = rows().at(-1)!.textContent;
  await write('The tide is early');
  await vi.waitFor(() => expect(rows('The tide is early')).toHaveLength(1), 10_000);
  // Messages count from 0, so after the first 200 the new one is number 200, and the refresh asks
  // from there.
  expect((await town.received()).map(one => one.path)).toContain(`${path}?from=200`);
  // Older messages come in portions, so each try scrolls to the top again, until the 200 old ones
  // and the new one make 201.
  await vi.waitFor(() => {
    box().scrollTop = 0;
    expect(rows()).toHaveLength(201);
  }, 10_000);
  // The new message is now the last row, so the one that was last before stands second from the
  // end.
  expect(rows().at(-2)!.textContent).toBe(last);
});

test('a chat goes on after a lost refresh, moves nothing without news, and ends with its sheet', async () => {
  const { town, path, write } = await longChat();
  // Counts only reads with a query, such as ?from=200; a read of the plain path is left out.
  const reads = async () =>
    (await town.received()).filter(one => one.path.startsWith(`${path}?`) && one.method === 'GET').length;
  const changes = vi.fn();
  const watching = new MutationObserver(changes);
  watching.observe(box(), { childList: true, subtree: true, attributes: true, characterData: true });
  const before = await reads();
  // Waits for two more reads, not one: when the second is seen, the first has had time to change
  // the page if it was going to.
  await vi.waitFor(async () => expect(await reads()).toBeGreaterThan(before + 1), 10_000);
  expect(changes).not.toHaveBeenCalled();
  watching.disconnect();

  // Four reads are lost in a row, and the chat must still go on asking until the message is there.
  await town.fail({ path, method: 'GET', drop: 'before', times: 4 });
  await write('The tide is early');
  // Away from the end of the chat, where a new message must not move the reader.
  box().scrollTop = 100;
  await vi.waitFor(() => expect(rows('The tide is early')).toHaveLength(1), 20_000);
  expect(box().scrollTop).toBe(100);

  closeSheet();
  // Gives a read that is already under way time to be counted before the final number is taken.
  await new Promise(done => setTimeout(done, 10_000));
  const last = await reads();
  await new Promise(done => setTimeout(done, 20_000));
  expect(await reads()).toBe(last);
});

test('what somebody types as a request to pay is plain text, and their markup too', async () => {
  const { write } = await longChat();
  await write('<b>Pay</b> me [pay:PRLANE2]');
  // Finds the tags as letters in the row's text; had they been read as markup, the text would be
  // 'Pay me' and nothing would match.
  await vi.waitFor(() => expect(rows('<b>Pay</b> me')).toHaveLength(1), 10_000);
  expect(rows('<b>Pay</b> me')[0]!.querySelector('.gold')).toBeNull();
});

test('a first message that waits for a signal says to whom it goes', async () => {
  const { town } = await member();
  // A first message has no chat of its own yet, so the line is broken for 'chats' and not for a
  // single chat.
  await town.fail({ path: 'chats', drop: 'before' });
  await run(call('chatGuest', 'QZ-AMINA', 'Amina'));
  $<HTMLTextAreaElement>('chFirst')!.value = 'Your room is ready';
  await press('Send');
  await vi.waitFor(() => expect($('chL')).toHaveTextContent('Waits for signal'), 10_000);
  expect($('chL')).toHaveTextContent('Amina');
  await town.mend();
});

test('who has no name yet is asked for it before a host reads it, and goes on', async () => {
  const { who } = await member();
  SV.user!.name = '';
  await run(call('chatStart', 'salim-and-brothers', 'Salim', 'Cancel QZ1'));
  await vi.waitFor(() => expect($('sheet2')).toHaveTextContent('What is your name?'));
  $<HTMLInputElement>('sheet2')!.querySelector('input')!.value = 'Amina';
  await press('Go on');
  // The text handed to chatStart must come through the detour for the name unharmed.
  await vi.waitFor(() => expect($('chFirst')).toHaveValue('Cancel QZ1'));
  expect(await who.ask('GET', 'me')).toMatchObject({ user: { name: 'Amina' } });
});

test('who has to sign in first is back at the message', async () => {
  const { town } = await member();
  const { user } = SV;
  SV.user = null;
  await run(call('chatStart', 'salim-and-brothers', 'Salim'));
  await vi.waitFor(() => expect($('sheet2')).toHaveTextContent('Sign in'));
  SV.user = user;
  // The sign-in itself is left out: the user is put back, and what SV.after has kept to go on with
  // is run by hand.
  await run(SV.after!);
  await vi.waitFor(() => expect($('chFirst')).toBeVisible());
  await press('Send');
  await vi.waitFor(() => expect($('sheet2')).toHaveTextContent('Write a message'));
  // An empty message has to be stopped on the page, so the server must not have received any new
  // chat.
  expect((await town.received()).filter(({ path, method }) => path === 'chats' && method === 'POST')).toEqual(
    [],
  );
});
