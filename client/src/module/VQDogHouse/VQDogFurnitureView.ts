/*
 * Runs a panel that pages through furniture types, lists the pieces of one type and lets the
 * player unlock or place the selected one. Changing the tab resets the selection and rebuilds the
 * entries from the player's data, and the piece then chosen fills the details and is announced by
 * an event. Confirming only sends a request; the reply rebuilds the list, so the unlocked and
 * placed marks follow the stored data. Stock changes take a lighter path that leaves list and
 * selection alone.
 */
import { clamp } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { DogHomeAction } from "../../../message/enums";
import { colours } from "../../../res/ui/VQCommon";
import { FURNITURE_TABS, UI_VQDogFurnitureView } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQPartnerInteractFurnitureTbl, VQPropTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { PlusUtils } from "../../utils/PlusUtils";
import { UIColor } from "../../utils/UIColor";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { canUnlock, furnitureFlags } from "./calls";
import { furnitureBar, isEmptyPlace } from "./rules";
import { VQDogHouseCtrl } from "./VQDogHouseCtrl";
import { type DogReply, VQDogNet } from "./VQDogNet";

const PICTURE = "dynamic/vqdog/furniture/";

export interface FurnitureEntry {
  cfg: VQPartnerInteractFurnitureTbl;
  /**
   * True when the id is in the player's fIdArr. An empty place may be false here and still not
   * count as locked, so test isEmptyPlace as well.
   */
  unlock: boolean;
}

/** Chooses what stands in the home, type by type, while the home shows it. */
export class VQDogFurnitureView extends FUIBase<UI_VQDogFurnitureView> {
  static override ui = UI_VQDogFurnitureView;
  override awaitedBy = UINameConst.VQDogHouseView.uiName;

