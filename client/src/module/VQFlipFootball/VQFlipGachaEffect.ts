/*
 * Plays the prizes of a draw as icons thrown from one point into the slots of the effect, then
 * opens the view of results. showGachaLight schedules the throws and the end; throwOut moves one
 * icon, and light raises its pillar where it lands. Timers and tweens belong to the instance, so
 * onAniEnd can cut the show short at any moment by releasing them. It is the common end for played
 * and skipped results.
 */
import {
  chance,
  Ease,
  type Callback,
  releaseOwner,
  runCallback,
  timer,
  tweenSeconds,
  type UIComponent,
  UILoader,
} from "../../../../engine";
import { enumInvZ7Z8Str } from "../../../message/enums";
import type { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import type { VQFlipGachaEffect as EffectUI } from "../../../res/ui/VQFlipFootball";
import { LightPillar } from "../../../res/ui/VQGacha";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { ItemMgr } from "../item/ItemMgr";
import { gradeOf, prizesOf } from "../VQGacha/prizes";
import type { ItemPair } from "../../tbl";
import type { PointXY } from "./physics";

const MOST_SLOTS = 20;
const LIGHTS = 10;
const APART_MS = 120;
const FLIGHT_SECONDS = 0.46;
/** The finest light stands a little longer than its own movement. */
const LAST_LIGHT_MS = 1400;
const LIGHT_SOUND = 10067;
const ICON_SIDE = 132;
const THROWN_HIGH = 620;

/** The prizes fly out of the hole, and a pillar of light rises where each comes down. */
export class VQFlipGachaEffect {
  constructor(readonly ui: EffectUI) {}

  /** In degrees. */
  static getRandom(allowsPositive = true, allowsNegative = true, min = 90, max = 180): number {
    // By default 90 up to 180 with either sign; if positive is not allowed, the result is
    // negative.
    const size = chance.random() * (max - min) + min;
    const isPositive = allowsPositive && (!allowsNegative || chance.random() < 0.5);
    return isPositive ? size : -size;
  }

  showGachaLight(result: LotteryMsg, from: PointXY, finish: Callback): void {
    // The finest comes last, and in the middle.
    const prizes = prizesOf(result)
      .toSorted((a, b) => gradeOf(b) - gradeOf(a))
      .slice(0, LIGHTS);
    // Slot 0 has the finest prize and the longest wait. With ten prizes it starts after 1080 ms,
    // and slot 9 at once.
    prizes.forEach((prize, at) =>
      timer.once((prizes.length - 1 - at) * APART_MS, this, () => this.throwOut(at, prize, from)),
    );
    // For ten prizes 1080 + 460 + 1400 = 2940 ms.
    const wholeMs = (prizes.length - 1) * APART_MS + FLIGHT_SECONDS * 1000 + LAST_LIGHT_MS;
    timer.once(wholeMs, this, () => this.onAniEnd(result, finish));
  }

  onAniEnd(result: LotteryMsg, finish?: Callback): void {
    // First of all, or throws still waiting would go on after the end, and the scheduled end would
    // come a second time.
    releaseOwner(this);
    runCallback(finish);
    const { invArr } = result;
    const other = invArr.findIndex(({ z7z8Str }) => z7z8Str === enumInvZ7Z8Str.other);
    // Moves the first such entry to the end of the result's own array: [a, other, b] becomes [a,
    // b, other].
    if (other >= 0) invArr.push(...invArr.splice(other, 1));
    E.ins.event(EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW, [result]);
    for (let at = 0; at < MOST_SLOTS; at++) this.slot(at)?.removeChildren(true);
  }

  destroy(): void {
    releaseOwner(this);
  }

  private slot(at: number): UIComponent | undefined {
    // A late call may find the effect disposed; callers take undefined as nothing to do.
    if (this.ui.isDisposed) return undefined;
    return this.ui.getChild(`light${at}`) as UIComponent | undefined;
  }

  private throwOut(at: number, prize: ItemPair, from: PointXY): void {
    const slot = this.slot(at);
    if (!slot) return;
    const icon = new UILoader();
    icon.url = ItemMgr.getItemIcon(prize[0]);
    icon.setSize(ICON_SIDE, ICON_SIDE);
    icon.pivot = 0.5;
    const start = slot.globalToLocal(from.x, from.y);
    const half = ICON_SIDE / 2;
    slot.addChild(icon).setXY(start.x - half, start.y - half);
    icon.rotation = VQFlipGachaEffect.getRandom();
    tweenSeconds.to(icon, { rotation: 0 }, FLIGHT_SECONDS, { owner: this, ease: Ease.cubicOut });
    // The middle point lies halfway across and 620 above the slot, which makes the arc; the icon's
    // centre ends 40 above the slot's origin.
    tweenSeconds.curve(
      icon,
      { x: start.x / 2 - half, y: -THROWN_HIGH },
      { x: -half, y: -half - 40 },
      FLIGHT_SECONDS,
      { owner: this, onComplete: () => this.light(slot, gradeOf(prize)) },
    );
  }

  private light(slot: UIComponent, grade: number): void {
    if (slot.isDisposed) return;
    const pillar = LightPillar.create();
    pillar.m_pillar.url = `dynamic/ui/VQgacha/pillar_${grade}.png`;
    // At index 0 the pillar stands behind the icon, centred, with its foot 40 below the origin.
    slot.addChildAt(pillar, 0).setXY(-pillar.width / 2, 40 - pillar.height);
    pillar.m_t0.play();
    SoundUtils.ins.playSoundById(LIGHT_SOUND);
  }
}
