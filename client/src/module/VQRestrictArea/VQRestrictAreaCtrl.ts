/*
 * Keeps the maze's data in step with the server and passes each change on to the windows that are
 * open. A change of state is written into the data first, then the open views are told, and last
 * an event goes out to whoever listens. Steps run the other way round: the dog moves in the data
 * before the server has answered and is put back if the request fails. Sharing a map, asking for
 * one and answering a request all go through _reqOrShare. Chat lines with map cards lead back
 * here.
 */
import { eChatType, FunctionOpenType, RestrictShareKind } from "../../../message/enums";
import { ChatGS2C } from "../../../message/game/ChatMsg";
import type { ChatCards } from "../../../message/vq/chatCards";
import {
  OpenRestrictGridC2GS,
  OpenRestrictGridGS2C,
  RestrictInform,
  RestrictUserData,
  ShareRestrictOnFamilyChatC2GS,
  TakeRestrictRewardC2GS,
  TakeRestrictRewardGS2C,
} from "../../../message/game/RestrictMsg";
import { askRecord, sendOnce } from "../../manager/ask";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { renewFace } from "../../manager/faces";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { LOGS_KEPT } from "./rules";
import { VQRestrictAreaData } from "./VQRestrictAreaData";

/**
 * In seconds, as the difference of serverTime and lastShareTime is; 300 are the five minutes that
 * whyNoCard speaks of.
 */
const SHARE_WAIT_SECONDS = 300;
/**
 * Needs an entry for each kind that _reqOrShare is called with; an answer to a request goes out as
 * Share.
 */
const POSTED = {
  [RestrictShareKind.Share]: "【分享成功】地图分享已发往聊天频道",
  [RestrictShareKind.Request]: "请求信息已发送聊天频道",
};
const {
  VQRestrictAreaMainViewKey: MAIN,
  VQRestrictAreaAchieveViewKey: ACHIEVE,
  VQRestrictAreaShareMapViewKey: SHARED_MAP,
} = UINameConst;

/** The maze of the forbidden ground: its data, its three views, the dog's steps, and shared maps. */
export class VQRestrictAreaCtrl {
  static get ins(): VQRestrictAreaCtrl {
    return single(VQRestrictAreaCtrl);
  }

  readonly data = new VQRestrictAreaData();

  constructor() {
    // Nothing is heard before the instance exists, so ins has to be touched before the first
    // record or event comes.
    E.ins
      .on(EventName.OPEN_OR_CLOSE_RESTRICT_AREA_MAIN_VIEW, this, this.openOrCloseMainView)
      .on(EventName.OPEN_OR_CLOSE_RESTRICT_AREA_ACHIEVE_VIEW, this, this.openOrCloseAchieveView)
      .on(EventName.OPEN_OR_CLOSE_RESTRICT_AREA_SHARE_VIEW, this, this.openOrCloseShareView)
      .on(EventName.VQ_FACE_RENEWED, this, (face) => renewFace(this.data.logArr, face));
    GSMIns.onRecord(RestrictUserData, this, this.onUpdateUserData)
      .onRecord(RestrictInform, this, this.onRestrictInform)
      .onRecord(OpenRestrictGridGS2C, this, this.onOpenGrid)
      .onRecord(TakeRestrictRewardGS2C, this, this.onTakeReward);
    const cards = ChatManager.ins.cardKinds;
    // A shared map and the answer to a request open the same window; a request makes the player's
    // client send his own map.
    cards
      .set(eChatType.RestrictShare, (line) => this.openSharedMap(line))
      .set(eChatType.RestrictAnswer, (line) => this.openSharedMap(line))
      .set(eChatType.RestrictRequest, (line) => this.answerRequest(line));
  }

  // The views, while they are open.
  private get mainView() {
    // Undefined while the window is closed, hence the ?. at its uses.
    return FGUIManager.ins.getActivePanel(MAIN.uiName);
  }
  private get achieveView() {
    return FGUIManager.ins.getActivePanel(ACHIEVE.uiName);
  }

