/** A text that phones found no translation for. */
export interface MissingWord {
  en: string;
  /** How often it was reported. */
  n: number;
}
