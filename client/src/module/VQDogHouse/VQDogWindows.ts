/*
 * Three windows about the dog: one sends an invitation to a channel, one lists ornaments to put on
 * or take off, one shows diary pages and furniture under two tabs. Each draws itself from the
 * player's record, VQDogNet and the tables when it is enabled, and names in `follows` the events
 * that concern it. Taps change nothing in the record here: they send a request through VQDogNet,
 * open another panel or show a message. The drawing therefore has to come again once the record
 * has changed.
 */
import { DogDiaryAction, DogHomeAction, DogShareChannel } from "../../../message/enums";
import { colours } from "../../../res/ui/VQCommon";
import {
  UI_VQDogCompendiumView,
  UI_VQDogOrnamentView,
  UI_VQDogShareView,
} from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import {
  VQPartnerInteractDiaryTbl,
  VQPartnerInteractFurnitureLTbl,
  VQPartnerInteractFurnitureTbl,
  VQPartnerOrnamentTbl,
  VQPropTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { showWay } from "../kit/showWay";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { whyNoGuild } from "../VQGuild/whyNoGuild";
import { pagesToKeep } from "./calls";
import { canRaiseSplendour, dogSettings, isEmptyPlace, nextSplendour, splendourOf } from "./rules";
import { VQDogNet } from "./VQDogNet";

const FURNITURE = "dynamic/vqdog/furniture/";

/** Invites others to see the dog. */
export class VQDogShareView extends FUIBase<UI_VQDogShareView> {
  static override ui = UI_VQDogShareView;
  protected override readonly follows = [EventName.VQ_DOG_INTERACT_MSG, EventName.ENTER_NEW_DAY];

  override onAwake(): void {
    this.ui.m_btn_world.onClick(this, () => VQDogNet.partnerShare(DogShareChannel.World));
    // whyNoGuild is handed over uncalled, so whether the player has a guild is not settled while
    // the window is being built.
    offer(this, this.ui.m_btn_guild, whyNoGuild, () =>
      VQDogNet.partnerShare(DogShareChannel.Guild),
    );
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    this.ui.m_reward.show(dogSettings().share_reward, { claimed: VQDogNet.hasShared });
  }
}

/** What he wears. One piece of a kind at a time; each gives its attributes while it is worn. */
export class VQDogOrnamentView extends FUIBase<UI_VQDogOrnamentView> {
  static override ui = UI_VQDogOrnamentView;

  protected override readonly follows = [EventName.VQ_DOG_INTERACT_MSG, EventName.STOCK_CHANGED];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { fCfgIdDic } = DC.selfVo.vq_partner;
    this.ui.m_list.setData(VQPartnerOrnamentTbl.getAllCfg(), (row, cell) => {
      // The record keeps one id under each ornament type. A row is worn when the entry under its
      // own type is its id, so putting on another piece of that type ends the mark on this one.
      const isWorn = fCfgIdDic[row.ornament_type] === row.id;
      const isOwned = DC.getItemCostNum(row.item_id) > 0;
      cell.m_icon.icon = ItemMgr.getItemIcon(row.item_id);
      cell.m_icon.tint = isOwned ? "#FFFFFF" : colours.inTheDark;
      // The table's qualities are asked for one lower: quality 1 takes colour 0.
      cell.m_title.set({
        text: row.name,
        color: ItemMgr.getQualityColor(row.ornament_quality - 1),
      });
      cell.m_desc.text = row.desc;
      cell.m_attr.text = VQPropTbl.getDesc(row.ornament_attribute, " ");
      cell.m_rowBg.state = isWorn ? "selected" : "normal";
      cell.m_btn_wear.title = isWorn ? "摘下" : "戴上";
      cell.m_btn_wear.grayed = !isOwned;
      // One request serves both button titles and carries just the row's id. isOwned is the value
      // from this drawing, which is why the window follows STOCK_CHANGED: a piece gained meanwhile
      // would still lead to the tip.
      cell.m_btn_wear.setClick(() => {
        if (isOwned) VQDogNet.wearOrnament(row.id);
        else FGUITipsManager.ins.showVQTips(row.item_id);
      });
    });
  }
}

/** The pages that have been lived through, and the furniture with its splendour. */
export class VQDogCompendiumView extends FUIBase<UI_VQDogCompendiumView> {
  static override ui = UI_VQDogCompendiumView;

  protected override readonly follows = [EventName.VQ_DOG_INTERACT_MSG];

