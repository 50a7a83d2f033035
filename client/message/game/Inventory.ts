/*
 * Collects the gains and losses of one event in a list per kind of goods, and turns the result
 * into JSON for replies. The add methods build an entry and pass it to `addStack` or `addAmount`,
 * which either raise the first entry with the same id or key or append a new one. `addInv` sends a
 * whole second delta through the same helpers. Reading works through the find methods, which give
 * an index or -1. Totals may go negative, since a delta also describes losses; only `costItem`
 * removes used-up stacks.
 */
import { ARRAY, CLASS, MessageBase, STRING, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { CollectionItem } from "./CollectionMsg";
import { CurrencyGS2C } from "./CurrencyGS2C";
import { DeputyGS2C } from "./DeputyGS2C";
import { EquipGS2C } from "./EquipGS2C";
import { ItemGS2C } from "./ItemGS2C";
import { LingBaoItem } from "./LingBaoMsg";
import { OneArtifactData } from "./OneArtifactData";

/** What the player gains or loses at one time. Replies carry it as JSON, without its empty lists. */
export class InventoryAddGS2C extends MessageBase {
  static override DES = fields(() => [
    ["currencyArr", ARRAY, [CLASS, CurrencyGS2C]],
    ["rewardTypeArr", ARRAY, [CLASS, CurrencyGS2C]],
    ["itemArr", ARRAY, [CLASS, ItemGS2C]],
    ["antiqueArr", ARRAY, [CLASS, ItemGS2C]],
    ["artifactArr", ARRAY, [CLASS, OneArtifactData]],
    ["equipArr", ARRAY, [CLASS, EquipGS2C]],
    ["deputyArr", ARRAY, [CLASS, DeputyGS2C]],
    ["adventureArr", ARRAY, [CLASS, ItemGS2C]],
    ["badgeArr", ARRAY, [CLASS, ItemGS2C]],
    ["depEquArr", ARRAY, [CLASS, EquipGS2C]],
    ["collectionArr", ARRAY, [CLASS, CollectionItem]],
    ["lingbaoArr", ARRAY, [CLASS, LingBaoItem]],
    ["z7z8Str", STRING],
    ["reward_send", UINT8],
  ]);
  static override CLEARED = "all" as const;

  currencyArr: CurrencyGS2C[] = [];
  /** Counters of what the play modes have produced, keyed like currencies. */
  rewardTypeArr: CurrencyGS2C[] = [];
  itemArr: ItemGS2C[] = [];
  antiqueArr: ItemGS2C[] = [];
  artifactArr: OneArtifactData[] = [];
  equipArr: EquipGS2C[] = [];
  /** Pets. */
  deputyArr: DeputyGS2C[] = [];
  adventureArr: ItemGS2C[] = [];
  badgeArr: ItemGS2C[] = [];
  /** Pet equipment. */
  depEquArr: EquipGS2C[] = [];
  collectionArr: CollectionItem[] = [];
  lingbaoArr: LingBaoItem[] = [];
  /** Where the delta comes from, which steers how it is shown (`enumInvZ7Z8Str`). */
  z7z8Str = "";
  /** A `RewardSendType`, or 0. */
  reward_send = 0;

  /** Turns a delta into its JSON form, in place. */
  static clearInv(inv: InventoryAddGS2C): Partial<InventoryAddGS2C> {
    // `Reflect.deleteProperty` is used because TypeScript refuses `delete` on fields that are not
    // optional.
    Reflect.deleteProperty(inv, "createguid");
    // `Object.entries` takes a snapshot, so removing fields inside the loop does not disturb it.
    for (const [name, list] of Object.entries(inv)) {
      if (!Array.isArray(list)) continue;
      if (list.length === 0) Reflect.deleteProperty(inv, name);
      for (const element of list) {
        Reflect.deleteProperty(element, "createguid");
        // Goes one level deep only: an item's own empty `eTArr` survives. A reader that starts
        // from a new record gets `isFirst` back as false.
        Reflect.deleteProperty(element, "isFirst");
      }
    }
    return inv;
  }

  getJSON2(): string {
    // Works on a copy, since `clearInv` strips its argument; without it, this delta would lose its
    // empty lists and later adds would fail on undefined.
    return JSON.stringify(InventoryAddGS2C.clearInv(this.copyOne()));
  }

  /** Whether all lists are empty. An empty delta is cleared, tag and all. */
  chkEmpty(isResetDic = true): boolean {
    // Only lists count, so a delta with just a tag or a `reward_send` is empty and gets cleared by
    // this check. Read the tag first if it is still needed.
    if (Object.values(this).some((list) => Array.isArray(list) && list.length > 0)) return false;
    this.clear(isResetDic);
    return true;
  }

  /**
   * Gives the first match, or -1. Entries added without combining can repeat a key, so this may
   * not be the whole amount.
   */
  findCurrency(key: string): number {
    return this.currencyArr.findIndex((entry) => entry.key === key);
  }

  findRewardType(key: string): number {
    return this.rewardTypeArr.findIndex((entry) => entry.key === key);
  }

  findItem(id: number): number {
    return indexOfId(this.itemArr, id);
  }

  findAntique(id: number): number {
    return indexOfId(this.antiqueArr, id);
  }

  findArtifact(id: number): number {
    return indexOfId(this.artifactArr, id);
  }

  findAdvebture(id: number): number {
    return indexOfId(this.adventureArr, id);
  }

  findBadge(id: number): number {
    return indexOfId(this.badgeArr, id);
  }

  addCurrency(key: string, val: number, combine = true): void {
    addAmount(this.currencyArr, key, val, combine);
  }

  addRewardType(key: string, val: number, combine = true): void {
    addAmount(this.rewardTypeArr, key, val, combine);
  }

  /** `from` marks a new stack only. */
  addItem(
    itemid: number,
    itemnum: number,
    combine = true,
    eTArr?: readonly number[],
    from?: number,
  ): this {
    // On a merge this new stack is thrown away, and `from` goes with it. The end times are pushed
    // to whichever stack `addStack` returns, so they survive either way.
    const stack = ItemGS2C.of(itemid, itemnum);
    if (from !== undefined) stack.from = from;
    addStack(this.itemArr, stack, combine).eTArr.push(...(eTArr ?? []));
    return this;
  }

  /** `isFirst` marks a new stack only. */
  addAntique(itemid: number, itemnum: number, combine = true, isFirst = false): void {
    // A merge drops the flag here, unlike in `addInv`, which carries it over to the held stack.
    addStack(this.antiqueArr, Object.assign(ItemGS2C.of(itemid, itemnum), { isFirst }), combine);
  }

  addArtifact(itemid: number, itemnum: number, combine = true): void {
    // `isNew` lasts only when the artifact opens a stack; a merge adds the number and leaves the
    // held one's flag alone.
    const artifact = OneArtifactData.with({ id: itemid, num: itemnum, isNew: true });
    addStack(this.artifactArr, artifact, combine);
  }

  addAdvebture(itemid: number, itemnum: number, combine = true): void {
    addStack(this.adventureArr, ItemGS2C.of(itemid, itemnum), combine);
  }

  addBadge(itemid: number, itemnum: number): void {
    addStack(this.badgeArr, ItemGS2C.of(itemid, itemnum), true);
  }

  /** Takes in copies of all that another delta, or its JSON form, holds. The tag stays this one's. */
  addInv(other: object | null | undefined, combine = true): void {
    // The copy lets entries be pushed as they are: this delta owns them, and clearing the other
    // later does not touch them. `reward_send` is not taken over either.
    const more = new InventoryAddGS2C().copydata(other);
    for (const { key, val } of more.currencyArr) this.addCurrency(key, val, combine);
    for (const { key, val } of more.rewardTypeArr) this.addRewardType(key, val, combine);
    for (const item of more.itemArr) {
      const stack = addStack(this.itemArr, item, combine);
      // A stack that was pushed whole already has its end times; adding them again would turn [99]
      // into [99, 99].
      if (stack !== item) stack.eTArr.push(...item.eTArr);
    }
    for (const antique of more.antiqueArr) {
      // Once either side is a first gain, the merged stack is one. For a newly pushed antique this
      // changes nothing, as both sides are the same object.
      addStack(this.antiqueArr, antique, combine).isFirst ||= antique.isFirst;
    }
    for (const artifact of more.artifactArr) addStack(this.artifactArr, artifact, combine);
    for (const adventure of more.adventureArr) addStack(this.adventureArr, adventure, combine);
    for (const badge of more.badgeArr) addStack(this.badgeArr, badge, true);
    // From here on entries are appended one by one, whatever `combine` says, so the same id may
    // occur twice.
    this.equipArr.push(...more.equipArr);
    this.deputyArr.push(...more.deputyArr);
    this.depEquArr.push(...more.depEquArr);
    this.collectionArr.push(...more.collectionArr);
    this.lingbaoArr.push(...more.lingbaoArr);
  }

  /** Takes from the last stack of the item, which goes when nothing is left of it. */
  costItem(itemid: number, num = 1): void {
    // Searches from the end, whereas `addStack` merges into the first match: with stacks of 5 and
    // 2, an addition goes to the 5 and a cost comes off the 2.
    const at = this.itemArr.findLastIndex((stack) => stack.id === itemid);
    if (at < 0) return;
    this.itemArr[at].num -= num;
    // A cost above the stack's number removes that stack and nothing more; the rest is not charged
    // to an earlier one.
    if (this.itemArr[at].num <= 0) this.itemArr.splice(at, 1);
  }
}

/** What an administrator grants. */
export class GMAddGS2C extends MessageBase {
  static override DES = fields(() => [["inv", CLASS, InventoryAddGS2C]]);
  static override CLEARED = ["inv"];

  inv = new InventoryAddGS2C();
}

function indexOfId(stacks: readonly { id: number }[], id: number): number {
  return stacks.findIndex((stack) => stack.id === id);
}

/** Gives the stack of the list that the addition has ended up in. */
function addStack<T extends { id: number; num: number }>(
  stacks: T[],
  addition: T,
  combine: boolean,
): T {
  // Without `combine` the search is skipped and a second stack with the same id may arise.
  const at = combine ? indexOfId(stacks, addition.id) : -1;
  if (at < 0) {
    stacks.push(addition);
    return addition;
  }
  // Only `num` is summed. A caller that needs other fields of the addition must copy them to the
  // returned stack, as `addInv` does with `eTArr`.
  stacks[at].num += addition.num;
  return stacks[at];
}

function addAmount(amounts: CurrencyGS2C[], key: string, val: number, combine: boolean): void {
  const held = combine ? amounts.find((entry) => entry.key === key) : undefined;
  // An entry is kept at 0 or below: 3 and then -5 leave -2, which stands for a net loss.
  if (held) held.val += val;
  else amounts.push(Object.assign(new CurrencyGS2C(), { key, val }));
}

export const InventoryMsg: RecordIds = {
  381: InventoryAddGS2C,
  382: GMAddGS2C,
};
