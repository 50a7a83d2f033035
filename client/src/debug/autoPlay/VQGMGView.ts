/*
 * Shows two lists: switches that act at once, and flows that are ticked first and then started
 * together. The switches read their state from the managers each time they are drawn, while the
 * ticks are kept in `oneKeyData`. `clickOneKey` queues the ticked flows in list order at
 * `GM_ModuleMgr`, which plays them one by one.
 */
import { UI_VQGMGView } from "../../../res/ui/VQGMG";
import { FUIBase } from "../../manager/FGUI";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { GM_Ctr } from "../../module/GM/GM_Ctr";
import { GM_Explorer } from "./GM_Explorer";
import { GM_FastBoomModule } from "./GM_FastBoomModule";
import { GM_ModuleMgr, type IGM_ModuleExecutor } from "./GM_ModuleMgr";
import { GM_PetTowerModule } from "./GM_PetTowerModule";
import { GM_PowerModule } from "./GM_PowerModule";
import { GM_ViewMgr } from "./GM_ViewMgr";
import { GM_VQCopyModule } from "./GM_VQCopyModule";
import { isFastWorld, toggleFastWorld } from "./toggleFastWorld";

/**
 * `fun` does the work. `select` is computed for a switch, and a stored tick for a flow.
 */
interface Operation {
  name: string;
  select: boolean;
  fun(): void;
}

const operation = (name: string, fun: () => void, isOn = () => false): Readonly<Operation> => ({
  name,
  fun,
  // A getter, so that each `refresh` shows the present state; a plain value would stay as it was
  // when the list was built.
  get select() {
    return isOn();
  },
});

/** What a tester lets the game play by itself. */
export class VQGMGView extends FUIBase<UI_VQGMGView> {
  static override ui = UI_VQGMGView;

  /** The first closes the panel. */
  readonly operaData = [
    operation("自动探宝", explore, () => GM_Ctr.ins.isAutoExplore),
    operation("六倍速", () => this.switchSpeed(), isFastWorld),
    operation(
      "自动关弹窗",
      () => GM_ViewMgr.ins.addGM(),
      () => GM_ViewMgr.ins.isOn,
    ),
    operation("全部停下", stopAll),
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
  }

  clickOneKey(): void {
    const chosen = this.oneKeyData.filter(({ select }) => select);
    // The panel stays open here, so that a choice can still be made.
    if (chosen.length === 0) return FloatEffect.upItems("请选择要执行的操作");
    for (const { fun } of chosen) fun();
    this.close();
    // Exploration would tap on the same screen. The first flow starts through `callLater`, so the
    // flag is down before it begins.
    GM_Ctr.ins.isAutoExplore = false;
  }

  /** From auto exploration's own speed, the first toggle leads to the usual one only. */
  private switchSpeed(): void {
    const wasFast = isFastWorld();
    this.addSpeed();
    // From exploration's speed the first toggle gives 1 and the second 6. From 6 a single toggle
    // gives 1, and `wasFast` prevents the second.
    if (!wasFast && !isFastWorld()) this.addSpeed();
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
        // One action can change other rows, as `stopAll` does with exploration, so the whole list
        // is drawn again unless the panel closes.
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
}

/** With the popups out of the way, since nobody is there to read them. */
function explore(): void {
  GM_ViewMgr.ins.addGM();
  if (GM_Ctr.ins.isAutoExplore) GM_Ctr.ins.isAutoExplore = false;
  else GM_Explorer.ins.start();
}

function stopAll(): void {
  // Flows that wait are dropped, and the one that is playing gets its `onRemove`.
  GM_ModuleMgr.ins.removeAll();
  GM_Ctr.ins.isAutoExplore = false;
}

const flow = (name: string, make: () => IGM_ModuleExecutor): Operation => ({
  name,
  select: false,
  // A new flow for each start carries over no state. It is dropped if one of the same name is
  // still queued or playing.
  fun: () => GM_ModuleMgr.ins.addExecutor(make()),
});
