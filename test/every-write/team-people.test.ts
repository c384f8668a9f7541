/*
 * Hands `writes` the openings for `super` that deal with people, businesses, orders and errands.
 * Many of these screens list what others have asked for, so the helpers first act as a guest
 * through `guestAsks`, or change the records with `town.set`, and then return the action that
 * opens the team's screen. The page stays signed in as before; only the request goes out under the
 * guest's account. `plan` and `advised` open their screen themselves and return nothing, since
 * they change the open page by hand and opening it again could undo that.
 */
import type { Town } from '../../local-server/store/town';
import type { BoatRide } from '../../src/boats/taxi/types';
import type { OrderAnswer } from '../../src/market/types';
import { readProviders } from '../../src/places/catalogue/providers';
import { townDay } from '../../src/shell/calendar/dates';
import { type Action, run } from '../../src/shell/operations-table';
import { svyLoad } from '../../src/staff/survey/queue';
import { writes } from './each-bad-answer';
import { errand, first, guestAsks, known, shows, town } from './people';
import { buttonOf, shown } from './screen';

/** Money that has to be sent back. */
async function owed(): Promise<Action> {
  const { sent_back = [] } = (await town.records()) as Town;
  // Only the first is marked as not sent: three entries become false, true, true. Each opening
  // sets this again, so one is owed even after it was marked as sent. With an empty list nothing
  // is owed.
  await town.set({ sent_back: sent_back.map((one, at) => ({ ...one, sent: at > 0 })) });
  return ['k26Refunds'];
}

/** A guest has asked for a package. */
async function packageAsked(): Promise<Action> {
  const wish = { time: '16:45', jetty: 'Shela jetty', people: 2, servings: 2, menu: 'fish', extras: [] };
  // The day counts from today, three days ahead, so the wish does not grow old. It is part of the
  // body by which `make` remembers, so a second opening on the same day asks nothing new.
  await guestAsks('packages/sunset-sail-with-dinner/request', { ...wish, day: townDay(3) });
  return ['k25Reqs'];
}

/** A plan for somebody who has called. Their number is written in another way whenever it is sent. */
async function plan(): Promise<void> {
  await run(['k33Care', '0712345678']);
  const form = await shown('k33CareParse', 'k33Care');
  form.querySelector('textarea')!.value = 'sunset sail for 4';
  buttonOf(form).click();
  // Looked up right after the click, without waiting, so the field must be on the page by then.
  const phone = document.querySelector<HTMLInputElement>('#k33cf [name="phone"]')!;
  const rewrite = () => {
    // Starting from 0712345678, the first sending carries +254712345678, the next 0712 345 678,
    // then the first form again. Two sendings in a row thus never have the same body, though the
    // number stays the same.
    phone.value = phone.value.startsWith('+') ? '0712 345 678' : '+254712345678';
  };
  // Capturing lets this run on the way down, before handlers that wait for the event to bubble up,
  // so they read the number already rewritten.
  document.querySelector('#k33cp')!.addEventListener('submit', rewrite, { capture: true });
}

async function recorded(): Promise<Action> {
  // The page loads its own queue first, because the id below is asked from the town directly and
  // the editor has to know that entry too.
  await svyLoad();
  return ['svyEdit', String((await first('survey')).id)];
}

async function tray(): Promise<Action> {
  await readProviders();
  // Stored before the tray is opened, and it replaces what was there, so each opening starts with
  // this one picture.
  localStorage.setItem('qz36-tray', JSON.stringify([{ kind: 'image', url: '/uploads/sail-loft.webp' }]));
  await run(['v36Tray']);
  return ['v36TrayFind', 'salim'];
}

