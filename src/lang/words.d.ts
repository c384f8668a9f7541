/** A part of the words of one language, cut out of the rows of all folders when the app is built. */
declare module 'words:*' {
  const words: Record<string, string>;
  export default words;
}

/** Changes with the words of the first screen. */
declare module 'words:mark' {
  const mark: string;
  export default mark;
}
