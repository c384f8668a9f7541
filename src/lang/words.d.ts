type Part = () => Promise<{ default: Record<string, string> }>;

/** The words of each language, cut out of the rows of all folders when the app is built. */
declare module 'words:packs' {
  const packs: Record<string, { first: Part; [folder: string]: Part }>;
  export default packs;
  /** Changes with the words of the first screen. */
  export const mark: string;
}
