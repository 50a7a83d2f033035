/*
 * Lists the guild mates who can join the boss team and lets the player add or remove each of them.
 * A choice goes through the manager to the server; its answer changes `mates` and raises the
 * followed event, and the list is drawn again from the manager. Nothing is marked as chosen before
 * that answer.
 */
import { UI_VQGuildForbiddenLandMateView } from "../../../res/ui/VQGuildForbiddenLand";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { whyTooMany } from "../VQGuildBoss/rules";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { TEAM_SIZE } from "./rules";
import { VQGuildForbiddenLandMgr } from "./VQGuildForbiddenLandMgr";

/** Whom of the guild he takes along. It closes once the team is complete. */
export class VQGuildForbiddenLandMateView extends FUIBase<UI_VQGuildForbiddenLandMateView> {
  static override ui = UI_VQGuildForbiddenLandMateView;
  protected override readonly follows = [EventName.VQ_GUILD_FORBIDDEN_LAND_BOSS_INFO];

  /**
   * Tells a team that has just become complete from one that was complete on opening. In the
   * second case the view stays open, so that a mate can still be removed.
   */
  private wasReady = false;
  private readonly lock = MsgLock.getOne();

  override onEnable(): void {
    const land = VQGuildForbiddenLandMgr.ins;
    // Set before the first `redraw`, which would otherwise close the view at once for a full team.
    this.wasReady = land.isTeamReady;
    // Somebody may leave the guild, and another come.
    E.ins.on(EventName.VQ_GUILD_MEMBER_REFRESH, this, () => land.askCandidates());
    land.askCandidates();
    this.redraw();
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  protected override redraw(): void {
    const land = VQGuildForbiddenLandMgr.ins;
    if (land.isTeamReady && !this.wasReady) return this.close();
    this.wasReady = land.isTeamReady;
    // While `candidates` is undefined the comparison is false and gives 0; only a list that has
    // come and is empty gives 1.
    this.ui.m_isEmpty.selectedIndex = Number(land.candidates?.length === 0);
    this.ui.m_list.setData(land.candidates ?? [], (mate, cell) => {
      const isIn = land.mates.some(({ username }) => username === mate.username);
      cell.m_head.setHeroHead(mate.headIcon, mate.lv, 0, mate.sex);
      opensCard(cell, mate.username);
      cell.m_name.text = mate.nickname;
      cell.m_power.setVars({ power: StringUtils.convertNum(mate.power) });
      cell.m_state.selectedIndex = Number(isIn);
      // `isIn` doubles as the removal flag: a mate in the team is taken out, another is added.
      // Nothing is sent when the lock for this name can't be taken.
      const choose = () => this.lock.take(mate.username) && land.choose(mate, isIn);
      cell.m_btn_remove.setClick(choose);
      offer(this, cell.m_btn_add, () => whyTooMany(land.mates.length + 1, TEAM_SIZE), choose);
    });
  }
}
