/*
 * Picks one piece of first aid for what somebody has said, in any of several languages. At load
 * the long table is read into records, each with the name of a text in AID, the parts that must be
 * heard and what rules the row out; the words of all rows then go into one listener. firstAid lets
 * it hear the text and walks the records from the top. When none fits, it falls back to what the
 * caller knows, then to what ALWAYS holds for the danger. A new kind of trouble needs both a text
 * in AID and a row.
 */
import type { Danger } from '../places/danger/danger';
import { hearing, reader, readSaying, rowsOf, wordsOf } from '../places/danger/plain-words';
import { NOTIONS } from '../places/danger/words';
import type { Word } from '../words';

/**
 * What to do until help comes, and what must not wait. The first row counts of which something is said; they are written
 * as `src/places/danger/words.ts` tells.
 */

const wordsIn = reader(NOTIONS);

/**
 * The names are what stands before the colon in the rows below; satisfies checks that each text is
 * a Word, yet keeps the exact names for keyof typeof AID. The compiler does not see into the rows,
 * so renaming one here means renaming it there by hand. ALWAYS reads battery while the module
 * loads, so AID must stay above it, and a change to that text also changes what somebody lost is
 * told. Some advice stands in several texts and has to agree: condom and attack both give three
 * days for HIV and five for a pregnancy.
 */
