/** The next pages of the lands' side lines, the gifts of their idols, and what lies in the ground. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType } from "../../client/message/commands";
import { eTeamtype, ExploreEventType } from "../../client/message/enums";
import {
  ExploreDungeonStepC2GS,
  ExploreGodidleRewardC2GS,
  ExploreRouletteTurnC2GS,
  ExploreSubLineFinishC2GS,
} from "../../client/message/game/ExploreMapMsg";
import {
  dueIdolReward,
  fittingPet,
  isLasting,
  itemRowOf,
  ownsArtifact,
} from "../../client/src/module/VQBigWorld/rules";
import {
  VQExploreEventSpecialTbl,
  VQExploreEventWaBaoTbl,
  VQExploreSideEventArtifactTbl,
  VQExploreSideEventPowerTbl,
  VQExploreSideEventTbl,
} from "../../client/src/tbl";
import { fight } from "./explore";
import type { Phone } from "./Phone";

const { Artifact, Dialogue, Fight, Merchant, Notes, Pet, Power, Room, Roulette, SpecialItem } =
  ExploreEventType;

/**
 * The item that dig uses up; its stock is checked before each try.
 */
const SHOVEL = 214;

export function turnPages(phone: Phone): void {
  // Both lists are copied before the walk, because finishing a line may change them and entries
  // could then be skipped.
  for (const { exploreMapId, subLineArr } of [...phone.data.exploreMapUserData.exploreMapList]) {
    for (const { subLineId } of [...subLineArr]) {
      const row = VQExploreSideEventTbl.getCfg(subLineId);
      // Lasting lines are passed over, as are those without a row in the table.
      if (row && !isLasting(row)) turn(phone, row);
    }
    // The reward is looked up again after each gift. A refusal must break the loop, since the same
    // reward would still be due.
    while (dueIdolReward(phone.data, exploreMapId))
      if (!phone.send(ExploreGodidleRewardC2GS.with({ rewardId: exploreMapId }))) break;
  }
}

/** All shovels, in the maps that are open. */
export function dig(phone: Phone): void {
  for (const { id, maxCount } of VQExploreEventWaBaoTbl.getAllCfg())
    maxCount.forEach((_, at) => {
      // Only the position in maxCount is used, counted from 1: three entries give places 1, 2 and
      // 3. Each is dug until refused or until the shovels run out.
      while (stockOf(phone.data, SHOVEL) > 0 && phone.ask(eCmdType.wabaoWa, [id, at + 1]));
    });
}

/**
 * Fights, rooms and roulettes have requests of their own and are tried without a check. All other
 * kinds are finished in one step, and only once canFinish agrees.
 */
function turn(phone: Phone, row: VQExploreSideEventTbl): void {
  const kind = row.exploreSideType;
  if (kind === Fight) fight(phone, eTeamtype.sideLine, row.id);
  else if (kind === Room) walkDungeon(phone, row.id);
  else if (kind === Roulette) phone.send(ExploreRouletteTurnC2GS.with({ subLineId: row.id }));
  else if (canFinish(phone, row)) phone.send(ExploreSubLineFinishC2GS.with({ subLineId: row.id }));
}

function canFinish({ data }: Phone, row: VQExploreSideEventTbl): boolean {
  const { exploreSideType: kind, exploreSideEventId: id } = row;
  // A line without a cost passes, because every is true for an empty list.
  if (kind === SpecialItem)
    return (itemRowOf(row)?.cost ?? []).every(([key, amount]) => stockOf(data, key) >= amount);
  if (kind === Artifact)
    return ownsArtifact(data, VQExploreSideEventArtifactTbl.getCfg(id)?.condition ?? 0);
  if (kind === Pet) return fittingPet(data, row) !== undefined;
  if (kind === Power)
    return data.combatPower >= (VQExploreSideEventPowerTbl.getCfg(id)?.condition ?? 0);
  // Talking, trading and reading ask for nothing beforehand; a kind not named in this method is
  // left alone.
  return [Dialogue, Merchant, Notes].includes(kind);
}

function walkDungeon(phone: Phone, subLineId: number): void {
  // Looks the line up afresh each time, as its stage moves with every step. If the line is gone,
  // the result is undefined and the walk below ends.
  const stageNow = () =>
    phone.data.exploreMapUserData.exploreMapList
      .flatMap(({ subLineArr }) => subLineArr)
      .find((line) => line.subLineId === subLineId)?.stage;
  for (let stage = stageNow(); stage; stage = stageNow()) {
    const isFight = VQExploreEventSpecialTbl.getCfg(stage)?.mainLevelRecord;
    // A stage with a fight must be won before the step is sent. After a defeat the line stays at
    // this stage, and a later visit begins there.
    if (isFight && !fight(phone, eTeamtype.sideLine, subLineId)) return;
    // A refused step leaves the stage as it was, so going on would repeat it forever.
    if (!phone.send(ExploreDungeonStepC2GS.with({ subLineId, stage }))) return;
  }
}
