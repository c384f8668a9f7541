import { afterEach, expect, test } from 'vitest';
import { installAdverts } from '../../src/adverts/install';
import { installBoats } from '../../src/boats/install';
import { installBusiness } from '../../src/business/install';
import { installCommunity } from '../../src/community/install';
import { installConditions } from '../../src/conditions/install';
import { installDiscover } from '../../src/discover/install';
import { installExplore } from '../../src/explore/install';
import { installHire } from '../../src/hire/install';
import { installLang } from '../../src/lang/install';
import { installMap } from '../../src/map/install';
import { installMarket } from '../../src/market/install';
import { installMe } from '../../src/me/install';
import { v34Done } from '../../src/me/sign-in/signed-in';
import { installMedia } from '../../src/media/install';
import { installPlaces } from '../../src/places/install';
import { installPlan } from '../../src/plan/install';
import { leaveAll as leaveScreens } from '../../src/server/account/session-over';
import { installServer } from '../../src/server/install';
import { drop, outbox, unasked } from '../../src/server/requests/outbox';
import { SV } from '../../src/server/state';
import { run } from '../../src/shell/operations-table';
import { installStaff } from '../../src/staff/install';
import { installTown } from '../../src/town/install';
import { installWizard } from '../../src/wizard/install';
import { qzwSaved } from '../../src/wizard/queue';
import { openWith } from '../frame';
import { as, type Opening, session } from './people';
import { buttonOf, fillIn, says, sender, shown, soon, standsIn, use } from './screen';

openWith(
  installServer,
  installMedia,
  installMap,
  installTown,
  installPlaces,
  installMarket,
  installExplore,
  installDiscover,
  installBoats,
  installMe,
  installCommunity,
  installConditions,
  installPlan,
  installBusiness,
  installHire,
  installWizard,
  installStaff,
  installAdverts,
  installLang,
);

// Whoever wants no motion sees at once what is there: it is not looked for while it still comes.
const still = document.createElement('style');
still.textContent = '*, ::before, ::after { transition: none !important; animation: none !important }';
document.head.append(still);

const answer = (status: number, error: string): Response =>
  new Response(JSON.stringify({ error }), { status });

/** What nobody has answered is to be sent again, or waits on the phone for a signal. */
const UNSENT =
  /No answer|No signal|Saved on (your|this) phone|NOT alerted yet|do NOT know yet|does not know yet|can still be seen/;

/** What may come in place of an answer, and what the screen says then. The last one is an answer: the server has said no. */
const BAD: Record<string, [comes: (stop?: AbortSignal | null) => Promise<Response>, says: RegExp]> = {
  'a broken line': [() => Promise.reject(new TypeError('Failed to fetch')), UNSENT],
  'nothing for half a minute': [
    stop => new Promise((_, fail) => stop!.addEventListener('abort', () => fail(stop!.reason))),
    UNSENT,
  ],
  'the page of a Wi-Fi': [async () => new Response('<html>Sign in here'), UNSENT],
  'a server in trouble': [
    async () => answer(500, 'Out of order'),
    new RegExp(`Out of order|${UNSENT.source}`),
  ],
  'the end of the sign-in': [async () => answer(401, 'Sign in first'), /You were signed out/],
  'a refusal': [async () => answer(409, 'Somebody was faster'), /Somebody was faster/],
};

/** What the app sends by itself. */
const UNASKED =
  /^(views?|track|learn|news|search-miss|log\/err|ads\/.+|promos\/.+|i18n\/missing|presence|boats\/\d+\/live|me\/(lang|keep|trip|notes\/read)|sent\/.+|wiz\/bulk|trips\/share\/.+\/pos|upload)$/;

export function leaveAll(): void {
  // Nobody has to say that they leave what they have typed.
  for (const one of document.querySelectorAll('[data-unsent]')) one.removeAttribute('data-unsent');
  leaveScreens();
  run(['go', 'ramani']);
}

const pathOf = (input: RequestInfo | URL): string => String(input).split('/api/')[1]?.split('?')[0] ?? '';

const wishOf = (path: string, { method, headers }: RequestInit): string =>
  `${method} ${path} ${new Headers(headers).get('Idempotency-Key')}`;

const rest = (ms: number): Promise<unknown> => new Promise(done => setTimeout(done, ms));

