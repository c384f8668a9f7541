import { slips, spoken } from './match';
import { OTHER_WORDS, TIE, tie } from './other-words';
import { isSmall } from './small-words';
import { alsoCalled, isSpoken } from './understood';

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
june: jun juni giugno giu juin
july: jul julai luglio lug juli juillet juil
august: aug agosti agosto aout
september: sep septemba settembre sett septembre
october: oct oktoba ottobre ott oktober okt octobre
november: nov novemba novembre
december: dec desemba dicembre dic dezember dez decembre
today: leo oggi heute aujourdhui aujourd_hui now right_now sasa sasa_hivi adesso jetzt maintenant heut
this_morning: heute_morgen heute_fruh stamattina questa_mattina ce_matin
tonight: this_evening today_evening leo_usiku leo_jioni usiku_huu usiku_wa_leo jioni_hii jioni_ya_leo stasera stanotte questa_sera questa_notte oggi_sera heute_abend heute_nacht ce_soir cette_nuit tonite this_night diese_nacht heut_nacht heut_abend
tomorrow: tomorow tommorow tommorrow tomorro tmrw tmr kesho domani morgen demain
tomorrow_morning: domattina
overmorrow: day_after_tomorrow the_day_after_tomorrow day_after_tomorow kesho_kutwa keshokutwa dopodomani dopo_domani ubermorgen uebermorgen apres_demain
weekend: week_end wochenende fine_settimana wikendi wikiendi mwisho_wa_wiki
next: coming nachste nachsten nachster nachstes kommende kommenden kommender prossima prossimo prochain prochaine ijayo ijao ujao prox pross
last: letzte letzten letzter dernier derniere iliyopita
day: days tag tage tagen giorno giorni giornata jour jours journee siku
week: weeks woche wochen settimana settimane semaine semaines wiki
month: months monat monate monaten mese mesi mois mwezi miezi
year: years yr yrs jahr jahre jahren anno anni an ans miaka mwaka
hour: hours hr hrs stunde stunden ora ore heure heures masaa
saa: saa
minute: minutes min mins minuten minuti minuto dakika
night: nights usiku notte notti nacht nachte nachten nachts nuit nuits
morning: mornings asubuhi mattina mattino mattinata vormittag vormittags morgens am_morgen guten_morgen jeden_morgen fruh matin matinee alfajiri
noon: midday mittag mittags mezzogiorno midi adhuhuri saa_sita_mchana mezzodi
afternoon: afternoons mchana alasiri pomeriggio nachmittag nachmittags apres_midi
evening: evenings jioni sera serata abend abends soir soiree eve
christmas_eve: heiligabend vigilia_di_natale reveillon_de_noel mkesha_wa_krismasi
christmas: christmas_day xmas weihnachten weihnachtstag natale noel krismasi
boxing_day: santo_stefano
new_years_day: neujahr neujahrstag jour_de_lan siku_ya_mwaka_mpya
new_years_eve: new_year_eve new_year new_years nye silvester silvesterabend capodanno notte_di_capodanno vigilia_di_capodanno san_silvestro nouvel_an reveillon reveillon_du_nouvel_an saint_sylvestre mkesha_wa_mwaka_mpya mwaka_mpya
valentines_day: valentines valentinstag san_valentino saint_valentin
easter: easter_sunday easter_monday good_friday palm_sunday ostern ostersonntag ostermontag karfreitag pasqua pasquetta lunedi_di_pasqua paques dimanche_de_paques lundi_de_paques vendredi_saint pasaka
to: until till til thru bis bis_zum al alla hadi mpaka fino_a fino_al jusqua jusquau jusque
from: starting ab vom von dal dalla dalle da du kuanzia tangu a_partir_de a_partire_da des
in: tra fra dans baada_ya im
on: am tarehe
the: der den dem il le la die
of: di de del ya wa za cha vya mwezi_wa
and: und e et na
or: oder o ou
at: um gegen vers verso alle verso_le dopo_le prima_delle vers_les entro_le around_at
between: kati_ya zwischen entre tra_le fra_le
before: avant prima_di prima_di_il vor vor_dem kabla_ya
near: ans ins aufs near_to next_to close_to beside along by an_der am_rand neben nahe vicino_a vicino_al vicino_alla su sul sulla sulle accanto au_bord_de au_bord_du pres_de pres_du sur kando_ya karibu_na
oclock: uhr o_clock
leave: leaving depart check_out checkout abreise partenza partiamo partons kuondoka tunaondoka
half_to: halb
quarter_to: dreiviertel viertel_vor quarter_before quarter_till
quarter_past: viertel_nach quarter_after
and_quarter: e_un_quarto et_quart na_robo and_a_quarter
less_quarter: meno_un_quarto moins_le_quart moins_quart kasoro_robo kasorobo
half: halbe halben halber mezza mezzo demi demie nusu
1st: first erste ersten erster primo premier
2nd: second zweiten secondo
3rd: third dritten terzo
1: one uno eins moja mmoja
2: two due zwei zwo deux mbili wawili miwili viwili couple_of a_couple_of mawili anderthalb eineinhalb
3: three tre drei trois tatu watatu mitatu vitatu matatu
4: four quattro vier quatre nne wanne minne vinne manne
5: five cinque funf cinq tano watano mitano vitano matano
6: six sei sechs sita
7: seven sette sieben sept saba
8: eight otto acht huit nane wanane minane manane
9: nine nove neun neuf tisa
10: ten dieci zehn dix kumi dizaine decina
11: eleven undici elf onze kumi_na_moja
12: twelve dodici zwolf douze kumi_na_mbili
13: thirteen tredici dreizehn treize kumi_na_tatu
14: fourteen quattordici vierzehn quatorze kumi_na_nne
15: fifteen quindici funfzehn quinze kumi_na_tano
16: sixteen sedici sechzehn seize kumi_na_sita
18: eighteen diciotto achtzehn dix_huit kumi_na_nane
20: twenty venti zwanzig vingt ishirini
25: twenty_five venticinque funfundzwanzig vingt_cinq ishirini_na_tano
24h: midnight mezzanotte mitternacht minuit
30: thirty trenta dreissig trente thelathini
40: forty quaranta vierzig quarante arobaini
50: fifty cinquanta funfzig cinquante hamsini
60: sixty sessanta sechzig soixante sitini
80: eighty ottanta achtzig quatre_vingts themanini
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
under: not_over non_oltre nicht_uber below max maximum maximal at_most up_to less_than no_more_than not_more_than cheaper_than within chini_ya isizidi isiyozidi si_zaidi_ya sotto sotto_i sotto_ai meno_di al_massimo massimo entro entro_i non_piu_di unter hochstens weniger_als nicht_mehr_als billiger_als gunstiger_als bis_zu moins_de a_moins_de sous pas_plus_de moins_cher_que en_dessous_de au_maximum au_plus maxi nothing_over nothing_above not_above nichts_uber
over: above more_than at_least zaidi_ya piu_di oltre almeno mehr_als uber mindestens plus_de au_moins
budget: budget_of budget_von budget_di budget_de bajeti bajeti_ya
kes: ksh kshs sh shs shilling shillings schilling scellini shilingi bob
usd: dollar dollars dollari dollaro dola bucks buck
eur: euro euros
gbp: pound pounds sterling pfund sterline pauni quid
hundred: hundert cento cents
thousand: tausend tsd mila mille elfu
lakh: laki
million: millions mio mln millionen milione milioni
for: kwa fur pour pr x pendant durante wahrend sleeps
each: pp pro par a_testa a_persona par_tete par_personne kila_moja kila_mmoja kila_mtu chacun chacune jeweils cadauno apiece p_p kwa_mtu kwa_kila_mtu ciascuno jeder jede
with: mit con avec pamoja_na w
kilo: kilos kg kgs kilogram kilograms kilogramm chilo chili chilogrammi kilogrammes
litre: litres liter liters litro litri lita
dozen: dutzend dozzina douzaine dazeni
plate: plates portion portions sahani teller portionen piatti porzioni assiettes
piece: pieces pcs stuck stucke pezzo pezzi kipande vipande
people: pers person persons pax ppl guest guests tickets ticket billets billet biglietti biglietto tiketi posti watu mtu wageni persona persone ospiti personen leute gaste personne personnes of_us women ladies girls men boys frauen damen manner madchen donne ragazze uomini femmes filles hommes wanawake wasichana wanaume mann ragazzi guys leuten passengers passagers passagiere passeggeri abiria beginners teenagers teens ados students
adult: erw adults grown_ups watu_wazima mtu_mzima adulti adulto adulta erwachsene erwachsener erwachsenen adulte adultes
child: bimbo bimba bimbi children kid kids baby babies infant infants toddler toddlers watoto mtoto bambino bambina bambini kinder kindern kind enfant enfants bebe bebes watoto_wangu watoto_wetu little_ones figli
friend: friends marafiki rafiki amici amiche amico freunde freunden freundinnen amis amies mates copains copines kumpel kumpels potes rafiki_zangu marafiki_zangu
old: olds yo alt alte jahrige jahriger jahriges jahrigen
aged: age ages mwenye alter agee ages
relative: wife husband mother mum mom father dad sister brother son daughter girlfriend boyfriend grandma grandpa grandmother grandfather mke mume mke_wangu mume_wangu mama_yangu baba_yangu moglie marito madre mamma padre papa figlio figlia sorella fratello fidanzata fidanzato nonna nonno ehefrau meine_frau meiner_frau ehemann mein_mann meinen_mann mutter vater tochter sohn schwester bruder oma opa ma_femme mari mere maman pere fils fille soeur frere binti zio zia nipote cousin cousine tante onkel oncle uncle aunt ragazza ragazzo my_friend meine_freundin meiner_freundin mein_freund meinem_freund ma_copine mon_copain brother_in_law sister_in_law mother_in_law father_in_law
relative_relative: parents eltern genitori wazazi family_with famille_avec famiglia_con familie_mit
and_me: and_i e_io und_ich et_moi na_mimi
we_are: were we_will_be party_of group_of family_of famille_de famiglia_di siamo siamo_in wir_sind nous_sommes on_est tuko tupo sisi sisi_ni gruppe_von gruppo_di groupe_de kundi_la we_would_be on_sera nous_serons saremo saremo_in tutakuwa wir_werden
we: on_voudrait on_veut on_cherche on_aimerait on_peut on_va noi nous wir uns
me: moi mich ich io mimi
home: a_casa at_home to_my_home a_domicilio a_domicile nach_hause zu_hause chez_moi chez_nous nyumbani a_la_maison
size: numero nummer grosse taglia pointure taille saizi namba gr
birthday: geburtstag compleanno anniversaire
floor: stock stockwerk piano etage ghorofa
turns: turning wird compie
couple: couples double doppia matrimoniale doppel coppia coppie paar paare parchen en_couple honeymoon my_wife_and_i my_wife_and_me me_and_my_wife my_husband_and_i my_husband_and_me me_and_my_husband io_e_mia_moglie io_e_mio_marito meine_frau_und_ich mein_mann_und_ich ma_femme_et_moi mon_mari_et_moi mimi_na_mke_wangu mimi_na_mume_wangu
1_people: single singola einzel
2_people: zu_zweit a_deux in_due both_of_us us_both wir_beide uns_beide tutti_e_due tous_les_deux
3_people: zu_dritt a_trois in_tre triple tripla
4_people: zu_viert a_quatre in_quattro
5_people: zu_funft a_cinq in_cinque
6_people: zu_sechst a_six in_sei
`;

const ENGLISH = new Map(
  TABLE.trim()
    .split('\n')
    .flatMap(row => {
      const [english = '', ...said] = row.split(/:? /).map(word => word.replaceAll('_', ' '));
      return [english, ...said].map(word => [word, english] as const);
    }),
);
const LONGEST = Math.max(...[...ENGLISH.keys()].map(word => word.split(' ').length));

// ---- days ----

const MONTHS = 'january february march april may june july august september october november december'.split(
  ' ',
);
const WEEK = 'monday tuesday wednesday thursday friday saturday sunday'.split(' ');

/** What days are called, in full. */
const CALLED = [...ENGLISH].filter(
  ([word, day]) =>
    word.length > 4 && !word.includes(' ') && [...WEEK, ...MONTHS, 'tomorrow', 'tonight'].includes(day),
);

/** "Thurday" is a day, too; one that may be two of them is none that anybody can know. */
function dayMeant(word: string): string | undefined {
  if (word.length < 5 || OTHER_WORDS.has(word) || isSmall(word) || isSpoken(word)) return undefined;
  // Hardly anybody mistakes the ends of a word, and "montage" is no Monday.
  const days = CALLED.filter(
    ([day]) => day[0] === word[0] && day.at(-1) === word.at(-1) && slips(word, day) === 1,
  ).map(([, day]) => day);
  return new Set(days).size > 1 ? 'someday' : days[0];
}

const short = (before: string, letters: string, after = ''): RegExp =>
  new RegExp(`${before}\\b(${letters})\\b${after}`, 'g');
/** "Do" and "mi" are days in German only. */
const GERMAN = 'mo|di|mi|do|fr|sa';
const PART = 'morning|afternoon|evening|mattina|pomeriggio|sera|matin|midi|soir|apres|next|pross|proch';
/** Where a day stands in short: beside an hour or a time of the day, or after "from" and "until". */
const IN_SHORT = [
  // "So um 8" is "at about 8".
  short(
    '',
    GERMAN,
    '(?=\\.?(?:(?: um| ab| gegen)? \\d\\d?(?:[:.h]\\d\\d)? ?uhr| (?:fruh|vormittag|mittag|nachmittag|abend)))',
  ),
  short('(?<=\\b(?:ab|bis|nachsten|kommenden) )', `${GERMAN}|so`),
  short(
    '(?<!\\b(?:vue|de|la|en|al|sul) )',
    '[a-z]{3,4}',
    `(?=\\.? (?:(?:at|alle|a|ore|h) ?\\d|\\d\\d? ?(?:h|am|pm)|\\d\\d?[:h]\\d|(?:${PART})))`,
  ),
  short('(?<=\\b(?:partir de|des|da|entro|by|until|till) )', '[a-z]{3,4}'),
];

/** "Merc" and "sam" stand for a day; "mit" and "con" are words of their own. */
function inFull(short: string): string {
  const own = ENGLISH.get(short);
  const isDay = !own || MONTHS.includes(own) || WEEK.some(day => day.startsWith(own));
  if (short.length > 2 && !isDay) return short;
  const names = [...ENGLISH].filter(([name, day]) => WEEK.includes(day) && name.startsWith(short));
  const [, day = short] = names.find(([name]) => short.length > 2 || /(?:tag|woch)$/.test(name)) ?? [];
  return day;
}

/** "Fri-sun", "mo bis mi": two days beside each other are hardly anything else. */
const TWO_DAYS =
  /\b([a-z]{2,10})\.?( ?[-–/] ?| (?:to|till|a|au|bis|e|et|and|und|o|ou|or|oder) )([a-z]{2,10})\b/g;

function bothInFull(all: string, first: string, between: string, second: string): string {
  const days = [inFull(first), inFull(second)];
  return days.every(day => WEEK.includes(day)) ? days.join(/[-–]| a /.test(between) ? ' to ' : between) : all;
}

/** "Fünftausend" and "cinquecento" are written in one. */
const GLUED = /^(.{3,})(tausend|hundert|mila|cento)$/;

/** "Trentuno" and "einundzwanzig": tens and ones. */
const TENS = [...ENGLISH].filter(([word, count]) => /^[2-9]0$/.test(count) && !/\d/.test(word));
function tensIn(word: string): number | undefined {
  for (const [ten, count] of TENS) {
    const ones = word.endsWith(`und${ten}`)
      ? [word.slice(0, -ten.length - 3), `${word.slice(0, -ten.length - 3)}s`]
      : [ten, ten.slice(0, -1)].flatMap(start => (word.startsWith(start) ? word.slice(start.length) : []));
    const one = ones.map(one => Number(ENGLISH.get(one))).find(more => more > 0 && more < 10);
    if (one) return Number(count) + one;
  }
  return undefined;
}

/** "Dozzine" and "bambine" are several "dozzina" and "bambina". */
const oneOf = (word: string): string | undefined =>
  word.length > 5 && /[aeio]$/.test(word)
    ? [...'aeio'].map(end => ENGLISH.get(word.slice(0, -1) + end)).find(Boolean)
    : undefined;

function english(word: string): string {
  const known = ENGLISH.get(word) ?? oneOf(word);
  if (known !== undefined || word.length < 5) return known ?? word;
  const [, count, times] = GLUED.exec(word) ?? [];
  const one = ENGLISH.get(count ?? '');
  return one ? `${one} ${ENGLISH.get(times!)}` : `${tensIn(word) ?? dayMeant(word) ?? word}`;
}

/** Shorter words are no two in one. */
const LONG = 8;
const isKnown = (word: string): boolean =>
  word.length > 3 && (OTHER_WORDS.has(word) || ENGLISH.has(word) || alsoCalled(word).length > 0);

/** "Flughafenboot" is written in one. */
export function apart(word: string): string[] {
  if (word.length < LONG || word.includes(TIE) || isKnown(word)) return [word];
  for (let at = 4; at <= word.length - 4; at++) {
    // "Geburtstagskuchen" and "Familienzimmer" have a letter in between.
    const first = word.slice(0, at);
    const parts = [[first, first.replace(/(?<=..)[ns]$/, '')].find(isKnown), word.slice(at)];
    if (parts.every(part => part && isKnown(part))) return parts as string[];
  }
  return [word];
}

// ---- signs ----

/** A date in figures; Americans write the month first. */
function date(all: string, one: string, other: string, year = ''): string {
  const [day, month] = Number(other) > 12 ? [other, one] : [one, other];
  const name = MONTHS[Number(month) - 1];
  return name && Number(day) <= 31 ? ` ${day} ${name} ${year.length === 2 ? `20${year}` : year} ` : all;
}

/** "Le 2" is a day in French, and in Italian two of something. */
const isFrench = (text: string): boolean =>
  /\b(?:pour|pr|avec|et|en|est|du|des|au|une|jusqu)\b|\ble \d+(?: a \d|$)/.test(text);

/** What signs stand for, before they go. */
const SIGNS: [sign: RegExp, means: string | ((...found: string[]) => string)][] = [
  // Whoever can be called there is no number of anything.
  [/(?<![\d.,])(?:(?:\+|0)\d(?: ?\d){7,}|\d{3} \d{6,7}|\d{9,})(?!\d)/g, ' '],
  // Half a kilo more is one more.
  [
    /\b(\d+)[.,]\d+(?= ?(?:kg|kilo|chil|lit|l\b|std|stunde|hour|ore\b))/g,
    (_, whole) => `${Number(whole) + 1}`,
  ],
  // "All'11".
  [/\b((?:d?al)?)l?['’](?=\d)/g, (_, way) => `${way || 'il'} `],
  [/\b(20\d\d)-(\d\d?)-(\d\d?)\b/g, (all, year, month, day) => date(all!, day!, month!, year)],
  [
    /\b([01]?\d|2[0-4])(?:[:h]([0-5]\d)|\.([0-5]\d)(?= ?(?:uhr|am|pm|h)\b))/g,
    (_, hour, a, b) => `${hour}h${a ?? b}`,
  ],
  // Halves and quarters are no days, and what is always open is no July.
  [/(?<![\d/])(?!1\/[2348]\b|[23]\/[34]\b|24\/7)(\d\d?)\/(\d\d?)(?:\/(\d{4}|\d\d))?(?![\d/])/g, date],
  [/(?<=\b(?:on|am|il|le|from|vom|dal|du|tarehe|to|bis|al|au|hadi) )(\d)\/(\d)\b/g, date],
  [/\b(\d\d?)\.(\d\d?)\.(\d{4}|\d\d)?(?!\d)/g, date],
  [/(?<=\b(?:am|vom|bis|ab|zum|il|le|dal|al) )(\d\d?)\.(\d\d?)\b/g, date],
  [/\bauf den (?=\d)/g, 'bis '],
  [/\bprima del (?=\d)/g, 'prima di il '],
  [/\bl['’]un[oa]\b/g, 'each'],
  // "Il 3", "am 5." and "tarehe 2" are days, and so is what they last to.
  [
    /(?<=\b(?:dal|al|(?<!\d ?)am|vom|tarehe) +|\bdu +(?=\d+ +au\b))([0-3]?\d)\b\.?(?!\d|[.:,h/]\d| ?(?:uhr|h|%|€|\$)(?!\p{L}))/gu,
    '$1th',
  ],
  [/\b(?:il|zum|dem|den) +([0-3]?\d)\b\.?(?!\d|[.:,h/]\d| ?(?:uhr|h|%)\b)/g, 'on $1th'],
  [/(?<=\bab )([0-3]?\d)\.(?= |$)/g, '$1th'],
  [/\b([0-3]?\d)(?:te[nr]?|°|º)(?!\p{L})/gu, '$1th'],
  [
    /(?<!\b(?:tra|fra|e|dopo|verso|per|entro) )\ble +([0-3]?\d)\b(?![.:,h/]?\d| ?h\b)/g,
    (...found) => (isFrench(found.at(-1)!) ? `on ${found[1]}th` : found[0]!),
  ],
  [
    /(?<=\d(?:st|nd|rd|th) ?(?:-|–|to|till|until|bis|bis zum|al|au|hadi|mpaka) ?)([0-3]?\d)\b\.?(?!\d|[.:,h/]\d)/g,
    '$1th',
  ],
  [/\bmwezi wa (\d\d?)\b/g, (all, month) => MONTHS[Number(month) - 1] ?? all!],
  // "Alle 15.20", "19 Uhr 30", "2 ore 20" behind a day.
  [/(?<=\b(?:alle|dalle|at|um|ab|bis|gegen|von|ore|a) )([01]?\d|2[0-3])\.([0-5]\d)\b/g, '$1h$2'],
  [/\b(\d\d?) (?:uhr|heures) (15|30|45)\b(?! ?\p{L})/gu, '$1h$2'],
  [/(?<=\b\d\d? )ore (1[3-9]|2[0-3])\b(?! ?(?:min|eur|sc|pers|[€$]))/g, ', $1h'],
  // Hours: "ore 9", "h 14", "10.30"; but whoever wants a massage of "2h" is there for so long.
  [
    /(?<!\d ?)\b(?:ore|h) ?([01]?\d|2[0-4])(?:\.([0-5]\d))?\b(?!h)/g,
    (_, hour, minutes = '') => `${hour}h${minutes}`,
  ],
  [/\b([6-9]|1\d|2[0-3])\.(00|15|30|45)\b(?! ?(?:[€$£]|\p{L}*(?:eur|usd|dollar|kes|sh|k)))/gu, '$1h$2'],
  [/(\d) h\b/g, '$1h'],
  [/(?<!\b(?:at|a|vers|de|des|entre|et|alle|from) )\b([1-5])h\b/g, '$1 hours'],
  [/\b(\d\d?)ish\b/g, 'at $1'],
  [/(\d)j\b/g, '$1 jours'],
  [/(\d) ans\b/g, '$1 year'],
  [/(\d)[.,'’](?=\d{3}(?!\d))/g, '$1'],
  [
    /(\d+)[.,](\d+) ?(?:m|mio|mln|milion\w*|million\w*)\b/g,
    (_, whole, part) => String(Number(`${whole}.${part}`) * 1_000_000),
  ],
  [/(\d+)[.,](\d+) ?k\b/g, (_, whole, part) => String(Number(`${whole}.${part}`) * 1000)],
  [/(\d) ?k\b/g, '$1 thousand'],
  [/(?<=\b(?:under|below|max|kes|ksh|sh) ?\d+) ?m\b/g, ' million'],
  // "5kg", "3ppl" and "4yr", but "5pm", "2nd" and "19h30".
  [/(\d)(?=(?!(?:am|pm|st|nd|rd|th|er|h\d\d)\b)\p{L}{2,})/gu, '$1 '],
  [/(?:\b(?:a|de) ?)?\bl['’](?=(?:ora|heure)\b)/g, 'per '],
  [/(?<=\d(?: ?(?:\p{L}+|[€$£]))?) ?\/ ?(?=\p{L})/gu, ' per '],
  [/(\d) ?pm\b/g, '$1pm'],
  // In German it is "on".
  [/(\d) am\b(?=$|[,.]| (?:on|for|tomorrow|today)\b)/g, '$1am'],
  [/(\d) ?sept?\b/g, '$1 september'],
  [/\bx(?=\d)/g, 'x '],
  [/\$/g, ' usd '],
  [/€/g, ' eur '],
  [/£/g, ' gbp '],
  [/\/=/g, ' kes '],
  [/</g, ' under '],
  [/\+/g, ' and '],
  [/(?<=\d(?:st|nd|rd|th)?\.?) ?[-–—] ?(?=\d)| [-–—] /g, ' to '],
];

// ---- the sentence ----

/** A text of which one thing after the other is read. */
export interface Sentence {
  /** What is still to be read, in English; what was read has left dots. */
  english: string;
  /** The words as they were typed, and where their English stands. */
  said: [word: string, at: number][];
}

/** Commas and brackets part what is said. */
const PARTED = /[,;!?()\n]|:(?!\d)|(?<=\p{L}{5})\.(?= )/u;

/** The longest words that are known as one, from there on. */
function wordAt(words: readonly string[], at: number): string {
  let count = Math.min(LONGEST, words.length - at);
  while (count > 1 && !ENGLISH.has(words.slice(at, at + count).join(' '))) count--;
  return words.slice(at, at + count).join(' ');
}

/** A number that is written in words, and how many of them: "twenty two", "kumi na wawili", "mia moja". */
function numberAt(words: readonly string[], at: number): { typed: string; count?: number } {
  const typed = wordAt(words, at);
  const [, hundreds, count] = /^(?:hundred (\d)|(\d+))$/.exec(english(typed)) ?? [];
  if (hundreds) return { typed, count: 100 * Number(hundreds) };
  if (!count || /\d/.test(typed) || !/^[1-9]0$/.test(count))
    return { typed, count: count ? Number(count) : undefined };
  const behind = at + typed.split(' ').length;
  const joins = words[behind] === 'na' || (words[behind] === 'et' && count !== '10') ? 1 : 0;
  const more = wordAt(words, behind + joins);
  const isMore = (joins || count !== '10') && !/\d/.test(more) && /^[1-9]$/.test(english(more));
  return isMore
    ? {
        typed: [typed, ...words.slice(behind, behind + joins), more].join(' '),
        count: Number(count) + Number(english(more)),
      }
    : { typed, count: Number(count) };
}

/** In Kiswahili the number stands behind: "watu wanne", "siku 3". */
const COUNTED_BEHIND =
  /^(?:mtu|rafiki|watu|wageni|watoto|marafiki|siku|usiku|wiki|miezi|mwezi|masaa|dakika|sahani)\b/;

export function sentenceOf(typed: string): Sentence {
  const letters = typed
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/\bwe(?:['’]d|d(?= (?:like|love)))\b/g, 'we');
  let text = IN_SHORT.reduce(
    (all, short) => all.replace(short, inFull),
    letters.replace(TWO_DAYS, bothInFull),
  );
  if (/[\d$€£<+–—-]/.test(text))
    text = SIGNS.reduce((all, [sign, means]) => all.replace(sign, means as string), text);
  const sentence: Sentence = { english: '', said: [] };
  const say = (word: string, english: string): void => {
    sentence.said.push([word, sentence.english.length]);
    sentence.english += `${english} `;
  };
  for (const part of text.split(PARTED)) {
    const words = tie(spoken(part)).split(' ').filter(Boolean).flatMap(apart);
    if (words.length && sentence.english) sentence.english += '| ';
    for (let at = 0; at < words.length; ) {
      const number = numberAt(words, at);
      const word = number.typed;
      at += word.split(' ').length;
      const isBehind = COUNTED_BEHIND.test(word) && !/saa \d+ $/.test(sentence.english);
      const { typed, count } = isBehind ? numberAt(words, at) : { typed: '' };
      if (count) {
        at += typed.split(' ').length;
        say(`${word} ${typed}`, `${count} ${english(word)}`);
      } else {
        // "Vyumba vitatu mwezi": three rooms, and no three months.
        if (isBehind && /\d $/.test(sentence.english)) sentence.english += '| ';
        const isTens = word.includes(' ') && number.count && !ENGLISH.has(word);
        say(word, isTens ? `${number.count}` : english(word));
      }
    }
  }
  return sentence;
}

/** Reads the first thing of that pattern, and takes it out. */
export function take(sentence: Sentence, pattern: RegExp): RegExpExecArray | null {
  const found = pattern.exec(sentence.english);
  if (found) {
    const end = found.index + found[0].length;
    const { english: text } = sentence;
    sentence.english = text.slice(0, found.index) + found[0].replace(/[^ ]/g, '·') + text.slice(end);
  }
  return found;
}

const untied = ([word]: [string, number]): string => word.replaceAll(TIE, ' ');

/** Something that was read, and the word that it belongs to: "bags" in "6 bags", "AC" in "AC 2". */
export function withNoun(
  { english: text, said }: Sentence,
  { index, 0: read }: RegExpExecArray,
  isBefore = false,
): { noun: string; text: string } {
  const first = said.findIndex(([, at]) => at >= index);
  const next = said.findIndex(([, at]) => at > index + read.length);
  const end = next < 0 ? said.length : next;
  const isNoun = ([word, at]: [string, number] = ['', 0]): boolean =>
    /\p{L}/u.test(word) && text[at] !== '·' && !isSmall(word);
  // What stands behind a comma belongs to something else.
  const isParted = text.slice(index + read.length, said[end]?.[1]).includes('|');
  const beside = isBefore || isParted ? [first - 1] : [end, first - 1];
  const at = beside.find(one => isNoun(said[one])) ?? -1;
  return {
    noun: said[at]?.[0] ?? '',
    text: said
      .slice(at < 0 ? first : Math.min(first, at), Math.max(end, at + 1))
      .map(untied)
      .join(' '),
  };
}

/** How words end that name several of a thing, in the languages that count before it. */
const MANY = /(?:[sxinr]|[^nu]e)$/;

/** The word behind what was read, where it says something. */
function wordBehind({ english: text, said }: Sentence, { index, 0: read }: RegExpExecArray): string {
  const [word, at] = said.find(([, at]) => at > index + read.length - 1) ?? ['', 0];
  // "For two, from Monday on" counts nobody but people.
  return text[at] === '·' ||
    isSmall(word) ||
    /^(?:from|to|until) /.test(text.slice(at)) ||
    text.slice(index, at).includes('|')
    ? ''
    : word;
}

/** "A baby cot" is no baby. */
export const isThing = (sentence: Sentence, found: RegExpExecArray): boolean =>
  wordBehind(sentence, found) !== '';

/** Whether what was counted there are things: "for 3 rooms", but not "for two, sea view". */
export const countsThings = (sentence: Sentence, found: RegExpExecArray): boolean =>
  MANY.test(wordBehind(sentence, found));

/** What stands behind one of these says where something is, or what comes with it. */
const AROUND = /^(?:from|on|at|in|with|near|for)$/;
const LEADS = /^(?:nach|verso|vers|kwenda)$/;
/** "Ufukweni" is at the beach. */
const IN_IT = /(?<=...)ni$/;
const ARTICLE = /^(?:the|a|of|my|our|your|this)$/;

/**
 * The words that were not read and say something, parted at each "and" and where another thing is counted; and those of them
 * that only tell of the surroundings: "sea" in "dinner by the sea".
 */
export function phrasesIn(
  { english: text, said }: Sentence,
  counted: readonly string[],
): { groups: string[][]; around: string[] } {
  const groups: string[][] = [[]];
  const around: string[] = [];
  let isAround = false;
  for (const [word, at] of said) {
    const [english = '', next = ''] = text.slice(at).split(' ');
    const isRead = english[0] === '·';
    if (english === 'and' || counted.includes(word)) groups.push([]);
    if (!isRead && !isSmall(word)) groups.at(-1)!.push(word);
    // "Something to eat" is no way to anywhere, and "du poisson" is some fish.
    const leads = ['to', 'per'].includes(english) ? word !== english || ARTICLE.test(next) : LEADS.test(word);
    if ((AROUND.test(english) && word !== 'du') || leads) isAround = true;
    else if (IN_IT.test(word) && OTHER_WORDS.has(word.replace(IN_IT, ''))) around.push(word);
    else if (isAround && !isRead && !isSmall(word)) around.push(word);
    else isAround &&= ARTICLE.test(english);
  }
  return { groups: groups.filter(({ length }) => length), around };
}

/** What was not read, as it was typed. */
export const unread = ({ english: text, said }: Sentence): string =>
  said.flatMap(([word, at]) => (text[at] === '·' ? [] : word)).join(' ');

/** What was read, as it was typed. */
export const taken = ({ english: text, said }: Sentence): string[] =>
  said.flatMap(([word, at]) => (text[at] === '·' ? word.replaceAll(TIE, ' ').split(' ') : []));
