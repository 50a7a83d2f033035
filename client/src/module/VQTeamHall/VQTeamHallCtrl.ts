import { isBusy } from "../../manager/busy";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { beginTeamFight } from "./beginTeamFight";

/** Starts the run of the player's room: the hall counts down to it, if the player stands there. */
export class VQTeamHallCtrl {
  static get ins(): VQTeamHallCtrl {
    return single(VQTeamHallCtrl);
  }

  constructor() {
    E.ins.on(EventName.VQ_TEAM_FIGHT_START, this, this.onFightStart);
  }

  private onFightStart(wave: number): void {
    const hall =
      FGUIManager.ins.getActivePanel(UINameConst.VQTeamHallView.uiName) ??
      FGUIManager.ins.getActivePanel(UINameConst.VQTeamMapBossHallView.uiName);
    if (hall && wave === 1 && !isBusy("fight")) hall.countDown();
    else beginTeamFight();
  }
}
