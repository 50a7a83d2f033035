import type { UIComponent, UIObject } from "../../../../engine";
import { UIAniEm } from "../../Enum";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { firstDogSkin, showLocalPlayer, showMonsterBySkin } from "../../utils/VQViewUtils";
import { FightSettlementType } from "../../VQDefines";
import type { FightSettlementData } from "../combat/FightSettlementData";
import { holdPopups } from "../popup/besidePopups";
import { endSound } from "./endSound";

const HERO_SCALE = 1.3;
const DOG_SCALE = 1.05;

/** What victory and defeat share: the two figures, the sound, and the end of the fight at the close. */
export abstract class SettlementViewBase<
  UI extends UIComponent & { m_hero: UIObject; m_dog: UIObject },
> extends FUIBase<UI> {
  _fightType = FightSettlementType.Other;
  _isWin = false;
  _params: number | undefined = undefined;
  soundId = 0;

  private endCallback: (() => void) | undefined;

  override onDestroy(): void {
    SoundUtils.ins.stopSoundById(this.soundId);
    if (!this._isWin && this._fightType !== FightSettlementType.Anabasis)
      E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
    this.endCallback?.();
  }

  protected take({ type, isWin, params, endCallback }: FightSettlementData): void {
    this._fightType = type;
    this._isWin = isWin;
    this._params = params;
    this.endCallback = endCallback;
    // Many a fight has left the screen by now. A level that has risen meanwhile is told after the outcome.
    holdPopups(this);
    this.soundId = endSound(isWin);
    // A victory has its sound with its banner.
    if (!isWin) SoundUtils.ins.playFor(this.ui, this.soundId);
    void this.showFigures();
  }

  private async showFigures(): Promise<void> {
    const [heroAndWings, dog] = await Promise.all([
      showLocalPlayer(this.ui.m_hero, HERO_SCALE),
      showMonsterBySkin(firstDogSkin(), this.ui.m_dog, DOG_SCALE),
    ]);
    // After a defeat both sit down and hang their heads.
    const animation = this._isWin ? UIAniEm.Idle2 : UIAniEm.Idle5;
    heroAndWings.at(0)?.play(animation, true);
    dog?.play(animation, true);
  }
}
