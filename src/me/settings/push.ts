import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { storedText } from '../../shell/storage/stored';

declare global {
  interface Window {
    /** What the Android app offers to the page. */
    QZNative?: {
      pushToken?(): string | undefined;
      /** Draws the widget of the home screen anew, from JSON. */
      widget?(data: string): void;
    };
  }
}

/** The push token and the person it was last registered for. */
export const registered = storedText('qz-push');

/** Lets the server send notices to this phone, once for each person and token. */
export async function v7Push(): Promise<void> {
  const token = SV.user && window.QZNative?.pushToken?.();
  if (!token) return;
  const mark = token + SV.user!.id;
  if (registered.get() === mark) return;
  await api('POST', 'me/push-token', { token, platform: 'android' })
    .then(() => registered.set(mark))
    .catch(() => {});
}
