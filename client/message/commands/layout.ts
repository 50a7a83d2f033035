/** The slots that a command uses; a list that is left out stays empty. */
interface Slots {
  /** Numbers of the request. */
  value?: readonly (number | undefined)[];
  /** Texts of the request. */
  strvalue?: readonly (string | undefined)[];
  /** Numbers of the reply, after the result. */
  numbers?: readonly (number | undefined)[];
  /** Texts of the reply, after the error text. */
  texts?: readonly (string | undefined)[];
}

type List<S extends Slots, K extends keyof Slots> = K extends keyof S ? NonNullable<S[K]> : [];

/**
 * A request and its reply. Every reply begins with its result (0: refused, nothing changed, and
 * no further slot is filled) and its error text.
 */
export interface Command<S extends Slots = {}> {
  value: List<S, "value">;
  strvalue: List<S, "strvalue">;
  value2: [result: number, ...List<S, "numbers">];
  value1: [error: string, ...List<S, "texts">];
}

/** What the server sends unasked; the client cannot send it. */
export interface Push<S extends Pick<Slots, "numbers" | "texts"> = {}> {
  value: never;
  strvalue: never;
  value2: Command<S>["value2"];
  value1: Command<S>["value1"];
}

/** A request that gets no reply of its own type. */
export interface OneWay<S extends Pick<Slots, "value" | "strvalue"> = {}> {
  value: List<S, "value">;
  strvalue: List<S, "strvalue">;
  value2: never;
  value1: never;
}
