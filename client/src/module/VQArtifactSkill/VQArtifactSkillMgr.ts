/*
 * Works out how far a skill of the wall has come, and asks the server to raise it. The state is
 * computed on demand from the tables, the collection's worth and the player's record, and is not
 * stored. A raise only sends a request; the level in the record changes when onSkill receives the
 * server's message, which then tells the views by an event. Two ids are in play: the record and
 * the messages use the id of the level row, while callers and the event use skillID.
 */
import { VQ_ArtifactSkill_Msg } from "../../../message/vq/VQArtifactMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQArtifactSkillLvTbl, VQArtifactSkillTbl } from "../../tbl";
import { skillLevelFor, suitsOfSkill } from "../VQAntique/rules";

export enum ArtifactSkillState {
  Lock = 0,
  CanActivate = 1,
  Activated = 2,
  CanUpgrade = 3,
  Full = 4,
}

export interface ArtifactSkillInfo {
  level: number;
  state: ArtifactSkillState;
  /** The collection's worth that the next level asks for; 0 at the top. */
  nextWorth: number;
}

/**
 * One shared object for a slot without a skill or level row; callers must not write to it.
 */
const NOTHING: ArtifactSkillInfo = { level: 0, state: ArtifactSkillState.Lock, nextWorth: 0 };

/** The skills on the treasure wall. The collection's worth raises them. */
export class VQArtifactSkillMgr {
  static get instance(): VQArtifactSkillMgr {
    return single(VQArtifactSkillMgr);
  }

  constructor() {
    GSMIns.onRecord(VQ_ArtifactSkill_Msg, this, this.onSkill);
  }

  /** `slot` counts from 0. */
  getArtifactSkillInfo(slot: number, worth: number): ArtifactSkillInfo {
    const skill = VQArtifactSkillTbl.findCfgByBlockID(slot + 1);
    const row = skill && levelRowOf(skill.skillID);
    if (!row) return NOTHING;
    const { vq_artifact: record, shipGrade } = DC.selfVo;
    const level = record.skillDic[row.id] ?? 0;
    // The list holds one worth per level. With three entries, level 1 looks at unlockValue[1], the
    // second, and level 3 is full and finds none, hence 0.
    const isFull = level >= row.unlockValue.length;
    // A full skill can't rise, whatever the worth.
    const mayRise = !isFull && skillLevelFor(row, worth, shipGrade) > level;
    // A whole suit is asked for only at level 0. Lock therefore covers both a worth that is too
    // low and a missing suit.
    return {
      level,
      nextWorth: row.unlockValue[level] ?? 0,
      state:
        level > 0
          ? isFull
            ? ArtifactSkillState.Full
            : mayRise
              ? ArtifactSkillState.CanUpgrade
              : ArtifactSkillState.Activated
          : mayRise && suitsOfSkill(row.skillID, record).length > 0
            ? ArtifactSkillState.CanActivate
            : ArtifactSkillState.Lock,
    };
  }

  /** Lights the skill, or raises it by one. */
  raise(skillId: number): void {
    const row = levelRowOf(skillId);
    if (!row) return;
    // The request carries the level held now; an unlit skill has no entry and counts as 0.
    const curLv = DC.selfVo.vq_artifact.skillDic[row.id] ?? 0;
    const request = VQ_ArtifactSkill_Msg.with({ skillId: row.id, curLv });
    askRecord(this, request, { answer: VQ_ArtifactSkill_Msg });
  }

  private onSkill({ skillId, curLv }: VQ_ArtifactSkill_Msg): void {
    // The record must be written before the event goes out, because listeners read the level back
    // from it.
    DC.selfVo.vq_artifact.skillDic[skillId] = curLv;
    const skill = VQArtifactSkillLvTbl.getCfg(skillId)?.skillID;
    if (skill) E.ins.event(EventName.VQ_ARTIFACT_SKILL_UP, [skill, curLv]);
  }
}

/**
 * Searches by skillID; getCfg on the same table takes the row's own id instead.
 */
export const levelRowOf = (skillId: number): VQArtifactSkillLvTbl | undefined =>
  VQArtifactSkillLvTbl.getAllCfg().find(({ skillID }) => skillID === skillId);

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_ARTIFACT_SKILL_UP]: [skillId: number, level: number];
  }
}
