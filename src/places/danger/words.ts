/**
 * What people say when somebody needs help, in the five languages: here alone. A row is meant when something of each of
 * its parts is said, which "+" joins, and nothing that stands behind "/". One thing that is only named says nothing:
 * there is gas for cooking, and a knife for fish. What a "#" stands before is only a heading.
 * Words are written as `said.ts` reads them; those in capitals stand for the ones of `SAID`, and "(a|b)" for either.
 */
export const SAID: Record<string, string> = {
  CHILD: `child children kid kids baby babies toddler son daughter boy girl bambin- figli- mein_kind das_kind ein_kind
    unser_kind kinder sohn tochter enfant- bebe fils fille mtoto watoto mwanangu binti year_old years_old anni jahrige-
    jahre ans`,
  FAMILY: `husband wife mother mum mom father dad grandma grandpa brother sister friend marito moglie madre mamma padre
    papa nonn- amic- mann frau mutter vater oma opa bruder schwester freund- mari femme mere pere frere soeur ami amie
    mume mke mama baba bibi babu kaka dada rafiki`,
  SOMEBODY: `he she someone somebody man guy stranger lui lei qualcuno uomo er sie ich jemand il_a il_est il_ne elle_a
    elle_est elle_ne quelqu_un quelquun homme mtu`,
  NOT: `not cant cannot isnt wont doesnt didnt hasnt non nicht kein keine ne pas plus hawezi siwezi`,
  BODY: `leg arm foot hand finger toe head my_back his_back her_back ankle neck gamba braccio piede mano dito testa
    schiena bein fuss kopf rucken jambe bras pied la_main ma_main sa_main doigt tete mguu mkono kidole kichwa`,
  ANIMAL: `dog cat goat cow donkey hen cane gatto capra gallin- hund katze ziege huhn chien chat chevre poule mbwa paka
    mbuzi ngombe ng_ombe kuku punda`,
  BOAT: `boat dhow canoe kayak ship barca canoa boot schiff kajak bateau voilier pirogue boti mashua jahazi`,
  SEA: `sea water current reef rocks sandbank island tide mare acqua corrente scogl- isola marea meer wasser stromung
    riff insel flut mer eau courant recif ile maree maji majini baharini kisiwani mchangani mwamba`,
  ROOM: `house home room kitchen roof casa camera cucina tetto porta haus zimmer kuche dach maison chambre cuisine toit
    nyumba- chumba- jiko-`,
};

