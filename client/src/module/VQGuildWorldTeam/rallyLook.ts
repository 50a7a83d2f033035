import { unionSLGState } from "../../../message/enums";
import type { Reason } from "../../../message/reason";
import type { RallyRow } from "../../../res/ui/VQGuildWorldTeam";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, type FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildWorldMonsterTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQCountdown } from "../kit/VQCountdown";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { type Rally, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { whyNoMore } from "../VQGuildWorld/rules/armies";
import {
  hasRoom,
  isFreeFor,
  mostInRally,
  whyNotJoin,
  whyTooLate,
} from "../VQGuildWorld/rules/rallies";
import { doneAt, targetRow } from "../VQGuildWorld/rules/targets";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { ELEMENT_NAMES } from "../VQRoleTalent/elements";

/** Who has joined could look at the rally there: of two quick taps only the first is meant. */
class JoinLock extends MsgLock {}

/** The player's own rally stands before all others. */
const OWN_FIRST = -100;

/** What a rally is against. Against the sandworm it is blessed, and pets of that element help. */
export function targetOf(rally: Rally): { name: string; power: number } {
  const { type, cfgID, mowuId, recommendAttr } = rally;
  const name = targetRow({ type, cfgid: cfgID })?.name ?? "";
  const power = VQGuildWorldMonsterTbl.getCfg(mowuId)?.power ?? 0;
  const element = ELEMENT_NAMES[recommendAttr];
  return { name: element ? `${name}（${element}系祝福）` : name, power };
}

/** When it sets off; once it has, when its fight is over. */
export function endOf({ time, endtime, massUsername, tagGuid }: Rally): number {
  const leader = VQGuildSLGDataMgr.ins.armyOfMember(massUsername, tagGuid);
  if (leader && leader.state !== unionSLGState.goMass) return doneAt(leader);
  // The server may be a moment ahead: nobody waits longer than was chosen.
  return Math.min(endtime, ServerTime.serverTime + endtime - time);
}

/** Nobody joins or leaves any more, also where the news of it is still on its way. */
export function hasSetOff({ massUsername, tagGuid, endtime }: Rally): boolean {
  const leader = VQGuildSLGDataMgr.ins.armyOfMember(massUsername, tagGuid);
  if (!leader) return false;
  return leader.state !== unionSLGState.goMass || ServerTime.serverTime >= endtime;
}

/** Tells the player so. */
export function isUnderWay(rally: Rally): boolean {
  FloatEffect.upItems(whyTooLate(hasSetOff(rally)));
  return hasSetOff(rally);
}

/** Before the time that is left until `endOf`, once it has set off. */
export const ON_THE_WAY = "路上，还有";

/** Then those that need people most. */
export function sortRallies(rallies: Rally[]): void {
  const { username } = DC.selfVo;
  const order = ({ massUsername, joinUsernames }: Rally) =>
    massUsername === username ? OWN_FIRST : joinUsernames.length;
  rallies.sort((a, b) => order(a) - order(b));
}

/** What a mate's rally offers the player. */
export function joinTitle(rally: Rally): string {
  if (hasSetOff(rally)) return "已出发";
  if (!hasRoom(rally)) return "满了";
  const { username } = DC.selfVo;
  if (isFreeFor(rally, username)) return "加入";
  return rally.applyList.includes(username) ? "已申请" : "申请";
}

export function whyNoJoin(rally: Rally): Reason {
  const { tagGuid, type, cfgID: cfgid } = rally;
  const isInAny = SLGMassMgr.ins.getSelfMassInfo(true) !== null;
  return (
    whyTooLate(hasSetOff(rally)) ??
    whyNotJoin(rally, DC.selfVo.username, isInAny) ??
    whyNoMore(Boolean(VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(tagGuid))) ??
    VQGuildSLGDataMgr.ins.whyNoArmy({ type, cfgid, xiezhuName: "", isOver: false })
  );
}

export function showRally(view: FUIBase, rally: Rally, cell: RallyRow): void {
  const { massUsername, joinUsernames } = rally;
  const captain = VQGuildMgr.ins.getGuildMemberData(massUsername);
  const isOwn = [massUsername, ...joinUsernames].includes(DC.selfVo.username);
  if (captain) showPlayerHead(cell.m_head, captain);
  cell.m_title.text = targetOf(rally).name;
  cell.m_captain.text = captain?.nickname ?? "";
  const isGone = hasSetOff(rally);
  cell.m_time.until(endOf(rally), isGone ? { words: `${ON_THE_WAY}{time}` } : {});
  cell.m_count.title = `${joinUsernames.length + 1}/${mostInRally()}`;
  cell.m_state.selectedPage = isOwn ? "own" : isGone ? "gone" : "open";
  cell.m_btn_join.title = isOwn ? "看看" : joinTitle(rally);
  offer(
    view,
    cell.m_btn_join,
    () => (isOwn ? undefined : whyNoJoin(rally)),
    () => {
      if (!single(JoinLock).take(rally.guid)) return;
      if (isOwn) openRally(rally);
      else SLGMassMgr.ins.sendUnionSLGMassJoin(rally.guid, 1);
    },
  );
}

/** When the guild's rallies gather by themselves. */
export function showNextDrum(time: VQCountdown): void {
  const seconds = SLGMassMgr.ins.autoMassTime;
  time.visible = seconds > 0;
  if (seconds > 0) time.until(ServerTime.serverTime + seconds, { onEnd: () => showNextDrum(time) });
}

export const openRally = (rally: Rally): void =>
  void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamInfo, {
    args: rally,
    isCloseOther: false,
  });
