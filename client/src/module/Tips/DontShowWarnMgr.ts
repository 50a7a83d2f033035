import { type DisplayNode, NodeEvent, stage, timer } from "../../../../engine";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";

/** The confirmations that can be muted. The numbers are stored on the device. */
export enum WarnLayerEm {
  ACHuanLeShiKe = 1,
  ArenaBuy = 2,
  ArenaBuyTicket = 3,
  BeStrong = 4,
  CollectionDecomposeRed = 5,
  DailyShop = 6,
  FlipballUse = 7,
  GachaAntiqueGold = 8,
  GachaPetGold = 9,
  PetLotteryConfirm = 10,
  TravelAuto = 11,
  ErrandRefresh = 12,
  ExpeditionThrow = 13,
  LadderMatch = 14,
  ArenaCrossTicket = 15,
  WorldBossAttempt = 16,
  RogueRun = 17,
  TravelRest = 18,
  TravelMeal = 19,
}

const STORE_KEY = "vq_dontShowWarn";
/** Longer than there is between the taps of a double one. */
const DOUBLE_TAP_MS = 400;
/** Hints that are given once. All else guards spending and cannot be unmuted, so it is back with the game's next day. */
const MUTED_FOR_GOOD = [WarnLayerEm.CollectionDecomposeRed];

type ByLayer = Partial<Record<WarnLayerEm, number>>;
/** The server's time of each muting, and the price that was accepted with it. */
type Mutes = ByLayer & { prices?: ByLayer };

/** Which confirmations this player has muted on this device. */
export class DontShowWarnMgr {
  static get inst(): DontShowWarnMgr {
    return single(DontShowWarnMgr);
  }

  static readonly WarnLayerEm = WarnLayerEm;

  /** The button that was tapped for a muted question just now. */
  private answered: DisplayNode | undefined;

  /** A price is told by the question alone: once it has risen, a muted one asks again. */
  isLayerNeedShow(layer: WarnLayerEm, price = 0): boolean {
    const { [layer]: mutedAt, prices } = this.read();
    if (mutedAt === undefined || price > (prices?.[layer] ?? Infinity)) return true;
    return !MUTED_FOR_GOOD.includes(layer) && !DateUtil.isToday(mutedAt);
  }

  setLayerShow(layer: WarnLayerEm, show: boolean, price?: number): void {
    const mutes = this.read();
    const prices = { ...mutes.prices, [layer]: price };
    const mutedAt = show ? undefined : ServerTime.serverTime;
    const now: Mutes = { ...mutes, prices, [layer]: mutedAt };
    LocalUtil.setAnyLocal(STORE_KEY, now, DC.selfVo.username);
  }

  /**
   * Whether a tap counts as the answer to a muted question. The second of two quick ones on a button does
   * not: it would have met the open question, and buys nothing either.
   */
  accepts(): boolean {
    let button = stage.input.tapped;
    // The thumb has met its sign, say, and the next time its face.
    while (button && !button.listensFor(NodeEvent.CLICK)) button = button.parent ?? undefined;
    if (button && button === this.answered) return false;
    this.answered = button;
    timer.once(DOUBLE_TAP_MS, this, this.forget);
    return true;
  }

  private forget(): void {
    this.answered = undefined;
  }

  private read(): Mutes {
    return LocalUtil.getAnyLocal<Mutes>(STORE_KEY, DC.selfVo.username) ?? {};
  }
}
