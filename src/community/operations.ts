/*
 * Ties the names of operations to the modules that carry them out. Each loader is a function
 * around a dynamic import, so reading this table loads none of those modules. Markup refers to an
 * operation by its name as a string, for example tap('cmView', …), so a name here, the export and
 * the markup have to change together. Plain operations stand in the list; those that need a mode
 * stand in the object after it, with the mode as their value.
 */
import { operations } from '../shell/operations-table';

export const feed = operations(
  () => import('./feed/feed'),
  ['renderJamii', 'feedOnly', 'feedBack', 'openLinkedPost'],
);

export const circles = operations(
  () => import('./circles/page'),
  ['k27CirOpen', 'chooseCommunitySide', 'k27Jamii'],
);

/**
 * The list is empty because the one operation here has a mode.
 */
export const poll = operations(() => import('./circles/poll'), [], { k27Vote: 'quiet' });

export const question = operations(() => import('./circles/question'), ['k27PollUI', 'k27PollMore']);

export const pages = operations(() => import('./feed/load'), ['k30Load', 'k30Sent', 'loadPosts']);

export const places = operations(() => import('./feed/places'), ['k30Tag', 'k30Reserve']);

export const share = operations(() => import('./feed/share'), ['k30PShare']);

/**
 * The viewer's step is not listed: it is handed over as a function and no markup names it.
 */
export const viewer = operations(() => import('./media/viewer'), ['cmView', 'cmViewClose']);

/**
 * k30Rx draws the choice, and the buttons in it name k30React.
 */
export const reactions = operations(() => import('./reactions/react'), ['k30Rx'], { k30React: 'taken back' });

/**
 * The two with a mode send a reply to the server; the four in the list open the sheet or prepare
 * what will be sent.
 */
export const replies = operations(
  () => import('./replies/replies'),
  ['k30Replies', 'showStickers', 'k30RPhoto', 'dropReplyPhoto'],
  { k30Stick: 'next step', k30Send: 'next step' },
);

export const compose = operations(
  () => import('./compose/compose'),
  ['k30Compose', 'k30Sec', 'keepPost', 'k30Pre', 'k30Rm', 'beginPostAnew'],
  { k30Post: 'next step' },
);

export const tags = operations(() => import('./compose/tags'), ['k30TagFind', 'k30TagAdd', 'dropPostTag']);

export const mediaRow = operations(() => import('./compose/media-row'), ['cmPick', 'cmAgain']);

export const booking = operations(
  () => import('./compose/share-booking'),
  ['k30AskBook', 'k30FromOrder', 'k30NoThanks'],
);

export const menu = operations(() => import('./compose/post-menu'), ['cmMenu'], { cmDel: 'asks' });

export const edit = operations(
  () => import('./compose/edit'),
  ['cmEdit', 'cmEditPre', 'cmEditRm', 'cmEditSave'],
);

export const events = operations(() => import('./events/events'), ['openEvents']);

export const event = operations(() => import('./events/event'), ['evOpen', 'evTicket', 'evIcs', 'evOnMap']);

export const reminders = operations(() => import('./events/reminders'), ['evRemind']);

/**
 * backToBoard is missing here because the request form imports it and calls it directly.
 */
export const requests = operations(() => import('./requests/board'), ['openRequests', 'reqMine']);
/**
 * A mode can also be an object that brings the words to ask with.
 */
export const request = operations(() => import('./requests/request'), ['reqView'], {
  reqAccept: { asks: 'Tap again: they will be told' },
  reqClose: { asks: 'Tap again to close it' },
});
/**
 * reqTypes and postReq are bound to the change of a field and the submit of the form, and get that
 * element as their argument.
 */
export const requestForm = operations(() => import('./requests/form'), ['reqForm', 'reqTypes', 'postReq']);
export const offerForm = operations(() => import('./requests/offer'), ['reqOffer', 'reqOfferGo']);

export const chat = operations(
  () => import('./chat/chat'),
  ['chatOpen', 'chatAgain', 'chatNews', 'chatSend'],
);

export const chats = operations(
  () => import('./chat/list'),
  ['chatStart', 'chatGuest', 'chatFirst', 'chatList', 'chatListAgain'],
);

export const askLocal = operations(() => import('./chat/ask-local'), ['v5Ask', 'sendLocalQuestion']);

export const teamBar = operations(() => import('./team/bar'), ['k30TeamBar'], {
  k30Samples: { asks: 'Tap again: remove all sample posts' },
  k30SamplesBack: 'quiet',
});

export const teamMenu = operations(() => import('./team/menu'), ['k30Menu', 'k30Edit', 'k30EditGo'], {
  k30State: 'taken back',
  movePost: 'taken back',
  k30Hide: 'taken back',
});

export const held = operations(() => import('./team/held'), ['k30Held', 'k27Held'], {
  k30HeldGo: 'taken back',
  k27HeldGo: 'taken back',
});

export const editEvent = operations(() => import('./events/edit-event'), ['evEdit', 'evSave'], {
  evHide: { asks: 'Tap again to hide it' },
});

export const openAsks = operations(() => import('./feed/open-asks'), ['k30TodayAsks']);
