import type { Callback } from "../../../../engine/core";
import { stage } from "../../../../engine/display";
import { E } from "../E";
import type { FUIBase } from "./FUIBase";

export enum enumWindowAniType {
  None = 0,
  Scale = 1,
  /** In from the right edge, out past the left one. */
  TranslationL = 2,
  TranslationR = 3,
}

/** The options of one opening. */
export class UIData {
  /** The player asked for it. While auto-exploration runs, such a view goes to the top layer. */
  isActiveOpen = true;
  /** Nobody waits for a popup: one that is slow to come shows no loading display. */
  isAwaited = true;
  /** Runs with the view after its `onEnable`, or at once when it is showing already. */
  completeCallback: Callback<[FUIBase]> | null = null;
  /** Runs when the opening animation has ended. */
  showCallback: Callback | null = null;
  /** Runs when the view will not come: a load failed, or the opening was called off. */
  openErrorBack: Callback | null = null;
  showAni: number = enumWindowAniType.None;
  isCloseOther = false;
  destroyOther = true;
  mustTopLayer = false;
  args: unknown = null;
  /** The tab on which a window begins that is sent there by its controller. */
  tab: number | null = null;
  /** What that tab takes, until the player leaves it. */
  tabArgs: unknown = undefined;
  /** A view that is open comes forward, and is enabled anew with these arguments. */
  isRenewed = false;
  /** It was asked for by a tap, and not by what has come of one, or by the course of things. */
  readonly isTapped = stage.input.tapped !== undefined;
  /** The events of the bus until it was asked for. */
  readonly askedAt = E.ins.count;

  /** Options that are null or left out keep their defaults. */
  constructor(options: { [K in keyof UIData]?: UIData[K] | null } = {}) {
    for (const [key, value] of Object.entries(options)) {
      if (value !== null && value !== undefined) Reflect.set(this, key, value);
    }
  }
}

/** What a view's `onEnable` takes. */
export type ArgsOf<V extends FUIBase> = Parameters<V["onEnable"]>[0];

type NeedsArgs<V extends FUIBase> = undefined extends ArgsOf<V> ? false : true;

type Options<V> = Partial<
  Omit<UIData, "args" | "completeCallback" | "isRenewed" | "isTapped" | "askedAt">
> & {
  completeCallback?: Callback<[V]> | null;
};

/** The options of an opening of `V`; its arguments are among them if it cannot do without. */
export type OptionsByName<V extends FUIBase> =
  NeedsArgs<V> extends true
    ? [options: Options<V> & { args: ArgsOf<V> }]
    : [options?: (Options<V> & { args?: ArgsOf<V> | null }) | null];

type BeforeArgs<V> = [
  completeCallback: Callback<[V]> | null | undefined,
  isCloseOther: boolean | null | undefined,
  destroyOther: boolean | null | undefined,
];

type AfterArgs = [
  showCallback?: Callback | null,
  openErrorBack?: Callback | null,
  showAni?: number | null,
  isActiveOpen?: boolean | null,
];

/** The same with the arguments in front. */
export type ArgsAndOptions<V extends FUIBase> =
  NeedsArgs<V> extends true
    ? [args: ArgsOf<V>, options?: Options<V>]
    : [args?: ArgsOf<V> | null, options?: Options<V>];

export type OptionsInOrder<V extends FUIBase> =
  NeedsArgs<V> extends true
    ? [...BeforeArgs<V>, args: ArgsOf<V>, ...AfterArgs]
    : [...Partial<BeforeArgs<V>>, args?: ArgsOf<V> | null, ...AfterArgs];
