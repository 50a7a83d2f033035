/*
 * Shows one piece with the buttons that replace, compare or develop it. The window's `data` is the
 * shared state: `onEnable` draws from the arguments, `redraw` puts the present piece into `data`
 * and runs `onEnable` again, and the click handlers read `data` when tapped, so they act on the
 * piece last shown.
 */
import { FunctionOpenType } from "../../../../message/enums";
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { UI_VQEquipTips } from "../../../../res/ui/VQEquip";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, offer, UINameConst } from "../../../manager/FGUI";
import { whyNotOpen } from "../../VQFunctionOpen/whyNotOpen";
import { EquipMgr } from "../EquipMgr";
import { wornAt } from "../slots";
import { EquipTab } from "../VQEquipMainCtrl";
import { EquipTips } from "./EquipTips";

type Args = [piece: EquipGS2C, isWorn: boolean, showTop: boolean];

const showAni = enumWindowAniType.Scale;

/** The tips of one of the player's pieces, worn or in the bag. */
export class VQEquipTips extends EquipTips<UI_VQEquipTips> {
  static override ui = UI_VQEquipTips;
  declare data: Args;
  override closesOnMask = true;
  protected override readonly follows = [EventName.EQUIP_CHANGE, EventName.VQ_DECOMPOSE_EQUIP];

  override onAwake(): void {
    super.onAwake();
    const { m_btn_replace, m_btn_develop } = this.ui.m_btnsComp;
    m_btn_replace.onClick(this, this.onClickReplace);
    // Passed as a function, so the answer is not fixed at the moment the window is created.
    const whyNot = () => whyNotOpen(FunctionOpenType.EquipQuickRefine);
    offer(this, m_btn_develop, whyNot, this.onClickDevelop);
  }

  override onEnable([piece, isWorn, showTop]: Args): void {
    const { m_btn_replace, m_btn_develop } = this.ui.m_btnsComp;
    this.setData(piece, isWorn);
    this.ui.m_showTop.selectedIndex = showTop ? 0 : 1;
    m_btn_replace.title = isWorn ? "替换" : "对比";
    // Both dots are for worn pieces alone; one from the bag is merely compared, and its develop
    // button is hidden below.
    m_btn_replace.m_hasRed.selectedIndex =
      isWorn && EquipMgr.ins.checkBetterEquipByPos(piece.pos) ? 1 : 0;
    m_btn_develop.m_hasRed.selectedIndex =
      isWorn && EquipMgr.ins.checkPosCanRefine(piece.pos) ? 2 : 0;
    m_btn_develop.visible = isWorn;
  }

  /** Exploring puts pieces on by itself. */
  protected override redraw(): void {
    // A worn piece is followed by its slot, so the tips move on to whatever the slot wears now. A
    // piece from the bag is followed by its id, and the tips close once it is gone from there.
    const [{ id, pos }, isWorn, showTop] = this.data;
    const piece = isWorn ? wornAt(pos) : DC.getBagData().getEquip(id);
    if (!piece) return this.close();
    this.data = [piece, isWorn, showTop];
    this.onEnable(this.data);
  }

  private onClickReplace(): void {
    const [piece, isWorn] = this.data;
    const windows = FGUIManager.ins;
    this.close();
    // A worn piece leads to the choice for its slot. One from the bag is set against the piece
    // worn there, which is undefined for an empty slot.
    if (isWorn)
      windows.createOrOpenPanel2(UINameConst.VQEquipExchangeView, { args: piece.pos, showAni });
    else
      windows.createOrOpenPanel2(UINameConst.VQEquipCompareView, {
        args: [piece, wornAt(piece.pos)],
      });
  }

  private onClickDevelop(): void {
    const [{ pos }] = this.data;
    this.close();
    E.ins.event(EventName.VQ_EQUIP_MAIN_OPEN_CLOSE, [
      true,
      EquipTab.Refine,
      enumWindowAniType.None,
      pos,
    ]);
  }
}
