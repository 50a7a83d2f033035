import { EventName } from "../../../manager/EventName";
import { TipsDataBase } from "../TipsDataBase";

export enum SkillTipsStyle {
  Basic = 0,
  /** A pet's attribute trait, with a preview of every level. */
  Trait = 1,
}

export class VQTipsSkillData extends TipsDataBase {
  readonly eventName = EventName.VQ_SKILL_DESC_TIP;
  skillId = 0;
  lv = 0;
  style: number = SkillTipsStyle.Basic;
  /** The player's own skill, whose levels may be previewed. */
  isMe = true;

  override reset(): void {
    this.lv = 0;
    this.style = SkillTipsStyle.Basic;
    this.isMe = true;
  }
}

export class TipsSkillData extends TipsDataBase {
  readonly eventName = EventName.TIPS_Skill_VIEW;
  skillId = 0;
  skilllv = 0;

  override reset(): void {
    this.skillId = this.skilllv = 0;
  }
}
