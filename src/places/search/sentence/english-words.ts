/**
 * Days, numbers, sums and people are said in five languages and read in one: this table has the English word for each.
 * Words that belong together are joined by "_". A word that is not used for any of these stays what it is.
 */
const TABLE = `
monday: jumatatu jtatu lunedi montag lundi
tuesday: jumanne jnne martedi dienstag mardi
wednesday: wensday jumatano jtano mercoledi mittwoch mercredi
thursday: alhamisi alhamis giovedi donnerstag jeudi
friday: ijumaa ijuma venerdi freitag vendredi
saturday: jumamosi jmosi sabato samstag sonnabend samedi
sunday: jumapili jpili domenica sonntag dimanche
mon: am_mo
tue: tues am_di
wed: am_mi weds
thu: thur thurs am_do
fri: am_fr ven
sat: am_sa sab
sun: am_so
january: jan januari gennaio gen januar janner janvier janv mwezi_wa_kwanza
february: feb februari febbraio febbr februar fevrier fevr fev
march: mar machi marzo marz mrz mars
april: apr aprili aprile avril avr
may: mei maggio mag mai
june: jun juni giugno juin
july: jul julai luglio lug juli juillet juil
august: aug agosti agosto aout
september: sep septemba settembre sett septembre
october: oct oktoba ottobre ott oktober okt octobre
november: nov novemba novembre
december: dec desemba dicembre dic dezember dez decembre
today: leo oggi heute aujourdhui aujourd_hui heut
now: right_now right_away immediately asap sofort subito tout_de_suite sasa sasa_hivi adesso jetzt maintenant
this_afternoon: cet_apres_midi questo_pomeriggio heute_nachmittag leo_mchana leo_alasiri
this_morning: heute_morgen heute_fruh stamattina questa_mattina ce_matin
this_noon: ce_midi questo_mezzogiorno diesen_mittag this_lunchtime
tonight: this_evening today_evening leo_jioni jioni_hii jioni_ya_leo stasera questa_sera oggi_sera heute_abend ce_soir tonite heut_abend
this_night: leo_usiku usiku_huu usiku_wa_leo stanotte questa_notte heute_nacht heut_nacht diese_nacht cette_nuit
tomorrow: tomorow tommorow tommorrow tomorro tmrw tmr kesho domani morgen demain
tomorrow_morning: domattina
overmorrow: day_after_tomorrow the_day_after_tomorrow day_after_tomorow kesho_kutwa keshokutwa dopodomani dopo_domani ubermorgen uebermorgen apres_demain
weekend: week_end wochenende fine_settimana wikendi wikiendi mwisho_wa_wiki
this: hii
next_next: ubernachste ubernachsten ubernachster ubernachstes uebernachste uebernachsten uebernachster uebernachstes
next: coming nachste nachsten nachster nachstes kommende kommenden kommender kommendes prossima prossimo prochain prochaine ijayo ijao ujao prox pross
since: seit depuis tangu
yesterday: ieri gestern jana hier_soir hier_matin
several_days: a_few_days multi_day multiday mehrere_tage mehrtagig mehrtagige mehrtagigen ein_paar_tage piu_giorni di_piu_giorni qualche_giorno plusieurs_jours quelques_jours siku_kadhaa siku_chache
in_a_row: de_suite di_fila hintereinander am_stuck mfululizo
last: letzte letzten letzter dernier derniere iliyopita
day: days tag tage tagen giorno giorni giornata jour jours journee siku
week: weeks woche wochen settimana settimane semaine semaines wiki
month: months monat monate monaten mese mesi mois mwezi miezi
year: years yr yrs jahr jahre jahren anno anni an ans miaka mwaka annee annees
hour: hours hr hrs stunde stunden ora ore heure heures masaa
saa: saa
minute: minutes min mins minuten minuti minuto dakika
nights: nachts
night: nights usiku notte notti nacht nachte nachten nuit nuits nite nites
hello: good_morning good_afternoon good_evening good_day guten_morgen guten_tag guten_abend buona_sera buona_giornata bonne_soiree bonne_journee habari_za_asubuhi habari_za_jioni
morning: asubuhi mattina mattino mattinata vormittag vormittags morgens am_morgen jeden_morgen fruh matin matinee alfajiri
noon: midday mittag mittags mezzogiorno midi adhuhuri saa_sita_mchana mezzodi
afternoon: mchana alasiri pomeriggio nachmittag nachmittags apres_midi
mornings: vormittage mattine mattinate matins matinees
afternoons: nachmittage pomeriggi
evenings: abende sere serate soirs soirees
times: mal volte fois mara doppio pay_double
evening: jioni sera serata abend abends soir soiree eve
christmas_eve: heiligabend vigilia_di_natale reveillon_de_noel mkesha_wa_krismasi
christmas: christmas_day xmas weihnachten weihnachtstag natale noel krismasi
boxing_day: santo_stefano
new_years_day: neujahr neujahrstag jour_de_lan siku_ya_mwaka_mpya primo_anno
new_years_eve: new_year_eve nye silvester silvesterabend notte_di_capodanno vigilia_di_capodanno san_silvestro reveillon reveillon_du_nouvel_an saint_sylvestre mkesha_wa_mwaka_mpya ultimo_anno
new_year: new_years capodanno nouvel_an mwaka_mpya neuen_jahr nuovo_anno nouvelle_annee
year_end: end_of_year end_of_the_year jahresende ende_des_jahres fine_anno fin_annee fin_de_annee mwisho_wa_mwaka mwaka_kwisha mwaka_kuisha
to_year_end: within_the_year within_this_year noch_dieses_jahr entro_anno dans_annee
valentines_day: valentines valentinstag san_valentino saint_valentin
easter: easter_sunday easter_monday good_friday palm_sunday ostern ostersonntag ostermontag karfreitag pasqua pasquetta lunedi_di_pasqua paques dimanche_de_paques lundi_de_paques vendredi_saint pasaka
to: until till til thru bis bis_zum al alla hadi mpaka fino_a fino_al jusqua jusquau jusque
from: starting ab vom von dal dalla dalle da du kuanzia a_partir_de a_partire_da des
in: tra fra dans im
on: am tarehe
the: der den dem il le la die das
of: di de del ya wa za cha vya mwezi_wa
and: und e et na n
or: oder o ou
at: um gegen vers verso alle verso_le dopo_le prima_delle vers_les entro_le around_at
between: kati_ya zwischen entre tra_le fra_le
after: nach nach_dem dopo dopo_il apres baada_ya
before: avant prima_di prima_di_il prima_del prima_della prima_dello prima_dei vor vor_dem kabla_ya
near: not_far_from pas_loin_de pas_loin_du nicht_weit_von nicht_weit_vom non_lontano_da non_lontano_dal ins aufs near_to next_to close_to beside along by an_der am_rand neben nahe vicino_a vicino_al vicino_alla su sul sulla sulle accanto au_bord_de au_bord_du pres_de pres_du sur kando_ya karibu_na due_on due_by is_due are_due
oclock: uhr o_clock
need: needs brauche brauchen suche suchen looking_for cerco cerchiamo serve servono cherche cherchons faut natafuta tunatafuta nataka tunataka nahitaji tunahitaji
leave: leaving depart check_out checkout abreise partenza partiamo partons kuondoka tunaondoka repart repartons ripartiamo tunarudi zuruck ritorno ritorniamo retour rentrons back kurudi narudi turudi
half_to: halb
quarter_to: dreiviertel viertel_vor quarter_before quarter_till
quarter_past: viertel_nach quarter_after
and_quarter: e_un_quarto et_quart na_robo and_a_quarter
less_quarter: meno_un_quarto moins_le_quart moins_quart kasoro_robo kasorobo
half: halbe halben halber mezza mezzo demi demie nusu
6th: sixth
5th: fifth
7th: seventh siebten
8th: eighth achten
9th: ninth
10th: tenth
11th: elften
12th: twelfth
1st: first erste ersten erster primo premier
2nd: second zweiten secondo
3rd: third dritten terzo
1: one uno eins moja mmoja
2: two due zwei zwo deux mbili wawili miwili viwili couple_of a_couple_of mawili anderthalb eineinhalb beiden
3: three tre drei trois tatu watatu mitatu vitatu matatu
4: four quattro vier quatre nne wanne minne vinne manne
5: five cinque funf cinq tano watano mitano vitano matano
6: six sei sechs sita
7: seven sette sieben sept saba
8: eight otto acht huit nane wanane minane manane
9: nine nove neun neuf tisa
10: ten dieci zehn dix kumi dizaine decina decina_di dizaine_de
11: eleven undici elf onze kumi_na_moja
12: twelve dodici zwolf douze kumi_na_mbili
13: thirteen tredici dreizehn treize kumi_na_tatu
14: fourteen quattordici vierzehn quatorze kumi_na_nne
15: fifteen quindici funfzehn quinze kumi_na_tano quinzaine quinzaine_de quindicina quindicina_di
16: sixteen sedici sechzehn seize kumi_na_sita
17: seventeen diciassette siebzehn dix_sept kumi_na_saba
18: eighteen diciotto achtzehn dix_huit kumi_na_nane
19: nineteen diciannove neunzehn dix_neuf kumi_na_tisa
20: twenty venti zwanzig vingt ishirini ventina ventina_di vingtaine vingtaine_de
25: twenty_five venticinque funfundzwanzig vingt_cinq ishirini_na_tano
24h: midnight mezzanotte mitternacht minuit
30: thirty trenta dreissig trente thelathini trentina trentina_di trentaine trentaine_de
40: forty quaranta vierzig quarante arobaini quarantina quarantina_di quarantaine_de
50: fifty cinquanta funfzig cinquante hamsini cinquantina cinquantina_di cinquantaine_de
60: sixty sessanta sechzig soixante sitini
70: seventy settanta siebzig soixante_dix sabini
80: eighty ottanta achtzig quatre_vingts themanini
90: ninety novanta neunzig quatre_vingt_dix tisini
hundred_1: mia_moja
hundred_2: mia_mbili
hundred_3: mia_tatu
hundred_4: mia_nne
hundred_5: mia_tano
hundred_6: mia_sita
hundred_7: mia_saba
hundred_8: mia_nane
hundred_9: mia_tisa
a: an un una une ein eine einen einer eines einem
cheap: bei_ya_chini bei_nafuu bei_poa bei_rahisi bei_ndogo
under: not_over non_oltre nicht_uber below max maximum maximal at_most up_to less_than no_more_than not_more_than cheaper_than within chini_ya isizidi isiyozidi si_zaidi_ya sotto sotto_i sotto_ai meno_di al_massimo massimo entro entro_i non_piu_di unter hochstens weniger_als nicht_mehr_als billiger_als gunstiger_als bis_zu moins_de a_moins_de sous pas_plus_de moins_cher_que en_dessous_de au_maximum au_plus maxi nothing_over nothing_above not_above nichts_uber tops sina_zaidi_ya hatuna_zaidi_ya
over: above more_than at_least zaidi_ya piu_di oltre almeno mehr_als uber mindestens plus_de au_moins
budget: budget_of budget_von budget_di budget_de bajeti bajeti_ya
altogether: en_tout in_tutto insgesamt zusammen gesamt in_total totale total yote zote wote all_together in_all tutti_insieme tous_ensemble jumla kwa_jumla au_total all_in for_all fur_alle pour_tous pour_tout per_tutti le_tout kwa_wote kwa_yote kwa_zote kwa_vyote whole_stay entire_stay whole_time whole_trip all_nights tutto_il_soggiorno intero_soggiorno tutto_il_periodo tutte_le_notti ganzen_aufenthalt gesamten_aufenthalt ganze_zeit gesamte_zeit alle_nachte alles_zusammen le_sejour tout_le_sejour sejour_entier toutes_les_nuits muda_wote siku_zote usiku_wote usiku_zote
pay: paying spend spending spendo spendiamo spendere ausgeben ausgebe depenser depense pagare payer zahlen give got have ho abbiamo avremmo hab habe haben zahle zahlen pago paghiamo ai avons paie paye payons nina tuna niko_na tuko_na nitalipa ninalipa nalipa tutalipa tunalipa natoa nitatoa je_donne pays paid do price preis festpreis prix prezzo ninayo ninazo tunazo
enough: ok okay reicht reichen basta bastano suffit inatosha yatosha itatosha sina_zaidi hatuna_zaidi
kes: ksh kshs sh shs shilling shillings schilling scellini shilingi bob
usd: dollar dollars dollari dollaro dola bucks buck us_dollars us_dollar
eur: euro euros
gbp: pound pounds sterling pfund sterline pauni quid
hundred: hundert cento cents cent
thousand: tausend tsd mila mille elfu
lakh: laki
million: millions mln millionen milione milioni
for: kwa fur pour pr x pendant durante wahrend sleeps
each: pp pro par a_testa a_persona par_tete par_personne kila_moja kila_mmoja kila_mtu chacun chacune jeweils cadauno apiece p_p kwa_mtu kwa_kila_mtu ciascuno jeder jede cad pro_kopf pro_nase kwa_kichwa per_cent
with: mit con avec pamoja_na w
with_a_child: with_baby mit_baby mit_kind avec_bebe avec_enfant con_bimbo con_bimba con_bambino con_bambina con_neonato
and_a_child: and_baby and_bimbo and_bimba and_kind and_enfant and_bebe e_bimbo e_bimba e_bambino e_bambina und_kind und_baby et_bebe et_enfant na_mtoto
gram: g gramm grams grammi grammes gramu
kilo: kilos kg kgs kilogram kilograms kilogramm chilo chili chilogrammi kilogrammes
metre: metres meter metern metri metro mita mt km kilometer kilometern kilometre kilometres kilometri chilometri futi feet ft piedi
centimetre: cm zentimeter centimetres centimetri sentimita mm millimeter millimetres millimetri inchi inch inches zoll pouces
litre: litres liter liters litro litri lita
millilitre: ml milliliter millilitres millilitri mililita
dozen: dutzend dozzina douzaine dazeni
plate: plates portion portions sahani teller portionen piatti porzioni assiettes
piece: pieces pcs stuck stucke pezzo pezzi kipande vipande
people: pers person persons pax ppl guests watu mtu wageni persona persone ospiti personen leute gaste personne personnes of_us women ladies girls men boys frauen damen manner madchen donne ragazze uomini femmes filles hommes wanawake wasichana wanaume mann ragazzi guys leuten passengers passagers passagiere passeggeri abiria beginners beginner anfanger anfangern principianti principiante wanaoanza teenagers teenager teenagern teens jugendliche jugendlichen adolescenti adolescents ados students debutants clients invites schuler studenti touristes touristen turisti tourists watalii pupils pupil eleves alunni alunne wanafunzi invitati colleagues colleghi colleghe kollegen collegues wenzangu jungs customers clienti kunden wateja volunteers volontari volontaires freiwillige players spieler giocatori joueurs wachezaji vijana garcons jungen coperti couverts schulern ado pensioners retirees seniors hikers pilgrims travellers travelers backpackers campers visitors employees members participants bridesmaids pensionati anziani escursionisti pellegrini viaggiatori visitatori dipendenti membri partecipanti rentner rentnern senioren pensionare wanderer wanderern pilger reisende besucher besuchern mitarbeiter mitarbeitern mitglieder teilnehmer teilnehmern retraites randonneurs pelerins voyageurs visiteurs employes membres wazee wasafiri amoureux
human: workers teachers nurses doctors drivers divers surfers cyclists runners swimmers vegetarians vegans musicians dancers artists photographers journalists soldiers sailors fishermen nuns monks neighbours neighbors builders operai insegnanti infermieri medici autisti surfisti ciclisti nuotatori vegetariani vegani musicisti ballerini artisti fotografi soldati marinai pescatori suore monaci vicini muratori arbeiter arbeitern lehrer lehrern arzte fahrer taucher tauchern surfer surfern radfahrer schwimmer vegetarier vegetariern veganer veganern musiker musikern tanzer kunstler fotografen soldaten matrosen fischer fischern nonnen monche nachbarn maurer handwerker handwerkern ouvriers profs infirmiers medecins chauffeurs plongeurs surfeurs cyclistes coureurs nageurs vegetariens vegetariennes musiciens danseurs artistes photographes soldats marins pecheurs moines voisins macons wafanyakazi walimu wauguzi madaktari wavuvi majirani
seat: seats tickets ticket billets billet biglietti biglietto tiketi posti platze places
adult: erw adults grown_ups watu_wazima mtu_mzima adulti adulto adulta erwachsene erwachsener erwachsenen adulte adultes
child: bimbo bimba bimbi children childrens kid kids baby babies infant infants toddler toddlers watoto mtoto bambino bambina bambini kinder kindern kind enfant enfants bebe bebes little_ones figli neonato neonata ragazzini gamins gamin wanangu wanetu
friend: friends marafiki rafiki amici amiche amico freunde freunden freundinnen amis amies mates copains copines kumpel kumpels potes
old: olds yo alt alte jahrige jahriger jahriges jahrigen
aged: age ages mwenye alter agee ages
relative: wife husband mother mum mom father dad sister brother daughter girlfriend boyfriend grandma grandpa grandmother grandfather mke mume moglie marito madre mamma padre papa figlio figlia sorella fratello fidanzata fidanzato nonna nonno ehefrau meine_frau meiner_frau ehemann mein_mann meinen_mann mutter vater tochter sohn schwester bruder oma opa ma_femme mari mere maman pere fils fille soeur frere binti zio zia nipote cousin cousine onkel oncle uncle aunt ragazza ragazzo my_friend meine_freundin meiner_freundin mein_freund meinem_freund ma_copine mon_copain brother_in_law sister_in_law mother_in_law father_in_law meinen_freund dada kaka schwestern sohne meine_tante my_son our_son with_son and_son old_son suocera suocero cognato cognata cugino cugina coinquilina coinquilino flatmate housemate roommate bro sis gf bf gran granny niece nephew nichte neffe schwager schwagerin schwiegermutter schwiegervater enkel enkelin pote beau_frere belle_mere belle_soeur neveu colocataire shoga mpenzi mchumba mjomba shangazi ndugu wadogo wapwa wavulana meinem_mann sohnen tochtern brudern
relative_relative: parents eltern genitori wazazi family_with famille_avec famiglia_con familie_mit
and_me: and_i e_io und_ich et_moi na_mimi
we_are: were we_will_be party_of group_of family_of famille_de famiglia_di siamo siamo_in wir_sind nous_sommes on_est tuko tupo sisi sisi_ni gruppe_von gruppo_di groupe_de kundi_la we_would_be on_sera nous_serons saremo saremo_in tutakuwa wir_werden we_r well_be we_be wir_waren class_of crew_of team_of troop_of classe_di classe_de klasse_von klasse_mit gruppe_mit bande_de bande_von equipe_de squadra_di comitiva_di kikundi_cha on_serait
we: on_voudrait on_veut on_cherche on_aimerait on_peut on_va noi nous wir uns us
my: our i_miei i_nostri mein meine meiner meinen meinem unser unsere unseren unserer mio miei mie nostro nostra nostri nostre ma mes nos notre la_mia
family: families famiglia famiglie familie familien famille familles familia
his: son
me: moi mich ich io mimi myself
home: a_casa at_home to_my_home a_domicilio a_domicile nach_hause zu_hause chez_moi chez_nous nyumbani a_la_maison
size: numero nummer grosse taglia pointure taille saizi namba gr
birthday: geburtstag compleanno anniversaire
floor: stock stockwerk piano etage ghorofa
turns: turning wird compie hes shes whos turned
couple: couples double doppia matrimoniale doppel coppia coppie parchen en_couple honeymoon my_wife_and_i my_wife_and_me me_and_my_wife my_husband_and_i my_husband_and_me me_and_my_husband io_e_mia_moglie io_e_mio_marito meine_frau_und_ich mein_mann_und_ich ma_femme_et_moi mon_mari_et_moi mimi_na_mke mimi_na_mume
pair: paar paare pairs paia paio paire paires
twofold: matrimoniali doppie
1_people: single singola einzel
2_people: zu_zweit both_of_us us_both wir_beide uns_beide tutti_e_due tous_les_deux per_tutti_e_due per_tutte_e_due
3_people: zu_dritt triple tripla
4_people: zu_viert
5_people: zu_funft
6_people: zu_sechst
7_people: zu_siebt
8_people: zu_acht
9_people: zu_neunt
10_people: zu_zehnt
12_people: dozen_of_us dozen_people zu_zwolft
for_1_people: kwa_mtu_mmoja
with_relative: na_mke na_mume na_rafiki
`;

