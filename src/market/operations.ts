/*
 * Ties the names of operations to the modules that carry them out. Each entry gives `operations` a
 * function that imports one module, a list of names, and sometimes a table that sets a way of
 * running beside further names, such as 'quiet', 'asks' or 'next step'. The import stands inside a
 * function, so a module is asked for when that function is called, not when this table is read.
 * Links, tiles and other code use the names as text in `call`, so renaming an operation means
 * changing its module, its entry here and those calls together.
 */
import { operations } from '../shell/operations-table';

/**
 * With no table after the list, as here, no name is given a special way of running.
 */
export const cart = operations(
  () => import('./cart/cart-operations'),
  [
    'v30Add',
    'k30Cart',
    'k37Add',
    'k26RmItem',
    'v30Cart',
    'v30Q',
    'cartTick',
    'cartDay',
    'lineTime',
    'linePlace',
    'knowTick',
    'knowAdd',
    'v42CartAdd',
  ],
);
export const cardQuantity = operations(() => import('./cart/card-quantity'), ['v344Q', 'v344Add']);
export const shop = operations(
  () => import('./shop/shop'),
  ['shopZandrel', 'v337ShopF', 'showMoreInShop', 'v337ShopQ', 'followList'],
);
export const need = operations(() => import('./shop/need'), ['v350Need', 'v350Add']);
export const product = operations(
  () => import('./product/product'),
  ['v337Product', 'v337PrRe', 'v337PQ', 'chooseOption', 'showSizeChart', 'v337PAdd', 'v337ShopBack'],
);
export const open = operations(() => import('./booking/open-listing'), ['v42Open', 'v40Buy']);
/**
 * links.ts imports this module directly for `arriveOn` and `chooseDay`, so it is already there
 * once the links are loaded.
 */
export const dayOut = operations(() => import('./booking/day-out'), ['goOutOn']);
/**
 * `v3Load` also runs v42BRe, without arguments, when the cancel rules arrive while the element
 * k42c1 is on the page. It therefore has to work on a sheet that is already open.
 */
export const booking = operations(
  () => import('./booking/booking'),
  [
    'v42Book',
    'v42BRe',
    'v42BN',
    'v42BQ',
    'takeLarger',
    'tickRoom',
    'chooseStartTime',
    'toTimes',
    'otherDays',
    'rideTyped',
    'v42BAdd',
  ],
);
export const bookingExtras = operations(
  () => import('./booking/booking-extras'),
  ['chooseVariant', 'wrapAsGift', 'v317Ask'],
);
export const seats = operations(() => import('./seats/sea-trip'), ['v312Seat']);
export const bestTime = operations(() => import('./seats/best-time'), ['v321BestBook']);
export const extra = operations(() => import('./extras/extra-sheet'), ['k32ExOpen', 'k32ExAdd']);
export const makeItYours = operations(() => import('./extras/make-it-yours'), ['k32Grow']);
export const packageAsk = operations(() => import('./extras/package-ask'), ['k32Pkg', 'k32PkgGo']);
export const anythingElse = operations(() => import('./extras/anything-else'), ['k32AskNo']);
export const assistantBooking = operations(() => import('./booking/assistant-booking'), ['v316Book']);
export const search = operations(
  () => import('./dates-and-guests/search-sheet'),
  [
    'v42Search',
    'searchPeople',
    'v42N',
    'v44Mount',
    'searchTab',
    'searchText',
    'searchArea',
    'searchClear',
    'searchGo',
  ],
);
export const searchedLast = operations(() => import('./dates-and-guests/last-search'), ['searchAgain']);
/**
 * The go=search link calls v42Results without arguments: the days, people, tab and text of the
 * address reach V42 through `along`, not through the call.
 */
export const results = operations(
  () => import('./dates-and-guests/results'),
  [
    'v42Results',
    'categoryResults',
    'v43All',
    'resultsRedraw',
    'resultsMap',
    'resultsZoom',
    'resultsGrid',
    'resultsFilter',
    'resultsClear',
  ],
);
export const narrowing = operations(
  () => import('./dates-and-guests/narrowing'),
  ['v42Sort', 'sortBy', 'v42Filter', 'filterTick', 'filterNone'],
);
/**
 * The go=checkout link opens v42Checkout with no argument.
 */
