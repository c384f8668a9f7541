/** A business's tourism licence as its listings show it. */
export interface TourismLicence {
  /** As printed. */
  no: string;
  /** The last day on which it is valid; may be empty. */
  until: string;
  lapsed: boolean;
}

/** Something to do about a licence. */
export interface LicenceReminder {
  /** "now" is urgent. */
  level: 'now' | 'soon';
  text: string;
}
