import type { FUIBase } from "./FUIBase";

/** A view's name. It is a plain text that remembers, for the compiler only, whose name it is. */
export type UIName<V = FUIBase> = string & { readonly view?: V };

/** One entry of the table of views. */
export interface UIInfo<V = FUIBase> {
  readonly uiName: UIName<V>;
  /** Loaded before the view is made. */
  readonly packageName: string | readonly string[];
  /** Tells the currency bar what to show; 0 leaves that to the views below. */
  readonly module: number;
  /** A slow load shows the loading display. */
  readonly showLoading: boolean;
  /** Its picture is "dynamic/ui/uibg/" + `bg` + ".jpg". */
  readonly bg?: string;
  /** The address of its moving background's configuration, which loads with it. */
  readonly dynamicBg?: string;
  /** For callers that open whatever view a table names. */
  readonly openAniType?: number;
  /** A bar, a mask or a hint that lies over a page: never the top page itself. */
  readonly overlay?: boolean;
  /** Too much for one task: on a page it is made and awakened in turns, and opens after them. */
  readonly isHeavy?: boolean;
  /** Fetches its class. Without it a plain window with the view's name opens. */
  readonly view?: () => Promise<new () => V>;
}

// `view` is left vague here: a stricter type would become the type of its `then`, and hide the class.
type Entry = Partial<Omit<UIInfo, "uiName" | "view">> & { view?: () => unknown };

type ViewOf<E> = E extends { view: () => Promise<new () => infer V> } ? V : FUIBase;

type Infos<T> = { readonly [K in keyof T]: UIInfo<ViewOf<T[K]>> };

/**
 * Entries of windows that the player opens. Each of them tells by the loading display that his tap was heard.
 */
export function windows<T extends Record<string, Entry>>(entries: T): Infos<T> {
  const infos = Object.entries(views(entries)).map(([key, info]) => [
    key,
    { ...info, showLoading: entries[key].showLoading ?? !info.overlay },
  ]);
  return Object.fromEntries(infos);
}

/** Entries by key; the key is the view's name. */
export function views<T extends Record<string, Entry>>(entries: T): Infos<T> {
  const infos = Object.entries(entries).map(([uiName, entry]) => [
    uiName,
    { uiName, packageName: [], module: 0, showLoading: false, ...entry },
  ]);
  return Object.fromEntries(infos);
}