export const checkout = operations(
  () => import('./checkout/checkout'),
  ['v42Checkout', 'v42CkNext', 'ckSignIn'],
);
export const checkoutView = operations(
  () => import('./checkout/checkout-view'),
  ['v42Ck', 'ckDraw', 'ckRedraw', 'ckWho'],
);
export const checkoutElse = operations(() => import('./checkout/what-else'), ['v45XA']);
export const checkoutFoot = operations(() => import('./checkout/checkout-foot'), ['ckSums']);
export const checkoutChanges = operations(
  () => import('./checkout/checkout-changes'),
  ['ckTick', 'ckDay', 'ckQty', 'ckSet', 'ckPoints', 'ckPay', 'ckBack', 'ckSteps'],
);
export const checkoutDone = operations(
  () => import('./checkout/checkout-done'),
  ['ckLook', 'ckAgain', 'ckCard'],
);
/**
 * openShared gets the text of a share link just as it came. v44Share stands in the table instead
 * of the list because it has a way of running.
 */
export const shared = operations(() => import('./cart/shared-cart'), ['openShared'], { v44Share: 'quiet' });
export const delivery = operations(() => import('./delivery/delivery'), ['v337DL', 'v337Pos', 'bringAllAt'], {
  dropText: 'quiet',
});
/**
 * One module may mix ways: sayWhere is quiet while whereCollect is a next step, so the way belongs
 * to the name and not to the module.
 */
export const sayWhere = operations(() => import('./delivery/say-where'), ['whereGo', 'wherePrice'], {
  sayWhere: 'quiet',
  whereCollect: 'next step',
});
export const lastPlace = operations(() => import('./delivery/last-place'), ['k37Spot']);
/**
 * An object with `asks` carries the words for the second tap. v316Bring is what the go=bring link
 * opens, without arguments.
 */
export const bring = operations(() => import('./delivery/bring'), ['v316Bring'], {
  bringGot: { asks: 'Tap again: nobody brings it any more' },
});
export const bringPrice = operations(() => import('./delivery/bring-price'), ['v333Quote', 'bringTo']);
export const bringSend = operations(() => import('./delivery/bring-send'), ['v316BringGo']);
/**
 * The empty list has to stay, since the table of ways is the third argument.
 */
export const outOfStock = operations(() => import('./delivery/out-of-stock'), [], { v343Subst: 'quiet' });
/**
 * packSwap asks without words of its own, whereas packRefund brings a sentence that says what the
 * second tap leads to.
 */
export const packing = operations(() => import('./delivery/packing'), ['v343Pack'], {
  packSwap: 'asks',
  v343Packed: 'taken back',
  packRefund: { asks: 'Tap again: guests will be told' },
});
export const teamRounds = operations(() => import('./delivery/team'), ['v343Rounds']);
export const errand = operations(() => import('./errands/errand'), ['v346Errand', 'v346ErrandGo']);
export const errandTeam = operations(() => import('./errands/team'), [], { v346ErrandDo: 'taken back' });
/**
 * The go=runs link opens v346Jobs and is marked as needing an account.
 */
export const runnerJobs = operations(
  () => import('./errands/jobs'),
  ['v346Jobs', 'jobsAgain', 'errandCode', 'errandDone'],
  { v346ErrandRun: 'next step', errandSay: { asks: 'Tap again: guests will be told' } },
);
export const captainFood = operations(() => import('./errands/captain'), ['v346Captain', 'v346CaptainGo']);
export const runners = operations(() => import('./errands/runners'), ['k33Runners', 'k33Give', 'giveGo']);
/**
 * fishOpen is reached by the go=fish link, which passes nothing and is not marked as needing an
 * account.
 */
export const freshFish = operations(
  () => import('./fish/fresh-fish'),
  ['fishOpen', 'fishAgain', 'fishBuy', 'fishSum', 'fishPay'],
  { fishClose: { asks: 'Tap again: all of it is sold' } },
);
export const tonightsFish = operations(() => import('./fish/tonight'), ['v3Fish', 'v3Pre']);
export const postCatch = operations(
  () => import('./fish/post-catch'),
  ['fishPost', 'fishPhotoGo', 'fishPostGo'],
);
export const atOnce = operations(
  () => import('./paying/pay-at-once'),
  ['v30Checkout', 'paidRedraw', 'ctAgain'],
);
export const one = operations(
  () => import('./paying/book-one'),
  ['bookFlow', 'bkDay', 'bkN', 'stkPush', 'requestFlow', 'requestGo'],
);
export const choice = operations(() => import('./paying/pay-choice'), ['svBook', 'svGo', 'svWay', 'svLeft'], {
  svWait: 'quiet',
});
export const orders = operations(
  () => import('./orders/order-sheet'),
  ['orderSheet', 'orderRedraw', 'orderShare'],
  { v7Check: 'quiet' },
);
export const payOrders = operations(
  () => import('./paying/pay-order'),
  ['payOrder', 'payByPhone', 'payOrderGo', 'payCard', 'payRedraw'],
);
export const nextCard = operations(() => import('./paying/next-by-card'), ['payNext']);
/**
 * Shares its module with `payReturn` further down. The order link calls cardReturn with the
 * order's code at the start, when SV.on holds and the address has no `late`.
 */
