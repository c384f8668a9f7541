import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { wait } from '../shell/clock';
import { after } from '../shell/hooks';
import { ki } from '../shell/icons/icons';
import { html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, insert } from '../shell/page';
import { linkAgain } from '../shell/sheets/not-opened';
import { anySheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { V37_LANGS } from '../shell/text/languages';
import { chosenLang, inUse, langAsked, qzSetLang, setLang } from './choice';
import './lang.css';

/** Once on each phone: whether the app should speak the phone's own language. */
function ask(): void {
  if (chosenLang.get() || langAsked.get()) return;
  const phone = (navigator.language ?? 'en').slice(0, 2).toLowerCase();
  const own = V37_LANGS.find(([code]) => code === phone && code !== 'en');
  if (!own) return;
  langAsked.set('1');
  const [code, name] = own;
  insert(
    $('frame')!,
    'before',
    html`<aside id="v37Lg">${ki('globe')}<b>Use Marhalo Zandrel in ${name}?</b><button class="btn" lang="${code}" ${tap('langTaken', code)}>${name}</button><button class="lg-x" aria-label="No" ${tap('langAnswered')}>${ki('close')}</button></aside>`,
  );
  standBeside();
  for (const name of ['openSheet', 'closeSheet'] as const) after(name, 'language question', standBeside);
}

/** What a link has opened covers nearly all: there the question stands in what is left above it. */
const standBeside = (): void => void $('v37Lg')?.toggleAttribute('data-above', anySheet());

/** The page that a link has opened goes with the old language, and comes back in the new one. */
export async function langTaken(code: string): Promise<void> {
  const isReading = anySheet();
  await qzSetLang(code);
  if (isReading && S.lang === code) linkAgain();
}

export const langAnswered = (): void => $('v37Lg')?.remove();

/** The account brings its language to a phone on which nobody has chosen one, and learns it from one where somebody has. */
async function account(): Promise<void> {
  if (!SV.user || !SV.on) return;
  const { lang } = await api<{ lang?: string }>('GET', 'me/lang');
  while (inUse()) await wait(1000);
  if (lang && lang !== S.lang && !chosenLang.get()) await setLang(lang);
  else if (!lang && S.lang !== 'en') await api('PATCH', 'me/lang', { lang: S.lang });
}

const ASK_AFTER = 5000;
const ACCOUNT_AFTER = 6000;

export async function firstUse(): Promise<void> {
  await wait(ASK_AFTER);
  ask();
  await wait(ACCOUNT_AFTER - ASK_AFTER);
  await account().catch(() => {});
}
