import './shell/shell.css';
import { installAdverts, startAdverts } from './adverts/install';
import { installBoats, startBoats } from './boats/install';
import { installBusiness } from './business/install';
import { installCommunity, startCommunity } from './community/install';
import { installConditions, startConditions } from './conditions/install';
import { installDiscover, startDiscover } from './discover/install';
import { installExplore, startExplore } from './explore/install';
import { installHire } from './hire/install';
import { askLang, installLang, startLang } from './lang/install';
import { firstPicture, mapStands } from './map/engine';
import { installMap, startMap } from './map/install';
import { installMarket, startMarket } from './market/install';
import { installMe, startMe } from './me/install';
import { installMedia } from './media/install';
import { installPlaces, startPlacesLater } from './places/install';
import { installPlan, startPlan } from './plan/install';
import { installServer, startServer, startServerLater } from './server/install';
import { firstTaps, keepApp } from './server/link/app-comes';
import { wait } from './shell/clock';
import { installShell, startFirstScreen, startShell, startShellLater } from './shell/install';
import { laidOut } from './shell/laid-out';
import { begin, inTurn } from './shell/line';
import { fillOlderBrowsers } from './shell/older-browsers';
import { allOperations } from './shell/operations-table';
import { startClock } from './shell/phone-clock';
import { breath } from './shell/slices';
import { whenIdle } from './shell/storage/offline';
import { installStaff, startStaff } from './staff/install';
import { installTown, startTown } from './town/install';
import { installWizard } from './wizard/install';

/**
 * Up to the first screen each step is a task of its own: a slow phone would stand still for all of them together. It is a
 * function because Safari hands out modules that have not run yet while this one waits.
 */
async function start(): Promise<void> {
  fillOlderBrowsers();
  startClock();
  await breath();

  // Every folder adds what it brings to the others, then the first screen is drawn.
  const words = installLang();
  installShell();
  installServer();
  installMedia();
  installMap();
  installTown();
  installPlaces();
  installMarket();
  installExplore();
  installDiscover();
  installBoats();
  installMe();
  installCommunity();
  installConditions();
  installPlan();
  installBusiness();
  installHire();
  installWizard();
  installStaff();
  installAdverts();

  // Screens to try the frame with; the built app never contains them.
  if (import.meta.env.DEV && location.search.includes('samples'))
    (await import('../test/samples')).installSamples();

  // Nothing is drawn in one language and then in another.
  if (words) await words;
  await breath();
  startShell();
  // The frame of the page is laid out before its sheet is filled: both at once would be one long task.
  await laidOut();
  setTimeout(startServer);
  await startFirstScreen();
  // The frame stands before the map is made.
  setTimeout(startMap);
  void firstPicture.then(() => begin(startServerLater));
  void firstPicture.then(askLang);
  // Not in the task that has drawn the map.
  void mapStands.then(breath).then(() => inTurn(() => begin(startPlan)));
  void mapStands.then(() => whenIdle(later));
}

/** What the first screen does not need, one after the other: a slow phone answers touches in between. */
async function later(): Promise<void> {
  // Its sections belong to the first screen.
  await inTurn(() => begin(startExplore), true);
  void firstTaps();
  const starts = [
    allOperations,
    startShellLater,
    startTown,
    startPlacesLater,
    startMe,
    startMarket,
    startDiscover,
    startCommunity,
    startBoats,
    startConditions,
    startLang,
    startAdverts,
    startStaff,
    keepApp,
  ];
  for (const start of starts) {
    await inTurn(() => begin(start));
    await wait(0);
  }
}

void start();
