/*
 * Lets the player knock at his small stone until its last sign is out, then shows what it was
 * worth. A knock is only a request: the answer changes the packet, the event calls `refresh`, and
 * that compares the new count with the old one before it plays anything. `stone` is the state last
 * drawn, and the pictures, the worth and the words are all read from it. After the last sign a
 * timer leads to the result.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { PavilionAction } from "../../../message/enums";
import type { GambleSmallStoneData } from "../../../message/vq/gambleStone";
import { UI_VQGambleStoneOperateView2 } from "../../../res/ui/VQGambleStone";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGambleSmallJadeTbl, VQGambleSmallStoneTbl, VQGambleStoneDialogTbl } from "../../tbl";
import { CuttingTable } from "../VQGambleStoneCommon/CuttingTable";
import { VQRedPacketRainMgr } from "../VQRedPacketRain/VQRedPacketRainMgr";
import { pavilionStone, settingsOf } from "./rules";
import { VQGambleStoneNet } from "./VQGambleStoneNet";

/** The jade has come out, and has been looked at. */
const RESULT_MS = 2600;
const CUT_WORDS = "切好了，钱在信里";

/** The player cuts his stone from the pavilion. What it is worth comes by mail, also if he does not. */
export class VQGambleStoneOperateView2 extends FUIBase<UI_VQGambleStoneOperateView2> {
  static override ui = UI_VQGambleStoneOperateView2;

  private table!: CuttingTable;
  private stone: GambleSmallStoneData | undefined;

  override onAwake(): void {
    const { ui } = this;
    // Functions, because no stone is set yet when the table is built. They read `stone` at the
    // moment a picture is wanted.
    const pictures = {
      stone: (step: number) => VQGambleSmallStoneTbl.getIcon2(this.stone?.gsId ?? 0, step),
      jade: () => VQGambleSmallJadeTbl.getIcon(this.stone?.gjId ?? 0),
    };
    this.table = new CuttingTable(ui.m_stage, this, pictures, settingsOf().hitnumber);
    ui.m_btn_knock.onClick(this, this.knock);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GAMBLE_STONE_TAO_BAO_GE_DATA_CHANGED, this, this.refresh);
    const packet = VQRedPacketRainMgr.ins.getTaoBaoGeData()?.one;
    this.stone = packet && pavilionStone(packet);
    if (!packet || !this.stone) return this.close();
    const { signs, count } = this.stone;
    // `signs` holds all of the stone's signs from the start, and `count` tells how many have been
    // knocked out. With 5 signs and a count of 2, only the first two are laid.
    this.table.lay(signs.slice(0, count), count > 0 ? this.worth : undefined);
    if (count > 0) this.speak();
    this.ui.m_time.until(packet.eT, {
      ended: CUT_WORDS,
      onEnd: () => (this.ui.m_btn_knock.visible = false),
    });
    this.showRest();
  }

  /**
   * `jiazhiArr` has one value for each knock, so after the third knock index 2 is read. Before the
   * first it is 0.
   */
  private get worth(): number {
    const { jiazhiArr = [], count = 0 } = this.stone ?? {};
    return count > 0 ? jiazhiArr[count - 1] : 0;
  }

  /** After the last knock the result comes by itself. */
  private showRest(): void {
    // Both callers have made sure that there is a stone.
    const { signs, count } = this.stone!;
    this.ui.m_btn_knock.visible = count < signs.length;
    // A stone already cut to the end when the view opens goes on to its result in the same way.
    if (count < signs.length) return;
    this.ui.m_time.stop(CUT_WORDS);
    timer.once(RESULT_MS, this, this.showResult);
  }

  private knock(): void {
    const guid = VQRedPacketRainMgr.ins.getTaoBaoGeData()?.one.guid;
    if (guid)
      VQGambleStoneNet.ins.send(eCmdType.gambleStone4, {
        value: [PavilionAction.Knock],
        strvalue: [guid],
      });
  }

  private refresh(): void {
    // Has to be read before `stone` is replaced, or no knock would ever look new.
    const before = this.stone?.count ?? 0;
    const packet = VQRedPacketRainMgr.ins.getTaoBaoGeData()?.one;
    this.stone = packet && pavilionStone(packet);
    if (!this.stone) return this.close();
    const { signs, count } = this.stone;
    // The same count brings no new sign. Going on would play the last knock again and set the
    // result timer anew.
    if (count === before) return;
    this.table.knock(signs.slice(0, count), this.worth, () => this.speak());
    this.showRest();
  }

  /** About the newest sign. */
  private speak(): void {
    const { signs, count } = this.stone!;
    this.ui.m_words.text = VQGambleStoneDialogTbl.getCfg(signs[count - 1])?.dialog ?? "";
  }

  private showResult(): void {
    const { gjId, setId } = this.stone!;
    // `worth` is still read after this, so closing must leave `stone` in place.
    this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneJieGuoConfirmView, {
      args: {
        icon: VQGambleSmallJadeTbl.getIcon(gjId),
        name: VQGambleSmallJadeTbl.getCfg(gjId)?.pic ?? "",
        worth: this.worth,
        price: settingsOf(setId).buy_smallstone[0][1],
        words: "钱寄到信里了，记得去拿。",
      },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}
