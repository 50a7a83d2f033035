/** The ruins of a guild's country: each member gathers at his own, others help or take a little. */
import { unionSLGState, unionSLGType } from "../../../message/enums";
import type { unionSLGEvent, unionSLGUser } from "../../../message/vq/unionWorld";
import {
  type ItemPair,
  type VQGuildRuinHuntEventTbl,
  VQGuildRuinHuntTbl,
  VQGuildRuinSettingTbl,
} from "../../tbl";

type Ruin = Pick<unionSLGEvent, "isShow" | "isOver" | "getReward" | "byHelpName" | "yijilueduo">;

export const isRuin = ({ type }: Pick<unionSLGEvent, "type">): boolean =>
  type === unionSLGType.yiji;

/** It has been fetched, or its day is over. */
export const RUIN_GONE = "这处遗迹已经收工了";

export const setting = (
  column: "help_number" | "loot_number" | "queue_max" | "ruins_loot" | "share_time",
) => VQGuildRuinSettingTbl.getValue(column) ?? 0;

/** Each gathers at his own, with a few teams at a time. */
export function whyNoTeam(
  { isOver, xiezhuName }: Pick<unionSLGEvent, "isOver" | "xiezhuName">,
  username: string,
  armies: readonly Pick<unionSLGUser, "type" | "state">[],
): string | undefined {
  if (xiezhuName !== username) return "这处遗迹有主了";
  if (isOver) return "这里已经搬完了";
  const most = setting("queue_max");
  return teamsOut(armies) < most ? undefined : `最多同时去${most}处遗迹`;
}

export const teamsOut = (armies: readonly Pick<unionSLGUser, "type" | "state">[]): number =>
  armies.filter((army) => isRuin(army) && army.state !== unionSLGState.gohome).length;

/** What lies there ready is anybody's, until its owner fetches it or a mate minds it. */
export const isLootable = ({ isShow, isOver, getReward, byHelpName }: Ruin): boolean =>
  isShow && isOver && !getReward && !byHelpName;

/** Whether somebody of another guild can still take something. */
export const hasRoom = (ruin: Ruin): boolean =>
  isLootable(ruin) && ruin.yijilueduo.length < setting("ruins_loot");

/** `loots`: how often he has taken something today. */
export function whyNoLoot(ruin: Ruin, username: string, loots: number): string {
  if (!ruin.isOver) return "人家还在搬，等他搬完";
  if (!isLootable(ruin)) return "有人看着呢";
  if (ruin.yijilueduo.includes(username)) return "你已经拿过一块了";
  if (!hasRoom(ruin)) return "再拿墙就站不住了";
  return loots >= setting("loot_number") ? "今天手里拿满了" : "";
}

/** `assists`: how often he has minded a mate's today. */
export function whyNoMinding({ byHelpName }: Pick<Ruin, "byHelpName">, assists: number): string {
  if (assists >= setting("help_number")) return "今日协助次数已达上限";
  return byHelpName ? "该遗迹已协助" : "";
}

/** Each looter has taken his part, but of everything something stays. */
export function ownerReward(row: VQGuildRuinHuntEventTbl, looters: number): ItemPair[] {
  const taken = new Map(row.loot_reward.map(([key, count]) => [key, count * looters]));
  return row.reward.map(([key, count]) => [key, Math.max(1, count - (taken.get(key) ?? 0))]);
}

/** The stars of the ruins that a player of that title finds. */
export function starRow(title: number): VQGuildRuinHuntTbl | undefined {
  return VQGuildRuinHuntTbl.getCfg(VQGuildRuinHuntTbl.getStarIdByLv(title) ?? 0);
}

/** Nobody else sees a ruin before it is being cleared. */
export const whyNoShare = (isOver: boolean, isGathering: boolean): string =>
  isOver || isGathering ? "" : "等队伍搬起来再喊人";
