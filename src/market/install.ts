import { ASKS } from '../places/orders/asks';
import './market.css';
import { cartStore } from '../places/cart';
import { bookNow, isCooked, isProduct } from '../places/catalogue/buying';
import { DB } from '../places/catalogue/db';
import { v30Item } from '../places/catalogue/find';
import { ordersElsewhere } from '../places/orders/my-orders';
import { packageCart } from '../places/package-cart';
import { cardSoon } from '../places/pop/open-card';
import { K26, keptSeats, seatStore } from '../places/seat-cart';
import { addLinks } from '../places/sharing/link-table';
import { readOwnCart, V30 } from '../places/state';
import type { ServerItem } from '../places/types';
import { emptied, goesWithPerson } from '../server/account/account';
import { isSignedIn } from '../server/account/rights';
import { SV } from '../server/state';
import { after, around, before, late } from '../shell/hooks';
import { IGI } from '../shell/icons/igi';
import { html } from '../shell/markup';
import { call, operationsFollow, run, tap } from '../shell/operations-table';
import { $, draw, insert } from '../shell/page';
import { countBadge } from '../shell/parts/count-badge';
import { S } from '../shell/state';
import { drawAgain } from '../shell/views/draw-again';
import { drawNav } from '../shell/views/nav';
import { cartCount } from '../shell/views/view-head';
import { waiting } from './basket/care-lines';
import { V346 } from './food/state';
import { forgetTry, inTurn, readTry, type Try } from './paying/try';
import { SHOP, V42 } from './state';
import { withTripToday } from './trips/trip-today';
import type { CartLine } from './types';

/** The app was opened on an order, as the card page does it: the link shows what became of it. */
let returns = false;

/**
 * The payment that was open when the page was left, with what is said of it. The phone forgets it as soon as it has seen
 * its orders paid, which may be long before anybody could be told.
 */
let left: Try['payment'];

export function installMarket(): void {
  returns = new URLSearchParams(location.search).has('order');
  left = readTry().payment;
  if (returns) V42.ck.done = inTurn(left) ?? null;
  operationsFollow(() => import('./operations'));
  cartCount.give(ticked);
  after('drawNav', 'cart count', v37Cart);
  around('api', 'what it asks', (next, method, path, body, extras) =>
    next(
      method,
      path,
      method === 'POST' && path === 'orders' ? { ...(body as object), asks: ASKS } : body,
      extras,
    ),
  );
  around('mergeServerItems', 'cart', (next, ...merged) => {
    fillCart(() => next(...merged));
    const [, , moreFollow] = merged;
    if (!moreFollow && SV.on && V30.cart.some(({ id }) => !v30Item(id)))
      void import('./cart/not-offered').then(({ leaveNotOffered }) => leaveNotOffered());
  });
  after(
    'xPlaceHTML',
    'add to cart',
    late(() => import('./booking/place-buttons'), 'placeButtons'),
  );
  after('xsBlocks', 'trip today', withTripToday);
  installShop();
  after(
    'openDetail',
    'reviews',
    late(() => import('./reviews/review-box'), 'reviewsOnDetail'),
  );
  after(
    'mimiBlocks',
    'my orders',
    late(() => import('./orders/orders-row'), 'rowOnMe', isSignedIn),
  );
  before('accountGone', 'payment under way', forgetTry);
  after('otherPerson', 'cart', () => {
    Object.assign(K26, { seats: keptSeats(), points: 0 });
    cartAgain();
  });
  // What was paid or taken out there is not paid here.
  cartStore.elsewhere(() => {
    readOwnCart();
    drawNav();
    cartAgain();
  });
  seatStore.elsewhere(() => {
    K26.seats = keptSeats();
    cartAgain();
  });
  addEventListener('storage', ordersElsewhere);
  // A sail that has left can't be paid any more.
  before('newDay', 'sail seats', () => {
    K26.seats = keptSeats();
  });
  // Whoever signs in takes along what they have typed before; the next one finds nothing of it.
  // The sums follow from both.
  const andSums = (back: () => void) => (): void => {
    back();
    cartAgain();
  };
  goesWithPerson('gift code', () => {
    void import('./gifts/gift-code').then(({ giftUsed }) => giftUsed());
    return andSums(emptied(V42.ck, { voucher: '', points: 0 }));
  });
  goesWithPerson('delivery place', () =>
    import('./delivery/delivery').then(({ forgetPlace }) => andSums(forgetPlace())),
  );
  goesWithPerson('basket', () => import('./basket/basket').then(({ forgetBasket }) => forgetBasket()));
  after('renderTrips', 'my orders', late(myOrders, 'rowOnBookings'));
  after('ordersChanged', 'screens', () => void follow().then(({ ordersMoved }) => ordersMoved()));
  after('sheetRestored', 'orders', () => {
    if (V42.trips.L) void follow().then(({ drawOrders }) => drawOrders());
  });
  after(
    'otherTrips',
    'shares',
    late(() => import('./split/in-trips'), 'withShares'),
  );
  after('saveCart', 'card steppers', late(stepper, 'cardsFollow'));
  around(
    'v30Add',
    'good to know',
    late(() => import('./cart/good-to-know'), 'goodToKnow'),
  );
  installDeliveries();
  installBasket();
  installFood();
  installResults();
  installOffers();
  addLinks(() => import('./links'));
  after(
    'v30Saved',
    'compare and walk',
    late(() => import('./compare/saved-buttons'), 'compareAndWalk'),
  );
  installSeats();
  installExtras();
  before(
    'v42CartAdd',
    'option',
    late(() => import('./booking/chosen-extras'), 'addOption'),
  );
  before(
    'v42CartAdd',
    'gift wrap',
    late(() => import('./booking/chosen-extras'), 'addGift'),
  );
}

