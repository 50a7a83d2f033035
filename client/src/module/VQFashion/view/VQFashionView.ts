/*
 * Lists the owned pieces of one part at a time and turns taps on them into requests to wear or
 * take off. The page of m_c1 picks the part, and the drawing reads DC.selfVo, the state that the
 * server has confirmed. Taps are judged by `chosen` instead, a copy that putOn and takeOff change
 * at once and that is made anew when no request is pending. A medal also needs a place, which a
 * tap on a medal slot can set beforehand.
 */
import type { Skeleton } from "../../../../../engine";
import { FashionPartType } from "../../../../message/enums";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { type MedalSlot, type Piece, UI_VQFashionView } from "../../../../res/ui/VQFashion";
import { isAsking } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQFashionClothesTbl, VQFashionLevelTbl } from "../../../tbl";
import { MsgLock } from "../../../tools/MsgLock";
import { showTent } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { barePiece, KEEPS_ONE } from "../lookStates";
import { MEDAL_SLOTS } from "../rules/looks";
import { takeOff, wear, type Worn } from "../rules/worn";
import { VQFashionMainCtrl, FashionPage } from "../VQFashionMainCtrl";
import { VQFashionMgr } from "../VQFashionMgr";
import { showLook, turnTo } from "./heroStage";
import { TENT_SCALE } from "./tentScale";

const { CLOTHES, WEAPON, WING, TENT, MEDAL } = FashionPartType;

type Look = Worn & Pick<UserDataGS2C, "sex" | "skin2Weapon">;

/** As many as the sheet has room for, with the worn medals above theirs. */
const leastPlaces = (part: number): number => (part === MEDAL ? 4 : 8);

