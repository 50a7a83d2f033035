/*
 * Feeds the server's news of map events and radar finds into the shared `VQGuildSLGDataMgr` and
 * answers questions about them. The radar's level and charges, the lifted fog, the guild's task
 * and the exploration points are held here, set by `take` or by single messages and then announced
 * by events. A shared find from the chat takes a longer path: `follow` remembers its guid and
 * brings up the own guild's map, and `goFollowed` leads there once that map has its objects. Most
 * handlers drop what arrives while the player is in no guild.
 */
import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type MemberEmotion } from "../../../../message/commands";
import { eChatType, PopupType, slgMonsterType, unionSLGType } from "../../../../message/enums";
import type { InventoryText } from "../../../../message/json";
import type { ChatCards } from "../../../../message/vq/chatCards";
import { game } from "../../../game";
import { ask } from "../../../manager/ask";
import { ChatManager } from "../../../manager/ChatManager";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQGuildWorldMonsterTbl, VQMonsterGroupTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { afterPopup } from "../../popup/afterPopup";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VQGuildScienceMgr } from "../../VQGuildTechnology/VQGuildScienceMgr";
import { ScienceEffect } from "../../VQGuildTechnology/rules";
import { radarCharges, whyNoSearch } from "../rules/counts";
import { monsterOf } from "../rules/targets";
import type { GuildWorldPart, MapInfo } from "./GuildWorldPart";
import { type MapEvent, VQGuildSLGDataMgr } from "./VQGuildSLGDataMgr";

/** What `goBigRewardEvt` leads to. */
export enum SharedEvent {
  /**
   * The numbers matter, because `goBigRewardEvt` calculates with them.
   */
  ExtraReward = 2,
  Monster = 3,
}

/** Of each monster, in ten-thousandths. */
const WHOLE = 10_000;
/** The kinds of share points count the other way round. */
const SHARE_KINDS = 4;

/** The events of the guild map, the player's radar, and the fog and the tasks of the map. */
export class SLGEventMgr implements GuildWorldPart {
  static get ins(): SLGEventMgr {
    return single(SLGEventMgr);
  }

  _radarLv = 1;
  _radarExp = 0;
  /**
   * Charges as they stood at `_radarNumLastTime`; the getter `radarCharges` works out the present
   * number from both.
   */
  _radarNum = 0;
  _radarNumLastTime = 0;
  /** The last fog that was lifted, and the task that the guild is at. */
  _unlockCloudIds: [fog: number, task: number] = [0, 0];
  /** The last reward for points of exploration that the player has claimed this week. */
  _expedScoreRewardId = 0;
  /** His points of exploration this week. */
  explored = 0;
  /** By user name and kind, parted by "_". */
  readonly emotionAllData: Record<string, MemberEmotion> = {};
  /** What he follows out of the chat, until its map is shown. */
  private followed = "";

  private readonly map = VQGuildSLGDataMgr.ins;

  constructor() {
    this.map.join(this);
    GSMIns.onGranted(eCmdType.unionSLGEvent, this, ({ value2, value1 }) => {
      if (VQGuildMgr.ins.inGuild)
        this.map.setEvent(fromJson(value1[1]), { isRemoved: Boolean(value2[1]) });
    })
      .onGranted(eCmdType.unionSLGRadarEvent, this, ({ value2, value1 }) => {
        // Both kinds of event go through the same `setEvent`; this flag tells it that the event is
        // the radar's and not the map's.
        const change = { isRemoved: Boolean(value2[1]), isRadar: true };
        if (VQGuildMgr.ins.inGuild) this.map.setEvent(fromJson(value1[1]), change);
      })
      .onGranted(eCmdType.unionSLGRadarInfo, this, this.onUnionSLGRadarInfo)
      .onGranted(eCmdType.unionExtraEventShare, this, this.onExtraEventShareCB)
      .onGranted(eCmdType.unionMistExplore, this, this.onUnionMistExploreMsgCB)
      .onGranted(eCmdType.unionSLGTask, this, this.onUnionSLGTaskMsgCB)
      .onGranted(eCmdType.unionExplorerScoreReward, this, this.onUnionExplorerScoreRewardHandler)
      .onGranted(eCmdType.slgFightInfo, this, ({ value2 }) => {
        this.explored = value2[1];
        E.ins.event(EventName.VQ_GUILD_EXPED_SCORE_REFRESH);
      })
      .onGranted(eCmdType.unionEmotion, this, this.onGetEmotion);
    // Makes a tap on such a chat card end in `follow`, with the guid that the card carries.
    ChatManager.ins.cardKinds.set(eChatType.GuildExtraEvent, ({ card }) =>
      this.follow((card as ChatCards[eChatType.GuildExtraEvent]).guid),
    );
    // The map's objects are needed to find a followed event, so a waiting guid is taken up only
    // when they are announced. Giving up the guild's world forgets it.
    E.ins
      .on(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS, this, this.goFollowed)
      .on(EventName.VQ_GUILD_WORLD_GIVEN_UP, this, this.clear);
  }

