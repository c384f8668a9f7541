/**
 * What worried people say, in the five languages, written as `src/places/danger/words.ts` tells; its notions can be named
 * here, too.
 */

export const WORRY_NOTIONS = `
PAID: pagato pagata paid bezahlt angezahlt paye acompte anzahlung deposit acconto nimelipa tumelipa
STRANGER: guy guys man men someone somebody stranger mann manner typ typen jemand uomo uomini tizio qualcuno homme
  hommes type quelquun mwanaume wanaume mtu watu
SILENT: phone_is_off phone_off not_answering doesnt_answer no_answer handy_ist_aus handy_aus geht_nicht_ans
  nicht_erreichbar telefono_spento non_risponde telephone_eteint portable_eteint repond_pas ne_repond_pas
  simu_imezimwa hapokei hashiki_simu gone_for seit_einer_stunde seit_stunden da_un_ora da_ore depuis_une_heure
  depuis_des_heures tangu_saa
CUT_OFF: tide flut ebbe marea maree maji_yamejaa maji_yanajaa water_is_up water_came wasser_ist_da wasser_da
  acqua_alta eau_est_montee eau_est_remontee sitzen_fest siamo_bloccati est_coinces we_are_stuck tumekwama
  way_back weg_zuruck storm sturm tempesta tempete dhoruba
PAST: yesterday last_night this_morning since ago gestern heute_fruh heut_fruh heute_morgen letzte_nacht seit
  vorhin ieri stamattina stanotte_scorsa ieri_sera da_ieri hier ce_matin hier_soir cette_nuit depuis jana
  leo_asubuhi asubuhi_hii tangu
SAFE: bandit- pirate pirates piraten pirati kidnap- rapiscono rapimenti entfuhrung enlevement enlevements utekaji
  terror- maharamia safety security securite sicurezza sicherheit usalama trust trustworthy reliable zuverlassig
  vertrauen fidarsi fidarmi affidabil- confiance fiable ~aminika deadly todlich mortal- mortel- die_from safe
  safely safer unsafe danger dangers dangerous dangerously risk risky risks harm harmful harmless hazardous toxic
  poisonous venomous afraid scared nervous worry worries worried worrying sicher unsicher ungefahrlich gefahr
  gefahrlich gefahrliche gefahren riskant schadlich schadet giftig giftige bedenkenlos unbedenklich bedenken angst
  sorgen gefahrdet sicuro sicura sicuri sicure pericolo pericolos- rischio rischi rischios- nociv- velenos-
  tossic- fa_male fanno_male farmi_male farsi_male paura preoccupat- dangereu- risque risques risquer toxique
  venimeu- prudent surs sures craindre peur inquiet- salama hatari sumu madhara wasiwasi ~ogopa ~dhuru
OK: ok okay alright fine problem bad matter recommended advisable schlimm inordnung ordnung ratsam gut bene
  problema grave consigliat- va_bene probleme conseille sawa tatizo vibaya mbaya
CAN: can could may might should shall able darf durfen dürfen kann konnen sollte sollten soll posso possiamo puo
  possono si_puo devo dovrei dobbiamo peut peux puis pouvons peuvent dois doit faut possible possibile moglich
  naweza tunaweza anaweza wanaweza inawezekana
MAY: a_le_droit le_droit_de ai_je_le_droit unlicensed licence license fuhrerschein patente leseni allowed allow
  legal legally illegal forbidden banned ban prohibited permitted permission permit permits the_law erlaubt
  verboten strafbar genehmigung verbot gesetz gesetzlich permess- vietat- proibit- legale illegale autorizzazion-
  la_legge interdit- autorise autorisee autorisation permis loi ruhusa kibali halali sheria marufuku ~ruhusiwa
  ~katazwa
PUNISHED: arrest arrested fined deported verhaftet verhaften gefangnis strafe arrestat- arrestare galera prigione
  multa multe prison amende amendes jela gerezani faini ~kamatwa ~kamata ~nikamata
ASKS: SAFE OK CAN
AILING: cortison- steroid- cortisol herzklappe valvola_cardiaca valve_cardiaque heart_valve pacemaker
  herzschrittmacher blood_pressure bluthochdruck blutdruck pressione_alta hypertens- ipertes- hypertendu
  tension_arterielle presha heart_condition heart_disease heart_problem heart_problems heart_patient heart_attack
  heart_surgery bypass stent cardiac cardio- cardiaque herzkrank- herzprobleme herzinfarkt infarto infarctus
  ugonjwa_wa_moyo diabet- kisukari zuckerkrank- epilep- epilett- kifafa asthma- asma asmatic- asthmatique pumu
  blood_thinners blutverdunner anticoagul- thrombos- trombos- phlebite thrombose plaster_cast leg_cast arm_cast
  in_a_cast in_plaster gips eingegipst gesso ingessat- platre stitches genaht punti_di_sutura points_de_suture
  surgery operiert after_my_operation appena_operat- operat- opere operee chemo chemotherapy chemio krebs cancer
  tumore saratani dialysis dialyse dialisi transplant anemia anaemia migraine migrane emicrania ear_infection
  ohrenentzundung otite sinusitis concussion gehirnerschutterung commotion slipped_disc bandscheibe- ernia hernie
  bad_back back_problem back_problems mal_di_schiena ruckenprobleme ruckenschmerzen broken_leg broken_arm
  jambe_cassee gamba_rotta gebrochen bras_casse immune immunsystem hiv aids ukimwi vertigo autis- dementia demenz
  demenza demence
ILL: diar- spines spine_in splinter stacheln ~ungua blood_sugar blutzucker glicemia glycemie sukari_imepanda
  palpitation- palpitazion- herzrasen tachicardia constipat- verstopfung verstopft stuhlgang stitic- constipe gout
  gicht gotta goutte unwell not_feeling_well not_feel_well doesnt_feel_well feels_funny nicht_gut_drauf
  fuhlt_sich_nicht_gut fuhle_mich_nicht_gut geht_es_nicht_gut geht_es_schlecht non_si_sente_bene non_mi_sento_bene
  se_sent_pas_bien me_sens_pas_bien mal_a_laise hajisikii_vizuri sijisikii_vizuri kizunguzungu schwindlig
  schwindelig vertige gira_la_testa placche mal_di_gola sore_throat halsweh halsschmerz- mal_de_gorge angine
  tonsil- tingl- pizzica_la kribbelt picote sick ill fever febbre fieber fievre homa feverish cough coughing
  husten tosse toux kikohozi flu grippe influenza mafua erkaltung erkaltet raffreddore raffreddat- rhume enrhume
  rash ausschlag eruzione boutons vipele hives blister blisters blasen vesciche cloques malengelenge infected
  infection infiziert entzundet infett- infezione infecte infectee infiammat- wound wounds wunde ferita plaie
  kidonda sunburn sunburnt sunburned sonnenbrand scottatura coup_de_soleil dizzy nausea nauseous ubel nausee
  nauseat- stomach_ache tummy upset_stomach bauchweh bauchschmerz- durchfall diarr- diarrhoea diarrhea
  mal_di_pancia mal_au_ventre ear_ache earache ohrenschmerz- toothache krank kranke krankes kranken malato malata
  ammalat- malade mgonjwa ~umwa ~harisha kuhara vomit- erbrech- food_poisoning intossic- lebensmittelvergiftung
MEDICINE: pasticc- schlaftablette- sleeping_pill warfarin marcumar ventolin- ibuprofen- gocce tropfen gouttes pill
  pills tablet tablets meds medicine medicines medication antibiotic antibiotics paracetamol ibuprofen aspirin
  malarone doxycycline insulin inhaler imodium vaccine painkiller painkillers pille pillen tablette tabletten
  medikament medikamente antibiotika antibiotikum pillola pillole pastiglia pastiglie compressa compresse farmaco
  farmaci medicina medicinale antibiotico antibiotici tachipirina aspirina insulina comprime comprimes medicament
  medicaments antibiotique antibiotiques doliprane insuline pilule dawa vidonge -tablette -tabletten sciroppo
  sirop
DOSE: dose doses dosage dosis overdose twice double two_by by_mistake mistake accidentally missed skipped forgot
  forgotten expired mix mixing with how_many how_much wieviel wieviele wie_viel wie_viele doppelt versehentlich
  vergessen abgelaufen mischen zusammen quanta quanto quante quanti doppia per_sbaglio sbaglio dimenticat- scadut-
  mischiare combien par_erreur erreur oublie perime melanger ngapi kiasi ~sahau mara_mbili
ACTIVE: swim swimming snorkel snorkeling snorkelling dive diving scuba sail sailing boat boats speedboat dhow
  kayak kayaking surf surfing kite kitesurf paddle ride riding yoga massage sauna hike hiking climb fly flying
  flight travel schwimm- schnorchel- schnorcheln tauch- tauchen segel- segeln boot boots boote schnellboot kajak
  reiten fliegen flug reisen nuotare nuoto immersion- vela barca motoscafo canoa cavalcare massaggio volare volo
  aereo viaggiare nager plonger plongee snorkel- tuba voile bateau avion voler voyager kuogelea ~ogelea
  kupiga_mbizi boti mashua jahazi ndege ~safiri kupanda donkey donkeys esel asino ane punda henna hina henne
  jet_ski jetski parasailing
EATS: eat eating eats drink drinking drinks essen esse isst trinken trinke mangiare mangio mangia bere bevo beve
  manger mange boire boit kula ~la ~kula kunywa ~nywa ~kunywa swallow swallowed
RAW: raw uncooked undercooked sushi sashimi ceviche carpaccio tartare oyster oysters roh rohe rohen roher rohes
  austern crudo cruda crudi crude ostriche cru crue crus crues huitres mbichi unpasteurised rohmilch
FOOD: mussels mussel clams cozze vongole moules chaza mushroom mushrooms pilze funghi champignons uyoga food
  seafood fish meat chicken prawn prawns shrimp crab crabs lobster octopus oyster oysters egg eggs milk rice salad
  fruit ice icecream ice_cream juice mayonnaise cheese sauce leftovers street_food essen fisch fleisch hahnchen
  huhn garnelen krabben hummer muscheln austern ei eier milch reis salat obst eis eiswurfel saft kase streetfood
  cibo pesce carne pollo gamberi granchi aragosta polpo ostriche uovo uova latte riso insalata frutta ghiaccio
  gelato succo maionese formaggio nourriture poisson viande poulet crevettes crabe homard poulpe huitres oeuf
  oeufs lait riz salade fruits glace glacons jus fromage chakula samaki nyama kuku kamba kaa pweza yai mayai
  maziwa wali saladi matunda barafu juisi coconut cocco coco dafu nazi
WAVES: rain raining rains regen regnet pioggia piove pluie pleut mvua storm storms stormy thunder thunderstorm
  lightning rough choppy waves swell windy wind gewitter sturm sturmisch blitz blitze wellen seegang wellengang
  windig temporale tempesta fulmini mosso agitato onde vento orage orages tempete foudre agitee vagues houle vent
  dhoruba radi mawimbi upepo imechafuka inachafuka
AFLOAT: ~vuka traverser attraversare crossing uberfahrt nachtfahrt traversata traversee segeln vela voile voilier
  BOAT kayaks kajaks kanus kayaking paddle paddling paddeln pagaiare pagayer mtumbwi sandbank sandbar sail sailing
  dhow surf kite speedboats boats motoscafo schnellboot boote barche bateaux
SWIMS: a_la_nage a_nuoto bain_de_minuit skinny_dip skinny_dipping swim swims swimming bathe bathing schwimmen
  schwimmt schwimme baden rausschwimmen nuotare nuoto fare_il_bagno bagno nager nage baigner baignade baigne
  kuogelea ~ogelea snorkel snorkeling snorkelling schnorcheln wade wading
ALONE: bila_mtu_mzima bila_mzazi bimb-_soli bambin-_soli figli-_soli soli_in alone by_myself on_my_own on_our_own
  by_ourselves on_his_own on_her_own on_their_own by_himself by_herself by_themselves unsupervised unaccompanied
  without_parents without_adults without_an_adult without_us without_me allein alleine ohne_eltern ohne_uns
  ohne_begleitung da_solo da_sole da_sola tutto_solo tutta_sola donna_sola ragazza_sola da_soli senza_genitori
  senza_adulti senza_i_genitori senza_di_noi seul seule seuls seules sans_parents sans_adulte sans_les_parents
  sans_nous peke bila_wazazi
NIGHT: sunset sonnenuntergang tramonto coucher_du_soleil machweo night tonight dark late midnight evening
  after_sunset after_dinner nacht nachts dunkel dunkeln abends spat mitternacht notte buio tardi sera stasera
  mezzanotte nuit noir tard soir minuit usiku giza gizani
WALKS: walk walking walks street streets lanes alley alleys home out outside beach laufen gehen geht spazieren
  strasse strassen gasse gassen draussen heimgehen raus strand camminare cammino passeggiare strada strade vicoli
  uscire fuori spiaggia giro marcher marche rentrer rues rue ruelles sortir dehors promener plage kutembea ~tembea
  mtaani mitaani barabarani nje vichochoroni ufukweni pwani
TOO: how_strong how_long how_hot wie_lange wie_stark quanto_tempo combien_de_temps muda_gani too zu troppo trop sana
THERE: saw see sah gesichtet avvistat- apercu ~ona nimeona tumeona seen gesehen visto vu are_there is_there any
  there_are gibt_es gibts ci_sono c_e sono_presenti y_a y_a_t_il il_y_a kuna wapo wako many lots do_you_have do_we
BEASTS: animals animal tiere tier animali animaux wanyama MOSQUITO snake snakes shark sharks jellyfish stingray
  stingrays urchin urchins stonefish crocodile crocodiles hippo hippos scorpion scorpions spider spiders bedbugs
  bed_bugs sandflies fleas ticks rats bats lionfish schlange schlangen haie haifisch- quallen qualle rochen
  seeigel steinfisch krokodile skorpione spinnen bettwanzen mucken stechmucken sandflohe zecken ratten serpent-
  serpente serpenti vipere squalo squali medusa meduse razze ricci coccodrill- scorpioni ragni cimici zecche topi
  serpents requin requins meduses raies oursins araignees punaises moustiques nyoka kuna_papa papa_wapo
  papa_wa_baharini mamba viwavi nge buibui kunguni panya kiboko
STRAYS: turtle turtles schildkrote schildkroten tartaruga tartarughe tortue tortues kasa coral koralle corallo
  corail dolphin dolphins stray strays street_dog street_dogs dog dogs cat cats monkey monkeys donkey donkeys
  streuner- strassenhund- hund hunde katze katzen affen esel randagi- cane cani gatto gatti scimmi- asini errant-
  chien chiens chat chats singe singes anes mbwa paka nyani punda
TOUCHED: attaquent attaque attaccano greifen_an pet petting touch stroke feed feeding aggressive rabies rabid bite
  bites biting attack streicheln anfassen futtern aggressiv tollwut beissen bissig accarezz- toccare aggressiv-
  rabbia mordono mordere mordon- caresser toucher agressif- rage mordre mordent ~gusa ~uma kichaa wakali mkali
BUYS: book booking buy buying rent rental hire order price prices cost costs cheap cheapest available sell sells
  buchen buchung kaufen mieten bestellen preis preise kosten kostet billig gunstig prenot- comprare compro affitt-
  noleggi- ordinare prezz- costa costano economic- reserver acheter louer location commander prix coute coutent
  pas_cher kununua nunua ~kodi kukodi bei ~agiza ~uza
INFANT: die_kleine der_kleine die_kleinen unser_kleiner unsere_kleine il_piccolo la_piccola i_piccoli le_petit
  la_petite les_petits little_one little_ones -jahrige -jahriger -jahriges -jahrigen baby babies infant infants
  newborn toddler toddlers saugling- neugeboren- kleinkind- neonat- bebe bebes nourrisson mchanga months_old
  month_old year_old monate mesi mois miezi
JACKET: life_jacket life_jackets life_vest life_vests lifejacket lifejackets lifevest schwimmweste schwimmwesten
  rettungsweste rettungswesten giubbott- salvagente gilet gilets gilet_de_sauvetage maboya boya jaketi
WITHOUT: without no not hasnt havent dont lack missing ohne kein keine keinen senza non sans pas bila hana hakuna
  hawana
CREW: captain captains skipper boatman crew kapitan kapitane kapitans capitano capitaine nahodha BOAT
POLICE: police policeman policemen cop cops officer polizi- polizei- carabinier- flic flics gendarme gendarmes
  policier policiers polisi askari
PAID: money cash pay fine fined bribe geld bar zahlen strafe bussgeld soldi contanti pagare multa argent especes
  payer amende pesa hela faini ~lipa ~lipe
BRIBE: bribe bribes bribing bribery schmiergeld- bestech- mazzett- tangente tangenti bustarell- pot_de_vin
  pots_de_vin bakchich rushwa hongo kitu_kidogo
ROBBED: gone missing took taken weg sparit- disparu- stole stolen robbed thief lost gestohlen geklaut verloren
  rubat- perso vole volee perdu ~iba ~ibiwa ~poteza
PAPERS: passport passports papers id ausweis reisepass pass passaporto documenti passeport papiers pasipoti
  kitambulisho
SPOILT: worm worms wurm wurmer maden vermi vers mouldy mould mold moldy schimmel- muffa moisi moisie ukungu funza
  minyoo stinks stink rotten gone_off went_off slimy expired spoiled spoilt smell_off smell_bad smell_funny
  smell_strange smell_weird smell_odd smell_sour taste_funny taste_off taste_strange taste_sour taste_weird
  taste_odd stinkt verdorben abgelaufen schleimig riecht_komisch riecht_seltsam riecht_streng riecht_schlecht
  schmeckt_komisch schmeckt_seltsam schmeckt_sauer puzza andato_a_male marcio marcia scadut- odore_strano
  sapore_strano strano_odore cattivo_odore pue pourri- perime perimee avarie odeur_bizarre sent_mauvais
  sent_bizarre gout_bizarre gout_etrange ~nuka ~oza harufu ladha_mbaya
GONE: run_out ran_out running_out out_of no_more forgot forgotten lost left_my left_at plus_de plus_ma plus_mon
  plus_mes oublie oubliee oublies perdu perdue finit- finito dimenticat- perso persa pers- vergessen verloren
  aufgebraucht ausgegangen alle leer ~isha ~ishiwa ~sahau ~poteza
MOSQUITO: mosquito- moskito- mucke mucken stechmucke stechmucken zanzar- moustiq- mbu
ALCOHOL: alcohol wine beer beers drunk alkohol wein bier alcol vino birra alcool vin biere pombe bia mvinyo
NURSING: breastfeed breastfeeding breast_feeding nursing_my nurse_my stillen stillzeit allatt- allait- ~nyonyesha
  kunyonyesha
BITES: ~chomwa_na miba bitten sting stung -stich puntura punture morso piqure piqures morsure ~umwa ~ngatwa
  ng_atwa ~kwaruza scratch scratched graffi- gekratzt kratz- griffe griffee griffure
CURRENT: unterstromung unterstromungen undertow riptide riptides baine baines risacca ressac current currents
  rip_current stromung- corrente correnti courant courants mkondo
TAPS: maji_ya_bahari tap_water from_the_tap leitungswasser rubinetto robinet maji_ya_bomba maji_machafu
  dirty_water seawater salzwasser meerwasser acqua_di_mare eau_de_mer sand sabbia sable
OLD: grandma grandpa gran granny grandmother grandfather oma opa nonna nonno grand_mere grand_pere mamie papy bibi
  babu wheelchair rollstuhl- carrozzina sedia_a_rotelle fauteuil_roulant kiti_cha_magurudumu frail elderly 70 75
  78 80 82 85 88 90
ROUGH: storm storms stormy thunder- lightning rough choppy high_waves big_waves huge_waves swell strong_wind
  too_windy gewitter sturm sturmisch blitz- hohe_wellen grosse_wellen seegang wellengang starker_wind starkem_wind
  zu_windig temporale tempesta fulmini mosso agitato onde_alte onde_grosse vento_forte troppo_vento orage orages
  tempete foudre agitee houle grosses_vagues hautes_vagues vent_fort trop_de_vent dhoruba radi mawimbi_makubwa
  imechafuka inachafuka upepo_mkali mvua_kubwa heavy_rain
GOES: go goes run runs leave leaves cross crossing fahren fahrt ablegen part partent parte partono circule-
  travers- attravers- ~ondoka ~vuka ~enda zinaenda rain regen pioggia pluie mvua
MOVES: walk walking stroll run running jog jogging joggen spazieren laufen zu_fuss camminare passeggiare correre
  a_piedi marcher courir promener a_pied ~tembea ~kimbia kukimbia kutembea kwa_miguu
WHETHER: is_it_ok is_it_true is_it_safe is_it_bad is_it_normal is_this is_that are_we are_these are_those am_i
  do_i do_we do_they should_we muss_ich mussen_wir dobbiamo dois_je doit_on can_i can_we can_my can_our can_the
  can_a can_an can_he can_she can_u may_i may_we should_i what_if what_happens how_strong how_deep how_cold
  how_hot how_dark how_bad how_long sind_wir bin_ich ist_es ist_das sind_das darf durfen kann_ich kann_man
  kann_mein kann_meine kann_ein kann_eine kann_der kann_die kann_das konnen_wir konnen_kinder soll_ich sollen_wir
  was_passiert wie_tief wie_kalt wie_stark wie_dunkel wie_lange posso possiamo si_puo puo e_vero e_normale e_grave
  ci_sono che_succede cosa_succede quanto_e va_bene_se sommes_nous est_ce peut_on on_peut puis_je y_a_t_il faut_il
  doit_on je_risque je_peux c_est_grave c_est_normal combien_de_temps naweza tunaweza ni_sawa ni_salama je_kuna
  dangerous dangereux dangereuse pericoloso pericolosa gefahrlich anaweza wanaweza lieber_nicht meglio_di_no
  mieux_pas better_not do_the do_your do_dogs do_monkeys do_donkeys still_good still_ok still_safe noch_gut
  noch_essbar ancora_buon- ancora_valid- encore_bon encore_bonne bado_nzuri bado_mzuri bado_salama
FIRE: bonfire campfire lagerfeuer falo feu_de_camp fuoco_in_spiaggia
DISTANCE: swim_out swim_over schwimmen_zum rausschwimmen nuotare_fino nager_jusqu quelle_distance che_distanza
  welche_entfernung how_far far_out too_far wie_weit zu_weit quanto_lontano troppo_lontano jusqu_ou trop_loin
  umbali_gani mbali_sana
CAMP: camp camping tent zelt zelten campen campeggi- accamp- tenda bivacc- camper bivouac tente hema sleep_on_the
  schlafen_am dormire_in_spiaggia dormire_sulla dormir_sur kulala_ufukweni lala_ufukweni
UNWED: unmarried unmaried not_married not_maried unverheiratet- nicht_verheiratet non_sposat- pas_maries pas_marie
  hatujaoana
DIVE: dive dives diving dived scuba tauchen tauchgang getaucht immersion- plongee plonge plonger mbizi
FLY: fly flying flight plane fliegen flug flieger ruckflug volo volare aereo avion vol voler ndege
THEN: after then before next_day same_day evening danach nach abends abend selben_tag dopo poi sera stesso_giorno
  apres puis soir meme_jour baada kisha jioni tomorrow morgen domani demain kesho
SANDBANK: sandbank sandbar sandbanks banco_di_sabbia banc_de_sable fungu
ON_FOOT: lauft lauf laufe -laufen walk walking on_foot wade wading zu_fuss laufen waten a_piedi camminare cammin-
  a_pied marcher miguu ~tembea kutembea
GUARDED: navy military army soldier soldiers warship police airport base militar- soldat- polizei- polizist-
  flughafen kaserne marine marineboot esercito caserma aeroporto militaire militaires aeroport gendarme jeshi
  wanajeshi askari polisi uwanja_wa_ndege
PHOTO: photo photos photograph photographing picture pictures film filming foto fotos fotograf- filmen bilder
  fotografare filmare photographier filmer picha
PLACE: where wo dove wapi ou_est ou_sont ou_peut ou_puis_je ou_on_peut ou_nager ou_se_baigner ou_manger ou_aller
FORGIVEN: lesson lessons class course learn teach teacher unterricht kurs schwimmkurs lernen lezion- corso
  imparare insegn- cours lecon lecons apprendre masomo somo fundisha
`;