export const cardPage = operations(() => import('./paying/payment-return'), ['cardReturn']);
export const orderList = operations(
  () => import('./orders/order-list'),
  ['loadMyOrders', 'ordersRedraw', 'v5Re'],
  { v3Hold: 'taken back' },
);
/**
 * The go=trips link passes 0 to v42Trips, so its first argument has to keep accepting that number.
 */
export const trips = operations(
  () => import('./trips/trips-view'),
  ['v42Trips', 'tripsRedraw', 'v42TPay', 'tripsSignIn'],
);
export const otherTrips = operations(() => import('./trips/other-trips'), ['tripsMoved']);
export const cancelling = operations(() => import('./orders/cancelling'), [], { v42TCancel: 'asks' });
export const live = operations(() => import('./trips/live-share'), [], {
  v312Share: 'taken back',
  endLiveShare: { asks: 'Tap again: nobody follows you then' },
});
/**
 * v312Weather receives the code from a weather link unchanged.
 */
export const windy = operations(() => import('./trips/too-windy'), ['v312Weather', 'v312WGo']);
export const myOrders = operations(
  () => import('./orders/my-orders'),
  ['redrawMyOrders', 'countOrders', 'k27Orders', 'k27Open'],
);
/**
 * An order link comes here with its code unless it carries a `late` of 0 or more, which leads to
 * boatTime instead.
 */
export const linkedOrder = operations(() => import('./orders/open-order'), ['openOrder']);
/**
 * Two links lead to openBooked: booked with its key, and go=meet when the address has a `k`.
 */
export const byLink = operations(() => import('./orders/linked'), ['openBooked']);
export const tracking = operations(() => import('./orders/track'), ['trackOrder']);
/**
 * Both get the `o` of their link, or an empty string when the address has none, so each has to
 * cope with an empty code.
 */
export const receipts = operations(() => import('./orders/receipts'), ['v330Meet', 'v330Receipt']);
export const tripCard = operations(() => import('./trips/trip-card'), ['tripHide', 'tripNews', 'tripWay']);
/**
 * From a link, v42Review gets its item as a number above 0; without one no call is made.
 */
export const reviewForm = operations(
  () => import('./reviews/review-form'),
  ['openReview', 'v42Review', 'k27Review', 'revPhotoPicked', 'sendReview'],
);
export const basket = operations(
  () => import('./basket/basket'),
  ['k33Basket', 'k33Find', 'k33Q', 'k33Other', 'k33Places', 'basketPlace', 'k33Cart'],
);
/**
 * careLink is handed exactly 24 lowercase hex digits by its link, cut from the start of a text
 * that may be longer.
 */
export const careLink = operations(() => import('./basket/care-link'), ['fillFromCare'], {
  careLink: 'quiet',
  careEnter: 'quiet',
});
export const craft = operations(() => import('./shipping/craft'), ['v337Ship', 'shopItem']);
export const shipHome = operations(
  () => import('./shipping/buy-sheet'),
  ['shopBuy', 'shipTotals', 'shipSums', 'shopPay'],
);
export const duka = operations(() => import('./shipping/duka'), ['openDuka', 'buyDuka']);
export const restOfPiece = operations(() => import('./shipping/rest'), ['payRest', 'payRestGo']);
export const teamShop = operations(() => import('./shipping/team'), ['shopTeam', 'shopHeritage']);
export const foodTime = operations(() => import('./food/cart-box'), ['foodTime', 'orderLater']);
export const tripFood = operations(() => import('./food/trip-food'), ['v346Trip', 'v346TripAdd']);
/**
 * The go=food link opens v346Mine without asking for an account, unlike the food link to the
 * tracker below.
 */
export const foodOrders = operations(() => import('./food/my-food'), ['v346Mine', 'mineAgain', 'foodSignIn']);
export const tracker = operations(() => import('./food/tracker'), ['v346Track', 'trackAgain']);
/**
 * foodCannot and foodBack both ask first, but foodBack alone brings its own words.
 */
