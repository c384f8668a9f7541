/*
 * Shows the camera's picture and looks through it for a barcode, frame by frame, until one is
 * found, the time is up or the video has left the page. A found code goes into the search field
 * and on to `skFind`.
 */
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { toast } from '../../shell/toast';

/** The camera finds a product by its barcode, on phones that can read one. */

interface Detector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string }[]>;
}
declare global {
  interface Window {
    BarcodeDetector?: new () => Detector;
  }
}

const LONGEST = 30_000;

let stream: MediaStream | undefined;

export function stopScan(): void {
  for (const track of stream?.getTracks() ?? []) track.stop();
  stream = undefined;
  draw($('skCam'), html``);
}

export async function skScan(): Promise<void> {
  // Ends an earlier scan first: once `stream` is overwritten, nothing here could stop its tracks.
  stopScan();
  try {
    stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
  } catch (error) {
    return toast(html`The camera could not open: ${(error as Error).message}`, 4000);
  }
  draw($('skCam'), html`<video class="sk-v" playsinline muted autoplay></video>`);
  const video = document.querySelector<HTMLVideoElement>('#skCam video');
  if (!video) return stopScan();
  video.srcObject = stream;
  const detector = new window.BarcodeDetector!();
  const end = performance.now() + LONGEST;
  const look = async (): Promise<void> => {
    if (!video.isConnected || performance.now() > end) return stopScan();
    // A picture that cannot be read counts as one without a code, so the next frame is tried.
    const [found] = await detector.detect(video).catch(() => []);
    if (!found) return void requestAnimationFrame(look);
    stopScan();
    const field = $<HTMLInputElement>('skQ');
    // Setting the value fires no input event, so the search is started by hand below.
    if (field) field.value = found.rawValue;
    await run(call('skFind', found.rawValue));
  };
  await look();
}
