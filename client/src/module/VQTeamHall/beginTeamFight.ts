import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { eTeambattleType } from "../../../message/enums";
import { VQTeamFightComp } from "../VQTeamFight/VQTeamFightComp";
import { VQTeamOneFightComp } from "../VQTeamFight/VQTeamOneFightComp";

/** From the hall, or straight from a login, into the run of the player's room. */
export function beginTeamFight(): void {
  const { data } = VQTeamCtrl;
  if (data.fightComp || !data.getRoom()) return;
  FGUIManager.ins.closePanel(UINameConst.VQTeamConfirmView.uiName);
  FGUIManager.ins.closePanel(UINameConst.VQTeamTicketBuyView.uiName);
  const kind = data.getRoom()?.type;
  // These two are met at once: no road leads to them.
  const isBoss = kind === eTeambattleType.elementLord || kind === eTeambattleType.forbiddenLandBoss;
  const fight = isBoss ? new VQTeamOneFightComp() : new VQTeamFightComp();
  data.fightComp = fight;
  fight.start();
  FGUIManager.ins.closePanel(UINameConst.VQTeamHallView.uiName);
  FGUIManager.ins.closePanel(UINameConst.VQTeamMapBossHallView.uiName);
}
