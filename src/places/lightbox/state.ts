export interface LightPicture {
  /** Its address. */
  u: string;
  /** What it shows. */
  cap?: string;
  credit?: string;
  /** The first picture of a film. */
  poster?: string;
}

interface Light {
  list: LightPicture[];
  /** The one that shows. */
  i: number;
}

/** The picture that fills the screen. */
export const V331 = { lb: null as Light | null };
