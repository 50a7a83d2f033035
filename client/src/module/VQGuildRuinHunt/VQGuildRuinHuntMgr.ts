import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import {
  eChatType,
  FakeSLGMsgHandleTypeEm,
  RuinClaim,
  unionSLGState,
} from "../../../message/enums";
import type { ChatCards } from "../../../message/vq/chatCards";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, openInTurn, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { GetRewardMgr } from "../VQGetReward/GetRewardMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import type { GuildWorldPart, MapTarget } from "../VQGuildWorld/mgr/GuildWorldPart";
import { type Army, type MapEvent, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { hasRoom, isLootable, isRuin, RUIN_GONE, setting, whyNoMinding, whyNoTeam } from "./rules";

const { gohome, yijicaiji } = unionSLGState;
/** After it the server has ended what is over. */
const NEWS_SECONDS = 2;

/** The ruins on the guild maps: who sees them, and what the player does there. */
export class VQGuildRuinHuntMgr implements GuildWorldPart {
  static get ins(): VQGuildRuinHuntMgr {
    return single(VQGuildRuinHuntMgr);
  }

  /** Today. */
  yijiLootNum = 0;
  yijiXiezhuNum = 0;
  /** When the player last shared a ruin, of whichever guild. */
  lastTimeShare = 0;
  /** Where a shared ruin lies that the player is led to, until its map is there. */
  private leadsTo = "";

  private readonly map = VQGuildSLGDataMgr.ins;

  constructor() {
    this.map.join(this);
    GSMIns.onGranted(eCmdType.unionRuinInfo, this, ({ value2 }) => {
      [, this.yijiXiezhuNum, this.yijiLootNum, this.lastTimeShare] = value2;
      E.ins.event(EventName.VQ_GUILD_WORLD_COUNT_REFRESH);
    })
      .onGranted(eCmdType.unionRuinSteal, this, this.onUnionRuinSteal)
      .onGranted(eCmdType.unionRuinReward, this, this.onUnionRuinReward)
      .onGranted(eCmdType.unionRuinStealShare, this, ({ value2 }) => {
        if (VQGuildMgr.ins.inGuild) this.lastTimeShare = value2[2];
      });
    E.ins
      .on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, this.onArmyChange)
      .on(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS, this, this.onMapShown)
      .on(EventName.VQ_GUILD_WORLD_GIVEN_UP, this, this.clear)
      .on(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.showAllProgress)
      .on(EventName.SERVER_TIME_UPDATE, this, this.awaitNews);
    ChatManager.ins.cardKinds.set(eChatType.GuildRuinHuntShare, ({ card }) => {
      const { guild, guid } = card as ChatCards[eChatType.GuildRuinHuntShare];
      this.goTo(guid, guild);
    });
  }

  /** Whether a ruin is there for the player to see on the map that he looks at. */
  checkRuinEvtVis(evt: MapEvent): boolean {
    const isOpen = this.isGathering(evt) || isLootable(evt);
    if (this.map.checkCurGuildIsSelfGuild()) return evt.xiezhuName === DC.selfVo.username || isOpen;
    return isOpen && evt.yijilueduo.length < setting("ruins_loot");
  }

  isGathering(event: MapEvent): boolean {
    return this.gatheringEnd(event) !== undefined;
  }

  /** Of the player's own guild, whatever map is shown. */
  get ruins(): MapEvent[] {
    const events = this.map._unionSLGEventMap[this.map.getSelfGuildId()] ?? {};
    return Object.values(events).filter(isRuin);
  }

  get ownRuins(): MapEvent[] {
    return this.ruins.filter(({ xiezhuName }) => xiezhuName === DC.selfVo.username);
  }

  /** One of his ruins waits, and not all his teams are out at the others. */
  get canSendTeam(): boolean {
    const isOut = (guid: string) => this.map.getSelfUnionSLGUserData(guid) !== undefined;
    return this.ownRuins.some((ruin) => !isOut(ruin.guid) && !this.whyNoArmy(ruin));
  }

  /** The mates' ruins at which somebody can lend a hand. */
  get matesRuins(): MapEvent[] {
    const armies = this.map._unionSLGUserMap[this.map.getSelfGuildId()] ?? {};
    return this.ruins.filter((event) => {
      const isOut = armies[event.xiezhuName]?.[event.guid]?.state === yijicaiji;
      return event.xiezhuName !== DC.selfVo.username && (isOut || event.isOver);
    });
  }

  /** Those of the shown guild in which something still lies for the player. */
  get ruinsToLoot(): MapEvent[] {
    const { username } = DC.selfVo;
    const isOpen = (event: MapEvent) =>
      isRuin(event) && hasRoom(event) && !event.yijilueduo.includes(username);
    return this.map.events.filter(isOpen);
  }

  whyNoArmy(target: MapTarget): string | undefined {
    return isRuin(target) ? whyNoTeam(target, DC.selfVo.username, this.map.ownArmies) : undefined;
  }

  /** Seconds until the next share. */
  get shareWait(): number {
    // The server may be a moment ahead.
    const passed = Math.max(0, ServerTime.serverTime - this.lastTimeShare);
    return Math.max(0, setting("share_time") - passed);
  }

  // Requests.

  claim(guid: string): void {
    ask(this, eCmdType.unionRuinReward, {
      value: [RuinClaim.Owner],
      strvalue: [guid],
      rests: true, // the next ruin moves up
    });
  }

  assist(ruin: MapEvent): void {
    const { guid } = ruin;
    const reason = whyNoMinding(ruin, this.yijiXiezhuNum);
    if (reason) return FloatEffect.upItems(reason);
    ask(this, eCmdType.unionRuinReward, {
      value: [RuinClaim.Assistant],
      strvalue: [guid],
      rests: true,
    });
  }

  /** From the guild whose map is shown. */
  steal(guid: string): void {
    // Others may have been there since he came.
    const onFailed = (error?: string) => error && SLGVisitMgr.ins.renew();
    ask(this, eCmdType.unionRuinSteal, { strvalue: [this.map.curGuildId, guid], onFailed });
  }

  share(guid: string): void {
    ask(this, eCmdType.unionRuinStealShare, { strvalue: [this.map.curGuildId, guid] });
  }

  /** Into the country where the ruin stands, and to it. */
  goTo(guid: string, guildId = this.map.getSelfGuildId()): void {
    if (!VQGuildMgr.ins.inGuild) return FloatEffect.upItems("请先加入探宝团");
    this.visit(guildId, guid);
  }

  /** To the nearest ruin of the shown guild in which something lies for him. */
  goToLoot(): void {
    const [next] = this.ruinsToLoot;
    if (next) this.goTo(next.guid, this.map.curGuildId);
    else FloatEffect.upItems("这家没有能拿的了，看看别家");
  }

  /** Into a guild's country, the own one included, and to a ruin there. */
  visit(guildId: string, guid = ""): void {
    this.leadsTo = guid;
    const forget = () => {
      if (this.leadsTo === guid) this.leadsTo = "";
    };
    // That guild may be there no more: his windows are left when its map comes.
    if (guildId !== this.map.curGuildId)
      return SLGVisitMgr.ins.sendGetOtherGuildData(guildId, forget);
    game.JumpView?.clearTheView();
    const isShown = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName);
    if (isShown && game.FakePlaySLGMgr?.ins.running) {
      // It may be younger than his visit, or ready since.
      const ruin = this.map.getUnionSLGEventData(guid);
      if (!guid || (ruin && this.checkRuinEvtVis(ruin))) this.lead();
      else SLGVisitMgr.ins.renew(() => this.lead(), forget);
    } else E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  }

  clear(): void {
    this.leadsTo = "";
  }

  // The map.

  private lead(): void {
    const { leadsTo } = this;
    this.leadsTo = "";
    if (!leadsTo) return;
    const event = this.map.getUnionSLGEventData(leadsTo);
    if (!event) return FloatEffect.upItems(RUIN_GONE);
    if (!this.checkRuinEvtVis(event)) return FloatEffect.upItems(whyUnseen(event));
    E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, event.point);
    game.FakePlaySLGMgr?.ins.onClickMap(event.point);
  }

  /** A ruin is seen from when somebody gathers there. */
  private onArmyChange(_change: FakeSLGMsgHandleTypeEm, army: Army): void {
    const event = this.map.getUnionSLGEventData(army.tagGuid);
    if (!event || !isRuin(event)) return;
    E.ins.event(EventName.VQ_SLG_EVT_STATE_CHANGE, [FakeSLGMsgHandleTypeEm.Change, event]);
    this.showProgress(event);
  }

  private onMapShown(): void {
    this.showAllProgress();
    if (this.leadsTo) this.lead();
  }

  private showAllProgress(): void {
    for (const ruin of this.map.events.filter(isRuin)) this.showProgress(ruin);
    this.awaitNews();
  }

  /** A guest is not told when the next team arrives, or is done. */
  private awaitNews(): void {
    timer.clear(this, this.renewAbroad);
    if (this.map.checkCurGuildIsSelfGuild()) return;
    const ends = this.map.events.filter(isRuin).flatMap(({ xiezhuName, guid }) => {
      const army = this.map.getUnionSLGUserData(xiezhuName, guid);
      return army && army.state !== gohome ? army.endTime : [];
    });
    const wait = Math.max(0, Math.min(...ends) - ServerTime.serverTime) + NEWS_SECONDS;
    if (ends.length > 0) timer.once(wait * 1000, this, this.renewAbroad);
  }

  private renewAbroad(): void {
    if (game.FakePlaySLGMgr?.ins.running) SLGVisitMgr.ins.renew();
  }

  private gatheringEnd({ xiezhuName, guid }: MapEvent): number | undefined {
    const army = this.map.getUnionSLGUserData(xiezhuName, guid);
    return army?.state === yijicaiji ? army.endTime : undefined;
  }

  private showProgress(event: MapEvent): void {
    const left = Math.max(0, (this.gatheringEnd(event) ?? 0) - ServerTime.serverTime);
    game.VQGuildMapObjInfo?.ins.setRuinProgressByPoint(event.point, left > 0, left * 1000);
  }

  // Answers.

  private onUnionRuinSteal({ value2, value1 }: Granted<eCmdType.unionRuinSteal>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, guildId, guid, text] = value1;
    this.yijiLootNum = value2[1];
    const event = this.map._unionSLGEventMap[guildId]?.[guid];
    const { username } = DC.selfVo;
    if (event && !event.yijilueduo.includes(username)) event.yijilueduo.push(username);
    const { allGuildList, allGuildRuinList } = VQGuildMgr.ins;
    for (const row of [...(allGuildList ?? []), ...(allGuildRuinList ?? [])])
      if (row.fId === guildId && row.canStealCount > 0) row.canStealCount--;
    E.ins.event(EventName.VQ_GUILD_WORLD_COUNT_REFRESH);
    const inv = fromJson(text);
    if (!inv) return;
    DC.addInventoryToC(inv);
    const { VQGuildWorldTakeReward: view } = UINameConst;
    openInTurn(view, () =>
      FGUIManager.ins.createOrOpenPanel2(view, { args: [inv, guid], isCloseOther: false }),
    );
  }

  private onUnionRuinReward({ value2, value1 }: Granted<eCmdType.unionRuinReward>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, kind, assists, row] = value2;
    const [, guid, text, assistant, looters] = value1;
    const inv = fromJson(text);
    if (inv) {
      const entries = GetRewardMgr.parseVQData(inv);
      const { VQGuildRuinHuntGetRewardView: view } = UINameConst;
      openInTurn(view, () =>
        FGUIManager.ins.createOrOpenPanel2(view, {
          args: [kind, entries, assistant, fromJson(looters), guid, row],
          isCloseOther: false,
        }),
      );
      DC.addInventoryToC(inv);
    }
    this.yijiXiezhuNum = assists;
    E.ins.event(EventName.VQ_GUILD_WORLD_COUNT_REFRESH);
  }
}

/** Of a ruin that is there, and not to be seen. */
function whyUnseen({ isOver, byHelpName }: MapEvent): string {
  if (!isOver) return "还没人到那儿，过会儿再来";
  return byHelpName ? "有人看着呢" : "再拿墙就站不住了";
}
