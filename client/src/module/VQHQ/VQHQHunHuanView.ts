/*
 * Runs the page on which soul stones are laid on a plate of the chosen colour, and teaches a new
 * player to do so. The tab controller decides the colour, and redraw derives plate, bag, progress
 * and marks from it. Drops and buttons pass through the pan and the controllers; the answers come
 * back as events, which refresh what has changed. The guide keeps no record of its progress: each
 * step is worked out from the stored data, and a moving hand shows it until the matching event
 * arrives.
 */
import { timer, type Tween, tweenMs, type UIObject } from "../../../../engine";
import type { HorcruxColor } from "../../../message/enums";
import type { HorcruxPlateData } from "../../../message/vq/VQHorcruxMsg";
import { UI_VQHQHunHuanView } from "../../../res/ui/VQHQ/plate";
import { DC, enumBlackboard } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQHQ2PanTbl, VQHQ2StoneLevelTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQHQHunHuanPageCtrl } from "./pageCtrls";
import { centreCells } from "./plateCells";
import { COLOURS } from "./rules/props";
import { soulURL } from "./soulLook";
import { GuideStep, hasPlateNews, shapeOf } from "./VQHQ";
import { VQHQBag } from "./VQHQBag";
import { VQHQCtrl } from "./VQHQCtrl";
import { VQHQDragMgr } from "./VQHQDragMgr";
import { VQHQPan } from "./VQHQPan";

const STONE_SOUND = 10147;
const GUIDE_FLAG = "HQ";
const HAND_MOVE_MS = 1000;
const HAND_REST_MS = 1000;
const HAND_AWAY_MS = 4000;
/** How far it taps from. */
const HAND_NUDGE = 90;
const HINTS = {
  filling: "按住魂石，拖到盘上。点一下能看看它",
  full: "升盘后，盘上的魂石化进盘里，属性都留着",
  whole: "这张盘已经圆满",
};
/** The piles that fill the first plate together: three in a row, and three in a column. */
const FIRST_PILE = 4;
/**
 * Both numbers serve twice: as the position of a pile among the bag's cells, and as the value of
 * shapeOf for the stones in it. The order of the bag has to agree with the shapes, or the hand
 * points at the wrong pile.
 */
const SECOND_PILE = 5;

/** The plates: stones go from the bag to their cells, and a full plate rises. */
export class VQHQHunHuanView extends FUIBase<UI_VQHQHunHuanView> {
  static override ui = UI_VQHQHunHuanView;

  drag!: VQHQDragMgr;
  pan!: VQHQPan;
  bag!: VQHQBag;
  currStep = GuideStep.None;
  /** "guideStep5", "guideStep6" or "guideStep8" while the hand shows the way. */
  handAniName = "";

  private handTween: Tween | undefined;

  get ctrl(): VQHQHunHuanPageCtrl {
    return this.pageCtrl as VQHQHunHuanPageCtrl;
  }

  private get color(): HorcruxColor {
    return COLOURS[this.ui.m_c1.selectedIndex];
  }

  private get plate(): HorcruxPlateData | undefined {
    return DC.selfVo.vq_horcruxData.hsfDic[this.color];
  }

