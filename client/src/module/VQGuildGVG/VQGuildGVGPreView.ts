/*
 * Presents the week's times, the own division and its rewards, and offers the way into the
 * competition. Everything is filled in when the view opens, from weekTimes and the division's
 * table row. The button goes through whyNotEnter, and onGo then closes the view and moves on to
 * the guild's world.
 */
import { UI_VQGuildGVGPreView } from "../../../res/ui/VQGuildGVG";
import type { VQGuildGVGRankTbl } from "../../tbl";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { DateUtil } from "../../utils/DateUitl";
import { openFirst } from "../popup/besidePopups";
import { tierOf } from "./rules";
import { VQGuildGVGMgr } from "./VQGuildGVGMgr";
import { ownTier, showTier } from "./VQGuildGVGUtils";
import { weekTimes } from "./weekTimes";

/** What the week's competition is about, and what it pays. */
export class VQGuildGVGPreView extends FUIBase<UI_VQGuildGVGPreView> {
  static override ui = UI_VQGuildGVGPreView;
  protected override readonly follows = [EventName.VQ_GUILD_INFO_CHANGE]; // its division

  currRewardData: VQGuildGVGRankTbl | undefined = undefined;

  override onAwake(): void {
    offer(this, this.ui.m_btn_go, () => VQGuildGVGMgr.ins.whyNotEnter(), this.onGo);
  }

  override onEnable(): void {
    const { ui } = this;
    const { groupDay, matchDays, signUpEnd, fight } = weekTimes();
    const row = (this.currRewardData = tierOf(ownTier()));
    showTier(ui.m_tier, ownTier());
    // The times are in seconds, while getHM is given milliseconds.
    ui.m_signTime.setVars({ time: `周一到${groupDay} ${DateUtil.getHM(signUpEnd * 1000)}` });
    ui.m_fightTime.setVars({ time: `${matchDays} ${DateUtil.getHM(fight * 1000)}` });
    // Without a row for the division both lists are empty, and so is the reward list.
    const { reward = [], winReward = [] } = row ?? {};
    ui.m_list.setData([...reward, ...winReward], (pair, cell, index) => {
      // Both kinds share one list, and the index tells them apart: with 2 entries in reward, rows
      // 0 and 1 get page 0 and winReward starts at row 2 with page 1.
      cell.m_c1.selectedIndex = Number(index >= reward.length);
      cell.m_item.setData(pair[0], pair[1]);
    });
  }

  /** Into the guild's world, and on to the river. */
  onGo(): void {
    openFirst(() => {
      this.close();
      E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
      // The event is what leads to the guild's world. The competition opens on top only if that
      // world is active afterwards; otherwise the player stays where the event has left him.
      if (FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName))
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildGVGView);
    });
  }
}
