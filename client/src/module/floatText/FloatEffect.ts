import type { PointLike } from "../../../../engine/core";
import { game } from "../../game";
import { isEcho } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type ItemKey, VQItemTbl } from "../../tbl";

const HOLD_SECONDS = 1.2;

export interface GainLook {
  /** Both stand in for an item, for a gain such as a score. */
  icon?: string;
  name?: string;
  /** In the scene: it is told over that alone. */
  isPickedUp?: boolean;
  /** No window tells of it: what is covered comes again. */
  isNews?: boolean;
}

export interface GainSource {
  /** The notices rise from this point of the stage. */
  pos?: PointLike;
  isCrit?: boolean;
}

/** An inventory delta, as a record or as parsed JSON. */
interface Gains {
  itemArr?: readonly { id: number; num: number }[];
  currencyArr?: readonly { key: string; val: number }[];
  equipArr?: readonly { id: number; cfgId?: number }[];
}

declare module "../../game" {
  interface Game {
    FloatEffect: typeof FloatEffect;
  }
}

/**
 * Short notices that rise and vanish; `VQFloatPromptCtrl` draws them. It lets gains follow one
 * another in the order of the calls, so an entry's index within its batch adds no delay.
 */
export class FloatEffect {
  static init(): void {
    void game.VQFloatPromptCtrl?.ins;
  }

  /**
   * Tells the player one line, but for the second half of a double tap. It is markup: set other
   * players' words in with `marked`.
   */
  static upItems(text: string | null | undefined, color?: string, _style?: number): void {
    if (!text || isEcho()) return;
    E.ins.event(EventName.SHOW_FLOAT_PROMPT, color ? `[color=${color}]${text}[/color]` : text);
  }

  /** Tells how much stronger or weaker the player has become. */
  static upPower(change: number, isOfLevel?: boolean): void {
    game.VQFloatPromptCtrl?.ins.showPower(change, isOfLevel);
  }

  /** A gain with its picture and name. */
  static upItems2(
    id: ItemKey | null | undefined,
    count: number,
    _index = 0,
    holdTime = HOLD_SECONDS,
    extra?: GainLook | null,
  ): void {
    E.ins.event(EventName.SHOW_FLOAT_PROMPT2, [id, count, holdTime, extra]);
  }

  /** A small gain that rises from where it was won. */
  static upItems3(
    id: ItemKey,
    count: number,
    _index = 0,
    holdTime = HOLD_SECONDS,
    extra?: GainSource | null,
  ): void {
    E.ins.event(EventName.SHOW_FLOAT_PROMPT3, [id, count, holdTime, extra]);
  }

  static upItems2WithInv(inv: Gains, holdTime = HOLD_SECONDS, extra?: GainLook | null): void {
    entriesOf(inv).forEach(([id, count], index) =>
      FloatEffect.upItems2(id, count, index, holdTime, extra),
    );
  }

  /** Announces those of the items that have a show of their own. */
  static addItemsToCFloats(items: Gains["itemArr"] = []): void {
    for (const item of items) {
      if (item.num > 0 && VQItemTbl.getCfg(item.id)?.spdropshow)
        E.ins.event(EventName.VQ_SHOW_ITEM, item);
    }
  }

  /** What a delta gives, without what it takes. */
  static addInventoryToCFloats(inv: Gains): void {
    FloatEffect.addItemsToCFloats(inv.itemArr);
    entriesOf(inv)
      .filter(([, count]) => count > 0)
      .forEach(([id, count], index) => FloatEffect.upItems2(id, count, index));
  }

  /** Fills the first "{0}", the first "{1}" and so on. What a value holds is never a placeholder; nothing is escaped. */
  static replace(text: string | null | undefined, ...values: unknown[]): string {
    const unused = new Map(values.map((value, index) => [`{${index}}`, String(value)]));
    return (text ?? "").replace(/\{\d+\}/g, (placeholder) => {
      const value = unused.get(placeholder) ?? placeholder;
      unused.delete(placeholder);
      return value;
    });
  }
}

game.FloatEffect = FloatEffect;

function entriesOf({ itemArr = [], currencyArr = [], equipArr = [] }: Gains): [ItemKey, number][] {
  return [
    ...itemArr.map(({ id, num }): [ItemKey, number] => [id, num]),
    ...currencyArr.map(({ key, val }): [ItemKey, number] => [key, val]),
    // A piece that is owned has an `id` of its own, which no table knows.
    ...equipArr.map(({ id, cfgId }): [ItemKey, number] => [cfgId || id, 1]),
  ];
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.SHOW_FLOAT_PROMPT]: [text: string];
    [EventName.SHOW_FLOAT_PROMPT2]: [
      id: ItemKey | null | undefined,
      count: number,
      holdTime?: number | null,
      extra?: GainLook | null,
    ];
    [EventName.SHOW_FLOAT_PROMPT3]: [
      id: ItemKey,
      count: number,
      holdTime?: number | null,
      extra?: GainSource | null,
    ];
    [EventName.VQ_SHOW_ITEM]: [item: { id: number }, isOfList?: boolean];
  }
}
