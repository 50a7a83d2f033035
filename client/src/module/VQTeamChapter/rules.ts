import type { TeamMate } from "../../../message/commands";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { userBaseInfo } from "../../../message/vq/userInfo";

/** A player as his teammates see him. */
export function mateRecord(data: UserDataGS2C): TeamMate {
  const shown = new userBaseInfo();
  const fields = Object.entries(data).filter(([name]) => Object.hasOwn(shown, name));
  const slots = Object.values(data.vq_antique.equipPos1);
  return {
    ...shown,
    ...Object.fromEntries(fields),
    lv: data.shipGrade,
    power: data.combatPower,
    online: 1,
    antiqueIds: slots.map(({ antiqueId }) => antiqueId),
    antiqueLvs: slots.map(({ level }) => level),
  };
}