/** Somebody is in danger. */
export const CRY = `
# calling
=help_(me|us) help_me_(i|my|he|please) help_us_we help_(him|her|he|she|there|someone|somebody|quick) please_help
  =help_help =hlep =sos =aiuta(teci|temi|mi) =aiuto_aiuto aiuto_(mio|mia|sta|sto|ci|qualcuno) =hilfe_hilfe hilfe_mein-
  hilfe_(wir|er|sie|ich|da|jemand) =helft_(mir|uns) au_secours =aidez_(moi|nous) =a_aide msaada_haraka =(ni|tu)saidie-
  call_(999|112) =(999|112) =emergency =emergenza =pronto_soccorso =notfall =notruf =urgence =dharura in_danger
  in_pericolo in_gefahr in_not en_danger hatarini / with to find move choose plan book carry
help aiuto hilfe aide secours + screaming shouting crying grida urla schreit ruft crie hurle
notarzt ambulance ambulanza krankenwagen ambulensi
quick quickly urgent- now subito schnell sofort dringend vite haraka + doctor medico arzt medecin daktari
call chiama- rufen ruft appelez appeler pigia piga + police polizia polizei polisi doctor medico arzt medecin
  daktari
accident incidente unfall ajali + had bad terrible there kuna hatten ein un avuto abbiamo eu =accident =incidente
  =unfall =ajali / insurance
# in the water
drown- drowing drwon- annega- affogando ertrink- (se|me)_noie se_noyer noyade ~zama inazama imezama overboard
  uber_bord homme_a_la_mer (someone|somebody|man)_in_the_(water|sea) (uomo|qualcuno)_in_(acqua|mare)
  (jemand|mann)_im_wasser (homme|quelquun)_dans_eau mtu_majini swimmer_in_trouble ran_aground capsiz- affonda
  affondando sinkt ge?kentert chavir- on_coule on_derive imepinduka (is|are|boat)_sinking adrift alla_deriva
  treib(en|t)_ab a_la_derive (are|were|is)_drifting lost_at_sea (dis)?persi_in_mare perdus?_en_mer ~potea_baharini
  s?he_cant_swim / work emails chocolate debt sun
fell fallen caduto caduta gefallen tombe tombee swept dragged trascinat- (ci|mi)_porta gerissen emporte ~anguka
  ~chukuliwa + SEA roof balcony tetto balcone dach balkon toit balcon paa / love phone camera ring telefono handy
  telephone simu hat
BOAT + (is_on|hit)_the_reef hit_a_rock e_sugli_scogli liegt_auf_dem_riff est_sur_le_recif
  iko_kwenye_mwamba broke_down in_avaria in_seenot en_panne en_detresse imezima / repair mechanic fundi meccanico
  mechaniker mecanicien
drifting are_stuck were_stuck stuck_on trapped stranded cut_off_by cant_get_back siamo_bloccat- isolati gestrandet
  treibt abgeschnitten coince- sommes_bloque- encercle- derive ~kwama turned_over umgekippt rovesciata left_us
  uns_vergessen nous_a_oublie- ~tuacha + BOAT SEA / repair mechanic fundi meccanico mechaniker mecanicien
sitzen sitze stecken stecke + fest + BOAT SEA
tide_is_rising tide_is_coming water_is_rising water_is_coming acqua_sale marea_sale sta_salendo wasser_steigt
  flut_steigt wasser_kommt mer_monte eau_monte maree_monte maji_yanapanda maji_yanajaa + we wir siamo on nous tuko
# no air, no heartbeat, much blood
NOT + breathe breathing breath respira respirare atmet atmen luft respire respirer ~pumua kupumua / holding reifen
NOT + wake moving responding sveglia muove wacht bewegt reagiert reveille bouge ~amka + FAMILY CHILD SOMEBODY si
  / early alarm host bus
choking in_his_throat in_her_throat soffoca- erstickt etouffe ~paliwa unconscious passed_out fainted svenut-
  priv-_di_sensi bewuss?tlos ohnmachtig evanoui- inconscient- perdu_connaissance ~zimia ~zirai haamki hapumui
  blue_lips lips_are_blue turning_blue labbra_blu labbra_sono_blu blaue_lippen lippen_sind_blau levres_bleues
  levres_sont_bleues midomo_ya_bluu
throat gola hals gorge koo + closing swelling si_chiude gonfia schwillt se_ferme gonfle linafunga linavimba
no_pulse kein_puls keinen_puls non_ha_polso nessun_polso pas_de_pouls plus_de_pouls hana_mapigo cardiac_arrest
  arresto_cardiaco herzstillstand atemstillstand arret_cardiaque electrocut- electric_shock scossa_elettrica
  stromschlag decharge_electrique ~pigwa_na_stima heart_attack heart_stopped infart- herzinfarkt crise_cardiaque
  having_a_stroke had_a_stroke ictus schlaganfall avc kiharusi seizure convulsion- krampfanfall crise_epilepsie
  degedege
chest heart left_arm petto cuore braccio_sinistro brust herz linke_arm poitrine coeur bras_gauche kifua moyo + pains
  pain hurts tight stopped dolor- male fermato schmerz- weh steht mal douleur arrete maumivu
bleeding i_bleed sanguina- sanguino perde_sangue blutet blute blutung hemorrhag- haemorrhag- emorragi- hemorragi-
  verblutet verliert_blut saigne- perd_du_sang ~toka_damu lots_of_blood so_much_blood tanto_sangue molto_sangue
  viel_blut beaucoup_de_sang plein_de_sang damu_nyingi blood_everywhere sangue_dappertutto sangue_ovunque
  uberall_blut blut_uberall sang_partout damu_kila_mahali
having_the_baby_now =the_baby_is_coming =she_is_giving_birth contractions_started waters_broke in_labour partorendo
  rotte_le_acque die_wehen hat_wehen =das_baby_kommt elle_accouche femme_accouche perdu_les_eaux anajifungua
# poison, and whoever wants to die
poisoned avvelenat- vergiftet empoisonn- overdos- uberdosis too_many_pills troppe_pillole zu_viele_tabletten
  trop_de_cachets kill_myself want_to_die wants_to_die suicid- uccidermi voglio_morire will_sterben umbringen
  me_tuer veux_mourir nataka_kufa is_dying sta_morendo er_stirbt sie_stirbt va_mourir ~kufa he_is_dead she_is_dead
  farla_finita / ridere engine kuku
took taken drank swallowed preso bevuto ingoiat- genommen getrunken geschluckt verschluckt pris bu avale ~kunywa
  ~meza + poison bleach veleno candeggina gift_ge- gift_verschluckt javel sumu
swallowed drank ate ingoiat- bevuto mangiato verschluckt getrunken gegessen avale bu mange ~meza ~kunywa ~la + CHILD
  + liquid detergent petrol battery pills tablets berry detersiv- benzina batteria pastiglie waschmittel benzin
  batterie tabletten pilz lessive essence pile medicaments baie- mafuta sabuni dawa betri
CHILD + took taken preso genommen geschluckt pris + pills my_tablets pastiglie tabletten medicaments / seasick-
  malaria for per fur pour
# fire and gas
there(_i)?s_a_fire fire_on_(board|the_boat) fuoco_(a_bordo|sulla_barca) feuer_(an_bord|auf_dem_boot)
  feu_(a_bord|sur_le_bateau) moto_kwenye_boti on_fire caught_fire is_burning brennt va_a_fuoco preso_fuoco brucia_la
  en_feu a_le_feu pris_feu toit_brule inaungua (inawaka|imeshika|kuna)_moto =fire =fuoco =feuer =au_feu gas_leak
  gasgeruch =explosion fire_brigade pompier- feuerwehr zimamoto / candle sale
fire smoke flames fuoco fumo fiamme feuer rauch feu fumee moto moshi + ROOM + in nel dalla im dans chez chumbani
  nyumbani jikoni / works place wood cooked smoked smoking rent noleggio maji
smell smells leaking leaks puzza odore perde riecht undicht odeur fuit harufu inavuja unavuja + gas gaz gesi
# somebody does harm
SOMEBODY + has_a ha_un hat_ein a_un ana + knife gun coltello pistola messer waffe couteau fusil kisu bunduki
stabbed ha_un_coltello ana_kisu ana_panga ana_bunduki accoltellat- niedergestochen poignarde- raped violentat-
  vergewaltigt violee ~bakwa kidnapp- rapit- entfuhrt enlevee ~tekwa attacked mugged robbed derubat- rapinat-
  scippat- bestohlen ~porwa aggredit- angegriffen uberfallen ausgeraubt agresse- ~shambuliwa ~vamiwa gunshots
  shooting_at sparano schusse coups_de_feu milio_ya_risasi =thief al_ladro au_voleur =mwizi stole stolen rubat-
  gestohlen geklaut a_vole ont_vole ~ibiwa / heart mystery
following_me following_us follows_me chasing_me after_me mi_segue ci_segue mi_sta_seguendo verfolgt hinter_mir_her
  me_suit me_poursuit ~nifuata ~nikimbiza hits_me hit_me beats_me beats_his mi_picchia picchiat- schlagt_mich
  geschlagen (me|ma|a)_frappe me_bat ~nipiga threaten- minaccia bedroht menace ~nitisha touched_me kill_me
  afraid_of_him paura_di_lui angst_vor_ihm peur_de_lui / instagram simu picha porte
entered_(my|our) broke_into breaking_in trying_to_(get_in|break) wont_leave ladri_in_- cerca_di_entrare einbrecher
  aufzubrechen cambrioleur- essaie_entrer ~ingia_(nyumbani|ndani)
  (man|someone|somebody|stranger)_(is_)?in_(my|our)_(room|house) stranger_in_the_(room|house)
  (uomo|sconosciuto)_(e_)?(in|nella_mia)_(camera|casa)
  (mann|jemand|fremder)_(ist_)?(im|in_meinem|in_unserem)_(haus|zimmer)
  (homme|quelquun|inconnu)_(est_)?dans_(ma|notre|la)_(chambre|maison) mtu_(chumbani|ameingia)
# somebody is gone
CHILD FAMILY + is_missing are_missing disappeared is_gone got_lost cant_find scompars- sparit- si_e_pers- non_trovo
  verschwunden ist_weg finde_mein- disparu- est_perdu- trouve_plus ~potea ~mpoteza simwoni not_back isnt_back
  non_e_tornat- nicht_zuruck pas_revenu- hajarudi someone_took somebody_took man_took qualcuno_ha_preso
  jemand_hat_mein- quelquun_a_emmene amemchukua / phone bag passport toy ring photo telefono borsa handy tasche
  telephone sac simu begi
(lost|looking_for)_my_(son|daughter|child) (perso|cerco)_mi[oa]_figli[oa] (kind|sohn|tochter)_verloren
  suche_mein(en)?_(kind|sohn) suche_meine_tochter (perdu|cherche)_(mon_fils|ma_fille) natafuta_mtoto_wangu
`;

