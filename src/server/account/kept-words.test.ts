import { beforeEach, expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { installServer } from '../install';
import { forgetPerson, signedIn } from './account';
import { keepWords } from './kept-words';
import { sessionEnds } from './person';

openWith(installServer, keepWords);

/** The same form, opened anew. */
function opened(): HTMLTextAreaElement {
  document.querySelector('#words')?.remove();
  const form = html`<form id="words" ${on('submit', 'postReq', self)}><textarea name="text"></textarea></form>`;
  return insert(document.body, 'append', form).querySelector('textarea')!;
}

function type(field: HTMLTextAreaElement, text: string): void {
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Words come back a moment after their form was drawn. */
const aMomentLater = <T>(field: T): Promise<T> => new Promise(done => setTimeout(() => done(field), 400));

beforeEach(forgetPerson);

test('what is typed after the server has ended a sign-in is found by its person, and by nobody else', async () => {
  const town = freshTown();
  const [guest, host] = [await town.as('guest@zandrel.example'), await town.as('host@zandrel.example')];
  signedIn(guest);
  const field = opened();
  type(field, 'The step');
  sessionEnds();
  type(field, 'The step is loose');
  for (const next of [() => {}, () => signedIn(host)]) {
    next();
    const { value } = await aMomentLater(opened());
    expect(value).toBe('');
  }
  signedIn(guest);
  const again = opened();
  await vi.waitFor(() => expect(again.value).toBe('The step is loose'));
});
