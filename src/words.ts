/** A text of the app itself, as it stands in tables and arguments. */
export type Word = string;
