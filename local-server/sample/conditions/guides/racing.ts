/** The eleven boats that race in the channel. */
export const RACING = [
  'Nyota ya Asubuhi',
  'Upepo wa Kusi',
  'Tulia',
  'Subira',
  'Mpaji ni Mungu',
  'Pweza Mkubwa',
  'Haraka Haraka',
  'Binti wa Shela',
  'Kaskazi',
  'Mgeni Njoo',
  'Zuhura',
];
