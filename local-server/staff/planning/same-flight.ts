interface Flight {
  airline?: string;
  flight?: string;
}

/** "JM 8150" is also written "jm8150" and "8150". */
const partsOf = (flight = ''): string[] =>
  /^([A-Z\d]*?[A-Z])?(\d+)$/.exec(flight.toUpperCase().replace(/[^A-Z\d]/g, ''))?.slice(1) ?? [];

const agree = (one = '', other = ''): boolean => !one || !other || one === other;

/** What the name of an airline says; "Other" says nothing. */
export const known = (airline = ''): string => (airline === 'Other' ? '' : airline);

/** Whether two people mean the same flight, however much of it each of them says. */
export function isSame(one: Flight, other: Flight): boolean {
  const [[line, number], [line2, number2]] = [partsOf(one.flight), partsOf(other.flight)];
  return (
    number !== undefined &&
    number === number2 &&
    agree(line, line2) &&
    agree(known(one.airline), known(other.airline))
  );
}

/** Both of them name a flight, and each a different one. */
export const isOther = (one: Flight, other: Flight): boolean =>
  [one, other].every(({ flight }) => partsOf(flight).length > 0) && !isSame(one, other);
