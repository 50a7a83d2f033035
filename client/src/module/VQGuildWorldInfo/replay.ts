import type { FightResult } from "../../../message/commands";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { beginReplay, endReplay } from "../combat/combat-replay";
import { makeWay } from "../combat/fightFlow";
import { WorldFightSign } from "../combat/WorldFightSign";

const GROUND = "fightSite2.jpg";

/** Shows the fight again, and leads back to the reports. */
export function replay(result: FightResult): void {
  if (!makeWay()) return;
  const handle = beginReplay(result, WorldFightSign.SanShan, GROUND, () => {
    endReplay(handle);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldInfoView);
  });
}
