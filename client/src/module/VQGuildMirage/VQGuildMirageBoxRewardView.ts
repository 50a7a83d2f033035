import { Ease, marked, raw, timer, tweenMs } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  MirageBoxSlot,
  type MirageLogLine,
  UI_VQGuildMirageBoxRewardView,
} from "../../../res/ui/VQGuildMirage";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQMirageBoxrardTbl, VQQualityTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { pairOf } from "../item/RewardEntry";
import { GetRewardMgr } from "../VQGetReward/GetRewardMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { MirageMsg } from "./rules";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";

const ROLL_SOUND = 2006;
const LIGHT_SOUND = 2007;
/** The ring of the floor, around its middle. */
const RING = { x: 400, y: 236 };
const RUN = { rounds: 3, ms: 3200 };
const AFTER = { lightMs: 500, rewardMs: 2000 };
const LOG_MS = 2000;
const NEVER_RUN = -1;

/** The finest first. */
const prizesOf = (row: VQMirageBoxrardTbl | undefined): ItemPair[] =>
  row ? [row.super_reward, row.GOLD_reward, row.silver_reward, row.copper_reward].flat() : [];

/** The hall of the mirage's boxes: a light runs round until it stays over what is in the day's box. */
export class VQGuildMirageBoxRewardView extends FUIBase<UI_VQGuildMirageBoxRewardView> {
  static override ui = UI_VQGuildMirageBoxRewardView;
  override blockOther = true;

  readonly maxShowItemIndex = 10;
  /** The next line of the log. */
  showIndex = 0;

  private _showItemIndex = NEVER_RUN;
  private reward: object | undefined = undefined;
  private slots: MirageBoxSlot[] = [];
  private pool: readonly ItemPair[] = [];
  private allLog: readonly string[] = [];
  private showLog: string[] = [];

  /** The run's position. Each place lights up once as the light comes over it. */
  get showItemIndex(): number {
    return this._showItemIndex;
  }
  set showItemIndex(value: number) {
    const position = Math.floor(value);
    const slot = this.slots[position % this.maxShowItemIndex];
    if (!slot || position === this._showItemIndex || slot.m_flash.playing) return;
    slot.m_flash.play(() => this.onFlashEnd(slot));
    this._showItemIndex = position;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(this, ui.m_btn_random, () => VQGuildMirageMgr.ins.whyNoBox(), this.onRandom);
    ui.m_btn_random.m_red.visible = true;
    ui.m_list_log.itemRenderer = (row, cell) => this.onRanderLog(row, cell);
    this.slots = Array.from({ length: this.maxShowItemIndex }, (_, at) => {
      const angle = (at / this.maxShowItemIndex) * 2 * Math.PI - Math.PI / 2;
      const slot = MirageBoxSlot.create();
      ui.m_slots.addChild(slot);
      slot.setXY(
        Math.cos(angle) * RING.x - slot.width / 2,
        Math.sin(angle) * RING.y - slot.height / 2,
      );
      return slot;
    });
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    GSMIns.onGranted(eCmdType.unionMirageBox, this, this.onUnionMirageBox).onGranted(
      eCmdType.unionMirageBoxInfo,
      this,
      this.redraw,
    );
    E.ins.on(EventName.VQ_CHAT_SPECIAL_LOG, this, this.refreshLog);
    this.redraw();
    this.refreshLog();
  }

  override onDisable(): void {
    timer.clearAll(this);
    this.showRewardPopup();
  }

  protected override redraw(): void {
    const stacks = Object.values(DC.mirageData.boxs).flat();
    const best = Math.max(0, ...stacks.flatMap(([row, count]) => (count > 0 ? row : [])));
    // While the light runs the places keep what they show.
    if (!this.reward) this.pool = prizesOf(VQMirageBoxrardTbl.getAllCfg().at(best));
    this.slots.forEach(({ m_item }, at) => {
      const pair = this.pool[at % this.pool.length];
      if (pair) m_item.setData(pair[0], pair[1]);
    });
    this.ui.m_lab_left.setVars({ count: stacks.reduce((sum, [, count]) => sum + count, 0) });
  }

