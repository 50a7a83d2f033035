import { eTeambattleType } from "../../../message/enums";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamFightComp } from "../VQTeamFight/VQTeamFightComp";
import { VQTeamOneFightComp } from "../VQTeamFight/VQTeamOneFightComp";

const HALLS = [UINameConst.VQTeamHallView.uiName, UINameConst.VQTeamMapBossHallView.uiName];

/** From the hall, or straight from a login, into the run of the player's room. */
export function beginTeamFight(): void {
  const { data } = VQTeamCtrl;
  if (data.fightComp || !data.getRoom()) return;
  if (VQTeamCtrl.ins.mustWait("队伍出发了，忙完这边就跟上")) return;
  const left = [...openAboveHall(), ...HALLS];
  const kind = data.getRoom()?.type;
  // These two are met at once: no road leads to them.
  const isBoss = kind === eTeambattleType.elementLord || kind === eTeambattleType.forbiddenLandBoss;
  const fight = isBoss ? new VQTeamOneFightComp() : new VQTeamFightComp();
  data.fightComp = fight;
  fight.start();
  for (const name of left) FGUIManager.ins.closePanel(name);
}

/** A mate's card or the chat that he has opened there would else come up again long after the fight. */
function openAboveHall(): string[] {
  const { ins } = FGUIManager;
  const names = ins.pageNameOrderList;
  const hall = names.findIndex((name) => HALLS.includes(name));
  if (hall < 0) return [];
  return names.slice(hall + 1).filter((name) => !ins.getActivePanel(name)?.uiInfo?.overlay);
}
