/** The ruins of a guild's country: each member gathers at his own, others help or take a little. */
import { unionSLGType } from "../../../message/enums";
import type { unionSLGEvent } from "../../../message/vq/unionWorld";
import {
  type ItemPair,
  type VQGuildRuinHuntEventTbl,
  VQGuildRuinHuntTbl,
  VQGuildRuinSettingTbl,
} from "../../tbl";

type Ruin = Pick<unionSLGEvent, "isShow" | "isOver" | "getReward" | "byHelpName" | "yijilueduo">;

export const isRuin = ({ type }: Pick<unionSLGEvent, "type">): boolean =>
  type === unionSLGType.yiji;

export const setting = (
  column: "help_number" | "loot_number" | "queue_max" | "ruins_loot" | "share_time",
) => VQGuildRuinSettingTbl.getValue(column) ?? 0;

/** What lies there ready is anybody's, until its owner fetches it or a mate minds it. */
export const isLootable = ({ isShow, isOver, getReward, byHelpName }: Ruin): boolean =>
  isShow && isOver && !getReward && !byHelpName;

/** Whether somebody of another guild can still take something. */
export const hasRoom = (ruin: Ruin): boolean =>
  isLootable(ruin) && ruin.yijilueduo.length < setting("ruins_loot");

/** Each looter has taken his part, but of everything something stays. */
export function ownerReward(row: VQGuildRuinHuntEventTbl, looters: number): ItemPair[] {
  const taken = new Map(row.loot_reward.map(([key, count]) => [key, count * looters]));
  return row.reward.map(([key, count]) => [key, Math.max(1, count - (taken.get(key) ?? 0))]);
}

/** The stars of the ruins that a player of that title finds. */
export function starRow(title: number): VQGuildRuinHuntTbl | undefined {
  return VQGuildRuinHuntTbl.getCfg(VQGuildRuinHuntTbl.getStarIdByLv(title) ?? 0);
}
