import { V34 } from '../views/view-stack';

/** Where the app runs: inside the Android app, installed from the browser, or as a page; on a phone or on a desk. */

/** How the Android app's web view names itself. */
export const WEB_VIEW = /; wv\)|ZovarezAdadovaApp/i;
const PHONE = /Android|iPhone|iPod|Mobile/i;
/** The smaller side of a phone's screen, px. */
const SMALL = 600;

declare global {
  interface Window {
    Android?: object;
  }
  interface Navigator {
    /** Safari's word for a page on the home screen. */
    standalone?: boolean;
  }
}

const matches = (query: string): boolean => matchMedia(query).matches;

function env(): typeof V34.env {
  if (WEB_VIEW.test(navigator.userAgent) || window.QZNative || typeof window.Android === 'object')
    return 'app';
  return matches('(display-mode: standalone)') || navigator.standalone ? 'pwa' : 'web';
}

function isPhone(): boolean {
  const touch = navigator.maxTouchPoints > 0 || matches('(pointer: coarse)');
  return PHONE.test(navigator.userAgent) || (touch && Math.min(screen.width, screen.height) < SMALL);
}

/** Marks the page, so that styles may follow. */
export function readEnvironment(): void {
  Object.assign(V34, { env: env(), phone: isPhone() });
  document.documentElement.classList.add(`qz-${V34.env}`, V34.phone ? 'qz-phone' : 'qz-desk');
}