/** The English for each of them. */
export const ENGLISH = new Map(
  TABLE.trim()
    .split('\n')
    .flatMap(row => {
      // A row is cut first and its underscores become spaces afterwards; the other way round,
      // "right_now" would fall apart into two words. The colon is optional in the pattern, so one
      // split serves both the space after the English word and the spaces between the others:
      // "now: right_now immediately" gives "now", "right now" and "immediately". Two spaces in a
      // row would make an empty word, which would then become a key of its own. A split has at
      // least one element, so the default for `english` is there for the type. Words are looked up
      // as they stand here: in small letters, with no accents or apostrophes.
      const [english = '', ...said] = row.split(/:? /).map(word => word.replaceAll('_', ' '));
      // The English word is a key for itself, too, so "friday" is found just as "freitag" is. A
      // word in two rows keeps the later one: "an" stands under "year" and again under "a", and
      // `ENGLISH.get('an')` is "a". The order of rows also counts for whoever walks through the
      // map: in day-names.ts a short form goes to the first name that begins with it, so "jum" is
      // Monday, from "jumatatu", and not one of the later days. `as const` keeps each pair a
      // tuple, which the constructor of the map asks for.
      return [english, ...said].map(word => [word, english] as const);
    }),
);

/** A number before one of these counts it, and is no day, hour or sum. */
export const UNITS =
  'people|seat|worker|adult|child|friend|night|day|week|month|year|hour|minute|times|mornings|afternoons|evenings|metre|centimetre|gram|kilo|litre|millilitre|dozen|piece|plate';

