/** What waits for the player among the partners: red dots and marks count it. */
import { PresentEm } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { OneFLData } from "../../../message/vq/VQPartnerMsg";
import { DC } from "../../manager/DataCenter";
import {
  type ItemPair,
  VQFriendshipItemTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipStarTbl,
  VQFriendshipStoryTbl,
} from "../../tbl";
import { VQPresentMgr } from "../VQPresent/VQPresentMgr";
import { nextLevelOf, presentExp } from "./rules";

type Partner = Plain<OneFLData>;

export function checkCanUpStar(id: number, currentStar: number): boolean {
  if (VQFriendshipStarTbl.isMaxStarLevel(id, currentStar)) return false;
  const cost = VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, currentStar + 1)?.up_item;
  return !!cost?.length && DC.chkItemCostEnough(cost, false, false);
}

export const isStoryClaimed = ({ level }: VQFriendshipStoryTbl, { storyLvArr }: Partner): boolean =>
  storyLvArr.includes(level);

export const isStoryDue = (story: VQFriendshipStoryTbl, partner: Partner): boolean =>
  partner.lv >= story.level && !isStoryClaimed(story, partner);

export const storiesDue = (partner: Partner): number =>
  (VQFriendshipStoryTbl.dataByType[partner.cfgId] ?? []).filter((story) =>
    isStoryDue(story, partner),
  ).length;

/** Whether the presents in stock that he likes are enough for his next level. */
export function canRise({ cfgId, lv, exp }: Partner): boolean {
  const next = nextLevelOf(cfgId, lv);
  const giftType = VQFriendshipLedgerTbl.getCfg(cfgId)?.gift_type ?? 0;
  if (!next) return false;
  const liked = VQFriendshipItemTbl.getAllCfg()
    .filter((row) => row.isLove(giftType))
    .map(({ item_id }): ItemPair => [item_id, DC.getItemCostNum(item_id)]);
  return exp + presentExp(cfgId, liked) >= next.exp;
}

export const canInvite = ({ id, item }: VQFriendshipLedgerTbl): boolean =>
  !DC.selfVo.flData.dic[id] && DC.chkItemCostEnough(item, false, false);

/** Goals of his that can be claimed. */
export const presentsDue = (id: number): number =>
  VQPresentMgr.ins.countDue(PresentEm.dogFriendship + id);

/** Whether a story or a goal of his can be claimed. */
export function owesReward({ id }: VQFriendshipLedgerTbl): boolean {
  const partner = DC.selfVo.flData.dic[id];
  return partner !== undefined && (storiesDue(partner) > 0 || presentsDue(id) > 0);
}

/** Whether he can be invited or raised. */
export function canImprove(row: VQFriendshipLedgerTbl): boolean {
  const partner = DC.selfVo.flData.dic[row.id];
  return partner ? canRise(partner) || checkCanUpStar(row.id, partner.star) : canInvite(row);
}
