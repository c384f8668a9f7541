/** The villages of the clean-up challenge. */
export const FUN_VIL = [
  'Shela',
  'Mararani',
  'Mkomani',
  'Langoni',
  'Ras Kitau',
  'Manda',
  'Matondoni',
  'Kipungani',
  'Mokowe',
  'Other',
] as const;
