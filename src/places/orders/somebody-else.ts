import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { phoneNumber } from '../../shell/text/phone';
import type { Word } from '../../words';

/** Who comes to it, or takes it, where somebody else has booked it for them. */
export interface WhoComes {
  name: string;
  phone: string;
}

/** It is not the person who signed in. Whoever has no name yet says their own first: `needName` asks for it. */
function isOther(name: string): boolean {
  const own = SV.user?.name.toLowerCase() ?? '';
  return own !== '' && !['', own].includes(name.trim().toLowerCase());
}

/** Asked once, in any form that books for a person. Their own name stands there; another one has a number to call. */
export const whoComes = (title: Word, said?: WhoComes, typing = on('input', 'otherComes', self)): Html =>
  html`${field('name', 'who', title, {
    value: said?.name ?? SV.user?.name,
    enter: 'next',
    more: html`autocomplete="off" ${typing}`,
  })}<div ${!said && 'hidden'}>${field('phone', 'who_phone', 'Their phone number', {
    value: said?.phone,
    enter: 'next',
    more: html`autocomplete="off"`,
  })}</div>`;

/** Another name was typed: now a number is asked for. */
export function otherComes(name: HTMLInputElement): void {
  const number = input(name.form!, 'who_phone').closest('div')!;
  number.hidden = !isOther(name.value);
}

/** Who comes by what a form says; nobody while it is the person themselves. */
export function comesIn(form: HTMLFormElement): WhoComes | undefined {
  const name = typed(form, 'who');
  return isOther(name) ? { name, phone: typed(form, 'who_phone') } : undefined;
}

/** Whether they can be called; else the form asks for their number, and is not sent. */
export function canBeCalled(form: HTMLFormElement): boolean {
  const comes = comesIn(form);
  if (!comes || phoneNumber(comes.phone)) return true;
  otherComes(input(form, 'who'));
  fieldError(form, 'who_phone', 'Type a number to call them');
  return false;
}
