const pending = new Set<Promise<unknown>>();

/** Notes work that `whenDrawn` has to wait for. */
export function track<T>(work: Promise<T>): Promise<T> {
  const forget = () => pending.delete(settled);
  const settled: Promise<unknown> = work.then(forget, forget);
  pending.add(settled);
  return work;
}

/** Whether every picture and skeleton that has been asked for can be seen. */
export const isAllDrawn = (): boolean => pending.size === 0;

/** Resolves once every picture and skeleton asked for, until then, is loaded and has its pixels. */
export async function whenDrawn(): Promise<void> {
  while (pending.size > 0) {
    await Promise.all(pending);
    // Whoever awaited a load goes on some turns later, and may ask for more.
    for (let turn = 0; turn < 8; turn++) await undefined;
  }
}
