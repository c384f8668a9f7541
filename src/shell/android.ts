declare global {
  interface Window {
    /** What the Android app offers to the page; an older one offers less. */
    QZNative?: {
      pushToken?(): string | undefined;
      share?(text: string): void;
      speak?(text: string, language: string): void;
      stopSpeaking?(): void;
    };
  }
}

export const android = (): Window['QZNative'] => window.QZNative;
