/*
 * Says which module holds which operation, so that markup and other features can run one by its
 * name without importing it. install.ts takes in this whole file as a namespace and hands it to
 * addOperations, so an export here is an entry for the table and helpers belong elsewhere. An
 * entry has a function that imports the module, the names found in it, and sometimes a third
 * argument for names that are to be run in a special manner. Only the help entry is built from
 * functions imported at the top.
 */
import { operations, ready } from '../shell/operations-table';
import { openSOS } from './help/emergency';
import { v335Health } from './help/help-now';

/**
 * tideAgain is also run from install.ts when new tides arrive while the tide sheet is on the page.
 */
export const tide = operations(() => import('./sheets/tide'), ['openTide', 'tideAgain']);
export const prayer = operations(() => import('./sheets/prayer'), ['openPrayer']);
export const safety = operations(
  () => import('./sheets/safety'),
  ['reportForm', 'imLost', 'sendAnom', 'nextCleanUp'],
);
export const heritage = operations(() => import('./heritage/hub'), ['v334Hub']);
export const heritageBook = operations(() => import('./heritage/book'), ['v336Her', 'v336Topic']);
export const site = operations(() => import('./heritage/site'), ['v334Site', 'v334More']);
export const siteActions = operations(
  () => import('./heritage/site-actions'),
  ['v334Plan', 'v334Go', 'v334Share', 'v334Book', 'v334Suggest', 'v334SuggestGo'],
);
/**
 * The same module gives heritageBlock to a hook in install.ts; that one is not run by name, so it
 * is not listed.
 */
export const siteBlock = operations(() => import('./heritage/block'), ['v335More']);
export const heritageDay = operations(
  () => import('./heritage/day-trip'),
  ['v335Trip', 'setDayTrip', 'dayTripPeople', 'dayTripDay', 'dayTripNote', 'v335TripGo'],
);
/**
 * heritageAnswer stands in the third argument alone: a name with a manner of its own is not
 * repeated in the list before it.
 */
export const heritageDays = operations(() => import('./heritage/own-days'), ['ownHeritageDays'], {
  heritageAnswer: 'asks',
});
/**
 * todayAgain is run by name when tides arrive, so renaming it means changing install.ts too.
 */
export const today = operations(() => import('./today/today'), ['v349Today', 'openPassport', 'todayAgain']);
export const ownStory = operations(
  () => import('./today/own-story'),
  ['findInTown', 'v349Share', 'v349Taste'],
);
export const quietPlaces = operations(() => import('./today/quiet'), ['v349Quiet']);
export const home = operations(
  () => import('./today/home'),
  ['v349Home', 'v349HomeS', 'v349HomeSet', 'forgetHome'],
);
/**
 * The speaker buttons of this sheet run v330Say, which belongs to the phrases entry further down,
 * so the first tap may load a second module.
 */
export const phrasebook = operations(() => import('./phrases/phrasebook'), ['openPhrasebook']);
export const tideAndBoats = operations(() => import('./guides/tide-boats'), ['v3Tide']);
export const reminder = operations(() => import('./guides/reminder'), ['v3Remind', 'v3RemindSet']);
export const arrival = operations(() => import('./guides/arrival'), ['v3Arrive']);
export const essentials = operations(
  () => import('./guides/essentials'),
  ['v3Ess', 'v3EssEdit', 'v3EssSave'],
);
export const festivalDays = operations(() => import('./guides/festival'), ['v3Fest']);
export const races = operations(() => import('./guides/races'), ['funRaces'], { racePick: 'quiet' });
/**
 * The link go=stories opens v3Stories by this name.
 */
export const townStories = operations(
  () => import('./guides/stories'),
  ['v3Stories', 'storyKind', 'v3StoryAdd', 'v3StoryGo'],
);
export const yard = operations(() => import('./guides/yard'), ['v3Yard', 'v3YardAdd', 'v3YardGo']);
export const fieldReport = operations(() => import('./guides/report'), ['v3Report', 'v3ReportGo']);
export const guidePhoto = operations(() => import('./guides/photo'), ['guidePhoto']);
export const jobs = operations(() => import('./guides/jobs'), ['v3Jobs'], { v3Apply: 'asks' });
export const offlineGuides = operations(() => import('./guides/offline'), ['v3Offline']);
export const doorLens = operations(() => import('./guides/door-lens'), ['v316Lens'], { v316Snap: 'quiet' });
export const snorkel = operations(() => import('./guides/snorkel'), ['v330Sea']);
export const culture = operations(() => import('./culture/hub'), ['funHub']);
export const cultureGate = operations(() => import('./culture/gate'), ['funNeed']);
/**
 * The link go=sunset leads to funSunset and, unlike those to stories and heritage days, is not
 * marked as needing the server.
 */
export const sunset = operations(() => import('./sea-and-sky/sunset'), ['funSunset', 'funSunsetSet']);
export const spots = operations(() => import('./sea-and-sky/spots'), ['funSpots']);
export const seaCalendar = operations(() => import('./sea-and-sky/sea'), ['funSea']);
export const festival = operations(() => import('./culture/festival'), ['funFestOpen']);
export const doors = operations(
  () => import('./culture/doors'),
  ['funDoors', 'funDoorView', 'funDoorStyle', 'funDoorSave'],
  { funDoorAdd: 'quiet' },
);
export const sounds = operations(
  () => import('./culture/sounds'),
  ['funSounds', 'funSoundView', 'funRec', 'funSoundPicked', 'funSoundSave'],
);
export const cleanUps = operations(
  () => import('./culture/clean-ups'),
  ['funClean', 'funCleanAdd', 'funCleanSave'],
);
export const cultureTeam = operations(() => import('./culture/team'), ['funTeamFun'], {
  funTeamSet: 'taken back',
});
/**
 * An object in place of the plain word 'asks' brings its own wording for the question.
 */
