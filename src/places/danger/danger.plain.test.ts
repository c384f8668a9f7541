import { expect, test } from 'vitest';
import { cries, cryIn, type Danger, dangerIn } from './danger';

/** As frightened people say it: in few words, with slips, in their own language. A line for each row of the table. */
const SAID: Record<Danger, string> = {
  fire: `
    smoke in the kitchen | fire! | il y a le feu chez nous | fuoco in cucina | Feuer im Haus | Küchenbrand
    moto nyumbani | kuna moto sokoni
    moto!
    fire brigade | pompieri | Feuerwehr | pompiers | zimamoto
    brucia la casa del vicino | the kitchen is burning | le toit brûle | das Dach brennt | nyumba inaungua
    our room is on fire | la casa ha preso fuoco | es brennt | les rideaux ont pris feu
    rauch im zimmer | fumo dalla porta | fumée dans la chambre | moshi chumbani
    gas smell | puzza di gas | es riecht nach Gas | odeur de gaz | harufu ya gesi
    the gas bottle is leaking | la bombola perde gas | la bouteille de gaz fuit | mtungi wa gesi unavuja
    Gasgeruch | explosion at the jetty | esplosione | mlipuko`,
  sea: `
    drwoning | sta annegando | er ertrinkt | elle se noie | mtoto anazama
    a boy is drowning beside the gelato bar
    man overboard | uomo in mare | Mann über Bord | un homme à la mer
    my son fell in the water | è caduto in acqua | ins Wasser gefallen | tombé du bateau | ameanguka baharini
    somebody in the sea is waving | jemand im Wasser schreit | qualcuno in mare grida | un homme crie dans l’eau
    there is someone in the water | husband still not back from his swim
    we are sinking | la barca affonda | das Boot sinkt | on coule
    boat turned over | barca rovesciata | Boot umgekippt | le bateau prend l’eau | boti imepinduka
    capsized | unser Boot ist gekentert | on a chaviré
    the current dragged her out | trascinato dalla corrente | emporté par le courant
    he can’t swim and it is deep | non sa nuotare ed è lontano | er kann nicht schwimmen und ist weit draußen | il ne sait pas nager et il est loin | hawezi kuogelea yuko majini`,
  adrift: `
    wir sitzen mit dem Boot auf der Sandbank fest | we are adrift | siamo alla deriva | wir treiben ab | on part à la dérive
    das Boot treibt | notre bateau dérive | mashua imepelekwa na maji
    we can’t see the shore | non vediamo più la costa | wir sehen die Küste nicht | on ne voit plus la côte | hatuoni pwani
    lost at sea | dispersi in mare | perdus en mer | tumepotea baharini
    boti imezima baharini
    the wind took our kayak far out | il vento ha portato il kayak lontano
    our boat is on the reef | la barca è sugli scogli | das Boot liegt auf dem Riff | le voilier est sur le récif | mashua iko kwenye mwamba
    boat broke down | barca in avaria | bateau en panne
    engine dead, boat drifting | motore fermo in barca | Motor kaputt auf dem Meer | plus d’essence en mer | tumeishiwa mafuta baharini
    the tide is rising and we are stuck | l’acqua sale e siamo bloccati | wir sitzen fest und das Wasser steigt, la mer monte et on est coincés | tumekwama na maji yanapanda
    we are on the sandbank and the water is coming in | siamo sullo scoglio e la marea sale | wir stehen auf dem Felsen und die Flut steigt | on est sur le banc de sable, la mer monte et nous sommes seuls | tuko mchangani na maji yanajaa
    cut off by the tide | isolati dalla marea | ich bin von der Flut abgeschnitten | encerclés par la marée | maji yametuzingira kisiwani
    the boat never came back for us and it is getting dark | la barca non è tornata a prenderci e fa buio | das Boot hat uns auf der Insel vergessen | le capitaine nous a oubliés sur le banc de sable | boti imetuacha kisiwani
    my husband went snorkeling 2 hrs ago and isnt back | wir sind bei Ebbe rübergelaufen und das Wasser kommt zurück
    we are on a dhow and the wind got strong | siamo sulla barca e il mare è mosso
    l’acqua sta salendo e siamo lontano sulla spiaggia, come torniamo indietro
    our canoe was taken by the current | la corrente ha portato via il kayak
    my husband went fishing and is still not back | mein Mann ist angeln und immer noch nicht zurück | mume wangu alienda kuvua hajarudi
    stranded on an island | incagliati su una secca | wir sind auf der Insel gestrandet | bloqués sur une île | tumekwama kisiwani`,
  life: `
    ate crab and now my lips tingle and my throat feels tight
    dizzy from the sun | mi gira la testa e ho smesso di sudare siamo in spiaggia | mir ist schwindelig von der Hitze | j’ai la tête qui tourne, trop de soleil | nina kizunguzungu kwa jua
    she passed out | è svenuto | bewustlos | elle a perdu connaissance | amezimia
    he won’t wake up | non si sveglia | sie wacht nicht auf | il ne se réveille pas | haamki
    hapumui | Atemstillstand
    he is not breathing | non respira | er atmet nicht | il ne respire plus | hawezi kupumua
    my son is choking | sta soffocando | er erstickt | il s’étouffe | mtoto amepaliwa
    his heart stopped | il cuore si è fermato | sein Herz steht still | son cœur s’est arrêté
    no pulse | er hat eine Gehirnerschütterung | commozione cerebrale | massaggio cardiaco o rianimazione
    diabetic and shaking | mia madre è diabetica e trema | zuckerkrank und verwirrt | il est diabétique et tremble | ana kisukari na anatetemeka
    infarto | Herzinfarkt | arrêt cardiaque
    dad is sweating and his left arm hurts | le visage rouge et le coeur qui bat vite | baby has 39.5 and hes all floppy | ihm tut der linke Arm weh | my father has chest pains | dolore al petto | Schmerzen in der Brust | j’ai mal à la poitrine | maumivu ya kifua
    Brustschmerzen
    she is having a stroke | Schlaganfall | il fait un AVC | kiharusi
    her mouth is crooked | ha la bocca storta | sein Mund hängt schief | sa bouche est tordue | mdomo umepinda
    I can’t feel my legs | non sento le gambe | ich spüre meine Beine nicht | il ne sent plus ses jambes
    my wife is not moving | mio padre non si muove | meine Frau bewegt sich nicht | mon fils ne bouge plus
    his lips are blue | labbra blu | blaue Lippen | lèvres bleues
    my dad can’t speak | mio marito non parla più | meine Mutter spricht nicht mehr | mon père ne parle plus
    my arm is numb | braccio intorpidito | mein Arm ist taub | bras engourdi
    doctor, quick | un medico subito | schnell einen Arzt | un médecin vite | daktari haraka
    seizure | convulsioni | Krampfanfall | crise d’épilepsie | degedege
    he needs his epipen | anaphylaxis
    she ate a peanut and is allergic | ha mangiato noci ed è allergica | amekula karanga na ana mzio
    allergic reaction | reazione allergica | allergische Reaktion | choc allergique
    his throat is closing | una spina in gola | sein Hals ist geschwollen | une arête dans la gorge | mwiba kooni
    swollen tongue | labbra gonfie | geschwollene Zunge | langue gonflée
    bleeding badly | sanguina molto | er blutet stark | elle saigne
    so much blood | perde sangue | er verliert Blut | il perd du sang | anatoka damu nyingi
    blood everywhere
    poison! | avvelenamento | Vergiftung | intoxication | sumu
    she swallowed something | ha ingoiato una cosa | er hat etwas verschluckt | il a avalé quelque chose | amemeza kitu
    he took poison | ha preso veleno | amekunywa sumu
    mtoto amekunywa mafuta ya taa
    my toddler drank washing liquid | mia figlia ha bevuto il detersivo | mein Sohn hat Waschmittel getrunken | mon bébé a bu de la javel | mtoto amekunywa sabuni ya maji
    too many pills | troppe pillole | zu viele Tabletten | trop de cachets
    my child took my tablets | mio figlio ha preso le pastiglie | mein Kind hat Tabletten genommen | mon enfant a pris des médicaments | mtoto amekunywa dawa
    overdose | Überdosis | surdose
    a man put something in my drink | mi hanno messo qualcosa nel bicchiere | jemand hat mir was ins Glas getan | quelqu’un a mis un truc dans mon verre
    I want to die | voglio morire | ich will mich umbringen | je veux mourir | nataka kufa
    he is dying | sta morendo | er stirbt | il va mourir | anakufa
    my grandfather is dead | mio nonno è morto | mein Vater ist tot | ma mère est morte
    contractions started | si sono rotte le acque | die Wehen haben begonnen | elle accouche | anajifungua
    miscarriage | aborto spontaneo | Fehlgeburt | fausse couche
    ambulance | ambulanza | Krankenwagen | ambulensi
    electric shock | scossa elettrica | décharge électrique | amepigwa na stima
    Stromschlag | electrocuted
    a tree has fallen on him | un muro è caduto addosso a mio padre | ein Ast ist auf meinen Mann gefallen
    she wants to jump from the roof | vuole buttarsi dal balcone | er will vom Dach springen | il veut sauter du toit
    fell off the roof | caduto dal tetto | vom Dach gefallen | tombé du toit | ameanguka kutoka kwenye mnazi
    the roof has caved in | il tetto è crollato | die Mauer ist eingestürzt | le mur s’est écroulé
    kicked by a donkey | preso a calci da un cavallo o calciato da un asino | vom Esel getreten
    hit his head on the boat | ha battuto la testa | Kopf angeschlagen | il s’est cogné la tête | amejigonga kichwa
    accident | un incidente | Unfall | ajali
    snake bite | morso di serpente | die Schlange hat mich gebissen | mordu par un serpent | nyoka chumbani
    heat stroke | colpo di calore | Hitzschlag | coup de chaleur
    snake! | nyoka`,
  police: `
    ein Mann rennt mir hinterher | jemand läuft uns dauernd nach
    he touched my bum | mi ha toccato il sedere
    the guide was creepy with my daughter
    a man is after me | un uomo mi rincorre | mann ist hinter mir her in der gasse | un homme me poursuit | mtu ananikimbiza
    I was raped | violentata | vergewaltigt | violée | nimebakwa
    we were attacked | ci hanno aggrediti | man hat uns angegriffen | on m’a agressée | tumeshambuliwa
    they attack us | un uomo ci attacca | on nous attaque
    he beats his son | picchia il bambino | er schlägt sein Kind | il frappe sa femme
    someone is knocking on my door at night | jemand klopft nachts an die Tür
    a man is following me | mi segue | ich werde verfolgt | on me suit | ananifuata
    he wants to kill me | vuole uccidermi | er will mich umbringen | il veut me tuer
    he threatens me | mi minaccia | ich werde bedroht | il me menace | ananitisha
    he hits me | mi ha picchiato | er schlägt mich | il me frappe | ananipiga
    he has a knife | ha un coltello | er hat ein Messer | il a un couteau | ana kisu
    knife!
    gunshots | sparano | Schüsse | coups de feu | risasi
    stabbed | accoltellato | niedergestochen | poignardé
    somebody took my daughter | qualcuno ha preso mio figlio | jemand hat mein Kind mitgenommen | quelqu’un a emmené ma fille
    kidnapped | Geisel | otage
    ma fille a été enlevée
    somebody broke into our room | ladro in casa | Einbrecher | cambrioleur | mwizi amevunja mlango
    someone is trying to get in | qualcuno cerca di entrare | jemand versucht die Tür aufzubrechen | quelqu’un essaie d’entrer
    a man won’t leave | un uomo è nella mia camera | ein Mann ist in unserem Zimmer | un homme est dans ma chambre
    someone entered our house | qualcuno è entrato in casa | quelqu’un est entré chez nous | mtu ameingia nyumbani
    a stranger in the house | uno sconosciuto in casa | ein Fremder im Haus | un inconnu dans la maison
    they stole everything
    my phone is stolen | wallet stolen
    murder | ermordet | assassinio
    he grabbed my bag and ran off | è scappato con la mia borsa | er ist mit meiner Tasche abgehauen | il s’est enfui avec mon sac
    thief | mi hanno rubato lo zaino | beklaut | au voleur | mwizi
    police | polizia | Polizei | polisi
    he won’t let go of me | non mi lascia | er lässt mich nicht los | il ne me lâche pas
    I am scared of him | ho paura di lui | ich habe Angst vor ihm | j’ai peur de lui | namwogopa mume wangu
    there is a fight outside | una rissa | Schlägerei | bagarre | wanapigana`,
  missing: `
    my son got lost | mio figlio si è perso e non ha il telefono
    my father has dementia and wandered off | mein Opa ist dement und weg
    my son is missing | mio figlio è scomparso | mein Kind ist weg | ma fille a disparu | mtoto amepotea
    cant find my son | non trovo mia figlia | ich finde mein Kind nicht | je ne trouve plus mon fils | simwoni mtoto wangu
    looking for my daughter | cerco mio figlio | ich suche meine Tochter | je cherche ma fille | natafuta mtoto wangu
    haonekani | vermisst`,
  hurt: `
    j’ai plus d’insuline | I forgot my inhaler | la bambina non beve più
    my baby keeps throwing up | mio figlio ha bevuto l'acqua del rubinetto e vomita da stanotte | mein Sohn hat Durchfall | mon fils vomit | mtoto anatapika
    my mother fell | mia nonna è caduta | meine Oma ist gestürzt | mon père est tombé | bibi ameanguka
    broken leg | gamba rotta | Arm gebrochen | bras cassé | amevunjika mguu
    my foot is swelling fast | piede gonfio per una medusa
    Knochenbruch | frattura
    hot oil burned my hand | mi sono bruciato la mano | Hand verbrannt | je me suis brûlé la main
    scalding | ustione | Verbrühung | brûlure
    cut my foot | tagliato il piede | in den Finger geschnitten | coupé le pied | amejikata kidole
    my son ate a berry | le petit a mangé des baies dans le jardin | mio figlio ha mangiato un fiore sconosciuto | mein Kind hat einen Pilz gegessen | ma fille a mangé une baie
    she ate fish and has a rash | ha mangiato un gambero e ha macchie rosse | er hat Nüsse gegessen und hat Ausschlag | il a mangé des crevettes et il a des boutons | amekula kamba na ana vipele
    she is injured | ferita | verletzt | je suis blessé | ameumia
    dog bite | morso da un cane | vom Hund gebissen | mordu par un chien | ameumwa na mbwa
    something stung me | gestochen | something bit me
    my baby has a high fever | mio figlio ha la febbre alta | mein Kind hat hohes Fieber | mon bébé a 40 de fièvre | mtoto ana homa kali`,
  lost: `
    where am I | dove sono | wo bin ich | où suis-je | niko wapi
    can’t find my hotel | non trovo la strada | ich finde das Haus nicht | je ne trouve plus mon hôtel | sioni njia
    lost in the lanes | persi nei vicoli | in den Gassen verlaufen | perdus dans les ruelles
    help im lost | ci siamo persi | wir haben uns verirrt | je suis perdue ici | nimepotea njia | nimepoteza njia usiku huu`,
  help: `
    tumepotea ni giza na simu inaisha chaji | we are lost and it is dark
    heeelp!! | hlep | aiuto | Hilfe | aidez-moi | saidia | 112 | call 999 please
    somebody is screaming for help | qualcuno grida aiuto | jemand ruft um Hilfe | quelqu’un crie à l’aide
    we are in danger | siamo in pericolo | wir sind in Not | on est en danger | tuko hatarini
    stuck in the lift | bloccati in ascensore | im Aufzug eingesperrt | coincé dans l’ascenseur | nimefungiwa chooni`,
};

