/*
 * Climbs the pet tower by looking at which view is open and doing the step that belongs to it,
 * then looking again after a short timer. The order of the looks matters: settlement, fight,
 * lineup, treasure, and last the storey itself. Tower data comes from `VQPetTowerUtils.tower`,
 * while the flow itself remembers just how often it has tapped at the current treasure offer. It
 * ends when the tower is not open to the player, when the rewards have caught up with the highest
 * storey, or when the base class sees no progress.
 */
import { timer } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { VQFunctionOpenMgr } from "../../module/VQFunctionOpen/VQFunctionOpenMgr";
import { JumpView } from "../../module/jump/JumpView";
import { cellsOf } from "../../module/VQPetTower/storeyLook";
import type { VQPetTowerView } from "../../module/VQPetTower/VQPetTowerView";
import { VQPetTowerUtils } from "../../module/VQPetTower/VQPetTowerUtils";
import { PetTowerTbl } from "../../tbl";
import { FlowModule, openView } from "./FlowModule";
import { GM_ViewUtil } from "./GM_ViewUtil";

const STEP_MS = 1000;
const CONFIRM_MS = 100;
const TREASURE_MS = 500;
/** The tower's row of `VQGamePanel`. */
const TOWER = 1242;

/** Climbs storey by storey, by the first way, until the pets have fallen. */
export class GM_PetTowerModule extends FlowModule {
  readonly moduleName = "GM_PetTowerModule";

  /**
   * The storey of the latest treasure offer, and how many of its choices have been tapped.
   */
  private offer = { layer: 0, tries: 0 };

  protected get progress(): unknown {
    const { layer, pets, MonHp, selCards, rewardLayer } = VQPetTowerUtils.tower;
    return [layer, pets.length, MonHp, selCards, rewardLayer];
  }

  /** What stands on the screen says which step is due. */
  onExecute(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PetTower, true)) return this.end();
    this.closeSettlement();
    if (FGUIManager.isFight()) return this.executeIn(STEP_MS);
    // Each of the first two returns true once it has tapped and set the next timer. Going on to
    // `playStorey` as well would set a second one.
    if (!this.deploy() && !this.chooseTreasure()) this.playStorey();
  }

  override onRemove(): void {
    super.onRemove();
    const { VQPetTowerDeploy, VQPetTowerTreasure, VQPetTowerFight, VQPetTowerReward } = views;
    this.closeSettlement();
    this.close(VQPetTowerDeploy, VQPetTowerTreasure, VQPetTowerFight, VQPetTowerReward);
    this.close(views.VQPetTowerView);
  }

  private deploy(): boolean {
    const view = openView(views.VQPetTowerDeploy);
    if (!view) return false;
    GM_ViewUtil.ins.fireEvent(view.ui.m_puton);
    timer.once(CONFIRM_MS, this, this.confirmLineup);
    return true;
  }

  /** A lineup that is not full is asked about. */
  private confirmLineup(): void {
    // Without a question on the screen this taps `m_sure`. If a question then comes up while the
    // lineup view stays open, the next round passes through `deploy` again and confirms it here.
    GM_ViewUtil.ins.fireEvent(
      openView(views.TipsSelectView)?.ui.m_btn_confirm ??
        openView(views.VQPetTowerDeploy)?.ui.m_sure,
    );
    this.executeIn(STEP_MS);
  }

  /** The first of the three; another, or none, when there is no room for it. */
  private chooseTreasure(): boolean {
    const view = openView(views.VQPetTowerTreasure);
    if (!view) return false;
    const { m_box_buff0, m_box_buff1, m_box_buff2, m_btn_cancel } = view.ui;
    const choices = [m_box_buff0, m_box_buff1, m_box_buff2].map((box) => box.m_btn_sure);
    if (this.offer.layer !== view.layer) this.offer = { layer: view.layer, tries: 0 };
    // Successive tries tap choices 0, 1 and 2; at 3 `at` gives undefined and the cancel button is
    // tapped. While a question is open, its confirm button comes first and `tries` does not
    // advance.
    GM_ViewUtil.ins.fireEvent(
      openView(views.TipsSelectView)?.ui.m_btn_confirm ??
        choices.at(this.offer.tries++) ??
        m_btn_cancel,
    );
    this.executeIn(TREASURE_MS);
    return true;
  }

  private closeSettlement(): void {
    openView(views.VQFightSettlementView)?.onClosePanel();
  }

  private playStorey(): void {
    const tower = openView(views.VQPetTowerView);
    const fight = openView(views.VQPetTowerFight);
    // The climb is over when the table has no row for the current storey, or when the fight button
    // is grayed.
    const isOver = !PetTowerTbl.getCfg(VQPetTowerUtils.tower.layer) || fight?.ui.m_btn_fight.grayed;
    if (!tower) JumpView.jump(TOWER);
    else if (isOver) return this.takeRewards(tower);
    else if (fight) GM_ViewUtil.ins.fireEvent(fight.ui.m_btn_fight);
    else this.approach(tower);
    this.executeIn(STEP_MS);
  }

  private approach({ pages: [page] }: VQPetTowerView): void {
    const { m_box_battle, m_list_layer } = page.ui;
    if (m_box_battle.visible) return GM_ViewUtil.ins.fireEvent(m_box_battle);
    // The index counts from the end of the list: with 10 rows, layer 0 is cell 9 and layer 3 is
    // cell 6.
    const storey = m_list_layer.cellAt(page.showTblList.length - 1 - VQPetTowerUtils.tower.layer);
    if (storey) GM_ViewUtil.ins.fireEvent(cellsOf(storey).find(({ visible }) => visible));
  }

  private takeRewards({ pages: [page] }: VQPetTowerView): void {
    const { rewardLayer, layerMax } = VQPetTowerUtils.tower;
    const rewards = openView(views.VQPetTowerReward);
    // Until the claimed storey reaches the highest one, this repeats each second: the first pass
    // taps the page's reward button, and a later one, with the reward view open, taps `m_btn_all`.
    if (rewardLayer >= layerMax) return this.end();
    GM_ViewUtil.ins.fireEvent(rewards?.ui.m_btn_all ?? page.ui.m_btn_reward);
    this.executeIn(STEP_MS);
  }
}