  override onAwake(): void {
    this.ui.m_btn_up.onClick(this, () => {
      // Read at the tap and not when the handler is bound, so the check and the level that is sent
      // fit the present record. The level sent is the current one, not the one aimed at.
      const dog = DC.selfVo.vq_partner;
      if (canRaiseSplendour(dog)) VQDogNet.homeInteract(DogHomeAction.Splendour, dog.fLv);
      else FloatEffect.upItems("再添几件家具，就能提升了");
    });
  }

  override onEnable(): void {
    this.ui.m_tab.onChanged(this, this.redraw);
    this.redraw();
  }

  protected override redraw(): void {
    if (this.ui.m_tab.selectedIndex === 0) this.showPages();
    else this.showFurniture();
    // Both dots are set whichever tab is shown, since the hidden one may be the one that calls.
    this.ui.m_tab_diary.m_red.visible = pagesToKeep().length > 0;
    this.ui.m_tab_furniture.m_red.visible = canRaiseSplendour(DC.selfVo.vq_partner);
  }

  private showPages(): void {
    const { ui } = this;
    const { dEndArr, dcArr } = DC.selfVo.vq_partner;
    const rows = VQPartnerInteractDiaryTbl.getAllCfg();
    const isLived = ({ id }: { id: number }) => dEndArr.includes(id);
    // dcArr holds its ids as text, dEndArr as numbers. includes does not convert, so page 5 has to
    // be looked up as "5".
    const isKept = ({ id }: { id: number }) => dcArr.includes(`${id}`);
    // Pages whose reward waits come first (0), then the kept ones (1), then those not lived
    // through (2). The sort is stable, so table order holds within a group; it works on a copy
    // because sort would reorder the array it was given.
    const place = (row: { id: number }) => (isLived(row) ? Number(isKept(row)) : 2);
    const sorted = [...rows].sort((a, b) => place(a) - place(b));
    ui.m_count.text = `收下了 ${dcArr.length}/${rows.length} 页`;
    ui.m_list.setData(sorted, (row, cell) => {
      const lived = isLived(row);
      const kept = isKept(row);
      cell.m_icon.icon = lived
        ? `dynamic/vqdog/diary/${row.diary_picture}.png`
        : "dynamic/sign/lock.png";
      // Constant here, but the furniture tab darkens cells of the same list; a cell used again
      // could otherwise stay dark.
      cell.m_icon.tint = "#FFFFFF";
      cell.m_title.text = lived ? row.name : "？？？";
      cell.m_state.selectedIndex = Number(!lived);
      cell.m_note.text = "还没发生";
      cell.m_claim.show({ reached: lived, claimed: kept }, () =>
        VQDogNet.diaryRequest(DogDiaryAction.Keep, row.id),
      );
      cell.setClick(() => {
        if (!lived) return;
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogDiaryTipView, { args: [-1, row] });
      });
    });
  }

  private showFurniture(): void {
    const { ui } = this;
    const dog = DC.selfVo.vq_partner;
    const next = nextSplendour(dog);
    const rows = VQPartnerInteractFurnitureTbl.getAllCfg().filter((row) => !isEmptyPlace(row));
    // A level without a row or without attributes gives an empty list, and an empty description
    // gives way to the hint further down.
    const gains = VQPartnerInteractFurnitureLTbl.getCfg(dog.fLv)?.attribute ?? [];
    ui.m_level.text = `华丽度 ${dog.fLv}级`;
    showWay(ui.m_progress, splendourOf(dog), next?.value);
    ui.m_attr.text = VQPropTbl.getDesc(gains, " ") || "提升后增加属性";
    ui.m_btn_up.grayed = !canRaiseSplendour(dog);
    ui.m_btn_up.m_red.visible = canRaiseSplendour(dog);
    // At the last level there is no next one: showWay gets undefined as its goal, and the button
    // disappears instead of turning gray.
    ui.m_btn_up.visible = next !== undefined;
    ui.m_count.text = `家具 ${dog.fIdArr.length}/${rows.length} 件`;
    ui.m_list.setData(rows, (row, cell) => {
      const isOwned = dog.fIdArr.includes(row.id);
      cell.m_icon.icon = `${FURNITURE}${row.picture}.png`;
      cell.m_icon.tint = isOwned ? "#FFFFFF" : colours.inTheDark;
      cell.m_title.text = row.name;
      cell.m_state.selectedIndex = 1;
      cell.m_note.text = isOwned ? `华丽度 +${row.furniture_value}` : "未解锁";
      // The diary tab gives cells of this list a click that opens a page. Without clearing it, a
      // tap on furniture could open that page.
      cell.setClick(null);
    });
  }
}