  onRandom(): void {
    if (this.reward) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMirageMsgView, {
      args: [MirageMsg.Box],
      isCloseOther: false,
    });
  }

  /** The light has come to rest. */
  onFlashEndShowInv(_reward: object | undefined, slot: MirageBoxSlot): void {
    this.redraw();
    SoundUtils.ins.playSoundById(ROLL_SOUND);
    timer.clear(this, this.onAllFlashEnd);
    timer.clear(this, this.showRewardPopup);
    timer.once(AFTER.lightMs, this, this.onAllFlashEnd, [slot]);
    timer.once(AFTER.rewardMs, this, this.showRewardPopup);
  }

  onAllFlashEnd(slot: MirageBoxSlot | undefined): void {
    if (!slot || slot.isDisposed) return;
    slot.m_flash.play(null, -1);
    slot.m_t0.play();
    SoundUtils.ins.playSoundById(LIGHT_SOUND);
  }

  showRewardPopup(): void {
    const { reward } = this;
    this.reward = undefined;
    HeldPrizes.ins.release(this);
    // Whoever has just been sent away loses all windows of the guild.
    if (reward && !VQGuildMgr.ins.inGuild)
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [reward]]);
    else if (reward)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMirageGetRewardView, {
        args: GetRewardMgr.parseVQData(reward),
        isCloseOther: false,
      });
    SoundUtils.ins.stopSoundById(LIGHT_SOUND);
    this.refreshLog();
  }

  // The log.

  /** While the light runs it stands still: the player's own line would tell where the light will rest. */
  refreshLog(): void {
    const all = ChatManager.ins.specialLog.MIRAGE;
    if (!all || this.reward) return;
    if (this.showIndex > all.length) [this.showIndex, this.showLog] = [0, []];
    this.allLog = all;
    timer.loop(LOG_MS, this, this.stepLog);
    if (this.showLog.length === 0 && all.length > 0) [this.showLog, this.showIndex] = [[all[0]], 1];
    this.showLines(this.showLog);
  }

  onRanderLog(row: number, cell: MirageLogLine): void {
    const line = this.showLog[this.showLog.length - 1 - row];
    if (!line) return void (cell.m_title.text = "");
    // A name may hold blanks: what was drawn stands last.
    const words = line.split(" ");
    const [id, count] = words.splice(-2);
    const [fName, ...name] = words;
    const thing = ItemMgr.ins.getItemCfgOrCurrcencyCfg(Number(id) || (id as "GOLD"));
    if (!thing) return;
    const item = `[color=${VQQualityTbl.getColor(thing.quality)}]${thing.name}[/color]x${count}`;
    cell.m_title.text = marked`[${fName}]${name.join(" ")}获得了${raw(item)}`;
  }

  private stepLog(): void {
    if (this.allLog.length === 0) return;
    if (this.showIndex >= this.allLog.length) this.showIndex = 0;
    this.showLines([this.allLog[this.showIndex++]]);
  }

  private showLines(lines: string[]): void {
    this.showLog = lines;
    this.ui.m_log.visible = lines.length > 0;
    this.ui.m_list_log.setData(lines);
  }

  // The run.

  private onUnionMirageBox({ value1 }: Granted<eCmdType.unionMirageBox>): void {
    const reward = fromJson(value1[1]);
    if (!reward) return;
    this.reward = reward;
    HeldPrizes.ins.hold(this, new InventoryAddGS2C().copydata(reward));
    timer.clear(this, this.stepLog);
    // His own line has come just before.
    if (this.showLog[0] === this.allLog.at(-1)) this.showLines([]);
    const [drawn] = GetRewardMgr.getInventoryAddDataList(reward);
    // Jade lies there twice, a heap and a handful.
    const [key, count] = drawn ? pairOf(drawn) : ["", 0];
    const placeIn = (pool: readonly ItemPair[]) =>
      pool.findIndex((pair) => String(pair[0]) === String(key) && pair[1] === count);
    if (placeIn(this.pool) < 0) {
      // It was the last box of its row: the places show those of the next one already.
      const pools = VQMirageBoxrardTbl.getAllCfg().map(prizesOf);
      this.pool = pools.find((pool) => placeIn(pool) >= 0) ?? this.pool;
      this.redraw();
    }
    const target = Math.max(0, placeIn(this.pool));
    this._showItemIndex = NEVER_RUN;
    // The place of yesterday's box flashes on for as long as the window stands open.
    for (const { m_flash } of this.slots) m_flash.stop();
    const end = RUN.rounds * this.maxShowItemIndex + target;
    const show = (value: number) => (this.showItemIndex = value);
    tweenMs.value(0, end, RUN.ms, show, {
      owner: this,
      ease: Ease.cubicOut,
      onComplete: () => this.onFlashEndShowInv(reward, this.slots[target]),
    });
  }

  /** The last steps take longer than a flash: the light goes on where it is. */
  private onFlashEnd(slot: MirageBoxSlot): void {
    if (slot.isDisposed) return;
    slot.m_eff.alpha = 0;
    const isThere = this.slots[this._showItemIndex % this.maxShowItemIndex] === slot;
    if (this.reward && isThere) slot.m_flash.play(() => this.onFlashEnd(slot));
  }
}
