/*
 * Checks which voice says a phrase by running the operations by name, as a tap on the page does.
 */
import { expect, test, vi } from 'vitest';
import { openWith } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { run } from '../../shell/operations-table';
import { installConditions } from '../install';

openWith(installServer, installConditions);

test('a phrase is said as somebody of the town spoke it, else by the phone, the first of two ways alone', async () => {
  const town = freshTown();
  await svInit();
  await town.set({ phrase_clips: { Twende: '/uploads/twende.mp3' } });
  const heard: string[] = [];
  // Clips and the phone's voice write to the same list, so it shows the order too. A function, not
  // an arrow, is needed for this to be the audio element.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
    heard.push(this.src.split('/').pop()!);
  });
  vi.spyOn(speechSynthesis, 'speak').mockImplementation(({ text }) => void heard.push(text));
  await run(['v330Phrases']);
  // The sentence appears only once the clips have been read; saying Twende earlier would use the
  // phone.
  await vi.waitFor(() => expect(document.body.innerText).toContain('recorded by people in Zandrel'));
  for (const phrase of ['Twende', 'Ufuko / pwani', 'Asante (sana)', 'Iko wapi…?'])
    await run(['v330Say', phrase]);
  expect(heard).toEqual(['twende.mp3', 'Ufuko', 'Asante sana', 'Iko wapi…?']);
});
