/*
 * Shows the atlas one volume at a time. `volume` is the state that everything reads: opening the
 * view or choosing in the combo box sets it, and `redraw` derives level, score and counts from it.
 * The list draws its entries by index into the same chapter's ids, so the two must come from one
 * volume. A click shows the best variant had, and the level button opens the levels of this
 * volume.
 */
import { CollectionItem } from "../../../message/game/CollectionMsg";
import { type AtlasEntry, UI_VQCollectionAtlasListView } from "../../../res/ui/VQCollection/growth";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQCollectibleInfoTbl, VQCollectibleTbl, VQCollectibleVolumeTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { showRules } from "../Tips/showRules";
import { gradeOf } from "./pieceLook";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { isChapterAtlasCanUp } from "./VQCollectionBagRedData";
import { VQCollectionMgr } from "./VQCollectionMgr";

/**
 * The square a piece has to fit into, and the cap on its cells. In `showWithin` a piece of one
 * cell gets min(180, 260) = 180, one that is two cells long min(180, 130) = 130.
 */
const PLACE = 260;
const LARGEST_CELL = 180;
/** "藏品图鉴" of `VQDescribe`. */
const RULES = 2100;

/** Volume by volume, every collectible there is, marked by the best that the player has had. */
export class VQCollectionAtlasListView extends FUIBase<UI_VQCollectionAtlasListView> {
  static override ui = UI_VQCollectionAtlasListView;
  protected override readonly follows = [EventName.VQ_COLLECTION_LIBRARY_DATA_CHANGE];

  private volume = 1;

  override onAwake(): void {
    const { ui } = this;
    ui.m_volume.onChanged(this, this.onStateChange);
    ui.m_btn_lv.onClick(this, this.openLevels);
    ui.m_btn_desc.onClick(this, this.onClickDesc);
    ui.m_list.itemRenderer = (index, cell) => this.renderEntry(index, cell);
  }

  override onEnable(): void {
    this.initCombox();
    this.redraw();
  }

  /** It opens at a volume that can rise, if there is one. */
  private initCombox(): void {
    const volumes = VQCollectibleTbl.getChapterIds();
    // The volume shown last is kept if it can rise itself, and also if none can.
    if (!isChapterAtlasCanUp(this.volume))
      this.volume = volumes.find(isChapterAtlasCanUp) ?? this.volume;
    const { m_volume } = this.ui;
    m_volume.items = volumes.map((volume) => rowOf(volume)?.name ?? "");
    m_volume.selectedIndex = Math.max(0, volumes.indexOf(this.volume));
  }

  private onStateChange(): void {
    // An index without a volume, such as -1, leaves the current one in place.
    this.volume = VQCollectibleTbl.getChapterIds()[this.ui.m_volume.selectedIndex] ?? this.volume;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, volume } = this;
    const { ins } = VQCollectionDataMgr;
    const ids = VQCollectibleTbl.getChapterCollectibleIds(volume);
    // `getHavedCollection` gives the config id of the best variant had, so above 0 means seen.
    const met = ids.filter((id) => ins.getHavedCollection(id) > 0).length;
    ui.m_lv.text = `图鉴${ins.getAtlasLv(volume)}级`;
    ui.m_score.text = `见过 ${met}/${ids.length}　图鉴分 ${ins.getAtlasScore(volume)}`;
    ui.m_btn_lv.m_red.improves = isChapterAtlasCanUp(volume);
    // Two volumes may hold equally many collectibles, so the cells are refreshed explicitly and
    // not just counted.
    ui.m_list.numItems = ids.length;
    ui.m_list.refreshVirtualList();
  }

  private renderEntry(index: number, cell: AtlasEntry): void {
    const id = VQCollectibleTbl.getChapterCollectibleIds(this.volume)[index];
    const best = VQCollectionDataMgr.ins.getHavedCollection(id);
    const variant = VQCollectibleInfoTbl.getCfg(best);
    // What has never been seen is shown by the outline of its plainest variant.
    const shown =
      best || VQCollectibleInfoTbl.getAllCfg().find((row) => row.collectibleId === id)?.id || 0;
    // The item is made up for drawing and is not one from the bag; `isIdentify` tells a seen
    // collectible from an unseen one.
    cell.m_piece.showWithin(
      CollectionItem.with({ cfgId: shown, isIdentify: best > 0 }),
      PLACE,
      LARGEST_CELL,
    );
    cell.m_known.selectedIndex = Number(best > 0);
    // The colour index is one below the grade, and a collectible never seen takes colour 0.
    cell.m_name.set({
      text: VQCollectibleTbl.getCfg(id)?.name ?? "",
      color: ItemMgr.getQualityColor(variant ? gradeOf(best) - 1 : 0),
    });
    cell.m_lv.text = variant ? `最好 ${variant.lv}级` : "还没见过";
    cell.setClick(() => this.onItemClick(best));
  }

  onItemClick(id: number): void {
    // An unseen collectible arrives as 0, which has no config row, so the click ends in a message.
    if (!VQCollectibleInfoTbl.getCfg(id)) return FloatEffect.upItems("还没获取过这个藏品~");
    VQCollectionMgr.showTips({
      collectionInfo: CollectionItem.with({ cfgId: id, isIdentify: true }),
      showBtn: false,
      showLock: false,
      onlyShowDesc: true,
    });
  }

  private openLevels(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionAtlasLvView, {
      args: this.volume,
      showAni: enumWindowAniType.Scale,
    });
  }

  private onClickDesc(): void {
    showRules(RULES);
  }
}

/**
 * Undefined for a volume without a row; the combo box then shows an empty name.
 */
const rowOf = (volume: number) =>
  VQCollectibleVolumeTbl.getAllCfg().find((one) => one.volume === volume);
