/*
 * Ties the names of operations to the code that carries them out, so that markup and other modules
 * can start one by name, through tap or through call and run, without importing its module.
 * Entries made with operations hold a function that imports the module, so that the import is not
 * part of loading this table; those made with ready hold functions that are imported here at the
 * top. A name has to match in three places: the exported function, the list here and the call that
 * asks for it.
 */
import { operations, ready } from '../shell/operations-table';
import { v341Log } from './for-you/opened';
import { refresh } from './home/home';
import { k28More } from './home/tabs';

/**
 * The key is the name that callers use, and it may differ from the function's own: sectionsAgain
 * runs refresh. Both functions come in with the static imports above, so nothing has to be fetched
 * before they run.
 */
export const bar = ready({ k28More, sectionsAgain: refresh });

/**
 * The import stands inside a function, so building the table does not load the module. Written as
 * a plain import at the top, it would load together with this table.
 */
export const mapMode = operations(() => import('./map-mode'), ['v343Map', 'v343MapClose', 'v343Lay']);

export const mapMenu = operations(() => import('./map-menu'), ['mapMenuOpen', 'v348Pick', 'v348When']);

/**
 * v45Play is started from code as well: v45Top runs it by name with the row "top" and an index. A
 * change to its name or its arguments has to reach that call too.
 */
export const sections = operations(() => import('./home/rows'), ['v45Sub', 'v45Play']);

export const opens = ready({ v341Log });

export const aroundMe = operations(() => import('./for-you/around-me'), ['k37Near']);
export const leftOpen = operations(() => import('./for-you/left-open'), ['leftClose']);

export const myPicks = operations(
  () => import('./for-you/my-picks'),
  ['v341Mine', 'saveMyPicks', 'forgetMyOpened'],
);

export const sea = operations(() => import('./home/sea-sheet'), ['v331Exp', 'seaArea', 'seaReels']);

export const filter = operations(
  () => import('./filter/filter-sheet'),
  ['v331Filter', 'v331FilterGo', 'v331Results', 'qzfReset', 'qzfSet'],
);

export const topPicks = operations(() => import('./picks/top-row'), ['v45Top']);
/**
 * The list is empty because the only operation here carries a mark, and marked names stand in the
 * object that follows.
 */
export const staffPicks = operations(() => import('./picks/staff-pick'), [], { v323Pick: 'quiet' });
export const collections = operations(() => import('./collections/sheet'), ['k27ColOpen', 'colItem']);
/**
 * Plain and marked operations of one module share one entry: a name stands either in the list or,
 * with its mark, in the object, not in both.
 */
export const collectionTeam = operations(
  () => import('./collections/team'),
  ['k27ColTeam', 'k27ColFind', 'k27ColNew'],
  { k27ColItem: 'quiet', k27ColLive: 'quiet', k27ColDel: 'asks' },
);
export const bestTeam = operations(
  () => import('./card/best-team'),
  ['k27BestTeam', 'k27BestFind', 'k27BestSave'],
);

export const shelves = operations(() => import('./shelves/shelves'), ['k27Shelves']);

export const pages = operations(
  () => import('./category/page'),
  ['v341Home', 'v341Again', 'v341Refresh', 'chooseGroup', 'toggleGrid', 'v349Jump', 'lastVisit', 'drawTop'],
);
export const search = operations(
  () => import('./search'),
  ['xSearchOpen', 'xSearchClose', 'v343Clr', 'v343RecDel', 'xSearchRun', 'searchTyped'],
);
export const typed = operations(() => import('./search-screen/typed'), ['xAsk', 'xqMore', 'v343Sug']);

export const picked = operations(
  () => import('./search-screen/picked'),
  ['xqPick', 'v343Go', 'searchLeave', 'searchOpens'],
);
export const taken = operations(() => import('./search-screen/taken'), ['searchTaken']);
export const searchForm = operations(
  () => import('./category/search-form'),
  ['v341When', 'v341Guests', 'v341Find', 'formText', 'guestCount'],
);

export const joining = operations(() => import('./category/from-server/open-to-join'), ['v341Join']);

export const eras = operations(() => import('./category/from-server/through-time'), ['showEra']);

export const everything = operations(() => import('./everything'), ['v343All']);

export const groups = operations(() => import('./groups/group-set'), ['v343GroupSet', 'v343GroupSave']);

export const rowsElsewhere = operations(() => import('./card/row-in'), ['rowIn']);

export const teamTiles = operations(() => import('./home/team-tiles'), ['k30TilesTeam', 'k30TilesSave']);

export const interest = operations(() => import('./interest/today'), ['k24Pick', 'allOfInterest']);

export const yavo = operations(
  () => import('./yavo/yavo'),
  ['xYavo', 'xYavoClose', 'yavoLeave', 'yavoSend', 'xVoice', 'v343Mic'],
);
export const yavoChat = operations(() => import('./yavo/chat'), ['yavoAgain'], { yavoQuick: 'quiet' });
export const yavoCards = operations(() => import('./yavo/reply-card'), ['yavoOpenItem', 'yavoOpenLand']);
export const ownWords = operations(() => import('./yavo/own-words'), ['v316Ask'], {
  v316Go: 'quiet',
  askPhoto: 'quiet',
});

export const categoryList = operations(
  () => import('./list/list'),
  ['drawList', 'k29Q', 'k29Am', 'k29Bud', 'k29Clear', 'k29More'],
);

export const listings = operations(
  () => import('./listings/tab'),
  ['renderGundua', 'lsCat', 'lsTyped', 'lsOpen', 'lsFind'],
);

export const listingFilters = operations(
  () => import('./listings/filters'),
  ['lsFilters', 'lsFiltered', 'lsClear'],
);

export const bucketList = operations(
  () => import('./bucket-list'),
  ['v4Bucket', 'bucketTick', 'bucketShare'],
);