  /** What is left for searching. */
  get radarCharges(): number {
    const held: [number, number] = [this._radarNum, this._radarNumLastTime];
    // Inside the getter the bare name is the imported rule. It returns a list, of which the first
    // entry is the number of charges.
    return radarCharges(this._radarLv, held, ServerTime.serverTime)[0];
  }

  whyNoSearch(): string | undefined {
    // Uses the charges as of now, not the stored number, and counts the finds still lying on the
    // radar.
    return whyNoSearch({
      level: this._radarLv,
      charges: this.radarCharges,
      finds: this.radarEvents.length,
      learned: VQGuildScienceMgr.ins.getEffect(ScienceEffect.RadarEvents),
    });
  }

  // Requests.

  /** Searches with the radar. The screens hear `unionSLGExplore`. */
  sendUnionSLGExplore(): void {
    ask(this, eCmdType.unionSLGExplore, {});
  }

  sendUnionExtraEventShare(guid: string, onFailed?: () => void): void {
    ask(this, eCmdType.unionExtraEventShare, { strvalue: [guid], onFailed });
  }

  sendUnionExplorerScoreReward(id: number): void {
    ask(this, eCmdType.unionExplorerScoreReward, { value: [id] });
  }

  // The events of the shown guild.

  getUnionSLGEventDataListByType1(type: unionSLGType): MapEvent[] {
    return this.map.events.filter((event) => event.type === type);
  }

  getUnionSLGEventDataListByType2(type: unionSLGType, username = DC.selfVo.username): MapEvent[] {
    return this.getUnionSLGEventDataListByType1(type).filter(
      ({ xiezhuName }) => xiezhuName === username,
    );
  }

  /** With `isuser` only an event of the player's own. */
  getUnionSLGHasEventDataByMonType(type: slgMonsterType, isuser = false): MapEvent | null {
    const isOf = ({ cfgid, xiezhuName }: MapEvent) =>
      VQGuildWorldMonsterTbl.getCfg(cfgid)?.type === type &&
      (!isuser || xiezhuName === DC.selfVo.username);
    return this.map.events.find(isOf) ?? null;
  }

  getCurGuildCai(): MapEvent[] {
    return this.map.events.filter(({ type }) => type !== unionSLGType.yiji);
  }

  checkIsMowuEvt(evtGuid: string): boolean {
    const event = this.map.getUnionSLGEventData(evtGuid);
    // The type is tested first, since only a monster's `cfgid` may be looked up in the monster
    // table.
    return (
      event?.type === unionSLGType.monster &&
      VQGuildWorldMonsterTbl.getCfg(event.cfgid)?.type === slgMonsterType.mowu
    );
  }

  /** The monster of a rally fight, as strong as the guild is. */
  getGuildMonsterCFG(cfgId: number): VQGuildWorldMonsterTbl | null {
    const { jijie } = unionSLGType;
    // Anything that the explore table doesn't know as a rally gives null. The guild's level then
    // picks the monster, with 1 standing in while the guild's data is missing.
    if (this.map.getGuildWorldExploreCFG(cfgId)?.type !== jijie) return null;
    const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1;
    return monsterOf({ type: jijie, cfgid: cfgId }, level) ?? null;
  }

