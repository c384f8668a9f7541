import { android } from '../android';
import { type Html, html } from '../markup';
import { toast } from '../toast';
import { xSpeakStop, xVoiceLang } from './voice';

/** The one ear of the app: what somebody says comes as text. The Android app listens by itself, else the browser. */

interface Heard {
  results: ArrayLike<ArrayLike<{ transcript: string }>>;
}
interface Recogniser {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  onresult(event: Heard): void;
  onerror(event: { error: string }): void;
  onend(): void;
  start(): void;
  stop(): void;
}
type Maker = new () => Recogniser;

const maker = (): Maker | undefined => {
  const { SpeechRecognition, webkitSpeechRecognition } = globalThis as Record<string, unknown>;
  return (SpeechRecognition ?? webkitSpeechRecognition) as Maker | undefined;
};

export const canHear = (): boolean => Boolean(android()?.listen || maker());

/** Why nothing was heard, by what the browser says. Who stopped it knows why. */
const WHY: Record<string, () => Html | undefined> = {
  'not-allowed': () => html`The microphone is not allowed. Allow it in the settings of your phone, or type.`,
  network: () => html`Speaking needs a signal — type it instead`,
  aborted: () => undefined,
};
const missed = (): Html => html`I did not catch that — try again`;
const whyNot = (error: string): Html | undefined => (WHY[error] ?? missed)();

let stop: (() => void) | undefined;

/** Ends the listening; what was heard until then counts. Says whether there was any. */
export function stopHearing(): boolean {
  const running = stop;
  running?.();
  return running !== undefined;
}

interface Manner {
  language?: string;
  /** Gets the text while it grows: then it listens until it is stopped. */
  growing?: (text: string) => void;
  /** Says why nothing was heard. */
  tell?: (why: Html) => void;
}

const TOLD = (why: Html): void => toast(why, 3500);

/** Listens, and gives what was heard: nothing is an empty text. While it does, microphones are marked by `.hears`. */
export function hear({ language = xVoiceLang(), growing, tell = TOLD }: Manner = {}): Promise<string> {
  stopHearing();
  xSpeakStop();
  return new Promise(resolve => {
    const phone = android();
    let ended = false;
    const end = (text = '', why?: Html): void => {
      if (ended) return;
      ended = true;
      if (stop === halt) mark(undefined);
      if (!text && why) tell(why);
      resolve(text);
    };
    const ear = phone?.listen ? undefined : recogniser(language, growing, end);
    const halt = (): void => (ear ? ear.stop() : end());
    mark(halt);
    try {
      if (phone?.listen) {
        window.qzVoice = text => end(text?.trim(), missed());
        phone.listen(language);
      } else if (ear) ear.start();
      else end('', html`This phone cannot type from speech — type it instead`);
    } catch {
      end('', missed());
    }
  });
}

/** Something listens now, and this stops it. */
function mark(halt: typeof stop): void {
  stop = halt;
  document.documentElement.classList.toggle('hears', halt !== undefined);
}

/** The browser's own; none in some. */
function recogniser(
  lang: string,
  growing: Manner['growing'],
  end: (text: string, why?: Html) => void,
): Pick<Recogniser, 'start' | 'stop'> | undefined {
  const Recognition = maker();
  if (!Recognition) return undefined;
  const ear = new Recognition();
  let text = '';
  let why: Html | undefined = missed();
  Object.assign(ear, {
    lang,
    continuous: growing !== undefined,
    interimResults: growing !== undefined,
    onresult: ({ results }: Heard) => {
      const all = Array.from(results, one => one[0]!.transcript);
      text = all.join(growing ? '' : ' ').trim();
      growing?.(text);
    },
    onerror: ({ error }: { error: string }) => {
      why = whyNot(error);
    },
    onend: () => end(text, why),
  });
  return {
    start: () => ear.start(),
    stop: () => {
      why = undefined;
      ear.stop();
    },
  };
}
