/*
 * Shows one worn equipment slot with its present and next refine step, and asks the server for
 * that next step. `choose` takes a fresh snapshot of the slots and picks one through `select`,
 * which sets position and kind together; `refreshView` then draws everything from that state, so a
 * selection has to come before a draw. A click on a slot or an arrow selects from the snapshot and
 * redraws as a switch. An answer to a refine request runs `onDataChange`, which reads the slots
 * anew before it plays the success effect.
 */
import { eCmdType } from "../../../../message/commands";
import type { EquipPos } from "../../../../message/game/UserEquipMsg";
import {
  type EquipSlot,
  type RefineCost,
  type RefineProp,
  UI_VQEquipRefineView,
} from "../../../../res/ui/VQEquip";
import { ask } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { type AttrPair, type ItemPair, VQEquipRefineTbl, VQPropTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { ItemMgr } from "../../item/ItemMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { showPiece, showSlot } from "../equipCells";
import { type EquipData, EquipPosType } from "../EquipData";
import { EquipMgr } from "../EquipMgr";
import { RefineAction, refineRowOf, RefineState } from "../rules/refine";
import { slotAt } from "../slots";

const { Attack, Defence } = EquipPosType;
const ENOUGH = "#2EFF42";
const LACKING = "#FF4040";

/**
 * `refreshView` looks the title up directly by state, so a new state needs an entry here.
 */
const BUTTON_TITLES = {
  [RefineState.Refine]: "精炼",
  [RefineState.RankUp]: "升阶",
  [RefineState.Max]: "已满级",
};

/**
 * `canRefine` is worked out once for each snapshot, so the dots on the cells and on the arrows
 * agree, but it stays as it was until `choose` runs again.
 */
interface RefineSlot {
  entry: EquipData;
  canRefine: boolean;
}

/** Refines one slot, step by step. */
export class VQEquipRefineView extends FUIBase<UI_VQEquipRefineView> {
  static override ui = UI_VQEquipRefineView;
  protected override readonly follows = [EventName.STOCK_CHANGED, EventName.VQ_ROLE_GRADE_CHANGED];

  private slots: RefineSlot[] = [];
  /**
   * Undefined while nothing is worn; `refreshView` and `onClickRefine` both stop early in that
   * case.
   */
  private curPos: EquipPos | undefined;
  private curKind = Attack;

  /** The slots of a kind that wear a piece. */
  getPosArr(kind: EquipPosType): RefineSlot[] {
    if (!(kind in EquipPosType)) console.warn(`no equipment slots of kind ${kind}`);
    // Click handlers use the list index to look into this same filtered result, so the lists must
    // be filled from this method too, or a click would pick the wrong slot.
    return this.slots.filter(
      ({ entry }) => entry.equipType === kind && entry.equipPos.equArr.length > 0,
    );
  }

  /**
   * With nothing worn, the selection is cleared before closing, so that the `refreshView` which
   * follows in the callers does nothing instead of drawing an old slot.
   */
  findOneToBeCurPos(): void {
    const first = this.slots.find(({ entry }) => entry.equipPos.equArr.length > 0);
    if (first) return this.select(first);
    console.warn("nothing is worn that could be refined");
    this.curPos = undefined;
    this.close();
  }

  /**
   * `isSwitch` is true when the window opens or another slot is picked. A redraw after an event or
   * an answer leaves it false, so that an effect still playing for the same slot is not cut off.
   */
  refreshView(isSwitch = false): void {
    const { ui, curPos } = this;
    if (!curPos) return;
    const state = EquipMgr.ins.checkPosState(curPos);
    // Either row may be missing, and each use below has a fallback: without a current row the
    // level reads as unrefined, and without a next row there is no arrow text and no cost.
    const [now, next] = [refineRowOf(curPos), nextRowOf(curPos)];
    const props = [now?.props ?? [], next?.props ?? []] as const;

    // Kinds are counted from 1 and the pages from 0, so kind 1 shows page 0.
    ui.m_equips.m_type.selectedIndex = this.curKind - 1;
    ui.m_equips.m_equips1.setData(this.getPosArr(Attack), (slot, cell) =>
      this.renderEquip(slot, cell),
    );
    ui.m_equips.m_equips2.setData(this.getPosArr(Defence), (slot, cell) =>
      this.renderEquip(slot, cell),
    );
    showPiece(ui.m_piece, curPos.equArr.at(0), curPos.level);
    ui.m_name.text = ItemMgr.getItemName(curPos.equArr[0].cfgId);
    ui.m_level.text = [now?.des ?? "未精炼", next?.des].filter(Boolean).join("  ›  ");
    ui.m_prop.itemRenderer = (at, cell) => renderProp(props[0].at(at), props[1].at(at), cell);
    // The longer list decides the number of rows. With two attributes now and three at the next
    // step there are three rows, and the third shows its present value as 0.
    ui.m_prop.numItems = Math.max(props[0].length, props[1].length);
    ui.m_cost.setData(next?.cost ?? [], renderCost);
    ui.m_refine.title = BUTTON_TITLES[state];
    // Reset here because `refreshRefineInfo` returns early at the highest step and would leave the
    // page of the slot shown before.
    ui.m_canRefine.selectedIndex = 0;
    this.refreshRefineInfo(curPos.idx, state);
    this.refreshArrowBtn();
    if (!isSwitch) return;
    ui.m_effect.url = ""; // it still glows for the piece that he leaves
    ui.m_t0.play();
  }

  refreshArrowBtn(): void {
    const { m_left, m_right } = this.ui;
    for (const [arrow, kind] of [
      [m_left, Attack],
      [m_right, Defence],
    ] as const) {
      const slots = this.getPosArr(kind);
      arrow.m_hasRed.selectedIndex = Number(slots.some(({ canRefine }) => canRefine));
      // An arrow works only towards the other kind, and only if something of that kind is worn.
      // Its red dot above does not depend on this, so the arrow of the kind on show can carry one
      // too.
      arrow.m_button.enabled = kind !== this.curKind && slots.length > 0;
      arrow.m_leads.selectedIndex = Number(arrow.m_button.enabled);
    }
  }

  refreshRefineInfo(idx: number, state: RefineState): void {
    const { m_refine, m_canRefine } = this.ui;
    const slot = slotAt(idx);
    // Cleared before the early return, or a slot at its highest step would inherit the gray button
    // of the previous one.
    m_refine.grayed = false;
    if (!slot?.equArr.length || state === RefineState.Max) return;
    // The grade caps the level: at grade 5 a slot of level 4 may go on, while one of level 5 is
    // held back.
    const isHeldBack = slot.level >= DC.getShipGrade();
    m_canRefine.selectedIndex = Number(isHeldBack);
    // The cap goes before the cost. A slot that is held back shows its own page and keeps the
    // button ungrayed, even if the items are lacking as well.
    m_refine.grayed = !isHeldBack && !DC.chkItemCostEnough(nextRowOf(slot)?.cost, false);
  }

  onClickEquip(kind: EquipPosType, index: number): void {
    this.select(this.getPosArr(kind)[index]);
    this.refreshView(true);
  }

  /** A kind of which nothing is worn leaves the selection as it is. */
  onStageChange(kind: EquipPosType): void {
    const first = this.getPosArr(kind).at(0);
    if (!first || kind === this.curKind) return;
    this.select(first);
    this.refreshView(true);
    this.ui.m_equips[kind === Attack ? "m_t0" : "m_t1"].play();
  }

  onClickRefine(): void {
    const { curPos } = this;
    if (!curPos || !EquipMgr.ins.checkPosCanRefine(curPos.idx, true)) return;
    // The callback keeps the slot that was asked for, since another one may be selected by the
    // time the answer comes.
    ask(
      this,
      eCmdType.EquipRefine,
      { value: [RefineAction.One, curPos.idx, curPos.level], quiet: true },
      () => this.onDataChange(curPos.idx),
    );
  }

  onDataChange(idx: number): void {
    // The redraw comes first because it may move the selection to another slot, and the effect
    // belongs only to the slot that was refined.
    this.redraw();
    if (this.curPos?.idx !== idx) return;
    this.ui.m_t1.play();
    ResManager.getResAndPlayGloader(this.ui.m_effect, "VQEffectMagicWeaponLvUp", "Effect");
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_equips.m_equips1.onClickItem(this, (_, at) => this.onClickEquip(Attack, at));
    ui.m_equips.m_equips2.onClickItem(this, (_, at) => this.onClickEquip(Defence, at));
    ui.m_left.setClick(() => this.onStageChange(Attack));
    ui.m_right.setClick(() => this.onStageChange(Defence));
    ui.m_refine.onClick(this, this.onClickRefine);
    ui.m_btn_resonace.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipResonanceView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_resonace.m_red, VQReddotConst.refineResonace);
  }

  override onEnable(idx?: number): void {
    // On the way back from another window the earlier selection is kept, and the slot number
    // passed in is ignored.
    this.choose(this.isBack ? this.curPos?.idx : idx);
    this.refreshView(true);
  }

  protected override redraw(): void {
    this.choose(this.curPos?.idx);
    this.refreshView();
  }

  /** Reads the slots anew, and selects this one, or else the first that wears a piece. */
  private choose(idx: number | undefined): void {
    this.slots = DC.getEquipPosArr(0).map((entry) => ({
      entry,
      canRefine: EquipMgr.ins.checkPosCanRefine(entry.equipPos.idx),
    }));
    // The selection is carried over by slot number rather than by object, and it counts only if
    // the slot still wears a piece.
    const found = this.slots.find(
      ({ entry: { equipPos } }) => equipPos.idx === idx && equipPos.equArr.length > 0,
    );
    if (found) this.select(found);
    else this.findOneToBeCurPos();
  }

  /**
   * Position and kind are set together here, so the highlighted cell and the page of the list
   * cannot drift apart.
   */
  private select({ entry }: RefineSlot): void {
    this.curPos = entry.equipPos;
    this.curKind = entry.equipType;
  }

  private renderEquip({ entry, canRefine }: RefineSlot, cell: EquipSlot): void {
    showSlot(cell, entry.equipPos);
    cell.m_equip.m_select.visible = entry.equipPos.idx === this.curPos?.idx;
    cell.m_equip.setRed(false, canRefine);
  }
}