  override onAwake(): void {
    const { ui } = this;
    this.drag = new VQHQDragMgr(ui.m_dragArea, () => this.restHand());
    this.pan = new VQHQPan(ui.m_pan, this);
    this.drag.addTarget({
      ui: ui.m_pan,
      onMove: (stone, data) => this.pan.onDragMove(stone, data),
      onDrop: (stone, data) => this.pan.onDrop(stone, data),
    });
    this.bag = new VQHQBag(this);
    // Turning a tab redraws the page through this listener, so code that sets selectedIndex to
    // another page must not redraw as well.
    ui.m_c1.onChanged(this, this.redraw);
    ui.m_btn_up.onClick(this, this.onLvUp);
    ui.m_btn_attr.onClick(this, this.onShowAttrTip);
    const whyNoStones = () => (this.pan.stoneMap.size > 0 ? undefined : "魂盘上还空着");
    offer(this, ui.m_btn_down, whyNoStones, () => this.pan.quickClearStones());
    offer(this, ui.m_btn_quick, this.whyNoPlace, () => this.pan.quickInstallStones());
    ui.m_btn_form.onClick(this, () => this.onOpenForm(false));
    E.ins
      .on(EventName.VQ_HQ_HP_LV_UP, this, this.onLvUpBack)
      .on(EventName.VQ_HQ_HS_UP, this, this.onHsUp)
      .on(EventName.VQ_HQ_HS_DOWN, this, this.onHsDown)
      .on(EventName.VQ_HQ_NEW_HS_IN_BAG, this, this.onNewStones)
      .on(EventName.VQ_HQ_PAN_DRAG_START, this, () => (ui.m_drag.selectedIndex = 1));
  }

  override onEnable(): void {
    // Opens on a colour the player can lay something of. If the page turns, the listener on m_c1
    // has drawn it; otherwise it is drawn here.
    if (!this.chooseColor()) this.redraw();
    timer.callLater(this, this.startNextStep);
  }

  override onDisable(): void {
    this.letGo();
    this.endGuide();
  }

  override onDestroy(): void {
    this.drag.onDestroy();
    this.pan.onDestroy();
    this.bag.onDestroy();
    super.onDestroy();
  }

  onHsUp(color: HorcruxColor): void {
    SoundUtils.ins.playSoundById(STONE_SOUND);
    this.followPlate();
    if (color === this.color) this.tellFull();
    // The name has to be read before stopHand, which empties it. restHand keeps it while the hand
    // is hidden, so a stone that was dragged with the hand out of the way still completes its
    // step.
    const step = { guideStep5: GuideStep.Step5, guideStep6: GuideStep.Step6 }[this.handAniName];
    if (!step) return;
    this.stopHand();
    this.completeStep(step);
  }

  onLvUp(): void {
    // Remembered now, because currStep may have changed by the time the answer arrives.
    const isTaught = this.currStep === GuideStep.Step8;
    if (isTaught) {
      FGUIManager.ins.closePanel(UINameConst.VQGuideView.uiName);
      this.stopHand();
    }
    // The plate that the server has not raised yet is still full: what comes next follows from its answer.
    this.ctrl.raisePlate(this.color, this.plate?.lv ?? 1, () => {
      // If the guide was ended in the meantime, currStep is None and the late answer must not
      // start it again.
      if (isTaught && this.currStep) this.completeStep(GuideStep.Step8);
    });
  }

  /** The free stones are in the bag. */
  onFreeHsCredit(): void {
    if (!this.chooseColor()) this.redraw();
    this.completeStep(GuideStep.Step3);
  }

  playHandAni(): void {
    const { handAniName } = this;
    // stopHand clears the name along with the tween and the timer, so the name is saved and put
    // back. This also makes the method fit to be called at any moment, by its own timer too.
    this.stopHand();
    this.handAniName = handAniName;
    const { m_list_bag, m_icon, m_btn_up } = this.ui;
    const pile = { guideStep5: FIRST_PILE, guideStep6: SECOND_PILE }[handAniName];
    if (pile !== undefined) {
      const from = middleOf(m_list_bag.cells[pile]);
      // Whoever follows the hand lays the stone on its cells.
      const stone = this.bag.topOf(pile);
      // Without a stone on top, or without a place for it, the hand goes to the middle of the
      // plate's picture instead.
      const place = stone && this.pan.middleFor(stone);
      const to = place ? this.drag.fingerFor(place) : middleOf(m_icon);
      this.playHandMove(from.x, from.y, to.x, to.y);
    } else if (handAniName === "guideStep8") {
      const { x, y } = middleOf(m_btn_up);
      // Start and end differ in y alone: a button whose middle is at 500 is approached from 590.
      this.playHandMove(x, y + HAND_NUDGE, x, y);
    }
  }

