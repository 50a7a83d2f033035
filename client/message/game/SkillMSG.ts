import { SkillPos } from "../enums";
import { fields, MessageBase, UINT16, UINT32 } from "../messageBase";

/** One skill. Sent alone, it sets the level of the role's skill or adds the skill. */
export class SkillMSG extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["lv", UINT16],
    ["pos", UINT16],
    ["equip", UINT16],
  ]);

  id = 0;
  lv = 1;
  pos = SkillPos.def0;
  equip = 0; // 1 when it shows in the lineup
}
