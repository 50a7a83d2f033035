import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain, toJson } from "../../../message/commands";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { ItemDecomposeMSG } from "../../../message/game/BagMsg";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import type { cUnionGiftBag } from "../../../message/vq/unionData";
import { ask, askRecord, sendCommandOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UnderWay } from "../../manager/UnderWay";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { isHanging, isSpoil, MOST_AT_ONCE } from "./rules";

export type GiftBag = Plain<cUnionGiftBag>;

const SEEN_LEVEL = [CustomIndexEm.Tessel, CustomKey.guildGiftLvSeen] as const;

/** The gift bags of the player's guild. Whether he gives anonymously stands in `VQGuildMgr`. */
export class VQGuildGiftMgr {
  static get ins(): VQGuildGiftMgr {
    return single(VQGuildGiftMgr);
  }

  /** In the order received. */
  giftList: GiftBag[] = [];
  giftLv = 0;
  giftSouvenirReceiveCount = 0;
  giftSpoilReceiveCount = 0;
  private readonly opening = new UnderWay();
  /** Lucky bags that he has sent and not yet seen on the tree. */
  private sent = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.unionGiftBagList, this, this.onGuildGiftBagList).onGranted(
      eCmdType.unionGiftBag,
      this,
      this.onGuildGiftBag,
    );
    E.ins.on(EventName.VQ_QUIT_GUILD, this, this.onQuitGuild);
  }

  /** The tree has a new level since he last stood before it. */
  get hasGrown(): boolean {
    return this.giftLv > (DC.getCustomData<number>(...SEEN_LEVEL) ?? this.giftLv);
  }

  noteSeen(): void {
    if (this.giftLv === DC.getCustomData(...SEEN_LEVEL)) return;
    DC.setCustomData(...SEEN_LEVEL, this.giftLv);
    E.ins.event(EventName.VQ_GUILD_GIFT_REFRESH);
  }

  getGuildGiftList(): void {
    ask(this, eCmdType.unionGiftBagList, {});
  }

  /** At most 100 at once: the caller's list is cut to them. */
  guildSnatchGift(guids: string[] | undefined, tag: string): void {
    if (!guids?.length) return;
    if (guids.length > MOST_AT_ONCE) guids.length = MOST_AT_ONCE;
    // It has no answer of its own: its turn ends, whatever has come of it.
    this.opening.ask(guids, (left, onFailed) =>
      sendCommandOnce(eCmdType.unionSnatchGiftBag, { strvalue: [toJson(left), tag], onFailed }),
    );
  }

  sendGuildAnonymous(state: number): void {
    VQGuildMgr.ins.setAnonymous(state === 1);
  }

  /** A lucky bag of his own goes to the guild. The notice waits until it hangs there. */
  sendLuckyBag(item: number): void {
    this.sent++;
    const request = ItemDecomposeMSG.with({ itemArr: [ItemGS2C.of(item, 1)] });
    const end = () => void this.sent--;
    askRecord(this, request, { answer: ItemDecomposeMSG, onFailed: end, parallel: true }, end);
  }

  isReceived({ getList }: GiftBag): boolean {
    return getList.includes(DC.selfVo.username);
  }

  /** The bags of one page: spoils, or all others. Those that he has opened come last. */
  bagsOf(areSpoils: boolean): GiftBag[] {
    const bags = this.giftList
      .filter((bag) => isSpoil(bag.id) === areSpoils && isHanging(bag, ServerTime.serverTime))
      .reverse();
    return [
      ...bags.filter((bag) => !this.isReceived(bag)),
      ...bags.filter((bag) => this.isReceived(bag)),
    ];
  }

  private onGuildGiftBagList({ value2, value1 }: Granted<eCmdType.unionGiftBagList>): void {
    if (!value1[1]) return;
    this.takeNumbers(value2);
    this.giftList = fromJson(value1[1]);
    E.ins.event(EventName.VQ_GUILD_GIFT_REFRESH);
    if (VQGuildMgr.isPresident()) VQGuildMgr.ins.getApplyList();
  }

  private onGuildGiftBag({ value2, value1 }: Granted<eCmdType.unionGiftBag>): void {
    this.takeNumbers(value2);
    const bag = fromJson(value1[1]);
    const at = this.giftList.findIndex(({ guid }) => guid === bag.guid);
    if (at >= 0) {
      this.giftList[at] = bag;
      return void E.ins.event(EventName.VQ_GUILD_GIFT_REFRESH);
    }
    this.giftList.push(bag);
    if (this.sent > 0 && bag.username === DC.selfVo.username)
      FloatEffect.upItems("已发至探宝团福袋列表");
    E.ins.event(EventName.VQ_GUILD_ADD_GIFT, bag);
  }

  private takeNumbers(numbers: Granted<eCmdType.unionGiftBag>["value2"]): void {
    const [, level, chips, souvenirs, spoils, gold] = numbers;
    this.giftLv = level;
    this.giftSouvenirReceiveCount = souvenirs;
    this.giftSpoilReceiveCount = spoils;
    const { selfGuildInfo, selfUserData } = VQGuildMgr.ins;
    if (selfGuildInfo) selfGuildInfo.giftchip = chips;
    if (selfUserData) selfUserData.giftBagGold = gold;
  }

  private onQuitGuild(username: string): void {
    if (username !== DC.selfVo.username) return;
    this.giftList = [];
    E.ins.event(EventName.VQ_GUILD_GIFT_REFRESH);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_ADD_GIFT]: [bag: GiftBag];
  }
}
