/*
 * Shows an idle dog with a fill bar and a rotating readout of what it earns. `setData` stores the
 * source, waits for the skeleton, then starts two independent timers: one steps through the
 * rewards, the other reads the stored time every second. That second tick also decides between
 * working and full, and the state picks the animation. The skeleton in turn fades the reward icon
 * and rate through its label events.
 */
import {
  chance,
  type Skeleton,
  SkeletonEvent,
  timer,
  tweens,
  tweenSeconds,
} from "../../../../../engine";
import { UI_HangUpBtn } from "../../../../res/ui/VQMain/idleButtons";
import { playSk, showSK } from "../../../utils/VQViewUtils/skeletons";
import { ItemMgr } from "../../item/ItemMgr";
import { type HangUpSource, HangUpState, shownRate } from "../../VQHangeUp/HangUpSource";
import { HOUR } from "../../VQHangeUp/rules";

const DOG_SCALE = 0.62;
/** The time tag stands behind the dog's back, clear of the bar. */
const TAG_PLACE = { offsetX: -62, offsetY: -116 };
const LINE_MS = 3000;
const FADE_SECONDS = 5 / 30;
const REST_MS = [3000, 5000] as const;

/** The dog at work, with what he finds and how full his store is. */
export class VQHangUpBtn extends UI_HangUpBtn.Base {
  hangUpData: HangUpSource | undefined = undefined;
  sk: Skeleton | undefined = undefined;
  /**
   * Entry 0 is the resting loop; the later entries are single motions played between rests.
   */
  idleAnis: readonly string[] = [];
  maxAni: readonly string[] = [];
  state: HangUpState | undefined = undefined;
  rewards: [icon: string, rate: string][] = [];
  showIdx = 0;

  /**
   * The component can be disposed while the skeleton loads, so nothing that starts a timer may run
   * before the check after the await.
   */
  async setData(data: HangUpSource): Promise<void> {
    this.hangUpData = data;
    [this.idleAnis, this.maxAni] = data.getAni();
    await this.showDog();
    if (this.isDisposed) return;
    this.showReward();
    this.onSecond();
    timer.loop(1000, this, this.onSecond);
  }

  async showDog(): Promise<void> {
    const url = `dynamic/ui/VQDogPlace/SK/${this.hangUpData?.getSKName()}`;
    // Forgetting the state makes the next tick start an animation on the new skeleton, which would
    // otherwise be skipped as unchanged.
    this.state = undefined;
    this.sk = await showSK(url, this.m_sp, { aniName: this.idleAnis[0], scale: DOG_SCALE });
    this.sk?.on(SkeletonEvent.LABEL, this, this.onSpineEvent);
    if (this.sk) this.m_icon.visible = false;
  }

  setHangUpState(state: HangUpState): void {
    // Without a skeleton the state is not recorded either, so a later tick can still apply it.
    if (!this.sk || state === this.state) return;
    this.state = state;
    if (state === HangUpState.Ing) void this.randomIdle();
    else this.sk.play(this.maxAni[Math.round(chance.between(0, this.maxAni.length - 1))], true);
  }

  async randomIdle(): Promise<void> {
    if (this.state !== HangUpState.Ing) return;
    const name = this.idleAnis.at(Math.round(chance.between(1, this.idleAnis.length - 1)));
    if (name === undefined) return;
    await playSk(name, this.sk);
    // The store may have filled up during the motion; going on would replace the full animation
    // with the resting loop.
    if (this.isDisposed || this.state !== HangUpState.Ing) return;
    this.sk?.play(this.idleAnis[0], true);
    timer.once(chance.between(...REST_MS), this, this.randomIdle);
  }

  showReward(): void {
    // The rates rise with the chapters, so they are read anew for each round.
    if (this.showIdx === 0) this.readRewards();
    // An empty list sets no timer, so the rotation ends here.
    if (this.rewards.length === 0) return;
    const [icon, rate] = this.rewards[this.showIdx];
    this.m_item.icon = icon;
    this.m_speed.text = this.hangUpData?.isCollection ? "" : rate;
    // With three rewards the index runs 0, 1, 2, 0, and each return to 0 rereads the rates.
    this.showIdx = (this.showIdx + 1) % this.rewards.length;
    timer.once(LINE_MS, this, this.showReward);
  }

  onSpineEvent(evt: string): void {
    if (evt !== "show" && evt !== "hide") return;
    const alpha = Number(evt === "show");
    for (const shown of [this.m_item, this.m_speed]) {
      // An older fade still running would pull the same alpha the other way.
      tweens.stop(shown);
      // From where it is: one motion may end with the find in sight, and the next begin by bringing it.
      tweenSeconds.to(shown, { alpha }, FADE_SECONDS);
    }
  }

  private readRewards(): void {
    const source = this.hangUpData;
    if (!source) return;
    // A speed of 2 gives 30, so the rate reads as an amount per 30 minutes.
    const minutes = 60 / source.getSpeed();
    this.rewards = source
      .getReward()
      .map(([key, count]) => [ItemMgr.getItemIcon(key), `${shownRate(count)}/${minutes}分`]);
  }

  private onSecond(): void {
    const source = this.hangUpData;
    if (!source) return;
    const [time, longest] = [source.getCurTime(), source.getMaxTime()];
    const isFull = time >= longest;
    this.m_pro.set({ visible: true, max: longest, value: time });
    this.m_time.set({ visible: time >= HOUR && !isFull, ...TAG_PLACE });
    // Whole hours only: two and a half hours show as 2.
    this.m_time.title = `${Math.floor(time / HOUR)}小时`;
    this.m_red.visible = time >= HOUR || source.isQuickFree === true;
    this.m_state.selectedIndex = this.m_ctr_pos.selectedIndex = Number(isFull);
    this.setHangUpState(isFull ? HangUpState.Max : HangUpState.Ing);
  }
}
