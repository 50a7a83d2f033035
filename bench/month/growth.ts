/** What the days have grown, a line for each thing that a player raises, and what lies about unused. */
import type { UserDataGS2C } from "../../client/message/game/UserDataGS2C";
import { wornByPet } from "../../client/src/module/VQProp/fightProps";
import {
  VQAntiqueTbl,
  VQArtifactTbl,
  VQItemTbl,
  VQLingBaoTbl,
  VQPetEquipmentTbl,
  VQPetTbl,
} from "../../client/src/tbl";
import { WORTHS } from "../../testing/worths";

/**
 * So many kinds of unused items are named at the end of the report.
 */
const SHOWN = 8;
/** Nobody spends them: the way to the next level, and the marks of what was learned. */
const COUNTED = [101, 245, 2540, 2545];
/**
 * The remainder by this is the star count within a starLvId: 1203 would be shown as 3.
 */
const STARS_A_LINGBAO = 100;

/**
 * A missing number shows as 0 and an empty list as "none", since joining nothing gives an empty
 * string. A lone 0 stays "0", which as a string is truthy.
 */
const list = (numbers: readonly (number | undefined)[]): string =>
  numbers.map((one) => one ?? 0).join(" ") || "none";
const sum = (numbers: readonly number[]): number => numbers.reduce((all, one) => all + one, 0);

/**
 * Only reads the player's data and gives finished lines of text, in a fixed order, so that reports
 * of different days can be laid side by side.
 */
export function growthOf(data: UserDataGS2C): string[] {
  const pets = data.deputyData.deputyPosArr.map(({ deputy }) => deputy);
  // The pieces of all standing pets run together in one list, in lineup order, so the line about
  // them does not show whose is whose.
  const worn = pets.flatMap(({ equipArr }) => wornByPet(equipArr.at(0)));
  const places = data.equipData.equipPosArr;
  const { antiques, antiquesStar } = data.vq_antique;
  const artifacts = Object.values(data.vq_artifact.artifactArr);
  const { lingbaoArr, collectionArr, itemArr } = data.bagData;
  const { horcruxDic, fire } = data.vq_horcruxData;
  // Stacks are ranked by amount times the worth of their quality: 10 pieces worth 5 each make 50
  // and come before 3 worth 10 each. An item whose quality has no worth counts as 0 and sinks to
  // the end. The map gives new objects, so sorting does not touch the bag.
  const resting = itemArr
    .filter(({ id }) => !COUNTED.includes(id))
    .map(({ id, num }) => ({
      id,
      num,
      worth: num * (WORTHS[VQItemTbl.getCfg(id)?.quality ?? 0] ?? 0),
    }))
    .sort((a, b) => b.worth - a.worth)
    .slice(0, SHOWN);
  // Where a line says "of", the second number is the size of the table, so it grows when rows are
  // added to it.
  return [
    `pets: levels ${list(pets.map(({ lv }) => lv))}, quality ${list(pets.map(({ cfgId }) => VQPetTbl.getCfg(cfgId)?.quality))}`,
    `their equipment: quality ${list(worn.map(({ cfgId }) => VQPetEquipmentTbl.getCfg(cfgId)?.quality))}`,
    `their gems: levels ${list(pets.flatMap(({ gemIdArr }) => gemIdArr.map((id) => id % 100)))}`,
    `equipment: refined ${list(places.map(({ level }) => level))}`,
    `cultivation: ${list(data.shipLvArr)}`,
    `weapons: ${Object.keys(antiques).length} of ${VQAntiqueTbl.getAllCfg().length}, ${sum(Object.values(antiquesStar))} stars`,
    `artifacts: ${artifacts.length} of ${VQArtifactTbl.getAllCfg().length}, ${sum(artifacts.map(({ lv }) => lv))} levels, ${sum(artifacts.map(({ star }) => star))} stars`,
    `lingbao: ${lingbaoArr.length} of ${VQLingBaoTbl.getAllCfg().length}, stars ${list(lingbaoArr.map(({ starLvId }) => starLvId % STARS_A_LINGBAO))}, slots ${list(data.lingbaobattleData.slotArr.map(({ lv }) => lv))}`,
    `collectibles: ${collectionArr.length}`,
    `soul lamps: levels ${list(Object.values(horcruxDic).map(({ lv }) => lv))}, fire ${fire.lv}`,
    `beast: stage ${data.dogzMsg.stage}`,
    `dog: closeness ${data.vq_partner.iLv}`,
    `partners: affinity ${list(Object.values(data.flData.dic).map(({ lv }) => lv))}, stars ${list(Object.values(data.flData.dic).map(({ star }) => star))}`,
    `unused: ${resting.map(({ id, num }) => `${VQItemTbl.getCfg(id)?.name} ${num}`).join(", ")}`,
  ];
}