export const AID = {
  throat:
    'When something is stuck in the throat: five firm blows between the shoulder blades, then five thrusts into the belly, and again. A baby lies face down on your arm, and is pressed on the chest, not on the belly.',
  breathless:
    'Awake: let them sit up, and use their inhaler or adrenaline pen. No breath any more: press hard and fast on the middle of the chest until help comes.',
  bone: 'Do not push it down with bread or rice: the hospital takes it out. Who cannot breathe needs five firm blows between the shoulder blades.',
  pregnant:
    'With pain, a hard belly, blood or water in pregnancy go to the hospital now. Until then lie on the left side.',
  dive: 'After a dive this can be serious: lie flat, and go to the hospital now. No dive and no flight before a doctor allows it.',
  inhaled:
    'Who coughs, is pale or sleepy after swallowing sea water goes to the hospital now, also if they seem well again.',
  sugar: 'Awake: sugar or a sweet drink at once. Not awake: nothing into the mouth, and on their side.',
  wound:
    'Wash the wound with clean water and soap, and have a doctor see it today: in this heat it gets worse fast.',
  limb: 'Keep it still and high, and cool it. Have the hospital look at it now: it is open day and night.',
  head: 'After a blow on the head, the chest or the belly go to the hospital now, also if they seem well.',
  plant:
    'Go to the hospital now, also if they seem well. Take a piece of what was eaten with you, and do not make them vomit.',
  condom:
    'Go to the hospital today or tonight, the sooner the better: what protects from HIV helps for three days, from a pregnancy for five.',
  stroke: 'This can be a stroke: every minute counts. Nothing to eat or drink, and remember when it began.',
  sunburn:
    'Out of the sun. Cool, damp cloths, and plenty to drink. With blisters or a fever, or for a baby, go to the hospital.',
  medicine: 'Do not skip a dose that you need every day: the hospital has medicines at night, too.',
  thing:
    'Nothing to eat or drink: the hospital has to look at once where it is. Who cannot breathe needs five firm blows between the shoulder blades.',
  picture: 'Say sorry, delete the picture in front of them, and leave calmly.',
  insulin:
    'Do not wait until the insulin is used up: the hospital helps now, at night too. Keep it cool in a damp cloth, never on ice, and have it checked when it got warm.',
  dry: 'Who passes no water is drying out: go to the hospital now, with small sips on the way.',
  eye: 'Do not rub. Rinse the eye with clean water when something got in. Who suddenly sees badly or has pain goes to the hospital now.',
  labour:
    'Call the hospital: it is open day and night. When the baby comes first, keep it warm on her skin, and cut nothing.',
  bite: 'Wash the wound with soap and running water for 15 minutes, then go to the hospital today, also with a small scratch: rabies can only be stopped before it breaks out.',
  drowning:
    'Throw them something that floats, shout for a boat, and do not swim after them. Ashore without breath: press hard and fast on the middle of the chest.',
  room: 'Leave the room, close the door, and ask your host to take it out. Touch nothing. After a bite or a sting go to the hospital at once.',
  belly:
    'Strong pain in the belly: go to the hospital now, it is open day and night. Nothing to eat or drink until a doctor has looked.',
  spiked:
    'Go to people you trust, and do not stay alone. Who feels strange after a drink from others goes to the hospital now.',
  aboard:
    'Who is on board already sits low, holds on to what floats, and has the captain turn to the nearest shore.',
  battery:
    'With little battery left go to where people are, and say the name of the place where you sleep: they know it.',
  threat:
    'You may say no, kindly, and you owe only what you agreed on. Who does not let go of you is a matter for the police: walk to where people are.',
  storm:
    'Do not cross now, and stay the night where you are. Go into a solid house, away from the water and from single trees.',
  drugs:
    'Drugs are forbidden in Kenya, and the penalties are severe, also for whoever only holds them. Khat is sold legally here, and forbidden in many other countries. Who is stopped pays nobody in cash, and asks for the embassy and a lawyer.',
  held: 'Stay calm and polite. Ask that your embassy is called, and for a lawyer. Sign nothing that you do not understand, and pay nobody in cash.',
  lifeless:
    'Not breathing: press hard and fast on the middle of the chest until help comes. Breathing, but not awake: lay them on their side.',
  fit: 'Hold nobody down, and put nothing into their mouth. Afterwards lay them on their side.',
  snake:
    'Go to the hospital now, and keep still: let yourself be carried. Do not cut, suck or tie off the bite.',
  seaSting:
    'Get out of the water. Rinse off a jellyfish with sea water, and do not rub. After a fish, a ray or an urchin hold the foot in water as hot as you can bear, and do not dig for spines. When it swells or changes colour, go to the hospital now.',
  allergy:
    'An allergy can get worse within minutes: go to the hospital now, and not alone. Who has an adrenaline pen uses it at once.',
  swallowed: 'Do not make them vomit. Take the bottle or the packet with you.',
  bleeding: 'Press a cloth firmly on the wound, and do not let go.',
  shock: 'Switch off the power before you touch them.',
  burn: 'Cool a burn under running water for 20 minutes, without ice, oil or cream.',
  heart:
    'This can be the heart: call now, also if it eases. Let them sit, and do not let them walk or stay alone.',
  heat: 'Into the shade, wet the skin and fan it, and to the hospital now, not alone. Only who is awake drinks, in small sips.',
  fall: 'Do not move anybody whose neck or back hurts, unless they lie in danger. Who is confused or sleepy after a fall goes to the hospital now, a day later, too.',
  stomach:
    'Drink small sips, often, with rehydration salts. With blood, a fever, a small child, or when nothing stays down, go to the hospital now; in doubt, too.',
  fever:
    'With a fever or shaking go to the hospital now, at night too: it can be malaria, even when you take tablets against it.',
  gas: 'Open the windows, go out, and switch nothing on or off.',
  attack:
    'Go to the hospital today, if you can before you wash: what protects from HIV helps for three days, from a pregnancy for five.',
  followed: 'Go to where people are: into a shop, a hotel or a mosque.',
  robbed:
    'Have your cards, your SIM card and M-Pesa blocked now, from another phone. The police write the report that your insurance asks for.',
} satisfies Record<string, Word>;

/**
 * In a row the groups joined by "+" must all be heard, one word of a group is enough, and what
 * follows "/" rules the row out. Narrow rows have to stand above wide ones. threat needs drug,
 * money and police, drugs only drug and police: the other way round threat would never be reached.
 * Likewise belly, which asks for strong pain, stands above stomach, which takes any. A snake in
 * the bathroom leads to room, but once it has bitten, "/ BIT" passes it on to snake.
 */
