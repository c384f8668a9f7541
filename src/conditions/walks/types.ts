/** A place where an audio walk tells something. */
export interface WalkStop {
  name: string;
  text: string;
  text_sw?: string;
  lat: number;
  lng: number;
  /** The media path of its recording. */
  audio?: string;
  /** The recording's number, and who speaks. */
  audioId?: number;
  guide?: string;
}

export interface AudioWalk {
  id: number;
  title: string;
  title_sw?: string;
  area: string;
  /** How long it takes. */
  minutes: number;
  /** "hidden": not public. */
  status: 'live' | 'hidden';
  stops: WalkStop[];
}

/** A stop of a walk as a guide recorded it. */
export interface StopRecording {
  /** Which stop it is, from 0. */
  stop: number;
  url: string;
  id: number;
  guide: string;
}
