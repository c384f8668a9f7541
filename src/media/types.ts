/** The answer of POST upload. */
export interface Uploaded {
  /** The media path of the stored photo. */
  url: string;
}

/** The answer of POST upload/video. */
export interface UploadedVideo {
  url: string;
  /** Empty when none was sent. */
  poster: string;
}