/**
 * These are words from the English column of the table, not what people type: "ksh" and "bob" get
 * here by way of `ENGLISH`. A new currency needs its row there as well as its code here, or
 * `isMoney` will not know it. As in `UNITS`, the bars make this a piece of a regular expression;
 * whoever builds it into a longer one has to put a group around it, because a bar otherwise splits
 * the whole pattern.
 */
export const CURRENCY = 'kes|usd|eur|gbp';
/**
 * The group makes both anchors hold for each code. Without it, "^" would belong to "kes" alone and
 * "$" to "gbp" alone, and a word that merely has "eur" somewhere inside would pass. There is no
 * "g" flag, so `test` remembers no position from one call to the next, and one expression can
 * serve all calls.
 */
const IS_CURRENCY = new RegExp(`^(?:${CURRENCY})$`);
/**
 * The word is put into English first and then compared: "bucks" becomes "usd" and is money, "kilo"
 * stays "kilo" and is not. Words for how much are no currency either: "cents" is read as "hundred"
 * and "laki" as "lakh", so both give false. A name of several words has to come in whole and with
 * spaces, since "us dollars" is one key, while "us" alone means "we". A word that the table lacks
 * becomes an empty string, which matches none of the codes; `test` would otherwise turn undefined
 * into the text "undefined".
 */
