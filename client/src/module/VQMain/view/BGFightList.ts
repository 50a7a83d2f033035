/*
 * Keeps one item in the bottom bar for each kind of background fight, driven by events. Begin and
 * update create or redraw the item, an end leaves it standing or removes it, and a tap watches the
 * fight or clears the item. The last info of each item lies in `records`, by which items are found
 * again and taps decided.
 */
import { FightEndCode } from "../../../../message/enums";
import type { BgFightItem, UI_VQMainBottomView } from "../../../../res/ui/VQMain";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQServerCombatMgr2 } from "../../combat/manager/server-combat-2";
import { FakeSquarePrivilegeMgr } from "../../fakeWorld/mgr/square/FakeSquarePrivilegeMgr";
import { FloatEffect } from "../../floatText/FloatEffect";

/** The square's privilege has the place above the task. */
const OVER_PRIVILEGE = -106;

/** What the events of background fights carry. */
export interface BGFightInfo {
  /** The kind of fight. Each has one item at most. */
  type: number;
  title: string;
  subTitle: string;
  /** From 0 to 1. */
  progress: number;
  /** The page of the item's `m_state`. */
  state: number;
  endCode?: FightEndCode;
}

/** The bottom bar's list of the fights that run in the background. */
export abstract class BGFightList extends FUIBase<UI_VQMainBottomView> {
  /**
   * Weak, so that a record does not keep its item alive.
   */
  private readonly records = new WeakMap<BgFightItem, BGFightInfo>();

  /**
   * Nothing in this class calls it; before it runs, the list hears of no fight.
   */
  initBGFights(): void {
    this.ui.m_bgFightList.opaque = false;
    E.ins
      .on(EventName.VQ_BG_FIGHT_BEGIN, this, this.getOrCreateBGFightItem)
      .on(EventName.VQ_BG_FIGHT_UPDATE, this, this.getOrCreateBGFightItem)
      .on(EventName.VQ_BG_FIGHT_END, this, this.onBGFightEnd)
      .on(EventName.VQ_BG_FIGHT_REMOVE, this, this.removeBGFight)
      .on(EventName.VQ_FG_FIGHT_BEGIN, this, this.removeBGFight);
  }

  /**
   * Serves begin and update alike, so an update for a fight without an item creates one.
   */
  getOrCreateBGFightItem(info: BGFightInfo): BgFightItem {
    const { m_bgFightList: list } = this.ui;
    let item = this.findBGFightItem(info.type);
    // Looked up at each begin and update, so the list moves only then when the panel comes or
    // goes.
    list.offsetY = FakeSquarePrivilegeMgr.ins.panel?.visible ? OVER_PRIVILEGE : 0;
    if (!item) {
      item = list.addItemFromPool();
      item.onClick(this, this.onClickBGFight, [item]);
    }
    item.m_title.text = info.title;
    item.m_subtitle.text = info.subTitle;
    item.m_progress.set({ min: 0, max: 1, value: info.progress });
    item.m_state.selectedIndex = info.state;
    // A copy, so that later changes to the sender's object do not alter the record.
    this.records.set(item, { ...info });
    return item;
  }

  findBGFightItem(type: number): BgFightItem | undefined {
    // A cell without a record gives undefined and matches no kind.
    return this.ui.m_bgFightList.cells.find((item) => this.records.get(item)?.type === type);
  }

  onBGFightEnd(info: BGFightInfo): void {
    const item = this.findBGFightItem(info.type);
    if (!item) return;
    // Only a normal end stays in the list, with its new state. Another code, or none, removes the
    // item at once.
    if (info.endCode !== FightEndCode.Normal) return item.dispose();
    item.m_state.selectedIndex = info.state;
    this.records.set(item, { ...info });
  }

  /** Also for a fight that comes to the foreground. */
  private removeBGFight(info: Pick<BGFightInfo, "type"> | undefined): void {
    if (info) this.findBGFightItem(info.type)?.dispose();
  }

  private onClickBGFight(item: BgFightItem): void {
    const info = this.records.get(item);
    // A set `endCode` makes the tap clear the item. Otherwise the fight is opened, and a text asks
    // for patience if `watch` declines.
    if (!info || info.endCode) item.dispose();
    else if (!VQServerCombatMgr2.ins.watch(info.type))
      FloatEffect.upItems("战斗还在进行，等它打完吧");
  }
}

/**
 * Ties each event to what it carries. The last two may come without info, and then nothing is
 * removed.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_BG_FIGHT_BEGIN]: [info: BGFightInfo];
    [EventName.VQ_BG_FIGHT_UPDATE]: [info: BGFightInfo];
    [EventName.VQ_BG_FIGHT_END]: [info: BGFightInfo];
    [EventName.VQ_BG_FIGHT_REMOVE]: [info?: Pick<BGFightInfo, "type">];
    [EventName.VQ_FG_FIGHT_BEGIN]: [info?: Pick<BGFightInfo, "type">];
  }
}
