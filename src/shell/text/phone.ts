/** A Kenyan mobile number as international digits, however it is typed; anything else gives the empty text. */
export function kenyan(typed: string): string {
  const number = /^(?:\+?254|0)?([17]\d{8})$/.exec(typed.replace(/[\s-]/g, ''));
  return number ? `254${number[1]}` : '';
}

/** The same for a phone of any country: who writes no country has a Kenyan one. */
export const phoneNumber = (typed: string): string =>
  kenyan(typed) || (/^(?:\+|00)((?!254)\d{8,15})$/.exec(typed.replace(/[\s()-]/g, ''))?.[1] ?? '');

/** A number as people here write it; a foreign one keeps its country. */
export const stuLocal = (phone = ''): string =>
  phone.startsWith('254') ? `0${phone.slice(3)}` : phone && `+${phone}`;

/** The same for one that may have been typed: servers keep numbers with their country, and what is being typed stays. */
export const asDialled = (phone = ''): string => (/^[1-9]\d{10}/.test(phone) ? stuLocal(phone) : phone);

/** International digits as people read them aloud. */
export const spoken = (digits?: string): string | undefined =>
  digits && `+${digits.replace(/^(\d{3})(\d{3})(\d{3})/, '$1 $2 $3 ')}`;
