/*
 * Shows a stone on the bench and its signs appearing blow by blow. For the owner each blow is a
 * request, and the answer returns through the history event as a new state of the record. A
 * watcher has all signs from the start and is shown one more whenever the countdown runs out. Both
 * ways meet in _refresh, which compares the visible signs with those last drawn, plays a blow if
 * there are more, and restarts the countdown until all knocks are done.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { TradeRecordAction } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { cEmail } from "../../../message/vq/auctionData";
import type { GambleAuctionBase } from "../../../message/vq/gambleStone";
import { UI_VQGambleStoneAuctionOperateView } from "../../../res/ui/VQGambleStoneAuction";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQGambleAuctionTbl, VQGambleStoneDialogTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { CuttingTable } from "../VQGambleStoneCommon/CuttingTable";
import { auctionPictures } from "./auctionPictures";
import { stoneOf, VQGambleStoneAuctionData } from "./VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "./VQGambleStoneAuctionNet";

type Stone = Plain<GambleAuctionBase>;

const READY_SOUND = 10150;
/** The jade has come out, and has been looked at. */
const RESULT_MS = 2600;
const CUTTING_HEIGHT = 1500;
/** Without the button. */
const WATCHED_HEIGHT = 1290;

/** A stone on the bench: the buyer cuts his own, others may watch how it went. */
export class VQGambleStoneAuctionOperateView extends FUIBase<UI_VQGambleStoneAuctionOperateView> {
  static override ui = UI_VQGambleStoneAuctionOperateView;

  /**
   * Only a record carries the emailGuid that a knock needs; a bare stone can merely be looked at.
   */
  _mail!: cEmail | Stone;
  _watchMode = false;
  _stone!: Stone;
  /** All knocks that are left are due by then. */
  _eT = 0;
  /** Knocks that have been shown to a watcher. */
  _hitCount = 0;
  /** The newest sign; -1 when the stone was laid down, none before. */
  _aniIndex: number | undefined;

  private readonly auction = VQGambleStoneAuctionData.ins;
  private table!: CuttingTable;
  /**
   * How many signs the last _refresh drew. A refresh that brings no further sign therefore plays
   * no blow.
   */
  private shown = 0;

  private get signs(): number[] {
    return this._watchMode ? this._stone.signs.slice(0, this._hitCount) : this._stone.signs;
  }

  private get worth(): number {
    // For a watcher the value follows the blows shown: after three it is jiazhiArr[2], and before
    // the first it is the fundamentalvalue. The owner sees jiazhi, or the last entry of jiazhiArr
    // while jiazhi is 0.
    const { jiazhi, jiazhiArr, gaId } = this._stone;
    if (!this._watchMode) return jiazhi || (jiazhiArr.at(-1) ?? 0);
    const base = VQGambleAuctionTbl.getCfg(gaId)?.fundamentalvalue ?? 0;
    return this._hitCount > 0 ? jiazhiArr[this._hitCount - 1] : base;
  }

  override onAwake(): void {
    const { ui } = this;
    const { hitnumber } = this.auction.settingCfg;
    // A callback, because _stone is set only in onEnable and replaced with each reply.
    const pictures = auctionPictures(() => this._stone);
    this.table = new CuttingTable(ui.m_stage, this, pictures, hitnumber);
    ui.m_btn_knock.onClick(this, this.knock);
    ui.m_t0.setHook("go", () => SoundUtils.ins.playSoundById(READY_SOUND));
  }