const rows = rowsOf(`
aboard: ABOARD + BOAT + ROUGH_SEA
battery: LOST_NOW + DARK battery akku batteria batterie chaji
spiked: spiked drugged ko_tropfen drogue_dans
spiked: drink drank glass glas getrank bicchiere bevut- verre bu kinywaji + weird strange funny bizarre strano
  strana komisch seltsam ajabu
heat: heatstroke heat_stroke sunstroke hitzschlag colpo_di_calore coup_de_chaleur insolation insolazione
  sonnenstich
heat: dizzy faint schwindlig schwindelig gira_la_testa vertige vertiges tete_qui_tourne kizunguzungu shiver-
  brividi frissons schuttelfrost umgekippt ohnmachtig svenut- head stopped_sweating schwitze_gar_nicht
  schwitzt_nicht non_sudo_piu transpire_plus sweating schwitze_nicht non_sudo confus- verwirrt wirr vomit-
  headache kopfweh kopfschmerz- mal_di_testa mal_a_la_tete + sun heat hot heiss sonne hitze sole caldo soleil
  chaleur jua joto
stroke: mouth face speech bocca viso parla faccia mund gesicht spricht bouche visage parle mdomo uso + droop-
  hangs crooked slurr- funny stort- schief hangt komisch verwaschen tordu- tombant- ~pinda ~pooza strano
stroke: stroke ictus schlaganfall avc kiharusi / four two swim golf
head: ribs rib rippe rippen costole costola cotes cote mbavu + HURTS
throat: CHOKES / strangl- nyonga
breathless: NOT + BREATHES
breathless: asthma- asthme asma pumu + attack anfall attacco crise
bone: BONE spine spina lisca grate grat arete mwiba + throat gola hals gorge koo kooni
threat: weed joint marijuana cannabis gras canna erba herbe bangi + pay money geld zahl- soldi pagare argent payer
  pesa ~lipa + police polizei polizia polisi
drugs: weed joint joints marijuana cannabis gras kiffen gekifft haschisch hasch- canna spinello erba herbe bangi +
  police policeman officer polizei polizia policier policiers polisi askari
storm: storm sturm tempesta tempete orage gewitter dhoruba + island insel isola ile kisiwa kisiwani other_side
  andere_seite autre_cote
held: police policeman officer polizei polizist- polizia poliziott- policier policiers polisi askari + holding
  held caught arrest- ~shika ~nishika ~kamata ~nikamata ~mshika verhaft- festgenommen halt_mich halt_uns trattien-
  retient retiennent
picture: photo photos picture pictures foto bild bilder fotografi- fotografat- fotografiert picha + angry shout-
  yell- scream- mad furious wutend schrei- bose sauer arrabbi- urla urlano crie crient furieu- fache fachee colere
  arrabi- hasira kelele ~kasirika
labour: labour labor contractions waters_broke water_broke wehen fruchtblase travaglio doglie acque accouche-
  perdu_les_eaux ~jifungua uchungu_wa_kujifungua
pregnant: PREGNANT + blood sangue blut sang damu bleed- blut- sanguin- saign- HURTS belly bauch pancia ventre
  tumbo ziehen cramp- krampf- crampe- contract- contraz- hard dura hart dur water_broke acque fruchtwasser gumu
dive: dive dives dived diving tauchen tauchgang immersione plongee plonge kupiga_mbizi + HURTS tingl- kribbel-
  numb taub formicol- fourmi- ganzi dizzy schwindel- vertige- gira_la_testa tete_qui_tourne kizunguzungu ear ears
  ohr ohren orecchio orecchie oreille oreilles sikio masikio
inhaled: SEA + cough- hust- toss- touss- ~kohoa + EAT bu bue bevut- geschluckt swallow- breath-
insulin: insulin- + warm warme heat hot fridge frigo kuhl- kalt cold fresco frais caldo chaud joto friji baridi
  power strom corrente courant umeme finished gone ran_out run_out out_of empty leer alle vergessen forgot lost
  finit- dimenticat- fini plus oublie ~isha ~sahau ~poteza
dry: NOT + pee peeing peed urine pipi pinkel- wasserlassen urin urinare uriner ~kojoa mkojo
eye: eye eyes auge augen occhio occhi oeil yeux jicho macho
bite: hundebiss katzenbiss dogbite dog_bite morso_di_cane morsure
bite: rabies tollwut rabbia rage kichaa
bite: dog cat monkey bat donkey hund katze affe fledermaus esel cane gatto scimmia pipistrello asino chien chat
  singe chauve_souris ane mbwa paka nyani tumbili popo punda + BIT scratch- lick- kratz- abgeleckt leckt graffi-
  lecca- griff- leche ~kwaruza ~ramba
sugar: diabet- zuckerkrank kisukari ana_sukari ako_na_sukari + dizzy kizunguzungu schwindel- gira_la_testa vertige
  not_eaten havent_eaten sijala hajala shak- trem- zitter- ~tetemeka confus- verwirrt sweating NOT
lifeless: NOT + moving muove bewegt bouge ~songa
drowning: DROWNS
lifeless: hasemi haongei + FELL FAMILY CHILD
lifeless: NOT + talk talking speak respond responding parla spricht redet reagiert parle repond ~ongea ~sema
  hasemi haongei + FELL FAMILY
lifeless: FAINTED no_pulse cpr hapumui haamki hajaamka
lifeless: NOT + wake waking reveiller aufwecken svegli- aufwachen wacht reveille ~amka
fit: FITS
room: snake schlange serpent- vipera vipere cobra nyoka scorpion- skorpion- nge + room bathroom bed toilet shower
  zimmer bad bett camera bagno letto chambre salle_de_bain lit chumba chumbani choo chooni kitanda / BIT
snake: scorpion- skorpion- nge + BIT puntura piqure stich
snake: snake schlange serpent- vipera vipere cobra nyoka + BIT
snake: snakebite schlangenbiss
seaSting: spiky spikes stachel stacheln aculei aculeo piquants miiba
seaSting: -qualle -quallen jellyfish stingray urchin stonefish lionfish medus- razza riccio qualle rochen seeigel
  steinfisch poisson_pierre pesce_pietra raie oursin kiwavi_bahari viwavi
seaSting: stung sting step- trod punto punta gestochen getreten pestat- pique piquee marche ~umwa ~chomwa ~kanyaga
  BURNS + SEA beach shallow strand spiaggia plage ufuko
allergy: anaphyla- anafila- epipen
allergy: allerg- mzio + throat gola gorge hals koo lips itch- gratte juckt prurito EAT SWOLLEN dick dicke shock
  schock choc reaction reazione reaktion breathe now jetzt adesso maintenant sasa / chakula_hapa kwenye_chakula
allergy: SWOLLEN dick dicke numb tingl- kribbel- formicol- pizzic- picote- fourmi- ganzi + lips lip tongue throat
  face labbra labbro lingua gola viso faccia lippe lippen zunge hals gesicht levre levres langue gorge visage
  midomo mdomo ulimi koo uso
allergy: EAT + itch- juckt jucken prude prurito gratte demange ~washa
allergy: EAT + red_face rash hives heart ausschlag rot rotes herz orticaria rosso rossa cuore rouge plaques
  boutons coeur vipele moyo
medicine: pills tablets medicine medication meds inhaler pillen tabletten medikament- asthmaspray pillole
  pastiglie compresse medicinale farmac- comprimes medicaments traitement ventoline dawa vidonge + ran_out run_out
  out_of finished forgot left lost vergessen alle leer verloren finit- dimenticat- perso lasciat- oublie oubliee
  fini plus perdu ~isha ~ishia ~ishiwa ~niishia ~sahau ~poteza
plant: CHILD + EAT + something irgendwas irgendetwas etwas qualcosa quelque_chose kitu
plant: CHILD EAT + EAT + fruit_from berry berries mushroom plant flower leaf frucht beere beeren pilz pflanze
  blume frutto_da bacca bacche pianta fiore fungo baie baies plante fleur champignon tunda_la mmea ua
condom: condom kondom preservativo preservatif capote kondomu + broke broken split tore ripped slipped gerissen
  geplatzt rott- craque dechire ~pasuka ~chanika
thing: EAT + coin moneta monetina munze piece_de sarafu shilingi battery batteria batterie knopfzelle pile betri
  magnet- calamita aimant bead perle perlina bille murmel marble lego button knopf bottone bouton kifungo
belly: belly stomach bauch pancia ventre tumbo + strong severe terrible unbearable starke heftig- schlimm- forte
  forti fortissim- atroc- fort insupportable sana kali makali + HURTS
stomach: belly stomach tummy bauch pancia ventre tumbo + HURTS
stomach: vomit- throwing_up threw_up throws_up diarr- durchfall erbrich- erbrech- erbrochen ubergib- vomi vomis
  vomir ~tapika ~harisha kuhara
swallowed: EAT + TOXIC
swallowed: poison- overdos- avvelen- vergift- uberdosis empoisonn- surdose
swallowed: PILLS + too_many zu_viele troppe troppi trop_de ~zidi
bleeding: propeller helice elica schiffsschraube propela
bleeding: BLEEDS deep_cut taglio_profondo schnittwunde coupure damu_nyingi
bleeding: blood sangue blut sang damu + MANY perde losing verliert perd ~toka ~tokwa
head: head testa kopf tete kichwa belly bauch pancia ventre tumbo chest + hit banged bumped fell FELL gestossen
  batt- cogne ~gonga ~jigonga kicked ~piga_teke
shock: electrocut- stromschlag folgorat- electrocute
shock: shock schlag scossa decharge ~pigwa + electric- strom elettric- corrente elektrisch- electrique courant
  umeme stima
sunburn: sun suncream sunscreen sonne sonnencreme sole crema_solare soleil creme_solaire jua + red rot rosso rossa
  rouge burnt verbrannt ~ungua
sunburn: sunburn- sonnenbrand scottatur- coup_de_soleil coups_de_soleil
burn: scald- verbruh- ustion- brulure verbrennung boiling_water hot_oil kochendes_wasser heisses_ol acqua_bollente
  olio_bollente eau_bouillante huile_bouillante maji_ya_moto
burn: BURNS + BODY CHILD / sun sonne sole soleil jua
wound: coral corallo koralle corail matumbawe wound wunde ferita plaie jeraha kidonda infect- infett- entzund- pus
  eiter usaha nail_in rusty_nail msumari nagel_im chiodo_nel clou_dans
limb: kicked kick calciat- getreten coup_de_sabot ~piga_teke teke twisted sprained verknackst umgeknickt storta
  slogat- foule entorse ~teguka
limb: BODY BONE + SWOLLEN FELL broke broken gebrochen rott- cass- ~vunjika marche_sur stepped_on trod_on pestat-
wound: cut tagliat- geschnitten coupe ~katwa ~jikata + BODY
heart: heart chest cuore petto herz brust coeur poitrine moyo kifua + racing pounding rast batte_forte
  schlagt_schnell bat_vite bat_fort ~piga_haraka HURTS attack attacco infarkt anfall crise tight pressure druck
  stringe serre ~bana / last_year letztes_jahr letzten anno_scorso an_dernier annee_derniere mwaka_jana
heart: infart- herzinfarkt infarctus
fall: FELL + HIGH neck back collo schiena rucken nacken cou dos shingo mgongo
fever: fever feverish febbre fieber fievre homa malaria paludisme palu chills shivering schuttelfrost brividi
  frissons / yellow jaune gialla gelb- manjano hay dengue_vaccine
fever: shak- shiver- trem- zitter- ~tetemeka + hot heiss caldo calda chaud chaude joto
gas: gas gaz gesi gasgeruch
attack: RAPED
followed: FOLLOWS
robbed: wallet purse cards portemonnaie geldborse brieftasche karten portafoglio carte portefeuille cartes pochi
  kadi + lost gone weg verloren perso persa perdu perdue ~poteza
robbed: lost perso verloren weg perdu ~poteza + phone handy telefono cellulare telephone portable simu
robbed: ROBBED stolen stole
`).map(row => {
  // The name is one word before a colon and a space, and the rest is the saying: "gas: gas gaz
  // gesi gasgeruch" gives the aid gas and four words to listen for. The dot stops at a line break,
  // so a row has to arrive here in one piece, its indented lines already joined. A row that does
  // not fit the pattern gives null, and taking that apart throws while the module loads, so a slip
  // in the table shows at once and not in an emergency. The empty default is there for the type: a
  // row that fits has its second group.
  const [, aid, said = ''] = /^(\w+): (.*)$/.exec(row)!;
  // The cast is a promise and not a check: a misspelt name would load, its row could still be
  // chosen, and firstAid would then return undefined without trying known or the text for the
  // danger. So the name of a new row has to stand in AID. Several rows may lead to the same aid,
  // each with conditions of its own, as the three for snake do. readSaying gets wordsIn along with
  // the saying, as many rows use notions in capitals, such as BIT or FELL, beside plain words.
  return { aid: aid as keyof typeof AID, ...readSaying(said, wordsIn) };
});

