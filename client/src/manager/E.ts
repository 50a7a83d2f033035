import { EventDispatcher, type Listener, type Owner } from "../../../engine/core";
import { single } from "../single";
import type { EventName } from "./EventName";

declare global {
  var Event_E: E | undefined;
}

/**
 * What the listeners of each event get. Whoever raises an event adds its line, in his own file;
 * an event without a line has no payload.
 */
export interface Payloads {}

export type BusEvent = EventName | keyof Payloads;

export type PayloadOf<N extends BusEvent> = N extends keyof Payloads ? Payloads[N] : [];

/** A single argument may go without its list, unless it is a list itself, which would be spread. */
type Alone<P extends unknown[]> = P extends [(infer First)?, ...infer Rest]
  ? [] extends Rest
    ? Exclude<First, readonly unknown[] | null | undefined>
    : never
  : never;

type Data<P extends unknown[]> = [P] extends [[]]
  ? []
  : [] extends P
    ? [data?: P | Alone<P>]
    : [data: P | Alone<P>];

/** `E` as the compiler holds its users to it. */
export interface Bus extends Pick<EventDispatcher, "offAll" | "offAllCaller"> {
  event<N extends BusEvent>(name: N, ...data: Data<PayloadOf<NoInfer<N>>>): boolean;
  on<N extends BusEvent, Bound extends unknown[] = []>(
    name: N,
    caller: Owner,
    listener: NoInfer<(...args: [...Bound, ...PayloadOf<N>]) => unknown>,
    args?: [...Bound],
  ): this;
  once: Bus["on"];
  off(name: BusEvent, caller: Owner, listener: Listener): this;
  hasListener(name: BusEvent): boolean;
  /** How many events there have been. */
  readonly count: number;
  /** Whether there has been one of this name since there were `count`. */
  hasRaised(name: BusEvent, count: number): boolean;
}

/** The one bus of the login script and the game; the page's scripts find it as `Event_E`. */
export class E extends EventDispatcher {
  static self: E | undefined;

  count = 0;
  private readonly latest = new Map<string | number, number>();

  static get ins(): Bus {
    return single(E) as Bus;
  }

  /** The same bus, for an event whose name comes from a table or the server. */
  static get untyped(): EventDispatcher {
    return single(E);
  }

  constructor() {
    super();
    E.self = globalThis.Event_E = this;
  }

  override event(name: string | number, data?: unknown, since?: number): boolean {
    this.latest.set(name, ++this.count);
    return super.event(name, data, since);
  }

  hasRaised(name: BusEvent, count: number): boolean {
    return (this.latest.get(name) ?? 0) > count;
  }
}