/** Files go out by another way, on which they meet the same answers here. */
class FilesOut {
  readonly upload = {};
  readonly #headers: Record<string, string> = {};
  readonly #stop = new AbortController();
  #road = ['', ''];
  status = 0;
  responseText = '';
  onload?(): void;
  onerror?(): void;
  onloadend?(): void;
  open(...road: [method: string, url: string]): void {
    this.#road = road;
  }
  setRequestHeader(name: string, value: string): void {
    this.#headers[name] = value;
  }
  abort(): void {
    this.#stop.abort();
  }
  async send(body: FormData): Promise<void> {
    const [method, url] = this.#road;
    const sent = { method, body, headers: this.#headers, signal: this.#stop.signal };
    try {
      const answer = await window.fetch(url!, sent);
      Object.assign(this, { status: answer.status, responseText: await answer.text() });
      this.onload?.();
    } catch {
      this.onerror?.();
    }
    this.onloadend?.();
  }
}

const { fetch, setTimeout: later } = window;
Object.assign(window, { XMLHttpRequest: FilesOut });

// Whoever is asked says yes, or some words.
const { showModal } = HTMLDialogElement.prototype;
HTMLDialogElement.prototype.showModal = function () {
  showModal.call(this);
  if (this.id !== 'qzask') return;
  const field = this.querySelector('input');
  if (field) field.value = 'boat, sea';
  queueMicrotask(() => this.querySelector('button')!.click());
};

// Whoever is asked where they are is on the dunes of Shela.
navigator.geolocation.getCurrentPosition = found =>
  found({ coords: { latitude: -2.2717, longitude: 40.902, accuracy: 5 } } as GeolocationPosition);

/** From now on the town answers. */
export const townAnswers = (): void => {
  window.fetch = fetch;
};
afterEach(() => {
  townAnswers();
  window.setTimeout = later;
});

type Screen = [opens: Opening, ...sends: string[]];

/**
 * Tries these screens with each kind of bad answer, by whoever has them: what opens each, and what sends from there, behind
 * the buttons that lead to it ("openOrder > cancelOrder").
 */
export function writes(screens: Record<string, Screen[]>): void {
  const rows = Object.entries(screens).flatMap(([person, all]) =>
    all.flatMap(([opens, ...sends]) => sends.map(name => [name, person, opens] as const)),
  );

  test.each(rows)(
    '%s, as %s: every bad answer is told, and nothing is lost or sent twice',
    async (way, person, opens) => {
      const steps = way.split(' > ');
      const name = steps.pop()!;
      const open = async (): Promise<void> => {
        const action = typeof opens === 'function' ? await opens() : opens;
        if (action) await run(action);
        let [from]: readonly [string, ...unknown[]] = action ?? [name];
        let before: string | undefined;
        for (const step of steps) {
          const one = await shown(step, from, before);
          fillIn(one);
          before = one.innerText;
          use(one);
          from = step;
        }
        await shown(name, from, before);
      };
      await as(person);
      leaveAll();
      await open();
      const here = (): HTMLElement => sender(name)!;
      fillIn(here());
      // What is typed into a listing goes out by itself.
      await qzwSaved();
      const typed = standsIn(here());
      const keys = new Set<string>();
      let isSmall = false;

      for (const [what, [comes, told]] of Object.entries(BAD)) {
        for (const said of document.querySelectorAll('#toast, #k26un')) said.classList.remove('on');
        for (const said of document.querySelectorAll(
          '.field-e, .sheet [role="status"]:not(:has(button, input, select)), #qzw [role="status"]:not(:has(button, input, select))',
        ))
          said.textContent = '';
        let came = false;
        let gives = comes;
        let answer: Promise<unknown> = Promise.resolve();
        window.fetch = (input, init = {}) => {
          const path = pathOf(input);
          if (!path || (init.method ?? 'GET') === 'GET' || UNASKED.test(path))
            return fetch(input, { ...init, signal: null });
          // What was refused may rightly be asked for in another way.
          if (!came || what !== 'a refusal') keys.add(wishOf(path, init));
          came = true;
          const given = gives(init.signal);
          answer = given;
          return given;
        };
        if (what === 'nothing for half a minute')
          window.setTimeout = ((work: () => void, ms = 0) =>
            later(work, ms === 30_000 || ms === 120_000 ? 10 : ms)) as typeof setTimeout;
        // Some read a price first, and some ask whether it is meant.
        for (let taps = 0; !came && taps < 20; taps++) {
          if (!sender(name)) await open();
          use(here());
          // Whoever taps twice means it once.
          if (here() instanceof HTMLFormElement) use(here());
          // A film is looked at before it goes out: chosen again it would go out twice.
          const waits = sender(name)?.matches('[type="file"]') ? 2000 : 40;
          for (let i = 0; !came && i < waits && !buttonOf(here())?.dataset.sure; i++) await rest(5);
        }
        expect(came, `${what}: nothing was sent. ${says()}`).toBe(true);
        await soon(says, what).toMatch(told);
        // The same may have been said of something else, while this is still under way.
        await answer.catch(() => {});
        const kept = outbox().filter(entry => !unasked(entry));
        for (const entry of kept) drop(entry);
        // Whatever goes out again by itself from now on waits no half minute here.
        if (window.setTimeout !== later) gives = BAD['a broken line']![0];
        window.setTimeout = later;
        if (!SV.token) {
          // What goes out by itself from now on is answered: the same after that is another wish.
          window.fetch = async (input, init = {}) => {
            const answer = await fetch(input, init);
            if (keys.has(wishOf(pathOf(input), init))) keys.clear();
            return answer;
          };
          await soon(says, 'the way to the sign-in').toContain('Continue with email');
          await v34Done(session!);
          if (!sender(name)) await open();
          // A switch stands as the town knows it.
          if (isSmall) keys.clear();
        }
        if (kept.length || /not (know|alerted) yet/i.test(says())) {
          // It goes out with the signal: whoever wants the same again says so anew.
          isSmall = true;
          keys.clear();
          leaveAll();
          await open();
          fillIn(here());
          continue;
        }
        if (!sender(name)) await open();
        const isHeld = (): boolean => buttonOf(here()).matches(':disabled, [aria-busy="true"]');
        await soon(isHeld, what).toBe(false);
        await soon(() => sender(name) && standsIn(here()), what).toEqual(typed);
      }
      expect([...keys], `one wish is one request: ${[...keys].join()}`).toHaveLength(1);
    },
  );
}
