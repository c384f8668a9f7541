/*
 * Lets a business post a photo with a caption. funStoryPost opens the form and writes the chosen
 * business into its submit operation, so funStorySave gets the same one back and need not ask
 * again. After the server has taken the story, the stories are loaded anew.
 */
import '../culture/boards.css';
import { photoIn, photoSlot } from '../../media/photo-slot';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { dotted, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { funStoriesLoad } from './stories';

/** A business shows what it has today. */

export function funStoryPost(of = workedOn()): void {
  // Without a shop there is nobody to post for, so the form does not open.
  if (!SV.shop) return toast(html`Open your shop first`);
  openSheet(
    html`${sheetHead(html`📖 Post a story`, {
      sub: dotted(
        whichBusiness(of),
        html`A photo for the next 24 hours: today's catch, fresh mahamri, a free table at sunset. It shows at the top of Explore and on your pin.`,
      ),
    })}<form novalidate ${on('submit', 'funStorySave', of, self)}>${photoSlot('Photo')}<label class="field">Caption<input name="caption" maxlength="140" autocomplete="off" placeholder="Changu fresh from the jetty — KES 600 a kilo"></label><button class="btn gold wide">Post for 24 hours</button></form>`,
  );
}

export async function funStorySave(of: string, form: HTMLFormElement): Promise<void> {
  // A photo is required and checked before sendForm starts; the caption may stay empty.
  const photo = photoIn(form);
  if (!photo) return toast(html`Add a photo`);
  await sendForm(form, 'caption', async () => {
    // Awaited, so the sheet closes and the good news comes only after the server has accepted it.
    // When the request fails, the lines below are skipped and the form stays open with what was
    // typed.
    await api('POST', ofBusiness(of, 'stories'), { photo, caption: typed(form, 'caption') });
    closeSheet();
    toast(html`📖 Your story is live for 24 hours`);
    // Forced past the three minutes between two requests, so that the new story appears now.
    // Nobody waits for it.
    void funStoriesLoad(true);
  });
}
