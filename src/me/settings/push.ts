import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { android } from '../../shell/android';
import { storedText } from '../../shell/storage/stored';

/** The push token and the person it was last registered for. */
export const registered = storedText('qz-push');

/** Lets the server send notices to this phone, once for each person and token. */
export async function v7Push(): Promise<void> {
  const token = SV.user && android()?.pushToken?.();
  if (!token) return;
  const mark = token + SV.user!.id;
  if (registered.get() === mark) return;
  await api('POST', 'me/push-token', { token, platform: 'android' })
    .then(() => registered.set(mark))
    .catch(() => {});
}