  override onEnable([record, watchMode]: [record: cEmail | Stone, watchMode: boolean]): void {
    const { ui, auction } = this;
    this._mail = record;
    this._watchMode = watchMode;
    // A record has no signs of its own, so this key tells the two kinds apart.
    this._stone = "signs" in record ? record : stoneOf(record)!;
    this._hitCount = 0;
    this._aniIndex = undefined;
    ui.m_btn_knock.visible = ui.m_hint.visible = !watchMode;
    ui.m_window.height = watchMode ? WATCHED_HEIGHT : CUTTING_HEIGHT;
    // Needs _watchMode, _stone and _hitCount to be set already, since signs is computed from them.
    // With 5 knocks in all, 2 done and 10 seconds each, 3 are left and _eT lies 30 seconds ahead.
    const left = auction.settingCfg.hitnumber - this.signs.length;
    this._eT = ServerTime.serverTime + left * auction.autoKnockTime;
    E.ins.on(EventName.VQ_GAMBLE_STONE_AUCTION_HISTORY, this, this.onHistory);
    this._refresh();
  }

  _refresh(): void {
    const { ui, signs, worth } = this;
    const { hitnumber } = this.auction.settingCfg;
    // The first call after opening lays the stone down with the signs it already has. It plays no
    // blow and plans no result window, even if the stone is finished.
    if (this._aniIndex === undefined) {
      this._aniIndex = -1;
      this.table.lay(signs, worth);
      if (signs.length > 0) this.speak(signs);
    } else if (signs.length > this.shown) {
      this._aniIndex = signs.length - 1;
      this.table.knock(signs, worth, () => this.speak(signs));
      if (signs.length === hitnumber && !this._watchMode)
        timer.once(RESULT_MS, this, this.showResult);
    }
    this.shown = signs.length;
    if (signs.length >= hitnumber) {
      ui.m_btn_knock.visible = false;
      ui.m_time.text = ui.m_hint.text = "";
      timer.clear(this, this.countDown);
      return;
    }
    // countDown stops its own loop when a blow falls, so the loop is started anew for the next
    // one.
    timer.loop(1000, this, this.countDown);
    this.countDown();
  }

  /** About the newest sign. */
  private speak(signs: readonly number[]): void {
    this.ui.m_words.text = VQGambleStoneDialogTbl.getCfg(signs.at(-1)!)?.dialog ?? "";
  }

  private countDown(): void {
    const { hitnumber } = this.auction.settingCfg;
    const toCome = hitnumber - this.signs.length - 1;
    // With 5 knocks, 2 done, 10 seconds each and _eT 30 seconds ahead, 2 more follow the next one,
    // which is due in 30 - 20 = 10 seconds. Knocking 8 seconds early leaves _eT alone, so the
    // following blow is due in 18.
    const due = this._eT - ServerTime.serverTime - toCome * this.auction.autoKnockTime;
    const left = Math.max(0, due);
    this.ui.m_time.text = `${left}秒后自动完成解石`;
    if (left > 0) return;
    // After an absence the next blow is due with the answer to this one, and waits for another second.
    if (!this._watchMode && !this.knock()) return;
    timer.clear(this, this.countDown);
    if (!this._watchMode) return;
    this._hitCount++;
    // Deferred because _refresh calls countDown itself; after a long absence the two would
    // otherwise nest.
    timer.callLater(this, this._refresh);
  }

  /** The reply comes as a new state of the record. False while the last one is still to come. */
  private knock(): boolean {
    if (this._watchMode || !("emailGuid" in this._mail)) return false;
    return VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_history, {
      value: [TradeRecordAction.Knock],
      strvalue: [this._mail.emailGuid],
    });
  }

  private onHistory(): void {
    if (this._watchMode || !("emailGuid" in this._mail)) return;
    const record = this.auction.mailMap[this._mail.emailGuid] as cEmail | undefined;
    const stone = record && stoneOf(record);
    // The record may have left the map with the latest history; then there is nothing to cut any
    // more.
    if (!stone) return this.close();
    this._mail = record;
    this._stone = stone;
    this._refresh();
  }

  private showResult(): void {
    this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneJieGuoConfirmView, {
      args: {
        icon: VQGambleAuctionTbl.getIcon(this._stone.gaId),
        name: VQGambleAuctionTbl.getCfg(this._stone.gaId)?.pic ?? "",
        worth: this._stone.jiazhi,
        price: this._stone.buyNum,
        words: "钱放在记录里了，记得去拿。",
      },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}
