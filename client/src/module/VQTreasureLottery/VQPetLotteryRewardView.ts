/*
 * Reveals the prizes of a call one after the other and offers the buttons for the next. One tween
 * serves as the clock: as it passes each prize's time, a spark flies from the light to the card,
 * which shows when the spark lands. The page that called hands in the callbacks for painting the
 * buttons, calling again and going back, so this view sends no draw itself. The same view takes
 * the next result through show, which first ends what still runs from the last one.
 */
import { Ease, lerp, ParticleTrail, Point, type Tween, tweenMs } from "../../../../engine";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { marked } from "../../../../engine";
import type { PrizeCard } from "../../../res/ui/VQGacha";
import { UI_VQPetLotteryRewardView } from "../../../res/ui/VQTreasureLottery";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQGachaGeneralTbl, VQPetTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { ItemMgr } from "../item/ItemMgr";
import { playGainSound } from "../VQPet/gainSound";
import { frolic, showLargePet } from "../VQPet/petFigure";
import { showPrize } from "../VQGacha/prizeCards";
import { bestGrade, gradeOf } from "../VQGacha/prizes";
import { DrawPool } from "../VQGacha/rules";
import type { LotteryButton, LotteryRewardArgs } from "./lotteryButtons";

const SPARK = `${VQResUrlEm.combatVFX}shapes/light_spark.png`;
/**
 * About 292 ms for a spark from the light to its card.
 */
const FLIGHT_MS = (7 / 24) * 1000;
const MOST_TRAILS = 10;
/**
 * Two to nine prizes fill the grid, ten and more the list. Exactly ten still get their trails;
 * from eleven on the cards appear without them.
 */
const LIST_FROM = 10;
/** A fine one lets the player wait for it. */
const PAUSE_MS = { plain: 150, fine: 620 };
const FINE_GRADE = 5;
const SOUND = { single: 10066, many: 10067 };

/** What has come, one after the other, and the buttons to call again. */
export class VQPetLotteryRewardView extends FUIBase<UI_VQPetLotteryRewardView> {
  static override ui = UI_VQPetLotteryRewardView;
  override closesOnMask = false;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  rewardDataArr: ItemPair[] = [];
  lastTween: Tween | undefined;
  readonly _lightPos = new Point();
  /**
   * A tuple read by position: 1 calls again, 2 goes back to the page, 3 paints a button, 4 holds
   * the prizes.
   */
  private theArgs!: LotteryRewardArgs;
  private revealed = 0;
  private trails: ParticleTrail[] = [];

  override onAwake(): void {
    const { ui } = this;
    // A tap on the mask can hurry the prizes but does not close the view; the back button does
    // both.
    ui.m_mask.onClick(this, () => this.onClose(false));
    ui.m_btn_back.onClick(this, () => this.onClose(true));
    this.buttons.forEach((button, index) => button.onClick(this, () => this.onOpen(index)));
    ui.m_btn_skip.selected =
      DC.getCustomData<number>(CustomIndexEm.VQPetLotterySkipAni, CustomKey.VQPetLotterySkipAni) ===
      1;
    ui.m_btn_skip.onChanged(this, () =>
      DC.setCustomData(
        CustomIndexEm.VQPetLotterySkipAni,
        CustomKey.VQPetLotterySkipAni,
        Number(ui.m_btn_skip.selected),
      ),
    );
    // The middle of the light in its own coordinates. It becomes a global point at each reveal, so
    // it holds wherever the light stands by then.
    this._lightPos.setTo(ui.m_light.width / 2, ui.m_light.height / 2);
  }

  override onEnable(args: LotteryRewardArgs): void {
    this.show(args);
  }

  /** Also while it is open, for the next result. */
  show(args: LotteryRewardArgs): void {
    // Stopped before the counter is set back, or the old clock would go on revealing cards of the
    // new result.
    this.lastTween?.stop();
    // Those that were still on their way have lost their tweens.
    for (const trail of this.trails) trail.end();
    this.trails = [];
    this.theArgs = args;
    this.rewardDataArr = args[4];
    this.revealed = 0;
    const rewards = this.rewardDataArr;
    const { ui } = this;
    const isSingle = rewards.length === 1;
    const isGrid = rewards.length > 1 && rewards.length < LIST_FROM;
    ui.m_layout.selectedPage = isSingle ? "single" : isGrid ? "grid" : "list";
    const [points, item] = VQGachaGeneralTbl.getCfg(DrawPool.Pet)?.drawpoint ?? [0, 0];
    ui.m_points.visible = points > 0;
    // Each prize brings the same points: with 2 a draw, ten prizes show +20.
    ui.m_points.text = marked`${ItemMgr.getItemName(item)} +${points * rewards.length}`;
    this._refreshCost();
    if (isSingle) this.fillSingle(rewards[0]);
    else {
      const list = isGrid ? ui.m_grid : ui.m_list;
      list.setData(rewards, (prize, card, index) => {
        showPrize(card, prize);
        // A cell that is filled later, or again, must agree with how far the reveal has come.
        card.visible = index < this.revealed;
      });
      if (!isGrid) ui.m_list.scrollPane.scrollTop();
    }
    this.reveal();
  }