/** A meal that still needs its runner. */
async function hungry(): Promise<Action> {
  // `first` gives undefined when nothing fits, and taking the id from that throws. A town without
  // any food therefore stops here and not later at the order.
  const { id: item_id } = await first('items?limit=500', ({ cat }) => cat === 'food');
  const wish = { item_id, qty: 1, food_slot: `${townDay(1)} 12:00` };
  const { code } = (await guestAsks<OrderAnswer>('orders', wish)).order;
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  // The same code stands in both lists: in `codes` as what is paid, in `deliver` as what has to be
  // brought. Without the second there would be no delivery to find a runner for.
  await guestAsks('shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  await town.wait(4000);
  return ['v346Team', 'board'];
}

/** A town that can ask an agent: the practice town has no key for one. */
async function advised(): Promise<void> {
  await run(['v345Open', 'agent']);
  // A disabled button ignores clicks, so it is enabled by hand once it is on show. This changes
  // only the button that stands there now; drawing the screen anew would bring back another.
  (buttonOf(await shown('v345Ask', 'v345Open')) as HTMLButtonElement).disabled = false;
}

/** A guest on a boat calls for help. */
async function inNeed(): Promise<Action> {
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const { code } = await guestAsks<BoatRide>('boats/rides', wish);
  // The call hangs on the ride's code, so the ride comes first. Both are remembered by `make`:
  // opened again, the screen shows the same ride and no second call goes out.
  await guestAsks(`boats/rides/${code}/sos`, {});
  return ['v38Load', true];
}

// `known` awaits its first argument and drops the result, so it serves for writing as well as
// reading: `errand` has its id ignored here, and the feedback is sent just before the list of
// problems opens. Ids are asked for inside functions, when the screen is opened, and filters
// choose a row that suits, such as a sail two days ahead that is no sample.
writes({
  super: [
    [['v345Open'], 'v345Flip'],
    [async () => ['promoEdit', (await first('team/promos')).id], 'promoHide'],
    [['agentSheet'], 'agentCode'],
    [['v34BizEdit', 'salim-and-brothers'], 'v34BizSave'],
    [['v31Biz', 'sewing-circle'], 'v35Invite'],
    [['k26List'], 'k26Draft', 'k26Conf'],
    [['hireTeam', 'rates'], 'hireRatesSave'],
    [['hireTeam', 'people'], 'hireLive'],
    [['hireReg'], 'hireRegSave'],
    [['v346Team', 'phones'], 'v346PhoneAdd'],
    [['v346StaffEdit', 0], 'v346StaffSave'],
    [['v5PackNew'], 'v5PackSave'],
    [['modOpen'], 'modAsk > modGo'],
    [['v3FieldIn'], 'fieldDone'],
    [['v7Pay'], 'payoutsGo'],
    [['v3PromoQ'], 'promoDecide'],
    [['promoNo', 1, 'Sunset sails'], 'promoNoGo'],
    [['xTeamRole'], 'xTeamRoleGo'],
    [['xTeamAlert'], 'xTeamAlertGo'],
    [['k25LicTeam'], 'k25LicStep', 'takeLicenceBack'],
    [['k30Held'], 'k30HeldGo'],
    [['k27Held'], 'k27HeldGo'],
    [['hireTeam'], 'hireTeamSet'],
    [['xTeam'], 'xTeamSet', 'xTeamNo', 'k31Few'],
    [['v7Pay'], 'payoutConfirm'],
    [['v322Call'], 'v322CallGo'],
    [['shopTeam'], 'shopHeritage'],
    [['promoEdit'], 'promoSave'],
    [['agentNew'], 'agentGo'],
    [['v34BizNew'], 'addBusiness'],
    [['k33Skills'], 'saveSkill'],
    [['k32PkgAns', 1, 'Lunch'], 'pricePackage'],
    [['v346Team', 'phones'], 'v346PhoneDo'],
    [['v34Levels'], 'levelsSave'],
    [['xAdmins'], 'xAdminSet'],
    [
      async () => ['k23Open', (await first(`sails?day=${townDay(2)}`, ({ sample }) => !sample)).token],
      'k26Off',
    ],
    [owed, 'k26Sent', 'sendsMoney'],
    [known(readProviders, ['xPlace', 'shop', 'salim-and-brothers']), 'shopChecked', 'shopOwners'],
    [async () => ['hireWorker', (await first('hire/workers', ({ demo }) => demo)).id], 'v337WLive'],
    [packageAsked, 'k25ReqSet'],
    [
      shows(
        'team/ideas',
        { title: 'Fish', body: 'It is in', audience: 'all', send_at: `${townDay(3)} 10:00:00` },
        ['k29Send'],
      ),
      'k29Stop',
    ],
    [plan, 'k33CareSend'],
    [known(() => guestAsks('feedback', { kind: 'idea', text: 'A bench' }), ['v35Problems']), 'problemDone'],
    [async () => ['v3Case', (await first('team/today')).code], 'caseHold', 'caseRefund'],
    [recorded, 'svyDelete'],
    [tray, 'v36TraySel > v36TrayGive'],
    [known(errand, ['v346Team', 'errands']), 'v346ErrandDo'],
    [inNeed, 'urgentAnswer'],
    [async () => ['hireWorker', (await first('hire/workers')).id], 'v4Media'],
    [hungry, 'v346Runner'],
    [advised, 'v345Ask'],
  ],
});
