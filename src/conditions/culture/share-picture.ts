import './boards.css';
import { asJpeg, sendPhoto } from '../../media/upload';
import { img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { saveFile } from '../../shell/calendar/calendar-file';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';

/** Whether the phone's own share sheet took the file, or was closed by the person. */
async function handedOn(file: File, title: string, text: string): Promise<boolean> {
  const files = [file];
  if (!navigator.canShare?.({ files })) return false;
  try {
    await navigator.share({ files, title, text });
    return true;
  } catch (error) {
    return (error as DOMException).name === 'AbortError';
  }
}

/** Passes a drawn picture on: by the phone's share sheet, else by an address of the town, else as a download. */
export async function funShareCanvas(canvas: HTMLCanvasElement, title: Word, text: string): Promise<void> {
  const name = `${title.replace(/\W+/g, '-').toLowerCase()}.jpg`;
  const file = new File([(await asJpeg(canvas, 0.9))!], name, { type: 'image/jpeg' });
  if (await handedOn(file, k29T(title), text)) return;
  if (!SV.on || !SV.user) {
    saveFile(file);
    return toast(html`Your file is downloading`);
  }
  toast(html`Saving…`);
  const address = img((await sendPhoto(file)).url);
  const whatsApp = `https://wa.me/?text=${encodeURIComponent(`${text} ${address}`)}`;
  openSheet(
    html`${sheetHead(html`Share`)}<img class="cu-drawn" src="${address}" alt=""><div class="x-two"><button class="btn" ${tap(
      'openExt',
      whatsApp,
    )}>WhatsApp</button><button class="btn" ${tap('openExt', address)}>Open / save</button></div>`,
    'sheet2',
  );
}