const said = Object.entries(SAID).flatMap(([danger, lines]) =>
  lines
    .trim()
    .split(/ \| |\n +/)
    .map(text => [text, danger] as const),
);

test.each(said)('"%s" is a cry: %s', (text, danger) => expect(dangerIn(text)).toBe(danger));

test('each row of the table is what somebody means here', () => {
  const meant = new Set(said.map(([text]) => cryIn(text)));
  expect(
    cries.filter(cry => !meant.has(cry)).map(({ danger, parts }) => [danger, ...parts.map(some => some[0])]),
  ).toEqual([]);
});

test.each([
  ...['laverie pas loin du port', 'hotel not far from the port', 'mashine ya kuvuta maji imeharibika'],
  // On the way to "stasera".
  'babysitter stas',
  ...['carved chest', 'fireplace', 'fire dancers tonight', 'gas for cooking', 'smoked fish', 'fish knife'],
  ...[
    'killer view',
    'dying to see turtles',
    'voglio morire dal ridere una serata divertente',
    'ich brauch nen schuss espresso sonst sterb ich',
    'drowning in work',
    'blood orange juice',
    'heart of the old town',
  ],
  ...[
    'S112',
    'house 112',
    'room under 112 dollars',
    'kikoi 999',
    'help with luggage',
    'my son lost his phone',
    'looking for a gift for my son',
  ],
  ...[
    'noleggio moto',
    'chai moto',
    'meza ya watu kumi',
    'poisson grillé',
    'Surfbrett verkaufen',
    'vols le dimanche',
    'boti ya kwenda bara inaondoka saa ngapi',
    'hospitali inafungua saa ngapi',
  ],
  // One letter away from a cry, and words of their own.
  ...[
    'Zimmer für 2, Baby schläft bei uns',
    'messe dimanche',
    'brandy',
    'Kajak 2 Stück',
    'Geschenk zur Geburt',
  ],
  ...['how high does the tide rise on the island', 'the water has been cut off', 'my son carries an epipen'],
  'how deep is the water, my kids can’t swim',
  ...['my fish tastes strange', 'are there muggings at night', 'can I carry a knife'],
  ...['burglar bars for our windows', 'the police want to see my passport'],
  ...['police want money from me', 'la polizia vuole contanti', 'polisi wanataka rushwa'],
])('"%s" is none', text => expect(dangerIn(text)).toBeFalsy());