  /** What is left of a group of monsters, in per cent. */
  getMonsterGroupHpByCFGId(evt: MapEvent | undefined, id: number): number {
    const group = VQMonsterGroupTbl.getCfg(VQGuildWorldMonsterTbl.getCfg(id)?.monstergroup ?? 0);
    // No event, a dead one and an unknown group all count as nothing left.
    if (!evt || evt.isDie || !group) return 0;
    // Empty slots of the group are left out of both the sum and the divisor, or they would pass
    // for monsters in full health.
    const slots = [...group.monster.keys()].filter((slot) => group.monster[slot]);
    // A slot without an entry in `MonHps` counts as unhurt. With slots 0 and 2 filled and only
    // slot 0 told, at 5000, the sum is 5000 + 10000 = 15000 out of 20000, which gives 75.
    const left = slots.reduce((sum, slot) => sum + (evt.MonHps[slot] ?? WHOLE), 0);
    // The test for length avoids dividing by zero when no slot of the group is filled.
    return slots.length > 0 ? Math.round((left / (slots.length * WHOLE)) * 100) : 0;
  }

  /** Leads to the event that somebody has shared, or else to the newest one. */
  goBigRewardEvt(type: SharedEvent, shared?: MapEvent): void {
    if (type !== SharedEvent.ExtraReward && type !== SharedEvent.Monster) return;
    // On equal times the earlier entry of the list stays: of the times 5, 9 and 9 the second wins.
    // An empty list gives undefined, and then nothing happens below unless an event was shared.
    const newest = this.map.events.reduce<MapEvent | undefined>(
      (best, event) => (best && best.time >= event.time ? best : event),
      undefined,
    );
    const { point } = shared ?? newest ?? {};
    // Turns the kind round for the receiver: `ExtraReward` goes out as 4 - 2 = 2 and `Monster` as
    // 4 - 3 = 1.
    if (point) game.VQGuildMapObjInfo?.ins.goSharePoint(point, SHARE_KINDS - type);
  }

  /** Out of the chat into the own country, and to what a mate has found there. */
  follow(guid: string): void {
    if (!VQGuildMgr.ins.inGuild) return FloatEffect.upItems("请先加入探宝团");
    // Has to be set before any of the three ways below. With the own map running `goFollowed` uses
    // it at once; after a change of guild or on entering the play it waits for the event that the
    // map's objects are there.
    this.followed = guid;
    game.JumpView?.clearTheView();
    if (!this.map.checkCurGuildIsSelfGuild()) this.map.changeGuildById(this.map.getSelfGuildId());
    else if (game.FakePlaySLGMgr?.ins.running) this.goFollowed();
    else E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  }

  // The radar.

  getUnionSLGRadarDataByPoint(point: number): MapEvent | null {
    return this.radarEvents.find((event) => event.point === point) ?? null;
  }

  getUnionSLGRadarDataListByType1(type: unionSLGType): MapEvent[] {
    return this.radarEvents.filter((event) => event.type === type);
  }

  getUnionSLGRadarDataListByType2(type: unionSLGType, username = DC.selfVo.username): MapEvent[] {
    return this.getUnionSLGRadarDataListByType1(type).filter(
      ({ xiezhuName }) => xiezhuName === username,
    );
  }

  // Fog and tasks. The fog is off: all that it hid is open.

  get unlockCloudIds(): [fog: number, task: number] {
    return this._unlockCloudIds;
  }

  getGuildUnlockCloudId(): number {
    return this._unlockCloudIds[0];
  }

  setGuildUnlockCloudId(id: number): void {
    // Changes the pair in place, so whoever holds the array from `unlockCloudIds` sees the new
    // number too.
    this._unlockCloudIds[0] = id;
  }

  setGuildTaskId(id: number): void {
    this._unlockCloudIds[1] = id;
  }

  checkFuncOpenStateByType(_type: number): boolean {
    return true;
  }

  checkGuildCloudEnd(): boolean {
    return true;
  }

  take({ counters }: MapInfo): void {
    // The same order as in `onUnionSLGRadarInfo`, but without the leading slot that the message
    // has. The last number belongs to `DC`, not to this class.
    [this._radarLv, this._radarExp, this._radarNum, this._radarNumLastTime, DC.radarCount] =
      counters.radar;
    // Copied, because the setters write into the pair and would otherwise change the counters that
    // were handed in.
    this._unlockCloudIds = [...counters.unlockCloudIds];
    this._expedScoreRewardId = counters.scoreRewardId;
    E.ins.event(EventName.VQ_SLG_COUNT_REFRESH);
  }

  clear(): void {
    this.followed = "";
  }

