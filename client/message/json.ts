import type { InventoryAddGS2C } from "./game/Inventory";
import type { MessageBase } from "./messageBase";

declare const content: unique symbol;

type Method = (...args: never[]) => unknown;

/** What comes out of the JSON text of a `T`: its data, without its methods. */
export type Plain<T> = T extends string | number | boolean | null | undefined
  ? T
  : T extends readonly unknown[]
    ? { [I in keyof T]: Plain<T[I]> }
    : T extends object
      ? {
          [
            K in keyof T as K extends keyof MessageBase ? never : T[K] extends Method ? never : K
          ]: Plain<T[K]>;
        }
      : T;

type TextOf<Data> = string & { readonly [content]: Data };

/** A JSON text that holds a `T`. */
export type Json<T> = TextOf<Plain<T>>;

/** What `fromJson` makes of a slot. */
export type Parsed<Text> = Text extends TextOf<infer Data> ? Data : undefined;

/** A bag change as JSON text. Its empty lists may be left out; "" and "{}" change nothing. */
export type InventoryText = Json<Partial<InventoryAddGS2C>> | "";

export function toJson<T>(value: T): Json<T> {
  return JSON.stringify(value) as Json<T>;
}

/** Reads a JSON slot. An empty text stands for "none". */
export function fromJson<Data>(text: TextOf<Data>): Data;
export function fromJson<Data>(text: TextOf<Data> | "" | undefined): Data | undefined;
export function fromJson<Data>(text: TextOf<Data> | "" | undefined): Data | undefined {
  return text ? (JSON.parse(text) as Data) : undefined;
}