export const isMoney = (word: string): boolean => IS_CURRENCY.test(ENGLISH.get(word) ?? '');

/**
 * Each name is spelled like the first word of its row in the table, because day-names.ts compares
 * these with what `ENGLISH` returns; another spelling here would silently match nothing. There a
 * short form that already means a month may still stand for a day of the week: "mar" is "march" in
 * the table, yet it also begins "martedi", so it is kept as a short form of Tuesday. A form with
 * some other meaning is not: "mit" is "with", and so it does not become Wednesday, although
 * "mittwoch" begins with it.
 */
export const MONTHS =
  'january february march april may june july august september october november december'.split(' ');
/**
 * Only the full names are here, though the table has "mon" to "sun" as English words of their own.
 * A lookup goes one step and no further: "weds" gives "wed", which is not in this list. That is
 * why day-names.ts asks in two ways: whether a word is one of these, for a day in full, and
 * whether one of these starts with it, for a short form. "Fri-sun" thus becomes "friday to
 * sunday": both halves are found in full here, and the dash is replaced. If one half is no day of
 * the week, the text stays as it was.
 */
export const WEEK = 'monday tuesday wednesday thursday friday saturday sunday'.split(' ');

/** What things are sold in: "2 bags of rice". */
const VESSELS = new Set(
  `bag bags sack sacks pack packs packet packets box boxes crate crates tray trays bottle bottles canister canisters
  jerrycan jerrycans jar jars tin tins can cans pot pots bunch bunches bar bars basket baskets roll rolls set sets
  sacco sacchi sacchetto sacchetti pacco pacchi cassa casse vassoio vassoi bottiglia bottiglie tanica taniche barattolo
  barattoli lattina lattine pentola pentole mazzo mazzi cesto cesti rotolo rotoli
  sacke beutel tute tuten packung packungen paket pakete kiste kisten palette paletten flasche flaschen kanister glas
  glaser dose dosen topf topfe bund korb korbe rolle rollen
  sac sacs sachet sachets paquet paquets boite boites caisse caisses plateau plateaux bouteille bouteilles bidon bidons
  pot bocal bocaux botte bottes panier paniers rouleau rouleaux
  gunia magunia mfuko mifuko pakiti boksi maboksi kreti trei chupa dumu madumu kopo makopo sufuria fungu mafungu kikapu
  vikapu`.split(/\s+/),
);
/**
 * The noun has to be one listed word, in small letters; singular and plural are separate entries,
 * and nothing is stripped from an ending. The list is split at any run of white space, so its line
 * breaks and indents add no empty entry, and an empty noun gives false; callers in amounts.ts test
 * for that case themselves. There a vessel multiplies what it holds: 3 sacks followed by a weight
 * of 10 kg that stands behind its own noun become one count of 30 kilos, and the count of sacks is
 * dropped. A vessel is also left out of `strange`, whatever it contains.
 */
export const isVessel = (noun: string): boolean => VESSELS.has(noun);

/** What they are cut into: nobody knows how many of these a bag holds. */
const PARTS = new Set(
  `block blocks cube cubes slab slabs slice slices blocco blocchi cubetto cubetti fetta fette blocke wurfel scheibe
  scheiben bloc blocs tranche tranches kitalu vitalu`.split(/\s+/),
);
/**
 * Parts and vessels are treated alike in `holdsFormer`, where either can refer to the thing named
 * before, and in `strange`, which reports neither. They differ where sums are made: `inAll` asks
 * for a vessel when a weight stands behind its own noun, so 6 blocks and a weight of 2 kg stay two
 * counts there, while 6 bags would make 12 kilos of it. `soldAsOne` likewise takes a number of
 * vessels as the number sold, but for a number of slices it first asks `wanted`. Moving a word
 * from one list to the other therefore changes amounts, not just names.
 */
export const isPart = (noun: string): boolean => PARTS.has(noun);
