/** A number as people here write it; a foreign one keeps its country. */
export const stuLocal = (phone = ''): string =>
  phone.startsWith('254') ? `0${phone.slice(3)}` : phone && `+${phone}`;
