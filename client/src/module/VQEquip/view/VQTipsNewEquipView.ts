import { clock, timer } from "../../../../../engine";
import { FunctionOpenType } from "../../../../message/enums";
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { EquipPos } from "../../../../message/game/UserEquipMsg";
import { UI_VQTipsNewEquipView } from "../../../../res/ui/VQEquip";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { ItemMgr } from "../../item/ItemMgr";
import { afterPopup } from "../../popup/afterPopup";
import { PopupCtrl } from "../../popup/PopupCtrl";
import type { VQTipsNewEquipData } from "../../Tips/records/items";
import { TipsBase } from "../../Tips/TipsBase";
import { isCelebration, VQFloatPromptCtrl } from "../../VQFloatPromptItem/VQFloatPromptCtrl";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { MainViewState } from "../../../VQDefines";
import { showPiece } from "../equipCells";
import { EquipMgr } from "../EquipMgr";
import { gradeOf } from "../rules/suits";
import { askToPutOn, wornAt } from "../slots";
import { scoreGain, scoreOf, signed } from "./scoreGain";

const OFFER_SECONDS = 3;
/** What may lie over the offer, beside celebrations. */
const COVERS = [UINameConst.VQDialogView, UINameConst.VQGuideView, UINameConst.VQEquipCompareView];

/** Exploring puts pieces on by itself too, and others are broken up meanwhile. */
const isWorthIt = (piece: EquipGS2C): boolean =>
  DC.getBagData().getEquip(piece.id) !== null && EquipMgr.ins.judgeEquipIsBetter(piece);

const isOpening = ({ uiName }: UIInfo): boolean =>
  FGUIManager.ins.getPanel(String(uiName))?.isOpening === true;

/** Offers the better pieces of a drop one by one, each for a few seconds. */
export class VQTipsNewEquipView extends TipsBase<UI_VQTipsNewEquipView, VQTipsNewEquipData> {
  static override ui = UI_VQTipsNewEquipView;
  protected override readonly follows = [EventName.VQ_DECOMPOSE_EQUIP];

  private waiting: EquipGS2C[] = [];
  private newEquip: EquipGS2C | undefined;
  private oldEquip: EquipGS2C | undefined;
  private secondsLeft = OFFER_SECONDS;
  private readonly replaced: EquipPos[] = [];
  private readonly oldEquips: (EquipGS2C | undefined)[] = [];

  override onAwake(): void {
    this.ui.m_btn_puton.onClick(this, this.onClickPuton);
    this.ui.m_close.onClick(this, this.closePanel);
    this.ui.m_close.max = OFFER_SECONDS;
  }

  override onEnable(record: VQTipsNewEquipData): void {
    super.onEnable(record);
    E.ins
      .on(EventName.EQUIP_CHANGE, this, this.onEquipChange)
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.checkPause);
    timer.frameLoop(1, this, this.countDown);
    this.waiting = [...record.newEquips];
    this.checkPause();
    this.offerNext();
  }

  override onDisable(): void {
    this.newEquip = this.oldEquip = undefined;
    if (this.replaced.length === 0) return;
    const args: [EquipPos[], (EquipGS2C | undefined)[]] = [
      this.replaced.splice(0),
      this.oldEquips.splice(0),
    ];
    afterPopup(UINameConst.VQEquipReplace, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipReplace, {
        args,
        isActiveOpen: false,
        isAwaited: false,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  /** The one on offer may have been put on while the line was down, or broken up. */
  protected override redraw(): void {
    this.onEquipChange();
  }

  private offerNext(): void {
    const { ui } = this;
    this.waiting = this.waiting.filter(isWorthIt);
    const piece = (this.newEquip = this.waiting.shift());
    if (!piece) return this.closePanel();
    this.oldEquip = wornAt(piece.pos)?.copyOne();
    ui.m_close.value = this.secondsLeft = OFFER_SECONDS;
    showPiece(ui.m_item, piece);
    ui.m_tipBg.quality = gradeOf(piece);
    ui.m_name.text = ItemMgr.getItemName(piece.cfgId);
    this.showScore();
  }

  /** A companion who has joined since, or a new level, makes a piece worth more. */
  private showScore(): void {
    const { ui, newEquip: piece } = this;
    if (!piece) return;
    ui.m_score.text = StringUtils.convertNum(scoreOf(piece));
    ui.m_gain.text = signed(scoreGain(piece));
  }

  private countDown(): void {
    // The main view comes back from a fight without a word.
    this.checkPause();
    // Over a lost line no tap gets through, and whatever the step has brought besides comes first.
    const isHeldUp = GSMIns.isReconnecting || PopupCtrl.ins.isBusy;
    if (this.ui.m_c1.selectedPage === "paused" || isHeldUp) return;
    this.secondsLeft = Math.max(0, this.secondsLeft - clock.deltaSeconds);
    if (this.secondsLeft === 0) this.closePanel();
    else this.ui.m_close.value = this.secondsLeft;
  }

  /** The time stands still during a story, and while the offer is covered. */
  private checkPause(): void {
    const main = FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName);
    const state = main?.ui.m_c1.selectedIndex;
    // Quick exploration puts the main view away as well, and brings most offers.
    const isAway =
      (state === MainViewState.Hidden || state === MainViewState.Away) &&
      !E.ins.hasListener(EventName.VQ_FAST_BOOM_SPENT);
    // It is to be seen alone. An offer that has come after it, or before a fight, waits until that is over.
    const isTaken =
      VQFloatPromptCtrl.ins.showsFind ||
      PopupCtrl.ins.isShowing ||
      isOpening(UINameConst.VQTreasureBattleView) ||
      FGUIManager.ins.pageNameOrderList.some(
        (name) => isCelebration(name) || FGUIManager.fightPanelArr.includes(name),
      );
    const isCovered = isTaken || COVERS.some(isOpening) || FGUIManager.ins.hasOpenedOver(this.ui);
    const { m_c1: run } = this.ui;
    const wasPaused = run.selectedPage === "paused";
    run.selectedPage = isAway || isCovered ? "paused" : "running";
    if (wasPaused && !isAway && !isCovered) this.showScore();
    this.ui.visible = !isTaken;
  }

  private onClickPuton(): void {
    const piece = this.newEquip;
    if (!piece) return;
    if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.EquipCompare)) {
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipCompareView, {
        args: [piece, wornAt(piece.pos)],
      });
    } else {
      askToPutOn(this, piece);
    }
    // The answer, or the comparison's script, must not come too late.
    this.secondsLeft = OFFER_SECONDS;
    E.ins.event(EventName.VQ_CLICK_QUICK_WEAR_BTN);
  }

  private onEquipChange(): void {
    const piece = this.newEquip;
    if (!piece) return this.closePanel();
    if (isWorthIt(piece)) return;
    // It may have been broken up instead.
    if (wornAt(piece.pos)?.id === piece.id) {
      this.replaced.push(EquipPos.with({ idx: piece.pos, equArr: [piece] }));
      this.oldEquips.push(this.oldEquip);
    }
    this.offerNext();
  }
}
