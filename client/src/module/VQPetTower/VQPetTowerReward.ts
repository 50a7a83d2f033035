/*
 * Lists the storey rewards and lets the player claim them, by a row's button or by the one for
 * all. Both send the same request, which claims up to layerMax, so two numbers of the run are
 * enough to tell the state of every row.
 */
import { UI_VQPetTowerReward } from "../../../res/ui/PetTower";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { PetTowerRewardTbl } from "../../tbl";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

/** What each storey gives the first time that it is cleared. */
export class VQPetTowerReward extends FUIBase<UI_VQPetTowerReward> {
  static override ui = UI_VQPetTowerReward;

  protected override readonly follows = [EventName.VQ_PET_TOWER_REWARD];

  protected override redraw(): void {
    const { ui } = this;
    const { layerMax, rewardLayer } = VQPetTowerUtils.tower;
    ui.m_best.text = layerMax > 0 ? `最高到过第${layerMax}层` : "还没走过哪一层";
    ui.m_list.setData(PetTowerRewardTbl.getAllCfg(), ({ storey, reward }, cell) => {
      // With layerMax 12 and rewardLayer 10, storey 10 is done, 11 is new and 13 is normal.
      const status = { reached: storey <= layerMax, claimed: storey <= rewardLayer };
      cell.m_title.text = `${storey}层`;
      // Claimed is tested first, since a claimed storey usually counts as reached too.
      cell.m_rowBg.state = status.claimed ? "done" : status.reached ? "new" : "normal";
      cell.m_rewards.show(reward, { claimed: status.claimed });
      cell.m_claim.show(status, VQPetTowerUtils.claimRewards, { why: `通过第${storey}层后可领取` });
    });
  }

  override onAwake(): void {
    const whyNot = () => {
      const { layerMax, rewardLayer } = VQPetTowerUtils.tower;
      return rewardLayer >= layerMax ? "暂无可领取的奖励" : "";
    };
    offer(this, this.ui.m_btn_all, whyNot, () => VQPetTowerUtils.claimRewards());
  }

  override onEnable(): void {
    this.redraw();
    // rewardLayer serves as a zero-based index, so with one row per storey from 1 it points just
    // past the last claimed row: 10 leads to storey 11. The minimum stops at the last row once all
    // are claimed.
    const next = Math.min(
      VQPetTowerUtils.tower.rewardLayer,
      PetTowerRewardTbl.getAllCfg().length - 1,
    );
    this.ui.m_list.scrollToView(next, false, true);
  }
}
