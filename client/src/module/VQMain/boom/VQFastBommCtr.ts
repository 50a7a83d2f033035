/*
 * Holds the client's side of quick exploration: it sends the spends and daily claims, books what
 * the server grants, keeps the list of running hints fresh and starts the fights of hints. A
 * granted spend is booked first and then passed on as events, which VQFastBoomEventSetting keeps
 * until they are dealt with. A hint's fight goes the other way: its guid is remembered at the
 * start and, after a win, raised as VQ_FAST_BOOM_CHECK so that the event is struck off. The
 * constructor subscribes to all of this, so the controller has to exist before the first event or
 * answer arrives.
 */
import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type InventoryText } from "../../../../message/commands";
import { eTeamtype, FunctionOpenType, PopupType } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { BoomData } from "../../../../message/vq/VQExploreProgressMsg";
import { ask, isAsking } from "../../../manager/ask";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, type FUIBase } from "../../../manager/FGUI";
import { single } from "../../../single";
import {
  type ItemKey,
  VQBoomDailyTbl,
  VQBoomHintDungeonTbl,
  VQBoomHintTbl,
  VQBoomSettingTbl,
} from "../../../tbl";
import { MsgLock } from "../../../tools/MsgLock";
import { ServerTime } from "../../../utils/ServerTime";
import { FGFightBoom } from "../../combat/manager/FGFightBoom";
import { VQServerCombatMgr2 } from "../../combat/manager/server-combat-2";
import { FakeTricksTypeEm } from "../../fakeWorld/FakeWorldDefines";
import { tricks } from "../../fakeWorld/scope";
import { ItemMgr } from "../../item/ItemMgr";
import { JumpView } from "../../jump/JumpView";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { type BoomEvent, DailyState, isOverLimit, SPEND_KIND, stateOfDaily } from "./rules";
import { type IVQFastBoomData, keyedInOrder, VQFastBoomData } from "./VQFastBoomData";
import { announce, boomViews, VQFastBoomEventSetting } from "./VQFastBoomEventSetting";

/** The three screens of quick exploration, in the order of their tabs. */
export enum BoomScreen {
  /**
   * The values are used as indexes into boomViews(), so both orders have to change together.
   */
  Single = 0,
  Events = 1,
  Bulk = 2,
}

/**
 * A text that yields null or undefined gives an inventory without changes, so callers can book the
 * result without a check.
 */
export const deltaIn = (text: InventoryText): InventoryAddGS2C =>
  new InventoryAddGS2C().copydata(fromJson(text) ?? {});

/** Quick exploration. Every reward is booked here, once; the screens only show it. */
export class VQFastBommCtr {
  static get ins(): VQFastBommCtr {
    return single(VQFastBommCtr);
  }

  readonly data = new Map(
    VQBoomSettingTbl.getCfgAll().map((row) => [row.id, new VQFastBoomData(row)]),
  );
  /** Shared by the screens, so that a change of tab does not lift it. */
  readonly msgLock = new MsgLock();

  /**
   * Fetched together with the controller: its constructor subscribes to the announcements, which
   * must be in place before the first spend is announced.
   */
  private readonly events = VQFastBoomEventSetting.ins;
  /**
   * The hint whose fight is to come or under way. It is set when a fight or dungeon begins and
   * taken back at the end of the next fight of this kind.
   */
  private foughtGuid: string | undefined = undefined;

  constructor() {
    E.ins
      .on(EventName.VQ_FAST_BOOM_OPEN_CLOSE, this, this.creatOrOpenBoom)
      .on(EventName.VQ_FAST_BOOM_COST_HINT, this, this.refreshHints)
      .on(EventName.INIT_SELFSETOVER, this, this.refreshHints)
      .on(EventName.VQ_FIGHT_OVER, this, (type, _endCode, isWin) => {
        // The event is raised for other fights too; those must not use up the remembered guid.
        if (type === eTeamtype.boom) this.onFightOver(isWin);
      });
    GSMIns.onGranted(eCmdType.boom, this, this.onSquarePowerFastCost)
      .onGranted(eCmdType.boomRoulette, this, ({ value1: [, , inv] }) =>
        DC.addInventoryToC(deltaIn(inv)),
      )
      .onGranted(eCmdType.boomDaily, this, ({ value1: [, inv] }) => {
        // The same object is booked and shown, so the popup cannot differ from what was added.
        const award = deltaIn(inv);
        DC.addInventoryToC(award);
        E.ins.event(EventName.START_POPUP, [PopupType.Settlement, award]);
      })
      .onRecord(BoomData, this, this.onBoomData);
  }

