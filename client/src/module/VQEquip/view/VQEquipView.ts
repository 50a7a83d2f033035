/*
 * Draws the worn pieces in two lists, with their marks, the equipment's combat power and the
 * lineup, and opens the neighbouring windows. Marks are first gathered into maps by slot number,
 * and `renderSlot` reads them from there, so they must be refreshed before the lists are drawn.
 * `redraw` runs all of it through `refresh` and `showFormation`. The level last drawn for each
 * slot is remembered as well, which is how a redraw notices that a slot has been refined and plays
 * the hammer animation.
 */
import type { UIObject } from "../../../../../engine";
import { eCmdType } from "../../../../message/commands";
import { FuncModuleEnum, FunctionOpenType } from "../../../../message/enums";
import { HERO_ID } from "../../../../message/lineup";
import { type EquipSlot, UI_VQEquipView } from "../../../../res/ui/VQEquip";
import { ask } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { SoundUtils } from "../../../manager/SoundUtils";
import { type ShowProp, VQPropTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { isNeedShowRZQiPao, recordShowRZQiPao, RZQiPaoTypeEm } from "../../../VQDefines";
import { whyNotOpen } from "../../VQFunctionOpen/whyNotOpen";
import { showLineupPlace } from "../../VQPet/lineupPlace";
import { VQPropMgr } from "../../VQProp/VQPropMgr";
import { openModuleProps } from "../../VQPropDetail/openModuleProps";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { showSlot } from "../equipCells";
import { type EquipData, EquipPosType } from "../EquipData";
import { EquipMgr } from "../EquipMgr";
import { RefineAction } from "../rules/refine";
import { ownSlots } from "../slots";

const ANVIL_SOUND = 10158;
const showAni = enumWindowAniType.Scale;

/**
 * Whatever can alter a mark, the power, a level or the lineup belongs in this list; each of these
 * leads to a full redraw.
 */
const CHANGES = [
  EventName.EQUIP_CHANGE,
  EventName.UPDATE_BAG,
  EventName.CURRENCY_NUM_CHANGED,
  EventName.VQ_EQUIP_REFINE_ANSWERED,
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.VQ_ROLE_GRADE_CHANGED,
  EventName.DEPUTY_POS_DATA_CHANGED,
  EventName.VQ_FASHION_NEW_WEAR_CHANGE,
] as const;

/** The first page of the equipment screen: what the hero wears, and the ways to better it. */
export class VQEquipView extends FUIBase<UI_VQEquipView> {
  static override ui = UI_VQEquipView;
  protected override readonly follows = CHANGES;

  /** The hero's attributes, in the order in which they are shown. */
  showProps: ShowProp[] = [];

  // By slot number.
  private readonly betterMarks = new Map<number, boolean>();
  private readonly refineMarks = new Map<number, boolean>();
  /**
   * The level each slot had when it was last drawn; a slot without an entry has not been drawn
   * since the window was opened.
   */
  private readonly shownLevels = new Map<number, number>();

  protected override redraw(): void {
    this.refresh();
    this.showFormation();
  }

  refresh(): void {
    // Here the better marks are gathered without drawing. The next call draws the lists once, when
    // both sets of marks are up to date; in the opposite order the cells would show old better
    // marks.
    this.refreshMarkEquipBetter();
    this.refreshMarkEquipRefine(true);
    this.refreshPower();
  }

  refreshMarkEquipBetter(refreshList = false): void {
    for (const { idx } of ownSlots())
      this.betterMarks.set(idx, EquipMgr.ins.checkBetterEquipByPos(idx));
    if (refreshList) this.refreshEquipList();
  }

  refreshMarkEquipRefine(refreshList = false): void {
    for (const { idx } of ownSlots())
      this.refineMarks.set(idx, EquipMgr.ins.checkPosCanRefine(idx));
    if (refreshList) this.refreshEquipList();
  }

  refreshEquipList(): void {
    const render = (entry: EquipData, cell: EquipSlot) => this.renderSlot(entry, cell);
    // The click handlers index into the same unfiltered arrays, so the order here must stay that
    // of `getEquipPosArr`.
    this.ui.m_list_equip.setData(DC.getEquipPosArr(EquipPosType.Attack), render);
    this.ui.m_list_equip2.setData(DC.getEquipPosArr(EquipPosType.Defence), render);
    this.ui.m_rzQiPao.visible = false; // comes with the button that it points at
    this.refreshRefineBtn();
  }

  refreshRefineBtn(): void {
    const { m_btn_refine, m_hint, m_rzQiPao } = this.ui;
    // The hint takes the place of the button, so exactly one of the two is visible.
    m_btn_refine.visible = EquipMgr.ins.hasRefinePos();
    m_hint.visible = !m_btn_refine.visible;
    // This method can turn the bubble on but not off. `refreshEquipList` hides it beforehand, and
    // a tap on the button hides it too.
    if (m_btn_refine.visible && isNeedShowRZQiPao(RZQiPaoTypeEm.Equip)) m_rzQiPao.visible = true;
  }

  refreshPower(): void {
    // Smaller `sort` values come first.
    this.showProps = VQPropTbl.getShowProps(VQPropMgr.getLocalHeroFinalProp()).sort(
      (a, b) => a.sort - b.sort,
    );
    const power = VQPropMgr.getModPower(FuncModuleEnum.Equip, DC.selfVo);
    this.ui.m_fight.text = `战力   ${StringUtils.convertNum(power)}`;
  }

  showFormation(): void {
    const { m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6, m_isFull } = this.ui.m_formationPos;
    const places = DC.selfVo.deputyData.deputyPosArr;
    // The hero takes the first place, and the deputies fill the other five in order: `m_pos4`
    // stands at index 2 of the array below and shows the third deputy. A place without a deputy is
    // passed as undefined.
    showLineupPlace(m_pos1, { id: HERO_ID, cfgId: 0 });
    [m_pos2, m_pos3, m_pos4, m_pos5, m_pos6].forEach((cell, at) =>
      showLineupPlace(cell, places.at(at)?.deputy),
    );
    // Read after the loop, because drawing the last place settles whether it is visible.
    m_isFull.selectedIndex = Number(m_pos6.visible);
  }

  playAni(cell: EquipSlot): void {
    // The hook is set before the animation starts, so that the sound is in place when the
    // animation reaches its "go" label.
    cell.m_t0.setHook("go", () => SoundUtils.ins.playSoundById(ANVIL_SOUND));
    cell.m_t0.play();
    ResManager.getResAndPlayGloader(cell.m_ani, "VQEffectCultivationPlayerLp", "Effect");
  }

  onClickDetail(): void {
    openModuleProps(FuncModuleEnum.Equip);
  }

  onClickRefine(): void {
    ask(this, eCmdType.EquipRefine, { value: [RefineAction.All], quiet: true });
    // The bubble is recorded as shown only if it was visible at the tap; otherwise a plain refine
    // would use it up unseen.
    if (!this.ui.m_rzQiPao.visible) return;
    recordShowRZQiPao(RZQiPaoTypeEm.Equip);
    this.ui.m_rzQiPao.visible = false;
  }

  override onAwake(): void {
    const { ui } = this;
    const windows = FGUIManager.ins;
    // Ties a button to the function that unlocks it. The condition is passed as a function, so it
    // can be asked for again after a function has opened.
    const onceOpen = (id: FunctionOpenType, button: UIObject, open: () => void) =>
      offer(this, button, () => whyNotOpen(id), open);
    // The entry is looked up at the tap rather than kept from the last drawing, so a slot that has
    // changed since opens with its present piece.
    ui.m_list_equip.onClickItem(this, (_, at) =>
      openSlot(DC.getEquipPosArr(EquipPosType.Attack)[at]),
    );
    ui.m_list_equip2.onClickItem(this, (_, at) =>
      openSlot(DC.getEquipPosArr(EquipPosType.Defence)[at]),
    );
    ui.m_btn_refine.onClick(this, this.onClickRefine);
    ui.m_btn_detail.onClick(this, this.onClickDetail);
    ui.m_btn_bag.onClick(this, () => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BAG_MAIN_VIEW, [true]));
    onceOpen(FunctionOpenType.Gem, ui.m_btn_gem, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW, [true]),
    );
    onceOpen(FunctionOpenType.YaoMingLu, ui.m_btn_yml, () =>
      windows.createOrOpenPanel2(UINameConst.VQYaoMingLuMainView),
    );
    onceOpen(FunctionOpenType.EquipMark, ui.m_mark, () =>
      E.ins.event(EventName.VQ_EQUIP_MARK_VIEW, []),
    );
    onceOpen(FunctionOpenType.EquipQuickRefine, ui.m_btn_resonace, () =>
      windows.createOrOpenPanel2(UINameConst.VQEquipResonanceView, { showAni }),
    );

    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_btn_refine.m_red, VQReddotConst.equipRefine);
    dots.bindReddot(ui.m_btn_resonace.m_red, VQReddotConst.refineResonace);
    dots.bindReddot(ui.m_btn_bag.m_red, VQReddotConst.campsiteBagEquipDecompose);
    dots.bindReddot(ui.m_btn_gem.m_red, VQReddotConst.gem);
    dots.bindReddot(ui.m_btn_yml.m_red, VQReddotConst.yaoMingLu);
    dots.bindReddot(ui.m_mark.m_red, VQReddotConst.equipMark);
  }

  override stepsAhead(): (() => void)[] {
    // The same two parts as in `redraw`, given out separately so that they can be run one at a
    // time.
    return [() => this.refresh(), () => this.showFormation()];
  }

  override onEnable(): void {
    // Forgets the levels of the last visit, so that steps gained while the window was closed do
    // not set off the animation on opening.
    this.shownLevels.clear();
    this.redraw();
  }

  private renderSlot({ equipPos }: EquipData, cell: EquipSlot): void {
    const { idx, level } = equipPos;
    const hasBetter = this.betterMarks.get(idx) === true;
    showSlot(cell, equipPos);
    cell.m_better.visible = hasBetter;
    // One dot serves both reasons: a better piece at hand, or a refine step that can be taken.
    cell.m_equip.setRed(false, hasBetter || this.refineMarks.get(idx) === true);
    // A slot drawn at level 4 that now has level 5 plays the animation. On the first drawing the
    // level is compared with itself, so nothing plays.
    if (level > (this.shownLevels.get(idx) ?? level)) this.playAni(cell);
    // Stored after the comparison; stored before it, the level would never appear to rise.
    this.shownLevels.set(idx, level);
  }
}

/**
 * A slot with a piece opens its tips, marked as worn. An empty one has nothing to show and goes
 * straight to the choice of pieces, which takes the slot number instead.
 */
function openSlot({ equipPos: { idx, equArr } }: EquipData): void {
  const piece = equArr.at(0);
  if (piece)
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipTipsView, { args: [piece, true, true] });
  else FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipExchangeView, { args: idx, showAni });
}
