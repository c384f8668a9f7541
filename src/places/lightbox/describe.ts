/*
 * Draws the foot of the lightbox and lets whoever may do so change what a picture says. The
 * buttons of the foot lead to a form that takes its place; saving sends the text, then updates the
 * open picture and the captions on the page, while a suggestion merely opens the same form with
 * other words in it. Everything works on the picture that V331 says is showing. As somebody can
 * leaf on during a request, the picture is taken before the wait and compared afterwards.
 */
import { meIsTeam } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { sendOnce, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { v331IsVid } from '../../shell/storage/light-copies';
import { toast } from '../../shell/toast';
import { forgetRecords } from '../catalogue/item-record';
import { captionSaved, describable, v331Key } from './captions';
import { type LightPicture, V331 } from './state';

/** The foot of the lightbox: what the picture shows, and for whoever may say so the tools to write it. */

const mayDescribe = ({ u }: LightPicture): boolean =>
  SV.on && SV.user !== null && describable(v331Key(u)) && (meIsTeam() || SV.shop !== null);

/** The server has the last word on who may describe what. */
export const footOf = (picture: LightPicture): Html =>
  html`${(picture.cap || picture.credit) && html`<p>${picture.cap || picture.credit}</p>`}${
    mayDescribe(picture) &&
    html`<div><button ${tap('v331LbEdit')}>✎ ${picture.cap ? html`Change the description` : html`Add a description`}</button>${
      !v331IsVid(picture.u) && html`<button ${tap('v331LbAI', self)}>✨ Suggest</button>`
    }</div>`
  }`;

const foot = (): HTMLElement | null => document.querySelector('#v331lb footer');
/**
 * While this holds, captions that arrive late must not redraw the foot, or the words being typed
 * would be lost.
 */
export const describing = (): boolean => Boolean(foot()?.querySelector('form'));

const shown = (): LightPicture | undefined => V331.lb?.list[V331.lb.i];

/**
 * Without an argument the field starts with the present caption; a suggestion comes in as the
 * argument and replaces it.
 */
export function v331LbEdit(text = shown()?.cap ?? ''): void {
  draw(
    foot(),
    html`<form ${on('submit', 'v331LbSave', self)}><input name="cap" maxlength="120" aria-label="What does this photo show?" placeholder="e.g. Plunge pool, Main bedroom, Dhow under sail" value="${text}"><button>Save</button></form>`,
  );
  foot()?.querySelector('input')?.focus();
}

export async function v331LbSave(form: HTMLFormElement): Promise<void> {
  const picture = shown()!;
  const key = v331Key(picture.u);
  const text = typed(form, 'cap');
  const save = (): Promise<unknown> => api('PUT', 'media/caps', { caps: { [key]: text } });
  // When sending does not succeed, the form stays with its text, and neither the picture nor the
  // captions change.
  if (!(await sendOnce(form.querySelector('button')!, save))) return;
  // The lightbox draws from its own list, so leafing away and back shows the new words without
  // asking the server.
  picture.cap = text;
  captionSaved(key, text);
  forgetRecords();
  // Compared as objects, not by address: whoever has leafed on keeps the foot of the picture they
  // now look at.
  if (shown() === picture) draw(foot(), footOf(picture));
  toast(text ? html`Saved — guests see it under the photo` : html`Removed`);
}

/** Writes a suggestion into the field; nothing is kept until it is saved. */
export async function v331LbAI(button: HTMLButtonElement): Promise<void> {
  const picture = shown()!;
  const key = v331Key(picture.u);
  button.disabled = true;
  draw(button, html`✨ Looking…`);
  try {
    const { captions } = await api<{ captions: Record<string, string> }>('POST', 'media/caps/ai', {
      urls: [key],
    });
    // Leafing on has already redrawn the foot, so this button is gone and needs no resetting.
    if (shown() !== picture) return;
    if (captions[key]) return v331LbEdit(captions[key]);
    toast(html`No suggestion for this one`);
  } catch (error) {
    tell(error);
  }
  // Reached when there was no suggestion or the request failed; with a suggestion the form has
  // replaced the button.
  button.disabled = false;
  draw(button, html`✨ Suggest`);
}
