import { v30Item } from '../../places/catalogue/find';
import { spoken } from '../../places/search/match';
import { search } from '../../places/search/search';
import { isReached } from '../../places/search/stairs';
import { k29T } from '../../shell/text/words';
import { cardsOf } from './offers';
import type { Reply } from './reply';
import { toldOf } from './told-of';
import { belongsTo, isWish, saysNothing, type Topic, topicsOf } from './topics';
import type { YavoReplyCard } from './types';

/** They say how things are: whoever names a thing, too, is shown it. */
const OF_THINGS: readonly Topic[] = ['wifi', 'plugs', 'power', 'wheelchair', 'pets', 'noise', 'shipping'];

/** What is told of such a topic, and things that were named beside it: "a room without stairs". */
export const ofThings =
  (topic: Topic, there = (): YavoReplyCard[] => []): ((question: string) => Promise<Reply>) =>
  async question => {
    const reply = (await toldOf(topic, question))!;
    // Whom music keeps awake wants a quiet room, and no band.
    const isMeant = (wish?: Topic): boolean => isWish(wish) && (topic !== 'noise' || wish === 'sleep');
    const isThing = (word: string): boolean => !saysNothing(word) && isMeant(topicsOf(word)[0]);
    const others = spoken(question)
      .split(' ')
      .filter(word => isThing(word) || !OF_THINGS.some(one => belongsTo(one, word)));
    if (!others.some(isThing)) return { ...reply, cards: there() };
    const isLow = topic === 'wheelchair' ? isReached : () => true;
    const cards = cardsOf(search(others.join(' ')), k29T, LOOKED_THROUGH).filter(({ id }) =>
      isLow(v30Item(id ?? '')),
    );
    return { ...reply, cards: cards.slice(0, SHOWN) };
  };
const LOOKED_THROUGH = 20;
const SHOWN = 3;
