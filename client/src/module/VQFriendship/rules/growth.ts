/** How a partner's affinity rises, and what it gives. */
import type { Plain } from "../../../../message/json";
import type { FriendshipLedgerData } from "../../../../message/vq/VQPartnerMsg";
import { type AttrPair, VQFriendshipLevelTbl, VQFriendshipStarTbl } from "../../../tbl";
import { sumProps } from "../../VQProp/attributes";
import { type Partner, type Partners, nextLevelOf } from "./index";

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