  private goFollowed(): void {
    const { followed } = this;
    // While another guild's map is shown the guid is kept, so the next map that comes can still be
    // the right one.
    if (!followed || !this.map.checkCurGuildIsSelfGuild()) return;
    // Forgotten before the search, whether or not it finds something; otherwise every later
    // loading of the map would drag the player there again.
    this.followed = "";
    const event = this.map.getUnionSLGEventData(followed);
    if (!event) return FloatEffect.upItems("来晚一步，那儿已经空了");
    const isReward = event.type === unionSLGType.ewaijiangli;
    // Everything but an extra reward is led to as a monster.
    this.goBigRewardEvt(isReward ? SharedEvent.ExtraReward : SharedEvent.Monster, event);
  }

  private get radarEvents(): MapEvent[] {
    return Object.values(this.map._radarEventMap);
  }

  private onUnionSLGRadarInfo({ value2 }: Granted<eCmdType.unionSLGRadarInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // Saved before the message overwrites it, as the popup shows the old level beside the new one.
    const before = this._radarLv;
    [, this._radarLv, this._radarExp, this._radarNum, this._radarNumLastTime, DC.radarCount] =
      value2;
    E.ins.event(EventName.VQ_SLG_COUNT_REFRESH);
    const isShown = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName);
    // Only a rise is celebrated, and only with the guild's world open: from 2 to 3 the popup
    // comes, while a mere change of charges at level 3 ends here.
    if (this._radarLv <= before || !isShown) return;
    // Fixed now, since the popup may open later, when `_radarLv` could already have moved on.
    const after = this._radarLv;
    // What it has brought shows first.
    afterPopup(UINameConst.VQGuildWorldRaderUp, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldRaderUp, {
        args: [undefined, before, after],
        isCloseOther: false,
      }),
    );
  }

  private onExtraEventShareCB({ value1 }: Granted<eCmdType.unionExtraEventShare>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const event = this.map.getUnionSLGEventData(value1[1]);
    // Marks the local record with the time of sharing. If the event has gone from the map
    // meanwhile there is nothing to mark, but the player still hears that his sharing went
    // through.
    if (event) event.isShare = ServerTime.serverTime;
    FloatEffect.upItems("分享成功");
  }

  private onUnionMistExploreMsgCB({ value2, value1 }: Granted<eCmdType.unionMistExplore>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // Also to those who were nowhere near.
    if (showReward(value1[1])) FloatEffect.upItems("团里又摸清一片雾，人人有份");
    // Stored before the event goes out, so that listeners who ask for the fog's number get the new
    // one.
    this.setGuildUnlockCloudId(value2[1]);
    E.ins.event(EventName.VQ_GUILD_UNLOCK_CLOUD_FINISH, value2[1]);
  }

  private onUnionSLGTaskMsgCB({ value2, value1 }: Granted<eCmdType.unionSLGTask>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // Here the result doesn't matter: a step of the task without a reward still has to move the
    // task on.
    showReward(value1[1]);
    this.setGuildTaskId(value2[1]);
    E.ins.event(EventName.VQ_GUILD_TASK_REFRESH);
  }

  private onUnionExplorerScoreRewardHandler({
    value2,
  }: Granted<eCmdType.unionExplorerScoreReward>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    this._expedScoreRewardId = value2[1];
    E.ins.event(EventName.VQ_GUILD_EXPED_SCORE_REWARD_ID_REFRESH);
  }

  private onGetEmotion({ value1 }: Granted<eCmdType.unionEmotion>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // One emotion per user and kind, the kind being what stands before the first "_". For user A,
    // "3_17" is kept under "A_3", and a later "3_20" replaces it.
    for (const emotion of Object.values(fromJson(value1[1])))
      this.emotionAllData[`${emotion.username}_${emotion.emotionStr.split("_")[0]}`] = emotion;
  }
}

/** Books it, and shows it when nothing else is in the way. False where there is none. */
function showReward(text: InventoryText): boolean {
  // The text may hold null or an empty inventory; both mean no reward, and no popup is started for
  // them.
  const inv = fromJson(text);
  if (!inv || Object.keys(inv).length === 0) return false;
  // Booked apart from the popup, so the goods are the player's even if he doesn't get to see it at
  // once.
  DC.addInventoryToC(inv);
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, inv]);
  return true;
}

/**
 * Types only: it ties this event to the number of the fog that was lifted.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_UNLOCK_CLOUD_FINISH]: [fog: number];
  }
}
