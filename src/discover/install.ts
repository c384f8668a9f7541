/*
 * Connects Discover to the shell: installDiscover registers its operations, links and hooks, and
 * startDiscover begins the timed background work. Many hooks import their module when they run, so
 * that little of Discover loads at the start. What back closes and what the history counts are
 * both read from the open panels and the open reel text.
 */
import { newListings } from '../map/overview/overview-labels';
import { saveArea, savedAreas } from '../places/card/saved';
import { keepArea, V9 } from '../places/pop/kept-areas';
import { addLinks } from '../places/sharing/link-table';
import { countInHistory } from '../shell/back/history';
import { after, around, before, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { newBehind } from '../shell/quick/quick-sheet';
import { anySheet } from '../shell/sheets/sheets';
import { refreshes } from '../shell/touch/refreshes';
import { drawAgain } from '../shell/views/draw-again';
import { newFirst, newItems, newOfTile, v36Dots, v36News, v36Seen } from './feed/news';
import { hidePanel, leavePanel, openPanels } from './feed/panel';
import * as operations from './operations';

/** The reel whose whole text is open. */
const openText = (): Element | null => document.querySelector('#v30R.on .v30-media.open');

/** What back closes while reels or panels are open, the outermost first. */
function installBack(): void {
  // Returning without next() ends the chain, so one press of back closes one panel, the last in
  // the list.
  around('qzBack', 'panels', next => {
    const top = openPanels().at(-1);
    if (!top) return next();
    leavePanel(top);
    return 1;
  });
  // An open sheet goes first: the text of the reel stays open until a later press.
  around('qzBack', 'viewer page', next => {
    if (!openText() || anySheet()) return next();
    run(call('v339Close'));
    return 1;
  });
  // This must count the same layers that the two handlers above close one by one: two panels and
  // an open text make 3.
  countInHistory(() => openPanels().length + Number(openText() !== null));
  after('leaveLayers', 'panels', () => {
    for (const id of openPanels()) hidePanel(id);
  });
}

export function installDiscover(): void {
  addOperations(operations);
  installBack();
  addLinks(() => import('./links'));
  refreshes.set('discover', () => import('./feed/fresh').then(({ readDiscover }) => readDiscover()));
  // Handed over as a function, so that V9.saved is read at each call and not fixed at
  // installation.
  savedAreas.give(() => V9.saved);
  saveArea.give(keepArea);
  after('v30Feed', 'new first', newFirst);
  after(
    'v30Filter',
    'category tab',
    late(() => import('./feed/feed-screen'), 'ofTab'),
  );
  after(
    'v30Saved',
    'lists',
    late(() => import('./saved/saved-lists'), 'v344SavedLists'),
  );
  after(
    'reelSeen',
    'captions',
    late(() => import('./reels/reel-captions'), 'reelCaptions'),
  );
  after('drawNav', 'new-content dots', v36Dots);
  newBehind.give(newOfTile);
  newListings.give(newItems);
  after('dropFeed', 'feed screen', () => {
    drawAgain('discover', call('discoverFresh'));
  });
  before('go', 'seen marks', tab => {
    if (tab === 'jamii') v36Seen('posts');
  });
  before('openEvents', 'seen marks', () => v36Seen('events'));
  before('fishOpen', 'seen marks', () => v36Seen('fish'));
  before('hireOpen', 'seen marks', () => v36Seen('service'));
  after('v30Save', 'keep pictures', (_on, kind, id) => {
    void import('./feed/keep-pictures').then(({ keepPictures }) => keepPictures(kind, id));
  });
}

/**
 * In milliseconds, so five minutes. A turn that falls while the app is hidden is skipped and not
 * made up for.
 */
const ASK_AGAIN = 300_000;

/** Films rest while nobody looks at the app, and go on from there. */
function restHidden(): void {
  // Kept between two events: it is filled on hiding and read again on return, so a film that was
  // already paused stays paused.
  let resting: HTMLVideoElement[] = [];
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) resting = [...document.querySelectorAll('video')].filter(film => !film.paused);
    for (const film of resting) {
      // A film whose page was emptied in the meantime is no longer in the document and is left
      // alone.
      if (document.hidden) film.pause();
      else if (film.isConnected) film.play().catch(() => {});
    }
  });
}

/** After the first screen. */
export function startDiscover(): void {
  restHidden();
  // The starts are spread over 2.5, 3.5 and 4 seconds, so that these requests do not all leave
  // together.
  setTimeout(() => void import('./saved/server-lists').then(({ readTags }) => readTags()), 2500);
  setTimeout(() => void v36News(), 3500);
  const saved = (): void => void import('./saved/server-lists').then(({ readSaved }) => readSaved());
  setTimeout(() => {
    saved();
    // Whoever signs in later finds theirs, too.
    after('accountKnown', 'saved lists', saved);
  }, 4000);
  setInterval(() => {
    if (!document.hidden) void v36News();
  }, ASK_AGAIN);
}
