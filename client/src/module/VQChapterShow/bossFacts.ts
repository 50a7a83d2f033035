/** What is told of an opponent before his fight. */
import type { UIObject, UIText } from "../../../../engine";
import { ActorType } from "../../../message/enums";
import { onDark } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { type VQMainLevelTbl, VQMonsterGroupTbl, VQMonsterTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { isBigBoss } from "../../utils/VQViewUtils/heroRecords";
import { showMonster } from "../../utils/VQViewUtils/skeletons";

/** Row of the table of sounds. */
export const BOSS_ENTERS = 10186;

const BOSS_SCALE = { plain: 2.1, big: 1.3 };

type Opponent = Pick<VQMainLevelTbl, "monsterGroup"> | undefined;
type Powers = { m_need: UIText; m_own: UIText };

/** The first of a level's monsters stands for all. */
function leaderOf(level: Opponent): VQMonsterTbl | undefined {
  const id = VQMonsterGroupTbl.getCfg(level?.monsterGroup ?? 0)?.monster.find(Boolean);
  return VQMonsterTbl.getCfg(id ?? 0);
}

/** A big boss is drawn about twice as high as a plain monster, or is a plain one at a scale of its own. */
export function showLeader(place: UIObject, level: Opponent, scale: typeof BOSS_SCALE): void {
  const { id = 0, skinScale = 1 } = leaderOf(level) ?? {};
  const isBig = isBigBoss(ActorType.Monster, id);
  void showMonster(id, place, isBig ? scale.big * skinScale : scale.plain);
}

export function showPowers({ m_need, m_own }: Powers, need: number): void {
  const own = DC.selfVo.combatPower;
  m_need.setVars({ power: StringUtils.convertNum(need) });
  m_own.setVars({ power: StringUtils.convertNum(own) });
  m_own.color = own < need ? onDark.lacking : onDark.gain;
}

export function showBoss(
  ui: Powers & { m_spine: UIObject; m_name: UIText },
  level: VQMainLevelTbl | undefined,
): void {
  ui.m_name.text = level?.name ?? "";
  showPowers(ui, level?.needFight ?? 0);
  showLeader(ui.m_spine, level, BOSS_SCALE);
}
