import { steady } from '../clock';

/** The microphone, for as long as somebody looks at what is being recorded. */

/** The running recorder. */
export const FUN_REC = { now: null as MediaRecorder | null };

interface Recording {
  /** What shows the recording; when that goes, the microphone goes too, and nothing is kept. */
  shows: () => boolean;
  /** Milliseconds; none for what may take as long as it takes. */
  longest?: number;
  /** Called each second with the seconds so far. */
  tick: (seconds: number) => void;
  /** Gets the recording so far, every few seconds and at its end: for what nobody can say a second time. */
  keep?: (sound: Blob) => void;
  /** The recording, or nothing when it was left. */
  done: (sound?: Blob) => void;
}

/** Older iPhones play no other sound. */
const PLAYED_BY_ALL = 'audio/mp4;codecs=mp4a.40.2';

export const recorderOf = (sound: MediaStream): MediaRecorder =>
  new MediaRecorder(
    sound,
    MediaRecorder.isTypeSupported(PLAYED_BY_ALL) ? { mimeType: PLAYED_BY_ALL } : undefined,
  );

const LOOK = 250;
const KEEP = 10_000;

/** Starts to record; false when the phone doesn't give its microphone. */
export async function record({
  shows,
  longest = Number.POSITIVE_INFINITY,
  tick,
  keep,
  done,
}: Recording): Promise<boolean> {
  const sound = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined);
  if (!sound) return false;
  const release = (): void => {
    for (const track of sound.getTracks()) track.stop();
  };
  // The sheet was left, or another tap was faster, while the phone was asking.
  if (!shows() || FUN_REC.now) {
    release();
    return true;
  }
  const recorder = recorderOf(sound);
  const parts: Blob[] = [];
  const stop = (): void => {
    if (recorder.state === 'recording') recorder.stop();
  };
  const whole = (): Blob => new Blob(parts, { type: recorder.mimeType || 'audio/webm' });
  // A phone that goes to sleep stops listening.
  const awake = navigator.wakeLock?.request('screen').catch(() => undefined);
  const begun = steady();
  const ticking = setInterval(() => {
    const past = steady() - begun;
    if (!shows() || past >= longest) stop();
    else tick(Math.floor(past / 1000));
  }, LOOK);
  // Nobody records with the app out of sight.
  const hidden = (): void => void (document.hidden && stop());
  document.addEventListener('visibilitychange', hidden);
  recorder.addEventListener('dataavailable', ({ data }) => {
    parts.push(data);
    keep?.(whole());
  });
  recorder.addEventListener('stop', () => {
    clearInterval(ticking);
    document.removeEventListener('visibilitychange', hidden);
    release();
    void awake?.then(lock => lock?.release());
    FUN_REC.now = null;
    done(shows() ? whole() : undefined);
  });
  FUN_REC.now = recorder;
  recorder.start(keep && KEEP);
  return true;
}
