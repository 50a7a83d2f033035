import { argumentsOf, type Listener, type Owner } from "./callbacks";

/**
 * A method with its caller and bound arguments. A spent handler is never handed out again,
 * so that a late run by an old holder cannot reach somebody else's method.
 */
export class Handler {
  /** A one-shot, unless `once` is false. */
  static create(
    caller: Owner,
    method: Listener | null,
    args: readonly unknown[] | null = null,
    once = true,
  ): Handler {
    return new Handler(caller, method, args, once);
  }

  constructor(
    public caller: Owner = null,
    public method: Listener | null = null,
    public args: readonly unknown[] | null = null,
    public once = false,
  ) {}

  run(): unknown {
    return this.runWith(undefined);
  }

  /** Runs with `data` after the bound arguments; a list is spread. */
  runWith(data: unknown): unknown {
    const { caller, method, args } = this;
    if (!method) return undefined;
    if (this.once) this.recover();
    return Reflect.apply(method, caller, argumentsOf(args, data));
  }

  /** Cancels the handler: it does nothing from now on. */
  recover(): void {
    this.caller = this.method = this.args = null;
  }
}

export type Callback<Args extends unknown[] = []> = Handler | ((...args: Args) => unknown);

/** Runs a handler or a function; anything else is ignored. */
export function runCallback<Args extends unknown[]>(
  callback: Callback<Args> | null | undefined,
  ...args: Args
): unknown {
  if (callback instanceof Handler) return callback.runWith(args);
  return typeof callback === "function" ? callback(...args) : undefined;
}
