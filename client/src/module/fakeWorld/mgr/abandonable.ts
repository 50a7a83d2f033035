import { Abandoned } from "../script/Waits";

export interface Wait<T> {
  promise: Promise<T>;
  /** Fails the promise with `Abandoned`, unless it has ended. */
  reject: () => void;
}

export function abandonable<T = void>(begin: (done: (value: T) => void) => void): Wait<T> {
  let reject = (): void => {};
  const promise = new Promise<T>((resolve, fail) => {
    reject = () => fail(new Abandoned());
    begin(resolve);
  });
  return { promise, reject };
}