  /** In coordinates of the stage. */
  playHandMove(startX: number, startY: number, endX: number, endY: number): void {
    const { m_hand: hand } = this.ui;
    // The hand is a child of this view, so stage points must be converted before they can serve as
    // its position.
    const [start, end] = [this.ui.globalToLocal(startX, startY), this.ui.globalToLocal(endX, endY)];
    hand.setXY(start.x, start.y).visible = true;
    this.handTween = tweenMs.to(hand, { x: end.x, y: end.y }, HAND_MOVE_MS, {
      // This closes the loop: one second of moving, one second of rest, then playHandAni measures
      // everything anew. It runs until stopHand clears both the tween and the timer.
      onComplete: () => timer.once(HAND_REST_MS, this, this.playHandAni),
    });
  }

  refreshIcon(): void {
    // The level's row names a square, and the square names the form of the plate. With panId 2 the
    // picture's name starts with pan/2_ and ends with the colour.
    const row = VQHQ2PanTbl.getCfg(VQHQ2StoneLevelTbl.getCfg(this.plate?.lv || 1)?.square ?? 0);
    this.ui.m_icon.url = soulURL(`pan/${row?.panId ?? 1}_${this.color}`);
    this.ui.m_name.title = `${row?.name ?? ""} ${this.plate?.lv ?? 1}级`;
  }

  refreshPan(): void {
    const { m_pan, m_icon } = this.ui;
    const row = VQHQ2StoneLevelTbl.getCfg(this.plate?.lv ?? 1);
    this.pan.resetPan(this.color, row?.map_id ?? 0, this.plate);
    // Must follow resetPan, since the centring works with the data the pan has just been given.
    this.pan.zoom = centreCells(m_pan, this.pan.data, m_icon);
  }

  private get isFull(): boolean {
    // Asks the controller's record for the colour, not the drawn pan, so it can be answered before
    // the pan is drawn.
    return VQHQCtrl.inst.panData[this.color].isFull();
  }

  /** The first colour of which the bag has a stone. True when that turns the page, which then draws itself. */
  private chooseColor(): boolean {
    const stones = Object.values(DC.selfVo.vq_horcruxData.stoneDic);
    const at = COLOURS.findIndex((color) => stones.some(({ colorArr }) => colorArr[0] === color));
    // The order of COLOURS decides, not that of the bag. With an empty bag findIndex gives -1 and
    // the page stays where it is.
    const turns = at >= 0 && at !== this.ui.m_c1.selectedIndex;
    if (turns) this.ui.m_c1.selectedIndex = at;
    return turns;
  }

  protected override redraw(): void {
    // The held stone is put back first, while the pan still has the data the drag began with;
    // refreshPan replaces it afterwards.
    this.letGo();
    this.refreshPan();
    this.refreshIcon();
    this.followPlate();
    // nextStep looks at the current colour, so turning the page can change what is to be taught,
    // and a running guide is judged afresh.
    if (this.currStep) timer.callLater(this, this.startNextStep);
  }

  /** A stone in the hand lies again where the server has it. */
  letGo(): void {
    // Kept in a local, because endDrag needs the stone after the drag manager has let go of it.
    // The manager's onDestroy serves here as a plain reset too, so it must leave the manager fit
    // for the next drag.
    const { stone } = this.drag;
    if (!stone) return;
    this.drag.onDestroy();
    this.pan.endDrag(stone);
    this.pan.restore();
  }

  /** The bag, the bar and the marks say what lies on the plate. */
  followPlate(): void {
    this.bag.refresh(this.color);
    this.refreshLvUp();
    this.refreshTabRed();
  }