  /** The kind that every screen spends. */
  get spend(): VQFastBoomData {
    // Without this row no screen could name a price, so a gap in the table stops here with a clear
    // message.
    const spend = this.data.get(SPEND_KIND);
    if (!spend) throw new Error(`VQBoomSetting has no row ${SPEND_KIND}`);
    return spend;
  }

  get hasDaily(): boolean {
    const { boomData } = DC.selfVo.z7z8Data;
    return VQBoomDailyTbl.rows.some((row) => stateOfDaily(row, boomData) === DailyState.Claimable);
  }

  /** Another spend can be made today. */
  get canSpend(): boolean {
    const { spend } = this;
    // Asks about one spend more than the day's count, not about the count as it stands.
    const isOver = isOverLimit(spend.setting, spend.dayCount, 1);
    return !isOver && DC.chkItemCostEnough([spend.getCost()], false);
  }

  get isSpending(): boolean {
    return isAsking(this, eCmdType.boom);
  }

  creatOrOpenBoom(opens = true, screen = BoomScreen.Single): void {
    // Only opening is gated. Closing has to work in any case.
    if (opens && !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FastCost, true)) return;
    const windows = FGUIManager.ins;
    const views = boomViews();
    // When opening, the chosen screen is spared: for Events (1) the views at 0 and 2 are closed.
    // When closing, all of them go. As a completion callback it runs after the new screen is up,
    // so no gap shows between two tabs.
    const closeOthers = () =>
      views.forEach(({ uiName }, at) => (opens && at === screen) || windows.closePanel(uiName));
    if (opens)
      windows.createOrOpenPanel2<FUIBase>(views[screen], { completeCallback: closeOthers });
    else closeOthers();
  }

  /** A grant raises `VQ_FAST_BOOM_SPENT` and the new list; anything else `VQ_FAST_BOOM_FAILED`. */
  sendBoom(...value: [kind: number, dayCount: number, times?: number, group?: number]): void {
    ask(this, eCmdType.boom, {
      value,
      onFailed: () => E.ins.event(EventName.VQ_FAST_BOOM_FAILED),
      alone: true,
    });
  }

  takeDaily(row: VQBoomDailyTbl): void {
    ask(this, eCmdType.boomDaily, { value: [row.id] });
  }

  fightHint(guid: string, mainLevelId: number): boolean {
    const begins = VQServerCombatMgr2.ins.begin(new FGFightBoom(mainLevelId, guid));
    // Else the end to come is that of another hint's fight.
    if (begins) this.foughtGuid = guid;
    return begins;
  }

  /** A dungeon is walked in the scene. Its fight waits at the end of the room. */
  enterDungeon(guid: string, mainLevelId: number): void {
    const dungeon = VQBoomHintDungeonTbl.rows.find((row) => row.mainlevelId === mainLevelId);
    // A level without a dungeon row has no room to walk through, so its fight begins at once.
    if (!dungeon) return void this.fightHint(guid, mainLevelId);
    // Remembered before the scene changes, since the fight is not begun through fightHint here and
    // its end would otherwise find no guid.
    this.foughtGuid = guid;
    FGFightBoom.mainLvIndex = mainLevelId;
    FGFightBoom.boomEvtGuid = guid;
    const soundId = LevelMgr.getCurChapter()?.soundId ?? 0;
    JumpView.enterScene(() =>
      tricks().enterBigWorldTinyMapBoom({ roomPool: [dungeon.roomId], soundId }),
    );
  }

  /** The hint of that guid with its row, while its time runs. */
  getHint(guid: string) {
    const hint = DC.selfVo.z7z8Data.boomData.hintArr.find((one) => one.guid === guid);
    const row = hint && VQBoomHintTbl.getCfg(hint.cfgId);
    // Gives undefined for an unknown guid, for a missing row and for a hint whose end time has
    // been reached, so callers need only one check.
    return hint && row && hint.eT > ServerTime.serverTime ? { hint, row } : undefined;
  }

  getItemByIVQFastBoomData({
    inv,
    hintId,
  }: IVQFastBoomData): ItemKey | [url: string, quality: number] | undefined {
    // A reward goes before a hint, and only its first item is shown. An inventory without items
    // gives undefined.
    if (inv) return ItemMgr.getItemArr(inv).at(0)?.[0];
    const quality = hintId ? VQBoomHintTbl.getCfg(hintId)?.quality : undefined;
    // A hint of quality 3, for example, gives the picture hint3.png together with the 3. Compared
    // with undefined because a quality of 0 is valid.
    if (quality !== undefined) return [`dynamic/ui/VQFastBoom/hint${quality}.png`, quality];
    console.error("an event of quick exploration has neither a reward nor a hint");
    return "GOLD";
  }

  private onSquarePowerFastCost({ value1: [, loot, list] }: Granted<eCmdType.boom>): void {
    const award = deltaIn(loot);
    const events: BoomEvent[] = JSON.parse(list);
    DC.addInventoryToC(award);
    // Events without an inventory are hints or roulettes, whose reward is granted later by an
    // answer of its own.
    for (const { inv } of events) if (inv) DC.addInventoryToC(inv);
    // The screens show what was found; whoever has left them hears of it in passing.
    if (!E.ins.hasListener(EventName.VQ_FAST_BOOM_SPENT))
      for (const inv of [award, ...events.map((event) => event.inv)]) DC.floatInv2(inv);
    // Raised after the booking, so that a screen which reads the player's stock on it sees the new
    // amounts.
    E.ins.event(EventName.VQ_FAST_BOOM_SPENT, [award]);
    // A type without a row gets an empty setting, so the entry still reaches the screens.
    const entries = events.map((event) => ({
      ...event,
      setting: this.events.getSettingTbl(event.type) ?? {},
    }));
    // Keys count from 1 in the order of the answer. The list travels as JSON text, and the
    // receiver rebuilds the inventories from it; they are booked already and are there to be
    // shown.
    announce(keyedInOrder(entries), true);
  }

  private onBoomData(record: BoomData): void {
    // Copied into the existing object, then filtered, since the record may bring hints whose time
    // has run out.
    DC.selfVo.z7z8Data.boomData.copydata(record);
    this.refreshHints();
  }

  private refreshHints(): void {
    const { boomData } = DC.selfVo.z7z8Data;
    // The end time itself counts as over. The refresh is raised even if nothing was dropped,
    // because the daily reward and the roulettes may have changed.
    boomData.hintArr = boomData.hintArr.filter(({ eT }) => eT > ServerTime.serverTime);
    E.ins.event(EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW);
  }

  private onFightOver(isWin: boolean): void {
    const guid = this.foughtGuid;
    // Cleared before the result is looked at, so a lost fight leaves no guid behind for a later
    // win to strike off.
    this.foughtGuid = undefined;
    if (!isWin || !guid) return;
    // The guid is held by the closure, so it survives the wait for the loading screen to close,
    // when the field is already empty.
    const check = () => E.ins.event(EventName.VQ_FAST_BOOM_CHECK, guid);
    // From a dungeon the hero first comes back to his chapter.
    if (tricks().checkType(FakeTricksTypeEm.BigWorldBoom))
      E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, this, check);
    else check();
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_FAST_BOOM_OPEN_CLOSE]: [opens?: boolean, screen?: BoomScreen];
    [EventName.VQ_FAST_BOOM_SPENT]: [award: InventoryAddGS2C];
  }
}
