/** A list that has grown long: all that is still ahead stays, and of what is over the first so many. */
export function shortened<T>(list: readonly T[], most: number, isAhead: (one: T) => boolean): T[] {
  let over = 0;
  return list.filter(one => isAhead(one) || ++over <= most);
}