/**
 * Relies on the ids of successive steps following one another: if the present level has id 104,
 * the next step is looked up as 105.
 */
function nextRowOf({ idx, level }: EquipPos): VQEquipRefineTbl | undefined {
  return VQEquipRefineTbl.getCfg(EquipMgr.ins.getRefineLvId(idx, level) + 1);
}

/**
 * The two pairs are matched by their place in the rows, not by key. Name and number format come
 * from the present pair if there is one, so both rows have to list their attributes in the same
 * order.
 */
function renderProp(now: AttrPair | undefined, next: AttrPair | undefined, cell: RefineProp): void {
  const key = (now ?? next)?.[0];
  if (!key) return;
  cell.m_title.text = VQPropTbl.getName(key);
  cell.m_nowV.text = VQPropTbl.convertPropValueToText(key, now?.[1] ?? 0);
  cell.m_nextV.text = VQPropTbl.convertPropValueToText(key, next?.[1] ?? 0);
  cell.m_state.selectedIndex = next ? 0 : 1;
}

function renderCost([key, needed]: ItemPair, cell: RefineCost): void {
  const have = DC.getItemCostNum(key);
  cell.m_icon.setData(key, 0);
  cell.m_cost.text = `/${StringUtils.convertNum(needed)}`;
  // Having exactly the needed amount is enough: 80 of 80 is green, 79 of 80 is red.
  cell.m_have.set({ text: StringUtils.convertNum(have), color: have >= needed ? ENOUGH : LACKING });
}
