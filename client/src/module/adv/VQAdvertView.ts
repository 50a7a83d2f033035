/*
 * Shows how many adverts were watched today, what is still needed for the shared pack, and a row
 * for each daily reward. All of it comes from the advert manager on each redraw, and the view
 * keeps no count itself. Watching and claiming are handed to the manager too, whose change event
 * is the one followed here.
 */
import { enumAdvKey } from "../../../message/enums";
import { UI_VQAdvertView } from "../../../res/ui/VQRecharge";
import { AdvManager, AdvStatus } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { AdTbl, GiftTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { dailyAdvertReward } from "./rules";

/** The day's adverts, wherever they were watched, and what so many of them pay. */
export class VQAdvertView extends FUIBase<UI_VQAdvertView> {
  static override ui = UI_VQAdvertView;
  protected override readonly follows = [EventName.ADV_DATA_CHANGE];

  override onAwake(): void {
    this.ui.m_btn_watch.onClick(this, () => AdvManager.ins.toViewAdv(enumAdvKey.movie_gift));
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const mgr = AdvManager.ins;
    // Keeps the states that have a reward row, which is what allows the `!` further down.
    const states = mgr.getArr().filter((state) => state.adRewardtbl);
    // The count is read from the first state and stands for the whole day, so the states must
    // share one count; with none it is 0.
    ui.m_watched.text = `今天一起看了${states.at(0)?.watched ?? 0}段`;
    const pack = GiftTbl.getCfg(AdTbl.getCfg(enumAdvKey.movie_gift)?.gift_id ?? 0);
    // Those of the shop and of idling count, too.
    const isOpen = states.some((state) => state.getStatus() === AdvStatus.ToWatch);
    const end = isOpen ? "这里的看完了，商店和快速挂机里还有" : "今天的都看完了";
    // At 0 left the pack's text gives way to the closing one, which depends on whether another
    // advert can still be watched.
    ui.m_pack.text = mgr.togetherLeft
      ? `再看${mgr.togetherLeft}段，多得${ItemMgr.getDesc(pack?.reward ?? [])}`
      : end;
    ui.m_btn_watch.grayed = mgr.togetherLeft === 0;
    ui.m_list.setData(states, (state, cell) => {
      const row = state.adRewardtbl!;
      const status = state.getStatus();
      const claimed = status === AdvStatus.LimitReached;
      cell.m_title.text = `看满${row.ad_val}段`;
      // The count stops at the goal: 7 watched for a goal of 5 shows 5/5.
      cell.m_note.text = `${Math.min(state.watched, row.ad_val)}/${row.ad_val}`;
      // The title picks the column: with `grade` 1, 5, 9, 13 and a title of 6, the last one
      // reached is 5, so `reward2` is shown.
      cell.m_rewards.show(dailyAdvertReward(row, DC.selfVo.cLv), { claimed });
      cell.m_claim.show(
        { reached: status === AdvStatus.RewardReady, claimed },
        () => mgr.claimDaily(row.id),
        { why: "再看几段就够了" },
      );
    });
  }
}
