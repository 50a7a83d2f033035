/** The rows of a match's records, and what several screens of the competition show alike. */
import { BoutWinner, eUnionRankingCompetition } from "../../../message/enums";
import {
  type GVGSide,
  type GVGTier,
  UI_VQGuildGVGPlayerRecordItem1 as ReplayRow,
  UI_VQGuildGVGPlayerRecordItem2 as WaitingRow,
  UI_VQGuildGVGPlayerRecordItem4 as WalkoverRow,
  type UI_VQGuildGVGView,
} from "../../../res/ui/VQGuildGVG";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQServerListTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { LINE_NAMES, lineOf, tierOf, winnerOf } from "./rules";
import { type BoutSource, type GVGBout, type GVGGuild, VQGuildGVGMgr } from "./VQGuildGVGMgr";

/**
 * The three generated rows are told apart by the parts they carry, so renaming a part in one of
 * them changes which branch fills it.
 */
type RecordRow = InstanceType<
  typeof ReplayRow.Base | typeof WaitingRow.Base | typeof WalkoverRow.Base
>;

/**
 * Falls back to Silver while the own guild's info has not come or names no division, so callers
 * get a number in either case.
 */
export const ownTier = (): number =>
  VQGuildMgr.ins.selfGuildInfo?.rankingCompetition ?? eUnionRankingCompetition.Silver;

/** In place of a list: why there is nothing yet, or that nothing will come this week. */
export function showWhyEmpty(
  { m_title, m_hint }: UI_VQGuildGVGView["m_empty"],
  title: string,
  hint: string,
): void {
  // A missed week overrides both texts of the caller, whichever list is empty. Whether the panel
  // itself is visible stays the caller's affair.
  const isMissed = VQGuildGVGMgr.ins.hasMissedWeek;
  m_title.text = isMissed ? "这周没报名" : title;
  m_hint.set({ text: isMissed ? "下周一起，谁都能去报" : hint, visible: true });
}

/** "[提灯4服]提灯夜行" */
export const guildTitle = (guild: GVGGuild | undefined): string =>
  guild ? `[${VQServerListTbl.getSvrName(guild.batch)}]${guild.fName}` : "";

export function showTier(badge: GVGTier, tier: number): void {
  // Divisions count from 1 and the badge's pages from 0, so division 1 shows page 0.
  badge.m_duanwei.selectedIndex = tier - 1;
  badge.m_title.text = tierOf(tier)?.beizhu ?? "";
}

export const placeText = (place: number, tier: number): string =>
  `第${place + 1}位 · ${LINE_NAMES[lineOf(place, tierOf(tier)!)]}`;

/**
 * The win list holds one winner per round, so First, Second, First gives 2 for the first side and
 * 1 for the second.
 */
export const winsOf = ({ win }: GVGBout, side: BoutWinner): number =>
  win.filter((one) => one === side).length;

/** The kind of row for a pairing of the day that is being fought. */
export function getRecordItemUrl(_index: number, bout: GVGBout) {
  // An empty username means that nobody came. It is tested before the teams, so that a pairing
  // with a side missing is a walkover whatever its teams hold.
  if (!bout.firstUser.username || !bout.secondUser.username) return WalkoverRow;
  return bout.teams.length > 0 ? ReplayRow : WaitingRow;
}

/** The pairing's own guilds, else those of the player and his opponent. */
export function onRecordItemRender(
  tier: number,
  own: GVGGuild | undefined,
  other: GVGGuild | undefined,
  bouts: readonly GVGBout[],
  first: GVGGuild | undefined,
  second: GVGGuild | undefined,
  index: number,
  row: RecordRow,
): void {
  const bout = bouts[index];
  const { firstUser, secondUser } = bout;
  const isContested = firstUser.username !== "" && secondUser.username !== "";
  showSide(row.m_left, firstUser, first ?? own);
  showSide(row.m_right, secondUser, second ?? other);
  row.m_number.text = `第${index + 1}场 · ${LINE_NAMES[lineOf(index, tierOf(tier)!)]}`;
  if ("m_result" in row) {
    row.m_result.setVars({
      left: winsOf(bout, BoutWinner.First),
      right: winsOf(bout, BoutWinner.Second),
    });
    row.m_hasFight.selectedIndex = Number(isContested);
    // Zero stands for no winner. A pairing with a side missing gets it too, so its row is not
    // highlighted as a victory.
    const winner = isContested ? winnerOf(bout) : 0;
    row.m_rowBg.state = winner > 0 && isOwnSide(winner, first, second) ? "new" : "normal";
  } else if ("m_winLeft" in row) {
    // The side that came gets the mark; if neither did, both marks stay hidden.
    row.m_winLeft.visible = firstUser.username !== "";
    row.m_winRight.visible = secondUser.username !== "";
  } else {
    // Page 1 is the one for a side where nobody came.
    row.m_c1.selectedIndex = Number(firstUser.username === "");
    row.m_c2.selectedIndex = Number(secondUser.username === "");
  }
}

/**
 * An empty username gives the empty head and a note in place of the name, while the guild's name
 * is still shown if it is known.
 */
export function showSide(cell: GVGSide, user: GVGBout["firstUser"], guild?: GVGGuild): void {
  cell.m_head.m_c2.selectedPage = user.username ? "head" : "empty";
  if (user.username) cell.m_head.setOtherHead(user.headIcon, user.cLv, 0, 0, user.sex);
  opensCard(cell.m_head, user.username);
  cell.m_name.text = user.username ? user.nickname : "没有人来";
  cell.m_guild.text = guild?.fName ?? "";
}

/** Opens the fights of a pairing. Only the rows of fought ones take taps. */
export function openBout(
  bout: GVGBout | undefined,
  first: GVGGuild | undefined,
  second: GVGGuild | undefined,
  row: object,
  source: BoutSource,
): void {
  // A row without the m_hasFight part ignores the tap silently, as does an index past the end of
  // the bouts.
  if (!bout || !("m_hasFight" in row)) return;
  if (!bout.firstUser.username || !bout.secondUser.username)
    return FloatEffect.upItems("无战斗回放");
  // The record view takes both guilds among its arguments, so nothing opens until both are known.
  if (!first || !second) return;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildGVGFightRecordOneView, {
    args: [bout, first, second, source],
    showAni: enumWindowAniType.Scale,
    isCloseOther: false,
  });
}

/**
 * The caller must rule out 0 first: whatever is not 1 counts as the second side, so 0 would pass
 * for a victory of the second guild.
 */
function isOwnSide(winner: number, first?: GVGGuild, second?: GVGGuild): boolean {
  return (winner === 1 ? first : second)?.fId === VQGuildMgr.ins.selfGuildInfo?.fId;
}
