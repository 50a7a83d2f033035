import { UI_VQGMGView } from "../../../res/ui/VQGMG";
import { FUIBase } from "../../manager/FGUI";
import { FakeWorldMgr } from "../../module/fakeWorld/mgr/FakeWorldMgr";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { GM_Ctr } from "../../module/GM/GM_Ctr";
import { GM_Explorer } from "./GM_Explorer";
import { GM_FastBoomModule } from "./GM_FastBoomModule";
import { GM_ModuleMgr, type IGM_ModuleExecutor } from "./GM_ModuleMgr";
import { GM_PetTowerModule } from "./GM_PetTowerModule";
import { GM_PowerModule } from "./GM_PowerModule";
import { GM_ViewMgr } from "./GM_ViewMgr";
import { GM_VQCopyModule } from "./GM_VQCopyModule";
import { toggleFastWorld } from "./toggleFastWorld";

interface Operation {
  name: string;
  select: boolean;
  fun(): void;
}

/** What a tester lets the game play by itself. */
export class VQGMGView extends FUIBase<UI_VQGMGView> {
  static override ui = UI_VQGMGView;

  /** The first closes the panel. */
  readonly operaData: Operation[] = [
    { name: "自动探宝", select: GM_Ctr.ins.isAutoExplore, fun: () => this.explore() },
    { name: "六倍速", select: FakeWorldMgr.ins.timeScale !== 1, fun: () => this.addSpeed() },
    { name: "自动关弹窗", select: false, fun: () => GM_ViewMgr.ins.addGM() },
    { name: "全部停下", select: false, fun: () => GM_ModuleMgr.ins.removeAll() },
  ];
  readonly oneKeyData: Operation[] = [
    flow("体力和商店", () => new GM_PowerModule()),
    flow("快速探宝", () => new GM_FastBoomModule()),
    flow("每日关卡：挑战", () => new GM_VQCopyModule(true)),
    flow("每日关卡：扫荡", () => new GM_VQCopyModule(false)),
    flow("灵兽塔", () => new GM_PetTowerModule()),
  ];

  addSpeed(): void {
    toggleFastWorld();
    this.operaData[1].select = FakeWorldMgr.ins.timeScale !== 1;
  }

  clickOneKey(): void {
    const chosen = this.oneKeyData.filter(({ select }) => select);
    if (chosen.length === 0) return FloatEffect.upItems("请选择要执行的操作");
    for (const { fun } of chosen) fun();
    this.close();
    GM_Ctr.ins.isAutoExplore = false;
  }

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_btn_oneKey.onClick(this, this.clickOneKey);
  }

  override onEnable(): void {
    this.refresh();
  }

  private refresh(): void {
    const { m_list_opera, m_list_oneKey } = this.ui;
    m_list_opera.setData(this.operaData, (entry, cell, index) => {
      cell.title = entry.name;
      cell.m_on.selectedIndex = Number(entry.select);
      cell.setClick(() => {
        entry.fun();
        if (index === 0) this.close();
        else this.refresh();
      });
    });
    m_list_oneKey.setData(this.oneKeyData, (entry, cell) => {
      cell.title = entry.name;
      cell.selected = entry.select;
      cell.setClick(() => (entry.select = cell.selected));
    });
  }

  /** With the popups out of the way, since nobody is there to read them. */
  private explore(): void {
    GM_ViewMgr.ins.addGM();
    if (GM_Ctr.ins.isAutoExplore) GM_Ctr.ins.isAutoExplore = false;
    else GM_Explorer.ins.start();
  }
}

const flow = (name: string, make: () => IGM_ModuleExecutor): Operation => ({
  name,
  select: false,
  fun: () => GM_ModuleMgr.ins.addExecutor(make()),
});
