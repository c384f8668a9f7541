/** Notifications of the phone itself. */

const supported = (): boolean => 'Notification' in window;

/** Asks for them, unless the person has answered before. */
export function askForNotes(): void {
  if (supported() && Notification.permission === 'default') void Notification.requestPermission();
}

/** Shows one, where the person allows it. */
export async function systemNote(body: string): Promise<void> {
  if (!supported() || Notification.permission !== 'granted') return;
  const note = { body, icon: 'icons/icon-192.png' };
  const worker = await navigator.serviceWorker?.getRegistration().catch(() => undefined);
  // Phones only let their offline worker show notifications.
  if (worker) void worker.showNotification('Marhalo Zandrel', note);
  else new Notification('Marhalo Zandrel', note);
}