  private refreshPro(): void {
    const pan = VQHQCtrl.inst.panData[this.color];
    // Cells below 0 are not part of the plate. For [[-1, 0], [0, 7]] the bar's maximum is 3.
    const max = pan.arr2.flat().filter((cell) => cell >= 0).length;
    this.ui.m_pro.set({ max, value: pan.getFillCellNum() });
  }

  private refreshTabRed(): void {
    const { m_tab0, m_tab1, m_tab2 } = this.ui;
    // The tabs must stand in the order of COLOURS, which is also the order of the pages of m_c1.
    [m_tab0, m_tab1, m_tab2].forEach((tab, at) => {
      tab.m_red.improves = hasPlateNews(COLOURS[at]);
    });
  }

  private get isTop(): boolean {
    // The highest level is the one without a row after it. A plate that does not exist yet counts
    // as level 1, so the row for level 2 is asked for.
    return !VQHQ2StoneLevelTbl.getCfg((this.plate?.lv ?? 1) + 1);
  }

  private refreshLvUp(): void {
    this.refreshPro();
    const { m_btn_up } = this.ui;
    m_btn_up.visible = !this.isTop;
    m_btn_up.grayed = !this.isFull;
    m_btn_up.m_red.improves = this.isFull;
    // Fullness is tested first: a plate at the highest level still asks for stones until its last
    // cell is filled, and is called complete after that.
    this.ui.m_hint.text = HINTS[!this.isFull ? "filling" : this.isTop ? "whole" : "full"];
  }

  private tellFull(): void {
    if (this.isFull) FloatEffect.upItems(this.isTop ? "魂盘圆满了" : "魂盘摆满了，可以升盘");
  }

  private onLvUpBack(color: HorcruxColor): void {
    // The answer may concern a colour that is no longer on show. Then the page is left alone, but
    // the message and the form still tell of the plate that rose.
    if (color === this.color) {
      this.redraw();
      this.ui.m_rise.play();
    }
    FloatEffect.upItems(`魂盘升到${DC.selfVo.vq_horcruxData.hsfDic[color].lv}级，又空出了新的格子`);
    this.onOpenForm(true, color);
  }

  private onHsDown(): void {
    this.followPlate();
    // Taking a stone off can lead the guide back: when the only stone laid leaves the plate, the
    // second step gives way to the first.
    if (this.currStep) timer.callLater(this, this.startNextStep);
  }

  private onNewStones(): void {
    this.refreshTabRed();
    // While a stone is held, the piles stay as they are. They catch up with the next followPlate.
    if (!this.drag.stone) this.bag.refresh(this.color);
  }

