/** What client and server both judge the partners by. */
import type { Plain } from "../../../message/json";
import type { FriendshipLedgerData, OneFLData } from "../../../message/vq/VQPartnerMsg";
import {
  type AttrPair,
  type ItemPair,
  VQFriendshipItemTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipLevelTbl,
  VQFriendshipStarTbl,
} from "../../tbl";
import { sumProps } from "../VQProp/attributes";

type Partner = Pick<Plain<OneFLData>, "cfgId" | "lv" | "exp" | "star">;
type Partners = Readonly<Record<string, Plain<OneFLData>>>;

/** His own row; that of the next level is `nextLevelOf`, which is missing at the top. */
export const levelOf = (id: number, lv: number): VQFriendshipLevelTbl | undefined =>
  VQFriendshipLevelTbl.dataByType[id]?.[lv - 1];

export const nextLevelOf = (id: number, lv: number): VQFriendshipLevelTbl | undefined =>
  VQFriendshipLevelTbl.dataByType[id]?.[lv];

/** Where he stands after so much more experience. What goes beyond the top is lost. */
export function afterGain({ cfgId, lv, exp }: Partner, gain: number): { lv: number; exp: number } {
  let [level, rest] = [lv, exp + gain];
  for (;;) {
    const next = nextLevelOf(cfgId, level);
    if (!next) return { lv: level, exp: 0 };
    if (rest < next.exp) return { lv: level, exp: rest };
    rest -= next.exp;
    level++;
  }
}

/** What he makes of these presents. Nothing for what is no present. */
export function presentExp(id: number, gifts: readonly Readonly<ItemPair>[]): number {
  const giftType = VQFriendshipLedgerTbl.getCfg(id)?.gift_type ?? 0;
  return gifts.reduce(
    (sum, [item, count]) =>
      sum + (VQFriendshipItemTbl.getCfg(Number(item))?.getExp(giftType) ?? 0) * count,
    0,
  );
}

/** A special attribute stays until a later level brings a better one. */
export function levelProps(id: number, lv: number): AttrPair[] {
  const reached = (VQFriendshipLevelTbl.dataByType[id] ?? []).slice(0, lv);
  return sumProps([
    reached.at(-1)?.attribute,
    reached.findLast((row) => row.attribute_special)?.attribute_special,
  ]);
}

export const starProps = (id: number, star: number): AttrPair[] =>
  VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, star)?.attribute ?? [];

/** What all partners together add to the hero. */
export const partnersProps = (partners: Partners): AttrPair[] =>
  sumProps(
    Object.values(partners).flatMap(({ cfgId, lv, star }) => [
      levelProps(cfgId, lv),
      starProps(cfgId, star),
    ]),
  );

/** The privileges of close friends. */
export const partnersPrivileges = ({ dic }: Plain<FriendshipLedgerData>): number[] =>
  Object.values(dic).flatMap(({ cfgId, lv }) =>
    (VQFriendshipLevelTbl.dataByType[cfgId] ?? [])
      .slice(0, lv)
      .flatMap(({ privilegeId }) => privilegeId ?? []),
  );

/** Who comes by himself as soon as partners are open. */
export const comesUnasked = ({ item }: VQFriendshipLedgerTbl): boolean =>
  item.every(([, count]) => count === 0);
