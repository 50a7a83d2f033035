import { FashionPropType, FateSkillSource, SkillPos } from "../../../client/message/enums";
import { ActivateFateSkillGS2C } from "../../../client/message/game/FateMsg";
import {
  type LookRow,
  lookRow,
  lookSkill,
  lookSkills,
} from "../../../client/src/module/VQFashion/rules/looks";
import { VQHeroTbl, VQWeaponAppearanceTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { refuse } from "../../refuse";
import { switchSkill, teachSkill } from "../roleSkills";

/** Clothes teach a rage skill, weapons a passive one: of each the hero uses one at a time. */
const PLACES: Record<number, SkillPos> = {
  [FashionPropType.Hero]: SkillPos.Skill13,
  [FashionPropType.Weapon]: SkillPos.Skill12,
};

/** Takes the skill of a look into use, or puts it away. Whether it is in use now. */
export function wearLookSkill(player: Player, kind: number, row: LookRow, star: number): boolean {
  const skill = lookSkill(row, star);
  const place = PLACES[kind];
  if (!skill || !place) refuse("这件外观没有技能");
  return switchSkill(player, skill, place, (id) => !isOfLook(id));
}

function isOfLook(id: number): boolean {
  const looks = [...VQHeroTbl.getAllCfg(), ...VQWeaponAppearanceTbl.getAllCfg()];
  return looks.some((row) => lookSkills(row).includes(id));
}

/** A look teaches its skill, and does it better with each star. */
export function learnLookSkills(player: Player): void {
  const { dic, dicW } = player.data.vq_dfData;
  const learn = (kind: FashionPropType, looks: typeof dic) => {
    for (const { cfgId, star } of Object.values(looks)) {
      const row = lookRow(kind, cfgId);
      const skill = row ? lookSkill(row, star) : 0;
      if (skill && teachSkill(player, { id: skill, pos: PLACES[kind], lv: star }))
        player.send(ActivateFateSkillGS2C.with({ type: FateSkillSource.Fashion, skillId: skill }));
    }
  };
  learn(FashionPropType.Hero, dic);
  learn(FashionPropType.Weapon, dicW);
}