export const reports = operations(() => import('./culture/reports'), ['funReport'], {
  funDel: { asks: 'Tap again to remove' },
});
export const greetings = operations(() => import('./culture/greetings'), ['funGreet', 'funGreetGo']);
export const stories = operations(
  () => import('./shop-pictures/story-viewer'),
  ['funStory', 'storyOf', 'storyStep', 'v31StClose'],
);
export const storyPost = operations(
  () => import('./shop-pictures/story-post'),
  ['funStoryPost', 'funStorySave'],
);
export const recipes = operations(
  () => import('./culture/recipes'),
  ['funRecipes', 'funRecipe', 'funRecipeAdd', 'funRecipeSave'],
);
export const donkeys = operations(
  () => import('./culture/donkeys'),
  ['funDonkeys', 'funDonkeyAdd', 'funDonkeySave'],
);
/**
 * funHnDraw has to stay reachable by name: install.ts runs it when a sheet with the henna canvas
 * is restored, as the drawing is lost by then.
 */
export const henna = operations(
  () => import('./culture/henna'),
  ['funHenna', 'funHnPhoto', 'funHnDraw', 'funHnSet', 'funHnSlide', 'funHnShare', 'funHnBook'],
);
export const kidsTrail = operations(
  () => import('./culture/kids-trail'),
  ['funKids', 'funKidTick', 'funKidCert'],
);
/**
 * k36Open takes the slug of a story, which is how a history link reaches it, and k36Draw is run
 * again when back returns to the book.
 */
export const history = operations(
  () => import('./history/book'),
  ['v334History', 'k34Book', 'k36Open', 'k36Draw', 'showWholeHistory'],
);
export const reader = operations(() => import('./history/reader'), ['k36Reel', 'k36ReelTo']);
export const slides = operations(() => import('./history/slides'), ['k36Slides']);
export const historyWords = operations(() => import('./history/words'), ['k36WordPop']);
export const historyActions = operations(
  () => import('./history/actions'),
  ['k36Map', 'k36Like', 'k36Share'],
);
export const thenAndNow = operations(() => import('./history/then-and-now'), ['k34Go']);
/**
 * The two ways to change a status differ: k36Set is 'taken back', while k36ApproveAll 'asks'.
 */
export const historyTeam = operations(
  () => import('./history/team'),
  ['k36Edit', 'k36Save', 'k36Photo', 'k36PhotoGo'],
  { k36Set: 'taken back', k36ApproveAll: 'asks' },
);
export const surprise = operations(
  () => import('./culture/surprise'),
  ['funSurprise', 'funSurpriseGo', 'surpriseOffers'],
);
/**
 * Playing a hunt and writing one are separate entries with separate modules, so opening a hunt to
 * play does not itself ask for the editor.
 */
export const hunts = operations(() => import('./hunts/play'), ['k21Play', 'k21Pick'], { k21Check: 'quiet' });
export const huntEditor = operations(
  () => import('./hunts/team'),
  [
    'k21Edit',
    'k21EdDraw',
    'keepHunt',
    'dropHuntStep',
    'k21StepHere',
    'k21StepFind',
    'k21FindS',
    'k21FindSet',
  ],
  { k21Save: 'taken back', k21Del: 'taken back' },
);
/**
 * Walks are split by use: the list, following a walk and recording one each have their own module.
 */
export const audioWalks = operations(() => import('./walks/walks'), ['v3Walks', 'v3Walk']);
export const walkStops = operations(
  () => import('./walks/following'),
  ['v3WalkPlay', 'v3WalkGo', 'v3WalkStop'],
);
export const walkRecording = operations(() => import('./walks/recording'), ['v321Record'], {
  v321Rec: 'quiet',
});
/** Whoever needs help may have no line any more. */
export const helpNow = ready({ v335Health, openSOS });
/**
 * Unlike v335Health and openSOS above, the lists of doctors and of the pharmacy are in modules
 * that still have to be fetched.
 */
export const doctors = operations(() => import('./help/doctors'), ['drawDoctors']);
export const pharmacy = operations(
  () => import('./help/pharmacy'),
  ['drawShelves', 'searchHelp', 'v335Shelf', 'v335Cart'],
);
/**
 * install.ts imports this module directly as well, to go on with a walk that was under way. Both
 * ways reach the same module instance, so what it keeps in memory is shared between them.
 */
export const walkHome = operations(() => import('./help/walk-home'), ['v330Walk'], {
  v330WalkGo: 'taken back',
  v330WalkEnd: 'asks',
});
export const seaToday = operations(() => import('./help/sea-today'), ['v315Sea']);
/**
 * Also imported directly at the start, for followMechanics, when a stored value shows that a
 * breakdown is still being followed.
 */
export const breakdown = operations(() => import('./help/breakdown'), ['v315MGo'], {
  v315Mech: 'quiet',
  mechanicOff: { asks: 'Tap again to cancel' },
});
/**
 * v330Say is what the speaker buttons of phraseRows run, whichever list they stand in. It expects
 * the phrase exactly as written there, since that is the key of its recording. Recordings are
 * known only once v330Phrases has read them; until then the phone's voice speaks.
 */
export const phrases = operations(() => import('./phrases/visitors'), ['v330Phrases', 'v330Say']);
export const tipping = operations(() => import('./phrases/tipping'), ['v330Tips']);
export const sunsetSpots = operations(() => import('./sea-and-sky/sunset-spots'), ['v330Sunset']);
