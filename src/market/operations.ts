import { operations } from '../shell/operations-table';

export const cart = operations(
  () => import('./cart-operations'),
  [
    'v30Add',
    'k30Cart',
    'k26RmItem',
    'k26UndoGo',
    'v30Cart',
    'v30Q',
    'cartTick',
    'cartDay',
    'knowTick',
    'knowAdd',
  ],
);

export const open = operations(() => import('./open-listing'), ['v42Open', 'v40Buy']);

export const booking = operations(
  () => import('./booking'),
  ['v42Book', 'v42BRe', 'v42BN', 'v42BQ', 'v42Room', 'v42Time', 'v42BAdd'],
);

export const bookingExtras = operations(
  () => import('./booking-extras'),
  ['v316Pick', 'v317Gift', 'v317Ask'],
);

export const assistantBooking = operations(() => import('./assistant-booking'), ['v316Book']);

export const checkout = operations(() => import('./checkout'), ['v42Checkout', 'v42CkNext', 'ckSignIn']);

export const checkoutView = operations(() => import('./checkout-view'), ['v42Ck']);

export const checkoutFoot = operations(() => import('./checkout-foot'), ['ckSums']);

export const checkoutChanges = operations(
  () => import('./checkout-changes'),
  ['ckTick', 'ckDay', 'ckQty', 'ckSet', 'ckPay', 'ckBack', 'ckSteps'],
);

export const checkoutDone = operations(() => import('./checkout-done'), ['ckLook', 'ckAgain']);

export const shared = operations(() => import('./shared-cart'), ['v44Share']);

export const delivery = operations(() => import('./delivery'), ['v337DL', 'v337Pos', 'dropText']);

export const atOnce = operations(() => import('./pay-at-once'), ['v30Checkout']);

export const one = operations(
  () => import('./book-one'),
  ['bookFlow', 'bkDay', 'bkN', 'stkPush', 'requestFlow'],
);

export const choice = operations(() => import('./pay-choice'), ['svBook', 'svGo', 'svWait']);

export const orders = operations(() => import('./order-sheet'), ['orderSheet', 'v7Check', 'orderShare']);

export const payOrders = operations(
  () => import('./pay-order'),
  ['payOrder', 'payByPhone', 'payOrderGo', 'payCard'],
);

export const orderList = operations(() => import('./order-list'), ['loadMyOrders', 'v3Hold', 'v5Re']);

export const trips = operations(
  () => import('./trips-view'),
  ['v42Trips', 'v42TPay', 'v42TCancel', 'tripsSignIn'],
);

export const live = operations(() => import('./live-share'), ['v312Share', 'v312End']);

export const windy = operations(() => import('./too-windy'), ['v312Weather', 'v312WGo']);

export const myOrders = operations(() => import('./my-orders'), ['k27Row', 'k27Orders', 'k27Open']);

export const receipts = operations(() => import('./receipts'), ['v330Meet', 'v330Receipt', 'printPage']);

export const tripCard = operations(() => import('./trip-card'), ['tripHide']);
