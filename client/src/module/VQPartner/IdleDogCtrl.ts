/*
 * Drives the dog's animation, speech bubble, effects and position on a component that the caller
 * hands over. A new controller begins at rest, idle and silent.
 */
import { timer, tweenMs } from "../../../../engine";
import type { UI_IdleDog } from "../../../res/ui/VQPartner";
import { DC } from "../../manager/DataCenter";
import { ResManager } from "../../manager/ResManager";
import { PartnerMgr } from "./PartnerMgr";

const RUNS = "run_a";
const SPEECH_MS = 4200;
const SIDESTEP_MS = 320;

/** The dog on his road, in the look that he has at home. */
export class IdleDogCtrl {
  constructor(private readonly dog: UI_IdleDog) {
    this.stop();
  }

  run(): void {
    this.show(RUNS);
  }

  stop(): void {
    this.silence();
    this.show();
  }

  pick(): void {
    ResManager.playGMoive(this.dog.m_effect);
  }

  attack(): void {
    ResManager.playGMoive(this.dog.m_attack);
  }

  speak(text: string): void {
    this.dog.m_chat.m_title.text = text;
    this.dog.m_chat.visible = true;
    timer.once(SPEECH_MS, this, this.silence);
  }

  /** His feet go to so far down the page. */
  moveTo(y: number): void {
    // `y` is the top edge, so the height is taken off: feet at 600 with a height of 120 put it at
    // 480.
    tweenMs.to(this.dog, { y: y - this.dog.height }, SIDESTEP_MS, { owner: this.dog });
  }

  private show(animation?: string): void {
    // A partner id of 0 falls back to 1, and no animation means the idle one. The loading is not
    // awaited.
    void PartnerMgr.loadPartnerSkin(DC.selfVo.vq_partner.id || 1, this.dog.m_dog, animation);
  }

  private silence(): void {
    // Drops a pending hide, which could otherwise cut short a later speech.
    timer.clear(this, this.silence);
    if (!this.dog.isDisposed) this.dog.m_chat.visible = false;
  }
}
