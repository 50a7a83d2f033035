/*
 * Shows the gift bags of one kind with their countdowns and sends the requests to open one or all
 * of them. Each redraw takes a fresh list from `VQGuildGiftMgr` and binds it to the cells by
 * index, so list and cells must stay in step until the next redraw. A request changes nothing here
 * by itself: once the manager reports a refresh, newly opened bags play a transition, the cells
 * after them follow, and the last of these redraws. A timer redraws when a bag has run out.
 */
import { timer } from "../../../../engine/core";
import { enumInvZ7Z8Str } from "../../../message/enums";
import type {
  GuildGiftItem,
  UI_VQGuildSouvenirView,
  UI_VQGuildSpoilView,
} from "../../../res/ui/VQGuildYard";
import { DataCenter } from "../../manager/DataCenter";
import { type BusEvent, E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGuildSettingTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { type GiftBag, VQGuildGiftMgr } from "./VQGuildGiftMgr";
import { bagsLeft, FULL_TODAY, giftKind, giftRow, isHanging, SPOIL } from "./rules";

/** The bag will be taken down before the next day begins. */
const MISSED = "今天的份领满了，这个等不到明天";

/** One side of the tree: bags to open, each within a day. */
export abstract class GiftPage<
  UI extends UI_VQGuildSouvenirView | UI_VQGuildSpoilView,
> extends FUIBase<UI> {
  /**
   * Chooses the bags taken from the manager and tells which finished effects belong to this page.
   */
  protected abstract readonly areSpoils: boolean;
  /** What the analysis calls the tap on "all". */
  protected abstract readonly logged: string;
  /**
   * `VQ_GUILD_GIFT_REFRESH` is left out because `onEnable` hands it to `onBagsChanged`, which may
   * have to play transitions before the list is reordered.
   */
  protected override readonly follows: readonly BusEvent[] = [EventName.VQ_GUILD_ADD_GIFT];
  /**
   * A bag's index here is also that of its cell. The old order stays until `redraw`, so
   * `onBagsChanged` can still find the cell of a bag just opened.
   */
  private bags: GiftBag[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_all.onClick(this, this.onClickAll);
    ui.m_btn_go.onClick(this, this.onClickGo);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_GUILD_GIFT_REFRESH, this, this.onBagsChanged)
      .on(EventName.VQ_GUILD_GIFT_RECEIVE_EFFECT_DONE, this, this.onReceiveEffectDone);
    timer.loop(1000, this, this.onSecond);
    this.redraw();
  }

  protected abstract onClickGo(): void;
  protected abstract get takenToday(): number;

  /**
   * Undefined when a tap on "all" has something to open. The daily limit is tested first, so a
   * full day is named even if no bag is left.
   */
  private get whyNone(): string | undefined {
    if (bagsLeft(this.takenToday) === 0) return FULL_TODAY;
    const isWaiting = this.bags.some((bag) => !VQGuildGiftMgr.ins.isReceived(bag));
    return isWaiting ? undefined : "没有可领的东西";
  }

  protected override redraw(): void {
    const { ui } = this;
    const { ins } = VQGuildGiftMgr;
    this.bags = ins.bagsOf(this.areSpoils);
    ui.m_list.setData(this.bags, (bag, cell) => this.renderBag(bag, cell as GuildGiftItem));
    ui.m_empty.visible = this.bags.length === 0;
    const most = VQGuildSettingTbl.daily_gift_max ?? 0;
    ui.m_limit.setVars({ now: this.takenToday, most });
    const isWaiting = !this.whyNone;
    ui.m_btn_all.grayed = !isWaiting;
    ui.m_btn_all.m_red.visible = isWaiting;
    this.refreshTimes();
  }

  /** The guids of all that he has not opened, in the order of the page. */
  private onClickAll(): void {
    const { ins } = VQGuildGiftMgr;
    const { whyNone } = this;
    if (whyNone) {
      FloatEffect.upItems(whyNone);
      // The analysis counts the vain taps on the souvenirs too.
      if (this.areSpoils) return;
    } else {
      // `filter` and `map` build a new array, which matters because `guildSnatchGift` shortens an
      // overlong one in place.
      const guids = this.bags.filter((bag) => !ins.isReceived(bag)).map(({ guid }) => guid);
      ins.guildSnatchGift(guids, enumInvZ7Z8Str.guildGiftBag);
    }
    DataCenter.ShuShuClient("探宝团", "探宝团礼物", this.logged, "");
  }

  private renderBag(bag: GiftBag, cell: GuildGiftItem): void {
    // A redraw can come in the middle of a transition, so the content is put back in place only
    // when neither is playing.
    if (!cell.m_t0.playing && !cell.m_t1.playing)
      cell.m_content.set({ alpha: 1, offsetX: 0, offsetY: 0 });
    const isReceived = VQGuildGiftMgr.ins.isReceived(bag);
    cell.m_c1.selectedIndex = Number(isReceived);
    cell.m_item.setData(bag.id);
    cell.m_name.text = ItemMgr.getItemName(bag.id);
    cell.m_giver.text = `${bag.nickname}挂上的`;
    cell.m_btn_check.setClick(() => this.onClickCheck(bag));
    const today = DateUtil.getZeroToday(ServerTime.serverTime, DateUtil.resetHour);
    // Whether the bag still hangs one day after `today` decides between "come tomorrow" and
    // "missed" once the day's limit is used up.
    const lasts = isHanging(bag, today + SECONDS_PER_DAY);
    cell.m_btn_get.show(
      { reached: bagsLeft(this.takenToday) > 0, claimed: isReceived },
      () => VQGuildGiftMgr.ins.guildSnatchGift([bag.guid], enumInvZ7Z8Str.guildGiftBag),
      { titles: { waiting: lasts ? "明天领" : "领满了" }, why: lasts ? FULL_TODAY : MISSED },
    );
    // `refreshTimes` skips opened bags, so a countdown left in the cell would otherwise stay
    // there.
    if (isReceived) cell.m_time.text = "";
  }

  private onClickCheck({ id }: GiftBag): void {
    const row = giftRow(VQGuildGiftMgr.ins.giftLv, id);
    if (!row) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildGiftProbView, {
      args: row.id,
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  /** A bag is taken down by the clock alone. */
  private onSecond(): void {
    const { serverTime } = ServerTime;
    // `redraw` drops bags that have run out, because `bagsOf` filters by the clock; while all
    // still hang, only the texts change.
    if (this.bags.every((bag) => isHanging(bag, serverTime))) this.refreshTimes();
    else this.redraw();
  }

  private refreshTimes(): void {
    const { m_list } = this.ui;
    const now = ServerTime.serverTime;
    this.bags.forEach((bag, at) => {
      const cell = m_list.cellAt(at) as GuildGiftItem | undefined;
      if (!cell || VQGuildGiftMgr.ins.isReceived(bag)) return;
      // A bag hung 86000 seconds ago has 86400 - 86000 = 400 seconds left. The lower bound keeps a
      // late tick from showing a negative time.
      cell.m_time.text = DateUtil.getHMS_countdown(Math.max(bag.time + SECONDS_PER_DAY - now, 0));
    });
  }

  /** What he has opened leaves its place before the list is in order again. */
  private onBagsChanged(): void {
    // `isReceived` is called without its object here, which works only while it does not use
    // `this`.
    const { giftList, isReceived } = VQGuildGiftMgr.ins;
    const opened = this.bags.flatMap((bag, at) => {
      // The manager replaces a bag's object on each update, so the new state is looked up by guid
      // and compared with what the cell still shows.
      const now = giftList.find(({ guid }) => guid === bag.guid);
      const cell = this.ui.m_list.cellAt(at) as GuildGiftItem | undefined;
      return now && cell && cell.m_c1.selectedIndex === 0 && isReceived(now)
        ? [{ at, cell, now }]
        : [];
    });
    if (opened.length === 0) return this.redraw();
    for (const { at, cell, now } of opened) {
      // A transition already running will raise the event itself; starting it again would delay
      // that.
      if (cell.m_t0.playing) continue;
      cell.m_t0.play(() =>
        E.ins.event(EventName.VQ_GUILD_GIFT_RECEIVE_EFFECT_DONE, [giftKind(now.id), at]),
      );
    }
  }

  private onReceiveEffectDone(kind: number, index: number): void {
    if ((kind === SPOIL) !== this.areSpoils) return;
    const { m_list } = this.ui;
    // With four bags and index 1, cell 2 plays without a callback and cell 3 redraws when done. If
    // no cell follows, the redraw comes at once.
    for (let at = index + 1; at < this.bags.length; at++) {
      const cell = m_list.cellAt(at) as GuildGiftItem | undefined;
      if (!cell) break;
      const isLast = at === this.bags.length - 1 || !m_list.cellAt(at + 1);
      cell.m_t1.play(isLast ? () => this.redraw() : null);
      if (isLast) return;
    }
    this.redraw();
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_GIFT_RECEIVE_EFFECT_DONE]: [kind: number, index: number];
  }
}
