/** The areas in the order in which lists show them. */
export const V36_AREAS = [
  'Shela',
  'Mararani',
  'Mkomani',
  'Langoni',
  'Zandrel Town',
  'Zandrel',
  'Manda',
  'Kipungani',
  'Matondoni',
  'Kizingoni',
  'Pate',
  'Siyu',
  'Faza',
  'Kiwayu',
  'Mokowe',
  'Zandrel channel',
];

/** The places that posts and requests can name. */
export const QZ_AREAS = [
  'Shela',
  'Mararani',
  'Zandrel Town',
  'Mkomani',
  'Langoni',
  'Ras Kitau',
  'Manda',
  'Takwa',
  'Mokowe',
  'Matondoni',
  'Kipungani',
  'Kililana',
  'Hindi',
  'Pate',
  'Siyu',
  'Faza',
  'Kizingitini',
  'Kiwayu',
  'Kiunga',
] as const;

/** A label as lists show it: trimmed, short, with a capital. */
export function v36Cap(text: string): string {
  const short = text.trim().replace(/\s+/g, ' ').slice(0, 30);
  return short.charAt(0).toUpperCase() + short.slice(1);
}

const known = new Map(V36_AREAS.map(name => [name.toLowerCase(), name]));

/** The name under which an area is grouped, however it was written. */
export function v36Area(text: string | undefined): string {
  const short = (text?.trim() || 'Zandrel').replace(/\s+(village|island)$/i, '');
  const name = v36Cap(/^zandrel (old )?town$/i.test(short) ? 'Zandrel Town' : short);
  return known.get(name.toLowerCase()) ?? name;
}