  private onShowAttrTip(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQPropDetailView, {
      args: DC.selfVo,
      showAni: enumWindowAniType.Scale,
    });
  }

  /**
   * Gives the reason why quick laying is not possible, or undefined when it is. It is handed to
   * offer unbound, so it relies on being called with the view as this. The tests go from the
   * plainest reason to the costliest, and the search for a place comes last.
   */
  private whyNoPlace(): string | undefined {
    const { data } = this.pan;
    const stones = this.pan.getAvailableStones();
    if (this.isFull) return "已经摆满了";
    if (stones.length === 0) return "袋子里没有这种颜色的魂石";
    const fits = stones.some((stone) => data.findBestPlaceForStone(data.arr2, stone));
    return fits ? undefined : "剩下的空格，袋子里的都放不进";
  }

  /** With `isNew`, it shows the step to the plate that has just been reached. */
  private onOpenForm(isNew: boolean, color = this.color): void {
    const { lv = 1 } = DC.selfVo.vq_horcruxData.hsfDic[color] ?? {};
    const { square = 1 } = VQHQ2StoneLevelTbl.getCfg(lv) ?? {};
    const before = VQHQ2StoneLevelTbl.getCfg(lv - 1)?.square;
    // Several levels can share one form. If levels 3 and 4 both have square 2, the rise to 4 opens
    // nothing; if level 5 has square 3, the rise to 5 opens the panel. A press on the form button
    // passes false and skips this test.
    if (isNew && before === square) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQPanFormView, {
      args: [color, isNew],
      showAni: enumWindowAniType.Scale,
    });
  }

  /** Until the page is shown again. */
  private endGuide(): void {
    this.stopHand();
    this.currStep = GuideStep.None;
    DC.setCommonState(enumBlackboard.GuideState, false, GUIDE_FLAG);
  }

  private completeStep(_step: GuideStep): void {
    this.currStep = GuideStep.None;
    timer.callLater(this, this.startNextStep);
  }

  /** What is to be taught follows from what the player has done. */
  private startNextStep(): void {
    this.stopHand();
    this.currStep = this.nextStep();
    const isTeaching = this.currStep !== GuideStep.None;
    // Set on every pass, so the flag is also taken back when nothing is left to teach.
    DC.setCommonState(enumBlackboard.GuideState, isTeaching, GUIDE_FLAG);
    const { curId } = DC.selfVo.vq_horcruxData;
    switch (this.currStep) {
      case GuideStep.Step3:
        VQHQCtrl.inst.sendGetFreeHs(curId, () => this.endGuide());
        break;
      case GuideStep.Step5:
      case GuideStep.Step6:
      case GuideStep.Step8:
        // Joined from the enum's number: Step5 must have the value 5 to give "guideStep5", the key
        // under which playHandAni and onHsUp look it up.
        this.handAniName = `guideStep${this.currStep}`;
        this.playHandAni();
    }
  }

  /**
   * The order of the tests matters. The free stones come first, any plate above level 1 ends the
   * teaching, and a full plate asks to be raised before the stones on it are counted.
   */
  private nextStep(): GuideStep {
    const { isGetReward3To1, hsfDic, stoneDic } = DC.selfVo.vq_horcruxData;
    if (!isGetReward3To1) return GuideStep.Step3;
    const plates = Object.values(hsfDic);
    if (plates.some(({ lv }) => lv > 1)) return GuideStep.None;
    if (this.isFull) return GuideStep.Step8;
    // Stones laid are counted over all colours, but piles in the bag only for the colour on show.
    // No stone laid and a first pile in the bag gives Step5; exactly one laid, of the first shape,
    // gives Step6 if the second pile is there; two laid give None.
    const laid = plates.flatMap(({ storeArr }) => storeArr);
    const hasPile = (pile: number) =>
      Object.values(stoneDic).some(
        ({ cfgId, colorArr }) => shapeOf(cfgId) === pile && colorArr[0] === this.color,
      );
    if (laid.length === 0 && hasPile(FIRST_PILE)) return GuideStep.Step5;
    const isFirstLaid = laid.length === 1 && shapeOf(laid[0].cfgId) === FIRST_PILE;
    return isFirstLaid && hasPile(SECOND_PILE) ? GuideStep.Step6 : GuideStep.None;
  }

  /** The player has understood: the hand makes way, and comes back if nothing follows. */
  private restHand(): void {
    const { handAniName } = this;
    this.stopHand();
    // Put back for two readers: onHsUp recognises the step by it, and playHandAni needs it when
    // the timer brings the hand back after four seconds.
    this.handAniName = handAniName;
    if (handAniName) timer.once(HAND_AWAY_MS, this, this.playHandAni);
  }

  private stopHand(): void {
    this.handTween?.stop();
    this.handTween = undefined;
    this.handAniName = "";
    this.ui.m_hand.visible = false;
    // The pause between two moves and the longer wait of restHand both use playHandAni as their
    // callback, so this one call clears either.
    timer.clear(this, this.playHandAni);
  }
}

/**
 * The centre in stage coordinates, as playHandMove expects: x 100 with width 40 gives 120.
 */
function middleOf(thing: UIObject): { x: number; y: number } {
  const { x, y, width, height } = thing.localToGlobalRect();
  return { x: x + width / 2, y: y + height / 2 };
}
