import { html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { S } from '../../shell/state';
import { qzwStatus } from '../panel/panel';
import { qzwSess } from '../state';

/** Writes down what somebody says, where the phone can. */

interface Heard {
  results: ArrayLike<ArrayLike<{ transcript: string }>>;
}
interface Recognizer {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  onresult(event: Heard): void;
  onerror(event: { error: string }): void;
  onend(): void;
  start(): void;
  stop(): void;
}
type Maker = new () => Recognizer;

const maker = (): Maker | undefined => {
  const { SpeechRecognition, webkitSpeechRecognition } = globalThis as Record<string, unknown>;
  return (SpeechRecognition ?? webkitSpeechRecognition) as Maker | undefined;
};

export const canSpeak = (): boolean => maker() !== undefined;

let running: Recognizer | undefined;

const kiswahili = (): boolean =>
  S.lang === 'sw' || document.documentElement.lang.startsWith('sw') || navigator.language.startsWith('sw');

/** Listens until it is tapped again; what is heard follows what stands in the box. */
export function qzwMic(button: HTMLElement): void {
  if (running) return running.stop();
  const Recognition = maker();
  if (!Recognition) return qzwStatus('This phone cannot type from speech — type it instead', true);
  const session = qzwSess!;
  const before = session.said && `${session.said} `;
  const listener = new Recognition();
  Object.assign(listener, {
    lang: kiswahili() ? 'sw-KE' : 'en-KE',
    continuous: true,
    interimResults: true,
    onresult: ({ results }: Heard) => {
      if (qzwSess !== session) return listener.stop();
      session.said = before + Array.from(results, one => one[0]!.transcript).join('');
      const box = $<HTMLTextAreaElement>('qzwSay');
      if (box) box.value = session.said;
    },
    onerror: ({ error }: { error: string }) => {
      if (qzwSess === session) qzwStatus(html`Could not hear: ${error}`, true);
    },
    onend: () => {
      running = undefined;
      draw(button, html`🎤 Speak`);
    },
  });
  try {
    listener.start();
  } catch {
    return;
  }
  running = listener;
  draw(button, html`■ Stop`);
}
