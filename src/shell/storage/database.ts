import { createStore, type UseStore } from 'idb-keyval';

/**
 * A table of the phone's database, for values that are too large for its storage. What is written stays also when the app
 * is closed in the next moment: by itself a page asks once more before anything of it counts.
 */
export function database(name: string, table: string): UseStore {
  const use = createStore(name, table);
  return (mode, work) =>
    use(mode, store => {
      const done = work(store);
      if (mode === 'readwrite') store.transaction.commit();
      return done;
    });
}
