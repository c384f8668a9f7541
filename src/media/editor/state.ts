import type { Html } from '../../shell/markup';
import type { Word } from '../../words';
import type { Edit, Size } from './edit';

/** A film in two copies, or a photo. */
export interface EditedMedia {
  kind: 'image' | 'video';
  blob: Blob;
  /** A much smaller copy of a film. */
  light?: Blob;
  /** The first picture of a film. */
  poster?: Blob;
  w: number;
  h: number;
  /** The length of a film. */
  secs?: number;
}

export interface EditorOptions {
  ratio?: Edit['ratio'];
  /** Pixels of the longer side of a photo. */
  long?: number;
  title?: Word | Html;
  /** A photo becomes a film that moves. */
  loop?: boolean;
  /** What shows first. */
  tab?: Tab;
  /** Others follow: told when this one and they are taken as they are. */
  all?(): void;
  /** What happens with the result before the editor closes. While it fails the editor stays, and nothing is done again. */
  use?(result: EditedMedia): Promise<unknown>;
}

export interface Loaded extends Size {
  kind: EditedMedia['kind'];
  file: Blob;
  el: HTMLImageElement | HTMLVideoElement;
}

export type Tab = 'crop' | 'filters' | 'light' | 'trim' | 'loop' | 'social';

export interface OpenEditor extends Edit, Loaded {
  opt: EditorOptions;
  tab: Tab;
  /** What the canvas draws of a photo: no more pixels than it shows. */
  copy?: HTMLCanvasElement;
  /** The next picture of what moves. */
  raf: number;
  /** Fingers lie on the canvas: it is drawn quickly rather than smoothly. */
  held: boolean;
  /** The result is being made or sent. */
  busy: boolean;
  /** The result of the edit as it stands. */
  made?: EditedMedia;
  closed: AbortController;
  resolve(result?: EditedMedia): void;
}

/** The open editor; there is one at a time. */
export const MED = { now: null as OpenEditor | null };
