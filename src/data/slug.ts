/** A name as a part of a reference or a file name: "Nabahani ruins, Pate" is "nabahani-ruins-pate". */
export const slug = (name: string): string =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