const seaTrip = () => import('./seats/on-booking');

/** What a boat trip depends on: the tide, its seats, and how many come. */
function installSeats(): void {
  after('v42BookHTML', 'seats', late(seaTrip, 'withSeats'));
  after('v42BookHTML', 'least price', late(seaTrip, 'leastPrice'));
  after('v42BookHTML', 'shared trip', late(seaTrip, 'sharedTrip'));
  before('v42CartAdd', 'seats', late(seaTrip, 'addSeats'));
  after(
    'xPlaceHTML',
    'best time',
    late(() => import('./seats/best-time'), 'bestTime'),
  );
}

/** What else suits a listing, where it is looked at and where it lies in the cart. */
function installExtras(): void {
  after(
    'cardBlocks',
    'make it yours',
    late(() => import('./extras/make-it-yours'), 'makeItYours', cardSoon),
  );
  after('k30Pop', 'make it yours', (shown, kind, id) => {
    if (shown && kind === 'item' && SV.on) void run(call('k32Grow', kind, id));
  });
  after(
    'cartBlocks',
    'anything else',
    late(() => import('./extras/anything-else'), 'k32AskPay'),
  );
}

/** Products have a page of their own, wherever they are opened. */
function installShop(): void {
  around('openDetail', 'product page', (next, id) =>
    isProduct(v30Item(id)) ? void run(call('v337Product', id)) : next(id),
  );
  around('xPlace', 'product page', (next, kind, id) =>
    kind === 'item' && isProduct(v30Item(id)) ? void run(call('v337Product', id)) : next(kind, id),
  );
  after('sheetRestored', 'shop', () => {
    if ($('szLong')) void run(call('followList'));
    if ($('k7p')) void run(call('v337PrRe'));
  });
  after('dropFeed', 'products', () => {
    SHOP.all = null;
  });
  after(
    'v40Acts',
    'quick add',
    late(() => import('./cart/quick-add'), 'quickAdd'),
  );
  after('v39Card', 'made here', late(marks, 'onCard'));
  after('v30Card', 'made here', late(marks, 'onCard'));
  after('searchCard', 'made here', late(marks, 'onResult'));
  after(
    'categoryBlocks',
    'shop by need',
    late(() => import('./shop/on-category'), 'needBlock'),
  );
  after(
    'categoryBlocks',
    'buy again',
    late(() => import('./shop/on-category'), 'againBlock'),
  );
}

/** The basket that is written as one text stands first among the quick actions; a plan of the care team fills the cart. */
function installBasket(): void {
  after(
    'quickSections',
    'basket',
    late(() => import('./basket/entry'), 'withBasket'),
  );
  after('mergeServerItems', 'care plan', () => {
    if (waiting()) void run(call('fillFromCare'));
  });
}

/** What has been bought is brought, and said so where it is bought. */
function installDeliveries(): void {
  after(
    'thingAdded',
    'asked time',
    late(() => import('./delivery/delivery'), 'bringAsAsked'),
  );
  after(
    'v30Add',
    'next round',
    late(() => import('./delivery/rounds'), 'sayRound'),
  );
  after(
    'cartBlocks',
    'out of stock',
    late(() => import('./delivery/out-of-stock'), 'outOfStock'),
  );
  // The next round depends on who is open.
  after('shopsArrived', 'next round', () => {
    drawAgain('cart', call('v30Cart'));
    drawAgain('k42c', call('v42Ck'));
  });
}

