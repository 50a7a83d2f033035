/** What `testing` asks of Vitest, for lives that are played without it. */

const atEnd: (() => unknown)[] = [];

export function onTestFinished(task: () => unknown): void {
  atEnd.push(task);
}

export async function finishTest(): Promise<void> {
  for (const task of atEnd.splice(0).reverse()) await task();
}

export const vi = {
  /** All modules lie in one script: whoever waits for one goes on within a turn. */
  dynamicImportSettled: () => new Promise<void>((resolve) => setImmediate(resolve)),

  spyOn<Name extends string, Method>(target: Record<Name, Method>, name: Name) {
    const real = target[name];
    return {
      mockImplementation(method: Method) {
        target[name] = method;
        return this;
      },
      mockRestore: () => void (target[name] = real),
    };
  },
};

export const expect = (found: unknown, what: string) => ({
  toEqual(expected: unknown) {
    const text = JSON.stringify(found);
    if (text !== JSON.stringify(expected)) throw new Error(`${what}: ${text}`);
  },
});