export const foodMoves = operations(
  () => import('./food/moves'),
  ['v346Fail', 'v346Deliver', 'foodRefuse', 'foodRefuseGo', 'foodFailGo', 'foodDeliverGo'],
  { v346Stage: 'next step', foodCannot: 'asks', foodBack: { asks: 'Tap again: you take it back' } },
);
export const foodTalk = operations(() => import('./food/talk'), [], {
  v346Send: 'next step',
  foodSayAgain: 'next step',
  v346Tr: 'quiet',
  v346Rec: 'quiet',
});
export const foodExtras = operations(() => import('./food/extras'), ['v346AddExtra', 'v346Ask'], {
  v346Approve: 'next step',
  v346Decline: { asks: 'Tap again: they will be told' },
});
/**
 * The go=kitchen link calls v346Kitchen with 'orders' and then the order from `o`, or an empty
 * string. The order of these two arguments must stay.
 */
export const kitchen = operations(
  () => import('./food/kitchen'),
  ['v346Kitchen', 'kitchenAgain', 'v346Limits', 'v346Dish'],
);
export const foodTeam = operations(() => import('./food/team'), ['v346Team', 'teamLoad', 'boardAgain'], {
  v346Runner: 'taken back',
});
export const foodComing = operations(() => import('./food/coming'), ['foodShowMe']);
export const foodStaff = operations(() => import('./food/staff'), ['v346StaffEdit', 'v346StaffSave']);
export const workPhones = operations(
  () => import('./food/phones'),
  ['v346PhoneAdd', 'v346Lost', 'foodLostGo'],
  { v346PhoneDo: 'taken back', handOutPhone: 'taken back' },
);
export const stays = operations(() => import('./compare/stays'), ['k31Cmp', 'k31CmpT']);
export const walkPast = operations(() => import('./compare/walk-past'), ['k31Trail']);
export const flight = operations(
  () => import('./arriving/flight'),
  ['v44Flight', 'changeFlight', 'flightPeople', 'flightChosen', 'flightTo', 'v44FlightAdd'],
);
export const toCalendar = operations(() => import('./trips/to-calendar'), ['k27Cal', 'tripCal']);
/**
 * A gift link gives giftOpen its code in capitals, GIFT and 1 to 12 letters or digits, even when
 * the address has small letters.
 */
export const gifts = operations(
  () => import('./gifts/gift'),
  ['v3Gift', 'v3GiftGo', 'giftFill', 'giftShare', 'giftOpen'],
);
export const myGifts = operations(() => import('./gifts/my-gifts'), ['v3Gifts', 'v3Points', 'giftNumber'], {
  giftNumberGo: 'taken back',
});
/**
 * v3ListOpen takes the token of a list link as it stands in the address.
 */
export const tripLists = operations(
  () => import('./gifts/trip-lists'),
  ['v3Lists', 'v3ListNew', 'v3ListOpen', 'listShare', 'listSave'],
);
/**
 * Two quick tiles open v5Packs, one for guests and one for the team, and both call it without
 * arguments, so the call itself does not tell them apart.
 */
export const packages = operations(() => import('./packages/packages'), ['v5Packs', 'packDay', 'v5Pack']);
export const newPackage = operations(
  () => import('./packages/team'),
  ['v5PackNew', 'v5PackFind', 'tickPackItem', 'showPackPrice', 'v5PackSave'],
);
export const again = operations(() => import('./orders/again'), ['v5Again']);
export const split = operations(() => import('./split/split'), ['v3Split', 'splitFriend', 'v3SplitGo']);
export const payBy = operations(() => import('./split/pay-by'), [], { splitUntil: 'taken back' });
export const whoPaid = operations(() => import('./split/who-paid'), ['splitRedraw']);
/**
 * v3SplitOpen gets the token of a split link, which is not marked as needing an account.
 */
export const share = operations(() => import('./split/share'), ['v3SplitOpen', 'v3SplitPay']);
export const tip = operations(() => import('./tips/tip'), ['v311Tip', 'v321Who', 'tipAmount', 'v311TipGo']);
/**
 * The same module as for `cardPage`; it is evaluated once, so both entries share whatever state it
 * holds.
 */
export const payReturn = operations(() => import('./paying/payment-return'), ['followOn']);
export const payRequests = operations(
  () => import('./pay-requests/pay-requests'),
  ['v3AskPay', 'v3AskGo', 'v3PayReq', 'v3PayReqGo', 'payReqRedraw'],
  { withdrawPayRequest: { asks: 'Tap again to cancel' } },
);

/**
 * Three names, three ways: a change to one of these words changes how that one operation is run
 * and leaves the other two alone.
 */
export const carry = operations(() => import('./delivery/carry'), ['qzwCarry'], {
  cyTake: 'taken back',
  cyDrop: 'next step',
  cySay: 'asks',
});

/** What businesses offer is read again, once somebody has changed it. */
export const offers = operations(() => import('./offers/offers'), ['v3Load']);