/** What the town's kitchens add to other screens. */
function installFood(): void {
  after(
    'cartBlocks',
    'kitchen delivery',
    late(() => import('./food/cart-box'), 'v346CartBox'),
  );
  after(
    'categoryBlocks',
    'food',
    late(() => import('./food/food-home'), 'foodHome'),
  );
  after(
    'reelSeen',
    'cart and kitchens',
    late(() => import('./food/when-there'), 'dishSeen'),
  );
  after(
    'foodWork',
    'food',
    late(() => import('./food/my-work'), 'myFoodWork', isSignedIn),
  );
  after('mergeServerItems', 'kitchens', (_, sent) => newKitchen(sent));
  // Who leaves an order has finished speaking.
  after('drawNav', 'voice note', () => {
    if (V346.rec && S.tab !== 'foodOrder') V346.rec.stop();
  });
}

/** Who sells cooked food and is no kitchen yet, as far as the phone knows, has become one: they are read anew. */
function newKitchen(sent: readonly ServerItem[]): void {
  const known = V346.k?.map(({ slug }) => slug);
  const cooks = ({ cat, kind: k6 = '', price, max_people, provider }: ServerItem): boolean =>
    isCooked({ cat, k6: k6 ?? '', price, maxPeople: max_people ?? undefined }) &&
    !known?.includes(provider?.slug ?? '');
  if (!known || !sent.some(cooks)) return;
  V346.kAt = 0;
  drawAgain('mimi', call('renderMimi'));
}

/** What businesses offer beside their listings. */
function installOffers(): void {
  after(
    'xPlaceHTML',
    'replies and rule',
    late(() => import('./offers/place-badges'), 'repliesAndRule'),
  );
  after(
    'searchCard',
    'offers',
    late(() => import('./offers/result-marks'), 'offerMarks'),
  );
  after(
    'lsRow',
    'offers',
    late(() => import('./offers/result-marks'), 'listingMarks'),
  );
  after('quickSections', 'book again', late(tiles, 'withOffers'));
  after('quickSections', 'money of the team', late(tiles, 'withTeamMoney'));
}

/** The open results follow the catalogue, and whatever was chosen in a sheet over them. */
function installResults(): void {
  const follow = (): void => {
    drawAgain('k42r', call('resultsRedraw'));
  };
  after('dropFeed', 'search results', follow);
  after('closeSheet', 'search results', follow);
  after('sheetRestored', 'search calendar', () => {
    if ($('k42s')) void run(call('v44Mount'));
  });
}

/** What the cart shows: not what was taken off, once the listings have come. */
const inCart = (): CartLine[] =>
  DB.items.some(({ srvId }) => srvId) ? V30.cart.filter(({ id }) => v30Item(id)) : V30.cart;

/**
 * What is to be bought; sail seats and ready-made plans have carts of their own on the same screen. Where nothing is
 * ticked, what lies there still counts.
 */
function ticked(): number {
  const lines = inCart();
  return (
    lines.filter(({ tick }) => tick !== false).length + K26.seats.length + packageCart().length ||
    lines.length
  );
}

/** A cart that was opened before its listings had come shows them once they are here. */
function fillCart(merge: () => void): void {
  const known = (): number => V30.cart.filter(({ id }) => v30Item(id)).length;
  const before = known();
  merge();
  if (known() !== before) cartAgain();
}

/** Cart and checkout show what lies there by now. */
function cartAgain(): void {
  drawAgain('cart', call('v30Cart'));
  drawAgain('k42c', call('v42Ck'));
}

/** The cart stands in the map's search bar, after the microphone. */
function v37Cart(): void {
  const bar = $('xSearch');
  if (!bar) return;
  const button =
    $('v37c') ?? insert(bar, 'append', html`<button id="v37c" aria-label="Cart" ${tap('v30Cart')}></button>`);
  draw(button, html`${IGI.bag!(false)}${countBadge(ticked())}`);
}

function readOffers(): void {
  if (!SV.on) return;
  void import('./offers/offers')
    .then(({ v3Load }) => v3Load())
    .then(() => {
      drawAgain('gundua', call('renderGundua'));
      run(call('sectionsAgain'));
    });
}

/** After the first screen: what businesses offer, payments that were open when the page was left, and what is booked. */
export function startMarket(): void {
  void import('./referral').then(({ keepReferral }) => keepReferral());
  readOffers();
  after('svInit', 'offers', readOffers);
  void import('./paying/ways').then(({ bookAndPay }) => bookNow.give(bookAndPay));
  void import('./dates-and-guests/filters').then(({ readAccess }) => readAccess());
  if (!returns && left?.answer) void back().then(({ followOn }) => followOn(false, left));
  void import('./trips/follow').then(({ followTrips }) => followTrips());
}

const tiles = () => import('./offers/quick-tiles');
const marks = () => import('./shop/marks');
const stepper = () => import('./cart/card-stepper');
const myOrders = () => import('./orders/my-orders');
const follow = () => import('./orders/follow-orders');
const back = () => import('./paying/payment-return');
