import type { FightResult } from "../../../message/commands";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { beginReplay, endReplay } from "../combat/combat-replay";
import { makeWay } from "../combat/fightFlow";
import { WorldFightSign } from "../combat/WorldFightSign";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

const GROUND = "fightSite2.jpg";

/** Shows the fight again, and leads back to its report, or to the list of them. */
export function replay(result: FightResult): void {
  if (!makeWay()) return;
  const handle = beginReplay(result, WorldFightSign.SanShan, GROUND, () => {
    endReplay(handle);
    if (VQGuildMgr.ins.inGuild) FGUIManager.ins.leadBack(UINameConst.VQGuildWorldInfoView);
  });
}
