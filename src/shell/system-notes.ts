import { call, run } from './operations-table';

/** Notifications of the phone itself. */

const supported = (): boolean => 'Notification' in window;

/** Asks for them, unless the person has answered before. */
export function askForNotes(): void {
  if (supported() && Notification.permission === 'default') void Notification.requestPermission();
}

/** Shows one, where the person allows it. A tap on it opens the app, at what its link names. */
export async function systemNote(body: string, link = ''): Promise<void> {
  if (!supported() || Notification.permission !== 'granted') return;
  const note = { body, icon: 'icons/icon-192.png', data: link };
  const worker = await navigator.serviceWorker?.getRegistration().catch(() => undefined);
  // Phones only let their offline worker show notifications.
  if (worker) void worker.showNotification('Marhalo Zandrel', note);
  else
    new Notification('Marhalo Zandrel', note).onclick = () => {
      window.focus();
      followNote(link);
    };
}

const followNote = (link: string): void => void (link && run(call('v38Go', link)));

/** The offline worker says which of its notifications was tapped while the app is open. */
export const hearNotes = (): void => navigator.serviceWorker?.addEventListener('message', followed);

const followed = ({ data }: MessageEvent): void => followNote(String(data));
