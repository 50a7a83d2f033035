/** What a beast's growth gives: attributes for the hero, and skills beside the dog's. */
import type { DogzData } from "../../../../message/commands";
import type { dogzMsg } from "../../../../message/vq/VQLooksMsg";
import { awakeLevelSum, bloodLevel, talentLevel } from "../../../manager/DataCenter/rules/beast";
import { type AttrList, sumProps } from "../../VQProp/attributes";
import {
  type AttrPair,
  VQMythicalAnimalsAwakeAdvencedTbl,
  VQMythicalAnimalsAwakeTbl,
  VQMythicalAnimalsBloodTbl,
  VQMythicalAnimalsSettingTbl,
  VQMythicalAnimalsSkinTbl,
  VQMythicalAnimalsTalentTbl,
  VQMythicalAnimalsTbl,
} from "../../../tbl";

/**
 * Adds up the fixed unlock attributes and what stages, bloodlines, awakenings and talents give. At
 * stage 3 with stagelevel 4, the rows of stages 1 and 2 count at their full sub_stage and also
 * give evolve_attribute. The row of stage 3 gives unlock_attribute1 four times, and
 * unlock_attribute2 only if its sub_stage is 4.
 */
export function attributesOf({ stage }: Pick<dogzMsg, "stage">, beast: DogzData): AttrPair[] {
  // The sum of awakening levels picks a single advanced row, the last one it reaches, so that
  // table has to be sorted by level.
  const awakened = awakeLevelSum(beast);
  return sumProps([
    VQMythicalAnimalsSettingTbl.unlock_attribute,
    ...stagesUpTo(stage).flatMap((row) => {
      const level = row.stage < stage ? row.sub_stage : beast.stagelevel;
      return [
        row.unlock_attribute,
        multiple(row.unlock_attribute1, level),
        level === row.sub_stage ? row.unlock_attribute2 : null,
        row.stage < stage ? row.evolve_attribute : null,
      ];
    }),
    ...VQMythicalAnimalsBloodTbl.getAllCfg().map((row) =>
      multiple(row.attribute, bloodLevel(beast, row)),
    ),
    ...awakenings(beast).map((row) => row.attribute),
    VQMythicalAnimalsAwakeAdvencedTbl.getAllCfg().findLast(({ level }) => level <= awakened)
      ?.attribute,
    ...talents(beast).flatMap((row) => [
      row.attribute,
      beast.talentPropGet[row.type]?.[row.group]?.[row.level] ? row.break_attribute_level : null,
    ]),
  ]);
}

/** The move comes first: the worn skin's, else the stage's. */
export function skillsOf(
  { stage, skin, skinLv }: Pick<dogzMsg, "stage" | "skin" | "skinLv">,
  beast: DogzData,
): number[] {
  const stages = stagesUpTo(stage);
  const look = VQMythicalAnimalsSkinTbl.getCfg(skin);
  // With star levels 0, 3 and 6, a skinLv of 4 gives index 1. Below the first level the index is
  // -1, which reads nothing, and the stage's move is used instead.
  const ofSkin = look?.unlock_skill1[look.star.findLastIndex((level) => level <= skinLv)];
  return [
    ...(ofSkin ? [ofSkin] : (stages.at(-1)?.unlock_skill1 ?? [])),
    ...stages.flatMap((row) => row.unlock_skill2 ?? []),
    ...awakenings(beast).map(awakenedSkill),
    ...talents(beast).flatMap((row) => row.skill ?? []),
  ];
}

/** Each higher level is a skill of its own: those of a beast have no levels in a fight. */
export const awakenedSkill = ({ skillid, skillid2 }: VQMythicalAnimalsAwakeTbl): number =>
  skillid2 ?? skillid;

function stagesUpTo(stage: number): VQMythicalAnimalsTbl[] {
  // Keeps the table's order. skillsOf takes the last row as the present stage, so the rows must
  // ascend by stage.
  return VQMythicalAnimalsTbl.getAllCfg().filter((row) => row.stage <= stage);
}

function awakenings({ awake }: DogzData): VQMythicalAnimalsAwakeTbl[] {
  // Equality picks just the row of the level reached, so lower levels are not added. A skill
  // absent from awake matches no row.
  return VQMythicalAnimalsAwakeTbl.getAllCfg().filter(
    (row) => row.level === awake[row.skillid]?.[1],
  );
}

function talents(beast: DogzData): VQMythicalAnimalsTalentTbl[] {
  // Unlike awakenings, the rows of lower levels count too: at level 3, levels 1 to 3 add up.
  return VQMythicalAnimalsTalentTbl.getAllCfg().filter(
    (row) => row.level <= talentLevel(beast, row.type, row.group),
  );
}

function multiple(list: AttrList, n: number): AttrPair[] {
  // Builds new pairs, so the table's own stay as they are.
  return n > 0 ? list.map(([key, value]) => [key, value * n]) : [];
}
