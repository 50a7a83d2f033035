/*
 * Works out how the player stands to a guild in a list, puts its conditions into words and wires
 * the buttons for joining. The state is read from VQGuildMgr at the moment of drawing, so a row
 * has to be shown again to follow a change.
 */
import type { Plain } from "../../../../message/commands";
import type { cUnionDataList } from "../../../../message/vq/unionData";
import type { GuildRow } from "../../../../res/ui/VQGuild";
import { DC } from "../../../manager/DataCenter";
import { StringUtils } from "../../../utils/StringUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { membersAt } from "../rules";
import { VQGuildMgr } from "../VQGuildMgr";

/** What stands at a guild that the player looks at. */
export enum JoinState {
  Free = 0,
  ByApplication = 1,
  Applied = 2,
  Full = 3,
  HasGuild = 4,
}

type Guild = Pick<Plain<cUnionDataList>, "fId" | "fLv" | "count" | "combatLimit" | "needReview">;

/**
 * The order decides: a player who has applied to a guild that is now full sees Applied, not Full.
 * A guild holding exactly as many as its level allows is full.
 */
export function joinStateOf(guild: Guild): JoinState {
  const { inGuild, myApplyGuildInfo } = VQGuildMgr.ins;
  if (inGuild) return JoinState.HasGuild;
  if (myApplyGuildInfo.some(({ id }) => id === guild.fId)) return JoinState.Applied;
  if (guild.count >= membersAt(guild.fLv)) return JoinState.Full;
  return guild.needReview ? JoinState.ByApplication : JoinState.Free;
}

/**
 * A power limit hides the question of review: with both set, only the power is named.
 */
export function needsOf({ combatLimit, needReview }: Guild): string {
  if (combatLimit > 0) return `战力 ${StringUtils.convertNum(combatLimit)} 起`;
  return needReview ? "不看战力，点头就进" : "不挑人，来就行";
}

/** Shows what stands at the guild, and wires the buttons that lead into it. */
export function showWayIn(
  { m_state, m_btn_join, m_btn_apply }: Pick<GuildRow, "m_state" | "m_btn_join" | "m_btn_apply">,
  guild: Guild,
  onRefused: () => void,
): void {
  m_state.selectedIndex = joinStateOf(guild);
  // A function, so that the power is compared again at the tap and not only when the button was
  // greyed.
  const isTooWeak = () => DC.selfVo.combatPower < guild.combatLimit;
  for (const button of [m_btn_join, m_btn_apply]) {
    button.grayed = isTooWeak();
    button.setClick(() => {
      if (isTooWeak()) FloatEffect.upItems("战力还不够，再练练");
      else VQGuildMgr.ins.joinGuild([guild.fId], onRefused, !guild.needReview);
    });
  }
}