  openOrCloseMainView(open: boolean): void {
    if (open) FGUIManager.ins.createOrOpenPanel2(MAIN, { showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(MAIN.uiName);
  }

  openOrCloseAchieveView(open: boolean): void {
    if (open) FGUIManager.ins.createOrOpenPanel2(ACHIEVE, { showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(ACHIEVE.uiName);
  }

  openOrCloseShareView(open: boolean, str = "", mapTime = 0): void {
    if (!open) return FGUIManager.ins.closePanel(SHARED_MAP.uiName);
    const args: [string, number] = [str, mapTime];
    FGUIManager.ins.createOrOpenPanel2(SHARED_MAP, { args, showAni: enumWindowAniType.Scale });
  }

  /**
   * The data is rebuilt before anybody looks at it. onStepAnswered comes before the event because
   * it settles which layer the main view shows and whether its walk goes on.
   */
  onUpdateUserData(msg: RestrictUserData): void {
    this.data.rebuild(msg);
    this.mainView?.onStepAnswered();
    this.achieveView?.refresh();
    E.ins.event(EventName.ON_RESTRICT_AREA_USER_DATA_UPDATED);
  }

  onRestrictInform(msg: RestrictInform): void {
    const { data } = this;
    data.restricPoint = msg.restricPoint;
    if (msg.hasLog()) {
      // The log outlives this call, so a copy is kept. The slice drops the oldest entries beyond
      // LOGS_KEPT.
      const log = msg.log.copyOne();
      data.logArr = [...data.logArr, log].slice(-LOGS_KEPT);
      this.mainView?.onNewLog(log);
    }
    // Layer 0 is a real layer, so the test is against -1 and not for a truthy value.
    if (msg.idx > -1) {
      const layer = data.layerData.get(msg.idx);
      if (layer) layer.luckyUname.push(msg.name);
      else console.log("迷宫未知层");
    }
    this.achieveView?.refresh();
    E.ins.event(EventName.ON_RESTRICT_AREA_USER_DATA_UPDATED);
  }

  onOpenGrid(msg: OpenRestrictGridGS2C): void {
    // The record is cleared after its listeners, and what was found shows at the end of its play.
    const result = msg.copyOne();
    // The stock counts at once in either case. Only the telling differs: an open main view does it
    // after its play, otherwise it floats right away.
    for (const found of result.invArr) DC.addInventoryToC(found);
    if (this.mainView) this.mainView.showOpened(result);
    else for (const found of result.invArr) DC.floatInv2(found);
  }

  /** What it pays has come ahead of it. */
  onTakeReward({ idx, actionPointTime }: TakeRestrictRewardGS2C): void {
    const { takenRewardIdx } = this.data;
    // The whole state may have come ahead of this.
    if (!takenRewardIdx.includes(idx)) takenRewardIdx.push(idx);
    this.data.actionPointTime = actionPointTime;
    this.mainView?.refresh();
    this.achieveView?.refresh();
    E.ins.event(EventName.ON_RESTRICT_AREA_USER_DATA_UPDATED);
  }

  /** The dog goes ahead of the answer; what the server says then puts him right. */
  moveGrid(layer: number, gIdx: number): void {
    const { data } = this;
    const held = data.layerData.get(layer);
    // Remembered for onFailed. A layer that is entered for the first time may have no data yet;
    // then nothing is moved ahead and nothing needs to be put back.
    const from = held?.currPosIndex ?? gIdx;
    if (held) held.currPosIndex = gIdx;
    const [x, y] = data.index2Xy(gIdx);
    // The view ignores this when another layer is on show, so going down plays no run here.
    void this.mainView?.flyToGrid(layer, gIdx, false);
    const onFailed = () => {
      // A failure brings no new state, so the view is told by hand; otherwise it would wait for
      // this step for good.
      if (held) held.currPosIndex = from;
      this.mainView?.onStepAnswered();
    };
    const request = OpenRestrictGridC2GS.with({ layer, x, y });
    askRecord(this, request, { answer: RestrictUserData, onFailed });
  }

  /**
   * The answer comes through onTakeReward, which marks the reward as taken.
   */
  takeReward(idx: number): void {
    sendOnce(TakeRestrictRewardC2GS.with({ idx }));
  }

  shareMap(layer: number): boolean {
    return this._reqOrShare(layer, RestrictShareKind.Share);
  }

  requestMap(layer: number): boolean {
    return this._reqOrShare(layer, RestrictShareKind.Request);
  }

  /** Shares, requests and answers have one wait together. */
  whyNoCard(): string | undefined {
    // The bound itself still waits: after 300 seconds the reason is given, after 301 it is gone.
    const passed = ServerTime.serverTime - this.data.lastShareTime;
    return passed <= SHARE_WAIT_SECONDS ? "发送请求或分享地图信息需要间隔5分钟" : undefined;
  }

  /**
   * False if the wait is not over; otherwise what askRecord says of the sending. A parentChatId is
   * given only when a request is answered.
   */
  _reqOrShare(layer: number, shareType: RestrictShareKind, parentChatId = ""): boolean {
    const { data } = this;
    const reason = this.whyNoCard();
    if (reason) {
      FloatEffect.upItems(reason);
      return false;
    }
    const { lastShareTime } = data;
    // Set ahead of the answer, so that a second tap meets the wait at once; onFailed puts the
    // former time back.
    data.lastShareTime = ServerTime.serverTime;
    const options = {
      answer: ChatGS2C,
      // Chat lines of others arrive as the same record, so only a line under the player's own name
      // counts as the answer.
      when: ({ username }: ChatGS2C) => username === DC.selfVo.username,
      // What nobody has read makes nobody wait.
      onFailed: () => (data.lastShareTime = lastShareTime),
    };
    const request = ShareRestrictOnFamilyChatC2GS.with({ shareType, layer, parentChatId });
    return askRecord(this, request, options, () => FloatEffect.upItems(POSTED[shareType]));
  }

  private openSharedMap({ card }: ChatContentVo): void {
    if (!isOpen()) return;
    const { layer, createTime, cells } = card as ChatCards[eChatType.RestrictShare];
    // The window takes its map as text, so the cells are packed together with their layer.
    this.openOrCloseShareView(true, JSON.stringify({ layer, cells }), createTime);
  }

  private answerRequest({ card, uuid }: ChatContentVo): void {
    // The card counts layers from 1, layerData from 0: a request for layer 3 looks up key 2.
    const layer = (card as ChatCards[eChatType.RestrictRequest]).layer - 1;
    if (!isOpen()) return;
    // A layer without data has not been reached, and there is no map of it to give.
    if (!this.data.layerData.has(layer)) return FloatEffect.upItems("这一层你也还没走到");
    this._reqOrShare(layer, RestrictShareKind.Share, uuid);
  }
}

/** A mate may walk it already. Says when the player can. */
const isOpen = (): boolean => VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.RestrictArea, true);

/**
 * Gives the payloads in the order in which openOrCloseAchieveView and openOrCloseShareView take
 * them.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.OPEN_OR_CLOSE_RESTRICT_AREA_ACHIEVE_VIEW]: [opens: boolean];
    [EventName.OPEN_OR_CLOSE_RESTRICT_AREA_SHARE_VIEW]: [
      opens: boolean,
      map?: string,
      mapTime?: number,
    ];
  }
}
