/*
 * Helpers that the friend windows share: they fill a player's row, word when he was last seen, and
 * show a friend's bond request with its two answers.
 */
import type { UIObject } from "../../../../../engine";
import type { AddRow, BindApply } from "../../../../res/ui/VQFriend";
import { BondAction, FriendBondState } from "../../../../message/enums";
import { type FUIBase, offer } from "../../../manager/FGUI";
import { DateUtil } from "../../../utils/DateUitl";
import { StringUtils } from "../../../utils/StringUtils";
import { opensCard } from "../../VQOtherPlayer/playerHead";
import { type Friend, FriendMgr } from "../FriendMgr";

/** Head, name and power; a tap opens his card. */
export function showWho(
  cell: UIObject & Pick<AddRow, "m_head" | "m_name" | "m_power">,
  { username, nickname, headIcon, cLv, sex, combatPower, unionName }: Friend,
): void {
  cell.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
  opensCard(cell, username, unionName);
  cell.m_name.text = nickname;
  cell.m_power.setVars({ power: StringUtils.convertNum(combatPower) });
}

export function seenText({ online, offTime }: Friend): string {
  if (online) return "在线";
  // Without a known time of leaving, only the plain word for offline is left to show.
  return offTime ? DateUtil.pastTimeDesc(offTime) : "离线";
}

/** What a friend has asked, with both answers. */
export function showBindApply(
  view: FUIBase,
  panel: BindApply,
  { username, nickname }: Friend,
): void {
  const mgr = FriendMgr.ins;
  // There is no fallback here, so the friend must have an entry in friendBindList.
  // VQFriendListView passes only friends for whom checkBind holds.
  const [, theirs] = mgr.friendBindList[username];
  const ends = theirs === FriendBondState.AskedToRelease;
  const action = ends ? BondAction.Release : BondAction.Bond;
  panel.m_c1.selectedIndex = Number(ends);
  panel.m_title.text = ends ? `${nickname}想解除结缔` : `${nickname}想和你结缔`;
  panel.m_time.setVars({ time: ends ? "以后各喂各的狗" : "以后互相喂狗，每天一口" });
  // A new bond must still pass whyNoBond at this moment, for instance the limit on bonds. Agreeing
  // to an end needs no condition.
  offer(
    view,
    panel.m_btn_ok,
    () => (ends ? undefined : mgr.whyNoBond(username)),
    () => mgr.sendFriendBind(username, action),
  );
  // Refusal goes by another call but names the same action, so that it answers the request that is
  // shown.
  panel.m_btn_cancel.setClick(() => mgr.sendDealFriendBind(username, action));
}