  /**
   * One more than the tab index: tab 0 shows type 1.
   */
  private type = 1;
  private entries: FurnitureEntry[] = [];
  /**
   * Index into entries, or -1 while nothing is chosen, which makes refreshList fall back to the
   * placed piece.
   */
  private selected = 0;
  private isFirst = true;
  private readonly _lock = MsgLock.getOne();

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_left.onClick(this, () => this.step(-1));
    ui.m_btn_right.onClick(this, () => this.step(1));
    ui.m_btn_ok.onClick(this, this.onConfirm);
    ui.m_costBox.setClick(() => {
      const { item_id } = this.entries[this.selected]?.cfg ?? {};
      if (item_id) FGUITipsManager.ins.showVQTips(item_id, {});
    });
    ui.m_list_tab.setData(FURNITURE_TABS, (title, tab, at) => {
      tab.title = title;
      tab.selected = at === ui.m_tab.selectedIndex;
      // step takes a distance, so the clicked index is turned into one: from tab 2, a click on tab
      // 5 gives step(3).
      tab.setClick(() => this.step(at - ui.m_tab.selectedIndex));
    });
  }

  override onEnable(tab = 0): void {
    E.ins
      .on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply)
      .on(EventName.STOCK_CHANGED, this, this.refreshStock);
    // From 0 the relative step lands exactly on the requested tab. Without the reset, a panel left
    // on tab 2 and reopened for tab 3 would aim at 5.
    this.ui.m_tab.selectedIndex = 0;
    this.step(tab);
    this.isFirst = false;
  }

  override onDestroy(): void {
    this._lock.clear();
  }

  protected override redraw(): void {
    this.refreshList();
  }

  /**
   * Keeps the entries and raises no switch event; only the marks, the cost and the button depend
   * on stock.
   */
  private refreshStock(): void {
    this.refreshMarks();
    const entry = this.entries[this.selected];
    if (entry) this.refreshButton(entry);
  }

  /** The first piece of a type never calls. */
  private refreshMarks(): void {
    const flags = furnitureFlags();
    this.ui.m_list_tab.cells.forEach((tab, at) => (tab.m_red.visible = flags[at] === 1));
    this.ui.m_list.cells.forEach((cell, at) => {
      const { cfg } = this.entries[at] ?? {};
      cell.m_red.visible = at > 0 && cfg !== undefined && canUnlock(cfg);
    });
  }

  private step(by: number): void {
    const { ui } = this;
    // Clamping keeps the type valid at both ends: step(-1) on tab 0 stays on tab 0 and type 1.
    const at = clamp(ui.m_tab.selectedIndex + by, 0, ui.m_tab.pageCount - 1);
    this.type = at + 1;
    ui.m_tab.selectedIndex = at;
    ui.m_list_tab.cells.forEach((tab, index) => (tab.selected = index === at));
    ui.m_list_tab.scrollToView(at, !this.isFirst);
    ui.m_btn_left.visible = at > 0;
    ui.m_btn_right.visible = at < ui.m_tab.pageCount - 1;
    // Must come before refreshList, or the index chosen in the old type would be carried over to
    // the new one.
    this.selected = -1;
    this.refreshList();
  }

  private refreshList(): void {
    const { ui, type } = this;
    const { fIdArr } = DC.selfVo.vq_partner;
    const placed = this.placed;
    this.entries = VQPartnerInteractFurnitureTbl.getArrByType(type).map((cfg) => ({
      cfg,
      unlock: fIdArr.includes(cfg.id),
    }));
    ui.m_list.setData(this.entries, ({ cfg, unlock }, cell, at) => {
      cell.m_icon.icon = cfg.picture ? `${PICTURE}${cfg.picture}.png` : "dynamic/sign/cross.png";
      cell.m_icon.color = cfg.picture ? "#ffffff" : UIColor.GRAY;
      cell.m_icon.tint = unlock || isEmptyPlace(cfg) ? "#FFFFFF" : colours.inTheDark;
      cell.m_title.text = cfg.name;
      // Qualities 0 and 1 both give colour index 0; quality 3 gives 2.
      cell.m_title.color = ItemMgr.getQualityColor(Math.max(cfg.quality, 1) - 1);
      cell.m_state.text =
        cfg.id === placed?.id ? "摆着" : unlock || isEmptyPlace(cfg) ? "" : "未解锁";
      cell.m_rowBg.state = at === this.selected ? "selected" : "normal";
      cell.setClick(() => this.choose(at));
    });
    this.refreshMarks();
    const at = this.entries.findIndex(({ cfg }) => cfg.id === placed?.id);
    // A redraw keeps the current choice. After a tab change the placed piece is chosen, or the
    // first when findIndex gives -1.
    this.choose(this.selected >= 0 ? this.selected : Math.max(at, 0));
  }

  private get placed(): VQPartnerInteractFurnitureTbl | undefined {
    return VQDogHouseCtrl.ins.dataMgr.getFurnitureCfgByType(this.type);
  }

  private choose(at: number): void {
    const { ui } = this;
    const entry = this.entries[at];
    if (!entry) return;
    this.selected = at;
    ui.m_list.cells.forEach(
      (cell, index) => (cell.m_rowBg.state = index === at ? "selected" : "normal"),
    );
    const { cfg, unlock } = entry;
    ui.m_desc.text = cfg.desc;
    const attributes = cfg.furniture_attribute ?? [];
    // Page 0 is for no attributes, 1 for those of a piece still locked, 2 for those of an unlocked
    // one.
    ui.m_attr.selectedIndex = attributes.length === 0 ? 0 : unlock ? 2 : 1;
    ui.m_attrText.text = attributes.map((pair) => VQPropTbl.getDesc([pair])).join(" ");
    this.refreshButton(entry);
    E.ins.event(EventName.VQ_DOG_SWITCH_FURNITURE, [this.type - 1, entry]);
  }

  private refreshButton({ cfg, unlock }: FurnitureEntry): void {
    const { ui } = this;
    const isLocked = !unlock && !isEmptyPlace(cfg);
    ui.m_cost.selectedIndex = Number(isLocked);
    ui.m_btn_ok.title = isLocked ? "解锁" : "摆上";
    ui.m_btn_ok.m_red.visible = isLocked && canUnlock(cfg);
    ui.m_btn_ok.grayed = isEmptyPlace(cfg) || (unlock && cfg.id === this.placed?.id);
    if (!isLocked) return;
    // Replaces the value set above, which for a locked piece is false. Graying does not replace
    // the checks in onConfirm, which tests the same bar again.
    ui.m_btn_ok.grayed = furnitureBar(cfg, DC.selfVo.vq_partner) !== "";
    const item = cfg.item_id ?? 0;
    ui.m_costIcon.icon = ItemMgr.getItemIcon(item);
    ui.m_costNum.text = PlusUtils.setCostColor(`${DC.getItemCostNum(item)}/1`);
  }

  private onConfirm(): void {
    const entry = this.entries[this.selected];
    if (!entry || this._lock.isLock) return;
    // Tested before unlock, since an empty place missing from fIdArr would otherwise be taken for
    // a piece to unlock.
    if (isEmptyPlace(entry.cfg)) return FloatEffect.upItems("挑一件家具来摆");
    const { cfg, unlock } = entry;
    if (!unlock) {
      const bar = furnitureBar(cfg, DC.selfVo.vq_partner);
      if (bar) return FloatEffect.upItems(bar);
      if (DC.chkItemCostEnough([[cfg.item_id ?? 0, 1]], true))
        VQDogNet.homeInteract(DogHomeAction.UnlockFurniture, cfg.id);
      return;
    }
    if (cfg.id === this.placed?.id) return FloatEffect.upItems("已使用");
    VQDogNet.homeInteract(DogHomeAction.PlaceFurniture, cfg.id);
    this._lock.addLock();
  }

  private onReply(command: eCmdType, { value2 }: DogReply): void {
    const [, action] = value2;
    const isPlaced = action === DogHomeAction.PlaceFurniture;
    if (command !== eCmdType.piHomeActive) return;
    if (!isPlaced && action !== DogHomeAction.UnlockFurniture) return;
    if (isPlaced) FloatEffect.upItems("已使用");
    // Selection survives this, so a piece just unlocked stays chosen and its button now offers to
    // place it.
    this.redraw();
  }
}

declare module "../../manager/E" {
  interface Payloads {
    /** The tab, from 0, and what is chosen there. */
    [EventName.VQ_DOG_SWITCH_FURNITURE]: [no: number, entry: FurnitureEntry];
  }
}
