declare global {
  interface Window {
    /** What the Android app offers to the page; an older one offers less. */
    QZNative?: {
      pushToken?(): string | undefined;
      /** Draws the widget of the home screen anew, from JSON. */
      widget?(data: string): void;
      share?(text: string): void;
      speak?(text: string, language: string): void;
      stopSpeaking?(): void;
      /** Draws the widget of the home screen anew, from JSON. */
      widget?(data: string): void;
    };
  }
}

export const android = (): Window['QZNative'] => window.QZNative;
