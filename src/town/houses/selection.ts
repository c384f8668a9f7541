/** The building and the lane that the map marks; at most one of them is set. */
export const QZV = {
  selB: null as string | null,
  selSt: null as string | null,
};
