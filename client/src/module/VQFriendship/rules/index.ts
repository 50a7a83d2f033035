/** What client and server both judge the partners by. */
import type { Plain } from "../../../../message/json";
import type { OneFLData } from "../../../../message/vq/VQPartnerMsg";
import {
  type ItemPair,
  VQFriendshipItemTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipLevelTbl,
} from "../../../tbl";

export type Partner = Pick<Plain<OneFLData>, "cfgId" | "lv" | "exp" | "star">;
export type Partners = Readonly<Record<string, Plain<OneFLData>>>;

/** His own row; that of the next level is `nextLevelOf`, which is missing at the top. */
export const levelOf = (id: number, lv: number): VQFriendshipLevelTbl | undefined =>
  VQFriendshipLevelTbl.dataByType[id]?.[lv - 1];

export const nextLevelOf = (id: number, lv: number): VQFriendshipLevelTbl | undefined =>
  VQFriendshipLevelTbl.dataByType[id]?.[lv];

/** What he makes of these presents. Nothing for what is no present. */
export function presentExp(id: number, gifts: readonly Readonly<ItemPair>[]): number {
  const giftType = VQFriendshipLedgerTbl.getCfg(id)?.gift_type ?? 0;
  return gifts.reduce(
    (sum, [item, count]) =>
      sum + (VQFriendshipItemTbl.getCfg(Number(item))?.getExp(giftType) ?? 0) * count,
    0,
  );
}

/** Who comes by himself as soon as partners are open. */
export const comesUnasked = ({ item }: VQFriendshipLedgerTbl): boolean =>
  item.every(([, count]) => count === 0);