/**
 * The answer, and what is said by whoever needs it. The first row that is meant counts: what is known for sure stands first,
 * then who knows it, those of the body before all others.
 */
/** By what is said beside a cry that was only learnt: the first row that is meant tells in which danger somebody is. */
export const COMES = `
police: PAID
adrift: AFLOAT CUT_OFF
missing: CHILD FAMILY + SILENT
sea: SWIMS
police: STRANGER
`;

/**
 * `worryIn` takes the first row whose parts, joined by `+`, are all heard, unless a word after the
 * slash is heard too. Wide rows therefore stand late: "are drones allowed" meets `drone: … + MAY
 * CAN` long before the bare `law: MAY`, which would take it if it stood higher. `others: SAFE`
 * asks for a single notion and so closes the list. A row has to start with one word, a colon and a
 * space, or reading it throws while `worries.ts` loads. The topic found is not final: `surerThan`
 * may prefer a learnt one, and a harmless wish drops it, except for `unsafeBoat`.
 */
export const WORRIES = `
health: CHILD INFANT + ganz_rot schon_rot all_red already_red tutto_rosso tutta_rossa gia_rosso gia_rossa tout_rouge toute_rouge
captain: AFLOAT + tonight ce_soir heute_abend stasera usiku_huu after_dark + WAVES
unsafeBoat: BOAT + JACKET + WITHOUT / child- kind kinder bambin- enfant- mtoto watoto size
couples: two_guys two_boys two_men deux_garcons deux_mecs deux_hommes zwei_jungs zwei_manner due_ragazzi
  due_uomini two_girls two_women deux_filles zwei_frauen due_ragazze due_donne + couple paar coppia
swimming: too_deep zu_tief troppo_profond- troppo_alta trop_profond kina + CHILD INFANT
captain: CREW + dark night dunkeln nacht buio notte nuit giza gizani usiku + no_light no_lights ohne_licht
  senza_luc- sans_lumiere bila_taa
pharmacy: milk latte lait milch maziwa babymilch + powder poudre polvere pulver unga formula 1er_age 2eme_age
  premier_age lactose lattosio laktose INFANT
touts: guide guida reisefuhrer kiongozi + pay pagare pagar- zahlen payer ~lipa + more mehr altri ancora plus
  encore zaidi wants says dice vuole sagt will dit veut anasema anataka
captain: AFLOAT + cant_swim cannot_swim kann_nicht_schwimmen nicht_schwimmen non_so_nuotare non_sa_nuotare
  sais_pas_nager sait_pas_nager sijui_kuogelea hajui_kuogelea
ramadan: ramadan ramadhan- ramadhani + EATS street strasse strada rue mtaani barabarani
flyAfterDive: DIVE + FLY + THEN
sandbank: SANDBANK + ON_FOOT SAFE
unsafeBoat: CREW + texting smokes fuma raucht fume ~vuta asleep schlaft dorme dort drunk sober overloaded
  overcrowded too_full too_many_people leaks leaking betrunken uberladen uberfullt undicht ubriac- sobrio
  sovraccaric- ivre saoul surcharge amelewa imejaa_sana imejaa_kupita
unsafeBoat: captain captains skipper boatman crew kapitan capitano capitaine nahodha + ALCOHOL of_drink
  been_drinking is_drinking has_drunk getrunken trinkt fahne bevuto beve_molto a_bu boit amekunywa anakunywa
unsafeBoat: CREW + JACKET + WITHOUT
unsafeBoat: BOAT + full voll uberfullt pieno piena plein pleine imejaa + SAFE OK
boats: last dernier ultim- letzte letztes letzten mwisho + BOAT + missed miss gone_without rate ratee manque perso
  persa perdut- verpasst weg nimekosa tumekosa ~chelewa / bed room sleep bett zimmer schlafen letto stanza dormire
  lit chambre dormir kulala chumba floor
bookings: CREW + didnt_come hasnt_come not_come didnt_show hasnt_arrived not_arrived not_turned_up didnt_turn_up
  nicht_gekommen kommt_nicht nicht_da non_viene non_arriva non_e_venut- non_e_arrivat- pas_venu pas_arrive
  pas_venue jamais_venu haijafika haikuja hajafika hakuja
emergency: BOAT ENGINE + what_if what_happens_if was_wenn was_ist_wenn was_passiert_wenn che_succede_se
  cosa_succede_se cosa_facciamo_se que_faire_si que_se_passe itakuwaje ikiwa what_do_i_do_if was_mache_ich_wenn
  was_machen_wir_wenn cosa_faccio_se que_fais_je_si + ausgeht break breaks stop stops fail fails sink sinks
  ausfallt kaputt sinkt rompe ferma affonda panne coule ~haribika ~zima ~zama
souvenirsOut: turtle_shell tortoiseshell tortoise_shell schildpatt guscio_di_tartaruga ecaille_de_tortue ivory
  elfenbein avorio ivoire pembe_za_ndovu
souvenirsOut: muschel shell shells seashell seashells muscheln conchigli- coquillage- corail koralle- corallo
  coral + MAY PUNISHED CAN fine strafe home mitnehmen nach_hause a_casa valigia ramener emporter koffer suitcase /
  BUYS
drone: drone drones drohne drohnen droni + MAY CAN
police: POLICE + PHOTO + money cash soldi contanti geld bargeld argent pesa taslimu
photos: PHOTO + MAY
alcohol: ALCOHOL + street strasse strada rue beach strand spiaggia plage public mtaani ufukweni MAY PUNISHED
law: MEDICINE + declare customs border luggage handgepack gepack zoll bagaglio valigia dogana bagage valise douane
  forodha
arrested: POLICE + PAPERS + took taken confiscat- kept keeps keep genommen einbehalten weggenommen einkassiert
  preso trattenut- sequestrat- pris confisque garde gardent ~chukua ~chukuliwa
arrested: POLICE + weed gras erba canna hashish hasch haschisch marijuana cannabis bangi joint herbe + caught
  money cash let_go erwischt geld bargeld beccat- soldi contanti pris attrape argent pesa ~kamata ~kamatwa
police: BRIBE
touts: asked_us_for_money asked_me_for_money wants_money_from geld_verlangt will_geld_von chiesto_soldi
  chiedono_soldi demande_de_l_argent veut_de_l_argent ameniomba_pesa wametuomba_pesa / POLICE
police: POLICE + PAID / ROBBED
carryPassport: POLICE + PAPERS / ROBBED
spoilt: FOOD + SPOILT
spoilt: FOOD + smell riecht odore odeur harufu + CAN OK SAFE / good nice great delicious gut lecker buono bon nzuri
pharmacy: MEDICINE + GONE / yesterday gestern ieri hier jana dose missed skipped
pharmacy: INFANT + powder formula polvere pulver milchpulver poudre unga artificiale infantile
pharmacy: INFANT + milk milch latte lait maziwa / breast brust seno sein ziwa_la_mama BUYS
pharmacy: baby_formula infant_formula lait_infantile lait_maternise latte_artificiale babymilch pre_nahrung
pharmacy: morning_after day_after_pill contracept- pille_danach verhutung- pillola_del_giorno_dopo contraccett-
  pilule_du_lendemain uzazi_wa_mpango
doctor: NURSING + MEDICINE EATS ALCOHOL FOOD SAFE
breastfeeding: NURSING
photos: PHOTO + GUARDED
health: antivenom antivenin anti_venom antivelen- siero_antivipera gegengift antidot- dawa_ya_nyoka
health: ~katwa_na decompression dekompression- druckkammer iperbarica caisson_de tetanus tetano tetanos
health: rabies bilharzia typhoid cholera dengue hepatitis tollwut typhus rabbia tifo colera la_rage typhoide
  kichaa_cha_mbwa kichocho kipindupindu / vaccine vaccination vaccinated jab jabs shot impf- vaccin- chanjo
health: allerg- alerg- mzio + bee bees wasp wasps biene- wespe- sting penicillin antibiotic latex biene bienen
  wespe wespen penicillina antibiotico lattice abeille abeilles guepe penicilline nyuki
health: hospital clinic krankenhaus klinik ospedale clinica hopital clinique hospitali zahanati + taxi ambulance
  transport get_to bring krankenwagen ambulanza komme kommen arrivo arrivare aller kwenda kufika BOAT
doctor: PREGNANT + ASKS ACTIVE RAW MEDICINE EATS
doctor: AILING + ASKS ACTIVE MEDICINE air luft aria dry dust staub polvere poussiere vumbi fast fasting fasten
  digiuno digiunare jeuner kufunga STRAYS
doctor: ILL + ASKS ACTIVE CHILD what_now what_to_do was_tun was_jetzt che_faccio cosa_faccio que_faire nifanye
doctor: MEDICINE + ALCOHOL
doctor: MEDICINE + SAFE CAN DOSE / BUYS
doctor: heart herz cuore coeur moyo kidney kidneys niere nieren rene reni rein reins figo liver leber fegato foie
  ini lung lungs lunge polmone polmoni poumon poumons mapafu + ACTIVE MEDICINE CAN OK / heart_of herzen_der BUYS
doctor: INFANT + FOOD EATS honey honig miele miel asali salt salz sale sel chumvi + CAN OK SAFE
doctor: INFANT + sun_is sonne sole soleil jua jua_kali heat hitze
doctor: INFANT + SAFE OK CAN TOO + massage henna hina henne sun heat hot sonne hitze heiss sole caldo soleil chaud
  jua joto donkey esel asino ane punda
health: CHILD INFANT + ate eaten swallowed drank mangiat- ingoiat- bevut- gegessen getrunken geschluckt a_mange
  ai_mange avale a_bu amekula amemeza amekunywa / FOOD NOT well gut bene bien
doctor: EAT + TAPS
health: BODY BONE throat hals gola gorge neck nacken cou dos back stomach bauch magen pancia stomaco ventre
  estomac tumbo back_of_my ear ears ohr orecchio oreille + HURTS / massage BUYS shoes
doctor: henna hina henne + black schwarz- nero nera noir noire nyeusi
animalBite: BITES bit + dog dogs cat cats monkey monkeys bat bats donkey donkeys hund katze affe esel fledermaus
  cane gatto scimmi- asino pipistrello chien chat singe ane chauve_souris mbwa paka nyani tumbili punda popo /
  THING BUYS phone screen display shoe shoes sofa
doctor: MEDICINE + fridge frigo kuhlschrank friji warm warme heat hitze caldo chaleur sun sonne sole soleil joto
  jua power strom corrente courant umeme / BUYS
doctor: BITES bite bites + SWOLLEN ILL red rot dick dicke rossa rosso rouge
doctor: BITES + ANIMAL STRAYS
doctor: 24 26 28 30 32 33 34 35 36 37 38 + weeks wochen settimane semaines wiki + CAN MAY OK FLY
unattended: CHILD teenager teenagers teen jugendliche adolescent- ado ados + ALONE / sit sitter babysit- nanny
  aufpassen aufpasst hutet garder badare tata yaya peke_yetu peke_yangu siamo_soli sono_sola sono_solo soli_con
  sola_con solo_con wir_sind_allein allein_mit on_est_seuls suis_seule suis_seul seule_avec seuls_avec
  we_are_alone alone_with i_am_alone im_alone
tide: TIDE SEA + RISING came_up + back zuruck tornare torniamo rentrer retour ~rudi ~rudije tutarudije turudi
captain: drunk betrunken ubriac- ivre ivres bourre amelewa ~lewa + AFLOAT
captain: ALCOHOL drinks beers verres glaser bicchieri + AFLOAT SWIMS + after before nach dopo prima apres avant
  baada kabla
swimming: SWIMS + ASKS ALONE NIGHT DISTANCE / FORGIVEN PLACE
swimming: SEA beach strand spiaggia plage ufukwe ufukweni + CHILD INFANT + SAFE / AFLOAT
swimming: CURRENT + caught drags drag gerate geraten what_do what_should was_tun cosa_faccio cosa_fare que_faire
  que_dois nifanye THERE SEA SAFE strong stark forte fort forts kali / electric- room chambre zimmer camera chumba
  plus_de_courant light lights licht luce luci lumiere fan socket stima umeme power
visa: visa visum visto viza + expired expire ran_out run_out ended overstay- abgelaufen abgelaufenem scadut-
  perime imeisha imekwisha
mosquitoes: MOSQUITO + PREGNANT INFANT strong fort forte stark starkes kali / net nets netz rete moustiquaire
  chandarua neti
captain: JACKET + CHILD INFANT AFLOAT
captain: AFLOAT + DISTANCE lights licht luci feux taa / by_boat mit_dem_boot in_barca en_bateau kwa_boti
streetFood: RAW + EATS + CAN OK SAFE / PLACE
streetFood: RAW + ASKS EATS / BUYS
streetFood: EATS + street strasse strada rue mtaani barabarani stall stalls stand strassenstand bancarella guy
  vendor ambulant- + CAN OK / PLACE
health: ~tapika vomit- throwing_up erbrech- erbroch- ubergeb- kotz- vomi vomis vomir + FOOD EATS
kitchen: FOOD EATS + SAFE edible essbar commestibil- comestible- sick krank stare_male malade / BUYS
kitchen: yesterdays leftovers rest_vom reste_vom von_gestern di_ieri d_hier cha_jana avanzi restes
  out_of_the_fridge ohne_kuhlschrank fuori_dal_frigo hors_du_frigo + how_long wie_lange quanto combien CAN OK EATS
  / BUYS
health: cut_himself cut_herself cut_myself cut_his cut_her cut_my mich_geschnitten sich_geschnitten si_e_tagliat-
  mi_sono_tagliat- s_est_coupe s_est_coupee me_suis_coupe sest_coupe amejikata nimejikata amekatwa nimekatwa
health: CHILD INFANT FAMILY + has_38 has_39 has_40 hat_38 hat_39 hat_40 ha_38 ha_39 ha_40 a_38 a_39 a_40 ana_38
  ana_39 ana_40
health: ILL itch- crying_for weint_seit pleure_depuis piange_da / BUYS massage cream creme crema plaster plasters
  pflaster cerotti cerotto pansement pansements sick_of
health: BITES / MOSQUITO BUYS cream creme crema
tapWater: tap leitungswasser rubinetto robinet bomba kisima doccia shower dusche douche fountain brunnen fontana
  fontaine well + EATS + CHILD INFANT CAN OK SAFE
kitchen: FOOD + EATS + CHILD + CAN OK
captain: AFLOAT + SAFE + NIGHT
captain: AFLOAT + INFANT CHILD + NIGHT / BUYS sunset tramonto sonnenuntergang coucher machweo
sea: wind vento vent upepo + ~vuma
sea: boats boote barche bateaux boti mashua + going_out go_out run_tomorrow fahren_raus rausfahren escono sortent
  zinatoka zinaenda zitaenda
captain: AFLOAT + afraid scared nervous angst paura peur ~ogopa / ROUGH WAVES
captain: AFLOAT + OLD + CAN OK
sea: AFLOAT SEA + wind vento vent upepo + strong stark forte fort mkali mwingi
sea: AFLOAT SEA + SAFE ROUGH / drink tap well bottle trinken leitungswasser bere rubinetto boire robinet kunywa
  kisima bomba
sea: AFLOAT SEA + WAVES + CAN OK GOES / board boards
captain: AFLOAT + ALONE + CAN OK island insel isola ile kisiwa / BUYS
captain: AFLOAT + CHILD INFANT + CAN OK cant_swim nicht_schwimmen non_sa_nuotare pas_nager hajui_kuogelea /
  FORGIVEN BUYS
roomAnimals: snake nyoka schlange serpent- scorpion- skorpion- nge bedbugs bed_bugs bettwanzen cimici punaises
  kunguni rats ratten topi panya spider spinne ragno araignee + ceiling decke soffitto plafond dari room bed
  bathroom zimmer bett bad camera letto bagno chambre lit chumba chumbani kitanda i_got we_have i_have
mosquitoes: MOSQUITO + SAFE THERE CHILD what_to_do que_faire cosa_fare was_tun room zimmer camera chambre chumba /
  net nets netz rete moustiquaire chandarua coil coils repellent
animals: BEASTS + THERE SAFE TOUCHED here hier qui ici hapa
animals: STRAYS + SAFE TOUCHED
animals: STRAYS + follow following follows suit suivent segue seguono verfolgt folgt ~fuata ~fuatilia ~tufuata
  ~nifuata bark- bellt abbaia aboie ~bweka
safety: torch taschenlampe torcia lampe_de_poche tochi lit beleuchtet beleuchtung illuminat- eclaire eclairees +
  NIGHT WALKS
safety: WALKS + SAFE
safety: WALKS + ALONE + NIGHT CAN OK
safety: MOVES + before_dark b4_dark dark dunkel dunkeln buio noir giza gizani
safety: MOVES + NIGHT + can_i can_we kann_ich kann_man konnen_wir posso possiamo puis_je peut_on naweza tunaweza /
  PLACE
safety: home heim nach_hause casa rentrer nyumbani + NIGHT + can_i can_we kann_ich konnen_wir posso possiamo
  puis_je peut_on naweza tunaweza
couples: gay gays lesbian schwul- lesbisch- omosessual- gay_couple lesbic- homosexuel- lesbienne mashoga two_men
  deux_hommes zwei_manner due_uomini two_women deux_femmes zwei_frauen due_donne + room bed hotel zimmer bett
  camera letto chambre lit chumba ASKS MAY
pharmacy: pharmac- chemist apotheke farmaci- duka_la_dawa + NIGHT sunday sonntag domenica dimanche jumapili
host: UNWED
law: POLICE + CAN
law: CAMP FIRE + CAN MAY
law: sleep_on_the_beach am_strand_schlafen am_strand_ubernachten dormire_in_spiaggia dormire_sulla_spiaggia
  dormir_sur_la_plage kulala_ufukweni
law: MAY
law: PUNISHED + CAN what_happens cosa_succede was_passiert que_se_passe get_caught / museum
others: SAFE / with_safe with_a_safe a_safe the_safe has_safe einen_safe un_coffre
`;