/** Somebody asks for help, is ill, hurt, allergic or pregnant, a child is alone, or nobody opens the door. */
export const CARE = `
=help =aiuto =hilfe =secours =msaada =saidia-
need_a_doctor need_doctor serve_un_medico bisogno_di_un_medico brauche_arzt brauche_einen_arzt brauchen_einen_arzt
  besoin_d_un_medecin besoin_un_medecin nahitaji_daktari naumwa mir_ist_schlecht mir_ist_ubel is_ill are_ill im_ill
  am_ill feel_ill fell_ill very_ill sick unwell sto_male sta_male ammalat- malat- krank schlecht_geht malade mgonjwa
  ~umwa throwing_up diarrh- diarre- erbricht ubergibt durchfall vomi- ~tapika ~harisha fever febbre fieber
  fievre homa dizzy schwindlig schwindelig gira_la_testa tete_qui_tourne kizunguzungu panic_attack heatstroke
  heat_stroke colpo_di_calore hitzschlag coup_de_chaleur sun_?stroke insolazione sonnenstich insolation / seasick sea_sick sick_of yellow_fever febbre_gialla
  fievre_jaune ANIMAL
in_pain stomach_ache toothache headache earache hurts_a_lot it_hurts mi_fa_male dolore mal_di_testa mal_di_pancia
  mal_di_denti -schmerzen tut_weh ai_mal a_mal_a maumivu injured wounded is_hurt got_hurt hurt_his hurt_her hurt_my
  ferito ferita verletzt blesse- ~umia burned_my burnt_my scalded scalding ustione verbruh- hit_his_head
  hit_her_head hit_my_head battuto_la_testa kopf_angeschlagen cogne_la_tete ~jigonga ~anguka fracture frattura
  knochenbruch
BODY + broke broken cut burnt burned hurts swollen swelling rott- tagliat- bruciat- gonfi- gebrochen- geschnitten
  verbrannt geschwollen casse- coupe brule- gonfle- ~vunjika ~jikata ~ungua ~vimba / hand_cut casse_tete chair sofa
  table kochi kiti meza dress hair
CHILD FAMILY SOMEBODY + fell fallen caduto caduta gesturzt gefallen tombe tombee collapsed / love asleep phone
  telefono handy kamera
i_fell sono_cadut- ich_bin_(gefallen|gesturzt|hingefallen) je_suis_tombee? fell_off_the fell_from_the caduto_dal caduta_dal vom_dach_gefallen est_tombe_du / love amour- amore innamorat- asleep addormentat- phone camera
  ring telefono handy telephone simu hat
bitten stung bit_me something_bit morso_da punto_da punta_da ha_punto gebissen gestochen mordu- pique_par
  a_pique ~ngatwa (dog|snake)_?bite (jellyfish|bee|wasp|stingray|scorpion)_sting morso_di schlangenbiss
snake scorpion serpente scorpione schlange skorpion serpent nyoka nge + in_the in_our bit ameniuma in_camera im_zimmer
  dans_la chumbani / fort
allerg- -allergie anafila- anaphyla- mzio aleji swollen_tongue swollen_lips labbra_gonfie geschwollene_lippen
  levres_gonflees
pregnan- schwanger- incinta gravidanza enceinte mjamzito mimba miscarriage fehlgeburt fausse_couche
CHILD + alone by_himself by_herself by_themselves without_parents da_solo da_sola da_soli allein alleine seul seule
  seuls peke_yake peke_yao bila_wazazi / dinner
host door vermieter gastgeber tur padrone porta hote porte mwenyeji mlango + not_answer doesnt_answer doesnt_open
  nobody_opens not_open locked_out non_risponde non_apre antwortet_nicht macht_nicht_auf offnet_nicht ne_repond_pas
  ouvre_pas hajibu hafungui
locked_out chiuso_fuori chiusi_fuori ausgesperrt stuck_in_the bloccati_in eingesperrt coince_dans ~fungiwa
insulin- inhaler inalatore + out_of no_more forgot lost finit- dimenticat- vergessen leer plus oublie-
  imeisha ~sahau
`;
