import { eTeambattleType } from "../../../message/enums";
import { WorldFightSign } from "../combat/WorldFightSign";

/** How the battle screen shows a team's fight. */
export function getTeamFightSign(kind: eTeambattleType): WorldFightSign {
  if (kind === eTeambattleType.lingjing) return WorldFightSign.Team;
  return kind === eTeambattleType.elementLord ? WorldFightSign.TeamBoss : WorldFightSign.NPCTeam;
}
