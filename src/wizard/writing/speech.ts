/*
 * Adds spoken words to what the wizard session holds in `said` and copies them into the text box
 * when it is on the page, with one button to start and stop.
 */
import { html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { hear, stopHearing } from '../../shell/speech/hearing';
import { S } from '../../shell/state';
import { qzwSess } from '../state';

const kiswahili = (): boolean =>
  S.lang === 'sw' || document.documentElement.lang.startsWith('sw') || navigator.language.startsWith('sw');

/** Writes down what somebody says until it is tapped again; it follows what stands in the box. */
export async function qzwMic(button: HTMLElement): Promise<void> {
  if (stopHearing()) return;
  const session = qzwSess!;
  // What was there stays in front: "Dhow trip" and a heard "at five" give "Dhow trip at five",
  // while an empty text gets no leading space.
  const before = session.said && `${session.said} `;
  const write = (text: string): void => {
    // Words for a session that was closed or replaced are dropped, and the listening ends.
    if (qzwSess !== session) return void stopHearing();
    session.said = before + text;
    const box = $<HTMLTextAreaElement>('qzwSay');
    if (box) box.value = session.said;
  };
  draw(button, html`■ Stop`);
  const heard = await hear({
    ...(kiswahili() && { language: 'sw-KE' }),
    growing: write,
    tell: why => {
      if (qzwSess === session) qzwStatus(why, true);
    },
  });
  if (heard) write(heard);
  draw(button, html`🎤 Speak`);
}
