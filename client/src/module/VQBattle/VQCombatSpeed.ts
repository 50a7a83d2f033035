/** The player's choices for his fights, kept in the custom data. */
import { zvCfg } from "../../../cfg/zvCfg";
import { CustomIndexEm, privilegeType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQPrivilegeTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";

const SPEED_KEY = "speed";
const AUTO_KEY = "autoBigSkill";

/** The steps above it need a privilege. */
export const LAST_FREE_STEP = 1;

export function getCombatSpeed(): number {
  return DC.getCustomData<number>(CustomIndexEm.VQCombat, SPEED_KEY) ?? zvCfg.combatSpeeds[0];
}

/** One step up, and from the highest that the player may use back to the first. */
export function toggleCombatSpeed(): number {
  const speeds = zvCfg.combatSpeeds;
  const next = (speeds.indexOf(getCombatSpeed()) + 1) % speeds.length;
  return store(speeds[mayUseStep(next) ? next : 0]);
}

export function recoverSpeed(): void {
  store(zvCfg.combatSpeeds[LAST_FREE_STEP] ?? zvCfg.combatSpeeds[0]);
}

export function mayUseStep(step: number): boolean {
  return (
    step <= LAST_FREE_STEP ||
    VQPrivilegeTbl.isActive(privilegeType.type2, DC.selfVo.vipData, ServerTime.serverTime)
  );
}

/** 1 is on. */
export function setAutoBigSkillFlag(flag: number): void {
  DC.setCustomData(CustomIndexEm.VQCombat, AUTO_KEY, flag);
}

/** Nothing while he has never touched the switch. */
export function getAutoBigSkillFlag(): number | undefined {
  return DC.getCustomData<number>(CustomIndexEm.VQCombat, AUTO_KEY);
}

function store(speed: number): number {
  DC.setCustomData(CustomIndexEm.VQCombat, SPEED_KEY, speed);
  return speed;
}
