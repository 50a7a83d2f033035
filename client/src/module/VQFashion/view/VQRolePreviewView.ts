/*
 * Fills a panel from another player's record, passed on opening: name, power and title at once,
 * the tent and the hero as they load, and two lists of the pieces and medals he wears. Nothing is
 * read from the own player's data, and only the hero and his angle are kept, for the turn button.
 */
import type { Skeleton } from "../../../../../engine";
import type { OtherDataGS2C } from "../../../../message/game/OtherDataGS2C";
import { UI_VQRolePreviewView, type WornItem } from "../../../../res/ui/VQFashion";
import { FUIBase } from "../../../manager/FGUI";
import { VQFashionClothesTbl, VQHeadTitleTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { showPlayer, showTent } from "../../../utils/VQViewUtils";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQFashionMgr } from "../VQFashionMgr";
import { HERO_SCALE, turnTo } from "./heroStage";

/**
 * This view's own scale; the wardrobe takes the larger one from tentScale.
 */
const TENT_SCALE = 1.1;

/** Another player in all that he wears, before his tent. Its argument is his record. */
export class VQRolePreviewView extends FUIBase<UI_VQRolePreviewView> {
  static override ui = UI_VQRolePreviewView;
  override blockOther = true;

  private hero: Skeleton | undefined = undefined;
  private angle = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // Until showPlayer has answered there is no hero, and turnTo then returns without playing
    // anything.
    ui.m_btn_turn.onClick(this, () => turnTo(this.hero, (this.angle = 1 - this.angle)));
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(player: OtherDataGS2C): void {
    const { ui } = this;
    const { ins } = VQFashionMgr;
    ui.m_name.title = player.nickname;
    ui.m_fight.title = `战力   ${StringUtils.convertNum(player.combatPower)}`;
    VQHeadTitleTbl.setTitle(ui.m_titleIcon, player.curTitle);
    // Used twice, for the stage and for the list. Without a tent the holder is left untouched.
    const tent = ins.getNowWearTent(player);
    if (tent) void showTent(tent.id, ui.m_tent, TENT_SCALE);
    // The hero is the first entry of what showPlayer gives. It is not awaited, so the lists below
    // need not wait for him.
    void showPlayer(ui.m_container, player, HERO_SCALE).then(([hero]) => (this.hero = hero));
    const worn = [
      ins.getNowWearClothes(player),
      ins.getNowWearWeapon(player),
      VQFashionClothesTbl.getCfg(player.skinWing),
      tent,
    ];
    ui.m_list.setData(worn.filter(Boolean), showPiece);
    // Places without a medal row are dropped, so the list closes up: two medals make two cells,
    // wherever they hang.
    const medals = player.skinMedal.map((id) => VQFashionClothesTbl.getCfg(id)).filter(Boolean);
    ui.m_list_medal.setData(medals, showPiece);
  }
}

function showPiece(row: VQFashionClothesTbl | undefined, cell: WornItem): void {
  // Both lists are filtered already; the check is for the type, which filter(Boolean) does not
  // narrow.
  if (!row) return;
  cell.title = row.name;
  cell.icon = row.getIcon();
  cell.m_bg.url = `dynamic/icon/VQiconQualityBg/item_quality_bg_${row.quality}.png`;
}
