import { type Html, html } from '../markup';
import { answered } from './dialog';
import { input } from './form';

interface Question {
  /** What can be read of it before the answer. */
  says?: readonly (Html | string)[];
  /** Each answer says what it does. */
  yes: Html;
  no?: Html;
  /** It does no harm, and is what most people have come for. */
  gold?: boolean;
}

/** Asks before something that others hear of or that cannot be taken back. Whoever goes back has not answered. */
export const isSure = (
  asks: Html | string,
  { says = [], yes, no = html`Keep it`, gold }: Question,
): Promise<boolean | undefined> =>
  answered<boolean>(
    'qzask',
    html`${asks}`,
    html`<div tabindex="-1" autofocus>${says.map(one => html`<p>${one}</p>`)}</div><div class="x-stack"><button class="btn wide ${
      gold ? 'gold' : 'danger'
    }">${yes}</button><button class="btn wide">${no}</button></div>`,
    (dialog, done) => {
      const [does, keeps] = dialog.querySelectorAll('button');
      does!.onclick = () => done(true);
      keeps!.onclick = () => done(false);
    },
  );

/** Asks for a few words, or shows some to be copied; whoever goes back has not answered. */
export const someWords = (asks: Html | string, yes: Html, value = ''): Promise<string | undefined> =>
  answered<string>(
    'qzask',
    html`${asks}`,
    html`<form method="dialog"><div class="field"><input name="words" autofocus autocomplete="off" enterkeyhint="done" aria-labelledby="qzaskT" value="${value}"></div><div class="x-stack"><button class="btn gold wide">${yes}</button><button type="button" class="btn wide">Back</button></div></form>`,
    (dialog, done) => {
      const form = dialog.querySelector('form')!;
      const words = input(form, 'words');
      words.onfocus = () => words.select();
      form.onsubmit = event => {
        event.preventDefault();
        done(words.value.trim());
      };
      form.querySelector<HTMLElement>('[type="button"]')!.onclick = () => done();
    },
  );
