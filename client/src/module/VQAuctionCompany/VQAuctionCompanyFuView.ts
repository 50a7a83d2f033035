/*
 * Sends the day's draw, shakes the vase and then opens the result view. Control runs from draw
 * through the answer to showResult, which is called by the end of the shake or by the closing of
 * this window, whichever comes first. The flag isDrawing is set from the answer until the result
 * and keeps the two from both opening it.
 */
import { Skeleton, SkeletonEvent } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { SoundEnum } from "../../../message/enums";
import { UI_VQAuctionCompanyFuView } from "../../../res/ui/VQAuctionCompanyFu";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQAuctionCompanyFuTbl } from "../../tbl";
import { whyNoDraw } from "./rules";
import { VQAuctionCompanyCtrl } from "./VQAuctionCompanyCtrl";

const VASE = "dynamic/skin/gacha/vase";
const SHAKE = "idle1_a5";
const SHAKE_SOUND = 10074;

/** Draws the day's lot. */
export class VQAuctionCompanyFuView extends FUIBase<UI_VQAuctionCompanyFuView> {
  static override ui = UI_VQAuctionCompanyFuView;

  private readonly vase = new Skeleton(VASE);
  private isDrawing = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_pos.addChild(this.vase);
    this.vase.setXY(0, 260).scale = 1.3; // its flame ends below the words
    offer(this, ui.m_btn_draw, () => whyNoDraw(VQAuctionCompanyCtrl.ins.fortune), this.draw);
    ui.m_btn_look.onClick(this, openResult);
    ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override onEnable(): void {
    this.vase.play("idle_a", true);
    this.redraw();
  }

  /** Whoever leaves before the vase has shaken sees his lot at once. */
  override onDisable(): void {
    super.onDisable();
    this.showResult();
  }

  protected override redraw(): void {
    const { ui } = this;
    const today = VQAuctionCompanyFuTbl.getCfg(VQAuctionCompanyCtrl.ins.fortune);
    // The lot can be known while the vase still shakes, so isDrawing holds its name back. Without
    // a lot this is undefined rather than false, hence the strict comparison below.
    const isTold = today && !this.isDrawing;
    ui.m_hint.text = isTold ? `今天抽过了：${today.name}` : "一天一签，落签无悔";
    ui.m_btn_draw.show(VQAuctionCompanyFuTbl.getAllCfg()[0]?.pay[0]);
    // Whoever has closed his lot may still tell of it.
    ui.m_btn_look.visible = isTold === true;
    ui.m_btn_draw.visible = !ui.m_btn_look.visible;
  }

  private draw(): void {
    if (this.isDrawing) return;
    // The cost is checked against the first row, the same one whose price the button shows.
    const [row] = VQAuctionCompanyFuTbl.getAllCfg();
    if (!DC.chkItemCostEnough(row.pay)) return;
    // The controller is the asker, not this window, and the answer may find the window closed.
    // Then the lot opens without the shake.
    ask(VQAuctionCompanyCtrl.ins, eCmdType.ac_fu, {}, () => {
      if (!this.isOpening) return openResult();
      this.isDrawing = true;
      this.redraw();
      this.vase.once(SkeletonEvent.STOPPED, this, this.showResult);
      this.vase.play(SHAKE, false, true);
      SoundUtils.ins.playSoundById(SHAKE_SOUND);
    });
  }

  private showResult(): void {
    if (!this.isDrawing) return;
    // Cleared before anything else happens, so that a second call, be it from the animation or
    // from onDisable, stops at the guard above.
    this.isDrawing = false;
    this.redraw();
    this.vase.play("idle_a", true);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_LOTTERY_POP);
    openResult();
  }
}

function openResult(): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyFuResultView, {
    showAni: enumWindowAniType.Scale,
    destroyOther: false,
  });
}
