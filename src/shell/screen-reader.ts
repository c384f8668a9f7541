/** What others see at once is said by a single voice, wherever the keyboard is. Screen readers miss a text that arrives with its block. */

/** The same words are not said again within this time, ms. */
const ONCE = 3000;
/** What stands on the screen for less is not worth saying, ms. */
const STANDS = 300;

const STATUS = '[role="status"]';

/** The words of a part as they are heard. */
function heard(part: Node): string {
  const walker = document.createTreeWalker(part, NodeFilter.SHOW_TEXT, text =>
    text.parentElement?.closest('[aria-hidden="true"]') ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT,
  );
  const words: string[] = [];
  while (walker.nextNode()) words.push(walker.currentNode.nodeValue!.trim());
  return words.filter(Boolean).join(' ');
}

/** Says the words of a part. */
export function sayPart(part: Node): void {
  const voice = document.getElementById('said');
  const words = heard(part);
  if (!voice || !words || [...voice.children].some(line => line.textContent === words)) return;
  const line = document.createElement('p');
  line.textContent = words;
  voice.append(line);
  setTimeout(() => line.remove(), ONCE);
}

const seen = (part: Element): boolean =>
  part.checkVisibility({ visibilityProperty: true }) && !part.closest('[inert]');

/** New or changed and not said yet, with how often it was not to be seen. */
const fresh = new Map<Element, number>();
/** A sheet that slides in may take a slow phone some seconds. */
const LOOKS = 10;

function sayFresh(): void {
  for (const [status, looks] of fresh) {
    const isSeen = status.isConnected && seen(status);
    if (isSeen) sayPart(status);
    if (isSeen || !status.isConnected || looks === LOOKS) fresh.delete(status);
    else fresh.set(status, looks + 1);
  }
  if (fresh.size) setTimeout(sayFresh, STANDS);
}

const statusesOf = (part: Element): Element[] => {
  const around = part.closest(STATUS);
  return [...(around ? [around] : []), ...part.querySelectorAll(STATUS)];
};

/** Writes into a part; what its status lines then say that they didn't before is said. */
export function saying(part: Element, markup: { text: string }, write: () => void): void {
  if (!markup.text.includes('role="status"') && !part.closest(STATUS)) return write();
  const before = new Set(
    statusesOf(part)
      .filter(status => seen(status) && !fresh.has(status))
      .map(heard),
  );
  write();
  const news = statusesOf(part).filter(status => !before.has(heard(status)));
  if (news.length && !fresh.size) setTimeout(sayFresh, STANDS);
  for (const status of news) fresh.set(status, 0);
}

/** Status lines don't speak by themselves: some readers would say them twice. */
export function silence(content: DocumentFragment): void {
  for (const status of content.querySelectorAll(STATUS)) status.ariaLive = 'off';
}
