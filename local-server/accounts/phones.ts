/** A Kenyan mobile number as international digits, however it is typed; anything else gives the empty text. */
export function kenyan(typed: string): string {
  const number = /^(?:\+?254|0)?([17]\d{8})$/.exec(typed.replace(/[\s-]/g, ''));
  return number ? `254${number[1]}` : '';
}
