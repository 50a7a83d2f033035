/*
 * Runs a festival's ground: up to ten buttons that lead to its activities, with flares going off
 * among them. On waking, the page ties the buttons it finds to clicks and red dots and loads its
 * skeleton; on being enabled it starts the flares and the music, which ends when it is disabled.
 * Titles and clicks both read the positions in the festival's config, so one index joins a
 * button's name, its dot and where it leads. Subclasses supply the dots, the music and, if they
 * have one, the skeleton.
 */
import { timer } from "../../../../engine";
import type { Flare, HubButton, HubUI } from "../../../res/ui/VQFestival";
import { ResManager } from "../../manager/ResManager";
import { MathUtils } from "../../utils/MathUtils";
import { showSK } from "../../utils/VQViewUtils/skeletons";
import { FloatEffect } from "../floatText/FloatEffect";
import { ActivityPage, openInstruction } from "../VQActivity/page/ActivityPage";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityPosExtension } from "../VQActivity/VQActivityPosExtension";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ViewMusic } from "../../manager/ViewMusic";

/**
 * Buttons and flares are both looked up by 0 to 9. A layout may lack some of them, so what
 * getChild() finds is checked before use.
 */
const SLOTS = Array.from({ length: 10 }, (_, index) => index);
const IDLE_STEP_SECONDS = 0.2;
const FLARES_MS = 2000;
/**
 * Both lie below FLARES_MS, so the flares of one round have been set off before the next round is
 * drawn.
 */
const [FIRST_FLARE_MS, LAST_FLARE_MS] = [200, 1000];

/** The ground of a large festival: each of its activities has a place there. */
export abstract class HubPage extends ActivityPage<HubUI> {
  override blockOther = true;

  /** By the index of the buttons. */
  protected abstract readonly _reddotArr: readonly (string | undefined)[];
  /** Below "dynamic/uieffect/". */
  protected readonly skeleton: string | undefined;
  /** A row of `VQSound`. */
  protected abstract readonly music: number;
  private sound: ViewMusic | undefined;

  override onAwake(): void {
    super.onAwake();
    this.ui.makeFullScreen();
    for (const index of SLOTS) {
      const button = this.ui.getChild(`btn${index}`) as HubButton | null;
      if (!button) continue;
      button.onClick(this, () => this._onClickBtn(index));
      VQReddotManager.ins.bindReddot(button.m_red, this._reddotArr[index]);
      // Plays without end, and starts 0.2 s later from button to button so that they do not move
      // in step: btn0 at once, btn3 after 0.6 s.
      button.m_t0.play(null, -1, index * IDLE_STEP_SECONDS);
    }
    void this.loadSk();
  }

  override onEnable(): void {
    super.onEnable();
    this.playEffect();
    this.sound = new ViewMusic(this, this.music);
    this.sound.start();
  }

  override onDisable(): void {
    this.sound?.stop();
  }

  protected show(): void {
    for (const [index, pos] of this.places.entries()) {
      const button = this.ui.getChild(`btn${index}`) as HubButton | null;
      // A zero in the list marks the notice. A position without a name leaves the title blank.
      if (button) button.title = pos ? (VQActivityPosExtension.getName(pos) ?? "") : "告示";
    }
  }

  private get places(): readonly number[] {
    return VQActivityPosExtension.getCfg(this._node.pos)?.posArr ?? [];
  }

  /** A button without a position is the festival's notice. */
  private _onClickBtn(index: number): void {
    const { config } = this._node;
    const pos = this.places[index];
    // An index past the end of the list gives `undefined` and ends here too.
    if (!pos) return openInstruction(config.desc ?? config.name, config.name);
    if (!VQActivityManager.ins.isOpenByActivityPos(pos)) return FloatEffect.upItems("未开启");
    VQActivityManager.ins.openActivity(pos);
  }

  private async loadSk(): Promise<void> {
    if (!this.skeleton) return;
    const url = `dynamic/uieffect/${this.skeleton}`;
    await showSK(url, this.ui.m_spine, { aniMode: 1, aniName: 0 });
  }

  private playEffect(): void {
    for (const index of SLOTS) {
      ResManager.getFguiRes(this.flare("lihua", index)?.m_effect, "VQEffectLiHua", "Effect");
      const star = this.flare("star", index)?.m_effect;
      ResManager.getFguiRes(star, "VQEffectAntiqueBagQuality6", "EffQuality_2");
    }
    timer.loop(FLARES_MS, this, this.playEffectUpdate);
    // Sets off the first round now instead of leaving it to the loop.
    this.playEffectUpdate();
  }

  private playEffectUpdate(): void {
    for (const index of SLOTS)
      for (const kind of ["lihua", "star"] as const) {
        const slot = this.flare(kind, index);
        if (!slot) continue;
        // Drawn anew for each slot and kind, so that a round goes off scattered and not all at
        // once.
        const delay = MathUtils.rand(FIRST_FLARE_MS, LAST_FLARE_MS);
        timer.once(delay, this, () => flareUp(slot));
      }
  }

  private flare(kind: "lihua" | "star", index: number): Flare | null {
    return this.ui.getChild(`effect_${kind}${index}`) as Flare | null;
  }
}

function flareUp(slot: Flare): void {
  slot.visible = true;
  slot.m_t0.timeScale = 0.5;
  slot.m_t0.play();
}
