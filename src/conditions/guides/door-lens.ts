import './guides.css';
import { jpegOf, sendPhoto } from '../../media/upload';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';

/** Looks at a carved door through the camera and says in whose style it is made. */

/** The open camera. */
export const LENS = { st: undefined as MediaStream | undefined };

const view = (): HTMLVideoElement | null => $<HTMLVideoElement>('lensView');
const say = (text: Html): void => draw($('lensSays'), text);

const seen = (): boolean => isOpen('sheet') && view() !== null && !document.hidden;

/** The camera goes with its sheet: closed, replaced, left by back, or with the app out of sight. */
function releaseUnseen(): void {
  if (seen()) return;
  for (const track of LENS.st?.getTracks() ?? []) track.stop();
  LENS.st = undefined;
}

function followSheet(): void {
  for (const point of ['openSheet', 'closeSheet', 'sheetRestored'] as const)
    after(point, 'door lens', releaseUnseen);
  document.addEventListener('visibilitychange', releaseUnseen);
}

async function openCamera(): Promise<void> {
  const video = { facingMode: 'environment' };
  const camera = await navigator.mediaDevices.getUserMedia({ video }).catch(() => undefined);
  if (!camera) return say(html`Allow the camera to use the Door lens`);
  LENS.st = camera;
  // The sheet may have gone while the phone was asking.
  releaseUnseen();
  const shows = view();
  if (shows && LENS.st) shows.srcObject = camera;
}

/** The camera that says in whose style a carved door is made. */
export async function v316Lens(): Promise<void> {
  if (!navigator.mediaDevices?.getUserMedia) return toast(html`This phone cannot open the camera here`);
  followSheet();
  openSheet(
    html`${sheetHead(html`Door lens`)}<div class="gd-lens"><video id="lensView" autoplay muted playsinline></video></div><p class="gd-says" id="lensSays" role="status">Point at a carved door and tap Look</p><button class="btn gold wide" ${tap(
      'v316Snap',
      self,
    )}>Look</button><p class="mut gd-end">The photo is only used to say the style; it is not kept unless you add the door to Door hunter.</p>`,
  );
  await openCamera();
}

const LONG_SIDE = 1280;

/** Takes the picture and shows what it says. After a break the first tap opens the camera again. */
export async function v316Snap(look: HTMLButtonElement): Promise<void> {
  const shows = view();
  if (!LENS.st) return openCamera();
  if (!shows?.videoWidth) return;
  say(html`Looking…`);
  look.disabled = true;
  try {
    const size = { width: shows.videoWidth, height: shows.videoHeight };
    const picture = await jpegOf(shows, size, LONG_SIDE, 0.85);
    const { url } = await sendPhoto(picture!);
    const { style, why } = await api<{ style?: string; why?: string }>('POST', 'doors/style', { photo: url });
    say(
      style
        ? html`<b>${serverText(style)}</b><br>${why && serverText(why)}`
        : html`Not sure — try closer, in good light`,
    );
  } catch (error) {
    tell(error, say);
  } finally {
    look.disabled = false;
  }
}
