import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { DrawButton, DrawStage } from "../../../res/ui/VQActivityDraws";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { artOf } from "../VQActivity/page/ActivityPage";
import { DrawPage } from "../VQActivity/page/DrawPage";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { DrawAction } from "./rules";

/** `VQSound`: a light goes a step, and stands still. */
export const LIGHT = { step: 10074, stop: 10081 };

export interface Lot {
  prize: ItemPair;
  weight: number;
}

/** A draw in a place of its own. */
export abstract class DrawStagePage<UI extends DrawStage = DrawStage> extends DrawPage<UI> {
  override drawCallOptimize = true;
  protected override readonly follows = [EventName.REFRESH_GIFT_DATA, EventName.STOCK_CHANGED];
  private readonly buttons = new Set<DrawButton>();

  protected show(): void {
    this.ui.m_place.url = artOf(this._node, "place");
    this.refreshView();
  }

  /** Draws all that can change. */
  protected abstract refreshView(): void;

  /** A draw that plays is paid already: no dot stays for what he can pay no longer. */
  protected override redraw(): void {
    super.redraw();
    for (const { m_btn, m_cost } of this.buttons) m_btn.m_red.visible &&= m_cost.isEnough;
  }

  protected override holdButtons(): void {
    for (const { m_btn } of this.buttons) {
      m_btn.grayed = true;
      m_btn.m_red.visible = false;
    }
  }

  /** What the next draw can bring, with the weights by which the server draws. */
  protected get lots(): readonly Lot[] {
    return [];
  }

  /** The rules tell the chances too. */
  protected override _onClickInfoBtn(): void {
    const { lots } = this;
    const sum = lots.reduce((total, { weight }) => total + weight, 0);
    if (sum === 0) return super._onClickInfoBtn();
    this.openWindow(UINameConst.VQGachaAntiqueProbabilityView, {
      args: {
        text: this._node.config.desc ?? "",
        chances: lots.map(({ prize, weight }) => ({ prize, chance: weight / sum })),
      },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  /** `count` draws for so many times the price. */
  protected showButton(
    button: DrawButton,
    title: string,
    price: ItemPair | undefined,
    count: number,
    draw: () => unknown,
  ): void {
    this.buttons.add(button);
    button.m_btn.title = title;
    button.m_cost.show(price ? [price] : null, Math.max(1, count));
    button.m_cost.visible = count > 0;
    button.m_btn.grayed = !price || count === 0;
    button.m_btn.m_red.visible =
      !!price && count > 0 && DC.getItemCostNum(price[0]) >= price[1] * count;
    button.m_btn.setClick(draw);
  }

  /** A reward beside the draws, which is taken also while one is played: `code` names it. */
  protected claimMilestone(code: number): void {
    const [child] = this._activityData.children;
    if (!child || !this._msgLock.take(`claim ${code}`)) return;
    const { id } = this._node;
    VQActivityNet.ins.askFor(this, [id, child.cfgId, DrawAction.Claim, String(code)], () =>
      this.refreshMilestones(),
    );
  }

  /** Those rewards as the page stands: a draw that is played has told nothing yet. */
  protected refreshMilestones(): void {}

  /** A tick that the device remembers, as "1" or "0". */
  protected keepTick(tick: { selected: boolean }, key: string): void {
    tick.selected = Number(LocalUtil.getAnyLocal(key)) === 1;
  }

  protected storeTick(tick: { selected: boolean }, key: string): void {
    LocalUtil.setAnyLocal(key, Number(tick.selected));
  }

  protected playSound(id: number | SoundEnum): void {
    SoundUtils.ins.playSoundById(id);
  }

  /** After a while, unless the page has closed. */
  protected after(ms: number, run: () => void): void {
    timer.once(ms, this, () => this.isPlaying && run());
  }
}