/**
 * The listener is built once, at load, and serves all calls. Many words stand in several rows, as
 * bauch does in head, pregnant, belly and stomach; the Set hands each over once, in the order of
 * first mention. Since the list is drawn from the rows, a word added there is listened for without
 * a second list to keep up. For the same reason this has to come after rows is filled.
 */
const { hear } = hearing([...new Set(wordsOf(rows))]);

/** What holds for everybody in such a danger. */
const ALWAYS: Partial<Record<Danger, Word>> = {
  help: 'Stay with others, and say first where you are: the nearest jetty, mosque or house with a name.',
  police: 'Indoors stay in, lock the door and call your host. Outside go into a shop or a hotel.',
  fire: 'Get everybody out, close the door behind you, and stay low in the smoke.',
  adrift:
    'Who is out there stays with the boat or on the highest place, puts on a life jacket, and waves something bright or a light. Nobody swims after them, and nobody crosses in a storm.',
  lost: AID.battery,
  missing: 'One of you stays where you were last together. The others look by the water first.',
  hurt: 'With pain, dizziness or anything else that worries you go to the hospital now rather than waiting: it is open day and night.',
};

/** `known` is what else is known of it, and says more than what always holds. */
export function firstAid(text: string, danger?: Danger, known?: Word): Word | undefined {
  // The text is heard once, and says then answers for row after row, so the length of the table
  // does not mean hearing the text again. It goes in just as it was written. The rows hold small
  // letters without accents, such as verbruh-, while the tests expect "Verbrühung" to be
  // understood, so making the two alike is left to hear. Whoever adds words to a row keeps to that
  // spelling.
  const { says } = hear(text);
  // "a snake bit my foot" passes room, which wants a room and no bite, and the first snake row,
  // which wants a scorpion; the next one has both snake and bite, and find stops there. A row
  // without parts would fit everything, as every is true for an empty list, and would hide all
  // rows below it. Where a row has no "/", says must be false for its unless, or the row could
  // never be chosen. every also passes an index and the list, so says must not take a second
  // argument of another meaning.
  const row = rows.find(({ parts, unless }) => parts.every(says) && !says(unless));
  // A row that fits wins over known and danger, even when its advice belongs to another danger
  // than the one given. "the boat drifts" fits none: with adrift and nothing known the answer is
  // the text with the life jacket, and without a danger it is undefined. ALWAYS has no entry for
  // sea and life, so there, too, undefined may come back and the caller has to be ready for it.
  // Because of the ?? only a missing known gives way to the danger's text; an empty one would be
  // returned as it is.
  return row ? AID[row.aid] : (known ?? (danger && ALWAYS[danger]));
}