/** The wardrobe: every piece that the player owns, part by part, and what he wears of it. */
export class VQFashionView extends FUIBase<UI_VQFashionView> {
  static override ui = UI_VQFashionView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_FASHION_NEW_WEAR_CHANGE];

  /** Where the next medal goes: the place that was tapped, else the first free one. */
  private medalSlot = -1;
  private _chosen: Look = { ...DC.selfVo };
  /**
   * Id of the last piece whose tap was let through; together with a pending request it tells a
   * repeated tap from a new one.
   */
  private tapped = 0;
  private readonly lock = MsgLock.getOne();
  private hero: Skeleton | undefined = undefined;
  private angle = 0;

  private get part(): FashionPartType {
    // Pages count from 0 and parts from 1, so page 0 is part 1. The tabs in refreshTabRed follow
    // the same rule.
    return this.ui.m_c1.selectedIndex + 1;
  }

  /**
   * Medals give an array of ids by place, the other parts a single id. An unknown part or an unset
   * field gives 0.
   */
  getNowWear(part: number, look: Look = DC.selfVo): number | number[] {
    const { skinCloth, skinWeapon, skinWing, skinTent, skinMedal } = look;
    return (
      {
        [CLOTHES]: skinCloth,
        [WEAPON]: skinWeapon,
        [WING]: skinWing,
        [TENT]: skinTent,
        [MEDAL]: skinMedal,
      }[part] ?? 0
    );
  }

  getArrByPart(part: number): number[] {
    // An id without a row in the table matches no part and so is left out of every list.
    return DC.selfVo.fashionData.fashion_clothes.filter(
      (id) => VQFashionClothesTbl.getCfg(id)?.part_type === part,
    );
  }

  refreshTabRed(): void {
    const { m_tab0, m_tab1, m_tab2, m_tab3, m_tab4 } = this.ui;
    [m_tab0, m_tab1, m_tab2, m_tab3, m_tab4].forEach((tab, at) => {
      tab.m_red.visible = this.getArrByPart(at + 1).some((id) => VQFashionMgr.ins.isNewFashion(id));
    });
  }

  refreshMedal(): void {
    let hasFirst = false;
    this.medalSlots.forEach((slot, at) => {
      // Both controllers are reset first, since an empty place returns early and would otherwise
      // keep the look of the medal that hung there.
      slot.m_first.selectedIndex = slot.m_c1.selectedIndex = 0;
      const row = VQFashionClothesTbl.getCfg(DC.selfVo.skinMedal[at] ?? 0);
      if (!row) return;
      slot.m_c1.selectedIndex = 1;
      slot.icon = row.getIcon();
      slot.m_btn_del.setClick(() => this.takeOff(MEDAL, at));
      // Marks only the first place that holds a medal: with skinMedal [0, 7, 9] the three places
      // get 0, 1 and 0.
      slot.m_first.selectedIndex = Number(!hasFirst);
      hasFirst = true;
    });
  }

  onListRender(index: number, cell: Piece): void {
    // The list can have more places than there are pieces. An index past the end finds no id and
    // therefore no row, and the cell is drawn as free.
    const id = this.getArrByPart(this.part)[index];
    const row = VQFashionClothesTbl.getCfg(id);
    cell.m_free.selectedIndex = Number(!row);
    if (!row) return showFree(cell);
    const isWorn = this.isWorn(id);
    cell.title = row.name;
    cell.icon = row.getIcon();
    cell.m_bg.url = `dynamic/icon/VQiconQualityBg/item_quality_bg_${row.quality}.png`;
    cell.m_new.visible = VQFashionMgr.ins.isNewFashion(id);
    cell.m_style.selectedIndex = Number(!row.isInitial());
    cell.m_worn.visible = cell.m_chosen.visible = isWorn;
    cell.setClick(() => this.onPieceClick(row));
  }

  refresh(): void {
    const { ui } = this;
    // Three pieces of clothing fill 8 places, 5 of them free; eleven fill 11. With no piece at all
    // the list is hidden and the empty page shown instead.
    const pieces = this.getArrByPart(this.part);
    // The free places of the first rows are seen too.
    ui.m_list.setData(
      Array.from({ length: Math.max(leastPlaces(this.part), pieces.length) }),
      (_, cell, at) => this.onListRender(at, cell),
    );
    ui.m_isEmpty.selectedIndex = Number(pieces.length === 0);
    ui.m_list.visible = pieces.length > 0;
    this.refreshTabRed();
    this.refreshMedal();
    const { faceLv, fashion_clothes: owned } = DC.selfVo.fashionData;
    const exp = VQFashionMgr.ins.getNowExp();
    const next = VQFashionLevelTbl.getCfg(faceLv + 1);
    // The bar names one hurdle at a time, points first. If the next level needs 100 points and 12
    // pieces, 80 points show 80/100; from 100 points on, 9 pieces show 9/12. Without a next row
    // the level stands alone.
    const lacksPieces = next && exp >= next.need_together;
    ui.m_exp.title = !next
      ? `风采${faceLv}级`
      : lacksPieces
        ? `风采${faceLv}级  ${owned.length}/${next.need_single_number}件`
        : `风采${faceLv}级  ${exp}/${next.need_together}`;
    ui.m_exp.setClick(() =>
      FloatEffect.upItems(
        next
          ? `下一级要${next.need_together}点风采，${next.need_single_number}件外观`
          : "风采已经满了",
      ),
    );
  }

  /**
   * The tent and the hero have holders of their own, of which one is visible. If a load brings no
   * hero, the former skeleton is kept for the turn button.
   */
  refreshRole(): void {
    const { ui, part } = this;
    const isTent = part === TENT;
    const worn = this.wornRow(part);
    ui.m_name.title = worn?.name ?? "还没戴上";
    ui.m_btn_turn.visible = !isTent;
    ui.m_container.visible = !isTent;
    ui.m_tent.visible = isTent;
    if (isTent && worn) void showTent(worn.id, ui.m_tent, TENT_SCALE);
    else
      void showLook(ui.m_container, {}, this.angle).then((hero) => (this.hero = hero ?? this.hero));
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.redraw);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_looks.onClick(this, () =>
      VQFashionMainCtrl.ins.openOrCloseMainView(true, FashionPage.Hero),
    );
    ui.m_btn_show.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionShowView, { destroyOther: false }),
    );
    ui.m_btn_skill.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionSkillView, { destroyOther: false }),
    );
    // The angle is kept here and not only on the skeleton, because refreshRole passes it to
    // showLook: a hero built anew faces the same way.
    ui.m_btn_turn.onClick(this, () => turnTo(this.hero, (this.angle = 1 - this.angle)));
    this.medalSlots.forEach((slot, at) =>
      slot.setClick(() => {
        if (this.getArrByPart(MEDAL).length === 0)
          return FloatEffect.upItems("还没有奖章，赛季里能挣到");
        // Nothing is sent yet. The place is only remembered, and the next medal tapped in the list
        // goes there.
        this.medalSlot = at;
        FloatEffect.upItems("从下面挑一枚挂在这里");
      }),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_btn_looks.m_red, VQReddotConst.fashionLook);
  }

  override onEnable(): void {
    // These two events redraw the lists but not the hero, who is built anew only by redraw.
    E.ins
      .on(EventName.VQ_FASHION_DATA_CHANGED, this, this.refresh)
      .on(EventName.VQ_FASHION_NEW_SEEN, this, this.refresh);
    this.redraw();
  }

  private get medalSlots(): MedalSlot[] {
    const { m_medal0, m_medal1, m_medal2 } = this.ui;
    return [m_medal0, m_medal1, m_medal2];
  }

  protected override redraw(): void {
    this.refresh();
    this.refreshRole();
  }

  private isWorn(id: number): boolean {
    // Several medals hang at once, so any place counts; the other parts have one worn row to
    // compare with.
    return this.part === MEDAL
      ? DC.selfVo.skinMedal.includes(id)
      : this.wornRow(this.part)?.id === id;
  }

  /** What is seen of him, also where he has chosen nothing. */
  private wornRow(part: number, look: Look = DC.selfVo): VQFashionClothesTbl | undefined {
    const { ins } = VQFashionMgr;
    if (part === CLOTHES) return ins.getNowWearClothes(look);
    if (part === WEAPON) return ins.getNowWearWeapon(look);
    if (part === TENT) return ins.getNowWearTent(look);
    // The array and flat() treat a single id and a list alike. Skipping the zeros makes [0, 7]
    // give 7; with nothing worn, id 0 is looked up.
    const first = [this.getNowWear(part, look)].flat().find((id) => id > 0);
    return VQFashionClothesTbl.getCfg(first ?? 0);
  }

  /** With all that he has tapped, whether the server has answered or not: the next tap builds on it. */
  private get chosen(): Look {
    // While a request is pending, DC.selfVo may lack the latest taps, so the copy must not be
    // replaced then. The copy is shallow: skinMedal is the same array until another is put in its
    // stead.
    if (!isAsking(VQFashionMgr.ins)) this._chosen = { ...DC.selfVo };
    return this._chosen;
  }

  /** A second tap on what he wears takes it off. */
  private onPieceClick(piece: VQFashionClothesTbl): void {
    const { id, part_type: part } = piece;
    // The second of a double tap, or of an impatient one, would take off what the first has put on.
    const isAgain = id === this.tapped && isAsking(VQFashionMgr.ins);
    // The lock goes by piece id, so a tap on a different piece is not held up by this one.
    if (!this.lock.take(id) || isAgain) return;
    this.tapped = id;
    VQFashionMgr.ins.setNewFashion(id);
    const { chosen } = this;
    // Other parts toggle, except that the bare piece stays on and only brings the KEEPS_ONE words.
    // That check uses wornRow, which also finds what is seen when nothing is chosen; getNowWear
    // gives only the id that is set.
    if (part === MEDAL) {
      const { skinMedal } = chosen;
      const at = skinMedal.indexOf(id);
      // Counts through all the places and not through the array, so a skinMedal shorter than
      // MEDAL_SLOTS still offers its missing ends. [7, 0, 9] gives 1.
      const free = Array.from({ length: MEDAL_SLOTS }, (_, i) => i).find((i) => !skinMedal[i]);
      // The tapped place wins, then the one where the medal already hangs, then the first free
      // one, then 0. With [7, 0, 0], tapping 7 gives place 0, where it hangs, and takes it off; if
      // place 2 was tapped before, 7 is put there instead. When all are full, a new medal goes to
      // place 0.
      const place = this.medalSlot >= 0 ? this.medalSlot : at >= 0 ? at : (free ?? 0);
      // The choice of a place counts for one medal only.
      this.medalSlot = -1;
      if (place === at) this.takeOff(MEDAL, at);
      else this.putOn(piece, place);
    } else if (this.wornRow(part, chosen)?.id === id && id === barePiece(part)?.id)
      FloatEffect.upItems(KEEPS_ONE);
    else if (this.getNowWear(part, chosen) === id) this.takeOff(part);
    else this.putOn(piece);
  }

  private putOn(piece: VQFashionClothesTbl, place = 0): void {
    // The place matters for medals; other parts pass 0.
    wear(this.chosen, piece, place);
    VQFashionMgr.wearFashion(piece.id, place);
  }

  private takeOff(part: FashionPartType, place = 0): void {
    // `chosen` has to be read before the request goes out: with one pending, the getter would hand
    // back the old copy without taking in DC.selfVo first.
    takeOff(this.chosen, part, place);
    VQFashionMgr.takeOffFashion(part, place);
  }
}

/**
 * Clears all that onListRender may have set on this cell for a piece, the click included;
 * otherwise a freed place could still act on the former piece.
 */
function showFree(cell: Piece): void {
  cell.title = cell.icon = cell.m_bg.url = "";
  cell.m_new.visible = cell.m_worn.visible = cell.m_chosen.visible = false;
  cell.setClick(() => FloatEffect.upItems("这一格还空着"));
}
