import { plain } from '../../places/search/letters';
import { likeness, meanings, SAME } from '../../places/search/match';
import { isSmall } from '../../places/search/small-words';

/** The words of a question, and whether a text says them. */

/** They say that something is wished for, and not what. */
const FILLERS = new Set(
  `address adresse indirizzo anwani paga zahlt paie asap urgently dringend urgente urgent haraka leave write
  book booking reserve order recommend recommendation suggest suggestion idea ideas nice great tasty lovely special quick rent sport drink weekend old live
  forgot vergessen dimenticato oublie nimesahau suis bin voudrait anaweza kunisaidia
  before after until bis vor nach prima dopo fino avant apres kabla baada puis
  watch speak speaks spricht parla parle anazungumza
  pay pagare zahlen payer kulipa jetty close closes closed chiudono schliessen ferment broken kaputt rotto rotta casse cassee far weit lontano loin mbali late early spat spater tardi tard time times half full worth locals local reservation reservations fruh matin mattina asubuhi
  sister brother husband wife friend friends mother father parents mum dad partner boyfriend girlfriend daughter son
  schwester bruder mann frau freund freunde freundin mutter vater eltern tochter sohn
  sorella fratello marito moglie amico amici amica madre padre genitori figlia figlio
  soeur frere mari femme ami amis amie mere pere fille fils dada kaka mume mke rafiki marafiki binti
  rain rains raining rainy regen regnet piove pioggia pleut pluie mvua inanyesha
  wochenende wikendi days
  island town village zandrel stadt citta ville mji new ones neue neuer nuovo nuova nouveau nouvelle mpya kisiwa insel isola ile carry bring
  first erste ersten erstes primo prima premier premiere kwanza
  shop shops laden geschaft geschafte negozio negozi magasin magasins boutique duka maduka
  faccio yavo aufs think doing hire down high low alta bassa haute basse lassen puoi potete kannst peux pouvez anywhere hivi home hause kupanda back zuruck indietro retour rentrer kurudi
  right away let lets id ill im can cant does too also our their evening tonight night morning afternoon day hour hours
  prenotare prenota consigli consigliare qualcosa sera bel bene bisogno stare buchen reservieren empfehlen etwas schon schone schones
  abend lecker leckeres reserver recommander quelque chose soir agreable bon hifadhi kuhifadhi weka nafasi kitu jioni usiku leo`.split(
    /\s+/,
  ),
);

export const isFiller = (word: string): boolean => FILLERS.has(word);

/** Whether a word has nothing to do with what is asked, also when it stands alone. */
export const saysNothing = (word: string): boolean => isFiller(word) || isSmall(word);

/** "Sailing" and "snorkelling" are a sail and a snorkel. */
const bare = (word: string): string => (word.length > 5 ? word.replace(/(?:(?<=l)l)?ing$/, '') : word);

/** Whether a word that was asked is one that is said. Who wants a fish does not want to go fishing. */
export const sameWord = (asked: string, said: string): boolean =>
  likeness(asked, said) === SAME ||
  likeness(bare(asked), said) === SAME ||
  (asked.length > 4 && likeness(asked, bare(said)) === SAME);

/** Whether a text says all of these words, in any of the languages. */
export function saysAll(text: string, words: readonly string[]): boolean {
  const said = plain(text).split(' ');
  return words.every(word => meanings(word).some(one => said.some(own => sameWord(one, own))));
}
