/*
 * Draws a row for each tower: the floor to fight, the days it opens, the next node reward and a
 * monster figure. It declares no `ui` of its own, because the play view wraps it around a part of
 * its own window. Records come from the manager on every redraw, and the rules modules work out
 * the floor and the opening days. A click on a row leads on to the enter view with that tower's
 * type.
 */
import type { UI_VQMuteTowerView } from "../../../../res/ui/VQMuteTower";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQMuteTowerTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { spokenDays } from "../../../utils/spoken";
import { showMonster } from "../../../utils/VQViewUtils";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { TipsSelectType } from "../../Tips/TipsSelectData";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { floorToFight, isTowerOpen, openingOf } from "../rules/climb";
import { nodesOf } from "../rules/tower";
import { BOOK_TYPES } from "../VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { towerName } from "./books";

/** The four towers, each with its keeper and its next node reward. */
export class VQMuteTowerView extends FUIBase<UI_VQMuteTowerView> {
  protected override readonly follows = [
    EventName.VQ_MUTE_TOWER_INFO_REFRESH,
    EventName.VQ_YML_DATA_REFRESH,
  ];

  override onAwake(): void {
    this.ui.m_btn_info.onClick(this, showRules);
  }

  override onEnable(): void {
    // Opening the page sets the login dot's count to zero.
    VQReddotManager.ins.setReddotCount(VQReddotConst.playJiJingZhiGuLogin, 0, true);
    this.redraw();
  }

  protected override redraw(): void {
    const manager = VQYaoMingLuMgr.ins;
    this.ui.m_list.setData(BOOK_TYPES, (type, cell) => {
      const tower = manager.getTower(type);
      const floor = floorToFight(tower);
      // With no floor left to fight, the figure falls back to the row one below `towerId`: at 101
      // it is row 100.
      const keeper = floor ?? VQMuteTowerTbl.getCfg(tower.towerId - 1);
      // The first node above `rewardId` is the next one only if `nodesOf` lists them in rising
      // order. Once the last is claimed there is none, and the rewards are shown with undefined.
      const node = nodesOf(type).find(({ id }) => id > tower.rewardId);
      // The server clock is in milliseconds and the rule is handed seconds.
      const isOpen = isTowerOpen(type, ServerTime.serverMS / 1000);
      cell.m_title.text = towerName(type);
      cell.m_floor.text = floor ? manager.getLevelName(floor.id) : "本周已登顶";
      cell.m_days.text = isOpen ? "今日开放" : `${spokenDays(openingOf(type)?.open_day ?? [])}开放`;
      cell.m_state.selectedPage = isOpen ? "open" : "closed";
      cell.m_rewards.show(node?.fitstReward);
      const enter = () =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMuteTowerEnterView, { args: type });
      for (const part of [cell.m_icon, cell.m_name, cell.m_floor]) part.setClick(enter);
      // The key is put together from the type, so a new tower needs a `playJiJingZhiGuReward`
      // entry with its number.
      VQReddotManager.ins.bindReddot(cell.m_red, VQReddotConst[`playJiJingZhiGuReward${type}`]);
      // The figure is not awaited, so the other rows are drawn without waiting for it.
      if (keeper) void showMonster(keeper.showMonster, cell.m_figure, keeper.monsterScale);
    });
  }
}

function showRules(): void {
  // The notice is fetched, not built here, so its type and both texts are set before it is shown.
  const notice = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  notice.type = TipsSelectType.Notice;
  notice.context = "三座塔轮流开门，一座天天开。";
  notice.context_next = "每周一从头爬起，以前爬过的层可以直接扫荡；首通奖励只领一次。";
  notice.show();
}
