/*
 * Shows who won a contest, asks the server for the reward and presents it. onEnable fills in the
 * rival and sends the request; the answer goes to endDataCB if the window is still open, or else
 * to the settlement popup. Two fields carry the state between these steps: isAnswered lets the
 * window close by itself, and _timeBoxId holds the box that flies off on closing. Booking the
 * reward is left to VQTreasureBattleMgr, so nothing here may add it again.
 */
import { stage } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { fromJson, type InventoryText } from "../../../message/json";
import { UI_VQTreasueBattleSettlementView } from "../../../res/ui/VQTreasureBattle";
import { ask, type Request } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQDialogTbl, VQTimeBoxTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { initBeStrong } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { DropSprinkleMgr } from "../fakeWorld/mgr/DropSprinkleMgr";
import { ItemMgr } from "../item/ItemMgr";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { endSound } from "../VQFightSettlement/endSound";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { VQTreasureBattleMgr } from "./VQTreasureBattleMgr";

/** In auto exploration nobody may be there to close it. */
const AUTO_CLOSE_MS = 4000;

/** What the rival says to it, in `VQDialog`. */
const [RIVAL_LOSES, RIVAL_WINS] = [760201, 760301];

/** The end of a treasure contest. Opening it asks for the reward. */
export class VQTreasueBattleSettlementView extends FUIBase<UI_VQTreasueBattleSettlementView> {
  static override ui = UI_VQTreasueBattleSettlementView;
  override closesOnMask = true;

  private _win = false;
  /**
   * Zero means no box. It is set when the answer comes and cleared on closing.
   */
  private _timeBoxId = 0;
  /**
   * Stays false until the reward is shown, which holds back the timed close.
   */
  private isAnswered = false;

  override onEnable(win: boolean): void {
    const { ui } = this;
    // Has to be set before the calls below: the rival's words and the request both read it.
    this._win = win;
    // Page 0 is the win and page 1 the loss, in the window and in its description alike.
    ui.m_c1.selectedIndex = ui.m_desc.m_c1.selectedIndex = win ? 0 : 1;
    ui.m_bg1.url = win ? VQResUrlEm.bg_lvup : VQResUrlEm.bg_lose;
    ui.m_desc.m_img_win.url = VQResUrlEm.BgHalfSunWin;
    // Hidden until the answer tells whether there is a box.
    ui.m_box.visible = false;
    this.initSomeData();
    this.openSoundId = endSound(win);
    this.sendRewardGet();
    // Without the answer, the reward would come up over whatever he is doing.
    closeByItself(this, () => this.isAnswered && this.onClosePanel(), AUTO_CLOSE_MS);
  }

  override onClosePanel(): void {
    this.closeThis();
  }

  private closeThis(): void {
    const { m_container_rwdBox: box } = this.ui;
    // The flight starts before the window closes, while the box still has its place on screen to
    // start from; its centre is turned into global coordinates.
    if (this._timeBoxId)
      VQFlyMgr.inst.flyItem(
        { id: this._timeBoxId, num: 1 },
        box.localToGlobal(box.width / 2, box.height / 2),
      );
    // Cleared so that a second close does not send the same box flying again.
    this._timeBoxId = 0;
    super.onClosePanel();
  }

  override onDestroy(): void {
    SoundUtils.ins.stopSoundById(endSound(this._win));
    E.ins.event(EventName.VQ_CLICK_CLOSE_VIEW);
  }

  /** Closed before the answer, it leaves the reward to the popup. Without one nothing is settled: the rival still waits. */
  private sendRewardGet(): void {
    // The result goes out as 1 for a win and 0 for a loss.
    const request: Request<eCmdType.encounterEnd> = { value: [Number(this._win)] };
    // A failed request never sets isAnswered, so the timed close would not act; the window is
    // closed here instead, if it is still open.
    const onFailed = () => this.isOpening && this.close();
    ask(VQTreasureBattleMgr.ins, eCmdType.encounterEnd, { ...request, onFailed }, (reply) => {
      const [, text] = reply.value1;
      if (this.isOpening) this.endDataCB(text);
      else E.ins.event(EventName.START_POPUP, [PopupType.Settlement, fromJson(text)]);
    });
  }

  private initSomeData(): void {
    const { ui } = this;
    const { otherData: rival, otherDataGangGangName: guild } = VQTreasureBattleMgr;
    // Filled before the check for a rival, so these entries work even when there is none to show.
    initBeStrong(ui.m_list_beStrong, () => this.onClosePanel());
    if (!rival) return;
    showPlayerHead(ui.m_playerHeadIcon, rival);
    ui.m_lab_playerName.text = rival.nickname;
    // An empty guild name must also give the substitute text, hence || and not ??.
    ui.m_lab_ganggang.text = `(${guild || "未加入探宝团"})`;
    const words = VQDialogTbl.getCfg(this._win ? RIVAL_LOSES : RIVAL_WINS)?.dialog;
    ui.m_words.text = words ? `“${words}”` : "";
    ui.m_lab_power.text = `战力：${StringUtils.convertNum(rival.combatPower)}`;
  }

  /** The manager has booked the reward already. */
  private endDataCB(text: InventoryText): void {
    const { ui } = this;
    this.isAnswered = true;
    // Text that yields no object is treated as an empty inventory, so the window still shows, with
    // no items and no box.
    const inv = new InventoryAddGS2C().copydata(fromJson(text) ?? {});
    // The first item with a row in VQTimeBoxTbl gets its own place, and only that very item leaves
    // the list. Of an ordinary item and two such boxes, the first box is shown apart and the other
    // two entries stay in the list.
    const box = inv.itemArr.find(({ id }) => VQTimeBoxTbl.getCfg(id));
    inv.itemArr = inv.itemArr.filter((item) => item !== box);
    this._timeBoxId = box?.id ?? 0;
    ui.m_list_reward.show(ItemMgr.getItemArr(inv, true));
    ui.m_box.visible = !!box;
    ui.m_container_rwdBox.icon = box ? ItemMgr.getItemIcon(box.id) : "";
    ui.m_lab_rwdBoxName.text = box ? ItemMgr.getItemName(box.id) : "";
    ui.m_t0.play();
    // They leap over all windows.
    if (this._win && !FGUIManager.ins.isBelowHisOwn(ui))
      DropSprinkleMgr.ins.createCoins(stage.width / 2, stage.height / 2);
  }
}
