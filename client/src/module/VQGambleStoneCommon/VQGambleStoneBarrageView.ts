import { UI_VQGambleStoneBarrageView } from "../../../res/ui/VQGambleStoneCommon";
import { FUIBase } from "../../manager/FGUI";
import { PlayerContainer } from "./PlayerContainer";

/** The crowd of a stone sale, over its screen. Taps go through it. */
export class VQGambleStoneBarrageView extends FUIBase<UI_VQGambleStoneBarrageView> {
  static override ui = UI_VQGambleStoneBarrageView;

  readonly players = new PlayerContainer();

  override onAwake(): void {
    this.ui.touchable = false;
    this.players.wrap(this.ui.m_players);
  }

  override onEnable(): void {
    this.players.enable();
  }

  override onDisable(): void {
    this.players.disable();
  }
}
