/*
 * Sends the requests about dogs and works the granted answers into the player's own record, his
 * counts of the day and his inventory. The static methods build a request and pass it to `send`;
 * the instance, one for the whole client, listens for the replies. A handler typically updates the
 * data first, then hands over the gains, and only then raises an event, so that screens read the
 * new state. Several handlers end with a check for a level-up, which may send the next request.
 * Gains are announced here only when the screen that would show them is not open.
 */
import { marked } from "../../../../engine";
import { type Granted, type Reply } from "../../../loginmodule/manager/GameSocketManager";
import { type DogInteraction, eCmdType, fromJson, toJson } from "../../../message/commands";
import {
  DogDiaryAction,
  DogFoodAction,
  DogHomeAction,
  DogInitAction,
  DogIntimacyAction,
  type DogShareChannel,
  DogWheelAction,
  enumInvZ7Z8Str,
  LedgerAction,
} from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { Json, Plain } from "../../../message/json";
import { partnerNumData } from "../../../message/vq/friendData";
import { VQ_PartnerData } from "../../../message/vq/VQPartnerMsg";
import { type Answered, ask, type AskOptions, type Request } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { GROWTH_SOUND, SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { type ItemPair, VQPartnerInteractDiaryTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { canLevelUp, type DogRecord, PLACES, whyNoPraise } from "./rules";
import { type DogChange, DogFigure } from "./VQDogTypes";

/** What the dog's home knows of the page whose adventure is being played. */
interface DiaryReader {
  /**
   * An id of 0 means that no page is being played.
   */
  readonly diaryRecord: readonly [id: number, index: number];
  clearDiaryRecord(): void;
}

/** A reply as its listeners get it. */
export interface DogReply {
  readonly value1: readonly (string | undefined)[];
  readonly value2: readonly (number | undefined)[];
}

/**
 * The figures whose moves `change` announces; a write that goes round `change` raises no event for
 * them.
 */
type Figures = Pick<VQ_PartnerData, "moodNum" | "iNum" | "sNum">;

/** Every request about a dog, and what its answer changes. The record is written here only. */
export class VQDogNet {
  static get ins(): VQDogNet {
    return single(VQDogNet);
  }

  /** What the player has done to other dogs today. */
  static get partnerNum(): partnerNumData {
    return VQDogNet.ins.partnerNum;
  }

  /**
   * Reading it can write: past the reset `countOfToday` sets the stored count to 0.
   */
  static get likeNum(): number {
    return countOfToday("nuveNum", "nuveTime");
  }

  static whyNoPraise(username: string): string | undefined {
    // The list of names is not emptied at the reset, only the count is. Without the test for a
    // count above 0, whoever was praised yesterday would still be refused today.
    return whyNoPraise(VQDogNet.likeNum > 0 && VQDogNet.partnerNum.praised.includes(username));
  }

  static get feedNum(): number {
    return countOfToday("feedNum", "feedTime");
  }

  static get interactNum(): number {
    return countOfToday("interactNum", "interactTime");
  }

  /** The first invitation of a day is rewarded. */
  static get hasShared(): boolean {
    return DateUtil.isAcrossTimePoint(VQDogNet.partnerNum.shareTime) === 0;
  }

  static openInteract(type: DogInitAction): void {
    const { isOpenInteract } = DC.selfVo.vq_partner;
    // Renewal goes out only while the interaction is open, and any other type only while it is
    // not. In the two remaining cases nothing is sent.
    if (isOpenInteract === (type === DogInitAction.Renew)) send(eCmdType.piInit, { value: [type] });
  }

  static satietyUpdate(): void {
    send(eCmdType.piSatiety, { quiet: true });
  }

  /**
   * What `str` means depends on the type. A gift turns it into a number, so "12" gives the value
   * [type, 12] and no text; a feeding sends it on as JSON text, such as [[5,2]], beside the value
   * [type]. Other types ignore it.
   */
  static satietyFood(type: DogFoodAction, str?: string): void {
    send(eCmdType.piSatietyFood, {
      value: type === DogFoodAction.Gift ? [type, Number(str)] : [type],
      strvalue:
        type === DogFoodAction.Feed && str !== undefined ? [str as Json<[number, number][]>] : [],
    });
  }

  static satietyLv(type: DogIntimacyAction, [level]: readonly [number]): void {
    send(eCmdType.piSatietyLv, { value: [type, level] });
  }

  static homeInteract(type: DogHomeAction, value?: number): void {
    send(eCmdType.piHomeActive, {
      value: typeof value === "number" ? [type, value] : [type],
      quiet: type === DogHomeAction.Events,
    });
  }

  static diaryRequest(type: DogDiaryAction, value?: number): void {
    send(eCmdType.piDiary, {
      value: typeof value === "number" ? [type, value] : [type],
      quiet: type === DogDiaryAction.Write,
    });
  }

  /**
   * A turn sends one number after its type, the other actions two, the second being 0 when left
   * out. So [7] becomes [type, 7] for a turn and [type, 7, 0] otherwise.
   */
  static piTurntable(
    type: DogWheelAction,
    [first, second = 0]: readonly number[],
    onFailed?: () => void,
  ): void {
    const isTurn = type === DogWheelAction.Turn;
    const value = isTurn ? ([type, first] as const) : ([type, first, second] as const);
    const about = isTurn ? "turn" : undefined;
    send(eCmdType.piTurntable, { value: [...value], about, onFailed });
  }

  static openBox(): void {
    send(eCmdType.piBox, {});
  }

  static pet(): void {
    send(eCmdType.piPet, {});
  }

  static wearOrnament(id: number): void {
    send(eCmdType.piOrnament, { value: [id], rests: true });
  }

  static praise(username: string): void {
    send(eCmdType.partnerLike, { strvalue: [username] });
  }

  /** Once a login: the replies keep the counts from then on. */
  static partnerLikeNumGet(): void {
    if (VQDogNet.ins.hasAskedCounts) return;
    // Raised before the request leaves, so that a second call made before the answer asks nothing.
    // A failure lowers it again, and the next call may try anew.
    VQDogNet.ins.hasAskedCounts = true;
    const onFailed = () => (VQDogNet.ins.hasAskedCounts = false);
    send(eCmdType.partnerLikeNumGet, { onFailed });
  }

  static partnerInteractRecord(): void {
    send(eCmdType.partnerInteractRecord, {});
  }

  static partnerShare(type: DogShareChannel, username = DC.selfVo.username): void {
    send(eCmdType.partnerShare, { value: [type], strvalue: [username] });
  }

  /**
   * `uuid` is the id of the line in `VQPartnerInteractTbl` that the dog is to answer with.
   */
  static partnerInteract(username: string | undefined, uuid: number): void {
    send(eCmdType.partnerInteract, { value: [uuid], strvalue: [username ?? ""] });
  }

  /**
   * With presents for id 4 the request is marked "presents4"; without `costArr` it has no mark. An
   * empty list still counts as given: it is sent as [] and marked.
   */
  static reqFriendshipLedger(type: LedgerAction, id: number, costArr?: [number, number][]): void {
    send(eCmdType.friendshipLedger, {
      value: [type, id],
      strvalue: [costArr ? toJson(costArr) : ""],
      // What is on its way stands among the chosen presents until its answer.
      about: costArr && `presents${id}`,
    });
  }

  /**
   * Climbs one level for each answer. At level 2 with enough for two more it asks with 2;
   * `_onPiSatietyLv` stores level 3 and calls this again, which asks with 3. It ends once
   * `canLevelUp` says no, so the new record must be stored before the call.
   */
  static checkFriendShipUpgrade(): void {
    const dog = DC.selfVo.vq_partner;
    if (dog.isOpenInteract && canLevelUp(dog))
      VQDogNet.satietyLv(DogIntimacyAction.LevelUp, [dog.iLv]);
  }

  partnerNum = new partnerNumData();
  /** Who has been to see the own dog, the latest first. */
  visitors: Plain<DogInteraction>[] | undefined = undefined;
  /** The own dog's, for the diary. */
  dataMgr: DiaryReader | undefined = undefined;
  /**
   * Lowered by a failed request and by `INIT_SELFSETOVER`, after which the counts can be asked for
   * again.
   */
  hasAskedCounts = false;

  constructor() {
    // All but the last are heard only when granted. The reply about an adventure comes through
    // `onReply`, and `onAdventureReply` tells success from failure itself.
    GSMIns.onGranted(eCmdType.piInit, this, this._onPiInit)
      .onGranted(eCmdType.piSatiety, this, this._onPiSatiety)
      .onGranted(eCmdType.piSatietyFood, this, this._onPiSatietyFood)
      .onGranted(eCmdType.piSatietyLv, this, this._onPiSatietyLv)
      .onGranted(eCmdType.piHomeActive, this, this._onPiHomeActive)
      .onGranted(eCmdType.piDiary, this, this._onPiDiary)
      .onGranted(eCmdType.piTurntable, this, this._onPiTurntable)
      .onGranted(eCmdType.piBox, this, this._onPiBox)
      .onGranted(eCmdType.piPet, this, this._onPiPet)
      .onGranted(eCmdType.piOrnament, this, this._onPiOrnament)
      .onGranted(eCmdType.partnerLike, this, this.onPartnerLike)
      .onGranted(eCmdType.partnerLikeNum, this, this.onPartnerLikeNum)
      .onGranted(eCmdType.partnerLikeNumGet, this, this.onPartnerLikeNumGet)
      .onGranted(eCmdType.partnerInteract, this, this.onPartnerInteract)
      .onGranted(eCmdType.partnerInteractRecord, this, this.onPartnerInteractRecord)
      .onGranted(eCmdType.partnerShare, this, this.onPartnerShare)
      .onReply(eCmdType.adventureOpera, this, this.onAdventureReply);
    E.ins.on(EventName.VQ_FRIEND_GET_PARTNER_DATA, this, this.onFriendPartnerData);
    // An answer may have been lost with the line.
    E.ins.on(EventName.INIT_SELFSETOVER, this, () => (this.hasAskedCounts = false));
  }

  /** From the list of friends nothing opens: its own screens show what they have asked for. */
  onFriendPartnerData(
    username: string,
    nickname: string,
    partnerData: DogRecord | undefined,
    type: number,
    fedAt = 0,
  ): void {
    // The check also turns away an answer without a record, before the open visit is closed for
    // it.
    if (type < 1 || type > 4 || !partnerData) return;
    const known = OtherPlayerMgr.ins.otherDataArr[username] as { nickname: string } | undefined;
    // Whoever goes on to another dog has left this one.
    FGUIManager.ins.closePanel(UINameConst.VQDogHouseVisitView.uiName);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogHouseVisitView, {
      args: {
        vq_partner: partnerData,
        type,
        fedAt,
        username,
        nickname: known?.nickname ?? nickname,
        isSelf: username === DC.selfVo.username,
      },
    });
  }

  /** An adventure has been played: the page of the diary that told of it is paid for. */
  _onAdventureUse({ err, id }: { err?: string | number; id: number }): void {
    // Without a home that keeps a diary record this falls back to id 0, which the next check turns
    // away.
    const [diaryId, index] = this.dataMgr?.diaryRecord ?? [0, 0];
    // Played once more before its pay came, it has left the diary by now.
    if (err || diaryId === 0 || DC.selfVo.vq_partner.diaryArr[index] !== diaryId) return;
    // The first cell of the page's first `game` entry names its adventure. Another adventure
    // played meanwhile has a different id and must not claim the page.
    const [adventure] = VQPartnerInteractDiaryTbl.getCfg(diaryId)?.game?.[0] ?? [];
    if (adventure === undefined || Number(adventure) !== id) return;
    // Page and place travel in one number: page 12 at place 3 is sent as 12 * PLACES + 3. The
    // record is cleared right after, without waiting for the answer, so that the same page is not
    // claimed by the next adventure.
    VQDogNet.diaryRequest(DogDiaryAction.Claim, diaryId * PLACES + index);
    this.dataMgr?.clearDiaryRecord();
  }

  private onAdventureReply({ value1: [err], value2 }: Reply<eCmdType.adventureOpera>): void {
    const [result, id = 0] = value2;
    // A failure without a text still has to count as one, hence "refused". A result of 1 with id 7
    // gives an empty `err` and 7; a result of 0 with no text and no id gives "refused" and 0.
    this._onAdventureUse({ err: result ? "" : err || "refused", id });
  }

  private _onPiInit({ value1: [, text] }: Granted<eCmdType.piInit>): void {
    if (!text) return;
    // The record is replaced as a whole and not changed in place. A reference kept from before
    // goes stale, and no single figure is announced, only the event below.
    DC.selfVo.vq_partner = new VQ_PartnerData().copydata(fromJson(text));
    E.ins.event(EventName.VQ_DOG_INTERACT_INIT);
    VQDogNet.checkFriendShipUpgrade();
  }

  private _onPiSatiety(reply: Granted<eCmdType.piSatiety>): void {
    // The names follow the order of the numbers in the reply, whose first place is skipped. Moving
    // one would put its neighbours' values into the wrong fields.
    const [, sNum, sTime, giTime, dieTime, moodNum, moodTime, iNum, iTime, t_iNum] = reply.value2;
    const figures = { sNum, sTime, giTime, dieTime, moodNum, moodTime, iNum, iTime, t_iNum };
    this.change((dog) => Object.assign(dog, figures));
    raise(eCmdType.piSatiety, reply);
    VQDogNet.checkFriendShipUpgrade();
  }

  private _onPiSatietyFood(reply: Granted<eCmdType.piSatietyFood>): void {
    const [, dog, , , inv] = reply.value1;
    const [, type] = reply.value2;
    this.take(dog);
    // The feeding screen lets its own gains rise; a gift is shown as any other.
    if (type === DogFoodAction.Gift) this._setInv(inv);
    else this.giveAt(UINameConst.VQDogFeedView, inv);
    raise(eCmdType.piSatietyFood, reply);
    VQDogNet.checkFriendShipUpgrade();
  }

  private _onPiSatietyLv(reply: Granted<eCmdType.piSatietyLv>): void {
    // Comes first because the message below reads the new level from the record.
    this.take(reply.value1[1]);
    FloatEffect.upItems(`和小黄的亲密升到${DC.selfVo.vq_partner.iLv}级`);
    SoundUtils.ins.playSoundById(GROWTH_SOUND);
    this._setInv(reply.value1[2]);
    raise(eCmdType.piSatietyLv, reply);
    VQDogNet.checkFriendShipUpgrade();
  }

  private _onPiHomeActive(reply: Granted<eCmdType.piHomeActive>): void {
    const [, type] = reply.value2;
    this.take(reply.value1[1]);
    // What he gives falls out in his home.
    if (type === DogHomeAction.Splendour) this._setInv(reply.value1[2]);
    else this.giveAt(UINameConst.VQDogHouseView, reply.value1[2]);
    raise(eCmdType.piHomeActive, reply);
    VQDogNet.checkFriendShipUpgrade();
  }

  private _onPiDiary(reply: Granted<eCmdType.piDiary>): void {
    this.take(reply.value1[1]);
    this._setInv(reply.value1[2]);
    raise(eCmdType.piDiary, reply);
  }

  private _onPiTurntable(reply: Granted<eCmdType.piTurntable>): void {
    const [, type, ptAddId, ptAddNum] = reply.value2;
    const dog = DC.selfVo.vq_partner;
    // The id is taken over from a claim only; the number below comes with each answer of the
    // wheel.
    if (type === DogWheelAction.Claim) dog.ptAddId = ptAddId;
    dog.ptAddNum = ptAddNum;
    // The wheel shows its prizes, unless it has been left before the answer.
    const { VQDogTurntableView, VQDogTurntableLotteryView } = UINameConst;
    const isWatched = [VQDogTurntableView, VQDogTurntableLotteryView].some(({ uiName }) =>
      FGUIManager.ins.getActivePanel<FUIBase>(uiName),
    );
    // A claim is always announced. The gains of other actions are announced only when neither
    // wheel screen is open: a turn watched on the lottery screen adds its prize without a message.
    this._setInv(reply.value1[1], type === DogWheelAction.Claim || !isWatched);
    raise(eCmdType.piTurntable, reply);
  }

  private _onPiBox(reply: Granted<eCmdType.piBox>): void {
    DC.selfVo.vq_partner.mrTime = reply.value2[1];
    this.giveAt(UINameConst.VQDogHouseView, reply.value1[1]);
    raise(eCmdType.piBox, reply);
  }

  private _onPiPet(reply: Granted<eCmdType.piPet>): void {
    this.take(reply.value1[1]);
    this.giveAt(UINameConst.VQDogHouseView, reply.value1[2]);
    raise(eCmdType.piPet, reply);
    VQDogNet.checkFriendShipUpgrade();
  }

  private _onPiOrnament(reply: Granted<eCmdType.piOrnament>): void {
    this.take(reply.value1[1]);
    raise(eCmdType.piOrnament, reply);
  }

  private onPartnerLike({ value1, value2 }: Granted<eCmdType.partnerLike>): void {
    const [, username, inv] = value1;
    const [, nuveNum, nuveTime, total] = value2;
    // `likeNum` has to be read before the new count is stored. With "a" and "b" praised yesterday
    // it gives 0 today, and praising "c" leaves just "c"; read afterwards, it would see the new
    // count and keep the old names.
    const praised = VQDogNet.likeNum > 0 ? [...this.partnerNum.praised, username] : [username];
    // This `nuveNum` counts the praise that the player has given today. The field of the same name
    // in a dog's record is the praise that the dog has received, here `total`.
    Object.assign(this.partnerNum, { nuveNum, nuveTime, praised });
    this.giveAt(UINameConst.VQDogHouseVisitView, inv);
    E.ins.event(EventName.VQ_DOG_LIKENUM, [username, total]);
  }

  /** Somebody has praised the own dog. His name is his own text, not ours to mark up. */
  private onPartnerLikeNum({ value1, value2 }: Granted<eCmdType.partnerLikeNum>): void {
    const [, , nickname] = value1;
    const [, total] = value2;
    DC.selfVo.vq_partner.nuveNum = total;
    FloatEffect.upItems(marked`${nickname}给我点了赞`);
    E.ins.event(EventName.VQ_DOG_LIKENUM, [DC.selfVo.username, total]);
  }

  private onPartnerLikeNumGet(reply: Granted<eCmdType.partnerLikeNumGet>): void {
    const [, counts] = reply.value1;
    // With no counts in the answer the present ones stay, and no event is raised.
    if (!counts) return;
    // Laid over a new object, so that a field absent from the text keeps its starting value and
    // nothing of the former counts remains.
    this.partnerNum = Object.assign(new partnerNumData(), fromJson(counts));
    raise(eCmdType.partnerLikeNumGet, reply);
  }

  private onPartnerInteract({ value1, value2 }: Granted<eCmdType.partnerInteract>): void {
    // The places before and after these two hold the line spoken and the dog's new mood, which the
    // visit screen takes from the same reply.
    const [, , interactNum, interactTime] = value2;
    Object.assign(this.partnerNum, { interactNum, interactTime });
    this.giveAt(UINameConst.VQDogHouseVisitView, value1[2]);
  }

  private onPartnerInteractRecord(reply: Granted<eCmdType.partnerInteractRecord>): void {
    this.visitors = fromJson(reply.value1[1]);
    raise(eCmdType.partnerInteractRecord, reply);
  }

  private onPartnerShare({ value2 }: Granted<eCmdType.partnerShare>): void {
    // From here on `hasShared` is true until the next reset.
    this.partnerNum.shareTime = value2[2];
    FloatEffect.upItems("分享成功");
    FGUIManager.ins.closePanel(UINameConst.VQDogShareView.uiName);
  }

  /** That screen shows the gains itself; whoever has left it meanwhile hears of them in passing. */
  private giveAt({ uiName }: UIInfo, text: string | undefined): void {
    // Looked up when the answer arrives and not when the request was sent, as the player may have
    // left the screen in between.
    const isSeen = FGUIManager.ins.getActivePanel<FUIBase>(uiName) !== undefined;
    this._setInv(text, !isSeen, enumInvZ7Z8Str.floatingText);
  }

  /**
   * Both ways hand the gains to `DC`; `show` decides between the one that announces them and the
   * one that only adds them. Missing or empty text means no gains.
   */
  private _setInv(text: string | undefined, show = true, tag = ""): void {
    if (!text) return;
    const inv = inventoryOf(text);
    inv.z7z8Str = tag;
    if (show) DC.onInventoryData(inv);
    else DC.addInventoryToC(inv);
  }

  /**
   * When the text holds no record the old one stays, and the caller goes on with its gains and its
   * event.
   */
  private take(text: Granted<eCmdType.piDiary>["value1"][1]): void {
    const record = fromJson(text);
    if (record) this.change((dog) => dog.copydata(record));
  }

  /** Tells each figure that the change has moved. */
  private change(work: (dog: VQ_PartnerData) => void): void {
    const dog = DC.selfVo.vq_partner;
    // The numbers are copied out first, because `work` overwrites them in place.
    const before: Figures = { moodNum: dog.moodNum, iNum: dog.iNum, sNum: dog.sNum };
    work(dog);
    const figures: [DogFigure, keyof Figures][] = [
      [DogFigure.Mood, "moodNum"],
      [DogFigure.Intimacy, "iNum"],
      [DogFigure.Satiety, "sNum"],
    ];
    // Runs after `work` has finished, so that a listener to the first event already finds the
    // other figures up to date.
    for (const [type, name] of figures)
      if (before[name] !== dog[name])
        E.ins.event(EventName.VQ_DOG_I_NUM_MOOD_NUM_CHANGE, {
          type,
          old: before[name],
          newVal: dog[name],
        });
  }
}

/**
 * `NoInfer` lets the command alone fix `T`, so that the request is checked against that command's
 * own form.
 */
function send<T extends Answered>(command: T, request: Request<NoInfer<T>> & AskOptions): void {
  ask(VQDogNet.ins, command, request);
}

function raise(
  command: eCmdType,
  reply: { value1: readonly unknown[]; value2: readonly unknown[] },
) {
  // Replies of different commands share this one event, so a listener has to look at `command`
  // before it reads any place in the lists.
  E.ins.event(EventName.VQ_DOG_INTERACT_MSG, [command, reply as DogReply]);
}

type Counts = partnerNumData;

/** A count belongs to the day of its time: past the reset it is 0, whatever the server has yet sent. */
function countOfToday(
  num: "nuveNum" | "feedNum" | "interactNum",
  time: "nuveTime" | "feedTime" | "interactTime",
): number {
  // Suppose `feedNum` is 3 and its time lies before the reset: the day's beginning becomes the new
  // `feedTime`, the count turns 0 and 0 is returned. Storing the time along with the count keeps
  // the pair on the same day.
  const counts: Counts = VQDogNet.partnerNum;
  const dayBegan = DateUtil.isAcrossTimePoint(counts[time]);
  if (dayBegan !== 0) {
    counts[time] = dayBegan;
    counts[num] = 0;
  }
  return counts[num];
}

/** What a reply gives, as its text has it. */
export function inventoryOf(text: string): InventoryAddGS2C {
  const inv = new InventoryAddGS2C();
  // `JSON.parse` throws on text that is not JSON, empty text included, so `_setInv` and `gainsOf`
  // turn away missing text before they call.
  inv.copydata(JSON.parse(text));
  return inv;
}

/** The same as a list. */
export const gainsOf = (text: string | undefined): ItemPair[] =>
  text ? ItemMgr.getItemArr(inventoryOf(text), true) : [];

/**
 * Adds these events to the shared list of payloads, which ties each name to the values its
 * listeners get. A changed order here has to be matched where the event is raised and where it is
 * heard.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_DOG_INTERACT_MSG]: [command: eCmdType, reply: DogReply];
    [EventName.VQ_DOG_I_NUM_MOOD_NUM_CHANGE]: [change: DogChange];
    /** The dog's owner, and all the praise that his dog has had. */
    [EventName.VQ_DOG_LIKENUM]: [username: string, total: number];
  }
}
