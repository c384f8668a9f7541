declare global {
  interface Window {
    /** What the Android app offers to the page; an older one offers less. */
    QZNative?: {
      pushToken?(): string | undefined;
      /** Asks whether the phone may show notifications. */
      askNotify?(): void;
      /** Draws the widget of the home screen anew, from JSON. */
      widget?(data: string): void;
      share?(text: string): void;
      speak?(text: string, language: string): void;
      stopSpeaking?(): void;
      /** Listens for one sentence; `qzVoice` gets what was heard. */
      listen?(language: string): void;
    };
    /** The Android app gives what it heard, nothing when that was nothing. */
    qzVoice?: (text?: string | null) => void;
  }
}

export const android = (): Window['QZNative'] => window.QZNative;