  protected override redraw(): void {
    this._refreshCost();
  }

  _refreshCost(): void {
    this.buttons.forEach((button, index) => this._setCost(button, index));
  }

  private _setCost(button: LotteryButton, index: number): void {
    this.theArgs[3](button, index);
  }

  private get buttons(): LotteryButton[] {
    return [this.ui.m_btn_open0, this.ui.m_btn_open1, this.ui.m_btn_open2];
  }

  private fillSingle(prize: ItemPair): void {
    const { ui } = this;
    const pet = VQPetTbl.getCfg(Number(prize[0]));
    showPrize(ui.m_single, prize);
    ui.m_single.visible = false;
    ui.m_figure.removeChildren(true);
    ui.m_glow.quality = gradeOf(prize);
    ui.m_glow.visible = ui.m_name.visible = false;
    ui.m_name.text = ItemMgr.getItemName(prize[0]);
    // The figure loads on its own time and is hidden until the spark lands. The prize need not be
    // a pet; then there is no row and the card is shown instead.
    if (pet) void showLargePet(ui.m_figure, pet).then(frolic);
    ui.m_figure.visible = false;
  }

  /** Each at its time; the tween's end shows all that is left. */
  private reveal(): void {
    const times: number[] = [];
    let end = 0;
    for (const prize of this.rewardDataArr) {
      // The pause comes before the prize it belongs to. Grades 3, 5 and 3 give the times 150, 770
      // and 920.
      end += gradeOf(prize) >= FINE_GRADE ? PAUSE_MS.fine : PAUSE_MS.plain;
      times.push(end);
    }
    const passed = { ms: 0 };
    const upTo = (ms: number) => {
      // One update may pass several times at once, so it reveals as many as are due and not just
      // one.
      while (this.revealed < times.length && times[this.revealed] <= ms)
        this.revealOne(this.revealed++);
    };
    // At least 1 ms, so that an empty result also has a tween that can end.
    this.lastTween = tweenMs.to(passed, { ms: end }, Math.max(1, end), {
      owner: this,
      ease: Ease.linear,
      onUpdate: () => upTo(passed.ms),
      onComplete: () => {
        upTo(Infinity);
        playGainSound(bestGrade(this.rewardDataArr));
      },
    });
  }

  private revealOne(index: number): void {
    const { ui } = this;
    const page = ui.m_layout.selectedPage;
    const card =
      page === "single"
        ? ui.m_single
        : page === "grid"
          ? ui.m_grid.cellAt(index)
          : ui.m_list.cellAt(index);
    // The list may have no cell for this index; such a prize is counted as revealed and gets no
    // spark.
    if (card)
      void this._playParticle(card, ui.m_light.localToGlobal(this._lightPos.x, this._lightPos.y));
  }

  private _playParticle(card: PrizeCard, start: Point): void {
    const { ui, rewardDataArr } = this;
    const count = rewardDataArr.length;
    const land = () => {
      // The spark took its time, and the view or the card may be gone when it arrives.
      if (this.destroyed || card.isDisposed) return;
      SoundUtils.ins.playSoundById(count === 1 ? SOUND.single : SOUND.many);
      // A single pet is shown as the large figure with glow and name, and its card stays hidden.
      // Any other single prize is shown as a card, like those of many.
      const isPet = count === 1 && VQPetTbl.getCfg(Number(rewardDataArr[0][0])) !== undefined;
      card.visible = !isPet;
      if (isPet) ui.m_figure.visible = ui.m_glow.visible = ui.m_name.visible = true;
      card.m_t0.play();
    };
    if (count > MOST_TRAILS) return land();
    const end = card.localToGlobal(card.width / 2, card.height / 2);
    const trail = ui.addChild(new ParticleTrail(SPARK));
    this.trails.push(trail);
    const way = { t: 0 };
    tweenMs.to(way, { t: 1 }, FLIGHT_MS, {
      owner: this,
      onUpdate: () => {
        // The way is reckoned in global coordinates, as light and card have different parents, and
        // then turned into those of the view, to which the trail belongs.
        const at = ui.globalToLocal(lerp(start.x, end.x, way.t), lerp(start.y, end.y, way.t));
        trail.moveHead(at.x, at.y);
      },
      onComplete: () => {
        trail.end();
        land();
      },
    });
  }

  private onOpen(index: number): void {
    // Prizes still to come are shown first, so that the next call does not swallow them.
    if (this.lastTween?.playing) this.lastTween.finish();
    this.theArgs[1](index);
  }

  /** While things still come in, a tap only hurries them. */
  private onClose(closes: boolean): void {
    if (this.lastTween?.playing) return this.lastTween.finish();
    if (!closes || this.ui.m_unveil.playing) return;
    // Taken before the view closes and called after it, so the page comes back once nothing covers
    // it.
    const recover = this.theArgs[2];
    this.close();
    recover();
  }
}
