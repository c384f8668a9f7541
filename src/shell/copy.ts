import { html } from './markup';
import { toast } from './toast';

/** Puts a link or a number on the clipboard and says so; gives false where that is refused. */
export async function copied(text: string, says = html`Link copied`): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    toast(says);
    return true;
  } catch {
    return false;
  }
}

/** The same; where it is refused, shows the link so that it can be copied by hand. */
export async function copyLink(link: string): Promise<void> {
  if (await copied(link)) return;
  const { someWords } = await import('./parts/ask');
  await someWords(html`Copy this link`, html`Done`, link);
}

/**
 * Passes a link on by the phone's own share sheet; without one, or when the tap for it was too long ago, it is copied.
 * False for whoever closes that sheet.
 */
export async function v3Share(url: string, title: string, text?: string): Promise<boolean> {
  if ('share' in navigator)
    return navigator.share({ title, text, url }).then(
      () => true,
      async ({ name }: Error) => {
        if (name !== 'NotAllowedError') return false;
        await copyLink(url);
        return true;
      },
    );
  await copyLink(url);
  return true;
}
